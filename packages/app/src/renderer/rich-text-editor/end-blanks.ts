/** Blanks at the end of a paragraph aren't seen, and a file would have to spell them out. They go once the text closes. */
import type { Node } from '@tiptap/pm/model';
import type { EditorState, Transaction } from '@tiptap/pm/state';

/**
 * Leaves alone whatever stood there when the text was opened.
 *
 * @param isShared others changed the words meanwhile, and may be about to write on behind a blank of theirs
 * @returns nothing when there is none of them
 */
export function withoutEndBlanks(
  { doc, tr, selection }: EditorState,
  opened: Node,
  isShared: boolean,
): Transaction | undefined {
  const standing = new Set<Node>();
  opened.descendants((node) => void standing.add(node));
  doc.descendants((node, at) => {
    if (!node.isTextblock || node.type.spec.code || standing.has(node)) return;
    const blanks = / +$/.exec(node.lastChild?.text ?? '')?.[0].length ?? 0;
    const end = at + 1 + node.content.size;
    if (blanks > 0 && (!isShared || selection.head === end))
      tr.delete(tr.mapping.map(end - blanks), tr.mapping.map(end));
  });
  return tr.docChanged ? tr : undefined;
}
