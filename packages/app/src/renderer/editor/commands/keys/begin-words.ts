/** Typing opens the words of the selected object; with none selected, those that a new slide waits for. */
import type { FocusKind } from '../../../kit/focus/focus-kind.ts';
import { canRunCommand, dispatchCommand } from '../dispatch.ts';
import { isOnObjects } from './command-of-key.ts';
import { endRow } from './letters-in-a-row.ts';
import { missingWords, typeWords } from './missing-words.ts';

export function takesWords(focus: FocusKind): boolean {
  const listed = focus.text === null ? focus.scope : null;
  const isOnObject = isOnObjects(focus) || listed === 'layers';
  if (isOnObject && canRunCommand('edit-text')) return true;
  const isOnSlide = isOnObject || listed === 'slides';
  return isOnSlide && canRunCommand('insert-text') && missingWords() !== null;
}

export function beginWords(typed: string): void {
  endRow(); // what follows is for these words, or for what comes behind them
  const missing = missingWords();
  if (missing) typeWords(missing, typed.trimStart());
  else void dispatchCommand('edit-text', { words: { typed } });
}
