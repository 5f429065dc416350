/** The phrases that Japanese sentences are built from. A count never changes a word; its counter follows the number. */
import { countingWords } from '../../../base/locales/counted-words.ts';
import { listWords, type ListKind } from '../../../base/locales/list-words.ts';
import { sentenceNumber } from '../../../base/locales/sentence-numbers.ts';
import type { ExpectedValuePhrases } from '../../../messages/expected-value.ts';
import type { Size } from '../en/phrases.ts';
import type { ListingWords } from '../phrases.ts';

export const { groupedNumber } = countingWords('ja');

export function quote(name: string): string {
  return `“${name}”`;
}

export function list(words: readonly (string | number)[], kind: ListKind = 'conjunction'): string {
  return listWords(words, 'ja', kind);
}

export function quotedList(names: readonly string[], kind: ListKind = 'conjunction'): string {
  return list(names.map(quote), kind);
}

function more(count: number): string {
  return `その他${groupedNumber(count)}件`;
}

/** People after some that are named. */
export function morePeople(count: number): string {
  return `その他${groupedNumber(count)}人`;
}

export const listingWords: ListingWords = { quote, list, more };

/** The files besides one that is named. */
export function otherFiles(count: number): string {
  return `ほか${groupedNumber(count)}個のファイル`;
}

/** A measure in a sentence: 1000.5. */
export function measure(value: number): string {
  return sentenceNumber(value, 'ja');
}

/** A number, or one that is already written, and its unit. */
export function valueWithUnit(value: number | string, unit: string): string {
  return `${typeof value === 'number' ? measure(value) : value}${unit}`;
}

export function seconds(time: number | string): string {
  return valueWithUnit(time, '秒');
}

export function slideName(state: string, number: number | string): string {
  return `${state === 'skipped' ? 'スキップしたスライド' : 'スライド'}${numberOrText(number)}`;
}

/** A size in pixels. The no-break spaces keep it on one line. */
export function sizeWords({ width, height }: Size): string {
  return `${width}\u00A0×\u00A0${height}`;
}

const SLIDES_LISTED = 8;

export function slideNumberWords(numbers: readonly (number | string)[]): string {
  const left = numbers.length - SLIDES_LISTED;
  const told = numbers.slice(0, SLIDES_LISTED).map(numberOrText);
  return `スライド${list(left > 0 ? [...told, `その他${groupedNumber(left)}枚`] : told)}`;
}

function numberOrText(value: number | string): string {
  return typeof value === 'number' ? groupedNumber(value) : value;
}

/** Letters that a font lacks. */
export function letterWords(letters: readonly string[]): string {
  return quotedList(letters, 'disjunction');
}

/** Where a theme uses a file. */
export function masterAndLayoutWords(inMaster: boolean, layouts: readonly string[]): string {
  if (layouts.length === 0) return 'マスター';
  return `${inMaster ? 'マスターと' : ''}レイアウト${quotedList(layouts)}`;
}

/** A folder of the media library; null is the library itself. */
export function mediaFolderWords(folder: string | null): string {
  return folder === null ? 'メディアフォルダ' : `フォルダ${quote(folder)}`;
}

/** What a refused value must be. */
export const expectedValues: ExpectedValuePhrases = {
  language: 'ja',
  anyNumber: '数値',
  wholeNumber: '整数',
  wholeNumberIn: (range) => `${range}の整数`,
  orMore: (least) => `${least}以上`,
  orLess: (most) => `${most}以下`,
  fromTo: (least, most) => `${least}〜${most}`,
  atLeast: (least) => `${least}以上`,
  moreThan: (least, isAlone) => `${least}より大き${isAlone ? 'い数値' : 'く'}`,
  atMost: (most) => `${most}以下`,
  lessThan: (most) => `${most}未満`,
  bothEnds: (lower, upper) => `${lower}${upper}`,
  trueOrFalse: 'trueまたはfalse',
  text: 'テキスト',
  record: 'レコード',
  list: 'リスト',
  listOf: (range, minimum, maximum) =>
    maximum === Infinity ? `${groupedNumber(minimum)}項目以上のリスト` : `${range}項目のリスト`,
  oneOf: (values) => `${list(values, 'disjunction')}${values.length > 2 ? 'のいずれか' : ''}`,
  anyOf: (alternatives) => alternatives.join('、または'),
};
