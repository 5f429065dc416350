/*
 * Checks that `keyingRefusal` foretells what `animationEditRefusal` says once the same keyframe
 * has really been applied to a plan, and that a keyed opacity outlasts an exit. Slides are spelled
 * as strings, one letter for each step, and both tests key the opacity of the same box at time 1.
 * The first compares the two answers for each spelling; the second samples the keyed slide step by
 * step.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import type { PresentationStep } from '@velmora/core/animation/records';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { animationEditRefusal } from '@velmora/core/edits/animation-checks';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { applyToPlan } from '../../apply-to-plan.ts';
import { madePlan, SLIDE_ID } from '../../made-slide.ts';
import { slideOfPlan } from '../seen-slide.ts';
import { keyingRefusal } from './keying-check.ts';
import { playingSlide } from './recorded-edits.ts';

const box = { id: 'box', type: 'shape', shapeType: 'rectangle', frame: { x: 0, y: 0, width: 100, height: 50 } };
const target = { objectId: 'box', parameter: 'opacity' };

/** A step for each letter: the box enters, leaves, or nothing plays. */
function slideOf(letters: string): ResolvedSlide {
  // Letters other than `e` and `-` make an exit. Ids count from zero, so `e-xe` gives `step-0` to
  // `step-3`. Effects last as long as the step's minimum, which puts time 1 at their end.
  const steps = Array.from(letters, (letter, index): PresentationStep => {
    const effect = letter === 'e' ? ({ kind: 'enter' } as const) : ({ kind: 'exit' } as const);
    const effects = letter === '-' ? {} : { effects: [{ objectId: 'box', effect: 'fade', duration: 1, ...effect }] };
    return { id: `step-${index}`, minDuration: 1, curves: [], ...effects };
  });
  return playingSlide([box], steps);
}

const isRefusedByHost = (slide: ResolvedSlide, stepId: string): boolean => {
  const keyframes = { 'new-key': { target, time: 1, value: 0.5 } };
  const plan = applyToPlan(madePlan(slide), { type: 'updateStep', slideId: SLIDE_ID, stepId, keyframes });
  const animated = (each: ResolvedSlide) => ({ objects: each.objects, ...authoredAnimation(each) });
  return animationEditRefusal(animated(slide), animated(slideOfPlan(slide, plan))) !== undefined;
};

// Only the first row is refused: the box's first effect is an enter that is still to come. In
// `-xe` the first effect is an exit, so the box is there from the start, and in `ex-e` the gap
// between exit and return can be keyed.
test.each([
  ['-e', 0, true],
  ['e-', 1, false],
  ['e-xe', 1, false],
  ['ex-e', 2, false],
  ['-xe', 0, false],
  ['x-e', 1, false],
])('the opacity of an object that plays %s is keyed in step %i: refused %s', (letters, place, isRefused) => {
  const slide = slideOf(letters);
  const stepId = `step-${place}`;
  expect([
    keyingRefusal(slide, { kind: 'step', stepId }, target) !== undefined,
    isRefusedByHost(slide, stepId),
  ]).toEqual([isRefused, isRefused]);
});

test('an object comes back as it was keyed before it left', () => {
  const slide = slideOf('e-xe');
  const keyframes = { 'new-key': { target, time: 1, value: 0.5 } };
  const plan = applyToPlan(madePlan(slide), { type: 'updateStep', slideId: SLIDE_ID, stepId: 'step-1', keyframes });
  const keyed = slideOfPlan(slide, plan);
  const opacities = keyed.steps.map(({ id }) =>
    heldSample(keyed, { stepId: id, time: 1 }, { size: { width: 1920, height: 1080 } }).value(target),
  );
  // The box has entered at 1, is keyed to 0.5, is gone at 0, and its second enter ends at 0.5
  // instead of 1.
  expect(opacities).toEqual([1, 0.5, 0, 0.5]);
});
