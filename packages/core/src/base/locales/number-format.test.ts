/*
 * Checks which symbols and group sizes a locale's rule holds, how digits are cut into groups by
 * such a rule, and how a whole number is shown with a format around it.
 */
import { expect, test } from 'vitest';
import {
  FILE_NUMBER_RULE,
  FILE_READING_RULE,
  formatChartNumber,
  groupDigits,
  localeNumberRule,
} from './number-format.ts';

test.each([
  ['en-US', '.', ',', 3, 3],
  ['ja-JP', '.', ',', 3, 3],
  ['de-DE', ',', '.', 3, 3],
  ['de-CH', '.', "'", 3, 3],
  ['fr-FR', ',', '\u202f', 3, 3],
  ['fr-CH', ',', "'", 3, 3],
  ['sv-SE', ',', '\u00a0', 3, 3],
  ['pt-PT', ',', '\u00a0', 3, 3],
  ['pt-TL', ',', '\u00a0', 3, 3],
  ['es-ES', ',', '.', 3, 3],
  ['es-MX', '.', ',', 3, 3],
  ['hi', '.', ',', 3, 2],
  ['en-IN', '.', ',', 3, 2],
  ['ta-SG', '.', ',', 3, 3],
  ['bgn', '\u066b', '\u060c', 3, 3],
  ['tok', ',', '\u00a0', 2, 2],
])('%s writes numbers with %j and %j', (locale, decimal, group, primary, secondary) => {
  expect(localeNumberRule(locale)).toEqual({ decimal, group, primary, secondary });
});

test('whole digits are grouped from the right', () => {
  // The last three digits make the primary group, then twos are cut off leftwards: 567, 34, 12.
  expect(groupDigits('1234567', localeNumberRule('hi'))).toBe('12,34,567');
  expect(groupDigits('123', FILE_READING_RULE)).toBe('123');
  expect(groupDigits('1234567', FILE_NUMBER_RULE)).toBe('1234567');
});

const PLAIN = { prefix: '', suffix: '', negativePrefix: '-', negativeSuffix: '', decimals: 0, wholeDigits: 1 };
const dollars = { ...PLAIN, prefix: '$', negativePrefix: '($', negativeSuffix: ')', decimals: 2 };

// -0.001 rounds to 0.00, which has no digit above zero, so it takes the positive prefix. 1e21 is
// padded with zeros by hand, since `toFixed` would answer with an exponent. With `wholeDigits` 0
// the zero goes only when a fraction follows. Infinity returns before any prefix is added.
test.each([
  [1234.5, dollars, '$1,234.50'],
  [-1234.5, dollars, '($1,234.50)'],
  [-0.001, dollars, '$0.00'],
  [2.5, PLAIN, '3'],
  [-2.5, PLAIN, '-3'],
  [1e21, dollars, '$1,000,000,000,000,000,000,000.00'],
  [12, { ...PLAIN, wholeDigits: 3 }, '012'],
  [0.5, { ...PLAIN, decimals: 1, wholeDigits: 0 }, '.5'],
  [0, { ...PLAIN, wholeDigits: 0 }, '0'],
  [-Infinity, dollars, '-∞'],
])('%d is shown as %j %s', (value, format, text) => {
  expect(formatChartNumber(value, format, FILE_READING_RULE)).toBe(text);
});
