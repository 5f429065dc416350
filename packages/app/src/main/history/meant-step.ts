/**
 * Which step somebody means by Undo or Redo. That is the newest one, unless he has the caret in words: there he means what
 * he typed, whatever came meanwhile, and nothing that others did elsewhere.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { HistoryRequest, TextPlace } from '../../shared/contracts/runtime-edits.ts';
import { stepOf } from './history-step.ts';
import { areGone, placeKey } from './touched-places.ts';
import { type Direction, takesFrom, type UndoEntry } from './undo-entries.ts';

/** What somebody sees who undoes or redoes, and where his caret is. */
export type Standpoint = Omit<HistoryRequest, 'sessionId'>;

/**
 * @param entries the newest last
 * @returns the place of its entry, or -1
 */
export function meantStep(
  direction: Direction,
  entries: readonly UndoEntry[],
  now: PresentationRecord,
  { shownStamp = Infinity, words, step: wanted }: Standpoint = {},
): number {
  if (wanted !== undefined) return entries.findLastIndex((entry) => stepOf(entry)?.id === wanted);
  const typed = words && direction === 'undo' ? typedLast(entries, words) : -1;
  if (typed >= 0) return typed;
  return entries.findLastIndex((entry) => {
    const step = stepOf(entry);
    if (!step || step.arrived > shownStamp) return false;
    if (words && step.isOutside && !step.places.has(placeKey(words))) return false;
    // Taken back unseen, they would be missing once somebody brings their slide back.
    return step.changesTheme || step.ids.made.size + step.ids.removed.size > 0 || !areGone(step.places, now);
  });
}

/** What was typed last in these words, unless its author did something else since. */
function typedLast(entries: readonly UndoEntry[], words: TextPlace): number {
  const key = placeKey(words);
  const index = entries.findLastIndex((entry) => {
    const step = stepOf(entry);
    return step?.isTyping === true && step.places.has(key);
  });
  const cameMeanwhile = (entry: UndoEntry): boolean => {
    const step = stepOf(entry);
    if (!step) return true;
    return step.isOutside ? !takesFrom(entry, entries[index]!) : step.isLate && !step.places.has(key);
  };
  return index >= 0 && entries.slice(index + 1).every(cameMeanwhile) ? index : -1;
}
