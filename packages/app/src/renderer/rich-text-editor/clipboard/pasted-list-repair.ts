/**
 * Numbers around what was pasted. A numbered list that joins another one counts as that one does: its own numbers meant the
 * place it came from. And the items below keep theirs, also when the paste parts them from their list.
 */
import type { EditorState, Transaction } from '@tiptap/pm/state';
import type { ListPosition } from '@velmora/core/words/rich-text/editor-lists';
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
  // Several changes, as when dropped words also leave their old place, count as one range with
  // everything between them.
  const range = others.reduce(hull, first);
  const container = containerAt(state, range.newStart);
  const { tr: transaction } = state;
  const known = positionsBelow(containerAt(before, range.oldStart), range);
  joinToList(transaction, container, range, known);
  // Both steps use places read before either ran. That works because they set only attributes,
  // which moves nothing.
  keepNumbersBelow(transaction, container, range, known);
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
  known: KnownPositions,
): void {
  const below = blocks.findIndex(({ at }) => at >= newEnd);
  // True if the first block below opened a list before the paste and now goes on with one. With
  // nothing below, the index is -1 and this is false.
  const joinsBelow = positions[below]?.opens === false && known.get(blocks[below]!.at)?.opens === true;
  for (const [index, { node, at }] of blocks.entries()) {
    const [before, position] = [positions[index - 1], positions[index]];
    if (at + node.nodeSize <= newStart || at >= newEnd || !position?.opens || node.attrs.listStart === null) continue;
    // A line begins one place before its words, so a paste at their start has newStart at at + 1.
    // The block before must begin ahead of the change.
    const isFirst = index > 0 && at > newStart - 2 && blocks[index - 1]!.at < newStart;
    const isBehindList = isFirst && before?.kind === 'ordered' && before.depth >= position.depth;
    const isAboveList = joinsBelow && position.depth === positions[below]!.depth;
    if ((isBehindList || isAboveList) && position.kind === 'ordered') {
      transaction.setNodeAttribute(at, 'listStart', null);
    }
    // Only the first pasted block that opens a list with a number of its own is looked at. Later
    // lists keep theirs.
    return;
  }
}

function keepNumbersBelow(
  transaction: Transaction,
  { blocks, positions }: ListContainer,
  { newEnd }: ChangedRange,
  known: KnownPositions,
): void {
  for (const [index, { at }] of blocks.entries()) {
    if (at < newEnd) continue;
    const [position, old] = [positions[index], known.get(at)];
    // The first block that is in no list now, or was in none before, ends the search.
    if (!position || !old) return;
    // With a paragraph pasted between items 2 and 3, the latter opens a list at the same depth as
    // before. Its old number 3 becomes listStart, so it doesn't begin anew.
    const isParted = position.opens && !old.opens && position.depth === old.depth;
    if (isParted && position.kind === 'ordered' && old.number !== undefined) {
      transaction.setNodeAttribute(at, 'listStart', old.number);
    }
  }
}

/** Where the blocks below the paste stood before it, by their places now. */
type KnownPositions = ReadonlyMap<number, ListPosition | undefined>;

function positionsBelow({ blocks, positions }: ListContainer, { oldEnd, newEnd }: ChangedRange): KnownPositions {
  // Shifts by what the paste added: with oldEnd 20 and newEnd 26, a block at 40 is found at 46.
  // Places above the change get shifted as well, so look up only blocks from newEnd on.
  return new Map(blocks.map(({ at }, index) => [at + newEnd - oldEnd, positions[index]]));
}
