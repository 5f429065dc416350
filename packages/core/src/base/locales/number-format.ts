/**
 * How numbers are written: the symbols of a locale, and the manner in which an author wrote one, which other
 * values can then be shown in.
 */
import { NUMBER_SYMBOL_SETS } from './generated/locale-data.ts';
import { LIKELY_SCRIPTS, lookupLocaleTable, NUMBER_LOCALES, NUMBER_PARENT_LOCALES } from './locale-tables.ts';

/** The symbols that a number is read or written with. */
export interface NumberRule {
  readonly decimal: string;
  /** Stands between groups of whole digits; empty for no groups. */
  readonly group: string;
  /** Digits of the last group, the one next to the decimal symbol. */
  readonly primary: number;
  /** Digits of every group before it. */
  readonly secondary: number;
}

/** Numbers in the files of a presentation. */
export const FILE_NUMBER_RULE: NumberRule = Object.freeze({ decimal: '.', group: '', primary: 3, secondary: 3 });

/** The same, but with the commas that people type between thousands. */
export const FILE_READING_RULE: NumberRule = Object.freeze({ decimal: '.', group: ',', primary: 3, secondary: 3 });

export interface NumberDisplayFormat {
  readonly prefix: string;
  readonly suffix: string;
  /** These two stand around a negative number, in place of the others and of a sign. */
  readonly negativePrefix: string;
  readonly negativeSuffix: string;
  readonly decimals: number;
  /** The least number of whole digits; 0 writes a half as .5. */
  readonly wholeDigits: number;
  readonly power?: PowerOfTen;
}

/** As in 6.022 × 10²³, of which only the first digits change. */
export interface PowerOfTen {
  readonly exponent: number;
  readonly words: string;
  /** Without digits before it, as in 10³. Such a number never changes. */
  readonly isAlone?: true;
}

const LOCALE_RULES = NUMBER_SYMBOL_SETS.map(([decimal, group, primary, secondary]): NumberRule => {
  return Object.freeze({ decimal, group, primary, secondary });
});

/** The rule of a canonical locale tag. */
export function localeNumberRule(locale: string): NumberRule {
  const tables = { locales: NUMBER_LOCALES, parents: NUMBER_PARENT_LOCALES, scripts: LIKELY_SCRIPTS };
  return LOCALE_RULES[lookupLocaleTable(locale, tables)]!;
}

export function formatChartNumber(value: number, format: NumberDisplayFormat, rule: NumberRule): string {
  if (!Number.isFinite(value)) return String(value).replace('Infinity', '∞');

  const { power } = format;
  const digits = fixedDigits(power ? Math.abs(value) / 10 ** power.exponent : Math.abs(value), format.decimals);
  const [whole = '', fraction] = digits.split('.');
  const shown =
    whole === '0' && fraction !== undefined ? '0'.repeat(format.wholeDigits) : whole.padStart(format.wholeDigits, '0');
  const counted = groupDigits(shown, rule) + (fraction === undefined ? '' : rule.decimal + fraction);
  const body = power ? (power.isAlone ? '' : counted) + power.words : counted;

  const negative = value < 0 && /[1-9]/.test(digits); // what rounds to nothing has no sign
  return negative ? format.negativePrefix + body + format.negativeSuffix : format.prefix + body + format.suffix;
}

/** With zeros where the number has no more digits: `toFixed` goes on with those of its binary form. */
function fixedDigits(magnitude: number, decimals: number): string {
  const [figures = '', exponent] = magnitude.toExponential().split('e');
  const digits = figures.replace('.', '');
  const known = digits.length - 1 - Number(exponent); // decimals; below 0 where the last digits are zeros
  if (known > decimals) return magnitude.toFixed(decimals);
  const shown = digits.padEnd(digits.length + decimals - known, '0').padStart(decimals + 1, '0');
  return decimals > 0 ? `${shown.slice(0, -decimals)}.${shown.slice(-decimals)}` : shown;
}

/** Whole digits with the rule's symbol between groups. */
export function groupDigits(digits: string, { group, primary, secondary }: NumberRule): string {
  if (!group || digits.length <= primary) return digits;
  const groups = [digits.slice(-primary)];
  for (let end = digits.length - primary; end > 0; end -= secondary) {
    groups.unshift(digits.slice(Math.max(0, end - secondary), end));
  }
  return groups.join(group);
}
