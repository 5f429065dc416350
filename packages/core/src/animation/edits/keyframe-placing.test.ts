/*
 * Holds keyframe placing to its main promise: in `keep` mode, a keyframe put into a running move
 * leaves what plays as it was. The playback tests sample the uncut step for the value at the cut,
 * pass that value through `mergeKeyframesAt`, write the result with `applyStepUpdate`, and sample
 * both steps at the same moments. The others look directly at the fitted changes, at the curve
 * found for an axis, or at the times keyframes get at the end of a step.
 */
import { expect, test } from 'vitest';
import type { Easing } from '../../objects/motion-defaults.ts';
import type { AnimationValue, PresentationStep } from '../records.ts';
import { samplePresentationAnimationCurve } from '../values/curve-sampling.ts';
import { sampleSlide } from '../sampling/sample-slide.ts';
import { keyTimeInStep, mergeKeyframesAt } from './keyframe-placing.ts';
import { hasKeyframeAt, joinedCurveOfAxis, stepCurve } from './step-edit-form.ts';
import { applyStepUpdate } from './step-update.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
const shape = { id: 'a', type: 'shape', shapeType: 'star', frame } as const;
const x = { objectId: 'a', parameter: 'frame.x' };

/**
 * The move starts at 0.5, not at 0, so its progress is (time - 0.5) / 1.5: a cut at 1.25 falls
 * exactly halfway.
 */
function moving(parameter: string, to: AnimationValue, interpolation: Easing): PresentationStep {
  const keyframes = [{ id: 'end', start: 0.5, time: 2, value: to, interpolation }];
  return { id: 'step', minDuration: 2, curves: [{ target: { objectId: 'a', parameter }, keyframes }] };
}

test.each([
  ['frame.x', 0, 300, 'ease-in-out'],
  ['frame.x', 0, 300, 'linear'],
  ['frame.position', { x: 0, y: 0 }, { x: 50, y: 80 }, 'ease-out'],
  ['color', '#000000', '#ff0000', 'ease-in'],
] as const)(
  'a keyframe of %s at the value that its move has there changes nothing that plays',
  (parameter, from, to, easing) => {
    const target = { objectId: 'a', parameter };
    const step = moving(parameter, to, easing);
    const valueAt = ({ curves }: PresentationStep, time: number) =>
      samplePresentationAnimationCurve(stepCurve({ curves }, target)!, from, time);
    // The value has to come from the uncut step, because `keep` takes it as lying on the move
    // already. Numbers and points can get a split easing; a colour isn't measured, so its keyframe
    // keeps the whole easing and is marked as interrupted.
    const added = { new: { target, time: 1.25, value: valueAt(step, 1.25)! } };
    const keyframes = mergeKeyframesAt(step, added, 1.25, { mode: 'keep' });
    const after = applyStepUpdate(step, { keyframes }, { objects: [shape] });
    expect(hasKeyframeAt(after, target, 1.25)).toBe(true);
    // Covers the rest before the start, both sides of the cut, the cut itself and the end.
    for (const time of [0.25, 0.6, 0.9, 1.2, 1.25, 1.5, 1.9, 2]) {
      const [is, was] = [after, step].map((each) => valueAt(each, time));
      if (typeof was === 'number') expect(is).toBeCloseTo(was, 3);
      else if (typeof was === 'string') expect(near(is as string, was)).toBe(true);
      else expect(rounded(is)).toEqual(rounded(was));
    }
  },
);

const rounded = (value: unknown) =>
  JSON.stringify(value, (_, each) => (typeof each === 'number' ? each.toFixed(2) : each));
/**
 * Compares the red channel alone, the only one in which the two colours of the table differ, and
 * allows 3 steps of 255.
 */
const near = (one: string, other: string) =>
  Math.abs(Number.parseInt(one.slice(1, 3), 16) - Number.parseInt(other.slice(1, 3), 16)) <= 3;

test('a move too steep to be cut goes on behind a new keyframe and does not start over', () => {
  const step = moving('frame.x', 1000, { type: 'cubic-bezier', x1: 0.83, y1: 0, x2: 0.17, y2: 1 });
  const valueAt = (curves: PresentationStep['curves'], time: number) =>
    samplePresentationAnimationCurve(stepCurve({ curves }, x)!, 0, time) as number;
  const added = { new: { target: x, time: 1.15, value: valueAt(step.curves, 1.15) } };
  const keyframes = mergeKeyframesAt(step, added, 1.15, { mode: 'keep' });
  const after = applyStepUpdate(step, { keyframes }, { objects: [shape] });
  // The cut at 1.15 is 0.65 / 1.5, about 0.43 of the move. The part behind it may be a nearest
  // fit, so 25 of 1000 is allowed, on both sides of the cut.
  for (const time of [0.8, 1.1, 1.2, 1.3, 1.4, 1.6, 1.9]) {
    expect(Math.abs(valueAt(after.curves, time) - valueAt(step.curves, time))).toBeLessThan(25);
  }
});

