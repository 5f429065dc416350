/*
 * Builds small PNGs chunk by chunk, so that a test can store the same pixels in another way or
 * break one rule at a time. Whole pictures go through `normalizedPicture`, while reading, writing
 * and cropping are also checked by themselves. The expected pixels come from the formula in
 * `gray`, not from stored pictures.
 */
import { deflateSync } from 'node:zlib';
import { joinedBytes, viewOf } from '@velmora/core/media/bytes';
import { PNG_CHUNK_FRAME, PNG_SIGNATURE, pngStoredSize, writePngChunk } from '@velmora/core/media/pictures/headers/png';
import { expect, test } from 'vitest';
import { normalizedPicture } from './normalize.ts';
import { cropRectangle, pixelsIn } from './pixels.ts';
import { readStrictPng } from './strict-png.ts';
import { writtenPng } from './write-png.ts';

const SIDE = 16;
/** A gray picture in which no two neighbours are the same. */
const gray = (x: number, y: number) => (x * 37 + y * 11) & 255;

type Chunk = readonly [type: string, data: Uint8Array | readonly number[]];

/**
 * Keeps the chunks in the order given, even a wrong one, since several refusals are about order.
 */
function pngOf(...chunks: readonly Chunk[]): Uint8Array {
  const written = chunks.map(([type, data]) => {
    const chunk = new Uint8Array(PNG_CHUNK_FRAME + data.length);
    writePngChunk(chunk, 0, type, Uint8Array.from(data));
    return chunk;
  });
  return joinedBytes([PNG_SIGNATURE, ...written]);
}

function header(depth = 8, color = 0, interlace = 0): Chunk {
  const data = new Uint8Array(13);
  viewOf(data).setUint32(0, SIDE);
  viewOf(data).setUint32(4, SIDE);
  // After the two sizes come depth, colour type, compression, filter method and interlacing.
  // Compression and filter method stay 0, the one value the reader takes.
  data.set([depth, color, 0, 0, interlace], 8);
  return ['IHDR', data];
}

/** Each row unfiltered; `grids` are the pixels that come together, as x, y, dx, dy. */
function rows(grids: readonly (readonly [number, number, number, number])[] = [[0, 0, 1, 1]]): Uint8Array {
  const bytes: number[] = [];
  for (const [x, y, dx, dy] of grids) {
    for (let line = y; line < SIDE; line += dy) {
      // The filter byte 0 says that the row is stored as it is. With the default grid that makes
      // 16 rows of 17 bytes, 272 in all.
      bytes.push(0);
      for (let column = x; column < SIDE; column += dx) bytes.push(gray(column, line));
    }
  }
  return deflateSync(Uint8Array.from(bytes));
}

const END: Chunk = ['IEND', []];
const plain = pngOf(header(), ['IDAT', rows()], END);

test('a picture is cut to its proportions, whatever way its pixels were stored', () => {
  // The seven grids together hold each pixel once: in a block of 8 by 8 they bring 1, 1, 2, 4, 8,
  // 16 and 32 pixels.
  const interlaced = pngOf(
    header(8, 0, 1),
    [
      'IDAT',
      rows([
        [0, 0, 8, 8],
        [4, 0, 8, 8],
        [0, 4, 4, 8],
        [2, 0, 4, 4],
        [0, 2, 2, 4],
        [1, 0, 2, 2],
        [0, 1, 1, 2],
      ]),
    ],
    END,
  );
  const [cut, alike] = [plain, interlaced].map((bytes) => normalizedPicture({ bytes, aspectRatio: '2:1' }));
  expect(pngStoredSize(cut!)).toEqual({ width: 16, height: 8 });
  expect(alike).toEqual(cut);
  const pixels = pixelsIn(readStrictPng(cut!), { x: 3, y: 2, width: 1, height: 1 });
  expect([...pixels]).toEqual([gray(3, 6), gray(3, 6), gray(3, 6), 255]);
});

test('what is written reads back the same, clear pixels included', () => {
  // Some alphas are 0, such as the one at 251, and the colours of those pixels must survive too.
  const pixels = Uint8Array.from({ length: 40 * 30 * 4 }, (_, at) => (at * at) % 251);
  const read = readStrictPng(writtenPng({ width: 40, height: 30 }, pixels));
  expect(pixelsIn(read, { x: 0, y: 0, width: 40, height: 30 })).toEqual(pixels);
  // A gray picture names its clear shade in two bytes, here 185, the shade at x 5, y 0.
  const clear = readStrictPng(pngOf(header(), ['tRNS', [0, gray(5, 0)]], ['IDAT', rows()], END));
  expect(pixelsIn(clear, { x: 5, y: 0, width: 1, height: 1 })[3]).toBe(0);
});

// The cases fail at different stages. 56 bytes are one fewer than the smallest PNG; 200 bytes of
// rows are fewer than the 272 needed, while ten million go past the limit for unpacking. The
// palette with one entry passes the reader and fails only when a pixel asks for entry 37.
test.each([
  ['The bytes are not a PNG', plain.subarray(0, 56)],
  ['The PNG is cut short', plain.subarray(0, -20)],
  ['a damaged chunk', plain.with(60, plain[60]! ^ 1)],
  ['more or fewer rows', pngOf(header(), ['IDAT', deflateSync(new Uint8Array(200))], END)],
  ['invalid image data', pngOf(header(), ['IDAT', deflateSync(new Uint8Array(1e7))], END)],
  ['image data is out of place', pngOf(header(), ['IDAT', rows()], ['tEXt', [65, 0, 65]], ['IDAT', rows()], END)],
  ['image data is out of place', pngOf(header(8, 3), ['IDAT', rows()], ['PLTE', [1, 2, 3]], END)],
  ['end is out of place', joinedBytes([plain, Uint8Array.from({ length: 12 })])],
  ['no reader knows, ABCD', pngOf(header(), ['ABCD', []], ['IDAT', rows()], END)],
  ["encoding is one its reader doesn't take", pngOf(header(16, 3), ['PLTE', [1, 2, 3]], ['IDAT', rows()], END)],
  ['missing palette entry', pngOf(header(8, 3), ['PLTE', [1, 2, 3]], ['IDAT', rows()], END)],
])('refuses a PNG with "%s"', (words, bytes) => {
  expect(() => normalizedPicture({ bytes, aspectRatio: '1:1' })).toThrow(words);
});

test('the largest part is cut from the middle', () => {
  expect(cropRectangle(1000, 500, 1)).toEqual({ x: 250, y: 0, width: 500, height: 500 });
  expect(cropRectangle(500, 1000, 1)).toEqual({ x: 0, y: 250, width: 500, height: 500 });
  // The exact height would be 0.003, and a cut is never less than one pixel.
  expect(cropRectangle(3, 1000, 1000)).toMatchObject({ width: 3, height: 1 });
});
