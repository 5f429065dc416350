/*
 * Checks how one date is written in different locales, and which languages have a manner of their
 * own.
 */
import { expect, test } from 'vitest';
import { presentationDateText, writesDates } from './dates.ts';

// No manner is known for tlh, so it gets the en-US one.
test.each([
  ['en-US', '03/14/2026'],
  ['en-GB', '14/03/2026'],
  ['de-DE', '14.03.2026'],
  ['sv-SE', '2026-03-14'],
  ['ja-JP', '2026/03/14'],
  ['ko-KR', '2026. 03. 14.'],
  ['bg', '14.03.2026\u202fг.'],
  ['zh-Hans-SG', '2026年03月14日'],
  ['tlh', '03/14/2026'],
])('%s writes the date %s', (locale, text) => {
  expect(presentationDateText('2026-03-14', locale)).toBe(text);
});

test('a language without dates of its own is known as such', () => {
  expect([writesDates('tlh'), writesDates('zh-Hant-TW')]).toEqual([false, true]);
});
