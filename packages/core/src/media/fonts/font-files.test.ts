/*
 * Packs small fonts into a collection, then lists its faces through a source that is read in parts
 * and extracts them from the whole bytes. Damaged copies show that listing skips a bad face while
 * extracting refuses it. The last test makes random damage and lets no error but a refusal
 * through.
 */
import { array, assert, asyncProperty, integer, nat, tuple } from 'fast-check';
import { expect, test } from 'vitest';
import { latin1Bytes, viewOf } from '../bytes.ts';
import { admitFontFile } from './font-admission.ts';
import { extractFontFace, fontFileFaces } from './font-files.ts';
import { FontRefusalError } from './font-refusal.ts';
import { fontInfo } from './opentype.ts';
import { axesTable, collectionOf, nameTable, tinyFont } from './tiny-fonts.ts';

const fonts = ['One', 'Two', 'Three'].map((name) => tinyFont({ name: nameTable([3, 1, 0x0409, 1, name]) }));
const collection = collectionOf(...fonts);

function facesOf(bytes: Uint8Array) {
  return fontFileFaces({
    length: bytes.length,
    // Like a real file that ends early, `subarray` gives fewer bytes rather than failing.
    read: async (offset, length) => bytes.subarray(offset, offset + length),
  });
}

test('a collection gives each face as a font of its own', async () => {
  const faces = await facesOf(collection);
  // The length is worked out from the table records alone, yet must equal that of the font built
  // on its own.
  expect(faces).toEqual(fonts.map((font, index) => ({ index, info: fontInfo(font), length: font.length })));
  expect(extractFontFace(collection, 1)).toEqual(fonts[1]);
});

test('a face that is cut short is left out, and the others keep their places', async () => {
  const damaged = collection.slice();
  // The face offsets begin at byte 12, four bytes each, so 16 is the second face's.
  viewOf(damaged).setUint32(16, damaged.length - 14); // a directory that the file ends in
  expect((await facesOf(damaged)).map(({ index }) => index)).toEqual([0, 2]);
});

// A header needs 12 bytes, and three offsets after it reach to 24, so 10 and 20 bytes each end too
// early.
test.each([
  ['font.cut-short', collection.subarray(0, 10)],
  ['font.collection-cut-short', collection.subarray(0, 20)],
  ['font.not-opentype', latin1Bytes('%PDF-1.7 and more')],
])('%s', async (code, bytes) => {
  await expect(facesOf(bytes)).rejects.toMatchObject({ authorMessage: { code } });
});

test('a face that the file lacks, or lacks a part of, is refused', () => {
  expect(() => extractFontFace(collection, 3)).toThrow('The collection has no such face.');
  // The table records are checked even for a plain font, which would otherwise be returned as it
  // is.
  expect(() => extractFontFace(fonts[0]!.subarray(0, -8), 0)).toThrow('The font’s name table is incomplete.');
});

test('tables that lie over each other make no font larger than its file', () => {
  const bomb = collection.slice();
  const face = viewOf(bomb).getUint32(12);
  // Each record now claims the whole file. One alone would fit, so it is the sum of the lengths
  // that refuses: the second takes the room left below zero.
  for (let record = face + 12; record < face + 12 + 7 * 16; record += 16) {
    viewOf(bomb).setUint32(record + 8, 0);
    viewOf(bomb).setUint32(record + 12, bomb.length);
  }
  expect(() => extractFontFace(bomb, 0)).toThrow(FontRefusalError);
});

test('damaged bytes give a font or a refusal, never another error', async () => {
  const whole = collectionOf(
    tinyFont({ fvar: axesTable({ wght: [100, 900] }), name: nameTable([3, 1, 0, 1, 'Font']) }),
  );
  const damage = array(tuple(nat(whole.length - 1), nat(255)), { maxLength: 8 });
  await assert(
    asyncProperty(damage, integer({ min: 1, max: whole.length }), async (changes, length) => {
      const bytes = whole.slice(0, length);
      // A change past the shortened end has no effect, as typed arrays ignore such writes.
      for (const [at, value] of changes) bytes[at] = value;
      // Admission returns its refusals, so anything thrown here fails the test.
      admitFontFile(bytes, { themeFamily: 'Font' });
      await facesOf(bytes).catch((error) => expect(error).toBeInstanceOf(FontRefusalError));
    }),
  );
});
