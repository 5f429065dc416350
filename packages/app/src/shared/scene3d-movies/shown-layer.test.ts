/*
 * Checks what a 3D layer shows at a moment of the slide's clock, and when the layers of two slides
 * pass over into one another. One small manifest and one schedule serve both tests, cast because
 * they carry only some of the fields. The table takes a layer by itself; the second test builds
 * two neighbouring slides from the same manifest.
 */
import type { SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { expect, it } from 'vitest';
import type { ShowState } from '../show/show-state.ts';
import type { LayerMotion, Scene3dMovieManifest } from './manifest.ts';
import { shownLayer, shownPassage } from './shown-layer.ts';

const motion = (index: number, changes: Partial<LayerMotion> = {}) =>
  ({ from: index, to: index + 1, seconds: 0, tail: { kind: 'still' }, ...changes }) as LayerMotion;

/** The second click has no part in the layer, and the third one loops. */
const manifest = {
  motions: [
    motion(0),
    motion(1, { seconds: 2, click: { at: 0, length: 1, tailLoops: false } }),
    motion(2, { seconds: 1, click: { at: 0, length: 1, tailLoops: true }, tail: { kind: 'loop', period: 3 } }),
  ],
  stepMotions: [0, 1, null, 2],
} as unknown as Scene3dMovieManifest;

const schedule = { steps: ['a', 'b', 'c'].map((id) => ({ id, duration: 1 })) } as unknown as SlideSchedule;

// With the second click at 6.25, the motion's beginning is found backwards: less the first step's
// duration of 1 and its wait of 0.25, that is 5, so 6.5 lies 1.5 seconds into the film.
it.each<[string, Partial<ShowState>, number, object]>([
  ['rests before the first click', { step: 0 }, 9, { state: 1 }],
  ['plays with its click', { step: 1, stepAt: 5 }, 5.5, { motion: 1, seconds: 0.5 }],
  ['waits for a click that a transition holds up', { step: 1, stepAt: 5 }, 4, { state: 1 }],
  ['goes on through the next click', { step: 2, stepAt: 6.25, waited: { a: 0.25 } }, 6.5, { motion: 1, seconds: 1.5 }],
  ['rests then', { step: 2, stepAt: 6, waited: {} }, 7.5, { state: 2 }],
  ['repeats', { step: 3, stepAt: 5 }, 10, { motion: 2, seconds: 5 }],
  ['stands at the end when the presenter comes back', { step: 1, stepAt: 4, shownAtEnd: true }, 5, { state: 2 }],
])('the layer %s', (_, state, seconds, shown) => {
  expect(shownLayer(manifest, schedule, state as ShowState, seconds)).toEqual(shown);
});

it('goes over to the next slide from its rest, and not from a motion that was cut short', () => {
  const video = { rendition: { fps: 60 } };
  const videos = { leaving: { key: 'exit' }, arriving: { key: 'entry' } };
  const transition = { slide: 'next', kind: 'scroll', leaving: 2, arriving: 0, seconds: 1, videos };
  const left = {
    ...manifest,
    motions: manifest.motions.map((each) => ({ ...each, video })),
    transitions: [transition],
  };
  const movies = [left, { ...manifest, slide: 'next' }] as unknown as readonly Scene3dMovieManifest[];
  const passage = (leftAt: number, step = 1) => {
    const state = { slide: 1, shownAt: 1, step: 1, stepAt: 0, leftAt } as ShowState;
    const shown = { state, left: { slide: 0, step, stepAt: 4 } as ShowState };
    // The time must lie before shownAt, here 0.5 before 1, or there is no passage.
    return shownPassage({ movies, schedule: [schedule, schedule] }, shown, 0.5);
  };
  expect(passage(7)).toEqual({
    kind: 'scroll',
    layers: [
      { passage: videos.leaving, seconds: 0.5, after: { state: 2 } },
      { passage: videos.arriving, seconds: 0.5, after: { motion: 1, seconds: 1 } },
    ],
  });
  // Begun at 4 and left at 5, the motion has played 1 of its 2 seconds, short of its last frame.
  expect(passage(5)).toBeUndefined();
  // The manifest holds this same object, so the change must come after the expectations that leave
  // from state 2.
  transition.leaving = 3;
  expect(passage(6, 3)?.layers[0]).toMatchObject({ after: { motion: 2, seconds: 2 }, wasMoving: true });
});
