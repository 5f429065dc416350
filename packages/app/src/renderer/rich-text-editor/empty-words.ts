import type { Node } from '@tiptap/pm/model';
import type { EditorState, Transaction } from '@tiptap/pm/state';

/** Whether nothing of the words shows. A field has no text of its own, and shows what the presentation says. */
export function holdsNothing(words: Node): boolean {
  let isEmpty = true;
  words.descendants((node) => {
    if (node.isText || (node.isInline && node.isLeaf && node.type.name !== 'hardBreak')) isEmpty = false;
    return isEmpty;
  });
  return isEmpty;
}

/** The place of words that are all gone, be it in a list: an empty paragraph is written as nothing. */
export function withoutEmptyBlocks({ doc, schema, tr }: EditorState): Transaction | undefined {
  const { paragraph } = schema.nodes;
  const isProse = doc.children.every(({ isTextblock, type }) => isTextblock && !type.spec.code);
  if (!paragraph || !isProse || !holdsNothing(doc)) return undefined;
  const empty = paragraph.create();
  return doc.childCount === 1 && doc.firstChild!.sameMarkup(empty)
    ? undefined
    : tr.replaceWith(0, doc.content.size, empty);
}
