/*
 * Checks the bounds of curved contours and the handles of smoothed ones on shapes small enough to
 * work out by hand.
 */
import { expect, test } from 'vitest';
import { pathContoursBounds, smoothContour, type PathContour } from './contours.ts';

/**
 * Halfway along, y is 3/8 of -4 from each handle, together -3, although both handles reach -4.
 */
const arch: PathContour = {
  closed: false,
  points: [
    { x: 0, y: 0, out: { x: 0, y: -4 } },
    { x: 4, y: 0, in: { x: 4, y: -4 } },
  ],
};

test('bounds reach as far as the curve does, not as far as its handles', () => {
  expect(pathContoursBounds([arch])).toEqual({ x: 0, y: -3, width: 4, height: 3 });
  expect(pathContoursBounds([])).toEqual({ x: 0, y: 0, width: 0, height: 0 });
});

test('a closed point with handles is a loop, and an open one is a point', () => {
  const drop = { x: 0, y: 0, in: { x: -4, y: 4 }, out: { x: 4, y: 4 } };
  expect(pathContoursBounds([{ closed: true, points: [drop] }])).toMatchObject({ y: 0, height: 3 });
  expect(pathContoursBounds([{ closed: false, points: [drop] }])).toMatchObject({ width: 0, height: 0 });
});

test('a smooth contour has handles along its neighbours, but none at corners and open ends', () => {
  const points = [
    { x: 0, y: 0 },
    { x: 6, y: 6 },
    { x: 12, y: 0 },
  ];
  // Handles stand off by a sixth of the way between the neighbours: 12 / 6 = 2 to either side of x
  // = 6. An open end stands in for its missing neighbour, which gives 6 / 6 = 1.
  expect(smoothContour({ closed: false, points }).points).toEqual([
    { x: 0, y: 0, out: { x: 1, y: 1 } },
    { x: 6, y: 6, in: { x: 4, y: 6 }, out: { x: 8, y: 6 } },
    { x: 12, y: 0, in: { x: 11, y: 1 } },
  ]);
  // Closing makes the last point the one before the first, so x steps by (6 - 12) / 6 = -1 there.
  // The corner has no handles but still steers those of its neighbours.
  expect(smoothContour({ closed: true, points }, new Set([1])).points).toEqual([
    { x: 0, y: 0, in: { x: 1, y: -1 }, out: { x: -1, y: 1 } },
    { x: 6, y: 6 },
    { x: 12, y: 0, in: { x: 13, y: 1 }, out: { x: 11, y: -1 } },
  ]);
});
