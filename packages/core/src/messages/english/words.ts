/**
 * Phrases, lists and numbers that several English sentences share.
 */
import { MAX_LAYOUT_LENGTH } from '../../base/limits.ts';
import { listWords } from '../../base/locales/list-words.ts';
import { sentenceNumber } from '../../base/locales/sentence-numbers.ts';
import { quotedId, type WordMessage } from '../any-message.ts';
import { description, openBound, type ExpectedValue } from '../expected-value.ts';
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
  return `${words.length > 2 ? 'one of ' : ''}${englishChoice(words.map(quotedId))}`;
}

export function quotedKeyList(texts: readonly string[]): string {
  return texts.map((text) => JSON.stringify(text)).join(', ');
}

export function capitalize(text: string): string {
  return text.replace(/^\p{Ll}/u, (letter) => letter.toUpperCase());
}

const GROUPED = new Intl.NumberFormat('en-US', { maximumFractionDigits: 6 });

/** A count as English groups it: 62,700. */
export function englishNumber(value: number): string {
  return GROUPED.format(value);
}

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
export function expectedValueWords(expected: ExpectedValue, word: WordMessage): string {
  switch (expected.kind) {
    case 'number': {
      const { exact, whole } = expected;
      const minimum = toldBound(expected.minimum, -Infinity);
      const maximum = toldBound(expected.maximum, Infinity);
      const range = numberRangeWords(minimum, maximum, exact);
      if (!whole) return range;
      return minimum === -Infinity && maximum === Infinity ? 'a whole number' : `a whole number ${range}`;
    }
    case 'boolean':
      return 'true or false';
    case 'null':
      return 'null';
    case 'words':
      return wordsChoice(expected.words);
    case 'text':
      return expected.describe ? word(description(expected.describe)) : 'text';
    case 'record':
      return expected.keys ? `{ ${expected.keys.join(', ')} }` : 'a record';
    case 'list': {
      const { minimum, maximum = Infinity } = expected;
      if (minimum === 0 && maximum === Infinity) return 'a list';
      return `a list of ${numberRangeWords(minimum, maximum)} ${minimum === 1 && maximum === 1 ? 'entry' : 'entries'}`;
    }
    case 'any-of':
      return expected.of.map((each) => expectedValueWords(each, word)).join(', or ');
  }
}

/** No author comes near the largest length of a layout, and its figure hides what is asked for: a number. */
function toldBound(bound: number | undefined, none: number): number {
  return bound === undefined || Math.abs(bound) === MAX_LAYOUT_LENGTH ? none : bound;
}

export function numberRangeWords(minimum: number, maximum: number, exact = false): string {
  if (minimum === -Infinity && maximum === Infinity) return 'a number';
  const least = englishMeasure(minimum);
  const most = englishMeasure(maximum);
  if (minimum === maximum) return least;

  const above = openBound(minimum, 'least', exact);
  const below = openBound(maximum, 'most', exact);
  if (above !== undefined || below !== undefined) {
    const from = above === undefined ? `at least ${least}` : `more than ${englishMeasure(above)}`;
    const to = below === undefined ? `at most ${most}` : `less than ${englishMeasure(below)}`;
    if (maximum === Infinity) return from;
    return minimum === -Infinity ? to : `${from} and ${to}`;
  }
  if (maximum === Infinity) return `${least} or more`;
  return minimum === -Infinity ? `${most} or less` : `${least}–${most}`;
}

/** The camera or the World, of which a slide has just one. */
export function fixedObject(type: string): string {
  return type === 'camera' ? 'camera' : 'World';
}

export function thisComputer(): string {
  return interfacePlatform() === 'macos' ? 'this Mac' : 'this PC';
}
