/** The phrases that English sentences are built from. */
import { listWords, type ListKind } from '../../../base/locales/list-words.ts';
import { sentenceNumber } from '../../../base/locales/sentence-numbers.ts';
import type { ListingWords } from '../phrases.ts';

export function quote(name: string): string {
  return `“${name}”`;
}

export function list(words: readonly (string | number)[], kind: ListKind = 'conjunction'): string {
  return listWords(words, 'en', kind);
}

export function quotedList(names: readonly string[], kind: ListKind = 'conjunction'): string {
  return list(names.map(quote), kind);
}

export function more(count: number): string {
  return `${count} more`;
}

export const listingWords: ListingWords = { quote, list, more };

/** "1 slide", and "0 slides" as well as "2 slides". */
export function counted(count: number, one: string, several = `${one}s`): string {
  return `${count} ${count === 1 ? one : several}`;
}

/** The files besides one that is named. */
export function otherFiles(count: number): string {
  return count === 1 ? 'one other file' : `${count} other files`;
}

export function slideName(state: string, number: number): string {
  return `${state === 'skipped' ? 'Skipped slide' : 'Slide'} ${number}`;
}

/** A number, or one that is already written, and its unit. */
export function valueWithUnit(value: number | string, unit: string): string {
  const written = typeof value === 'number' ? sentenceNumber(value, 'en') : value;
  return `${written}${/^[%°×]?$/u.test(unit) ? '' : ' '}${unit}`;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** A size in pixels. The no-break spaces keep it on one line. */
export function sizeWords({ width, height }: Size): string {
  return `${width}\u00A0×\u00A0${height}`;
}

const SLIDES_LISTED = 8;

export function slideNumberWords(numbers: readonly number[]): string {
  if (numbers.length === 1) return `slide ${numbers[0]}`;
  const left = numbers.length - SLIDES_LISTED;
  return `slides ${list(left > 0 ? [...numbers.slice(0, SLIDES_LISTED), more(left)] : numbers)}`;
}

/** Letters that a font lacks. */
export function letterWords(letters: readonly string[]): string {
  return quotedList(letters, 'disjunction');
}

/** Where a theme uses a file. */
export function masterAndLayoutWords(inMaster: boolean, layouts: readonly string[]): string {
  if (layouts.length === 0) return 'the master';
  const names = `the ${layouts.length === 1 ? 'layout' : 'layouts'} ${quotedList(layouts)}`;
  return inMaster ? `the master and ${names}` : names;
}

/** A folder of the media library; null is the library itself. */
export function mediaFolderWords(folder: string | null): string {
  return folder === null ? 'the media folder' : `the folder “${folder}”`;
}

/** A slide's place in a sentence, from its label ("Slide 3", or "a slide" when none is named). */
export function placePhrase(slideLabel: string): string {
  return `on ${slideLabel}`;
}
