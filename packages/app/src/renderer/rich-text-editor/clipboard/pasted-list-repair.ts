/** A numbered list pasted right behind another one goes on counting: its own numbers meant the place it came from. */
import type { EditorState, Transaction } from '@tiptap/pm/state';
import { changedRanges, hull, mappingOf } from '../binding/document-changes.ts';
import { listContainer } from '../lists/list-container.ts';

export function joinedToLists(transactions: readonly Transaction[], state: EditorState): Transaction | null {
  const isPasted = transactions.some(
    (each) => each.docChanged && /^(?:paste|drop)$/.test(String(each.getMeta('uiEvent'))),
  );
  const [first, ...others] = isPasted ? changedRanges(mappingOf(transactions)) : [];
  if (!first) return null;
  const { newStart, newEnd } = others.reduce(hull, first);
  const $start = state.doc.resolve(newStart);
  const depth = $start.parent.isTextblock ? $start.depth - 1 : $start.depth;
  const { blocks, positions } = listContainer($start.node(depth), $start.start(depth));
  const { tr: transaction } = state;
  for (const [index, { node, at }] of blocks.entries()) {
    const [before, position] = [positions[index - 1], positions[index]];
    if (at + node.nodeSize <= newStart || at >= newEnd || !position?.opens || node.attrs.listStart === null) continue;
    const isBehindList = at > newStart - 2 && before?.kind === 'ordered' && before.depth >= position.depth;
    if (isBehindList && position.kind === 'ordered') transaction.setNodeAttribute(at, 'listStart', null);
    break;
  }
  return transaction.docChanged ? transaction : null;
}
