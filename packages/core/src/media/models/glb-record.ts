/**
 * What this application remembers in a model's file of where the model comes from, such as the service that made it. The
 * record travels with the file, and everything else in it stays as it is.
 */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import { viewOf } from '../bytes.ts';
import { readFromBytes } from '../part-readings.ts';
import { type Glb, glbChunks, readGlb } from './glb.ts';
import { velmoraExtras } from './model-rig.ts';

export function glbRecord({ json }: Pick<Glb, 'json'>): PlainRecord {
  return velmoraExtras(json.asset ?? {});
}

const HEADER = 12;
const CHUNK_HEADER = 8;
const SPACE = 0x20;

/** The same model with the record. What it remembered before stays, except under the same keys. */
export function withGlbRecord(glb: Uint8Array, record: PlainRecord): Uint8Array {
  const { json } = readGlb(glb);
  const { json: chunk } = readFromBytes(glbChunks(glb.subarray(0, HEADER), glb.length), glb);
  const { extras, ...asset } = json.asset ?? {};
  const own = { ...velmoraExtras({ extras }), ...record };
  const marked = { ...json, asset: { ...asset, extras: { ...(extras as PlainRecord), velmora: own } } };
  const text = new TextEncoder().encode(JSON.stringify(marked));

  const rest = glb.subarray(chunk.start + chunk.length);
  const length = Math.ceil(text.length / 4) * 4;
  const written = new Uint8Array(HEADER + CHUNK_HEADER + length + rest.length).fill(SPACE);
  written.set(glb.subarray(0, HEADER + CHUNK_HEADER));
  viewOf(written).setUint32(8, written.length, true);
  viewOf(written).setUint32(HEADER, length, true);
  written.set(text, HEADER + CHUNK_HEADER);
  written.set(rest, HEADER + CHUNK_HEADER + length);
  return written;
}
