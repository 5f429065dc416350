/*
 * Checks how a new frame and rotation of a group become changes of its members. `canvas` resolves
 * the records first, so the group has a box that follows from its members, and each requested
 * frame is measured against that box. The order of the results matters here: the group itself
 * comes first, then its members.
 */
import { expect, test } from 'vitest';
import type { ObjectRecord } from '../records/object-record.ts';
import { resolveCanvasObjects } from './canvas-objects.ts';
import { expandGroupTransforms, groupMemberTransforms } from './group-transforms.ts';

const box = (id: string, x: number, rest: object = {}) =>
  ({
    id,
    type: 'shape',
    shapeType: 'rectangle',
    parent: 'group',
    frame: { x, y: 0, width: 100, height: 50 },
    ...rest,
  }) as ObjectRecord;
const group = { id: 'group', type: 'group' } as const;
const canvas = (...members: ObjectRecord[]) => resolveCanvasObjects([group, ...members]);

test('moves members by the same way, and nothing else', () => {
  const line: ObjectRecord = {
    id: 'line',
    type: 'line',
    parent: 'group',
    connection: 'curved',
    start: { object: 'a', side: 'bottom' },
    end: { x: 300, y: 40 },
  };
  const objects = canvas(box('a', 0), line);
  const frame = (objects[0] as { frame: { x: number; y: number; width: number; height: number } }).frame;
  // Only the free end of the line moves, from 300 to 310; its start hangs on `a` and follows it.
  // No bend is written without a turn.
  expect(groupMemberTransforms(objects, 'group', { ...frame, x: frame.x + 10 }, 0)).toEqual([
    { objectId: 'group', rotation: 0 },
    { objectId: 'a', frame: { x: 10, y: 0, width: 100, height: 50 }, rotation: 0 },
    { objectId: 'line', end: { x: 310, y: 40 } },
  ]);
  expect(groupMemberTransforms(objects, 'group', frame, 90).at(-1)).toMatchObject({ objectId: 'line', bend: 0.2 });
});

test('stretches members along their own axes', () => {
  const repeater = { position: { x: 10, y: 0 }, positionRandomness: 0 };
  const objects = canvas(box('a', 0), box('b', 100, { rotation: 90, repeater }));
  // `b` stands upright, so the group is 175 wide and 100 high. The new frame doubles its width
  // only, which for `b` is a stretch of its height, from 50 to 100.
  const [, a, b] = groupMemberTransforms(objects, 'group', { x: 0, y: -25, width: 350, height: 100 }, 0);
  expect(a!.frame).toEqual({ x: 0, y: 0, width: 200, height: 50 });
  expect(b).toMatchObject({ frame: { width: 100, height: 100 }, rotation: 90 });
  expect(b!.repeater).toBeUndefined(); // its copies go on down the group, which isn't stretched
});

test('keeps the proportions of a group in which something stands aslant', () => {
  const objects = canvas(box('a', 0, { rotation: 20 }));
  const { frame } = objects[0] as { frame: { x: number; y: number; width: number; height: number } };
  const resize = (width: number, height: number) =>
    groupMemberTransforms(objects, 'group', { ...frame, width: frame.width * width, height: frame.height * height }, 0);
  // 20 degrees is no whole number of quarter turns, so unequal factors are refused, while 2 and 2
  // pass.
  expect(() => resize(2, 1)).toThrow('This group can only be resized proportionally.');
  expect(resize(2, 2)[1]).toMatchObject({ frame: { width: 200, height: 100 }, rotation: 20 });
});

test('refuses what has no meaning', () => {
  const objects = canvas(box('a', 0));
  const frame = { x: 0, y: 0, width: 10, height: 5 };
  // `a` exists but is no group, which gives the same refusal as a group without a box.
  expect(() => groupMemberTransforms(objects, 'a', frame, 0)).toThrow('An empty group');
  expect(() => groupMemberTransforms(objects, 'group', { ...frame, width: 0 }, 0)).toThrow(TypeError);
  // The first change already expands to one for the group and one for `a`, so the second names `a`
  // again.
  const twice = [
    { objectId: 'group', frame },
    { objectId: 'a', frame, rotation: 0 },
  ];
  expect(() => expandGroupTransforms(objects, twice)).toThrow('Overlapping group transforms include "a" twice');
  expect(expandGroupTransforms(objects, twice.slice(0, 1))).toHaveLength(2);
});
