import { expect, test } from 'vitest';
import { canonicalLocale, isRightToLeftLocale, localeLanguage } from './locale-tags.ts';

test.each([
  // Spelling
  ['EN-us', 'en-US'],
  ['en-latn-us', 'en-Latn-US'],
  ['UND', 'und'],
  ['es-419', 'es-419'],
  ['de-DE-1996-1901', 'de-DE-1901-1996'],
  // Languages of another name, some with the script or region that they stand for
  ['iw-IL', 'he-IL'],
  ['sh', 'sr-Latn'],
  ['cmn-Hans-CN', 'zh-Hans-CN'],
  ['tl-PH', 'fil-PH'],
  ['sgn-BR', 'bzs'],
  ['zh-guoyu', 'zh'],
  ['no-NO-bokmal', 'nb-NO'],
  // Scripts, regions and variants
  ['und-Qaai', 'und-Zinh'],
  ['en-UK', 'en-GB'],
  ['en-840', 'en-US'],
  ['sv-aaland', 'sv-AX'],
  ['hy-arevela', 'hy'],
  ['ja-Latn-hepburn-heploc', 'ja-Latn-alalc97'],
  // Regions that fell apart: the one where the language is spoken, else the first
  ['hy-SU', 'hy-AM'],
  ['uk-SU', 'uk-UA'],
  ['en-SU', 'en-RU'],
  ['az-SU', 'az-AZ'],
  ['az-Arab-SU', 'az-Arab-RU'],
  ['und-Armn-SU', 'und-Armn-AM'],
  ['sk-200', 'sk-SK'],
  ['bs-890', 'bs-BA'],
  ['vic-AN', 'vic-SX'],
  ['sr-YU', 'sr-RS'],
])('%s is kept as %s', (written, kept) => {
  expect(canonicalLocale(written)).toBe(kept);
  expect(canonicalLocale(kept)).toBe(kept);
});

test.each([
  'en-US-posix',
  'en-POSIX-1901',
  'root',
  'en-a-bbb',
  'x-private',
  'i-klingon',
  'en-1901-1901',
  'sl-rozaj-ROZAJ',
  'en-US\n',
  'en_US',
  '',
])('%j is not accepted', (text) => {
  expect(canonicalLocale(text)).toBeNull();
  expect(localeLanguage(text)).toBeNull();
});

test.each([
  ['he-IL', true],
  ['ji', true],
  ['az-Arab', false],
  ['not a tag', false],
  ['', false],
  [undefined, false],
])('%s is written from right to left: %s', (locale, rightToLeft) => {
  expect(isRightToLeftLocale(locale)).toBe(rightToLeft);
});
