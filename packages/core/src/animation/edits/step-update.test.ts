/*
 * Runs small updates against one shared step and checks what each leaves behind: fields, loops,
 * curves and the identity of curves. Most go through applyStepUpdate; the last one calls
 * mergeKeyframeChanges directly, where untouched curves can be compared as objects.
 */
import { expect, test } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { PresentationStep } from '../records.ts';
import { applyStepUpdate, mergeKeyframeChanges, type StepUpdate } from './step-update.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
const objects: ObjectRecord[] = [{ id: 'a', type: 'shape', shapeType: 'star', frame }];
const target = { objectId: 'a', parameter: 'frame.x' };
const step: PresentationStep = {
  id: 'step',
  name: 'Arrive',
  minDuration: 2,
  loopStart: 1.5,
  curves: [
    {
      target,
      keyframes: [
        { id: 'one', time: 0, value: 0 },
        { id: 'two', time: 1, value: 50 },
      ],
      loop: { mode: 'repeat', loopKeyframe: 'one' },
    },
  ],
};
const update = (change: StepUpdate) => applyStepUpdate(step, change, { objects });

test('null takes a field away, and what isn’t named stays', () => {
  const { name: _, ...rest } = step;
  expect(update({ name: null })).toEqual(rest);
});

test('a loop goes on from where it started, and ends with the time to wait in', () => {
  // The step's loop starts at 1.5, which lies past the new length of 1, so it can't stay. The
  // curve's loop starts at time 0, where the new keyframe replaces the old one, so it is carried
  // over to the new id.
  const { curves, loopStart } = update({
    minDuration: 1,
    keyframes: { one: null, new: { target, time: 0, value: 5 } },
  });
  expect(curves[0]!.loop).toEqual({ mode: 'repeat', loopKeyframe: 'new' });
  expect(loopStart).toBeUndefined();
});

test('a point that moves as a whole takes the place of its axes', () => {
  const point = { objectId: 'a', parameter: 'frame.position' };
  // The step has a curve for frame.x alone. Once frame.position has a keyframe, that axis curve is
  // shadowed and goes.
  const { curves } = update({ keyframes: { new: { target: point, time: 1, value: { x: 1, y: 2 } } } });
  expect(curves.map((curve) => curve.target.parameter)).toEqual(['frame.position']);
});

test('curves that nothing changes stay the same', () => {
  const other = { objectId: 'a', parameter: 'opacity' };
  // An id that no curve holds may be set to null; it changes nothing.
  const merged = mergeKeyframeChanges(step.curves, { new: { target: other, time: 0, value: 1 }, gone: null });
  expect(merged[0]).toBe(step.curves[0]);
  expect(merged[1]).toEqual({ target: other, keyframes: [{ id: 'new', time: 0, value: 1 }] });
});
