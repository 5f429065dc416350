/*
 * Checks that an object's repeated copies count as part of it when it is aligned, resized or
 * flipped within a group. Each test builds a slide, applies the planned operation through
 * `drawnAfter`, and measures the result with `boundsWithCopies`. The expected bounds therefore
 * cover the whole row of copies and not just the object's own frame.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { expect, it } from 'vitest';
import { arrangePlan } from '../../../shared/plans/arrange.ts';
import { drawnObjects } from '../../../shared/plans/drawn-objects.ts';
import { flipOperation } from '../../../shared/plans/flip.ts';
import { boundsWithCopies } from '../../../shared/plans/object-bounds.ts';
import { resizeOperation } from '../../../shared/plans/resize-operation.ts';
import { drawnAfter, madeSlide, SLIDE_ID } from './made-slide.ts';

/**
 * Five in all, the first in the object's own place: with an 80 wide frame the row spans 80 + 4 ×
 * 100 = 480.
 */
const repeater = {
  copies: 5,
  position: { x: 100, y: 0 },
  rotation: 0,
  scale: 1,
  anchorPoint: { x: 0.5, y: 0.5 },
  stagger: 0,
  staggerRandomness: 0,
  endOpacity: 1,
  positionRandomness: 0,
  rotationRandomness: 0,
  scaleRandomness: 0,
  seed: 0,
};
/**
 * Changes are spread last, so `repeater: undefined` turns the repeating off.
 */
const star = (changes: object = {}) => {
  const frame = { x: 0, y: 0, width: 80, height: 80 };
  return { id: 'star', type: 'shape', shapeType: 'star', frame, repeater, ...changes };
};

it('counts copies to what is seen of an object, which lines up and grows as a whole', () => {
  const slide = madeSlide([star()]);
  const seenAfter = (operation: OperationRecord) => {
    const drawn = drawnAfter(slide, operation);
    return boundsWithCopies(drawn, drawn.get('star')!);
  };
  const arranged = { objects: slide.objects, size: { width: 1000, height: 500 }, generating: new Set<string>() };
  const { transforms } = arrangePlan('align-center', arranged, ['star'])!;
  // The whole row is centred: (1000 − 480) / 2 = 260.
  expect(seenAfter({ type: 'transformObjects', slideId: SLIDE_ID, transforms })).toMatchObject({ x: 260, width: 480 });

  const frame = { x: 0, y: 0, width: 160, height: 80 };
  const resized = resizeOperation(SLIDE_ID, drawnObjects(slide.objects), [{ objectId: 'star', frame, rotation: 0 }]);
  // Doubling the width doubles the step between copies as well: 160 + 4 × 200 = 960.
  expect(seenAfter(resized)).toEqual({ x: 0, y: 0, width: 960, height: 80 });
});

it('mirrors the copies in a group with it', () => {
  const slide = madeSlide([
    { id: 'group', type: 'group' },
    star({ parent: 'group' }),
    star({
      id: 'box',
      parent: 'group',
      shapeType: 'rectangle',
      repeater: undefined,
      frame: { x: 600, y: 0, width: 100, height: 80 },
    }),
  ]);
  const group = drawnObjects(slide.objects).get('group');
  const flipped = drawnAfter(slide, flipOperation(slide, ['group'], 'horizontal'));
  expect(flipped.get('group')).toEqual(group);
  // The group's content spans 0 to 700, so the row from 0 to 480 is mirrored to 220 to 700. The
  // group's own outline stays as it was.
  expect(boundsWithCopies(flipped, flipped.get('star')!)).toEqual({ x: 220, y: 0, width: 480, height: 80 });
});
