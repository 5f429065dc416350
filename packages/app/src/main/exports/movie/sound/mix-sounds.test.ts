/*
 * Mixes one sound at a time into a three-second movie with the real ffmpeg and checks how loud it
 * is at chosen moments. The input's level equals its own time in seconds, so a level read from the
 * mix shows which moment of the file was playing there. Each case changes a few fields of a plain
 * default sound.
 */
import { execFileSync } from 'node:child_process';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { findMediaTools } from '../../../media-tools/run-tool.ts';
import { mixedSound } from './mix-sounds.ts';
import type { MovieSound } from './movie-sounds.ts';

const RATE = 48_000;
let folder: string;
let ramp: string;

/** A second that rises from 0 to 1: each sample tells when it is of. */
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'velmora-sounds-'));
  ramp = join(folder, 'ramp.wav');
  const source = ['-f', 'lavfi', '-i', `aevalsrc=t|t:s=${RATE}:d=1`, '-c:a', 'pcm_f32le'];
  execFileSync(findMediaTools()!.ffmpeg, ['-v', 'error', ...source, ramp]);
});
afterAll(() => rm(folder, { recursive: true }));

async function mixed(changes: Partial<MovieSound>): Promise<(seconds: number) => number> {
  const sound: MovieSound = {
    parts: [{ path: ramp, start: 0, length: 1 }],
    loop: false,
    fadeIn: 0,
    fadeOut: 0,
    intervals: [{ start: 0, end: 3 }],
    volumes: [{ at: 0, volume: 1 }],
    source: 'ramp',
    ...changes,
  };
  const blocks: Float32Array[] = [];
  const { ffmpeg } = findMediaTools()!;
  for await (const block of mixedSound(ffmpeg, [sound], 3, new AbortController().signal)) blocks.push(block);
  const samples = blocks.flatMap((block) => [...block]);
  // The mix fills the whole movie, with silence where nothing plays: 3 × 48,000 × 2 = 288,000
  // values.
  expect(samples).toHaveLength(3 * RATE * 2);
  // Looks at the left side only, and rounds to thousandths because 32-bit samples don't hold such
  // decimals exactly.
  return (seconds) => Math.round(samples[Math.round(seconds * RATE) * 2]! * 1000) / 1000;
}

// Levels are keyed by movie seconds. After the break, 0.25 s have been played, so second 2 gives
// 0.25 and second 2.8 would need 1.05 s of a one-second file: silence.
it.each<[string, Partial<MovieSound>, Readonly<Record<number, number>>]>([
  ['plays once', {}, { 0.25: 0.25, 0.9: 0.9, 1.1: 0 }],
  ['plays again and again', { loop: true }, { 0.25: 0.25, 1.25: 0.25, 2.9: 0.9 }],
  [
    'goes on after a break',
    {
      intervals: [
        { start: 0.5, end: 0.75 },
        { start: 2, end: 3 },
      ],
    },
    { 0.4: 0, 0.6: 0.1, 1: 0, 2: 0.25, 2.5: 0.75, 2.8: 0 },
  ],
  ['plays a part', { parts: [{ path: '', start: 0.5, length: 0.25 }], loop: true }, { 0.1: 0.6, 0.3: 0.55 }],
  [
    'changes its volume',
    {
      volumes: [
        { at: 0, volume: 1 },
        { at: 0.5, volume: 0.5 },
      ],
    },
    { 0.4: 0.4, 0.6: 0.3 },
  ],
  ['fades', { fadeIn: 0.5, fadeOut: 0.5 }, { 0.25: 0.125, 0.5: 0.5, 0.75: 0.375 }],
])('a sound %s', async (_, changes, levels) => {
  // The table is built before beforeAll has set the ramp's path, so the path is filled in here.
  const parts = changes.parts?.map((part) => ({ ...part, path: ramp }));
  const at = await mixed({ ...changes, ...(parts && { parts }) });
  for (const [seconds, level] of Object.entries(levels))
    expect([seconds, at(Number(seconds))]).toEqual([seconds, level]);
});
