/*
 * Numbers written in chart cells are read, and each result is held against a known value or
 * spelling. The format that `readChartNumber` returns goes back into `formatChartNumber`, so
 * reading and writing check each other. `respellChartNumber` is then tried between rules, where
 * the value must survive the change of symbols.
 */
import { expect, test } from 'vitest';
import {
  FILE_NUMBER_RULE,
  FILE_READING_RULE,
  formatChartNumber,
  localeNumberRule,
} from '../../base/locales/number-format.ts';
import { readChartNumber, readWrittenNumber, respellChartNumber } from './written-numbers.ts';

test.each([
  ['$1,234.50', 1234.5],
  ['(1,234)', -1234],
  ['$-5', -5],
  ['−5', -5],
  ['–30%', -30],
  ['€\u20115', -5],
  ['5-', -5],
  ['+7 %', 7],
  ['1 234', 1234],
  ['1\u202f234 567', 1234567],
  ['v.2', 2],
  ['No.5', 5],
  ['.5', 0.5],
  ['007', 7],
  ['-0', 0],
  ['12 a week (net)', 12],
  ['5 to me@example.com', 5],
])('%s is %d, and is shown as it was written', (text, value) => {
  const number = readChartNumber(text);
  // `toBe` tells 0 from -0, so '-0' has to be read as plain 0, which `0 - magnitude` yields.
  expect(number?.value).toBe(value);
  // The format doesn't record which separator stood between thousands, so '1 234' comes back as
  // '1,234'. Blanks before words stay.
  const spaceless = text.replace(/(?<=\d)[ \u202f](?=\d)/g, ',');
  if (value !== 0) expect(formatChartNumber(value, number!.format, FILE_READING_RULE)).toBe(spaceless);
});

// An exponent with "e" is written out before matching: 2.5e6 puts the point after 1 + 6 digits,
// and '25' is padded to 2500000. A raised power stays in the suffix and keeps its spelling.
test.each([
  ['10³ m', 1000, '10³ m', '10³ m'],
  ['−10⁻³', -0.001, '−10⁻³', '−10⁻³'],
  ['6.022 × 10²³', 6.022e23, '6.022 × 10²³', '6,022 × 10²³'],
  ['2.50x10^(-4) s', 0.00025, '2.50x10^(-4) s', '2,50x10^(-4) s'],
  ['12.5¹', 12.5, '12.5¹', '12,5¹'], // a note
  ['2.5e6 €', 2500000, '2,500,000 €', '2500000 €'],
  ['3.07E-05', 0.0000307, '0.0000307', '0,0000307'],
  ['8.49e28', 8.49e28, '84,900,000,000,000,000,000,000,000,000', '84900000000000000000000000000'],
])('the power of ten counts in %s', (text, value, shown, german) => {
  const number = readChartNumber(text)!;
  expect(number.value).toBe(value);
  expect(formatChartNumber(value, number.format, FILE_READING_RULE)).toBe(shown);
  expect(respellChartNumber(text, FILE_READING_RULE, localeNumberRule('de'), 'as written')).toBe(german);
});

// Each text breaks one rule or another: '12,34' ends in a group of two, '0,125' groups after a
// leading zero, '10^999' exceeds the highest power, and 400 nines overflow to Infinity.
test.each([
  '',
  'abc',
  ',5',
  '1,2345',
  '12,34',
  '1,234 567',
  '1.2.3',
  '1.2,3',
  '0,125',
  'about,5',
  '...5',
  '-$-5',
  '3 of 4',
  'https://example.com/2026',
  'www.example2.com',
  'me2@example.com',
  '9'.repeat(400),
  '5^2',
  '10^999',
  '1,234e3',
  '1e6.5',
  '10–15',
  '#DIV/0!',
  'Err:502',
])('%j is no number', (text) => {
  expect(readChartNumber(text)).toBeNull();
});

// Parentheses vanish for the positive number, while a plus gives its place to the minus.
test('the other sign is written in the manner of the one that was read', () => {
  const opposite = (text: string) => {
    const number = readChartNumber(text)!;
    return formatChartNumber(-number.value, number.format, FILE_READING_RULE);
  };
  expect(['(12)', '$5', '+5', '$+5', '-$5', '5-', '−5 %'].map(opposite)).toEqual([
    '12',
    '$-5',
    '-5',
    '$-5',
    '$5',
    '5',
    '5 %',
  ]);
});

test.each([
  ['１２．５％', 12.5, '12.5%'],
  ['－１，２３４', -1234, '-1234'],
  ['١٢٫٥', 12.5, '12.5'],
  ['۱٬۲۳۴', 1234, '1234'],
  ['₹१२०', 120, '₹120'],
])('%s is a number, too', (text, value, filed) => {
  expect(readChartNumber(text)?.value).toBe(value);
  expect(respellChartNumber(text, localeNumberRule('ja'), FILE_NUMBER_RULE)).toBe(filed);
});

// The minus follows the currency sign, so it lands in `sign2`, and the blank before "net" belongs
// to the suffix.
test('the pieces of a number keep their spelling', () => {
  expect(readWrittenNumber(' €-1.234,50 net ', localeNumberRule('de'))).toMatchObject({
    sign1: '',
    prefix: '€',
    sign2: '-',
    whole: '1234',
    grouped: true,
    fraction: '50',
    suffix: ' net',
  });
});

const german = localeNumberRule('de');
const swiss = localeNumberRule('de-CH');
const indian = localeNumberRule('hi');

// 'x.5' would read as 5, its period taken as part of the word, so the spelling with a blank wins.
test.each([
  ['1,500.3', FILE_READING_RULE, FILE_NUMBER_RULE, 'all', '1500.3'],
  ['1500.3', FILE_READING_RULE, FILE_NUMBER_RULE, 'all', '1500.3'],
  ['$-1234567.5 net', FILE_READING_RULE, german, 'all', '$-1.234.567,5 net'],
  ['$-1234567.5 net', FILE_READING_RULE, german, 'as written', '$-1234567,5 net'],
  ['1,234,567', FILE_READING_RULE, indian, 'as written', '12,34,567'],
  ['1 234', FILE_READING_RULE, FILE_READING_RULE, 'as written', '1 234'],
  ['1’234', swiss, FILE_READING_RULE, 'all', '1,234'],
  ["1'234", swiss, FILE_READING_RULE, 'all', '1,234'],
  ['x,5', german, FILE_READING_RULE, 'all', 'x .5'],
  ['https://example.com/2026', FILE_READING_RULE, FILE_NUMBER_RULE, 'all', null],
  ['abc', FILE_READING_RULE, FILE_NUMBER_RULE, 'all', null],
] as const)('%s is spelled anew', (text, from, to, mode, respelled) => {
  expect(respellChartNumber(text, from, to, mode)).toBe(respelled);
});
