/*
 * Checks that a change asked of a group's box arrives once it is spread over the group's members.
 * The tests build small lists of records, resolve a change, and then either lay the result over
 * the records and measure the box again or compare it with figures worked out by hand. Selections
 * that act as groups for a moment and lengths that grow with a group are held to the same
 * arithmetic.
 */
import { expect, test } from 'vitest';
import { resolveCanvasObjects } from '../objects/geometry/canvas-objects.ts';
import type { PlaceChange } from '../objects/geometry/group-poses.ts';
import { restingObjects } from '../objects/geometry/resting-objects.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import type { Repeater } from '../objects/records/property-values.ts';
import {
  groupFrameChangeTransforms,
  groupLengthScales,
  groupSelection,
  resolvedTransformsWithGroups,
  selectedGroupTransforms,
} from './group-transforms.ts';

function shape(id: string, x: number, more: object = {}): ObjectRecord {
  return { id, type: 'shape', shapeType: 'rectangle', frame: { x, y: 0, width: 100, height: 100 }, ...more };
}
/**
 * With all randomness at 0, the place of each copy can be worked out by hand.
 */
const REPEATER: Repeater = {
  copies: 2,
  position: { x: 0, y: 0 },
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
const slide: ObjectRecord[] = [
  { id: 'g', type: 'group', parentInverse: { x: 50, y: 0, rotation: 90, scale: 2 }, parent: 'o' } as ObjectRecord,
  { id: 'o', type: 'group' },
  shape('a', 0, { parent: 'g', rotation: 90, anchorPoint: { x: 0, y: 0 } }),
  shape('b', 100, { parent: 'g' }),
  shape('c', 400, { locked: true }),
];
/**
 * A group's record has no frame, so its box can only be read after its members have been resolved.
 */
const boxOf = (objects: readonly ObjectRecord[], id: string) =>
  resolveCanvasObjects(restingObjects(objects)).find((object) => object.id === id) as unknown as {
    frame: object;
  };

test('a group in a posed group lands in the frame that was asked for', () => {
  // Puts "o" before "g", so that each group comes before its members.
  const objects = [slide[1]!, slide[0]!, ...slide.slice(2)];
  const { frame } = boxOf(objects, 'g') as { frame: { x: number; y: number; width: number; height: number } };
  const wanted = { x: frame.x + 10, y: frame.y - 30, width: frame.width / 2, height: frame.height / 2 };
  const changes = new Map(
    resolvedTransformsWithGroups(objects, [{ objectId: 'g', frame: wanted, rotation: 90 }]).map(
      ({ objectId, ...change }) => [objectId, change],
    ),
  );
  // Objects without a change spread undefined, which adds nothing, and stay as they were.
  const changed = objects.map((object) => ({ ...object, ...changes.get(object.id) }) as ObjectRecord);
  // Stored frames are rounded to millionths, so the box is compared with a tolerance.
  expect(boxOf(changed, 'g').frame).toEqual({
    x: expect.closeTo(wanted.x, 3),
    y: expect.closeTo(wanted.y, 3),
    width: expect.closeTo(wanted.width, 3),
    height: expect.closeTo(wanted.height, 3),
  });
});

test('a group with copies that a repeater draws lands in the frame that was asked for', () => {
  const repeater = { ...REPEATER, copies: 5, position: { x: -150, y: 40 } };
  const objects = [{ id: 'g', type: 'group' } as ObjectRecord, shape('a', 0, { parent: 'g', repeater })];
  // Twice as wide and half as high: a member 200 by 50 whose copies step by -300 and 20 fills it,
  // as 4 × 300 + 200 = 1400 and 4 × 20 + 50 = 130.
  const wanted = { x: 10, y: 20, width: 1400, height: 130 };
  // The fifth copy lies 4 × -150 = -600 across and 4 × 40 = 160 down, so the box is 600 + 100 wide
  // and 160 + 100 high.
  expect(boxOf(objects, 'g').frame).toEqual({ x: -600, y: 0, width: 700, height: 260 });
  const [{ objectId: _, ...group }, { objectId: _id, ...member }] = resolvedTransformsWithGroups(objects, [
    { objectId: 'g', frame: wanted, rotation: 0 },
  ]) as [PlaceChange, PlaceChange];
  const changed = [
    { ...objects[0], ...group },
    { ...objects[1], ...member },
  ] as ObjectRecord[];
  expect(boxOf(changed, 'g').frame).toEqual(wanted);
});

test('a selection is a group while it is changed', () => {
  const objects = [shape('a', 0), shape('b', 100), shape('c', 400, { locked: true })];
  const group = groupSelection(objects, ['c', 'a'], { id: 'new' })!;
  expect(group).toMatchObject({ id: 'new', roots: ['a', 'c'], groupable: true });
  // The group goes in where its first root stood. "b" lies between the roots but isn't selected,
  // so it keeps its place outside.
  expect(group.objects.map(({ id }) => id)).toEqual(['new', 'a', 'b', 'c']);
  expect(group.objects[0]).toEqual({ id: 'new', type: 'group', locked: true });
  // The box shrinks from 500 by 100 to half, which takes "c" from 400 to 200. Neither "b" nor the
  // group itself gets a change.
  expect(selectedGroupTransforms(group, { x: 0, y: 0, width: 250, height: 50 }, 0)).toEqual([
    { objectId: 'a', frame: { x: 0, y: 0, width: 50, height: 50 }, rotation: 0 },
    { objectId: 'c', frame: { x: 200, y: 0, width: 50, height: 50 }, rotation: 0 },
  ]);
});

test('members that can’t be stretched stay in the middle of the new box', () => {
  const tilted = shape('a', 0, { rotation: 45 });
  const frame = { x: 0, y: 0, width: 100, height: 100 };
  const before = shape('box', 0);
  const after = { ...before, frame: { ...frame, width: 200 } } as ObjectRecord;
  // Stretching to 200 by 100 is refused for a tilted member, so the factor is min(200 / 100, 100 /
  // 100) = 1, and the box of 100 is centred at (200 - 100) / 2 = 50.
  expect(groupFrameChangeTransforms([tilted], ['a'], before, after)).toEqual([
    { objectId: 'a', frame: { x: 50, y: 0, width: 100, height: 100 }, rotation: 45 },
  ]);
  expect(groupFrameChangeTransforms([tilted], ['a'], before, before)).toEqual([]);
});

test('lengths grow with a group that keeps its proportions', () => {
  const objects = [
    { id: 'g', type: 'group' } as ObjectRecord,
    shape('a', 0, { parent: 'g' }),
    shape('b', 100, { parent: 'g' }),
  ];
  const scale = (height: number) =>
    groupLengthScales(objects, [
      { objectId: 'g', frame: { x: 0, y: 0, width: 300, height }, rotation: 0, scaleLengths: true },
    ]);
  // The group is 200 by 100, so 300 × 100 = 30000 is held against 150.01 × 200 = 30002. The
  // difference of 2 is within the slack of about 3; at a height of 151 it is 200.
  expect(scale(150.01).get('b')).toEqual({ factor: 1.5, group: 'g' });
  expect(() => scale(151)).toThrow('must keep its proportions');
});
