/**
 * Embedded OpenType: the `.eot` files in which themes carry fonts, and the fonts inside PowerPoint files. Some facts
 * about the font stand in front of it, all numbers little-endian. The font itself may be scrambled, so that nobody
 * installs it by accident; it is never compressed here.
 */
import { viewOf } from '../bytes.ts';
import type { ByteRange } from '../part-readings.ts';
import { FontRefusalError } from './font-refusal.ts';
import { readNameTable } from './name-table.ts';
import { tableBytes, tableDirectory } from './sfnt.ts';

/** As much of a file as `readEmbeddedFontHeader` needs. */
export const EMBEDDED_FONT_HEADER_LENGTH = 80;

export interface EmbeddedFontData extends ByteRange {
  readonly scrambled: boolean;
}

const MAGIC_NUMBER = 0x504c;
const VERSION = 0x00020002;
/** They differ only in what follows the header. */
const READABLE_VERSIONS: ReadonlySet<number> = new Set([0x00010000, 0x00020001, VERSION]);

const COMPRESSED = 0x00000004;
const SCRAMBLED = 0x10000000;
const SCRAMBLING_KEY = 0x50;

/** Family, style, version and full name. */
const WRITTEN_NAMES = [1, 2, 5, 4];

/** After the names: an empty root string with its checksum, no signature, no characters of the user's own. */
const TAIL_LENGTH = 24;
const EMPTY_ROOT_STRING_CHECKSUM = 0x50475342;

export function embeddedOpenType(font: Uint8Array, { scrambled }: { readonly scrambled: boolean }): Uint8Array {
  const tables = tableDirectory(font);
  const os2 = viewOf(tableBytes(font, tables.get('OS/2')));
  const head = viewOf(tableBytes(font, tables.get('head')));
  if (os2.byteLength < 78 || head.byteLength < 12) throw new FontRefusalError({ code: 'font.tables-missing' });

  const known = readNameTable(font, tables.get('name'));
  const names = WRITTEN_NAMES.map((id) => (known.get(id)?.value ?? '').slice(0, 0x7fff)); // the size has 16 bits
  const namesLength = names.reduce((length, name) => length + 4 + name.length * 2, 0);
  const dataOffset = EMBEDDED_FONT_HEADER_LENGTH + namesLength + TAIL_LENGTH;
  const file = new Uint8Array(dataOffset + font.length);
  const view = viewOf(file);

  view.setUint32(0, file.length, true);
  view.setUint32(4, font.length, true);
  view.setUint32(8, VERSION, true);
  view.setUint32(12, scrambled ? SCRAMBLED : 0, true);
  for (let at = 0; at < 10; at++) view.setUint8(16 + at, os2.getUint8(32 + at)); // PANOSE
  view.setUint8(26, 1); // the default character set
  view.setUint8(27, os2.getUint16(62) & 1); // italic
  view.setUint32(28, os2.getUint16(4), true); // weight
  view.setUint16(32, os2.getUint16(8), true); // fsType
  view.setUint16(34, MAGIC_NUMBER, true);
  for (let at = 0; at < 16; at += 4) view.setUint32(36 + at, os2.getUint32(42 + at), true); // Unicode ranges
  if (os2.getUint16(0) >= 1 && os2.byteLength >= 86) {
    for (let at = 0; at < 8; at += 4) view.setUint32(52 + at, os2.getUint32(78 + at), true); // code pages
  }
  view.setUint32(60, head.getUint32(8), true); // the font's checksum adjustment

  let at = EMBEDDED_FONT_HEADER_LENGTH;
  for (const name of names) {
    view.setUint16(at + 2, name.length * 2, true);
    for (let index = 0; index < name.length; index++) {
      view.setUint16(at + 4 + index * 2, name.charCodeAt(index), true);
    }
    at += 4 + name.length * 2;
  }
  view.setUint32(at + 4, EMPTY_ROOT_STRING_CHECKSUM, true);
  file.set(scrambled ? withKey(font) : font, dataOffset);
  return file;
}

/** Whether the bytes are a whole `.eot` file, and no font as it is. */
export function isEmbeddedFont(bytes: Uint8Array): boolean {
  const view = viewOf(bytes);
  return bytes.length >= 36 && view.getUint32(0, true) === bytes.length && view.getUint16(34, true) === MAGIC_NUMBER;
}

/** Where the font is in an `.eot` file, from the file's first 80 bytes and its size. */
export function readEmbeddedFontHeader(header: Uint8Array, fileSize: number): EmbeddedFontData {
  const view = viewOf(header);
  if (
    header.length < 36 ||
    view.getUint16(34, true) !== MAGIC_NUMBER ||
    !READABLE_VERSIONS.has(view.getUint32(8, true))
  ) {
    throw new FontRefusalError({ code: 'font.not-embedded' });
  }
  const [whole, length, flags] = [view.getUint32(0, true), view.getUint32(4, true), view.getUint32(12, true)];
  const offset = whole - length;
  if (whole > fileSize || length === 0 || offset < EMBEDDED_FONT_HEADER_LENGTH) {
    throw new FontRefusalError({ code: 'font.embedded-cut-short' });
  }
  if (flags & COMPRESSED) throw new FontRefusalError({ code: 'font.compressed' });
  return { offset, length, scrambled: (flags & SCRAMBLED) !== 0 };
}

/** The font as it was before it was embedded. */
export function unscrambleFontData(data: Uint8Array, scrambled: boolean): Uint8Array {
  return scrambled ? withKey(data) : data;
}

/** Scrambles, and unscrambles what is scrambled. */
function withKey(bytes: Uint8Array): Uint8Array {
  const changed = new Uint8Array(bytes.length);
  for (let at = 0; at < bytes.length; at++) changed[at] = bytes[at]! ^ SCRAMBLING_KEY;
  return changed;
}
