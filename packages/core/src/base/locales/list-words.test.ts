/*
 * Checks the joined text of a list, then the spacing rule that `listWords` applies around the
 * joining words in Chinese.
 */
import { expect, test } from 'vitest';
import { listWords, spacedFromChinese } from './list-words.ts';

test.each([
  [['a', 'b', 'c'], 'en', 'conjunction', 'a, b, and c'],
  [['a', 'b'], 'en-US', 'disjunction', 'a or b'],
  [['a'], 'en', 'conjunction', 'a'],
  [[], 'en', 'conjunction', ''],
  [['“a”', '“iglesia”'], 'es', 'conjunction', '“a” e “iglesia”'],
  [['Alpha', 'Beta'], 'zh-CN', 'conjunction', 'Alpha 和 Beta'],
  [['标题', '图片'], 'zh-hans', 'conjunction', '标题和图片'],
  [['标题', 'Beta', '图片'], 'zh-hans', 'conjunction', '标题、Beta 和图片'],
] as const)('%j in %s (%s): %s', (items, locale, kind, list) => {
  expect(listWords(items, locale, kind)).toBe(list);
});

// Curly quotation marks and brackets are passed over to reach the character that decides: `标题”` is
// judged by `题`. A straight mark is not, so `"标` is judged by the mark.
test.each([
  ['', 'end', false],
  ['Beta)', 'end', true],
  ['标题”', 'end', false],
  ['标', 'start', false],
  ['"标', 'start', true],
  ['标😀', 'end', true],
  ['\u2068Beta\u2069', 'start', true],
] as const)('beside the text %j, at its %s, Chinese keeps a space: %s', (text, side, spaced) => {
  expect(spacedFromChinese(text, side)).toBe(spaced);
});
