/*
 * Checks both solvers through the equations that their results must satisfy, since an axis may
 * come out with either sign. For a symmetric matrix, each row times the axis must give the value
 * times that coordinate; for plain vectors, the axis is carried through them again and compared.
 * Exact results are expected only where nothing needs turning.
 */
import { expect, test } from 'vitest';
import { principalAxes3, symmetricEigen3 } from './principal-axes.ts';
import { dot, type Vector3 } from './quaternions.ts';

type Rows = readonly [Vector3, Vector3, Vector3];

test('the axes of a symmetric matrix are those it only stretches', () => {
  const matrix: Rows = [
    [4, 1, -2],
    [1, 2, 0.5],
    [-2, 0.5, -3],
  ];
  const pairs = symmetricEigen3(matrix);
  expect(pairs.map(({ value }) => value).toSorted((a, b) => b - a)).toEqual(pairs.map(({ value }) => value));
  for (const { value, axis } of pairs) {
    expect(Math.hypot(...axis)).toBeCloseTo(1, 12);
    for (const at of [0, 1, 2] as const) expect(dot(matrix[at], axis)).toBeCloseTo(value * axis[at], 12);
  }
  // The values are 4 along (1, 1, 1) and 1 twice. Any two directions at right angles to that one
  // would serve for the double value, so only the values are compared.
  const even = symmetricEigen3([
    [2, 1, 1],
    [1, 2, 1],
    [1, 1, 2],
  ]);
  for (const [at, value] of [4, 1, 1].entries()) expect(even[at]!.value).toBeCloseTo(value, 12);
});

test('principal axes are carried to right angles, longest first', () => {
  const vectors: Rows = [
    [1, 2, 0],
    [0, 1, -1],
    [3, 0, 1],
  ];
  const [first, second, third] = principalAxes3(vectors);
  for (const { axis, carried, size } of [first!, second!, third!]) {
    expect(Math.hypot(...carried)).toBeCloseTo(size, 12);
    for (const at of [0, 1, 2] as const) {
      const image = axis[0] * vectors[0][at] + axis[1] * vectors[1][at] + axis[2] * vectors[2][at];
      expect(image).toBeCloseTo(carried[at], 12);
    }
  }
  expect(first!.size).toBeGreaterThan(second!.size);
  expect(second!.size).toBeGreaterThan(third!.size);
  expect(dot(first!.carried, second!.carried)).toBeCloseTo(0, 12);
  expect(dot(first!.carried, third!.carried)).toBeCloseTo(0, 12);
});

test('vectors at right angles stay as they are', () => {
  const axes = principalAxes3([
    [0, 2, 0],
    [3, 0, 0],
    [0, 0, 0],
  ]);
  // Each dot product is 0, so no pair is turned: the axes keep their exact numbers, and only the
  // sort moves them, from sizes 2, 3, 0 to 3, 2, 0.
  expect(axes).toEqual([
    { axis: [0, 1, 0], carried: [3, 0, 0], size: 3 },
    { axis: [1, 0, 0], carried: [0, 2, 0], size: 2 },
    { axis: [0, 0, 1], carried: [0, 0, 0], size: 0 },
  ]);
});
