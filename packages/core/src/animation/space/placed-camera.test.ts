/*
 * Carries known points and moves through the matrices and compares the results with coordinates
 * worked out by hand. The shared slide size and helper supply the cameras, whose views look along
 * negative z, so a point straight ahead comes out as (0, 0, -distance).
 */
import { expect, test } from 'vitest';
import { composeMatrix4, invertMatrix4, multiplyMatrix4 } from '../../base/numbers/matrices.ts';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import { placeSpacePoint } from '../../objects/geometry/space-matrices.ts';
import type { CameraObject } from '../../objects/records/object-record.ts';
import { parentSpaceDelta } from './parent-space-moves.ts';
import { cameraAtWorld, cameraViewMatrix } from './placed-camera.ts';

const size = { width: 1920, height: 1080 };
const camera = (settings: Partial<CameraObject> = {}) => resolveSlideCamera(size, settings);
const close = (numbers: Iterable<number>) => Array.from(numbers, (part) => expect.closeTo(part, 6));

test('a camera looks at its point, upright, and with a shifted lens past it', () => {
  const pointOfInterest = { x: 960, y: 540, z: 0 };
  const seen = (settings: Partial<CameraObject>, lift?: number) =>
    Object.values(placeSpacePoint(cameraViewMatrix(camera({ pointOfInterest, ...settings }), lift), pointOfInterest));
  expect(seen({ position: { x: 0, y: 2000, z: 500 } })).toEqual(close([0, 0, -Math.hypot(960, 1460, 500)]));
  // Straight down, forward is parallel to the y axis and their cross product vanishes, so the
  // second upright direction, negative z, decides the side.
  expect(seen({ position: { x: 960, y: 2000, z: 0 } })).toEqual(close([0, 0, -1460]));
  const [, height, depth] = seen({ position: { x: 0, y: 540, z: 500 } }, 0.25) as [number, number, number];
  // Both are negative: the point lies ahead and below the middle.
  expect(height / depth).toBeCloseTo(0.25);
});

test('a camera on something that moves is turned as it is seen from the slide', () => {
  const pointOfInterest = { x: 0, y: 0, z: -100 };
  const given = camera({ position: { x: 0, y: 0, z: 0 }, pointOfInterest });
  const quarter = composeMatrix4([50, 0, 0], [0, Math.SQRT1_2, 0, Math.SQRT1_2], [1, 1, 1]);
  const placed = cameraAtWorld(size, given, multiplyMatrix4(quarter, invertMatrix4(cameraViewMatrix(given))), quarter);
  expect(placed).not.toHaveProperty('target');
  expect(placed.position).toEqual({ x: 50, y: 0, z: 0 });
  const view = cameraViewMatrix(placed);
  // The quarter turn about y takes the target to (-50, 0, 0), 100 from the camera at x = 50.
  expect(Object.values(placeSpacePoint(view, { x: -50, y: 0, z: 0 }))).toEqual(close([0, 0, -100]));
});

test('a move is carried into another space, but not along what is flat there', () => {
  const scaled = composeMatrix4([5, 5, 5], [0, 0, Math.SQRT1_2, Math.SQRT1_2], [2, 4, 1]);
  // Local x becomes (0, 2, 0) and local y (-4, 0, 0), so 6 / 2 = 3 and 8 / -4 = -2; the
  // translation doesn't count.
  expect(Object.values(parentSpaceDelta(scaled, { x: 8, y: 6 }))).toEqual(close([3, -2, 0]));
  const flat = composeMatrix4([0, 0, 0], [0, 0, 0, 1], [2, 1, 0]);
  // Zero depth can't be inverted, so the z move of 5 is dropped.
  expect(Object.values(parentSpaceDelta(flat, { x: 8, y: 6, z: 5 }))).toEqual(close([4, 6, 0]));
});
