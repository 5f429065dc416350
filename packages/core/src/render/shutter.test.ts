/*
 * Checks when a frame is exposed, first as plain times on a slide's clock, then as moments within
 * clicks. The numbers rest on `MOVIE` and `blur`: at 10 frames a second, a shutter of 2 frames is
 * open for 0.2 seconds, which four samples split into parts of 0.05.
 */
import { expect, test } from 'vitest';
import type { AnimationMoment, PresentationStep } from '../animation/records.ts';
import { NO_ACTIONS } from '../animation/steps/action-lengths.ts';
import type { MotionBlur } from '../objects/records/property-values.ts';
import { shutterMoments, shutterSampleTimes } from './shutter.ts';

const MOVIE = { frameRate: 10 };

function blur(shutterPosition: MotionBlur['shutterPosition'] = 'center', samples = 4): MotionBlur {
  return { shutter: 2, shutterPosition, samples };
}

// Samples lie in the middle of their parts: centred on 5, the shutter opens at 4.9, so the first
// one is at 4.925.
test.each([
  ['start', [5.025, 5.075, 5.125, 5.175]],
  ['center', [4.925, 4.975, 5.025, 5.075]],
  ['end', [4.825, 4.875, 4.925, 4.975]],
] as const)('a frame that falls on the %s of the open shutter', (position, times) => {
  expect(shutterSampleTimes(5, MOVIE, blur(position), { from: 0, to: 9 })).toEqual(times);
});

test('nothing is exposed before the slide begins, and one sample alone is no blur', () => {
  const slide = { from: 0, to: 9 };
  // Of the span from -0.1 to 0.1 only the half from 0 on is left, and two samples share it. With
  // `end`, nothing is left, so the frame's own time is returned.
  expect(shutterSampleTimes(0, MOVIE, blur('center', 2), slide)).toEqual([0.025, 0.075]);
  expect(shutterSampleTimes(0, MOVIE, blur('end'), slide)).toEqual([0]);
  expect(shutterSampleTimes(5, MOVIE, blur('center', 1), slide)).toEqual([5]);
});

const steps = ['first', 'second'].map((id): PresentationStep => ({ id, minDuration: 1, curves: [] }));
const scene = { animation: { steps }, objects: [], actions: NO_ACTIONS };

test('the shutter of a click’s first frame reaches back into the wait of the click before', () => {
  // The first click lasts 1 second and waits 0.05, so it starts at -1.05. The sample at -0.175 is
  // thus 0.875 into it, and the one at -0.025 is 1.025 in: its end plus 0.025 of waiting.
  const moment: AnimationMoment = { stepId: 'second', time: 0, waited: { first: 0.05 }, running: true };
  const times = shutterMoments(scene, moment, MOVIE, blur('end'));
  expect(times).toEqual([
    { at: -0.175, moment: { stepId: 'first', time: 0.875, running: true } },
    { at: -0.125, moment: { stepId: 'first', time: 0.925, running: true } },
    { at: -0.075, moment: { stepId: 'first', time: 0.975, running: true } },
    { at: -0.025, moment: { stepId: 'first', time: 1, waited: { first: 0.025 }, running: true } },
  ]);
  expect(shutterMoments(scene, { stepId: null, time: 0 }, MOVIE, blur())).toEqual([]);
});
