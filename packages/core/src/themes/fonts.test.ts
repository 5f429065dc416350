/*
 * Checks which font families a text falls back on, and in which order: the regional Chinese forms
 * by locale, then whole chains for a role or a named family.
 */
import { expect, test } from 'vitest';
import { cjkFallbackFamilies, fallbackFontFamilies, sceneFontFamilies, selectableFontFamily } from './fonts.ts';
import { type ThemeFonts, UNRESOLVED_MASTER } from './records.ts';

// `zh-Latn` has no script with a region of its own, so its language decides. A text that is no
// locale gives the same order as none at all.
test.each([
  [undefined, 'JP'],
  ['en-US', 'JP'],
  ['ko', 'KR'],
  ['zh', 'SC'],
  ['zh-Latn', 'SC'],
  ['zh-TW', 'TC'],
  ['yue', 'TC'],
  ['not a locale', 'JP'],
])('Chinese characters take the forms of the locale %s first', (locale, region) => {
  expect(cjkFallbackFamilies(locale)[0]).toBe(`Noto Sans ${region}`);
  expect(cjkFallbackFamilies(locale)).toHaveLength(4);
});

test('a text has a font for every character, its own family first', () => {
  const { fonts } = UNRESOLVED_MASTER;
  expect(sceneFontFamilies(fonts, 'mono').slice(0, 2)).toEqual(['Source Code Pro', 'Inter']);
  expect(sceneFontFamilies(fonts, 'fraunces').slice(0, 2)).toEqual(['Fraunces', 'Inter']);
  expect(fallbackFontFamilies('body').at(-1)).toBe('Adobe NotDef');
  // A carried family comes right before the last one, which would otherwise draw its characters as
  // boxes.
  const carried = { ...fonts, display: { family: 'Abyssinica', files: ['abyssinica.ttf'] } } as unknown as ThemeFonts;
  expect(sceneFontFamilies(carried, 'body').slice(-2)).toEqual(['Abyssinica', 'Adobe NotDef']);
  expect(['inter', 'Noto Emoji', 'Nowhere'].map(selectableFontFamily)).toEqual([true, false, false]);
});
