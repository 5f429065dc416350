/*
 * Checks that the box shown during an edit is the one that the finished edit leads to. The same
 * animation is sampled on the group before and after the edit; `editedGroupFrame` gets only the
 * former with the new frame, and must arrive at the box of the latter.
 */
import { expect, test } from 'vitest';
import { sampleSlide } from '../animation/sampling/sample-slide.ts';
import { groupFrame, resolveCanvasObjects } from '../objects/geometry/canvas-objects.ts';
import type { GroupObject, ObjectRecord } from '../objects/records/object-record.ts';
import { editedGroupFrame } from './edited-group.ts';

const group = { id: 'card', type: 'group' } as GroupObject;

/** A group of two boxes that is so many times as large. */
function card(x: number, size: number): ObjectRecord[] {
  // Offsets grow with the size: in `card(400, 2)` the right box starts at 400 + 200 * 2 = 800 and
  // is 200 wide, so the group spans 400 to 1000.
  const box = (id: string, at: number) => {
    const frame = { x: x + at * size, y: 100, width: 100 * size, height: 80 * size };
    return { id, type: 'shape', shapeType: 'rectangle', parent: 'card', frame } as ObjectRecord;
  };
  return [group, box('left', 0), box('right', 200)];
}

const animation = {
  steps: [
    {
      id: 'go',
      minDuration: 1,
      curves: Object.entries({ 'translation.x': 300, rotation: 30, scale: 0.5 }).map(([parameter, value]) => ({
        target: { objectId: 'card', parameter },
        keyframes: [{ id: parameter, time: 1, value }],
      })),
    },
  ],
};

test.each([0, 0.5, 1])('an edit is shown where it will stand, %s s into the step', (time) => {
  const sampleOf = (objects: readonly ObjectRecord[]) =>
    sampleSlide({ objects }, animation, { stepId: 'go', time }, { context: {} as never });
  const [before, after] = [card(100, 1), card(400, 2)];
  const frame = groupFrame(resolveCanvasObjects(after), 'card')!;
  const shown = editedGroupFrame(before, group, { frame }, sampleOf(before));
  const { objects } = sampleOf(after);
  const expected = groupFrame(resolveCanvasObjects(objects), 'card')!;
  for (const side of ['x', 'y', 'width', 'height'] as const) expect(shown.frame[side]).toBeCloseTo(expected[side], 3);
  // The group has no rotation of its own, so the animation's share is all there is: 15 degrees at
  // half a second.
  expect(shown.rotation).toBeCloseTo(30 * time);
});

// With no sample and no group around this one, frame and rotation come back unchanged.
test('at rest the edited place is the one that was given', () => {
  const frame = { x: 1, y: 2, width: 3, height: 4 };
  expect(editedGroupFrame(card(100, 1), group, { frame, rotation: 5 })).toEqual({ frame, rotation: 5 });
});
