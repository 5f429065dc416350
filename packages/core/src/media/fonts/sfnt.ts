/**
 * The container of OpenType and TrueType fonts: a directory that names tables, and the tables. What they say isn't
 * known here.
 *
 * Fonts come from anywhere. A table is given only as far as the file really reaches, so no reader of one has to ask.
 */
import { latin1, latin1Bytes, viewOf } from '../bytes.ts';

export interface TableRecord {
  /** Four characters. */
  readonly tag: string;
  readonly offset: number;
  readonly length: number;
}

export type TableRecords = ReadonlyMap<string, TableRecord>;

export const SFNT_HEADER_LENGTH = 12;
export const TABLE_RECORD_LENGTH = 16;

/** What a font with PostScript outlines begins with: "OTTO". */
export const POSTSCRIPT_OUTLINES = 0x4f54544f;

/** Fonts with TrueType outlines begin with version 1.0; old ones from Apple with "true". */
const SFNT_VERSIONS: ReadonlySet<number> = new Set([POSTSCRIPT_OUTLINES, 0x00010000, 0x74727565]);

export function isSfntVersion(version: number): boolean {
  return SFNT_VERSIONS.has(version);
}

/** The tables of the face whose directory begins there. */
export function tableDirectory(bytes: Uint8Array, directoryOffset = 0): TableRecords {
  const header = bytes.subarray(directoryOffset, directoryOffset + SFNT_HEADER_LENGTH);
  if (header.length < SFNT_HEADER_LENGTH) return new Map();
  const start = directoryOffset + SFNT_HEADER_LENGTH;
  return tableRecords(bytes.subarray(start, start + viewOf(header).getUint16(4) * TABLE_RECORD_LENGTH));
}

export function tableRecords(records: Uint8Array): TableRecords {
  const view = viewOf(records);
  const tables = new Map<string, TableRecord>();
  for (let at = 0; at + TABLE_RECORD_LENGTH <= records.length; at += TABLE_RECORD_LENGTH) {
    const tag = latin1(records, at, at + 4);
    tables.set(tag, { tag, offset: view.getUint32(at + 8), length: view.getUint32(at + 12) });
  }
  return tables;
}

/** The bytes of a table; none when the font lacks it. */
export function tableBytes(bytes: Uint8Array, table: TableRecord | undefined): Uint8Array {
  return table ? bytes.subarray(table.offset, table.offset + table.length) : new Uint8Array();
}

/** A font of these tables alone, with the checksums that readers expect. */
export function buildSfnt(sfntVersion: number, tables: ReadonlyMap<string, Uint8Array>): Uint8Array {
  const sorted = [...tables].sort(([a], [b]) => (a < b ? -1 : 1));
  const font = new Uint8Array(sfntLength(sorted.map(([, table]) => table.length)));
  const view = viewOf(font);

  const entrySelector = Math.floor(Math.log2(Math.max(1, sorted.length)));
  const searchRange = TABLE_RECORD_LENGTH * 2 ** entrySelector;
  view.setUint32(0, sfntVersion);
  view.setUint16(4, sorted.length);
  view.setUint16(6, searchRange);
  view.setUint16(8, entrySelector);
  view.setUint16(10, sorted.length * TABLE_RECORD_LENGTH - searchRange);

  let adjustment: number | undefined;
  let offset = SFNT_HEADER_LENGTH + sorted.length * TABLE_RECORD_LENGTH;
  for (const [index, [tag, table]] of sorted.entries()) {
    font.set(table, offset);
    if (tag === 'head' && table.length >= 12) {
      adjustment = offset + 8;
      view.setUint32(adjustment, 0); // the checksums are taken without it
    }
    const record = SFNT_HEADER_LENGTH + index * TABLE_RECORD_LENGTH;
    font.set(latin1Bytes(tag), record);
    view.setUint32(record + 4, checksum(view, offset, offset + table.length));
    view.setUint32(record + 8, offset);
    view.setUint32(record + 12, table.length);
    offset += paddedLength(table.length);
  }
  if (adjustment !== undefined) view.setUint32(adjustment, 0xb1b0afba - checksum(view, 0, font.length));
  return font;
}

/** How long a font of tables with these lengths is. */
export function sfntLength(tableLengths: readonly number[]): number {
  return tableLengths.reduce((length, table) => length + TABLE_RECORD_LENGTH + paddedLength(table), SFNT_HEADER_LENGTH);
}

function paddedLength(length: number): number {
  return Math.ceil(length / 4) * 4;
}

/** The sum of the words from a place on. Zeros follow a table whose length is no multiple of four. */
function checksum(view: DataView, start: number, end: number): number {
  let sum = 0;
  for (let at = start; at < end; at += 4) sum = (sum + view.getUint32(at)) >>> 0;
  return sum;
}
