/**
 * The faces of a font file. Most files hold one; a collection holds several that share tables.
 *
 * Listing reads only what a face says about itself, never its outlines, so a whole computer's fonts can be listed.
 */
import { viewOf } from '../bytes.ts';
import { part, readFromBytes, readFromFile, type PartReading } from '../part-readings.ts';
import { FontRefusalError } from './font-refusal.ts';
import type { FontRefusal } from './font-refusal.ts';
import { fontInfo } from './opentype.ts';
import type { FontInfo } from './opentype.ts';
import {
  buildSfnt,
  isSfntVersion,
  SFNT_HEADER_LENGTH,
  sfntLength,
  TABLE_RECORD_LENGTH,
  tableBytes,
  tableRecords,
} from './sfnt.ts';
import type { TableRecords } from './sfnt.ts';

/** A file of which parts are read. */
export interface ByteSource {
  readonly length: number;
  /** Gives nothing when the bytes aren't there. */
  readonly read: (offset: number, length: number) => Promise<Uint8Array | undefined>;
}

export interface FontFileFace {
  /** The face's number in the file. Faces that can't be read are left out, so there can be gaps. */
  readonly index: number;
  readonly info: FontInfo;
  /** In bytes, as a font of its own. */
  readonly length: number;
}

/** The faces of a font file or collection, in the file's order. */
export function fontFileFaces(source: ByteSource): Promise<FontFileFace[]> {
  const read = async (offset: number, length: number) =>
    (await source.read(offset, Math.min(length, source.length - offset))) ?? new Uint8Array();
  return readFromFile(readFaces(source.length), read);
}

export function fontFaceCount(bytes: Uint8Array): number {
  return readFromBytes(faceOffsets(bytes.length), bytes).offsets.length;
}

/** One face as a font of its own. */
export function extractFontFace(bytes: Uint8Array, index: number): Uint8Array {
  const { offsets, isCollection } = readFromBytes(faceOffsets(bytes.length), bytes);
  const offset = offsets[index];
  if (offset === undefined) throw new FontRefusalError({ code: 'font.no-such-face' });
  const { version, tables } = readFromBytes(faceDirectory(bytes.length, offset), bytes);
  if (!isCollection) return bytes;
  return buildSfnt(version, new Map([...tables].map(([tag, table]) => [tag, tableBytes(bytes, table)])));
}

/** What a collection begins with: "ttcf". */
const COLLECTION = 0x74746366;

/** More than any collection holds. A small file can name one face, slow to read, any number of times. */
const MOST_FACES = 1000;

const TOLD_BY_FACE = ['name', 'OS/2', 'head', 'fvar'];
/** Their numbers of 16 bits lead no further into them, however long they claim to be. */
const FURTHEST_TOLD = 3 * 0xffff;

function* readFaces(fileSize: number): PartReading<FontFileFace[]> {
  const { offsets, isCollection } = yield* faceOffsets(fileSize);
  const faces: FontFileFace[] = [];
  for (const [index, offset] of offsets.entries()) {
    try {
      const { version, tables } = yield* faceDirectory(fileSize, offset);
      const info = yield* readFontInfo(fileSize, version, tables);
      const length = isCollection ? sfntLength([...tables.values()].map((table) => table.length)) : fileSize;
      faces.push({ index, info, length });
    } catch (error) {
      if (!(error instanceof FontRefusalError)) throw error;
    }
  }
  return faces;
}

/** Where the table directories of the faces begin. */
function* faceOffsets(fileSize: number): PartReading<{ offsets: number[]; isCollection: boolean }> {
  const header = viewOf(yield* wholePart(fileSize, 0, SFNT_HEADER_LENGTH));
  if (header.getUint32(0) !== COLLECTION) {
    checkSfntVersion(header.getUint32(0));
    return { offsets: [0], isCollection: false };
  }
  const list = yield* wholePart(fileSize, SFNT_HEADER_LENGTH, header.getUint32(8) * 4, {
    code: 'font.collection-cut-short',
  });
  const count = Math.min(list.length / 4, MOST_FACES);
  return {
    offsets: Array.from({ length: count }, (_, index) => viewOf(list).getUint32(index * 4)),
    isCollection: true,
  };
}

function* faceDirectory(fileSize: number, offset: number): PartReading<{ version: number; tables: TableRecords }> {
  const header = viewOf(yield* wholePart(fileSize, offset, SFNT_HEADER_LENGTH));
  const version = header.getUint32(0);
  checkSfntVersion(version);
  const tables = tableRecords(
    yield* wholePart(fileSize, offset + SFNT_HEADER_LENGTH, header.getUint16(4) * TABLE_RECORD_LENGTH),
  );
  let room = fileSize;
  for (const { tag, offset, length } of tables.values()) {
    room -= length; // tables that lie over each other would make a face far longer than its file
    if (offset + length > fileSize || room < 0) {
      throw new FontRefusalError({ code: 'font.table-cut-short', values: { table: tag.trim() } });
    }
  }
  return { version, tables };
}

function* readFontInfo(fileSize: number, version: number, tables: TableRecords): PartReading<FontInfo> {
  const read = new Map<string, Uint8Array>();
  for (const tag of TOLD_BY_FACE) {
    const table = tables.get(tag);
    if (table) read.set(tag, yield* wholePart(fileSize, table.offset, Math.min(table.length, FURTHEST_TOLD)));
  }
  return fontInfo(buildSfnt(version, read));
}

function checkSfntVersion(version: number): void {
  if (!isSfntVersion(version)) throw new FontRefusalError({ code: 'font.not-opentype' });
}

/** The bytes of that range, or the refusal when the file ends before it does. */
function* wholePart(
  fileSize: number,
  offset: number,
  length: number,
  refusal: FontRefusal = { code: 'font.cut-short' },
): PartReading<Uint8Array> {
  const bytes = offset + length <= fileSize ? yield* part(offset, length) : undefined;
  if (!bytes || bytes.length < length) throw new FontRefusalError(refusal);
  return bytes;
}
