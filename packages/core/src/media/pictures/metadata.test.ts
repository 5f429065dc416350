/*
 * Writes facts into tiny pictures of each format and reads them back, with the size checked to
 * show that the picture can still be read. The later tests hold the rules of single formats, and
 * what happens to the orientation when facts pass from one picture to another.
 */
import { expect, test } from 'vitest';
import { latin1 } from '../bytes.ts';
import { readFromBytes } from '../part-readings.ts';
import { encodedImageSize, encodedPictureFacts } from './encoded-pictures.ts';
import { hasKeptMetadata, readMetadata, withMetadata, withMetadataOf } from './metadata.ts';
import { orientationFacts, TINY_PICTURES } from './tiny-pictures.ts';

const size = { width: 40, height: 20 };
const metadata = { exif: orientationFacts(6), xmp: '<x:xmpmeta>ü</x:xmpmeta>' };
const { jpeg, png, lossyWebp, losslessWebp, extendedWebp } = TINY_PICTURES;

test.each([
  ['image/jpeg', jpeg],
  ['image/png', png],
  ['image/webp', lossyWebp],
  ['image/webp', losslessWebp],
  ['image/webp', extendedWebp],
])('%s keeps the facts it is given, and its size', (mime, bytes) => {
  expect(hasKeptMetadata({ bytes, mime })).toBe(false);
  const told = { bytes: withMetadata({ bytes, mime }, size, metadata), mime };
  expect(readMetadata(told)).toEqual(metadata);
  expect(hasKeptMetadata(told)).toBe(true);
  expect(encodedImageSize(told.bytes, mime)).toEqual(size);
});

test('in a JPEG its own first segment stays first', () => {
  // The start of the image takes 2 bytes, the JFIF marker 2 and its segment 16, so the EXIF
  // segment has to begin at 20.
  const told = withMetadata({ bytes: jpeg, mime: 'image/jpeg' }, size, metadata);
  expect(latin1(told, 0, 11)).toBe('\xff\xd8\xff\xe0\0\x10JFIF\0');
  expect(latin1(told, 20, 30)).toMatch(/^\xff\xe1..Exif/s);
});

test('facts too long for a JPEG are left out', () => {
  // With the 6 bytes of the EXIF header and the 2 of the length itself this makes 65,536, one more
  // than a segment's length can say. The XMP has a segment of its own and still gets in.
  const long = { exif: new Uint8Array(65_528), xmp: 'x' };
  const told = withMetadata({ bytes: jpeg, mime: 'image/jpeg' }, size, long);
  expect(readMetadata({ bytes: told, mime: 'image/jpeg' })).toEqual({ exif: undefined, xmp: 'x' });
});

test('a WebP that gains its extended header says whether it is transparent', () => {
  // The four bytes from 21 on hold 14 bits for each side, then the bit for transparency: bit 28,
  // which is 0x10 in byte 24.
  const transparent = losslessWebp.with(24, losslessWebp[24]! | 0x10);
  // Byte 20 holds the flags of the extended header: 0x08 for EXIF, 0x10 for transparency.
  const flags = [losslessWebp, transparent, extendedWebp].map(
    (bytes) => withMetadata({ bytes, mime: 'image/webp' }, size, { exif: metadata.exif })[20],
  );
  expect(flags).toEqual([0x08, 0x18, 0x18]);
});

test('a picture that was drawn upright takes over the facts, but not the orientation', () => {
  const source = { bytes: withMetadata({ bytes: jpeg, mime: 'image/jpeg' }, size, metadata), mime: 'image/jpeg' };
  // Orientation 6 asks for a turn. Pixels drawn upright have had it, so keeping the 6 would turn
  // them twice.
  const orientation = (upright: boolean) => {
    const drawn = withMetadataOf(source, { bytes: png, mime: 'image/png' }, size, upright);
    return readFromBytes(encodedPictureFacts(drawn.length, 'image/png'), drawn)?.orientation;
  };
  expect([orientation(true), orientation(false)]).toEqual([1, 6]);
});
