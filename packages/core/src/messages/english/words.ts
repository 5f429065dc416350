/**
 * Phrases, lists and numbers that several English sentences share.
 */
import { countingWords } from '../../base/locales/counted-words.ts';
import { listWords } from '../../base/locales/list-words.ts';
import { sentenceNumber } from '../../base/locales/sentence-numbers.ts';
import { quotedId, type WordMessage } from '../any-message.ts';
import type { ExpectedValuePhrases } from '../expected-value.ts';
import { interfacePlatform } from '../interface-platform.ts';

/** One function for each code. It gets the values, and `word` for the messages among them. */
export type Sentences = Readonly<Record<string, (values: never, word: WordMessage) => string>>;

/** Values that are texts, all of them needed. */
export type Texts<Name extends string> = Readonly<Record<Name, string>>;

export type Numbers<Name extends string> = Readonly<Record<Name, number>>;

export type Place = 'slide' | 'layout' | 'master';

export const SHOW_STOP_SENTENCE = 'In a show, the slide’s 3D objects stop moving until the next click.';

export function englishList(words: readonly string[]): string {
  return listWords(words, 'en-US');
}

export function englishChoice(words: readonly string[]): string {
  return listWords(words, 'en-US', 'disjunction');
}

/** Values to choose from: "a" or "b", and from three on: one of "a", "b", or "c". */
export function wordsChoice(words: readonly string[]): string {
  return englishExpectedValues.oneOf(words.map(quotedId));
}

export function quotedKeyList(texts: readonly string[]): string {
  return texts.map((text) => JSON.stringify(text)).join(', ');
}

export function capitalize(text: string): string {
  return text.replace(/^\p{Ll}/u, (letter) => letter.toUpperCase());
}

/** A count as English groups it: 62,700. */
export const { groupedNumber: englishNumber } = countingWords('en-US', { fractionDigits: 6 });

/** A measure or a bound: 1000, not 1,000. */
export function englishMeasure(value: number): string {
  return sentenceNumber(value, 'en');
}

export function placeWords(place: Place): string {
  return place === 'master' ? 'on the master' : `on this ${place}`;
}

export function textBlockWords(block: string, name: string): string {
  return block === 'notes' ? `the notes block for slide "${name}"` : `text block "${name}"`;
}

export interface TableSubject {
  readonly type: string;
  readonly name?: string;
  readonly slide?: string | number;
}

export function tableSubject({ type, name, slide }: TableSubject): string {
  const isChart = type === 'chart';
  const subject = name ? `${isChart ? 'Chart' : 'Table'} “${name}”` : `A ${isChart ? 'chart' : 'table'}`;
  return subject + onSlide(slide);
}

export interface RescaledSubject {
  /** The property, as the rename callback names it. */
  readonly key: string;
  readonly id?: string;
  readonly object?: string;
  readonly slide?: string | number;
}

export function rescaledSubject(values: RescaledSubject): string {
  const object = scaledNumberObject(values);
  return `${values.key}${object ? ` of object ${object}` : ''}${onSlide(values.slide)}`;
}

/** The object whose number was scaled: as the rename callback names it, or by the name the message gives. */
export function scaledNumberObject({ id, object }: Pick<RescaledSubject, 'id' | 'object'>): string | undefined {
  return id || (object ? quotedId(object) : undefined);
}

function onSlide(slide: string | number | undefined): string {
  return slide ? ` on slide ${slide}` : '';
}

/** What a refused value must be. */
export const englishExpectedValues: ExpectedValuePhrases = {
  language: 'en',
  anyNumber: 'a number',
  wholeNumber: 'a whole number',
  wholeNumberIn: (range) => `a whole number ${range}`,
  orMore: (least) => `${least} or more`,
  orLess: (most) => `${most} or less`,
  fromTo: (least, most) => `${least}–${most}`,
  atLeast: (least) => `at least ${least}`,
  moreThan: (least) => `more than ${least}`,
  atMost: (most) => `at most ${most}`,
  lessThan: (most) => `less than ${most}`,
  bothEnds: (lower, upper) => `${lower} and ${upper}`,
  trueOrFalse: 'true or false',
  text: 'text',
  record: 'a record',
  list: 'a list',
  listOf: (range, minimum, maximum) => `a list of ${range} ${minimum === 1 && maximum === 1 ? 'entry' : 'entries'}`,
  oneOf: (values) => `${values.length > 2 ? 'one of ' : ''}${englishChoice(values)}`,
  anyOf: (alternatives) => alternatives.join(', or '),
};

/** The camera or the World, of which a slide has just one. */
export function fixedObject(type: string): string {
  return type === 'camera' ? 'camera' : 'World';
}

export function thisComputer(): string {
  return interfacePlatform() === 'macos' ? 'this Mac' : 'this PC';
}
