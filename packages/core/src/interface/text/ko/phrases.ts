/**
 * The phrases that Korean sentences are built from. Particles are settled where a sentence is written: a value is
 * followed by a noun that says what it is, or by both forms of the particle.
 */
import { countingWords } from '../../../base/locales/counted-words.ts';
import { listWords, type ListKind } from '../../../base/locales/list-words.ts';
import { sentenceNumber } from '../../../base/locales/sentence-numbers.ts';
import type { ExpectedValuePhrases } from '../../../messages/expected-value.ts';
import type { Size } from '../en/phrases.ts';
import type { ListingWords } from '../phrases.ts';

export const { groupedNumber } = countingWords('ko', { fractionDigits: 20 });

/** Things and how many there are: "슬라이드 3개". */
export function counted(count: number, things: string): string {
  return `${things} ${groupedNumber(count)}개`;
}

export function quote(name: string): string {
  return `‘${name}’`;
}

export function list(words: readonly (string | number)[], kind: ListKind = 'conjunction'): string {
  return listWords(words, 'ko', kind);
}

export function quotedList(names: readonly string[], kind: ListKind = 'conjunction'): string {
  return list(names.map(quote), kind);
}

function more(count: number): string {
  return `다른 ${groupedNumber(count)}개`;
}

/** People after some that are named. */
export function morePeople(count: number): string {
  return `다른 ${groupedNumber(count)}명`;
}

export const listingWords: ListingWords = { quote, list, more };

/** The files besides one that is named. */
export function otherFiles(count: number): string {
  return `다른 파일 ${groupedNumber(count)}개`;
}

/** A measure in a sentence: 1000.5. */
export function measure(value: number): string {
  return sentenceNumber(value, 'ko');
}

/** A time in seconds, or one that is already written. */
export function seconds(time: number | string): string {
  return `${typeof time === 'number' ? measure(time) : time}초`;
}

/** A number, or one that is already written, and its unit. Korean units join the number. */
export function valueWithUnit(value: number | string, unit: string): string {
  const written = typeof value === 'number' ? measure(value) : value;
  return `${written}${/^(?:[%°×]?|\p{Script=Hangul}+)$/u.test(unit) ? '' : ' '}${unit}`;
}

export function slideName(state: string, number: number | string): string {
  return `${state === 'skipped' ? '건너뛴 슬라이드' : '슬라이드'} ${numberOrText(number)}`;
}

/** A size in pixels. The no-break spaces keep it on one line. */
export function sizeWords({ width, height }: Size): string {
  return `${groupedNumber(width)}\u00A0×\u00A0${groupedNumber(height)}`;
}

const SLIDES_LISTED = 8;

export function slideNumberWords(numbers: readonly (number | string)[]): string {
  if (numbers.length === 1) return `슬라이드 ${numberOrText(numbers[0]!)}`;
  const left = numbers.length - SLIDES_LISTED;
  return `슬라이드 ${list(left > 0 ? [...numbers.slice(0, SLIDES_LISTED), `${groupedNumber(left)}개 더`] : numbers)}`;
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
  if (layouts.length === 0) return '마스터';
  const names = `레이아웃 ${quotedList(layouts)}`;
  return inMaster ? `마스터와 ${names}` : names;
}

/** A folder of the media library; null is the library itself. */
export function mediaFolderWords(folder: string | null): string {
  return folder === null ? '미디어 폴더' : `‘${folder}’ 폴더`;
}

export function placePhrase(slideLabel: string): string {
  return `${slideLabel}에서`;
}

/** What a refused value must be. */
export const expectedValues: ExpectedValuePhrases = {
  language: 'ko',
  anyNumber: '숫자',
  wholeNumber: '정수',
  wholeNumberIn: (range) => `${range}의 정수`,
  orMore: (least) => `${least} 이상`,
  orLess: (most) => `${most} 이하`,
  fromTo: (least, most) => `${least}~${most}`,
  atLeast: (least) => `${least} 이상`,
  moreThan: (least) => `${least} 초과`,
  atMost: (most) => `${most} 이하`,
  lessThan: (most) => `${most} 미만`,
  bothEnds: (lower, upper) => `${lower} ${upper}`,
  trueOrFalse: 'true 또는 false',
  text: '텍스트',
  record: '레코드',
  list: '목록',
  listOf: (_range, minimum, maximum) => {
    if (minimum === maximum) return `항목이 ${minimum}개인 목록`;
    return `항목이 ${maximum === Infinity ? `${minimum}개 이상` : `${minimum}~${maximum}개`}인 목록`;
  },
  oneOf: (values) => `${list(values, 'disjunction')}${values.length > 2 ? ' 중 하나' : ''}`,
  anyOf: (alternatives) => list(alternatives, 'disjunction'),
};
