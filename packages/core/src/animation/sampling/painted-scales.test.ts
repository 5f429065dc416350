/*
 * Samples small slides with one scaled group and checks what is handed over for painting. While
 * the group moves, its entry in the painted list has the largest scale and the current pose, and
 * its member stays the plain record. Once it rests, or when it can't be carried, the painted list
 * is the very list of sampled objects, which the tests check by identity.
 */
import { expect, it } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { Easing } from '../../objects/motion-defaults.ts';
import { sampleSlide } from './sample-slide.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const group = { id: 'group', type: 'group' } as ObjectRecord;
const member = { id: 'member', type: 'shape', shapeType: 'rectangle', frame, parent: 'group' } as ObjectRecord;
const line = {
  id: 'line',
  type: 'line',
  parent: 'group',
  start: { x: 0, y: 0 },
  end: { object: 'outside', side: 'auto' },
} as ObjectRecord;

/**
 * One keyframe at second 1, so the value runs there from the object's own, which is 1 for a scale
 * that isn't set.
 */
function scaling(objectId: string, parameter: string, value: number, interpolation?: Easing) {
  const keyframes = [{ id: 'a', time: 1, value, ...(interpolation && { interpolation }) }];
  return { target: { objectId, parameter }, keyframes };
}

it('paints a group as large as it gets, however an easing swings over', () => {
  const steps = [{ id: 'a', minDuration: 0, curves: [scaling('group', 'scale', 2, 'anticipate-overshoot')] }];
  const { painted } = sampleSlide({ objects: [group, member] }, { steps }, { stepId: 'a', time: 0.5 }, { context: {} });
  // The largest scale covers the whole motion, not just the sampled time, and so exceeds the
  // keyframe's 2.
  expect((painted[0] as unknown as { carried: { largest: number } }).carried.largest).toBeGreaterThan(2.1);
});

it('carries a group while it moves, unless a line ties it to something outside', () => {
  const steps = [
    { id: 'a', minDuration: 2, curves: [scaling('group', 'scale', 2)] },
    { id: 'b', minDuration: 0, curves: [] },
  ];
  const sampled = (objects: readonly ObjectRecord[], stepId: string, time: number) =>
    sampleSlide({ objects }, { steps }, { stepId, time }, { context: {} });

  const moving = sampled([group, member], 'a', 0.5);
  // Halfway from 1 to 2 is 1.5, which the sampled member takes on from its group.
  expect(moving.objects[1]).toMatchObject({ scale: { x: 1.5, y: 1.5 } });
  expect(moving.painted).toMatchObject([{ carried: { largest: 2, pose: { k: 1.5 } } }, { frame }]);
  expect(moving.painted[1]).toBe(member);
  // The step lasts 2 seconds, but the group is at rest from second 1, when its curve ends.
  for (const [id, time] of [['a', 1] as const, ['b', 0] as const]) {
    const resting = sampled([group, member], id, time);
    expect(resting.painted).toBe(resting.objects);
  }
  const outside = { ...member, id: 'outside', parent: undefined } as unknown as ObjectRecord;
  const tied = sampled([group, member, line, outside], 'a', 0.5);
  expect(tied.painted).toBe(tied.objects);
});
