/*
 * Checks that the resting state after a step comes from the latest motion begun by then.
 */
import { expect, test } from 'vitest';
import { type Scene3dMovieManifest, stateAtStep } from './manifest.ts';

/** Of three steps, only the second moves the layer. */
const manifest = (stepMotions: Scene3dMovieManifest['stepMotions']) =>
  ({
    motions: [
      { from: 0, to: 1 },
      { from: 1, to: 2 },
    ],
    stepMotions,
  }) as unknown as Scene3dMovieManifest;

test('a step that moves nothing leaves the layer in the state before', () => {
  const first = manifest([0, null, 1, null]);
  expect([0, 1, 2, 3].map((step) => stateAtStep(first, step))).toEqual([1, 1, 2, 2]);
  // With no motion up to step 0, the lookup falls back to state 0.
  expect(stateAtStep(manifest([null, 0, 1, null]), 0)).toBe(0);
});
