/*
 * Checks which references are decoded or recognized, and which text stays as it is written.
 */
import { expect, test } from 'vitest';
import { decodeCharacterReferences, startsCharacterReference } from './character-references.ts';

test('references are decoded once, and what is none stays', () => {
  // `&amp;lt;` stops at `&lt;`, since the result isn't read again. Zero and surrogates become the
  // replacement character.
  expect(decodeCharacterReferences('&amp;lt; &#65;&#X1F642; &NotEqualTilde; &#0;&#xD800;')).toBe(
    '&lt; A🙂 ≂̸ \ufffd\ufffd',
  );
  // Eight digits are one more than the pattern takes.
  const words = 'fish & chips &amp &constructor; &#12345678; &#xg;';
  expect(decodeCharacterReferences(words)).toBe(words);
});

test('a reference is found where it begins', () => {
  const text = 'a &nbsp; &b;';
  expect([...text].flatMap((_, offset) => (startsCharacterReference(text, offset) ? [offset] : []))).toEqual([2]);
});
