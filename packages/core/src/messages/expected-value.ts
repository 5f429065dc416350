/**
 * What a refused value should have been: the `expected` value of "format.must-be". Which phrase says what is the same
 * in every language; the phrases are each language's own.
 */
import { sentenceNumber } from '../base/locales/sentence-numbers.ts';
import { quotedId, type WordMessage } from './any-message.ts';
import type { descriptionMessages } from './english/descriptions.ts';

/** The descriptions of kinds of text, such as `describe.color`. */
export type DescribeCode = keyof typeof descriptionMessages;

export type ExpectedValue =
  | {
      readonly kind: 'number';
      readonly minimum?: number;
      readonly maximum?: number;
      readonly whole?: true;
      readonly exact?: true;
    }
  | { readonly kind: 'boolean' }
  | { readonly kind: 'null' }
  | { readonly kind: 'words'; readonly words: readonly string[] }
  | { readonly kind: 'text'; readonly describe?: DescribeCode }
  | { readonly kind: 'record'; readonly keys?: readonly string[] }
  | { readonly kind: 'list'; readonly minimum: number; readonly maximum?: number }
  | { readonly kind: 'any-of'; readonly of: readonly ExpectedValue[] };

/** The phrases complete a sentence after "must be". Numbers come as the language writes them. */
export interface ExpectedValuePhrases {
  /** Writes the numbers, as in `sentenceNumber`. */
  readonly language: string;
  readonly anyNumber: string;
  readonly wholeNumber: string;
  /** A whole number within bounds; those that aren't told are infinite. */
  readonly wholeNumberIn: (range: string, minimum: number, maximum: number) => string;
  readonly orMore: (least: string) => string;
  readonly orLess: (most: string) => string;
  readonly fromTo: (least: string, most: string) => string;
  /** The ends of a range of which one leaves out its bound. An end is alone where the range has no other. */
  readonly atLeast: (least: string, isAlone: boolean) => string;
  readonly moreThan: (least: string, isAlone: boolean) => string;
  readonly atMost: (most: string, isAlone: boolean) => string;
  readonly lessThan: (most: string, isAlone: boolean) => string;
  readonly bothEnds: (lower: string, upper: string) => string;
  /** `true` and `false` stay as they are: files hold them. */
  readonly trueOrFalse: string;
  readonly text: string;
  readonly record: string;
  readonly list: string;
  /** A list of so many entries; without a limit the maximum is infinite. */
  readonly listOf: (range: string, minimum: number, maximum: number) => string;
  /** Values to choose from, in their quotation marks: "a" or "b", and from three on: one of "a", "b", or "c". */
  readonly oneOf: (values: readonly string[]) => string;
  readonly anyOf: (alternatives: readonly string[]) => string;
}

export function expectedValueWords(expected: ExpectedValue, phrases: ExpectedValuePhrases, word: WordMessage): string {
  switch (expected.kind) {
    case 'number': {
      const { minimum = -Infinity, maximum = Infinity } = expected;
      const range = numberRangeWords(minimum, maximum, phrases, expected.exact);
      if (!expected.whole) return range;
      const isBounded = minimum !== -Infinity || maximum !== Infinity;
      return isBounded ? phrases.wholeNumberIn(range, minimum, maximum) : phrases.wholeNumber;
    }
    case 'boolean':
      return phrases.trueOrFalse;
    case 'null':
      return 'null';
    case 'words':
      return phrases.oneOf(expected.words.map(quotedId));
    case 'text':
      return expected.describe ? word(description(expected.describe)) : phrases.text;
    case 'record':
      return expected.keys ? `{ ${expected.keys.join(', ')} }` : phrases.record;
    case 'list': {
      const { minimum, maximum = Infinity } = expected;
      if (minimum === 0 && maximum === Infinity) return phrases.list;
      return phrases.listOf(numberRangeWords(minimum, maximum, phrases), minimum, maximum);
    }
    case 'any-of':
      return phrases.anyOf(expected.of.map((each) => expectedValueWords(each, phrases, word)));
  }
}

function numberRangeWords(minimum: number, maximum: number, phrases: ExpectedValuePhrases, exact = false): string {
  const written = (value: number) => sentenceNumber(value, phrases.language);
  if (minimum === -Infinity && maximum === Infinity) return phrases.anyNumber;
  if (minimum === maximum) return written(minimum);

  const above = openBound(minimum, 'least', exact);
  const below = openBound(maximum, 'most', exact);
  if (above === undefined && below === undefined) {
    if (maximum === Infinity) return phrases.orMore(written(minimum));
    return minimum === -Infinity
      ? phrases.orLess(written(maximum))
      : phrases.fromTo(written(minimum), written(maximum));
  }
  const isAlone = minimum === -Infinity || maximum === Infinity;
  const lower = () =>
    above === undefined ? phrases.atLeast(written(minimum), isAlone) : phrases.moreThan(written(above), isAlone);
  const upper = () =>
    below === undefined ? phrases.atMost(written(maximum), isAlone) : phrases.lessThan(written(below), isAlone);
  if (isAlone) return maximum === Infinity ? lower() : upper();
  return phrases.bothEnds(lower(), upper());
}

/** The message that describes a kind of text. It completes a sentence after "must be". */
export function description(describe: DescribeCode): { readonly code: DescribeCode } {
  return { code: describe };
}

/**
 * The number that a range leaves out, where its bound stands for "more than" or "less than". Ranges hold their own
 * bounds, so "more than 0" is kept as the nearest number inside it: a millionth off, or the next double in exact ranges.
 */
export function openBound(bound: number, side: 'least' | 'most', exact = false): number | undefined {
  if (!Number.isFinite(bound)) return undefined;
  const inward = side === 'least' ? 1 : -1;
  const excluded = exact ? doubleBeside(bound) : Math.round(bound * 1e6 - inward) / 1e6;
  const isOpen = exact
    ? (bound - excluded) * inward > 0
    : Math.round(excluded * 1e6) % 1000 === 0 && Math.round(bound * 1e6) / 1e6 === bound;
  return isOpen ? excluded + 0 : undefined;
}

/** The short number that the double stands right beside, or the double itself. */
function doubleBeside(bound: number): number {
  if (Math.abs(bound) === Number.MIN_VALUE) return 0;
  const short = Number(bound.toPrecision(15));
  return Math.abs(bound - short) <= Math.abs(short) * Number.EPSILON ? short : bound;
}
