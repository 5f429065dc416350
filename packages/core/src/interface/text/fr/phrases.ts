/**
 * The phrases that French sentences are built from. Articles and elisions stand in the phrases, never computed; a
 * sentence says "sur" or "dans" before them.
 */
import { countingWords } from '../../../base/locales/counted-words.ts';
import { listWords, type ListKind } from '../../../base/locales/list-words.ts';
import { percentText, sentenceNumber } from '../../../base/locales/sentence-numbers.ts';
import type { ExpectedValuePhrases } from '../../../messages/expected-value.ts';
import type { Size } from '../en/phrases.ts';
import type { ListingWords } from '../phrases.ts';

const counting = countingWords('fr');
export const groupedNumber = counting.groupedNumber;
export const pluralWord = counting.pluralWord;
export const counted = counting.counted;

export function quote(name: string): string {
  return `«\u00A0${name}\u00A0»`;
}

/** "de" before the name of an application or of its maker: d’Ollama, de Meshy. */
export function ofMaker(name: string): string {
  return /^[aeiouyhé]/i.test(name) ? `d’${name}` : `de ${name}`;
}

export function list(words: readonly (string | number)[], kind: ListKind = 'conjunction'): string {
  return listWords(words, 'fr', kind);
}

export function quotedList(names: readonly string[], kind: ListKind = 'conjunction'): string {
  return list(names.map(quote), kind);
}

export function more(count: number): string {
  return counted(count, 'autre', 'autres');
}

export const listingWords: ListingWords = { quote, list, more };

/** The files besides one that is named. */
export function otherFiles(count: number): string {
  return counted(count, 'autre fichier', 'autres fichiers');
}

/** A measure in a sentence: 1000,5. */
export function measure(value: number): string {
  return sentenceNumber(value, 'fr');
}

export function seconds(time: number): string {
  return `${measure(time)}\u00A0s`;
}

/** A number, or one that is already written, and its unit. */
export function valueWithUnit(value: number | string, unit: string): string {
  if (unit === '%' && typeof value === 'number') return percentText(value, 'fr');
  const written = typeof value === 'number' ? measure(value) : value;
  return `${written}${/^[°×]?$/u.test(unit) ? '' : '\u00A0'}${unit}`;
}

export function slideName(state: string, number: number | string): string {
  return `Diapositive ${number}${state === 'skipped' ? ' ignorée' : ''}`;
}

/** A size in pixels. The no-break spaces keep it on one line. */
export function sizeWords({ width, height }: Size): string {
  return `${width}\u00A0×\u00A0${height}`;
}

const SLIDES_LISTED = 8;

export function slideNumberWords(numbers: readonly (number | string)[]): string {
  if (numbers.length === 1) return `la diapositive ${numbers[0]}`;
  const left = numbers.length - SLIDES_LISTED;
  return `les diapositives ${list(left > 0 ? [...numbers.slice(0, SLIDES_LISTED), more(left)] : numbers)}`;
}

/** Letters that a font lacks. */
export function letterWords(letters: readonly string[]): string {
  return quotedList(letters, 'disjunction');
}

/** Where a theme uses a file. */
export function masterAndLayoutWords(inMaster: boolean, layouts: readonly string[]): string {
  if (layouts.length === 0) return 'le maître';
  const names = `${layouts.length === 1 ? 'la disposition' : 'les dispositions'} ${quotedList(layouts)}`;
  return inMaster ? `le maître et ${names}` : names;
}

/** A folder of the media library; null is the library itself. */
export function mediaFolderWords(folder: string | null): string {
  return folder === null ? 'le dossier media' : `le dossier ${quote(folder)}`;
}

export function ofObjectsWords(ids: readonly string[]): string {
  return `${pluralWord(ids.length, 'de l’objet', 'des objets')} ${list(ids)}`;
}

/** What a refused value must be. */
export const expectedValues: ExpectedValuePhrases = {
  language: 'fr',
  anyNumber: 'un nombre',
  wholeNumber: 'un nombre entier',
  wholeNumberIn: (range) => `un nombre entier ${range}`,
  orMore: (least) => `${least} ou plus`,
  orLess: (most) => `${most} ou moins`,
  fromTo: (least, most) => `de ${least} à ${most}`,
  atLeast: (least) => `au moins ${least}`,
  moreThan: (least) => `au-dessus de ${least}`,
  atMost: (most) => `au plus ${most}`,
  lessThan: (most) => `en dessous de ${most}`,
  bothEnds: (lower, upper) => `${lower} et ${upper}`,
  trueOrFalse: 'true ou false',
  text: 'du texte',
  record: 'une fiche',
  list: 'une liste',
  listOf: (_range, minimum, maximum) => {
    if (maximum === Infinity) return `une liste d’au moins ${entries(minimum)}`;
    if (minimum === maximum) return `une liste de ${entries(minimum)}`;
    if (minimum === 0) return `une liste d’au plus ${entries(maximum)}`;
    return `une liste de ${measure(minimum)} à ${entries(maximum)}`;
  },
  oneOf: (values) => `${values.length > 2 ? 'l’une des valeurs ' : ''}${list(values, 'disjunction')}`,
  anyOf: (alternatives) => alternatives.join(', ou '),
};

function entries(count: number): string {
  return `${measure(count)} ${pluralWord(count, 'élément', 'éléments')}`;
}
