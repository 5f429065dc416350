/**
 * GLB, the file of a 3D model: a header, then chunks. The first one is glTF's JSON; the second one, BIN, holds the
 * numbers and pictures that the JSON speaks of. A model is checked without reading more than the JSON, the headers of
 * the chunks and those of the pictures.
 */
import { latin1, viewOf } from '../bytes.ts';
import { part, readFromBytes, readFromFile, type PartReading, type RangeReader } from '../part-readings.ts';
import { checkGltf } from './gltf-checks.ts';
import { existing, readGltf } from './gltf.ts';
import type { Gltf } from './gltf.ts';
import { ModelLimitError } from './model-refusal.ts';
import { texturePixelBudget } from './texture-pixels.ts';
import type { ViewReading } from './texture-pixels.ts';

/** Where a chunk's data stands in the file. */
export interface ChunkRange {
  readonly start: number;
  readonly length: number;
}

export interface GlbChunks {
  readonly json: ChunkRange;
  readonly bin?: ChunkRange;
}

export interface CheckedGlb {
  readonly json: Gltf;
  readonly bin?: ChunkRange;
}

/** A whole file in memory. */
export interface Glb {
  readonly json: Gltf;
  readonly bin?: Uint8Array;
}

const HEADER = 12;
const CHUNK_HEADER = 8;
const JSON_CHUNK = 0x4e4f534a;
const BIN_CHUNK = 0x004e4942;

/** Room for pictures that stand in the JSON as text. */
const MOST_JSON_BYTES = 64 * 2 ** 20;
/** A model of 20,000 drawn primitives has about two million. Two bytes are enough for a value, and each costs memory. */
const MOST_JSON_VALUES = 3_000_000;

/** Finds the chunks of a file, given its first bytes. It asks for the header of one chunk after the other. */
export function* glbChunks(head: Uint8Array, fileSize: number): PartReading<GlbChunks> {
  if (head.length < HEADER || latin1(head, 0, 4) !== 'glTF') throw new Error('Not a GLB file');
  const version = viewOf(head).getUint32(4, true);
  if (version !== 2) {
    throw new ModelLimitError(`glTF binary version ${version}; only 2 is read`, { kind: 'version' });
  }
  const length = viewOf(head).getUint32(8, true);
  if (length !== fileSize) throw new Error(`The GLB header says ${length} bytes, the file has ${fileSize}`);

  const found = new Map<number, ChunkRange>();
  let at = HEADER;
  for (let index = 0; at < length; index++) {
    const header = yield* part(at, CHUNK_HEADER);
    if (header.length < CHUNK_HEADER) throw new Error(`The GLB ends inside the chunk header at byte ${at}`);
    const chunk = { start: at + CHUNK_HEADER, length: viewOf(header).getUint32(0, true) };
    const end = chunk.start + chunk.length;
    if (chunk.length % 4 !== 0 || end > length) {
      throw new Error(`The GLB chunk at byte ${at} is not four-byte aligned within the file`);
    }
    const type = viewOf(header).getUint32(4, true);
    if ((type === JSON_CHUNK) !== (index === 0) || (type === BIN_CHUNK && index !== 1)) {
      throw new Error(`The GLB chunk at byte ${at} is out of glTF's order`);
    }
    if (index <= 1) found.set(type, chunk);
    at = end;
  }
  const json = found.get(JSON_CHUNK);
  const bin = found.get(BIN_CHUNK);
  if (!json) throw new Error('A GLB without a JSON chunk');
  if (json.length > MOST_JSON_BYTES) {
    throw new ModelLimitError(`The file's JSON has ${json.length} bytes`, { kind: 'too-large' });
  }
  return bin ? { json, bin } : { json };
}

/** Reads a model's file and makes sure that it can be drawn. `modelRefusal` tells why it can't. */
export async function readCheckedGlb(read: RangeReader, size: number): Promise<CheckedGlb> {
  const chunks = await readFromFile(chunksOfFile(size), read);
  const json = checkGltf(parsed(await read(chunks.json.start, chunks.json.length)), chunks.bin?.length ?? 0);
  await readFromFile(readInChunk(texturePixelBudget(json), json, chunks.bin?.start ?? 0), read);
  return { ...chunks, json };
}

/** The parts of a file in memory. Whether the model can be drawn is not checked. */
export function readGlb(bytes: Uint8Array): Glb {
  const { json, bin } = readFromBytes(chunksOfFile(bytes.length), bytes);
  const chunkBytes = ({ start, length }: ChunkRange) => bytes.subarray(start, start + length);
  const gltf = readGltf(parsed(chunkBytes(json)));
  return bin ? { json: gltf, bin: chunkBytes(bin) } : { json: gltf };
}

/** The JSON of a file that keeps its data beside it. */
export function readGltfText(text: Uint8Array): Gltf {
  return readGltf(parsed(text));
}

function* chunksOfFile(fileSize: number): PartReading<GlbChunks> {
  return yield* glbChunks(yield* part(0, HEADER), fileSize);
}

function parsed(json: Uint8Array): unknown {
  if (separatorsIn(json) > MOST_JSON_VALUES) {
    throw new ModelLimitError(`The file's JSON has more than ${MOST_JSON_VALUES} values`, { kind: 'too-large' });
  }
  return JSON.parse(new TextDecoder().decode(json));
}

/** There are at most as many lists, records and further entries in them. */
function separatorsIn(json: Uint8Array): number {
  let count = 0;
  for (const byte of json) if (byte === COMMA || byte === LIST || byte === RECORD) count++;
  return count;
}

const [COMMA, LIST, RECORD] = [0x2c, 0x5b, 0x7b];

function* readInChunk<Result>(reading: ViewReading<Result>, gltf: Gltf, start: number): PartReading<Result> {
  let step = reading.next();
  while (!step.done) {
    const { view, offset, length } = step.value;
    step = reading.next(yield* part(start + (gltf.bufferViews![view]!.byteOffset ?? 0) + offset, length));
  }
  return step.value;
}

/**
 * A smaller model that holds the data of some buffer views only, for those who need no more of a checked file. The
 * other views stay in the JSON, so that indexes hold, but their data is gone.
 */
export async function compactGlbBuffers(
  read: RangeReader,
  json: Gltf,
  chunk: ChunkRange,
  kept: ReadonlySet<number>,
): Promise<Glb> {
  if (kept.size === 0) return { json };
  const offsets = new Map<number, number>();
  let byteLength = 0;
  for (const index of kept) {
    offsets.set(index, byteLength);
    byteLength += Math.ceil(existing(json.bufferViews, index, 'Buffer view').byteLength / 4) * 4;
  }
  const bin = new Uint8Array(byteLength);
  for (const [index, offset] of offsets) {
    const view = json.bufferViews![index]!;
    bin.set(await read(chunk.start + (view.byteOffset ?? 0), view.byteLength), offset);
  }
  const bufferViews = json.bufferViews!.map((view, index) => {
    const byteOffset = offsets.get(index);
    return byteOffset === undefined ? view : { ...view, byteOffset };
  });
  return { json: { ...json, bufferViews, buffers: [{ byteLength }] }, bin };
}
