/** What is selected in the field of a block, and where that is once its text is another one. */
import type { FieldSelection } from '../../../../shared/contracts/runtime-edits.ts';
import { commonEnds } from './lines/line-edits.ts';
import { mapCaretThroughPieces } from './lines/line-merge.ts';

export function selectionOf({ selectionStart, selectionEnd, selectionDirection }: HTMLTextAreaElement): FieldSelection {
  return { start: selectionStart, end: selectionEnd, direction: selectionDirection };
}

export function select(field: HTMLTextAreaElement, { start, end, direction }: FieldSelection): void {
  field.setSelectionRange(start, end, direction);
}

export const caretAt = (offset: number): FieldSelection => ({ start: offset, end: offset, direction: 'none' });

/**
 * Only an edit that replaces words with others is compared piece by piece; for a mere insertion or
 * removal, counting is enough. From `ab` to `aXb`, a caret at 1 stays there, but a selection of
 * `b` from 1 to 2 becomes 2 to 3, so the new letter stays outside.
 */
export function mapSelectionThroughEdit(old: string, next: string, selection: FieldSelection): FieldSelection {
  const { head, tail } = commonEnds(old, next);
  const [end, newEnd] = [old.length - tail, next.length - tail];
  const isReplaced = end > head && newEnd > head;
  const isSpan = selection.start < selection.end;
  const map = (offset: number, opensSpan: boolean): number => {
    if (isReplaced) {
      const mapped = mapCaretThroughPieces(old, next, offset, opensSpan ? 'after' : 'before');
      // An offset inside the replaced stretch must not leave it, even if the nearest words that
      // remain are elsewhere.
      return offset > head && offset < end ? Math.min(Math.max(mapped, head), newEnd) : mapped;
    }
    if (offset < head || (offset === head && !(opensSpan && newEnd > head))) return offset;
    // Behind the edit, offsets shift by the difference in length; inside a removed stretch they
    // fall to its beginning.
    return offset >= end ? offset + next.length - old.length : head;
  };
  return { ...selection, start: map(selection.start, isSpan), end: map(selection.end, false) };
}
