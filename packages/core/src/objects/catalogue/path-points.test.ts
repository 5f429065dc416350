/*
 * Checks the form in which points are kept and the sentence that refuses bad ones.
 */
import { expect, test } from 'vitest';
import { canonicalPathThroughPoints } from './path-points.ts';

// Coordinates keep six decimals here, and a false corner leaves no key behind.
test('a corner is kept only where there is one', () => {
  const points = [
    { x: 0, y: 0.12345678, corner: false },
    { x: 10, y: 0, corner: true },
  ];
  expect(canonicalPathThroughPoints(points, [])).toEqual([
    { x: 0, y: 0.123457 },
    { x: 10, y: 0, corner: true },
  ]);
});

// Points are read in order and the first fault throws, so the empty second points are never
// reached.
test.each([
  [[{ x: 0, y: 0 }], 'points must list at least two points'],
  [[{ x: 0, y: 0 }, 5], 'points[1] must be a point'],
  [[{ x: 0, y: 0, z: 0 }, {}], 'points[0].z is unknown'],
  [[{ x: 0, y: '0' }, {}], 'points[0] must have numeric x and y'],
  [[{ x: 0, y: 0, corner: 1 }, {}], 'points[0].corner must be boolean'],
])('%o: %s', (points, sentence) => {
  expect(() => canonicalPathThroughPoints(points, ['points'])).toThrow(new TypeError(sentence));
});
