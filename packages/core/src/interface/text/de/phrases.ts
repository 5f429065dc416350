/**
 * The phrases that German sentences are built from. Nouns keep their capitals, so that nothing is cased here; articles
 * and endings stand in the phrases, in the case that their sentences need.
 */
import { countingWords } from '../../../base/locales/counted-words.ts';
import { listWords, type ListKind } from '../../../base/locales/list-words.ts';
import { percentText, sentenceNumber } from '../../../base/locales/sentence-numbers.ts';
import type { ExpectedValuePhrases } from '../../../messages/expected-value.ts';
import type { Size } from '../en/phrases.ts';
import type { ListingWords } from '../phrases.ts';

const counting = countingWords('de');
export const groupedNumber = counting.groupedNumber;
export const pluralWord = counting.pluralWord;
export const counted = counting.counted;

export function quote(name: string): string {
  return `„${name}“`;
}

export function list(words: readonly (string | number)[], kind: ListKind = 'conjunction'): string {
  return listWords(words, 'de', kind);
}

export function quotedList(names: readonly string[], kind: ListKind = 'conjunction'): string {
  return list(names.map(quote), kind);
}

function more(count: number): string {
  return pluralWord(count, 'ein weiteres', `${groupedNumber(count)} weitere`);
}

/** People after some that are named. */
export function morePeople(count: number): string {
  return pluralWord(count, 'eine weitere Person', `${groupedNumber(count)} weitere`);
}

export const listingWords: ListingWords = { quote, list, more };

/** The files besides one that is named. */
export function otherFiles(count: number): string {
  return count === 1 ? 'eine weitere Datei' : `${groupedNumber(count)} weitere Dateien`;
}

/** A measure in a sentence: 1000,5. */
export function measure(value: number): string {
  return sentenceNumber(value, 'de');
}

export function seconds(time: number): string {
  return `${measure(time)} s`;
}

/** A number, or one that is already written, and its unit. */
export function valueWithUnit(value: number | string, unit: string): string {
  if (unit === '%' && typeof value === 'number') return percentText(value, 'de');
  const written = typeof value === 'number' ? measure(value) : value;
  return `${written}${/^[°×]?$/u.test(unit) ? '' : ' '}${unit}`;
}

export function slideName(state: string, number: number | string): string {
  return `${state === 'skipped' ? 'Ausgeblendete Folie' : 'Folie'} ${numberOrText(number)}`;
}

/** A size in pixels. The no-break spaces keep it on one line. */
export function sizeWords({ width, height }: Size): string {
  return `${groupedNumber(width)}\u00A0×\u00A0${groupedNumber(height)}`;
}

const SLIDES_LISTED = 8;

/** Slides after a preposition with the dative, such as "auf". */
export function slideNumberWords(numbers: readonly (number | string)[]): string {
  if (numbers.length === 1) return `Folie ${numberOrText(numbers[0]!)}`;
  const left = numbers.length - SLIDES_LISTED;
  const told = numbers.slice(0, SLIDES_LISTED).map(numberOrText);
  return `den Folien ${list(left > 0 ? [...told, `${groupedNumber(left)} weiteren`] : told)}`;
}

function numberOrText(value: number | string): string {
  return typeof value === 'number' ? groupedNumber(value) : value;
}

/** Letters that a font lacks. */
export function letterWords(letters: readonly string[]): string {
  return quotedList(letters, 'disjunction');
}

/** Where a theme uses a file: "im Master und im Layout „Titel“". */
export function masterAndLayoutWords(inMaster: boolean, layouts: readonly string[]): string {
  if (layouts.length === 0) return 'im Master';
  const names = `${layouts.length === 1 ? 'im Layout' : 'in den Layouts'} ${quotedList(layouts)}`;
  return inMaster ? `im Master und ${names}` : names;
}

/** In a folder of the media library; null is the library itself. */
export function mediaFolderWords(folder: string | null): string {
  return folder === null ? 'im Medienordner' : `im Ordner „${folder}“`;
}

/** "eine Folie" stands for a slide that can't be named, in the accusative. */
export function placePhrase(slideLabel: string): string {
  return slideLabel === 'eine Folie' ? 'auf einer Folie' : `auf ${slideLabel}`;
}

/** What a refused value must be. */
export const expectedValues: ExpectedValuePhrases = {
  language: 'de',
  anyNumber: 'eine Zahl',
  wholeNumber: 'eine ganze Zahl',
  wholeNumberIn: (range) => `eine ganze Zahl ${range}`,
  orMore: (least) => `${least} oder mehr`,
  orLess: (most) => `${most} oder weniger`,
  fromTo: (least, most) => `${least}–${most}`,
  atLeast: (least) => `mindestens ${least}`,
  moreThan: (least) => `größer als ${least}`,
  atMost: (most) => `höchstens ${most}`,
  lessThan: (most) => `kleiner als ${most}`,
  bothEnds: (lower, upper) => `${lower} und ${upper}`,
  trueOrFalse: 'true oder false',
  text: 'Text',
  record: 'ein Datensatz',
  list: 'eine Liste',
  listOf: (range, minimum, maximum) =>
    minimum === maximum
      ? `eine Liste mit ${counted(minimum, 'Eintrag', 'Einträgen')}`
      : `eine Liste mit ${range} Einträgen`,
  oneOf: (values) => `${values.length > 2 ? 'eins von ' : ''}${list(values, 'disjunction')}`,
  anyOf: (alternatives) => alternatives.join(' oder '),
};

/** "einen Schritt" stands for a step that can't be named, in the accusative. */
export function duringPhrase(stepLabel: string): string {
  return stepLabel === 'einen Schritt' ? 'während eines Schritts' : `während ${stepLabel}`;
}
