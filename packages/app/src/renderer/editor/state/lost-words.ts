/**
 * Words that were open here when somebody else deleted their slide or object. Their author types on for a moment: his keys
 * are meant for them, until he presses somewhere.
 */
import { createStore } from 'zustand/vanilla';
import type { LostWords } from '../../../shared/contracts/runtime-edits.ts';
import { isTurning } from '../../kit/history-turn.ts';

export const lostWords = createStore<{ readonly words: LostWords | null }>(() => ({ words: null }));

/** For whoever had them open. What the author himself undoes isn't lost. */
export function loseWords(words: LostWords): void {
  if (!isTurning()) lostWords.setState({ words });
}

export const areWordsLost = (): boolean => lostWords.getState().words !== null;

export const forgetLostWords = (): void => lostWords.setState({ words: null });
