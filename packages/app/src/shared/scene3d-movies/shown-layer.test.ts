import type { SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { expect, it } from 'vitest';
import type { ShowState } from '../show/show-state.ts';
import type { LayerMotion, Scene3dMovieManifest } from './manifest.ts';
import { shownLayer } from './shown-layer.ts';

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
