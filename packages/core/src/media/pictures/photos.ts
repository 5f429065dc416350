/**
 * Which pictures are photos: nothing shines through them, and their format gave up details for a small file. Without
 * loss they would take ten times the room, so who writes them anew makes JPEGs of them.
 */
import { boxOfType } from '../boxes.ts';
import { type PartReading, readFromBytes } from '../part-readings.ts';
import type { EncodedPicture } from './metadata.ts';
import { webpChunks } from './headers/webp.ts';

/** Drawings, screenshots and whatever is transparent are none. */
export function isPhoto({ bytes, mime }: EncodedPicture): boolean {
  if (mime === 'image/webp') return isOpaqueWebp(bytes);
  if (mime === 'image/avif') return readFromBytes(isOpaqueAvif(bytes.length), bytes);
  return mime === 'image/jpeg';
}

/** Pictures without loss and those that move are kept in other chunks. */
function isOpaqueWebp(webp: Uint8Array): boolean {
  const chunks = readFromBytes(
    webpChunks(webp.length, () => false),
    webp,
  );
  const types = new Set(chunks.map(({ type }) => type));
  return types.has('VP8 ') && !types.has('ALPH');
}

/** How transparent a picture is stands in a second one, of whose kind a property tells. */
function* isOpaqueAvif(fileSize: number): PartReading<boolean> {
  const meta = yield* boxOfType('meta', 0, fileSize);
  const properties = meta && (yield* boxOfType('iprp', meta.body + 4, meta.end)); // behind its version and flags
  const kept = properties && (yield* boxOfType('ipco', properties.body, properties.end));
  return kept !== undefined && !(yield* boxOfType('auxC', kept.body, kept.end));
}
