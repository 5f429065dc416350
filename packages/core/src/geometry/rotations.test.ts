/*
 * Checks that rotations survive the way from angles to a quaternion and back, and that equivalent
 * angles are chosen by the ones before. The catcher test goes the same way round: it builds a
 * plane's matrix from known angles and expects to read them back. Results of trigonometry are
 * compared with `toBeCloseTo`, as they carry rounding errors.
 */
import { expect, test } from 'vitest';
import { composeMatrix4 } from '../base/numbers/matrices.ts';
import { multiplyQuaternions, type Turn } from '../base/numbers/quaternions.ts';
import {
  CATCHER_REST,
  catcherOfPlane,
  nearestEquivalentRotation,
  quaternionOfRotation,
  rotationOfQuaternion,
} from './rotations.ts';

const none = { x: 0, y: 0, z: 0 };

test.each([
  { x: 0, y: 0, z: 0 },
  { x: 20, y: -130, z: 75 },
  { x: -89, y: 10, z: 170 },
  { x: 90, y: 40, z: 0 },
])('reads the angles $x, $y, $z back from their quaternion', (angles) => {
  // At x = 90 the angles come back only because z is 0 there: y takes the whole turn.
  const read = rotationOfQuaternion(quaternionOfRotation(angles), undefined);
  for (const axis of ['x', 'y', 'z'] as const) expect(read[axis]).toBeCloseTo(angles[axis], 5);
});

test('gives one quaternion for one rotation', () => {
  // The negative real part flips all signs, and the strict comparison would notice a zero left
  // negative.
  expect(rotationOfQuaternion([-0, 0, 0, -2], 'quaternion')).toStrictEqual({ w: 1, ...none });
  expect(rotationOfQuaternion([0, 0.6, 0, -0.8], 'quaternion')).toStrictEqual({ w: 0.8, x: 0, y: -0.6, z: 0 });
});

test('goes on from the angles before', () => {
  expect(nearestEquivalentRotation({ x: 10, y: 350, z: 0 }, none)).toEqual({ x: 10, y: -10, z: 0 });
  const flipped = { x: 10, y: 180, z: 180 };
  // (180 - 170, 0 + 180, 0 + 180) is the same rotation and meets the reference exactly.
  expect(nearestEquivalentRotation({ x: 170, y: 0, z: 0 }, flipped)).toEqual(flipped);
  const straightDown = nearestEquivalentRotation({ x: 90, y: 40, z: 0 }, { x: 80, y: 10, z: 10 });
  // Only y - z counts at x = 90. It grows from 0 to 40, so y gains 20 and z loses 20.
  expect(straightDown.y - straightDown.z).toBeCloseTo(40);
  expect(straightDown).toMatchObject({ x: 90, y: 30, z: -10 });
});

test.each(['y', 'z'] as const)('finds the catcher of a plane that rests along %s', (orientation) => {
  const own = quaternionOfRotation({ x: 30, y: 50, z: 10 });
  // The rest is applied first, then the catcher's own rotation, which is what must be found again.
  const world: Turn = multiplyQuaternions(own, CATCHER_REST[orientation]);
  const placing = catcherOfPlane(composeMatrix4([1, 2, 3], world, [400, 200, 1]), orientation, undefined)!;
  expect(placing).toMatchObject({ position: { x: 1, y: 2, z: 3 }, width: 400, height: 200 });
  expect(placing.rotation.x).toBeCloseTo(30);
  expect(placing.rotation.y).toBeCloseTo(50);
  expect(placing.rotation.z).toBeCloseTo(10);
  expect(catcherOfPlane(composeMatrix4([1, 2, 3], world, [400, 0, 1]), orientation, undefined)).toBeUndefined();
});
