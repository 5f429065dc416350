/**
 * The still of an animated PNG: a plain PNG of its first frame, for everything that shows no motion.
 *
 * No pixel is decoded. An animation keeps its frames compressed like any PNG's pixels, so the still is made of the
 * file's own chunks: those before the pixels, and the frame's.
 */
import { viewOf } from '../bytes.ts';
import { MOST_CHUNKS, part, type PartReading } from '../part-readings.ts';
import { displayedSize } from './encoded-pictures.ts';
import {
  PNG_CHUNK_FRAME,
  PNG_SIGNATURE,
  pngChunkAt,
  pngOrientation,
  pngStoredSize,
  writePngChunk,
  type PngChunkPlace,
} from './headers/png.ts';
import type { PictureSize } from './types.ts';

export interface PngPicture {
  /** As it is seen, with its orientation. */
  readonly size: PictureSize;
  readonly orientation: number;
  readonly animated: boolean;
  /** The still of an animated picture; missing where none can be made. */
  readonly frame?: Uint8Array;
}

/** A chunk that the still takes over: whole, or a later frame's data, which becomes a chunk of pixels. */
interface StillPiece {
  readonly chunk: PngChunkPlace;
  readonly laterFrame: boolean;
}

/** A still travels on as text within an address. */
const LARGEST_STILL = 1 << 26;

/** Nothing when the file is no PNG. */
export function* pngPicture(fileSize: number): PartReading<PngPicture | undefined> {
  const stored = pngStoredSize(yield* part(0, 24));
  if (!stored) return undefined;

  const chunkAt = wholeChunks(fileSize);
  let animated = false;
  let startsWithPixels = false;
  const pieces: StillPiece[] = [];
  let chunk = yield* chunkAt(PNG_SIGNATURE.length);
  while (chunk && chunk.type !== 'IDAT' && chunk.type !== 'IEND') {
    if (chunk.type === 'acTL') animated = true;
    else if (chunk.type === 'fcTL') startsWithPixels = true;
    else pieces.push({ chunk, laterFrame: false });
    chunk = yield* chunkAt(chunk.next);
  }
  const orientation = yield* pngOrientation();
  const picture = { size: displayedSize({ ...stored, orientation }), orientation, animated };
  if (!animated || chunk?.type !== 'IDAT') return picture;

  const pixels: StillPiece[] = [];
  while (chunk?.type === 'IDAT') {
    pixels.push({ chunk, laterFrame: false });
    chunk = yield* chunkAt(chunk.next);
  }
  if (!chunk) return picture;
  const first = startsWithPixels ? pixels : yield* firstFramePieces(chunk, chunkAt, stored);
  const frame = first && (yield* assembledStill([...pieces, ...first]));
  return frame ? { ...picture, frame } : picture;
}

/**
 * The first frame of an animation that leaves the file's own pixels out. Nothing when it doesn't cover the picture:
 * what lies around it is not in its data.
 */
function* firstFramePieces(
  afterPixels: PngChunkPlace,
  chunkAt: ChunkReader,
  { width, height }: PictureSize,
): PartReading<StillPiece[] | undefined> {
  let chunk: PngChunkPlace | undefined = afterPixels;
  while (chunk && !['fcTL', 'fdAT', 'IEND'].includes(chunk.type)) chunk = yield* chunkAt(chunk.next);
  if (chunk?.type !== 'fcTL' || chunk.length !== 26) return undefined;
  const control = viewOf(yield* part(chunk.data, 26));
  const area = [4, 8, 12, 16].map((at) => control.getUint32(at));
  if ([width, height, 0, 0].some((wanted, index) => area[index] !== wanted)) return undefined;

  const pieces: StillPiece[] = [];
  chunk = yield* chunkAt(chunk.next);
  while (chunk && chunk.type !== 'fcTL' && chunk.type !== 'IEND') {
    if (chunk.type === 'fdAT') {
      if (chunk.length < 4) return undefined;
      pieces.push({ chunk, laterFrame: true });
    }
    chunk = yield* chunkAt(chunk.next);
  }
  return chunk && pieces.length > 0 ? pieces : undefined;
}

function* assembledStill(pieces: readonly StillPiece[]): PartReading<Uint8Array | undefined> {
  const size = pieces.reduce(
    (size, { chunk, laterFrame }) => size + PNG_CHUNK_FRAME + chunk.length - (laterFrame ? SEQUENCE_NUMBER : 0),
    PNG_SIGNATURE.length + PNG_CHUNK_FRAME,
  );
  if (size > LARGEST_STILL) return undefined;

  const still = new Uint8Array(size);
  still.set(PNG_SIGNATURE);
  let at = PNG_SIGNATURE.length;
  for (const { chunk, laterFrame } of pieces) {
    if (laterFrame) {
      at = writePngChunk(still, at, 'IDAT', yield* part(chunk.data + SEQUENCE_NUMBER, chunk.length - SEQUENCE_NUMBER));
    } else {
      still.set(yield* part(chunk.start, chunk.next - chunk.start), at);
      at += chunk.next - chunk.start;
    }
  }
  writePngChunk(still, at, 'IEND', new Uint8Array());
  return still;
}

/** What a later frame's data begins with, and pixels don't. */
const SEQUENCE_NUMBER = 4;

type ChunkReader = (start: number) => PartReading<PngChunkPlace | undefined>;

/** Gives the chunk that begins at a place; nothing when the file ends before it does, or has more than any program writes. */
function wholeChunks(fileSize: number): ChunkReader {
  let read = 0;
  return function* chunkAt(start) {
    const chunk = read++ < MOST_CHUNKS ? yield* pngChunkAt(start) : undefined;
    return chunk && chunk.next <= fileSize ? chunk : undefined;
  };
}
