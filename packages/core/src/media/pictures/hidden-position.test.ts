/*
 * Puts known facts into tiny pictures, hides the position and compares what is left. Places are
 * overwritten where they stand, so lengths mostly stay the same; packed text in a PNG and photos
 * inside a drawing are the cases where bytes are cut out or written anew.
 */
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
/**
 * As long as the facts above, 92 bytes. The artist's entry has moved up by 12, and the zeros are
 * the link to a next directory (4), the room that this freed (12), the cleared position directory
 * with its link (18) and its three values of 8 bytes (24).
 */
const KEPT = joinedBytes([
  latin1Bytes('MM\0*\0\0\0\b\0\x02'),
  latin1Bytes('\x01\x12\0\x03\0\0\0\x01\0\x06\0\0'),
  latin1Bytes('\x01\x3b\0\x02\0\0\0\x04Ann\0'),
  new Uint8Array(4 + 12 + 18 + 24),
]);
/**
 * The position stands once as an attribute and once as an element, under different prefixes. The
 * "Ü" takes two bytes in UTF-8, so places counted in decoded characters would be off after it.
 */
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
  // Spaces took the place of what was hidden, so runs of them are drawn together before comparing.
  expect(xmp?.replace(/ +/g, ' ')).toBe('<x:xmpmeta><a dc:rights="Ünn"/> </x:xmpmeta>');
  expect([hidden.length, encodedImageSize(hidden, mime)]).toEqual([told.length, size]);
  expect(withoutPosition({ bytes, mime })).toEqual(bytes);
});

test('facts among the pixels are found, and packed ones left out', () => {
  const told = joinedBytes([avif, FACTS, latin1Bytes(XMP)]);
  expect(latin1(withoutPosition({ bytes: told, mime: 'image/avif' }))).not.toMatch(/degrees|52,31|>13</);
  // This text can't be searched for a position, as it holds no readable XMP, so the whole chunk
  // goes and the PNG is as it was before.
  const packed = withChunkAfterHeader(png, 'zTXt', latin1Bytes('Raw profile type exif\0\0xyz'));
  expect(withoutPosition({ bytes: packed, mime: 'image/png' })).toEqual(png);
});

test('the names of places are taken out, and the photos in a drawing know nothing either', () => {
  // A fact is a mark, the record 2, its number, a length of two bytes and the words. The numbers
  // 90 and 101 are among the places, 80 isn't, so "Ann" has to stay.
  const fact = (number: number, words: string) => `\x1c\x02${String.fromCharCode(number, 0, words.length)}${words}`;
  const iptc = `Photoshop 3.0\x008BIM\x04\x04\0\0\0\0\0\x1c${fact(90, 'Berlin')}${fact(80, 'Ann')}${fact(101, 'Germany')}`;
  // The length of a segment counts its own two bytes, hence the 2; the sum stays below 256, so the
  // high byte can be 0.
  const segment = latin1Bytes(`\xff\xed\0${String.fromCharCode(iptc.length + 2)}${iptc}`);
  const xmp =
    '<x:xmpmeta><a photoshop:City="Berlin"/><Iptc4xmpExt:City>Berlin</Iptc4xmpExt:City><dc:title>Us</dc:title>';
  const told = withMetadata({ bytes: jpeg, mime: 'image/jpeg' }, size, { xmp });
  const photo = joinedBytes([told.subarray(0, 2), segment, told.subarray(2)]);
  const hidden = withoutPosition({ bytes: photo, mime: 'image/jpeg' });
  expect(hidden).toHaveLength(photo.length);
  expect(latin1(hidden)).not.toMatch(/Berlin|Germany/);
  expect(latin1(hidden)).toMatch(/Ann[^]*<dc:title>Us/);
  const drawing = (bytes: Uint8Array, { kind = 'jpeg', lineEnd = '' } = {}) => {
    const letters = btoa(latin1(bytes)).replaceAll(/.{76}/g, `$&${lineEnd}`);
    // The bytes before the picture aren't valid UTF-8. Where a match begins is used as a byte
    // offset, which holds only when each byte is read as one character.
    return latin1Bytes(`<svg>\xc3\x9f\x80<image href="data:image/${kind};base64,${letters}"/></svg>`);
  };
  const hiddenIn = (bytes: Uint8Array) => withoutPosition({ bytes, mime: 'image/svg+xml' });
  // The letters are encoded again in one run, so a drawing with broken lines comes out without
  // them.
  expect(hiddenIn(drawing(photo))).toEqual(drawing(hidden));
  // Inkscape writes the ends of lines like this, and other programs call the format by its file ending.
  expect(hiddenIn(drawing(photo, { lineEnd: '&#10;' }))).toEqual(drawing(hidden));
  // The letters themselves tell the format, and the address keeps the name it had.
  expect(hiddenIn(drawing(photo, { kind: 'jpg' }))).toEqual(drawing(hidden, { kind: 'jpg' }));
});
