/** Fonts for tests: the tables that say something about a font, with nothing to draw. */
import { joinedBytes, latin1Bytes, viewOf } from '../bytes.ts';
import { buildSfnt, tableDirectory } from './sfnt.ts';

/** A font of these tables, and of empty ones that every font must have. */
export function tinyFont(tables: Readonly<Record<string, Uint8Array>> = {}, version = 0x00010000): Uint8Array {
  // These tables hold four zero bytes each, enough to be present but with nothing in them to read.
  const needed = ['cmap', 'hhea', 'hmtx', 'maxp'].map((tag) => [tag, new Uint8Array(4)] as const);
  const head = ['head', new Uint8Array(54)] as const;
  // A later entry of a Map replaces an earlier one with the same tag, so a caller's `head` or
  // `OS/2` wins over the ones made here.
  return buildSfnt(version, new Map([...needed, head, ['OS/2', os2Table()], ...Object.entries(tables)]));
}

/**
 * The length must be at least 64, since the selection is a 16-bit number at byte 62 and writing
 * past the end throws.
 */
export function os2Table({ version = 4, weight = 400, fsType = 0, selection = 0, length = 96 } = {}): Uint8Array {
  const table = new Uint8Array(length).map((_, index) => index); // so that a byte tells where it comes from
  const fields = { 0: version, 4: weight, 6: 5, 8: fsType, 62: selection };
  for (const [at, value] of Object.entries(fields)) viewOf(table).setUint16(Number(at), value);
  return table;
}

export type NameRecord = readonly [platform: number, encoding: number, language: number, id: number, text: string];

/**
 * Each string's offset counts from the end of the records. Two records make a table of 6 + 2 * 12
 * = 30 bytes; if the first text takes 4 bytes, the second has offset 4 and stands at byte 34.
 */
export function nameTable(...records: readonly NameRecord[]): Uint8Array {
  const strings = records.map(([platform, , , , text]) => (platform === 1 ? latin1Bytes(text) : utf16Bytes(text)));
  const table = new Uint8Array(6 + records.length * 12);
  const view = viewOf(table);
  view.setUint16(2, records.length);
  view.setUint16(4, table.length);
  let offset = 0;
  for (const [index, [platform, encoding, language, id]] of records.entries()) {
    const length = strings[index]!.length;
    const fields = [platform, encoding, language, id, length, offset];
    fields.forEach((value, field) => view.setUint16(6 + index * 12 + field * 2, value));
    offset += length;
  }
  return joinedBytes([table, ...strings]);
}

/**
 * A tag must have four characters, because the minimum is written right after it. Limits are 16.16
 * fixed-point numbers, so 100 is stored as 6553600. The default value between them stays 0.
 */
export function axesTable(axes: Readonly<Record<string, readonly [min: number, max: number]>>): Uint8Array {
  const entries = Object.entries(axes);
  const table = new Uint8Array(16 + entries.length * 20);
  const view = viewOf(table);
  view.setUint16(4, 16);
  view.setUint16(8, entries.length);
  view.setUint16(10, 20);
  for (const [index, [tag, [min, max]]] of entries.entries()) {
    const at = 16 + index * 20;
    table.set(latin1Bytes(tag), at);
    view.setInt32(at + 4, min * 65536);
    view.setInt32(at + 12, max * 65536);
  }
  return table;
}

/** A collection of whole fonts, one after the other. */
export function collectionOf(...fonts: readonly Uint8Array[]): Uint8Array {
  const header = new Uint8Array(12 + fonts.length * 4);
  const view = viewOf(header);
  header.set(latin1Bytes('ttcf'));
  view.setUint32(4, 0x00010000);
  view.setUint32(8, fonts.length);
  let start = header.length;
  // Offsets in a collection count from its own first byte, so each font's directory is rewritten.
  // With two fonts the header has 20 bytes, and a table at byte 100 of the first font is then
  // listed at 120. The copy keeps the caller's font unchanged.
  const faces = fonts.map((font, index) => {
    view.setUint32(12 + index * 4, start);
    const face = font.slice();
    [...tableDirectory(font).values()].forEach(({ offset }, table) => {
      viewOf(face).setUint32(12 + table * 16 + 8, start + offset);
    });
    start += face.length;
    return face;
  });
  return joinedBytes([header, ...faces]);
}

/**
 * Big-endian, as DataView writes by default. A character outside the basic plane takes two units,
 * so four bytes.
 */
function utf16Bytes(text: string): Uint8Array {
  const bytes = new Uint8Array(text.length * 2);
  for (let index = 0; index < text.length; index++) viewOf(bytes).setUint16(index * 2, text.charCodeAt(index));
  return bytes;
}
