/*
 * Checks the muxer by writing small films into a temporary folder, and the rewriting of parameter
 * sets on a record in memory. One film is read back with the library's own reader, so the
 * assertions see what really stands in the file. The refused films show how a failure inside the
 * queue comes out through `finish` and the callback.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { ALL_FORMATS, FilePathSource, Input } from 'mediabunny';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Mp4Packet, openMp4Muxer } from './mp4-file.ts';
import { readSequenceParameterSet, rewriteParameterSets, withOrderedPictures } from './parameter-sets.ts';

/** Of a film of 640 × 360: profile High, level 3. A 3 keeps zeros in it apart. */
const RECORD = Buffer.from(
  '0164001effe1001a6764001eacd940a02ff97011000003000100000300320f162d9601000668ebe3cb22c0fdf8f800',
  'hex',
);

let folder: string;
beforeEach(async () => void (folder = await mkdtemp(join(tmpdir(), 'velmora-mp4-'))));
afterEach(() => rm(folder, { recursive: true }));

/**
 * The data is one unit behind its length in four bytes, here 2. The duration is about one picture
 * at 30 a second, in microseconds.
 */
const packet = (timestamp: number, changes: Partial<Mp4Packet> = {}): Mp4Packet => ({
  data: Uint8Array.of(0, 0, 0, 2, 0x65, 0x80),
  type: 'key',
  timestamp,
  duration: 33_333,
  ...changes,
});
/**
 * The codec string ends in 0a, level 10, but the record has 1e, level 30, in its fourth byte, and
 * the record is what counts.
 */
const decoderConfig = { codec: 'avc1.64000a', codedWidth: 1920, codedHeight: 1080, description: RECORD };

it('writes the level that the pictures need, and says that they come in order', async () => {
  const path = join(folder, 'a.mp4');
  const muxer = await openMp4Muxer({ path, fps: 30, frames: 2 });
  muxer.add(packet(0, { decoderConfig }));
  muxer.add(packet(33_333));
  await muxer.room();
  await muxer.finish();
  const track = (await new Input({ source: new FilePathSource(path), formats: ALL_FORMATS }).getPrimaryVideoTrack())!;
  const config = (await track.getDecoderConfig())!;
  // Level 30 is told and 1920 × 1080 at 30 pictures a second needs 40, so the higher one is
  // written: 28 in hexadecimal.
  expect(config.codec).toBe('avc1.640028');
  const units: Uint8Array[] = [];
  rewriteParameterSets(new Uint8Array(config.description as ArrayBuffer), (unit) => (units.push(unit), unit));
  // Rewriting a set that has been rewritten already changes nothing, so equality proves that it
  // was done. It also proves that there is just one set.
  expect(units).toEqual([withOrderedPictures(units[0]!)]);
  expect(units[0]![3]).toBe(40);
});

it.each<[string, Mp4Packet[]]>([
  ['A packet of track 1, where the video holds 1', [packet(0, { track: 1 })]],
  ['comes after one at 5 µs', [packet(5, { decoderConfig }), packet(5), packet(4)]],
])('refuses: %s', async (words, packets) => {
  const failures: Error[] = [];
  const failed = (error: Error) => failures.push(error);
  const muxer = await openMp4Muxer({ path: join(folder, 'b.mp4'), fps: 30, frames: 3, failed });
  for (const each of packets) muxer.add(each);
  await expect(muxer.finish()).rejects.toThrow(words);
  // The first failure stops the muxer, so packets queued behind it are skipped and can't report
  // another.
  expect(failures).toHaveLength(1);
  // Both must settle after a failure too, or a writer that waits for room would hang.
  await muxer.room();
  await muxer.cancel();
});

it('reads parameter sets, and keeps what it does not change', () => {
  expect(rewriteParameterSets(RECORD, (unit) => unit)).toEqual(RECORD);
  rewriteParameterSets(RECORD, (unit) => {
    const { references, vui } = readSequenceParameterSet(unit);
    // Everything before the `vui` bit is copied as it was, so both values survive the rewriting.
    expect(readSequenceParameterSet(withOrderedPictures(unit))).toEqual({ references, vui });
    expect(() => readSequenceParameterSet(unit.subarray(0, 5))).toThrow('ended early');
    return unit;
  });
});
