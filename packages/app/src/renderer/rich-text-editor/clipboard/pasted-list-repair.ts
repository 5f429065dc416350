/**
 * Numbers around what was pasted. A numbered list right behind another one goes on counting: its own numbers meant the
 * place it came from. And the items below keep theirs, also when the paste parts them from their list.
 */
import type { EditorState, Transaction } from '@tiptap/pm/state';
import { type ChangedRange, changedRanges, hull, mappingOf } from '../binding/document-changes.ts';
import { type ListContainer, listContainer } from '../lists/list-container.ts';

export function withPastedNumbers(
  transactions: readonly Transaction[],
  before: EditorState,
  state: EditorState,
): Transaction | null {
  const isPasted = transactions.some(
    (each) => each.docChanged && /^(?:paste|drop)$/.test(String(each.getMeta('uiEvent'))),
  );
  const [first, ...others] = isPasted ? changedRanges(mappingOf(transactions)) : [];
  if (!first) return null;
  const range = others.reduce(hull, first);
  const container = containerAt(state, range.newStart);
  const { tr: transaction } = state;
  joinToList(transaction, container, range);
  keepNumbersBelow(transaction, container, containerAt(before, range.oldStart), range);
  return transaction.docChanged ? transaction : null;
}

function containerAt({ doc }: EditorState, place: number): ListContainer {
  const $place = doc.resolve(place);
  const depth = $place.parent.isTextblock ? $place.depth - 1 : $place.depth;
  return listContainer($place.node(depth), $place.start(depth));
}

function joinToList(
  transaction: Transaction,
  { blocks, positions }: ListContainer,
  { newStart, newEnd }: ChangedRange,
): void {
  for (const [index, { node, at }] of blocks.entries()) {
    const [before, position] = [positions[index - 1], positions[index]];
    if (at + node.nodeSize <= newStart || at >= newEnd || !position?.opens || node.attrs.listStart === null) continue;
    const isBehindList = at > newStart - 2 && before?.kind === 'ordered' && before.depth >= position.depth;
    if (isBehindList && position.kind === 'ordered') transaction.setNodeAttribute(at, 'listStart', null);
    return;
  }
}

function keepNumbersBelow(
  transaction: Transaction,
  { blocks, positions }: ListContainer,
  before: ListContainer,
  { oldEnd, newEnd }: ChangedRange,
): void {
  const known = new Map(before.blocks.map(({ at }, index) => [at + newEnd - oldEnd, before.positions[index]]));
  for (const [index, { at }] of blocks.entries()) {
    if (at < newEnd) continue;
    const [position, old] = [positions[index], known.get(at)];
    if (!position || !old) return;
    const isParted = position.opens && !old.opens && position.depth === old.depth;
    if (isParted && position.kind === 'ordered' && old.number !== undefined) {
      transaction.setNodeAttribute(at, 'listStart', old.number);
    }
  }
}
