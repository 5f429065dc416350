/*
 * Holds decoding, byte counting and the search for lone surrogates to strict UTF-8.
 */
import { expect, test } from 'vitest';
import { decodeUtf8, decodeUtf8KeepingMark, unpairedSurrogateIn, utf8Length } from './utf8.ts';

test('bytes are read strictly, and a leading mark is kept only on request', () => {
  const marked = Uint8Array.of(0xef, 0xbb, 0xbf, 0x61);
  expect(decodeUtf8(marked, 'slides.md')).toBe('a');
  expect(decodeUtf8KeepingMark(marked, 'slides.md')).toBe('\ufeffa');
  // 0xc3 opens a two-byte sequence that never gets its second byte.
  expect(() => decodeUtf8(Uint8Array.of(0xc3), 'slides.md')).toThrow('slides.md is not valid UTF-8');
});

test('the length in bytes is that of the encoded text', () => {
  // A lone surrogate is encoded as U+FFFD in three bytes, so the last text takes 3 + 4 = 7.
  for (const text of ['', 'aé€😀', '\ud800', '\udc00\ud800a', '\ud83d\ud83d\ude00']) {
    expect(utf8Length(text), JSON.stringify(text)).toBe(new TextEncoder().encode(text).length);
  }
});

// Offsets count UTF-16 units: an emoji before the lone half puts it at 2.
test.each([
  ['a😀', -1],
  ['😀\ud800', 2],
  ['\ude00😀', 0],
  ['\ud83d\ud83d\ude00', 0],
])('%j has its first lone half of a character at %i', (text, offset) => {
  expect(unpairedSurrogateIn(text)).toBe(offset);
});
