import { expect, test } from 'vitest';
import { joinedBytes, latin1, latin1Bytes } from '../bytes.ts';
import { encodedImageSize } from './encoded-pictures.ts';
import { withChunkAfterHeader } from './headers/png.ts';
import { withoutPosition } from './hidden-position.ts';
import { readMetadata, withMetadata } from './metadata.ts';
import { TINY_PICTURES } from './tiny-pictures.ts';

const size = { width: 40, height: 20 };
const { jpeg, png, extendedWebp, avif } = TINY_PICTURES;

/** Three facts: the way up, the position with one value beside its directory, and the artist. */
const FACTS = joinedBytes([
  latin1Bytes('MM\0*\0\0\0\b\0\x03'),
  latin1Bytes('\x01\x12\0\x03\0\0\0\x01\0\x06\0\0'),
  latin1Bytes('\x88\x25\0\x04\0\0\0\x01\0\0\0\x32'),
  latin1Bytes('\x01\x3b\0\x02\0\0\0\x04Ann\0'),
  latin1Bytes('\0\0\0\0'),
  latin1Bytes('\0\x01\0\x02\0\x05\0\0\0\x03\0\0\0\x44\0\0\0\0'),
  latin1Bytes('degrees, minutes, second'),
]);
const KEPT = joinedBytes([
  latin1Bytes('MM\0*\0\0\0\b\0\x02'),
  latin1Bytes('\x01\x12\0\x03\0\0\0\x01\0\x06\0\0'),
  latin1Bytes('\x01\x3b\0\x02\0\0\0\x04Ann\0'),
  new Uint8Array(4 + 12 + 18 + 24),
]);
const XMP = `<x:xmpmeta><a exif:GPSLatitude="52,31N" dc:rights="Ünn"/><drone:GpsLongitude>13</drone:GpsLongitude></x:xmpmeta>`;

test.each([
  ['image/jpeg', jpeg],
  ['image/png', png],
  ['image/webp', extendedWebp],
])('%s no longer tells where it was taken, and all else as before', (mime, bytes) => {
  const told = withMetadata({ bytes, mime }, size, { exif: FACTS, xmp: XMP });
  const hidden = withoutPosition({ bytes: told, mime });
  const { exif, xmp } = readMetadata({ bytes: hidden, mime });
  expect(exif).toEqual(KEPT);
  expect(xmp?.replace(/ +/g, ' ')).toBe('<x:xmpmeta><a dc:rights="Ünn"/> </x:xmpmeta>');
  expect([hidden.length, encodedImageSize(hidden, mime)]).toEqual([told.length, size]);
  expect(withoutPosition({ bytes, mime })).toEqual(bytes);
});

test('facts among the pixels are found, and packed ones left out', () => {
  const told = joinedBytes([avif, FACTS, latin1Bytes(XMP)]);
  expect(latin1(withoutPosition({ bytes: told, mime: 'image/avif' }))).not.toMatch(/degrees|52,31|>13</);
  const packed = withChunkAfterHeader(png, 'zTXt', latin1Bytes('Raw profile type exif\0\0xyz'));
  expect(withoutPosition({ bytes: packed, mime: 'image/png' })).toEqual(png);
});
