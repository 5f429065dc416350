/*
 * Blank lines around the words go, but blanks within the first and last filled lines stay; only a
 * repeated id leads to respelling.
 */
import { expect, test } from 'vitest';
import { normalizePresentationTextValue } from './stored-words.ts';

test.each([
  [' \r\n\t\n', ''],
  ['\n  a\r\rb  \n \n', '  a\n\nb  '],
  ['__a__ <!-- id: a -->\n\nb', '__a__ <!-- id: a -->\n\nb'],
  ['a <!-- id: a -->\n\nb <!-- id: a -->', 'a <!-- id: a -->\n\nb'],
])('%j is stored as %j', (words, stored) => {
  expect(normalizePresentationTextValue(words)).toBe(stored);
});
