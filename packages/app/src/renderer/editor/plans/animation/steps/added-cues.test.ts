/*
 * Checks the operations that add clips and play steps or take play steps away, on a slide where
 * step b does nothing but start the film.
 */
import { actionLengthsRecord } from '@velmora/core/animation/steps/action-lengths';
import { expect, test } from 'vitest';
import { addedClip, playStepOperation, withoutPlaySteps } from './added-cues.ts';

const slide = {
  id: 's',
  stepDuration: 0.6,
  steps: [
    { id: 'a', minDuration: 1, curves: [] },
    {
      id: 'b',
      minDuration: 1,
      curves: [],
      cues: [{ id: 'cue', time: 0, cue: { type: 'play', object: 'film' } as const }],
    },
  ],
};
const actions = actionLengthsRecord({ robot: { Wave: 2 } });
const wave = { objectId: 'robot', action: 'Wave', cueId: 'clip-1' };

test('a clip lengthens the step that plays it', () => {
  // The clip starts at 0.5 and runs for 2 seconds, so the step's minimum of 1 grows to 2.5.
  expect(addedClip(slide, wave, { stepId: 'a', time: 0.5 }, actions)).toMatchObject({
    type: 'updateStep',
    minDuration: 2.5,
    cues: { 'clip-1': { time: 0.5, cue: { type: 'clip', object: 'robot', action: 'Wave' } } },
  });
  // A new step begins with the slide's 0.6 and is stretched to the clip's 2 seconds; one step
  // before it makes a its predecessor.
  expect(addedClip(slide, wave, { behind: 1 }, actions)).toMatchObject({
    steps: [{ minDuration: 2, cues: [{ id: 'clip-1', time: 0 }] }],
    afterStepId: 'a',
  });
  expect(addedClip(slide, wave, { stepId: 'gone', time: 0 }, actions)).toBeNull();
});

test('a step that only starts a video goes when that starts by itself', () => {
  // It starts the film too, but its effect keeps it from being deleted along with b.
  const fading = { ...slide.steps[1]!, id: 'c', effects: [{ objectId: 'title' }] };
  const fuller = { ...slide, steps: [...slide.steps, fading] } as never;
  expect(withoutPlaySteps(fuller, ['film'])).toEqual({ type: 'deleteSteps', slideId: 's', stepIds: ['b'] });
  expect(withoutPlaySteps(fuller, ['song'])).toBeNull();
});

test('only what no step starts gets one that does', () => {
  expect(playStepOperation(slide, 'film', 0)).toBeNull();
  // With no step before it, the new one has a null predecessor.
  expect(playStepOperation(slide, 'song', 0)).toMatchObject({ afterStepId: null, steps: [{ minDuration: 0.6 }] });
});
