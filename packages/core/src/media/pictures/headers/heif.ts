/**
 * HEIF, the container of AVIF and HEIC: boxes within boxes. The file lists its pictures and, apart from them, a row
 * of properties; a third list tells which properties belong to which picture. One picture is the file's own.
 */
import { type Box, boxAt, boxOfType } from '../../boxes.ts';
import { viewOf } from '../../bytes.ts';
import { part, type PartReading } from '../../part-readings.ts';
import type { PictureFacts } from '../types.ts';

/** By how it is mirrored, then by its quarter turns to the left. Turning comes first. */
const ORIENTATIONS = {
  none: [1, 8, 3, 6],
  upsideDown: [4, 5, 2, 7],
  leftToRight: [2, 7, 4, 5],
} as const;

/** Lists of properties are short, whatever their box claims. */
const LONGEST_LIST = 1 << 24;

export function* heifFacts(fileSize: number): PartReading<PictureFacts | undefined> {
  const meta = yield* boxOfType('meta', 0, fileSize);
  if (!meta || meta.end - meta.body < 4) return undefined;
  const inMeta = meta.body + 4; // its version and flags
  const primary = yield* boxOfType('pitm', inMeta, meta.end);
  const properties = yield* boxOfType('iprp', inMeta, meta.end);
  if (!primary || !properties) return undefined;
  const kept = yield* boxOfType('ipco', properties.body, properties.end);
  const belongings = yield* boxOfType('ipma', properties.body, properties.end);
  if (!kept || !belongings || belongings.end - belongings.body > LONGEST_LIST) return undefined;

  const named = yield* part(primary.body, 8);
  const wide = (named[0] ?? 0) > 0;
  if (named.length < (wide ? 8 : 6)) return undefined;
  const item = wide ? viewOf(named).getUint32(4) : viewOf(named).getUint16(4);
  const indices = readIpmaBox(yield* part(belongings.body, belongings.end - belongings.body), item);
  return indices && (yield* factsFrom(kept, new Set(indices)));
}

function* factsFrom(kept: Box, indices: ReadonlySet<number>): PartReading<PictureFacts | undefined> {
  let width = 0;
  let height = 0;
  let turns = 0;
  let mirror: keyof typeof ORIENTATIONS = 'none';
  const last = Math.max(...indices);
  let at = kept.body;
  for (let index = 1; index <= last; index++) {
    const box = yield* boxAt(at, kept.end);
    if (!box) return undefined;
    at = box.end;
    if (!indices.has(index)) continue;

    const body = yield* part(box.body, Math.min(12, box.end - box.body));
    if (box.type === 'ispe' && body.length === 12) {
      width = viewOf(body).getUint32(4);
      height = viewOf(body).getUint32(8);
    } else if (box.type === 'irot' && body.length > 0) {
      turns = body[0]! & 3;
    } else if (box.type === 'imir' && body.length > 0) {
      mirror = body[0]! & 1 ? 'leftToRight' : 'upsideDown';
    }
  }
  if (width === 0 || height === 0) return undefined;
  return { width, height, orientation: ORIENTATIONS[mirror][turns]! };
}

/** The numbers, from 1, of the properties that belong to the item; nothing when the list is broken or lacks it. */
function readIpmaBox(body: Uint8Array, item: number): number[] | undefined {
  if (body.length < 8) return undefined;
  const view = viewOf(body);
  const idLength = body[0] === 0 ? 2 : 4;
  const indexLength = body[3]! & 1 ? 2 : 1;
  const count = view.getUint32(4);
  let at = 8;
  for (let entry = 0; entry < count; entry++) {
    if (at + idLength + 1 > body.length) return undefined;
    const id = idLength === 2 ? view.getUint16(at) : view.getUint32(at);
    const indices = body[at + idLength]!;
    at += idLength + 1;
    const end = at + indices * indexLength;
    if (end > body.length) return undefined;
    if (id === item) {
      // The top bit says that a reader must know the property.
      return Array.from({ length: indices }, (_, index) =>
        indexLength === 2 ? view.getUint16(at + index * 2) & 0x7fff : view.getUint8(at + index) & 0x7f,
      );
    }
    at = end;
  }
  return undefined;
}
