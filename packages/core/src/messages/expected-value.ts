/**
 * What a refused value should have been: the `expected` value of "format.must-be", which every language words itself.
 */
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
