/*
 * Checks that EXIF facts rewritten for a new picture tell of the new size, and that damaged facts
 * are refused. One helper lays out a TIFF stream by hand; a test builds both the source and the
 * expected result with it, so they differ only in the values given. Each case runs in both byte
 * orders.
 */
import { expect, test } from 'vitest';
import { viewOf } from '../bytes.ts';
import { correctedExif } from './corrected-exif.ts';

type Entry = readonly [tag: number, type: number, count: number, value: number];

/** A main directory, whose last entry leads to the EXIF directory, and a thumbnail's after them. */
function tiffOf(main: readonly Entry[], exif: readonly Entry[], little: boolean): Uint8Array {
  // With five main entries: 8 bytes of header, 2 for the count, 6 × 12 for the entries with the
  // pointer, 4 for the next offset, so 86.
  const exifPlace = 8 + 2 + (main.length + 1) * 12 + 4;
  const stream = new Uint8Array(exifPlace + 2 + exif.length * 12 + 4);
  const view = viewOf(stream);
  stream.set(new TextEncoder().encode(little ? 'II' : 'MM'));
  view.setUint16(2, 42, little);
  view.setUint32(4, 8, little);
  const write = (at: number, entries: readonly Entry[], next: number) => {
    view.setUint16(at, entries.length, little);
    entries.forEach(([tag, type, count, value], index) => {
      const entry = at + 2 + index * 12;
      view.setUint16(entry, tag, little);
      view.setUint16(entry + 2, type, little);
      view.setUint32(entry + 4, count, little);
      // A short fills only the first two bytes of the four, which matters in big-endian order.
      if (type === 3) view.setUint16(entry + 8, value, little);
      else view.setUint32(entry + 8, value, little);
    });
    view.setUint32(at + 2 + entries.length * 12, next, little);
  };
  // The next offset must not be zero, or its clearing would go unnoticed.
  write(8, [...main, [34665, 4, 1, exifPlace]], main.length && 8);
  write(exifPlace, exif, 0);
  return stream;
}

test.each([true, false])('sizes, orientation and colour space tell of the new pixels (little-endian: %s)', (little) => {
  const source = tiffOf(
    [
      [256, 3, 1, 4000],
      [257, 4, 1, 3000],
      [274, 4, 1, 6],
      [274, 3, 2, 6],
      [305, 4, 1, 7],
    ],
    [
      [40961, 3, 1, 1],
      [40962, 4, 1, 4000],
      [40963, 3, 1, 3000],
    ],
    little,
  );
  const corrected = tiffOf(
    [
      [256, 3, 1, 40],
      [257, 4, 1, 20],
      [274, 4, 1, 1],
      [274, 3, 2, 6],
      [305, 4, 1, 7],
    ],
    [
      [40961, 3, 1, 65535],
      [40962, 4, 1, 40],
      [40963, 3, 1, 20],
    ],
    little,
  );
  // The main directory has six entries with its pointer, so its next offset stands at byte 82.
  // Zero reads the same in both byte orders.
  viewOf(corrected).setUint32(8 + 2 + 6 * 12, 0); // no thumbnail
  expect(correctedExif(source, { width: 40, height: 20 }, true)).toEqual(corrected);
  // The EXIF directory ends exactly where the stream does, so even one missing byte makes it
  // incomplete.
  for (let length = 0; length < source.length; length++) {
    expect(correctedExif(source.subarray(0, length), { width: 40, height: 20 }, true)).toBeUndefined();
  }
});
