/** The phrases that Latin-American Spanish sentences are built from. Articles and contractions stand in the phrases, never computed. */
import { countingWords } from '../../../base/locales/counted-words.ts';
import { listWords, type ListKind } from '../../../base/locales/list-words.ts';
import { sentenceNumber } from '../../../base/locales/sentence-numbers.ts';
import type { ExpectedValuePhrases } from '../../../messages/expected-value.ts';
import type { Size } from '../en/phrases.ts';
import { labelInSentence as inSentence, type ListingWords } from '../phrases.ts';

const counting = countingWords('es-419');
export const groupedNumber = counting.groupedNumber;
export const pluralWord = counting.pluralWord;
export const counted = counting.counted;

export function quote(name: string): string {
  return `“${name}”`;
}

export function list(words: readonly (string | number)[], kind: ListKind = 'conjunction'): string {
  return listWords(words, 'es-419', kind);
}

export function quotedList(names: readonly string[], kind: ListKind = 'conjunction'): string {
  return list(names.map(quote), kind);
}

export function more(count: number): string {
  return `${count} más`;
}

export const listingWords: ListingWords = { quote, list, more };

/** Labels that keep their capital inside a sentence. */
const PROPER_NAMES = [
  'Multimedia',
  'Mundo',
  'Base',
  'Agente',
  'Acción',
  'Acciones',
  'Finder',
  'Markdown',
  'Mermaid',
  'Meshy',
  'Vimeo',
  'Obsidian',
];

export function labelInSentence(label: string): string {
  return inSentence(label, PROPER_NAMES);
}

/** The files besides one that is named. */
export function otherFiles(count: number): string {
  return `${groupedNumber(count)} ${pluralWord(count, 'archivo', 'archivos')} más`;
}

/** A measure in a sentence: 1000,5. */
export function measure(value: number): string {
  return sentenceNumber(value, 'es-419');
}

export function seconds(time: number | string): string {
  return `${typeof time === 'number' ? measure(time) : time} s`;
}

/** A number, or one that is already written, and its unit. */
export function valueWithUnit(value: number | string, unit: string): string {
  const written = typeof value === 'number' ? measure(value) : value;
  return `${written}${/^[%°×]?$/u.test(unit) ? '' : ' '}${unit}`;
}

export function slideName(state: string, number: number | string): string {
  return `Diapositiva ${state === 'skipped' ? 'omitida ' : ''}${number}`;
}

/** A size in pixels. The no-break spaces keep it on one line. */
export function sizeWords({ width, height }: Size): string {
  return `${width}\u00A0×\u00A0${height}`;
}

const SLIDES_LISTED = 8;

export function slideNumberWords(numbers: readonly (number | string)[]): string {
  if (numbers.length === 1) return `la diapositiva ${numbers[0]}`;
  const left = numbers.length - SLIDES_LISTED;
  return `las diapositivas ${list(left > 0 ? [...numbers.slice(0, SLIDES_LISTED), more(left)] : numbers)}`;
}

/** Letters that a font lacks. */
export function letterWords(letters: readonly string[]): string {
  return quotedList(letters, 'disjunction');
}

/** Where a theme uses a file, with its preposition. */
export function masterAndLayoutWords(inMaster: boolean, layouts: readonly string[]): string {
  if (layouts.length === 0) return 'en el patrón';
  const place = `${layouts.length === 1 ? 'en la disposición' : 'en las disposiciones'} ${quotedList(layouts)}`;
  return inMaster ? `en el patrón y ${place}` : place;
}

/** A folder of the media library; null is the library itself. */
export function mediaFolderWords(folder: string | null): string {
  return folder === null ? 'la carpeta multimedia' : `la carpeta ${quote(folder)}`;
}

/** "a la 1:05", "a las 13:00". */
export function timeOfDay(time: string): string {
  return `${/^0*1(?!\d)/u.test(time) ? 'a la' : 'a las'} ${time}`;
}

/** What a refused value must be. */
export const expectedValues: ExpectedValuePhrases = {
  language: 'es-419',
  anyNumber: 'un número',
  wholeNumber: 'un número entero',
  wholeNumberIn: (range) => `un número entero ${range}`,
  orMore: (least) => `${least} o más`,
  orLess: (most) => `${most} o menos`,
  fromTo: (least, most) => `${least}–${most}`,
  atLeast: (least) => `al menos ${least}`,
  moreThan: (least) => `mayor que ${least}`,
  atMost: (most) => `como máximo ${most}`,
  lessThan: (most) => `menor que ${most}`,
  bothEnds: (lower, upper) => `${lower} y ${upper}`,
  trueOrFalse: 'true o false',
  text: 'texto',
  record: 'un registro',
  list: 'una lista',
  listOf: (range, minimum, maximum) =>
    `una lista de ${range} ${minimum === maximum ? pluralWord(minimum, 'elemento', 'elementos') : 'elementos'}`,
  oneOf: (values) => `${values.length > 2 ? 'uno de ' : ''}${list(values, 'disjunction')}`,
  anyOf: (alternatives) => alternatives.join(', o '),
};
