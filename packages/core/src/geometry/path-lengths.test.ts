/*
 * Measures contours whose lengths are known, then checks the ways back from a length to a
 * parameter, a point or a stretch of segments. The last test turns a curve into straight pieces
 * and thins them out.
 */
import { expect, test } from 'vitest';
import type { PathContour, PathSegment } from '../base/paths/contours.ts';
import { parsePathData } from '../values/path-data.ts';
import {
  eachTrimmedPart,
  measuredContour,
  parameterAtLength,
  pathContourLength,
  pathContourPointAt,
  pathContourPolyline,
  simplifyPathPoints,
} from './path-lengths.ts';

const contour = (data: string): PathContour => parsePathData(data).contours[0]!;
const quarter = contour('M1 0 C1 0.5522847498 0.5522847498 1 0 1');

test.each([
  ['straight and closed', 'M0 0 L3 0 L3 4 Z', 12],
  // Both halves run along a line: there to 0.75 and back.
  ['a curve that turns on the spot', 'M0 0 C1 0 1 0 0 0', 1.5],
  ['a cusp', 'M0 0 C1 1 0 1 1 0', 2 ** 1.5 - 1],
])('measures a path: %s', (_, data, length) => {
  expect(pathContourLength(contour(data))).toBeCloseTo(length, 12);
});

test('comes along a curve at even speed', () => {
  const samples = Array.from({ length: 65 }, (_, index) => pathContourPointAt(quarter, index / 64)!);
  const steps = samples.slice(1).map(({ point }, index) => {
    const before = samples[index]!.point;
    return Math.hypot(point.x - before.x, point.y - before.y);
  });
  // At even parameters the longest and shortest steps would differ by about 8%, since this curve
  // is faster at its ends.
  expect(Math.max(...steps) / Math.min(...steps)).toBeCloseTo(1, 3);
  const middle = pathContourPointAt(quarter, 0.5)!;
  expect(middle.point.x).toBeCloseTo(Math.SQRT1_2, 3);
  expect(middle.tangent.x).toBeCloseTo(-Math.SQRT1_2, 6);
  expect(pathContourPointAt(quarter, 7)!.point).toEqual({ x: 0, y: 1 });
});

test('finds the parameter of a length to the last digits', () => {
  const cusp = contour('M0 0 C100 100 0 100 100 0');
  const { parts, tables, total } = measuredContour(cusp);
  // By symmetry half the length lies at 0.5, where the speed is 0. A step that divides by it gives
  // no usable number, so the search halves its interval instead.
  expect(parameterAtLength(parts[0]!, tables[0]!, total / 2)).toBeCloseTo(0.5, 9);
  expect(parameterAtLength(parts[0]!, tables[0]!, -1)).toBe(0);
  expect(parameterAtLength(parts[0]!, tables[0]!, total)).toBe(1);
});

test('stands on a lone point, and looks along the first line that has a length', () => {
  const place = { point: { x: 2, y: 3 }, tangent: { x: 1, y: 0 } };
  const lone = contour('M2 3');
  expect(pathContourPointAt(lone, 0.5)).toEqual(place);
  expect(pathContourPointAt({ closed: false, points: [] }, 0)).toBeUndefined();
  const doubled = {
    closed: false,
    points: [
      { x: 0, y: 0 },
      { x: 0, y: 0 },
      { x: 0, y: 5 },
    ],
  };
  // The first segment has no length and would give the tangent (0, 0), so it is passed over.
  expect(pathContourPointAt(doubled, 0)!.tangent).toEqual({ x: 0, y: 1 });
});

test('visits the parts of a stretch, cut at its ends', () => {
  const square = measuredContour(contour('M0 0 L4 0 L4 4 L0 4 Z'));
  const visited = (start: number, end: number) => {
    const pieces: [number, PathSegment][] = [];
    eachTrimmedPart(square, { start, end }, (part, piece) => pieces.push([part, piece]));
    return pieces.map(([part, { from, to }]) => [part, from.x, from.y, to.x, to.y]);
  };
  // Of a length of 16 the range covers 2 to 10: half of the first side, the second, and half of
  // the third.
  expect(visited(0.125, 0.625)).toEqual([
    [0, 2, 0, 4, 0],
    [1, 4, 0, 4, 4],
    [2, 4, 4, 2, 4],
  ]);
  // Both ends, 5 and 7, fall on the side from 4 to 8. The second cut works on what the first left,
  // so 0.75 becomes 0.5 / 0.75.
  expect(visited(0.3125, 0.4375)).toEqual([[1, 4, 1, 4, 3]]);
  expect(visited(0.5, 0.5)).toEqual([]);
});

test('follows a curve with straight pieces, and needs few of them', () => {
  const arc = contour('M100 0 C100 55.22847 55.22847 100 0 100');
  const line = pathContourPolyline(arc);
  for (const [index, b] of line.slice(1).entries()) {
    const a = line[index]!;
    // The middle of a chord is where it strays farthest from the arc, by about 0.1 at most.
    expect(Math.hypot((a.x + b.x) / 2, (a.y + b.y) / 2)).toBeGreaterThan(99.8);
  }
  expect(simplifyPathPoints(line, 5).length).toBeLessThan(line.length);
  const corner = [
    { x: 0, y: 0 },
    { x: 5, y: 1 },
    { x: 10, y: 0 },
  ];
  // The middle point is exactly 1 off the chord, and only a distance above the tolerance keeps a
  // point.
  expect(simplifyPathPoints(corner, 1)).toEqual([corner[0], corner[2]]);
  expect(simplifyPathPoints(corner, 0.99)).toEqual(corner);
});
