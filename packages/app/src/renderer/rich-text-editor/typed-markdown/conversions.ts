/** Typed delimiters made into marks. */
import type { EditorState, Transaction } from '@tiptap/pm/state';
import type { DelimitedStretch } from './segment-words.ts';

/** @param start where the words of the block begin */
export function withStretchesMarked(
  state: EditorState,
  start: number,
  stretches: readonly DelimitedStretch[],
): Transaction {
  const { tr: transaction, schema } = state;
  const { $from, empty } = state.selection;
  // Both delimiters go before any mark is set. For `**a**` in a block whose words begin at 1,
  // places 4 to 6 are deleted, then 1 to 3.
  for (const { start: from, end: to, width } of stretches.toReversed()) {
    const { mapping } = transaction;
    const remove = (first: number) =>
      transaction.delete(mapping.map(start + first, 1), mapping.map(start + first + width, -1));
    remove(to - width);
    remove(from);
  }
  for (const { mark, start: from, end: to, width } of stretches) {
    const type = schema.marks[mark]!;
    // Mapped through the deletions, the words of that `**a**` stand at 1 to 2.
    const [first, last] = [
      transaction.mapping.map(start + from + width, 1),
      transaction.mapping.map(start + to - width, -1),
    ];
    if (first < last) transaction.addMark(first, last, type.create());
  }
  // The next letter stands behind the delimiter.
  const caret = $from.pos - start;
  // The selection is from before the deletions, so its offset compares with the stretches' ends.
  const closed = stretches.filter(({ end }) => end === caret).map(({ mark }) => mark);
  if (!empty || closed.length === 0) return transaction;
  // Inner stretches end too: in `*a **b***` the caret is 9 and bold ends at 8, so italic and bold
  // both stop.
  const all = stretches.filter(({ end, width }) => end + width >= caret).map(({ mark }) => mark);
  const marks = transaction.selection.$from.marks().filter(({ type }) => !all.includes(type.name));
  return transaction.setStoredMarks(marks);
}
