/*
 * Checks the matrix and quaternion functions mostly by round trips: a transform is composed and
 * taken apart again, or multiplied with its inverse. Comparisons allow for rounding, since the
 * products are seldom exact.
 */
import { expect, test } from 'vitest';
import {
  composeMatrix4,
  decomposeMatrix4,
  IDENTITY_MATRIX4,
  invertMatrix4,
  type Matrix4,
  multiplyMatrix4,
} from './matrices.ts';
import { multiplyQuaternions, slerpQuaternion, type Turn, type Vector3 } from './quaternions.ts';

/**
 * A quaternion holds the sine and cosine of half the angle; for 90° both are those of 45°, about
 * 0.7071.
 */
const half = Math.SQRT1_2;
/** A quarter turn around each axis. */
const [aroundX, aroundY, aroundZ]: Turn[] = [
  [half, 0, 0, half],
  [0, half, 0, half],
  [0, 0, half, half],
];

function expectClose(actual: readonly number[], expected: readonly number[]) {
  expect(actual).toHaveLength(expected.length);
  for (const [at, value] of expected.entries()) expect(actual[at]).toBeCloseTo(value, 12);
}

function scaling(...[x, y, z]: Vector3): Matrix4 {
  return composeMatrix4([0, 0, 0], [0, 0, 0, 1], [x, y, z]);
}

test('a transform falls into the parts it was made of', () => {
  // Composing expects turns of length 1; the squares of the last one add up to 0.01 + 0.25 + 0.49
  // + 0.25 = 1.
  const turns: Turn[] = [
    [0, 0, 0, 1],
    [1, 0, 0, 0],
    [0, 1, 0, 0],
    [0, 0, 1, 0],
    [0.1, -0.5, 0.7, 0.5],
  ];
  for (const rotation of turns) {
    // The negative scale must be in x, where decomposing puts a mirror. With it in y, the parts
    // would come back as another scale and rotation.
    const made = composeMatrix4([1, 2, 3], rotation, [-2, 3, 0.5]);
    const parts = decomposeMatrix4(made);
    expectClose(parts.translation, [1, 2, 3]);
    expectClose(parts.scale, [-2, 3, 0.5]);
    expectClose(parts.rotation, rotation);
  }
});

test('an axis without length leaves the rotation to the others', () => {
  for (const scale of [
    [2, 0, 3],
    [0, 2, 0],
    [0, 0, 2],
    [2, 0, 0],
  ] as const) {
    // prettier-ignore
    const made = composeMatrix4([0, 0, 0], aroundZ!, scale);
    const parts = decomposeMatrix4(made);
    expectClose(parts.scale, scale);
    // With a single axis left, many rotations fit, so the matrix made from the parts is compared
    // instead of the rotation.
    expectClose(composeMatrix4([0, 0, 0], parts.rotation, scale), made);
    expect(Math.hypot(...parts.rotation)).toBeCloseTo(1, 12);
  }
  // The length of the x axis comes back as 1, not -1, so a half turn has to carry its direction.
  const reversed = decomposeMatrix4(scaling(-1, 0, 0));
  expectClose(composeMatrix4([0, 0, 0], reversed.rotation, reversed.scale), scaling(-1, 0, 0));
  expect(decomposeMatrix4(scaling(0, 0, 0)).rotation).toEqual([0, 0, 0, 1]);
});

test('the inverse undoes a transform, and a flat one has none', () => {
  const made = composeMatrix4([1, 2, 3], [0.1, -0.5, 0.7, 0.5], [-2, 3, 0.5]);
  // Elements 3 and 11 lie in the bottom row, which composing fills with 0. The inverse must hold
  // for such projections too.
  const projected = made.with(3, 0.25).with(11, -1) as unknown as Matrix4;
  for (const matrix of [made, projected]) {
    expectClose(multiplyMatrix4(invertMatrix4(matrix), matrix), IDENTITY_MATRIX4);
    expectClose(multiplyMatrix4(matrix, invertMatrix4(matrix)), IDENTITY_MATRIX4);
  }
  // The set folds sixteen equal elements into one 0.
  expect(new Set(invertMatrix4(scaling(1, 0, 1)))).toEqual(new Set([0]));
});

test('rotations follow each other like their matrices', () => {
  const matrix = (rotation: Turn) => composeMatrix4([0, 0, 0], rotation, [1, 1, 1]);
  const both = multiplyQuaternions(aroundX!, aroundY!);
  // The first argument is the outer turn in both products, the one done last; swapping one pair
  // would break the match.
  expectClose(matrix(both), multiplyMatrix4(matrix(aroundX!), matrix(aroundY!)));
});

test('a rotation is reached at even speed, the shorter way', () => {
  const start: Turn = [0, 0, 0, 1];
  // A third of 90° is 30°, and half of that is 15°, or π/12.
  const third: Turn = [0, 0, Math.sin(Math.PI / 12), Math.cos(Math.PI / 12)];
  expectClose(slerpQuaternion(start, aroundZ!, 1 / 3), third);
  // A quaternion with all signs turned is the same rotation, so the path must not go the long way
  // round.
  expectClose(slerpQuaternion(start, aroundZ!.map((part) => -part) as unknown as Turn, 1 / 3), third);
  expectClose(slerpQuaternion(third, third, 0.5), third);
});
