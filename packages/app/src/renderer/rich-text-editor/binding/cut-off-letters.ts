/**
 * Two people write on from the same letter at once. Either one's words may come first then, and they would stand inside of
 * the word that the other one is writing: its rest goes back to where the word began.
 */
import { type EditorState, TextSelection, type Transaction } from '@tiptap/pm/state';
import { isCutOff, type SharedText } from '../../../shared/document/crdt.ts';
import type { DiffStep } from '../../../shared/document/words/sequence-diff.ts';
import { WordUnits } from './word-units.ts';

/** @param steps how the words have just changed */
export function withWholeWord(
  { doc, selection, storedMarks, tr }: EditorState,
  text: SharedText,
  steps: readonly DiffStep[],
): Transaction | undefined {
  const { $head, head, empty } = selection;
  const at = steps[0]?.kind === 'keep' ? steps[0].count : 0;
  const added = steps.filter(({ kind }) => kind === 'add');
  const isInsertion = added.length > 0 && added.length === steps.length - (at > 0 ? 1 : 0);
  if (!isInsertion || !empty || !$head.parent.isTextblock) return undefined;
  const inserted = added.reduce((sum, { count }) => sum + count, 0);
  const rest = new WordUnits(doc).unitAt(head) - at - inserted;
  const [begin, start] = [head - rest - inserted, head - rest];
  if (rest <= 0 || begin <= $head.start() || !isCutOff(text, at, inserted)) return undefined;
  const letters = doc.slice(start, head);
  tr.delete(start, head).replace(begin, begin, letters);
  tr.setSelection(TextSelection.create(tr.doc, begin + rest)).setMeta('addToHistory', false);
  return tr.setStoredMarks(storedMarks);
}
