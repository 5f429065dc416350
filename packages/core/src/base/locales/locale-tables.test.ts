/*
 * Pins the sizes of the generated locale tables, then looks tags up in them. A date case goes the
 * whole way: `localeParts` splits the tag, `lookupLocaleTable` climbs from its key through parents
 * until a row is found, and the number in that row picks the pattern. The last test takes the
 * splitting alone.
 */
import { expect, test } from 'vitest';
import {
  CLDR_VERSION,
  DATE_PATTERNS,
  NUMBER_SYMBOL_SETS,
  WRITTEN_LOCALE_ALIASES,
  WRITTEN_TERRITORY_CHOICES,
} from './generated/locale-data.ts';
import {
  DATE_PARENT_LOCALES,
  DATE_PATTERN_LOCALES,
  LIKELY_SCRIPTS,
  localeParts,
  lookupLocaleTable,
  NUMBER_LOCALES,
  NUMBER_PARENT_LOCALES,
} from './locale-tables.ts';

test('the tables hold what this release of the locale data says', () => {
  expect(CLDR_VERSION).toBe('48.2.0');
  // A figure in `numberLocales` counts the rows that point to the symbol set in that position: 85
  // rows hold the number 1.
  expect({
    aliases: WRITTEN_LOCALE_ALIASES.trim().split(/\s+/).length,
    choices: Object.keys(WRITTEN_TERRITORY_CHOICES).length,
    scripts: LIKELY_SCRIPTS.size,
    datePatterns: DATE_PATTERNS.length,
    dateLocales: DATE_PATTERN_LOCALES.size,
    dateParents: DATE_PARENT_LOCALES.size,
    numberLocales: NUMBER_SYMBOL_SETS.map(
      (_, set) => [...NUMBER_LOCALES.values()].filter((each) => each === set).length,
    ),
    numberParents: NUMBER_PARENT_LOCALES.size,
  }).toEqual({
    aliases: 811,
    choices: 18,
    scripts: 435,
    datePatterns: 19,
    dateLocales: 217,
    dateParents: 109,
    numberLocales: [4, 85, 24, 84, 8, 1, 6, 1, 6, 2, 3, 1],
    numberParents: 16,
  });
});

// `en-GB-u-ca-buddhist` is cut at the one-letter `u`, so it reads as `en-GB`. The empty tag gives
// an empty key, which goes straight to `root`.
test.each([
  ['en-US', 'MM/dd/y'],
  ['en-GB', 'dd/MM/y'],
  ['en-DE', 'dd/MM/y'],
  ['en-CA', 'y-MM-dd'],
  ['fr-CA', 'y-MM-dd'],
  ['ht', 'dd/MM/y'],
  ['sv-SE', 'y-MM-dd'],
  ['de', 'dd.MM.y'],
  ['ja', 'y/MM/dd'],
  ['ar-EG', 'dd\u200f/MM\u200f/y'],
  ['bg', "dd.MM.y\u202f'г'."],
  ['ko-KR', 'y. MM. dd.'],
  ['kab', 'dd/MM/y'],
  ['tok', '#y)#MM)#dd'],
  ['zh-TW', 'y/MM/dd'],
  ['zh-Hans-SG', 'y年MM月dd日'],
  ['zh-SG', 'y年MM月dd日'],
  ['zh-MO', 'dd/MM/y'],
  ['en-GB-u-ca-buddhist', 'dd/MM/y'],
  ['sr-Zzzz', 'y-MM-dd'],
  ['', 'y-MM-dd'],
])('%s writes dates as %s', (locale, pattern) => {
  const tables = { locales: DATE_PATTERN_LOCALES, parents: DATE_PARENT_LOCALES, scripts: LIKELY_SCRIPTS };
  expect(DATE_PATTERNS[lookupLocaleTable(locale, tables)]).toBe(pattern);
});

test('the script is the written one, or the likely one of the language in its region', () => {
  expect(localeParts('sr-ME', LIKELY_SCRIPTS)).toEqual({ language: 'sr', script: 'Latn', rest: ['ME'] });
  expect(localeParts('sr-Cyrl-ME', LIKELY_SCRIPTS)).toEqual({ language: 'sr', script: 'Cyrl', rest: ['ME'] });
  // A script is recognised only in title case. Here `latn` stays first in `rest`, where the region
  // would be looked for, so `ME` isn't consulted and the script comes from `sr` alone.
  expect(localeParts('sr-latn-ME', LIKELY_SCRIPTS)).toEqual({ language: 'sr', script: 'Cyrl', rest: ['latn', 'ME'] });
});
