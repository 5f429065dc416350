/*
 * Runs `expectedValueWords` with the English phrases over a table of expected values and compares
 * the wording, mainly at the edges of number ranges.
 */
import { expect, test } from 'vitest';
import { type ExpectedValue, expectedValueWords } from '../expected-value.ts';
import { englishExpectedValues } from './words.ts';

// Inexact bounds a millionth off a round number read as open: 359.999999 rounds outward to 360,
// hence "less than 360", while -1 would give -1.000001, so it stays "at least -1". With `exact`
// only the neighbouring double counts, so 0.000001 is then an ordinary bound.
test.each<[ExpectedValue, string]>([
  [{ kind: 'number' }, 'a number'],
  [{ kind: 'number', whole: true }, 'a whole number'],
  [{ kind: 'number', minimum: 3, maximum: 3 }, '3'],
  [{ kind: 'number', minimum: 0 }, '0 or more'],
  [{ kind: 'number', maximum: 5 }, '5 or less'],
  [{ kind: 'number', minimum: 1, maximum: 1000, whole: true }, 'a whole number 1–1000'],
  [{ kind: 'number', minimum: 0.000001 }, 'more than 0'],
  [{ kind: 'number', minimum: 0.000001, maximum: 1 }, 'more than 0 and at most 1'],
  [{ kind: 'number', minimum: -1, maximum: 359.999999 }, 'at least -1 and less than 360'],
  [{ kind: 'number', minimum: Number.MIN_VALUE, exact: true }, 'more than 0'],
  [{ kind: 'number', minimum: 1 + Number.EPSILON, exact: true }, 'more than 1'],
  [{ kind: 'number', minimum: 0.000001, exact: true }, '0.000001 or more'],
  [{ kind: 'words', words: ['a'] }, '"a"'],
  [{ kind: 'words', words: ['a', 'b', 'c'] }, 'one of "a", "b", or "c"'],
  [{ kind: 'record', keys: ['x', 'y'] }, '{ x, y }'],
  [{ kind: 'list', minimum: 0 }, 'a list'],
  [{ kind: 'list', minimum: 1 }, 'a list of 1 or more entries'],
  [{ kind: 'list', minimum: 1, maximum: 1 }, 'a list of 1 entry'],
  [{ kind: 'any-of', of: [{ kind: 'boolean' }, { kind: 'null' }] }, 'true or false, or null'],
])('%j: %s', (expected, words) => {
  // No row has a `describe`, so the stub for `word` isn't called; a row with one would show its
  // bare code.
  expect(expectedValueWords(expected, englishExpectedValues, ({ code }) => code)).toBe(words);
});
