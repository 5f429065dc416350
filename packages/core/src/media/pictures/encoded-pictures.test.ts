/*
 * Checks what is read from picture headers: size, orientation and the proportions worked out from
 * a size. Tiny pictures are assembled or altered in memory, and each goes through the reader for
 * bytes at hand and the one for files, which must agree. Further tests cut or change the small
 * ones byte by byte, and bury facts behind long rows of chunks.
 */
import { expect, test } from 'vitest';
import { joinedBytes, latin1Bytes } from '../bytes.ts';
import { readFromBytes } from '../part-readings.ts';
import {
  displayedSize,
  encodedImageSize,
  encodedPictureFacts,
  imageAspectRatio,
  readEncodedPicture,
} from './encoded-pictures.ts';
import { withChunkAfterHeader } from './headers/png.ts';
import { avifWithProperties, jpegWithSegments, orientationFacts, TINY_PICTURES } from './tiny-pictures.ts';

const { jpeg, png, lossyWebp, losslessWebp, extendedWebp, avif } = TINY_PICTURES;
const exif = (facts: Uint8Array) => Uint8Array.of(...latin1Bytes('Exif\0\0'), ...facts);
const xmp = latin1Bytes('http://ns.adobe.com/xap/1.0/\0<x/>');
const turnedPng = withChunkAfterHeader(png, 'eXIf', orientationFacts(6));
/**
 * The signature and header chunk take 33 bytes, the length and type of the EXIF chunk 8, so this
 * changes byte 20 of its data. The size must still be found.
 */
const damagedPng = turnedPng.with(33 + 8 + 20, 9);
/**
 * The facts begin at byte 14, after the two letters and twelve zeros.
 */
const bmp = (facts: readonly number[]) => Uint8Array.of(...latin1Bytes('BM'), ...new Uint8Array(12), ...facts);
/**
 * The fill is longer than the 4096 bytes that are read from a file at a time, so the marker after
 * it lies in a later stretch.
 */
const filledJpeg = Uint8Array.of(0xff, 0xd8, ...new Uint8Array(5000).fill(0xff), ...jpeg.subarray(2));

/**
 * Each picture is 40 × 20 as stored. The BMP height 0xffffffec is -20, of which the reader takes
 * the absolute value. For AVIF, three turns to the left with mirror 0 pick the last of the
 * "upsideDown" orientations, 7.
 */
const PICTURES: readonly [name: string, bytes: Uint8Array, mime: string, orientation: number][] = [
  ['JPEG with EXIF after XMP', jpegWithSegments(jpeg, xmp, exif(orientationFacts(6))), 'image/jpeg', 6],
  ['JPEG with an orientation of 9', jpegWithSegments(jpeg, exif(orientationFacts(9))), 'image/jpeg', 1],
  ['JPEG with an orientation of four bytes', jpegWithSegments(jpeg, exif(orientationFacts(6, 4))), 'image/jpeg', 1],
  ['JPEG with fill before a marker', filledJpeg, 'image/jpeg', 1],
  ['PNG', png, 'image/png', 1],
  ['PNG with EXIF', turnedPng, 'image/png', 6],
  ['PNG with damaged EXIF', damagedPng, 'image/png', 1],
  ['lossy WebP', lossyWebp, 'image/webp', 1],
  ['lossless WebP', losslessWebp, 'image/webp', 1],
  ['extended WebP', extendedWebp, 'image/webp', 1],
  ['AVIF', avif, 'image/avif', 1],
  ['AVIF turned to the left', avifWithProperties(avif, { irot: 1 }), 'image/avif', 8],
  ['AVIF turned and mirrored', avifWithProperties(avif, { irot: 3, imir: 0 }), 'image/avif', 7],
  ['GIF', latin1Bytes('GIF89a\x28\0\x14\0'), 'image/gif', 1],
  ['BMP', bmp([40, 0, 0, 0, 40, 0, 0, 0, 0xec, 0xff, 0xff, 0xff, 1, 0, 24, 0]), 'image/bmp', 1],
  ['BMP of the first form', bmp([12, 0, 0, 0, 40, 0, 20, 0, 1, 0, 24, 0, 0, 0, 0, 0]), 'image/bmp', 1],
  [
    'SVG',
    latin1Bytes(`<!--${'-'.repeat(9000)} --><svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" width="40">`),
    'image/svg+xml',
    1,
  ],
  [
    'SVG with its source',
    latin1Bytes(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" content="${'x'.repeat(2e6)}">`),
    'image/svg+xml',
    1,
  ],
];

test.each(PICTURES)('%s', async (_name, bytes, mime, orientation) => {
  const facts = { width: 40, height: 20, orientation };
  expect(readFromBytes(encodedPictureFacts(bytes.length, mime), bytes)).toEqual(facts);
  const read = async (offset: number, length: number) => bytes.subarray(offset, offset + length);
  expect(await readEncodedPicture(read, bytes.length, mime)).toEqual(facts);
});

test('a picture that is cut short or changed gives other facts or none, and never fails', () => {
  // Each byte costs four readings of the picture, so the long ones are left out.
  for (const [, bytes, mime] of PICTURES.filter(([, bytes]) => bytes.length < 1000)) {
    for (let at = 0; at < bytes.length; at++) {
      const cut = bytes.subarray(0, at);
      // The result isn't looked at: only an exception would fail the test.
      readFromBytes(encodedPictureFacts(cut.length, mime), cut);
      for (const byte of [0, 0x7f, 0xff]) readFromBytes(encodedPictureFacts(bytes.length, mime), bytes.with(at, byte));
    }
  }
  expect(readFromBytes(encodedPictureFacts(png.length, 'image/jpeg'), png)).toBeUndefined();
});

test('what stands behind more chunks than any program writes is not looked for', () => {
  // As many chunks as the readers' limit, MOST_CHUNKS. Each is empty: 12 bytes in the PNG, 8 in
  // the AVIF.
  const filler = (chunk: string) => latin1Bytes(chunk.repeat(100_000));
  const longPng = joinedBytes([png.subarray(0, 33), filler('\0\0\0\0tEXt\0\0\0\0'), turnedPng.subarray(33)]);
  const longAvif = joinedBytes([filler('\0\0\0\bfree'), avif]);
  // The PNG's size stands before the filler and survives, while its orientation falls back to 1.
  // The AVIF keeps both behind it, so nothing is found.
  expect(readFromBytes(encodedPictureFacts(longPng.length, 'image/png'), longPng)).toMatchObject({ orientation: 1 });
  expect(encodedImageSize(longAvif, 'image/avif')).toBeUndefined();
});

test('a picture on its side is seen as wide as it is stored high', () => {
  expect(displayedSize({ width: 40, height: 20, orientation: 5 })).toEqual({ width: 20, height: 40 });
  expect(displayedSize({ width: 40, height: 20, orientation: 4 })).toEqual({ width: 40, height: 20 });
});

test('proportions are the smallest whole numbers', () => {
  expect(imageAspectRatio(1920, 1080)).toBe('16:9');
  // Sides are scaled by a million before they are reduced: 1000500000 and 500000000 share the
  // divisor 500000.
  expect(imageAspectRatio(1000.5, 500)).toBe('2001:1000');
  expect(() => imageAspectRatio(0, 1)).toThrow('Image size must be positive');
  // Scaled, this side is 1e18, beyond the safe integers.
  expect(() => imageAspectRatio(1e12, 1)).toThrow('Image size exceeds supported precision');
});
