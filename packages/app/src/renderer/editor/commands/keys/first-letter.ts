/**
 * Letters that run commands also begin words. Where an object is selected that takes words, such a letter waits a moment
 * for the next one: two in a row are typed, and one alone is the command.
 */
import { typedCharacter } from '../../state/typed-keys.ts';
import { isKeyOf } from './keys-of.ts';

/** Nobody waits longer for a command. */
const NEXT_LETTER_MS = 300;

/** Slow typists need as long within a word. Who writes after a command thinks for longer. */
export const WITHIN_WORD_MS = 900;

let first: { readonly letter: string; readonly run: () => void; readonly timer: number } | undefined;

/** When the space bar was pressed last to pan. */
let pannedAt = -Infinity;

export const keepPanKey = (event: KeyboardEvent): void => void (pannedAt = event.timeStamp);

/** Right before a letter the space bar belongs to the word. */
export const withBlankBefore = (event: KeyboardEvent): string =>
  event.timeStamp - pannedAt < NEXT_LETTER_MS ? ` ${event.key}` : event.key;

/** @param run the letter's command */
export function awaitNextLetter(letter: string, run: () => void): void {
  runFirstLetter();
  first = { letter, run, timer: window.setTimeout(runFirstLetter, NEXT_LETTER_MS) };
  window.addEventListener('pointerdown', runFirstLetter, { capture: true });
}

/**
 * The word that begins with both letters, without any when Backspace takes back the one that waits.
 *
 * @returns nothing when the key belongs to no word, or no letter waits
 */
export function beginningOfWord(event: KeyboardEvent): string | undefined {
  if (!first || MODIFIERS.has(event.key)) return undefined;
  const next = event.key === 'Backspace' ? '' : typedCharacter(event);
  if (next === undefined) {
    runFirstLetter();
    return undefined;
  }
  const { letter } = forget()!;
  return next && letter + next;
}

/** When the last key came of a word that has no place. */
let droppedAt = -Infinity;

export const dropWord = (): void => void (droppedAt = performance.now());

/** Its other keys run no commands either: Backspace would delete what is selected. */
export function isOfDroppedWord(event: KeyboardEvent): boolean {
  const isOfWord = typedCharacter(event) !== undefined || event.key === 'Backspace';
  const isNext = isOfWord && event.timeStamp - droppedAt < WITHIN_WORD_MS;
  if (isNext) dropWord();
  return isNext;
}

/** Whether the key writes, deletes or moves the caret, or pastes. */
export const isOfWords = (event: KeyboardEvent): boolean =>
  typedCharacter(event) !== undefined || OF_CARETS.test(event.key) || isKeyOf(PASTING, event);

const OF_CARETS = /^(Home|End|Arrow.+|Page.+|Enter|Tab|Backspace|Delete)$/;
const PASTING = ['cut', 'paste', 'paste-and-match-style'] as const;

export const MODIFIERS: ReadonlySet<string> = new Set(['Shift', 'AltGraph', 'CapsLock']);

function runFirstLetter(): void {
  forget()?.run();
}

/** It begins the words of an input method. */
export const forgetLetter = (): void => void forget();

function forget(): typeof first {
  const waited = first;
  first = undefined;
  clearTimeout(waited?.timer);
  window.removeEventListener('pointerdown', runFirstLetter, { capture: true });
  return waited;
}
