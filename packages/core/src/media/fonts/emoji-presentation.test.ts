/*
 * Builds character maps byte by byte and checks which code points are read from them as emoji,
 * also when a list's count is false.
 */
import { expect, test } from 'vitest';
import { emojiPresentationCodePoints } from './emoji-presentation.ts';
import { tinyFont } from './tiny-fonts.ts';

const COLOR = [0x00, 0xfe, 0x0f];
const TEXT = [0x00, 0xfe, 0x0e];
const long = (value: number) => [0, 0, value >> 8, value & 0xff];

/** A character map with the variation sequences of one selector: ☺ to ☼ in a range, and © with a glyph of its own. */
function fontWith(selector: readonly number[], rangeCount = 1): Uint8Array {
  // Offsets in the subtable count from its own start, at byte 12: 10 bytes of header and an
  // 11-byte record put the ranges at 21, their 8 bytes put the mappings at 29, and it ends at 38.
  const map = [
    [0, 0, 0, 1, 0, 0, 0, 5, ...long(12)],
    [0, 14, ...long(38), ...long(1)],
    [...selector, ...long(21), ...long(29)],
    [...long(rangeCount), 0x00, 0x26, 0x3a, 2],
    [...long(1), 0x00, 0x00, 0xa9, 0, 7],
  ];
  return tinyFont({ cmap: Uint8Array.from(map.flat()) });
}

test('characters with an emoji variant are found in ranges and one by one', () => {
  expect([...emojiPresentationCodePoints(fontWith(COLOR))]).toEqual([0x263a, 0x263b, 0x263c, 0xa9]);
});

test('variants for text are no emoji, and a font may have none', () => {
  expect(emojiPresentationCodePoints(fontWith(TEXT)).size).toBe(0);
  expect(emojiPresentationCodePoints(tinyFont()).size).toBe(0);
});

test('a list that claims more than the table holds ends with the table', () => {
  // Reading runs on into the mapping list as if it held ranges, so only the true first character
  // is asked for.
  expect(emojiPresentationCodePoints(fontWith(COLOR, 60_000)).has(0x263a)).toBe(true);
});
