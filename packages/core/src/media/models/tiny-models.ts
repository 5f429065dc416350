/** Models for tests: files put together chunk by chunk, and the JSON of models with hardly anything in them. */
import { joinedBytes, latin1Bytes, viewOf } from '../bytes.ts';
import type { RangeReader } from '../part-readings.ts';
import type { Glb } from './glb.ts';
import type { Gltf, GltfAccessor, GltfBufferView } from './gltf.ts';

export type Chunk = readonly [type: string, data: Uint8Array];

export function glbOfChunks(...chunks: readonly Chunk[]): Uint8Array {
  const pieces = chunks.flatMap(([type, data]) => {
    const header = new Uint8Array(8);
    viewOf(header).setUint32(0, data.length, true);
    header.set(latin1Bytes(type), 4);
    return [header, data];
  });
  const glb = joinedBytes([latin1Bytes('glTF\x02\0\0\0\0\0\0\0'), ...pieces]);
  viewOf(glb).setUint32(8, glb.length, true);
  return glb;
}

export function jsonChunk(json: unknown): Chunk {
  const text = new TextEncoder().encode(JSON.stringify(json));
  return ['JSON', joinedBytes([text, latin1Bytes(' '.repeat(-text.length & 3))])];
}

export function tinyGlb(json: unknown, bin: Uint8Array): Uint8Array {
  return glbOfChunks(jsonChunk(json), ['BIN\0', joinedBytes([bin, new Uint8Array(-bin.length & 3)])]);
}

export function rangesOf(bytes: Uint8Array): RangeReader {
  return async (offset, length) => bytes.subarray(offset, offset + length);
}

/** A type and a number of elements; floats, unless told otherwise. */
export type TinyAccessor = Pick<GltfAccessor, 'type' | 'count'> & Partial<GltfAccessor>;

const SIZES: Readonly<Record<string, number>> = { SCALAR: 1, VEC2: 2, VEC3: 3, VEC4: 4 };

/** A model whose accessors have a buffer view each, in their order; `binLength` tells the room that these take. */
export function tinyModel(accessors: readonly TinyAccessor[], rest: Gltf) {
  let binLength = 0;
  const bufferViews: GltfBufferView[] = accessors.map(({ type, count }) => {
    const byteOffset = binLength;
    const byteLength = 4 * SIZES[type]! * count;
    binLength += byteLength;
    return { buffer: 0, byteOffset, byteLength };
  });
  const json = {
    asset: { version: '2.0' },
    buffers: [{ byteLength: binLength }],
    bufferViews,
    accessors: accessors.map((accessor, bufferView) => ({ componentType: 5126, bufferView, ...accessor })),
    ...rest,
  };
  return { json, binLength };
}

/** Numbers in single precision, or in whole bytes where they are given so. */
type TinyValues = readonly number[] | Int8Array | Uint8Array;

/**
 * A whole model in memory, made of the values of its accessors. The JSON speaks of them by name, as in
 * `{ POSITION: 'corners' }`, and gets their numbers.
 */
export function filledModel(
  values: Readonly<Record<string, Partial<GltfAccessor> & { readonly data: TinyValues }>>,
  rest: object,
): Glb {
  const names = Object.keys(values);
  const pieces: Uint8Array[] = [];
  let binLength = 0;
  const bufferViews: GltfBufferView[] = [];
  const accessors = Object.values(values).map(({ data, type = 'SCALAR', ...more }, bufferView) => {
    const isBytes = !Array.isArray(data);
    const bytes = isBytes ? new Uint8Array((data as Uint8Array).buffer) : new Uint8Array(new Float32Array(data).buffer);
    const padded = joinedBytes([bytes, new Uint8Array(-bytes.length & 3)]);
    bufferViews.push({ buffer: 0, byteOffset: binLength, byteLength: bytes.length });
    pieces.push(padded);
    binLength += padded.length;
    const componentType = data instanceof Int8Array ? 5120 : isBytes ? 5121 : 5126;
    return { type, componentType, count: data.length / (SIZES[type] ?? 16), bufferView, ...more };
  });
  const numbered = JSON.parse(JSON.stringify(rest), (_, value) => {
    const index = names.indexOf(value);
    return index < 0 ? value : index;
  });
  const json = { asset: { version: '2.0' }, buffers: [{ byteLength: binLength }], bufferViews, accessors, ...numbered };
  return { json, bin: joinedBytes(pieces) };
}
