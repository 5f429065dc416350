/** PNG: a signature, then chunks with a length, a type of four letters, data and a checksum. */
import { joinedBytes, latin1, latin1Bytes, viewOf } from '../../bytes.ts';
import { MOST_CHUNKS, part, type PartReading } from '../../part-readings.ts';
import type { PictureSize } from '../types.ts';
import { tiffOrientation } from './tiff.ts';

export const PNG_SIGNATURE = latin1Bytes('\x89PNG\r\n\x1a\n');

/** What a chunk has around its data: its length and type before it, its checksum after. */
export const PNG_CHUNK_FRAME = 12;

/** The size in the first 24 bytes of the file; nothing when they don't begin a PNG. */
export function pngStoredSize(head: Uint8Array): PictureSize | undefined {
  if (head.length < 24 || PNG_SIGNATURE.some((byte, at) => head[at] !== byte)) return undefined;
  if (latin1(head, 12, 16) !== 'IHDR') return undefined;
  return { width: viewOf(head).getUint32(16), height: viewOf(head).getUint32(20) };
}

/** A chunk in a file. The places are offsets; `next` is where the following chunk begins. */
export interface PngChunkPlace {
  readonly type: string;
  readonly start: number;
  readonly data: number;
  readonly length: number;
  readonly next: number;
}

/** The chunk that begins there; nothing at the end of the file. Its data may still be cut short. */
export function* pngChunkAt(start: number): PartReading<PngChunkPlace | undefined> {
  const head = yield* part(start, 8);
  if (head.length < 8) return undefined;
  const length = viewOf(head).getUint32(0);
  return { type: latin1(head, 4, 8), start, data: start + 8, length, next: start + PNG_CHUNK_FRAME + length };
}

/**
 * The orientation in the `eXIf` chunk, from the given chunk on. What stands after the first pixels doesn't count:
 * browsers don't look there either. Nor does a chunk whose checksum is wrong.
 */
export function* pngOrientation(start: number = PNG_SIGNATURE.length): PartReading<number> {
  let chunk = yield* pngChunkAt(start);
  for (let count = 1; chunk && chunk.type !== 'eXIf'; count++) {
    if (chunk.type === 'IDAT' || chunk.type === 'IEND' || count === MOST_CHUNKS) return 1;
    chunk = yield* pngChunkAt(chunk.next);
  }
  if (!chunk || !(yield* isIntact(chunk))) return 1;
  return yield* tiffOrientation(chunk.data, chunk.length);
}

const CHECKED_AT_ONCE = 65_536;

function* isIntact({ data, length }: PngChunkPlace): PartReading<boolean> {
  const end = data + length;
  let crc = PNG_CRC_START;
  for (let at = data - 4; at < end;) {
    const bytes = yield* part(at, Math.min(CHECKED_AT_ONCE, end - at));
    if (bytes.length === 0) return false;
    crc = pngCrc32Over(crc, bytes);
    at += bytes.length;
  }
  const stored = yield* part(end, 4);
  return stored.length === 4 && viewOf(stored).getUint32(0) === pngCrc32End(crc);
}

const CRC_TABLE = Uint32Array.from({ length: 256 }, (_, byte) => {
  let crc = byte;
  for (let bit = 0; bit < 8; bit++) crc = crc & 1 ? (crc >>> 1) ^ 0xedb88320 : crc >>> 1;
  return crc;
});

/** The checksum is taken piece by piece: from this, over each piece, to its end. */
const PNG_CRC_START = 0xffffffff;

function pngCrc32Over(running: number, bytes: Uint8Array): number {
  let crc = running;
  for (let at = 0; at < bytes.length; at++) crc = CRC_TABLE[(crc ^ bytes[at]!) & 0xff]! ^ (crc >>> 8);
  return crc;
}

function pngCrc32End(running: number): number {
  return ~running >>> 0;
}

/** Writes the chunk into the buffer and gives the offset after it. */
export function writePngChunk(buffer: Uint8Array, offset: number, type: string, data: Uint8Array): number {
  const end = offset + 8 + data.length;
  const view = viewOf(buffer);
  view.setUint32(offset, data.length);
  buffer.set(latin1Bytes(type), offset + 4);
  buffer.set(data, offset + 8);
  view.setUint32(end, pngCrc32End(pngCrc32Over(PNG_CRC_START, buffer.subarray(offset + 4, end))));
  return end + 4;
}

export interface PngChunk {
  readonly type: string;
  readonly data: Uint8Array;
  readonly end: number;
}

/** The whole chunks of a PNG at hand. */
export function pngChunks(png: Uint8Array): PngChunk[] {
  const chunks: PngChunk[] = [];
  const view = viewOf(png);
  let at = PNG_SIGNATURE.length;
  while (at + PNG_CHUNK_FRAME <= png.length && chunks.length < MOST_CHUNKS) {
    const length = view.getUint32(at);
    const end = at + PNG_CHUNK_FRAME + length;
    if (end > png.length) break;
    chunks.push({ type: latin1(png, at + 4, at + 8), data: png.subarray(at + 8, at + 8 + length), end });
    at = end;
  }
  return chunks;
}

/** The PNG with one more chunk, right after its header, where every reader finds it. */
export function withChunkAfterHeader(png: Uint8Array, type: string, data: Uint8Array): Uint8Array {
  const [header] = pngChunks(png);
  if (!header) return png;
  const chunk = new Uint8Array(PNG_CHUNK_FRAME + data.length);
  writePngChunk(chunk, 0, type, data);
  return joinedBytes([png.subarray(0, header.end), chunk, png.subarray(header.end)]);
}
