/**
 * Numbers as authors write them in the cells of a chart: `$1,234.50`, `(12)`, `7 %`. Reading one also gives the
 * manner it is written in, so that a chart shows its other numbers alike, and the same number can be written with
 * the symbols of another locale.
 */
import { BoundedCache } from '../../base/caches/bounded-cache.ts';
import {
  FILE_READING_RULE,
  groupDigits,
  type NumberDisplayFormat,
  type NumberRule,
  type PowerOfTen,
} from '../../base/locales/number-format.ts';
import { literalPattern, PATTERN_END } from '../../base/text/character-classes.ts';
import { plainDigits } from '../../base/text/plain-digits.ts';
import { lowered, RAISED } from '../../base/text/raised-digits.ts';
import { plainInlineTokens } from '../../words/markdown/dialect.ts';
import type { InlineToken } from '../../words/markdown/tokens.ts';
import { isSpreadsheetError } from './spreadsheet-errors.ts';

export interface ChartNumber {
  readonly value: number;
  readonly format: NumberDisplayFormat;
}

/** The pieces of a written number, in the order in which they stand; `whole` holds no separators. */
export interface WrittenNumber {
  readonly number: ChartNumber;
  readonly sign1: string;
  readonly prefix: string;
  readonly sign2: string;
  readonly whole: string;
  /** Whether separators stood between the whole digits. */
  readonly grouped: boolean;
  /** Null when no decimal symbol was written. */
  readonly fraction: string | null;
  /** With a power of ten. */
  readonly suffix: string;
}

export function readChartNumber(text: string, rule: NumberRule = FILE_READING_RULE): ChartNumber | null {
  return readWrittenNumber(text, rule)?.number ?? null;
}

/** Null when the text is no number under the rule. */
export function readWrittenNumber(text: string, rule: NumberRule): WrittenNumber | null {
  const written = inPlainDigits(text.trim(), rule);
  const match = numberPattern(rule).exec(written);
  if (!match || isSpreadsheetError(written) || looksLikeLink(written)) return null;
  const { sign1 = '', prefix = '', sign2 = '', digits = '', raised = '', rest = '' } = match.groups!;
  const power = powerOfTen(digits, raised);
  if (power === null) return null;
  if ((sign1 && sign2) || /,$|\.$(?<!\p{L}\p{M}*\.)/u.test(prefix)) return null;

  const [groups = '', fraction = null, ...more] = digits.split(rule.decimal);
  if (more.length > 0 || /[^0-9]/.test(fraction ?? '') || !groupingFits(groups, rule)) return null;

  const whole = groups.replace(/[^0-9]/g, '');
  const suffix = raised + rest;
  const { negative, ...affixes } = numberSigns(sign1, prefix, sign2, power ? rest : suffix);
  const magnitude = Number(
    power?.isAlone ? `1e${power.exponent}` : `${whole || '0'}.${fraction || '0'}e${power?.exponent ?? 0}`,
  );
  if (!Number.isFinite(magnitude)) return null;

  const format = {
    ...affixes,
    decimals: Math.min(fraction?.length ?? 0, MOST_DECIMALS),
    wholeDigits: whole === '' || whole.startsWith('0') ? whole.length : 1,
    ...(power && { power }),
  };
  const number = { value: negative ? 0 - magnitude : magnitude, format };
  return { number, sign1, prefix, sign2, whole, grouped: whole !== groups, fraction, suffix };
}

/** Arabic has its own marks for decimals and thousands, whatever the rule's are. 1.5e6 has more digits than it shows. */
function inPlainDigits(text: string, rule: NumberRule): string {
  const plain = plainDigits(text)
    .replaceAll('\u066b', rule.decimal)
    .replaceAll('\u066c', rule.group || ' ');
  return /[0-9]e/i.test(plain) ? plain.replace(exponentPattern(rule), withoutExponent(rule)) : plain;
}

const withoutExponent =
  ({ decimal }: NumberRule) =>
  (_: string, whole: string, fraction = '', exponent: string): string => {
    const point = whole.length + Number(exponent.replace('\u2212', '-'));
    const digits = '0'.repeat(Math.max(0, 1 - point)) + whole + fraction;
    const end = Math.max(1, point);
    const front = digits.slice(0, end).padEnd(end, '0');
    const rest = digits.slice(end);
    return front.replace(/^0+(?=[0-9])/, '') + (rest && decimal + rest);
  };

/** Beyond that are numbers that no program can hold. */
const MOST_POWER = 300;

/** Nothing where the digits have no power of ten, as in 12³ with a note, and null where they have another one. */
function powerOfTen(digits: string, raised: string): PowerOfTen | null | undefined {
  const isAlone = !TIMES_TEN.test(raised);
  if (raised === '' || (isAlone && digits !== '10')) return raised.startsWith('^') ? null : undefined;
  const written = lowered(raised.replace(TIMES_TEN, '')).replace(/[\^(){}]/g, '');
  const exponent = Number(written.replace('\u2212', '-'));
  if (!(Math.abs(exponent) <= MOST_POWER)) return null;
  return isAlone ? { exponent, words: digits + raised, isAlone } : { exponent, words: raised };
}

const TIMES_TEN = /^\s*[\u00d7x*\u00b7\u22c5]\s*10/i;

/** What `toFixed` can write. */
const MOST_DECIMALS = 100;

/**
 * The number with the symbols of another rule: null when the text is no number, and the text itself when the new one
 * wouldn't read as the same number. "as written" groups only digits that were grouped.
 */