test('a bounce is interrupted, and other new keyframes move as their object does', () => {
  const step = moving('frame.x', 300, 'bounce');
  const added = {
    new: { target: x, time: 1, value: 20 },
    other: { target: { ...x, parameter: 'opacity' }, time: 1, value: 1 },
  };
  // `new` lies inside the move and keeps its start, with the old end recorded as interrupted.
  // `other` has no curve of its own, so it takes the easing of the nearest keyframe of the same
  // object.
  expect(mergeKeyframesAt(step, added, 1, { mode: 'keep' })).toMatchObject({
    new: { start: 0.5, interpolation: 'bounce', interrupted: { value: 300, end: 2 } },
    other: { interpolation: 'bounce' },
  });
  // Object `b` has no curves in the step, so there is no easing to borrow and the default applies.
  const alone = { new: { target: { objectId: 'b', parameter: 'opacity' }, time: 1, value: 1 } };
  expect(mergeKeyframesAt(step, alone, 1)).toMatchObject({ new: { interpolation: 'ease-in-out' } });
});

test('the axis of a point that moves as a whole is found in the curve of the point', () => {
  const point = { ...x, parameter: 'frame.position' };
  expect(joinedCurveOfAxis(moving('frame.position', { x: 1, y: 2 }, 'linear'), x)).toEqual({
    target: point,
    axis: 'x',
  });
  expect(joinedCurveOfAxis(moving('frame.x', 1, 'linear'), x)).toEqual({ target: x });
});

test('at the end of a step the copies that follow later get their keyframes earlier', () => {
  const repeater = { copies: 3, position: { x: 10, y: 0 }, stagger: 0.1, staggerRandomness: 0 };
  const objects = [
    { ...shape, repeater },
    { ...shape, id: 'b' },
  ] as never;
  const steps = [{ id: 'step', minDuration: 1, curves: [{ target: x, keyframes: [{ id: 'k', time: 1, value: 5 }] }] }];
  // Without a time the playhead is clamped to the end of the step, the one place where copy delays
  // count.
  const { scope, keyTime } = keyTimeInStep({ objects, steps }, 'step')!;
  const delay = scope.time - keyTime(x);
  expect(delay).toBeGreaterThan(0);
  expect(keyTime({ ...x, objectId: 'b' })).toBe(scope.time);
  // Before the end, the delay of the copies is left out and the keyframe stands at the playhead.
  expect(keyTimeInStep({ objects, steps }, 'step', 0.5)!.keyTime(x)).toBe(0.5);
});

test.each(['overshoot', 'anticipate'] as const)(
  'a keyframe in a bent move keeps its way also where “%s” leaves the path',
  (interpolation) => {
    const target = { objectId: 'a', parameter: 'frame.position' };
    const path = { geometry: 'M0 0 C0.2 -0.6 0.8 -0.6 1 0' };
    // No `start` is given, so the move fills the step from 0 to 2 and the cuts below fall at 0.15,
    // 0.5 and 0.85 of it.
    const end = { target, time: 2, value: { x: 500, y: 100 }, interpolation, path };
    const empty: PresentationStep = { id: 'step', minDuration: 2, curves: [] };
    const step = applyStepUpdate(empty, { keyframes: { end } }, { objects: [shape] });
    const placeAt = (each: PresentationStep, time: number) => {
      const { objects } = sampleSlide(
        { objects: [shape] },
        { steps: [each] },
        { stepId: 'step', time },
        { context: {} },
      );
      return (objects[0] as typeof shape).frame;
    };
    for (const cut of [0.3, 1, 1.7]) {
      const { x: across, y } = placeAt(step, cut);
      const added = { new: { target, time: cut, value: { x: across, y } } };
      const keyframes = mergeKeyframesAt(step, added, cut, { mode: 'keep' });
      const after = applyStepUpdate(step, { keyframes }, { objects: [shape] });
      for (const time of [0.1, 0.25, 0.6, 0.9, 1.3, 1.5, 1.8, 1.95]) {
        const [is, was] = [placeAt(after, time), placeAt(step, time)];
        // Distance is measured in the plane, so a slip along the path counts as much as one off
        // it; the message names the cut and the moment that failed.
        expect(Math.hypot(is.x - was.x, is.y - was.y), `${cut} ${time}`).toBeLessThan(1);
      }
    }
  },
);
