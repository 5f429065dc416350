/*
 * Runs the polygon functions on small shapes whose results can be worked out by hand. `square` is
 * shared: it is inset, is the hull to be found and serves as the clip. A plain `toEqual` also
 * fixes the first point and the direction of a result.
 */
import { expect, test } from 'vitest';
import {
  convexHullOf,
  insetStrokePolygon,
  intersectConvexPolygons,
  segmentsDistance,
  type Polygon,
} from './polygons.ts';

const polygon = (...points: readonly (readonly [number, number])[]): Polygon => points.map(([x, y]) => ({ x, y }));
const square = polygon([0, 0], [10, 0], [10, 10], [0, 10]);

test('moves edges inward in either order of the points', () => {
  const inner = polygon([2, 2], [8, 2], [8, 8], [2, 8]);
  expect(insetStrokePolygon(square, 2)).toEqual(inner);
  expect(insetStrokePolygon(square.toReversed(), 2)).toEqual(inner.toReversed());
});

test('moves no edge past another', () => {
  expect(insetStrokePolygon(square, 6)).toBeUndefined();
  // Moved by 3, the short edge from (100, 0) to (100, 1) would run backwards, from y = 3 to about
  // y = -1.7.
  const spike = polygon([0, 0], [100, 0], [100, 1], [10, 10], [0, 100]);
  expect(insetStrokePolygon(spike, 3)).toBeUndefined();
});

test('measures between segments', () => {
  const [a, b, c, d] = polygon([0, 0], [4, 0], [2, 3], [2, 9]);
  expect(segmentsDistance(a!, b!, c!, d!)).toBe(3);
  expect(segmentsDistance(a!, b!, { x: 2, y: -1 }, d!)).toBe(0);
});

test('finds the hull of a cloud', () => {
  const inside = Array.from({ length: 50 }, (_, index) => [1 + (index % 8), 1 + ((index * 3) % 7)] as const);
  // (5, 0) lies on an edge and (0, 10) comes twice: neither may add a corner.
  const points = polygon(...inside, [10, 10], [0, 0], [5, 0], [10, 0], [0, 10], [0, 10]);
  const hull = convexHullOf(
    points.map(({ x }) => x),
    points.map(({ y }) => y),
  );
  expect(hull).toEqual(square);
  // Of points on one line, just the two ends stay.
  expect(convexHullOf([0, 1, 2, 3], [0, 1, 2, 3])).toEqual(polygon([0, 0], [3, 3]));
});

test('cuts a polygon at a convex one, whichever way it runs', () => {
  const subject = polygon([5, 5], [15, 5], [15, 8], [5, 8]);
  const cut = polygon([5, 5], [10, 5], [10, 8], [5, 8]);
  expect(intersectConvexPolygons(subject, square)).toEqual(cut);
  // Asks for the four corners in whatever order.
  expect(intersectConvexPolygons(subject, square.toReversed())).toEqual(expect.arrayContaining([...cut]));
  expect(intersectConvexPolygons(square, square)).toEqual(square);
  // A clip without area keeps nothing.
  expect(intersectConvexPolygons(subject, polygon([0, 0], [9, 9], [18, 18]))).toEqual([]);
});
