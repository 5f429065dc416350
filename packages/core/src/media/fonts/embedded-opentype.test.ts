/*
 * Embeds a small font built in memory and reads it back, first the header, then the font behind
 * it. The header is checked field by field, then damaged in one place at a time to bring about a
 * refusal. The last tests pass fonts to admission, where the plain and the embedded form must give
 * the same result.
 */
import { expect, test } from 'vitest';
import { viewOf } from '../bytes.ts';
import { embeddedOpenType, readEmbeddedFontHeader, unscrambleFontData } from './embedded-opentype.ts';
import { admitFontFile } from './font-admission.ts';
import { axesTable, collectionOf, nameTable, os2Table, tinyFont } from './tiny-fonts.ts';

const font = tinyFont({
  'OS/2': os2Table({ weight: 700, selection: 1 }),
  name: nameTable([3, 1, 0x0409, 1, 'Ab𝔸'], [3, 1, 0x0409, 4, 'Ab𝔸 Bold']),
});

test.each([false, true])('a font comes out of its file as it went in (scrambled: %s)', (scrambled) => {
  const file = embeddedOpenType(font, { scrambled });
  const data = readEmbeddedFontHeader(file.subarray(0, 80), file.length);
  expect(data).toEqual({ offset: file.length - font.length, length: font.length, scrambled });
  const stored = file.subarray(data.offset);
  // The font is the last thing in the file, so everything from the offset on is the font.
  expect(Buffer.compare(stored, font) === 0).toBe(!scrambled);
  expect(unscrambleFontData(stored, scrambled)).toEqual(font);
});

test('the header tells what the format asks for', () => {
  const view = viewOf(embeddedOpenType(font, { scrambled: false }));
  // These OS/2 bytes hold their own offsets, so a copied value tells where it came from: 32 is
  // byte 32, and 0x2a2b2c2d below is bytes 42 to 45.
  expect(Array.from({ length: 10 }, (_, at) => view.getUint8(16 + at))).toEqual([
    32, 33, 34, 35, 36, 37, 38, 39, 40, 41,
  ]);
  expect([view.getUint8(27), view.getUint32(28, true), view.getUint16(34, true)]).toEqual([1, 700, 0x504c]);
  expect([view.getUint32(36, true), view.getUint32(52, true)]).toEqual([0x2a2b2c2d, 0x4e4f5051]);
  // Family, style and version: the size of each name in bytes, then the name.
  expect([82, 94, 98].map((at) => view.getUint16(at, true))).toEqual([8, 0, 0]);
  // 𝔸 is two UTF-16 units, so the family takes 8 bytes from 84 on; the empty names after it have
  // their sizes at 94 and 98.
  expect(new TextDecoder('utf-16le').decode(new Uint8Array(view.buffer, 84, 8))).toBe('Ab𝔸');
});

test('a font of the oldest kind has no code pages, and one without metrics is refused', () => {
  // 78 bytes are the least accepted, and the code pages would begin right after them, so their
  // field stays zero.
  const old = tinyFont({ 'OS/2': os2Table({ version: 0, length: 78 }) });
  expect(viewOf(embeddedOpenType(old, { scrambled: false })).getUint32(52, true)).toBe(0);
  const cut = tinyFont({ 'OS/2': os2Table({ length: 77 }) });
  expect(() => embeddedOpenType(cut, { scrambled: false })).toThrow(
    'The font is missing the tables needed to embed it.',
  );
});

// Each case names the refusal, the offset overwritten and the value. The last sets the scrambled
// and compressed bits together, and compression alone decides.
test.each([
  ['font.not-embedded', 34, 0],
  ['font.not-embedded', 8, 0x00030000],
  ['font.embedded-cut-short', 0, 10_000],
  ['font.embedded-cut-short', 4, 10_000],
  ['font.compressed', 12, 0x10000004],
])('%s', (code, at, value) => {
  const file = embeddedOpenType(font, { scrambled: false });
  viewOf(file).setUint32(at, value, true);
  expect(() => readEmbeddedFontHeader(file.subarray(0, 80), file.length)).toThrow(
    expect.objectContaining({ authorMessage: { code } }),
  );
});

test('a font is admitted plain or embedded', () => {
  const admitted = admitFontFile(embeddedOpenType(font, { scrambled: true }), { themeFamily: 'Ab' });
  expect(admitted).toMatchObject({ font, mime: 'font/ttf', weight: '700', style: 'italic' });
  expect(admitFontFile(font, { themeFamily: 'Ab' })).toEqual(admitted);
  const variable = tinyFont({ fvar: axesTable({ wght: [300, 700] }) }, 0x4f54544f);
  expect(admitFontFile(variable, { themeFamily: 'Ab' })).toMatchObject({ mime: 'font/otf', weight: '300 700' });
});

test.each([
  ['font.restricted', tinyFont({ 'OS/2': os2Table({ fsType: 2 }) })],
  ['font.embedding-unknown', tinyFont({ 'OS/2': new Uint8Array() })],
  ['font.one-face', collectionOf(font, font)],
  ['font.not-opentype', new Uint8Array(400)],
])('a font is refused: %s', (code, bytes) => {
  expect(admitFontFile(bytes, { themeFamily: 'Ab' })).toMatchObject({ refusal: { code } });
});
