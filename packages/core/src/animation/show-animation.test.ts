/*
 * These tests run slides of two-second steps through the show's timing and compare the clicks,
 * clip spans and slide flags that come out. Steps that wait for no click of their own merge into
 * the step before them, so cue times move onto the clock of the whole click. The last test samples
 * a pose before and after that merge, and both must agree.
 */
import { expect, test } from 'vitest';
import type { ResolvedSlide, SlideObject } from '../scene/resolution-types.ts';
import type { PresentationStep } from './records.ts';
import { heldSample } from './edits/held-samples.ts';
import { clipCueSpans, slideShowAnimation } from './show-animation.ts';
import { actionLengthsRecord } from './steps/action-lengths.ts';

const objects = [{ id: 'robot', type: 'model', position: { x: 0, y: 0, z: 0 } }] as SlideObject[];
const step = (id: string, more: Partial<PresentationStep> = {}): PresentationStep => {
  return { id, minDuration: 2, curves: [], ...more };
};
const walk = { id: 'walk', time: 0.5, cue: { type: 'clip', object: 'robot', action: 'Walk' } } as const;
/**
 * No object has this id, so the cue must be missing from the played step.
 */
const gone = { id: 'gone', time: 0, cue: { type: 'play', object: 'nobody' } } as const;

test('a click is one step that lasts as long as all of its steps', () => {
  const slide = {
    objects,
    steps: [step('one', { cues: [gone] }), step('two', { start: 'after-previous', cues: [walk] })],
  };
  // The second step starts at 2, so its cue at 0.5 comes at 2.5 and the click ends at 2 + 2 = 4.
  // The one-entry array also fails if the cue without an object stays.
  expect(slideShowAnimation(slide)).toMatchObject({ steps: [{ id: 'one', minDuration: 4, cues: [{ time: 2.5 }] }] });
  const actions = actionLengthsRecord({ robot: { Walk: 1 } });
  expect(clipCueSpans(slide, actions)).toEqual({ two: { walk: { start: 2.5, end: 3.5 } } });
  // Without a known length the clip lasts until its click ends, at 4 instead of 2.5 + 1.
  expect(clipCueSpans(slide)).toEqual({ two: { walk: { start: 2.5, end: 4 } } });
});

test('a slide can start and leave by itself', () => {
  const transition: ResolvedSlide['transition'] = { type: 'none', start: 'automatically', delay: 3 };
  expect(slideShowAnimation({ objects, steps: [step('one', { start: 'with-previous' })], transition })).toMatchObject({
    autoStart: true,
    automaticTransition: { delay: 3 },
  });
  // `toEqual` fails on extra keys with a defined value, so an empty slide must gain no flags.
  expect(slideShowAnimation({ objects, steps: [] })).toEqual({ steps: [] });
});

test('an object goes its whole way while another step of the click moves it along one axis', () => {
  const moves = (parameter: string, value: number | object) => ({
    curves: [{ target: { objectId: 'robot', parameter }, keyframes: [{ id: parameter, time: 2, value }] }],
  });
  const steps = [
    step('away', moves('position.xyz', { x: 200, y: 0, z: 0 })),
    step('up', { start: 'with-previous', ...moves('position.y', 100) }),
  ];
  const shown = slideShowAnimation({ objects, steps });
  // The merged click keeps the id of its first step, so `away` finds it in both lists. At 1 of 2
  // seconds x is half of 200, and y is half of 100 because the single axis wins over the y of
  // `position.xyz`.
  for (const played of [steps, shown.steps]) {
    const { parameterObjects } = heldSample({ objects, steps: played }, { stepId: 'away', time: 1 }, {});
    expect(parameterObjects).toMatchObject([{ position: { x: 100, y: 50, z: 0 } }]);
  }
});
