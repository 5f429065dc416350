/*
 * Builds small fonts in memory and reads them back, to pin down which name wins, what stands in
 * for absent tables, and how axes and embedding bits are read. The last test checks the builder
 * itself, on which the others rest.
 */
import { expect, test } from 'vitest';
import { viewOf } from '../bytes.ts';
import { fontInfo } from './opentype.ts';
import { buildSfnt, tableDirectory } from './sfnt.ts';
import { axesTable, nameTable, os2Table, tinyFont } from './tiny-fonts.ts';
import type { NameRecord } from './tiny-fonts.ts';

/**
 * Platform, encoding and language come first, then the name ID and the text.
 */
const windows = (id: number, text: string, language = 0x0409): NameRecord => [3, 1, language, id, text];
const mac = (id: number, text: string): NameRecord => [1, 0, 0, id, text];
const FRENCH = 0x040c;

test.each<[string, NameRecord[], string]>([
  ['Windows English before Mac English', [mac(1, 'Mac'), windows(1, 'Windows')], 'Windows'],
  ['an English family before a foreign typographic one', [windows(16, 'Schrift', 0x0407), windows(1, 'Font')], 'Font'],
  ['a foreign name before none', [windows(1, 'Police', FRENCH), windows(2, 'Gras', FRENCH)], 'Police'],
  ['the first of two alike', [windows(1, 'Police', FRENCH), [0, 3, 0, 1, 'Unicode']], 'Police'],
  ['no empty name', [windows(16, ' '), windows(1, 'Font')], 'Font'],
  ['Mac letters', [mac(1, 'Caf\x8e')], 'Café'],
])('the family is %s', (_, records, family) => {
  // No record has ID 4, so the full name falls back to the family.
  expect(fontInfo(tinyFont({ name: nameTable(...records) }))).toMatchObject({ family, fullName: family });
});

test('a name that lies outside the file is passed over', () => {
  const name = nameTable(windows(1, 'Lost'), windows(2, 'Bold'));
  // Past the table's header of 6 bytes, byte 10 of the first record says where its text starts.
  // The second record stays whole and is still read.
  viewOf(name).setUint16(6 + 10, 60_000);
  expect(fontInfo(tinyFont({ name }))).toMatchObject({ family: '', subfamily: 'Bold' });
});

test('a variable font tells the ranges of its axes', () => {
  // The weight 0.4 rounds to 0 and is then raised to 1. Capitals sort first, so GRAD precedes
  // opsz.
  const fvar = axesTable({ wght: [0.4, 900], opsz: [8, 60.5], GRAD: [0, 1] });
  expect(fontInfo(tinyFont({ fvar, 'OS/2': os2Table({ selection: 1 }) }))).toMatchObject({
    weight: { min: 1, max: 900 },
    axes: ['GRAD', 'opsz'],
    opticalSize: { min: 8, max: 60.5 },
    italic: true,
  });
});

test('what a font leaves out has a default', () => {
  const head = new Uint8Array(54);
  // The low byte of the style bits at 44; its bit 2 means italic, here without any OS/2 table.
  head[45] = 2;
  expect(fontInfo(buildSfnt(0x4f54544f, new Map([['head', head]])))).toEqual({
    family: '',
    subfamily: 'Regular',
    fullName: '',
    postscriptName: '',
    weight: { min: 400, max: 400 },
    italic: true,
    width: 5,
    axes: [],
    embedding: 'unknown',
    cff: true,
  });
});

test.each([
  [4, 0x0000, 'installable'],
  [4, 0x0002, 'restricted'],
  [4, 0x0004, 'view-and-print'],
  [4, 0x0108, 'editable'],
  [4, 0x0208, 'bitmaps-only'],
  [4, 0x000a, 'restricted'],
  [2, 0x000a, 'editable'], // up to version 2 the most generous bit counts
])('embedding by version %i with the bits %i is %s', (version, fsType, embedding) => {
  // 0x000a sets both 2 and 8: version 4 takes the strictest, version 2 the last.
  expect(fontInfo(tinyFont({ 'OS/2': os2Table({ version, fsType }) }))).toMatchObject({ embedding });
});

test('a font is put together as its readers expect', () => {
  // Lengths of 13, 14 and 15 all need padding, and the sevens in head must be cleared before the
  // sums are taken.
  const tables = new Map(['name', 'head', 'OS/2'].map((tag, index) => [tag, new Uint8Array(13 + index).fill(7)]));
  const font = buildSfnt(0x00010000, tables);
  const view = viewOf(font);
  expect([...tableDirectory(font).keys()]).toEqual(['OS/2', 'head', 'name']);
  // For 3 tables the largest power of two is 2, so 2 * 16 = 32, its exponent is 1, and 48 - 32 =
  // 16 remains.
  expect([4, 6, 8, 10].map((at) => view.getUint16(at))).toEqual([3, 32, 1, 16]);
  let sum = 0;
  for (let at = 0; at < font.length; at += 4) sum = (sum + view.getUint32(at)) >>> 0;
  // The adjustment in head is this constant minus the sum of all else, so the whole file adds up
  // to it.
  expect(sum).toBe(0xb1b0afba);
});
