/**
 * What the mending of a model has a page do: pages read and write pictures, workers don't. Both sides keep everything in
 * one piece of bytes, which the host hands on without looking into it.
 */
import { joinedBytes } from '@velmora/core/media/bytes';

export interface MapPicture {
  readonly mimeType: string;
  readonly data: Uint8Array;
}

export interface IslandMap extends MapPicture {
  readonly kind: 'color' | 'normal' | 'data';
  /** Of a normal map: how strong its material shows it. */
  readonly scale?: number;
  /** Of a normal map: one for each triangle whose material shows it, else zero. */
  readonly triangles?: Uint8Array;
}

export interface RepackRequest {
  /** The corners of the triangles in the list of coordinates. */
  readonly indices: Uint32Array;
  readonly uv: Float32Array;
  readonly geometry?: RepackGeometry;
  readonly maps: readonly IslandMap[];
}

/** Three numbers for each of the coordinates, in their order; tangents have four. */
export interface RepackGeometry {
  readonly positions: Float32Array;
  readonly normals: Float32Array;
  readonly tangents?: Float32Array;
}

export interface RepackAnswer {
  readonly uv: Float32Array;
  /** In the order of the request. */
  readonly maps: readonly MapPicture[];
  readonly islands: number;
  /** How much the islands were shrunk to fit; 1 for not at all. */
  readonly scale: number;
  /** Smooth seams that were mended in the normal map. */
  readonly seams: number;
}

export interface ModelPictureWork {
  /** Null for islands that can't be laid out anew. */
  repack(request: RepackRequest): RepackAnswer | null;
  /** Null for each picture that is better left alone. */
  rewriteMaps(maps: readonly MapPicture[]): readonly (MapPicture | null)[];
}

const KINDS = { Uint8Array, Uint32Array, Float32Array };
type Numbers = Uint8Array | Uint32Array | Float32Array;

interface Place {
  readonly numbers: keyof typeof KINDS;
  readonly at: number;
  readonly length: number;
}

/** A plain record with lists of numbers anywhere in it. */
export function packed(value: unknown): Uint8Array {
  const parts: Uint8Array[] = [];
  let end = 0;
  const keep = (numbers: Numbers, kind: keyof typeof KINDS): Place => {
    const bytes = new Uint8Array(numbers.buffer, numbers.byteOffset, numbers.byteLength);
    const place = { numbers: kind, at: end, length: numbers.length };
    parts.push(bytes, new Uint8Array(-bytes.length & 3));
    end += bytes.length + (-bytes.length & 3);
    return place;
  };
  const told = JSON.stringify(value, (_, part: unknown) => {
    if (part instanceof Float32Array) return keep(part, 'Float32Array');
    if (part instanceof Uint32Array) return keep(part, 'Uint32Array');
    return part instanceof Uint8Array
      ? keep(new Uint8Array(part.buffer, part.byteOffset, part.length), 'Uint8Array')
      : part;
  });
  const head = new TextEncoder().encode(told.padEnd(told.length + 3));
  const room = head.length & ~3;
  return joinedBytes([new Uint8Array(Uint32Array.of(room).buffer), head.subarray(0, room), ...parts]);
}

export function unpacked(given: Uint8Array): unknown {
  const bytes = given.byteOffset % 4 === 0 ? given : given.slice();
  const [room] = new Uint32Array(bytes.buffer, bytes.byteOffset, 1);
  const start = 4 + room!;
  return JSON.parse(new TextDecoder().decode(bytes.subarray(4, start)), (_, part: unknown) => {
    if (!isPlace(part)) return part;
    return new KINDS[part.numbers](bytes.buffer as ArrayBuffer, bytes.byteOffset + start + part.at, part.length);
  });
}

const isPlace = (part: unknown): part is Place => typeof part === 'object' && part !== null && 'numbers' in part;
