/*
 * Checks the places that `spacePlacesBetween` gives at half way: the turn of a model, a change of
 * parent, and a camera that leaves its default place.
 */
import { expect, test } from 'vitest';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import { spacePlacesBetween } from './carried-space.ts';

const size = { width: 1600, height: 900 };
const halfway = (left: object, next: object) =>
  spacePlacesBetween([left, next] as [ObjectRecord, ObjectRecord], size)?.(0.5);

test('a model turns the short way round, and one that hangs elsewhere has no place between', () => {
  const tree = (y: number) => ({
    id: 'tree',
    type: 'model',
    position: { x: 0, y: 0, z: 0 },
    rotation: { x: 0, y, z: 0 },
  });
  const { rotation } = halfway(tree(350), tree(10))!;
  // Half way from 350 to 10 degrees is no turn at all, so w is 1 or -1, which mean the same turn.
  expect(Math.abs((rotation as { w: number }).w)).toBeCloseTo(1);
  expect(halfway(tree(350), { ...tree(10), parent: 'hill' })).toBeUndefined();
});

test('a camera that stands where the slide fills its picture moves from there', () => {
  const camera = { id: 'camera', type: 'camera', focalLength: 36 };
  // Unset coordinates are filled in first: x runs from 800 to 0, while y and z stay.
  expect(halfway(camera, { ...camera, position: { x: 0 } })!.position).toEqual({ x: 400, y: 450, z: 1600 });
});
