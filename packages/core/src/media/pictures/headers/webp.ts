/** WebP: a RIFF file, whose chunks have a type of four letters, a length and data padded to an even length. */
import { latin1, viewOf } from '../../bytes.ts';
import { MOST_CHUNKS, part, type PartReading } from '../../part-readings.ts';
import type { PictureSize } from '../types.ts';

/** The size, from the first 30 bytes of the file. Each of the three kinds of WebP keeps it in a way of its own. */
export function webpSize(head: Uint8Array): PictureSize | undefined {
  if (head.length < 30 || !isWebp(head)) return undefined;
  const view = viewOf(head);
  switch (latin1(head, 12, 16)) {
    case 'VP8X':
      return { width: 1 + uint24(view, 24), height: 1 + uint24(view, 27) };
    case 'VP8 ':
      if (latin1(head, 23, 26) !== '\x9d\x01\x2a') return undefined;
      return { width: view.getUint16(26, true) & 0x3fff, height: view.getUint16(28, true) & 0x3fff };
    case 'VP8L': {
      if (head[20] !== 0x2f) return undefined;
      const sizes = view.getUint32(21, true);
      return { width: (sizes & 0x3fff) + 1, height: ((sizes >>> 14) & 0x3fff) + 1 };
    }
    default:
      return undefined;
  }
}

export interface WebpChunk {
  readonly type: string;
  readonly length: number;
  readonly data: number;
  readonly end: number;
  readonly next: number;
}

/** The whole chunks up to the first whose type `stops` accepts. */
export function* webpChunks(fileLength: number, stops: (type: string) => boolean): PartReading<WebpChunk[]> {
  const chunks: WebpChunk[] = [];
  const start = yield* part(0, 12);
  if (start.length < 12 || !isWebp(start)) return chunks;

  const fileEnd = Math.min(fileLength, 8 + viewOf(start).getUint32(4, true));
  let at = 12;
  while (at + 8 <= fileEnd && chunks.length < MOST_CHUNKS) {
    const head = yield* part(at, 8);
    if (head.length < 8) break;
    const length = viewOf(head).getUint32(4, true);
    const end = at + 8 + length;
    if (end > fileEnd) break;
    const chunk = { type: latin1(head, 0, 4), length, data: at + 8, end, next: end + (length % 2) };
    chunks.push(chunk);
    if (stops(chunk.type)) break;
    at = chunk.next;
  }
  return chunks;
}

function isWebp(head: Uint8Array): boolean {
  return latin1(head, 0, 4) === 'RIFF' && latin1(head, 8, 12) === 'WEBP';
}

function uint24(view: DataView, at: number): number {
  return view.getUint16(at, true) + (view.getUint8(at + 2) << 16);
}