export function respellChartNumber(
  text: string,
  from: NumberRule,
  to: NumberRule,
  mode: 'all' | 'as written' = 'all',
): string | null {
  const written = readWrittenNumber(text, from);
  if (!written) return null;
  if (mode === 'as written' && sameRule(from, to)) return inPlainDigits(text, to);

  const { number, sign1, prefix, sign2, whole, grouped, fraction, suffix } = written;
  const digits = mode === 'all' || grouped ? groupDigits(whole, to) : whole;
  const body = sign2 + digits + (fraction === null ? '' : to.decimal + fraction) + suffix;
  const spellings = [sign1 + prefix + body, `${sign1}${prefix} ${body}`];
  return spellings.find((spelling) => readChartNumber(spelling, to)?.value === number.value) ?? text;
}

function sameRule(a: NumberRule, b: NumberRule): boolean {
  return a.decimal === b.decimal && a.group === b.group && a.primary === b.primary && a.secondary === b.secondary;
}

/** Word processors and web pages write a dash for it, or a hyphen at which no line breaks. */
const MINUS = '\\-\\u2010-\\u2014\\u2212';
const LAST_MINUS = new RegExp(`(?<![:.,])[${MINUS}]$`);

const patterns = new BoundedCache<string, RegExp>(64);

function numberPattern({ decimal, group }: NumberRule): RegExp {
  return patterns.get(`${decimal} ${group}`, () => {
    const point = literalPattern(decimal);
    const separators = ` \\u00a0\\u202f\\u2009'\\u2019${point}${literalPattern(group)}`;
    const afterLetter = '\\.(?<=\\p{L}\\p{M}*\\.)'; // the period of "No.5" belongs to the word
    const digits = `(?!${afterLetter})(?:${point})?[0-9](?:[0-9${separators}]*[0-9])?`;
    const signs = `(?<sign1>[${MINUS}]?)(?<prefix>[^0-9${MINUS}]*?)(?<sign2>[${MINUS}]?)`;
    const power = `(?:${TIMES_TEN.source.slice(1)})?(?:\\^[({]?[-+\\u2212]?[0-9]+[)}]?|[${RAISED}]+)`;
    return new RegExp(`^${signs}(?<digits>${digits})(?<raised>${power})?(?<rest>[^0-9]*)${PATTERN_END}`, 'iu');
  });
}

/** 1.5e6 and 3.07E-05, as programs write them. */
function exponentPattern({ decimal }: NumberRule): RegExp {
  return patterns.get(`${decimal}e`, () => {
    const [point, word] = [literalPattern(decimal), '[\\p{L}\\p{N}]'];
    const fraction = `(?:${point}([0-9]+))?`;
    return new RegExp(
      `(?<!${word}|[.,]|[0-9][' ])([0-9]+)${fraction}e([-+\\u2212]?[0-9]{1,2})(?!${word}|[.,][0-9])`,
      'iu',
    );
  });
}

/** An address that stands bare in the words is a link when they are drawn, however many digits it holds. */
function looksLikeLink(text: string): boolean {
  return /:\/\/|www\.|@/i.test(text) && plainInlineTokens(text).some(holdsBareLink);
}

function holdsBareLink(token: InlineToken): boolean {
  if (token.type === 'link' && /^[^[<]/.test(token.raw) && /[0-9]/.test(token.raw)) return true;
  return 'tokens' in token && (token.tokens?.some(holdsBareLink) ?? false);
}

function groupingFits(whole: string, { group, primary, secondary }: NumberRule): boolean {
  const separators = new Set(Array.from(whole.replace(/[0-9]/g, ''), separatorKind));
  if (separators.size === 0) return true;
  if (whole.startsWith('0')) return false; // a fraction, also where its mark could stand between thousands
  const [separator] = separators;
  if (separators.size > 1 || (separator !== ' ' && separator !== separatorKind(group))) return false;

  const lengths = whole.split(/[^0-9]/).map((digits) => digits.length);
  const [first = 0, ...others] = lengths;
  const last = others.pop();
  return last === primary && first > 0 && first <= secondary && others.every((length) => length === secondary);
}

/** Any blank stands for any other, and so does a curly apostrophe for a straight one. */
function separatorKind(separator: string): string {
  if (/^[ \u00a0\u202f\u2009]$/.test(separator)) return ' ';
  return separator === '\u2019' ? "'" : separator;
}

type Affixes = Pick<NumberDisplayFormat, 'prefix' | 'suffix' | 'negativePrefix' | 'negativeSuffix'>;

/** Whether the number is negative, and what stands around it with either sign. */
function numberSigns(
  sign1: string,
  prefix: string,
  sign2: string,
  suffix: string,
): Affixes & { readonly negative: boolean } {
  const opened = /^([^]*)\(([^()]*)$/.exec(prefix);
  const closed = /^([^()]*)\)([^]*)$/.exec(suffix);
  const inParentheses = opened !== null && closed !== null;
  const bareSuffix = inParentheses ? closed[1]! + closed[2]! : suffix;
  const positiveSuffix = bareSuffix.replace(LAST_MINUS, '');

  if (sign1 || sign2 || inParentheses || positiveSuffix !== bareSuffix) {
    return {
      negative: true,
      prefix: inParentheses ? opened[1]! + opened[2]! : prefix,
      suffix: positiveSuffix,
      negativePrefix: sign1 + prefix + sign2,
      negativeSuffix: suffix,
    };
  }
  return { negative: false, prefix, suffix, negativePrefix: negativePrefixOf(prefix), negativeSuffix: suffix };
}

function negativePrefixOf(prefix: string): string {
  if (prefix.endsWith('+')) return `${prefix.slice(0, -1)}-`;
  if (prefix.startsWith('+')) return `-${prefix.slice(1)}`;
  return `${prefix}-`;
}
