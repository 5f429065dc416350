/*
 * Compares `newWords` on random texts with the plain difference of two `countedWords` sets.
 */
import { array, assert, constantFrom, property } from 'fast-check';
import { expect, test } from 'vitest';
import { countedWords, newWords } from './counted-words.ts';

test('the new words of a text are those that the older one lacks', () => {
  const piece = constantFrom('a', 'ab', 'é', 'b', '𝒳', ' ', '\n', '-', 'c1');
  const text = array(piece, { maxLength: 12 }).map((pieces) => pieces.join(''));
  assert(
    property(text, text, text, text, (head, old, now, tail) => {
      // The shared head and tail touch the change without a blank, so it can fall inside a word:
      // "a" before "b" makes "ab".
      const [older, newer] = [[head + old + tail], [head + now + tail]];
      const known = countedWords(older);
      expect(new Set(newWords(older, newer))).toEqual(
        new Set([...countedWords(newer)].filter((word) => !known.has(word))),
      );
    }),
    { numRuns: 2000 },
  );
});
