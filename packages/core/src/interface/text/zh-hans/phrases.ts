/**
 * The phrases that Chinese sentences are built from. A count never changes a word; its counter follows the number.
 * Latin letters and digits are set off from Chinese characters by a space, but not from Chinese punctuation.
 */
import { countingWords } from '../../../base/locales/counted-words.ts';
import { listWords, spacedFromChinese, type ListKind } from '../../../base/locales/list-words.ts';
import { sentenceNumber } from '../../../base/locales/sentence-numbers.ts';
import type { ExpectedValuePhrases } from '../../../messages/expected-value.ts';
import type { Size } from '../en/phrases.ts';
import type { ListingWords } from '../phrases.ts';

export const { groupedNumber } = countingWords('zh-Hans');

/** A value before a Chinese word. Curly quotation marks are as wide as a Chinese letter, so no blank stands beside them. */
export function spaceAfter(value: string | number): string {
  const text = String(value);
  return `${text}${spacedFromChinese(text, 'end') && !/”\p{Cf}*$/u.test(text) ? ' ' : ''}`;
}

/** A value after a Chinese word. */
export function spaceBefore(value: string | number): string {
  const text = String(value);
  return `${spacedFromChinese(text, 'start') && !/^\p{Cf}*“/u.test(text) ? ' ' : ''}${text}`;
}

/** A value between two Chinese words. */
export function spaced(value: string | number): string {
  return spaceBefore(spaceAfter(value));
}

export function quote(name: string): string {
  return `“${name}”`;
}

export function list(words: readonly (string | number)[], kind: ListKind = 'conjunction'): string {
  return listWords(words, 'zh-hans', kind).replace(/(?<=”\p{Cf}*) (?=[和或])|(?<=[和或]) (?=\p{Cf}*“)/gu, '');
}

export function quotedList(names: readonly string[], kind: ListKind = 'conjunction'): string {
  return list(names.map(quote), kind);
}

function more(count: number): string {
  return `另外 ${count} 个`;
}

/** People after some that are named. */
export function morePeople(count: number): string {
  return `另外 ${groupedNumber(count)} 人`;
}

export const listingWords: ListingWords = { quote, list, more };

/** The files besides one that is named. */
export function otherFiles(count: number): string {
  return `另外 ${groupedNumber(count)} 个文件`;
}

/** A measure in a sentence: 1000.5. */
export function measure(value: number): string {
  return sentenceNumber(value, 'zh-hans');
}

/** A number, or one that is already written, and its unit. */
export function valueWithUnit(value: number | string, unit: string): string {
  const written = typeof value === 'number' ? measure(value) : value;
  return `${written}${/^[%°×]?$/u.test(unit) ? '' : ' '}${unit}`;
}

export function seconds(time: number | string): string {
  return valueWithUnit(time, '秒');
}

export function slideName(state: string, number: number | string): string {
  return `${state === 'skipped' ? '跳过的幻灯片' : '幻灯片'}${spaceBefore(number)}`;
}

/** A size in pixels. The no-break spaces keep it on one line. */
export function sizeWords({ width, height }: Size): string {
  return `${width}\u00A0×\u00A0${height}`;
}

const SLIDES_LISTED = 8;

export function slideNumberWords(numbers: readonly (number | string)[]): string {
  const left = numbers.length - SLIDES_LISTED;
  const told = numbers.slice(0, SLIDES_LISTED);
  return `幻灯片${spaceBefore(list(left > 0 ? [...told, `另外 ${left} 张`] : told))}`;
}

/** Letters that a font lacks. */
export function letterWords(letters: readonly string[]): string {
  return quotedList(letters, 'disjunction');
}

/** Where a theme uses a file. */
export function masterAndLayoutWords(inMaster: boolean, layouts: readonly string[]): string {
  if (layouts.length === 0) return '母版';
  const names = `布局${quotedList(layouts)}`;
  return inMaster ? `母版${layouts.length === 1 ? '和' : '以及'}${names}` : names;
}

/** A folder of the media library; null is the library itself. */
export function mediaFolderWords(folder: string | null): string {
  return folder === null ? '媒体文件夹' : `文件夹${quote(folder)}`;
}

/** What a refused value must be. */
export const expectedValues: ExpectedValuePhrases = {
  language: 'zh-hans',
  anyNumber: '一个数字',
  wholeNumber: '一个整数',
  wholeNumberIn: (range) => `${spaceAfter(range)}的整数`,
  orMore: (least) => `${least} 或更大`,
  orLess: (most) => `${most} 或更小`,
  fromTo: (least, most) => `${least}–${most}`,
  atLeast: (least) => `至少 ${least}`,
  moreThan: (least) => `大于 ${least}`,
  atMost: (most) => `不超过 ${most}`,
  lessThan: (most) => `小于 ${most}`,
  bothEnds: (lower, upper) => `${lower} 且${upper}`,
  trueOrFalse: 'true 或 false',
  text: '文本',
  record: '一个记录',
  list: '一个列表',
  listOf: (range, minimum, maximum) =>
    maximum === Infinity ? `一个至少包含 ${minimum} 项的列表` : `一个包含 ${range} 项的列表`,
  oneOf: (values) => {
    const choice = list(values, 'disjunction');
    return values.length > 2 ? `${spaceAfter(choice)}之一` : choice;
  },
  anyOf: ([first = '', ...others]) => first + others.map((each) => `，或${spaceBefore(each)}`).join(''),
};
