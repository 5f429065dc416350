/*
 * Checks morphing from the paired contours up to the path data in between. Whole morphs are
 * compared as exact strings, while the steps beneath them, pairing, adding points and aligning,
 * are called directly so that their point lists can be inspected. Each test builds its own shapes,
 * apart from the shared unit square.
 */
import { expect, test } from 'vitest';
import { parsePathData } from '../values/path-data.ts';
import { pathContourLength, pathContourPointAt } from './path-lengths.ts';
import { alignClosedContour, insertContourPoints, matchPathContours, morphPathGeometry } from './path-morph.ts';

const square = 'M0 0 L1 0 L1 1 L0 1 Z';

test('gives the two shapes as they are written, and those between', () => {
  // At 0 and 1 the input string comes back unparsed, so its commas survive.
  expect(morphPathGeometry('M0,0 1,1', square, 0)).toBe('M0,0 1,1');
  expect(morphPathGeometry(square, 'M0,0 1,1', 1)).toBe('M0,0 1,1');
  expect(morphPathGeometry(square, 'M1 1 L2 1 L2 2 L1 2 Z', 0.5)).toBe('M0.5 0.5 L1.5 0.5 L1.5 1.5 L0.5 1.5 Z');
  // A missing handle counts as lying on its point, so the line's (0, 0) and the curve's (0, 1)
  // meet at (0, 0.5).
  expect(morphPathGeometry('M0 0 L1 0', 'M0 0 C0 1 1 1 1 0', 0.5)).toBe('M0 0 C0 0.5 1 0.5 1 0');
});

test('opens a closed contour for an open partner', () => {
  const [[start], [end]] = matchPathContours(square, 'M0 0 L0 5 L5 5 L5 0');
  // Opening repeats the square's first point at the end, which makes five; the partner, one short,
  // repeats its last point.
  expect(start).toMatchObject({ closed: false, points: { length: 5 } });
  expect(end!.points.slice(-2)).toEqual([
    { x: 5, y: 0 },
    { x: 5, y: 0 },
  ]);
});

test('lets a contour without a partner grow out of its middle', () => {
  const two = `${square} M2 2 L4 2 L4 4 Z`;
  // The triangle's box has its center at (3, 3), so (2, 2) is at (2.5, 2.5) halfway.
  expect(morphPathGeometry(square, two, 0.5)).toBe(`${square} M2.5 2.5 L3.5 2.5 L3.5 3.5 Z`);
});

test('adds points without changing the drawing', () => {
  const contour = parsePathData('M0 0 C0 90 90 90 90 0 L100 0').contours[0]!;
  const grown = insertContourPoints(contour, 20);
  expect(grown.points).toHaveLength(20);
  expect(pathContourLength(grown)).toBeCloseTo(pathContourLength(contour), 8);
  const [was, is] = [contour, grown].map((each) => pathContourPointAt(each, 0.3)!.point);
  expect(is!.x).toBeCloseTo(was!.x, 6);
  expect(grown.points.filter(({ y }) => y === 0)).toHaveLength(3); // the curve is longer, so all of them went there
  // A lone point has no stretch to halve, so it is repeated.
  expect(insertContourPoints({ closed: false, points: [{ x: 1, y: 1 }] }, 3).points).toHaveLength(3);
});

test('finds the nearest partners, also for thousands of points', () => {
  const round = (count: number, turn: number, direction: number) => ({
    closed: true,
    points: Array.from({ length: count }, (_, index) => {
      const angle = ((index * direction + turn) / count) * 2 * Math.PI;
      return { x: Math.cos(angle) * 100, y: Math.sin(angle) * 50 };
    }),
  });
  for (const count of [12, 6000]) {
    const reference = round(count, 0, 1);
    // With 6000 points every ninth shift is tried first, then the eight on either side of the
    // best.
    const { points } = alignClosedContour(reference, round(count, 5, -1));
    expect(points[1]!.x).toBeCloseTo(reference.points[1]!.x, 6);
    expect(points[1]!.y).toBeCloseTo(reference.points[1]!.y, 6);
  }
});
