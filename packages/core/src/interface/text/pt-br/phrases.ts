/** The phrases that Portuguese sentences are built from. Places carry their preposition: "no slide 3". */
import { countingWords } from '../../../base/locales/counted-words.ts';
import { listWords, type ListKind } from '../../../base/locales/list-words.ts';
import { percentText, sentenceNumber } from '../../../base/locales/sentence-numbers.ts';
import type { ExpectedValuePhrases } from '../../../messages/expected-value.ts';
import type { Size } from '../en/phrases.ts';
import { labelInSentence as inSentence, type ListingWords } from '../phrases.ts';
import { PROPER_NAMES } from './casing.ts';

const counting = countingWords('pt-BR', { zeroIsSeveral: true });
export const groupedNumber = counting.groupedNumber;
export const pluralWord = counting.pluralWord;
export const counted = counting.counted;

export function quote(name: string): string {
  return `“${name}”`;
}

export function list(words: readonly (string | number)[], kind: ListKind = 'conjunction'): string {
  return listWords(words, 'pt-BR', kind);
}

export function quotedList(names: readonly string[], kind: ListKind = 'conjunction'): string {
  return list(names.map(quote), kind);
}

export function more(count: number): string {
  return `mais ${groupedNumber(count)}`;
}

export const listingWords: ListingWords = { quote, list, more };

/** Labels that keep their capital inside a sentence. */
const NAMES_IN_SENTENCES = [...PROPER_NAMES, 'Mundo', 'Base', 'Obsidian'];

export function labelInSentence(label: string): string {
  return inSentence(label, NAMES_IN_SENTENCES);
}

/** The files besides one that is named. */
export function otherFiles(count: number): string {
  return `mais ${counted(count, 'arquivo', 'arquivos')}`;
}

/** A measure in a sentence: 1000,5. */
export function measure(value: number): string {
  return sentenceNumber(value, 'pt-BR');
}

/** A number, or one that is already written, and its unit. */
export function valueWithUnit(value: number | string, unit: string): string {
  if (unit === '%' && typeof value === 'number') return percentText(value, 'pt-BR');
  const written = typeof value === 'number' ? measure(value) : value;
  return `${written}${/^[%°×]?$/u.test(unit) ? '' : ' '}${unit}`;
}

export function slideName(state: string, number: number | string): string {
  return `Slide ${number}${state === 'skipped' ? ' omitido' : ''}`;
}

/** A size in pixels. The no-break spaces keep it on one line. */
export function sizeWords({ width, height }: Size): string {
  return `${width}\u00A0×\u00A0${height}`;
}

const SLIDES_LISTED = 8;

export function slideNumberWords(numbers: readonly (number | string)[]): string {
  if (numbers.length === 1) return `no slide ${numbers[0]}`;
  const left = numbers.length - SLIDES_LISTED;
  return `nos slides ${list(left > 0 ? [...numbers.slice(0, SLIDES_LISTED), `mais ${left}`] : numbers)}`;
}

/** Letters that a font lacks. */
export function letterWords(letters: readonly string[]): string {
  return quotedList(letters, 'disjunction');
}

/** Where a theme uses a file. */
export function masterAndLayoutWords(inMaster: boolean, layouts: readonly string[]): string {
  if (layouts.length === 0) return 'no mestre';
  const place = `${layouts.length === 1 ? 'no layout' : 'nos layouts'} ${quotedList(layouts)}`;
  return inMaster ? `no mestre e ${place}` : place;
}

/** A folder of the media library; null is the library itself. */
export function mediaFolderWords(folder: string | null): string {
  return folder === null ? 'na pasta de mídia' : `na pasta ${quote(folder)}`;
}

/** A preposition joins the article that follows it: "no slide 3", but "em um slide". */
export function inPhrase(phrase: string): string {
  return phrase.startsWith('o ') ? `n${phrase}` : `em ${phrase}`;
}

/** "à 1:30", "às 10:00". */
export function timeOfDay(time: string): string {
  return `${/^[01]:/u.test(time) ? 'à' : 'às'} ${time}`;
}

/** What a refused value must be. */
export const expectedValues: ExpectedValuePhrases = {
  language: 'pt-BR',
  anyNumber: 'um número',
  wholeNumber: 'um número inteiro',
  wholeNumberIn: (range, minimum, maximum) =>
    Number.isFinite(minimum) && Number.isFinite(maximum)
      ? `um número inteiro de ${minimum} a ${maximum}`
      : `um número inteiro, ${range}`,
  orMore: (least) => `${least} ou mais`,
  orLess: (most) => `${most} ou menos`,
  fromTo: (least, most) => `${least}–${most}`,
  atLeast: (least) => `no mínimo ${least}`,
  moreThan: (least) => `maior que ${least}`,
  atMost: (most) => `no máximo ${most}`,
  lessThan: (most) => `menor que ${most}`,
  bothEnds: (lower, upper) => `${lower} e ${upper}`,
  trueOrFalse: 'true ou false',
  text: 'texto',
  record: 'um registro',
  list: 'uma lista',
  listOf: (range, minimum, maximum) =>
    `uma lista de ${range} ${minimum === maximum ? pluralWord(minimum, 'item', 'itens') : 'itens'}`,
  oneOf: (values) => `${values.length > 2 ? 'um de ' : ''}${list(values, 'disjunction')}`,
  anyOf: (alternatives) => alternatives.join(' ou '),
};
