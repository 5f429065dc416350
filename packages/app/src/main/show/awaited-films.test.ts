/*
 * Drives AwaitedFilms without filming anything: the tests ask for a moment of the show, look at
 * which keys were hurried, then hand in news as if films had been made. Every call of hurry is
 * recorded in order, so the last entry belongs to the latest ready.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { expect, test } from 'vitest';
import type { Scene3dMovieManifest } from '../../shared/scene3d-movies/manifest.ts';
import type { ShowState } from '../../shared/show/show-state.ts';
import { AwaitedFilms } from './awaited-films.ts';

/** Three rests; the click leads from the second to the third. */
const movies = {
  slide: 'space',
  states: ['first', 'before', 'after'].map((key) => ({ still: { kind: 'still', key } })),
  motions: [
    { from: 0, to: 1, seconds: 0, tail: { kind: 'still' } },
    { from: 1, to: 2, seconds: 2, tail: { kind: 'still' }, video: { kind: 'video', key: 'flight' } },
  ],
  stepMotions: [0, 1],
  transitions: [],
} as unknown as Scene3dMovieManifest;
const schedule: ShowSchedule = [
  { transitionDuration: 0, steps: [] },
  { transitionDuration: 0, steps: [{ id: 'fly', duration: 2 }] },
];

/**
 * Slide 0 has no manifest and so needs no film. A longestWait left out keeps the default of a
 * minute.
 */
function films(isRehearsal = false, longestWait?: number) {
  const hurried: (readonly string[])[] = [];
  const pieces = { manifests: [undefined, movies], news: [], hurry: (keys: readonly string[]) => hurried.push(keys) };
  const awaited = new AwaitedFilms(pieces, { schedule, isRehearsal, ...(longestWait && { longestWait }) });
  const ready = (state: Partial<ShowState>) =>
    awaited.ready({ state: { clock: { startedAt: 0 }, ...state } as ShowState }, 1000);
  return { awaited, ready, hurried };
}
const flying = { slide: 1, step: 1, stepAt: 1 };

test('a move waits for what it shows, and for nothing that will never be there', async () => {
  const { awaited, ready, hurried } = films();
  expect(ready({ slide: 0, step: 0 })).toBeUndefined();
  const coming = ready({ slide: 1, step: 0 });
  expect(hurried.at(-1)).toEqual(['before']);
  awaited.take([{ key: 'before', url: 'before.mp4' }]);
  await coming;
  const flight = ready(flying);
  expect(hurried.at(-1)).toEqual(['flight', 'after']);
  // One of two keys has come, so the promise stays open. The failed 'flight' then settles it, as
  // take looks at the key alone.
  awaited.take([{ key: 'after', url: 'after.mp4' }]);
  awaited.take([{ key: 'flight', failed: true }]);
  await flight;
  expect(ready(flying)).toBeUndefined();
});

test('nobody waits for ever, and who rehearses waits for no motion', async () => {
  // No news comes here; only the timer of 10 milliseconds ends the wait.
  await films(false, 10).ready(flying);
  const { ready, hurried } = films(true);
  // The promise may stay open, since hurry is called before ready returns. 'flight' is a video and
  // drops out; the still 'after' remains.
  void ready(flying);
  expect(hurried).toEqual([['after']]);
});
