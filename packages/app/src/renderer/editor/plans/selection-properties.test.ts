/*
 * Checks how edits made to a selection, and numbers typed for single objects, become complete
 * changes. `selectionPropertyEdits` spreads a property over the selected objects, and
 * `typedTransforms` fills in what was not typed from the objects themselves. Both work on the same
 * slide and give null when an object is missing.
 */
import { describe, expect, it } from 'vitest';
import { madeSlide, SLIDE_ID } from './made-slide.ts';
import { selectionPropertyEdits } from './selection-properties.ts';
import { typedTransforms } from './typed-transforms.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
/**
 * Covers the cases that differ: members of a group with and without a `shapeType`, a locked
 * object, and models turned by angles or by a quaternion.
 */
const slide = madeSlide([
  { id: 'group', type: 'group' },
  { id: 'a', type: 'shape', shapeType: 'ellipse', frame, parent: 'group' },
  { id: 'image', type: 'image', frame, rotation: 30, parent: 'group' },
  { id: 'locked', type: 'shape', shapeType: 'ellipse', frame, locked: true },
  { id: 'model', type: 'model', position: { x: 0, y: 0, z: 0 }, rotation: { x: 10, y: 20, z: 30 } },
  { id: 'turned', type: 'model', rotationMode: 'quaternion', rotation: { w: 1, x: 0, y: 0, z: 0 } },
]);

describe('a property of a selection', () => {
  it('reaches what has it in selected groups, but nothing that is locked', () => {
    const edits = [{ property: 'shapeType', value: 'star' }] as const;
    // The image in the group has no `shapeType` and is passed over, and the locked ellipse is
    // skipped, which leaves one object to change.
    expect(selectionPropertyEdits(slide, ['group', 'locked'], edits)).toEqual({
      type: 'updateObjectProperties',
      slideId: SLIDE_ID,
      objectId: 'a',
      changes: [{ property: 'shapeType', value: 'star' }],
    });
  });

  it('can’t be set where one object has no such property, or is gone', () => {
    // Unlike a member reached through its group, an image selected by itself makes the whole edit
    // fail.
    expect(selectionPropertyEdits(slide, ['a', 'image'], [{ property: 'shapeType', value: 'star' }])).toBeNull();
    expect(selectionPropertyEdits(slide, ['a', 'gone'], [{ property: 'opacity', value: 1 }])).toBeNull();
  });

  it('goes back to the layout, or to none', () => {
    const changesOf = (edit: Parameters<typeof selectionPropertyEdits>[2][number]) =>
      (selectionPropertyEdits(slide, ['a'], [edit]) as { changes: unknown }).changes;
    // Both write null; `clear` is what tells an explicit "none" from a return to the layout's
    // value.
    expect(changesOf({ property: 'fill', reset: true })).toEqual([{ property: 'fill', value: null }]);
    expect(changesOf({ property: 'fill', value: null })).toEqual([{ property: 'fill', value: null, clear: true }]);
  });
});

it('completes typed numbers from the objects', () => {
  const typed = [
    { id: 'model', space: { rotation: { y: 5 } } },
    { id: 'turned', space: { rotation: { z: 90 } } },
    { id: 'a', frame: { x: 7 } },
  ];
  // A quarter turn about z is the quaternion with w = cos 45° and z = sin 45°, both about 0.7071.
  const half = expect.closeTo(Math.SQRT1_2) as number;
  expect(typedTransforms(slide.objects, typed)).toEqual([
    { objectId: 'model', space: { rotation: { x: 10, y: 5, z: 30 } } },
    { objectId: 'turned', space: { rotation: { w: half, x: 0, y: 0, z: half } } },
    { objectId: 'a', frame: { ...frame, x: 7 }, rotation: 0 },
  ]);
  // A group has no frame of its own in the slide, yet its transform has to carry one.
  expect(typedTransforms(slide.objects, [{ id: 'group', rotation: 45 }])).toMatchObject([
    { frame: { width: expect.any(Number) as number }, rotation: 45 },
  ]);
  expect(typedTransforms(slide.objects, [{ id: 'gone' }])).toBeNull();
});
