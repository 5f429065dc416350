import type { Node } from '@tiptap/pm/model';

/** Whether nothing of the words shows. A field has no text of its own, and shows what the presentation says. */
export function holdsNothing(words: Node): boolean {
  let isEmpty = true;
  words.descendants((node) => {
    if (node.isText || (node.isInline && node.isLeaf && node.type.name !== 'hardBreak')) isEmpty = false;
    return isEmpty;
  });
  return isEmpty;
}
