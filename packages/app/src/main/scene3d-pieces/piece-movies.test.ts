/*
 * Checks with real files in a temporary folder which films trimming removes once they exceed the
 * budget.
 */
import { mkdtemp, readdir, rm, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { ScenePieceMovies } from './piece-movies.ts';

test('films that nobody needs give way at once, others only when no show can play them any more', async () => {
  const root = await mkdtemp(join(tmpdir(), 'piece-movies-'));
  onTestFinished(() => rm(root, { recursive: true }));
  // Twenty bytes hold two of the ten-byte films below.
  const movies = new ScenePieceMovies(root, Promise.resolve('build'), 20);
  const hours = (count: number) => Date.now() / 1000 - count * 3600;
  for (const [key, age] of Object.entries({ shown: 3, replaced: 2, fresh: 1, forgotten: 48 })) {
    await writeFile(await movies.path(key), '0123456789');
    await utimes(await movies.path(key), hours(age), hours(age));
  }
  // Counted from the newest, fresh and replaced fit. The budget has no room for shown, but three
  // hours are too recent, so only forgotten goes.
  await movies.trim(['replaced']);
  expect((await readdir(await movies.folder)).toSorted()).toEqual(['fresh.mp4', 'replaced.mp4', 'shown.mp4']);
  // This makes shown the newest, which pushes replaced out of the budget.
  await movies.has('shown');
  await movies.trim(['replaced']);
  expect((await readdir(await movies.folder)).toSorted()).toEqual(['fresh.mp4', 'shown.mp4']);
});
