/*
 * Moves outlines given as path data inwards by half a stroke's weight, and checks the points and
 * corners that remain, or that nothing comes back.
 */
import { expect, test } from 'vitest';
import { pathGeometryContours } from '../values/path-data.ts';
import { insetOutline } from './inset-outline.ts';

function inset(data: string, weight: number) {
  return insetOutline(pathGeometryContours(data), weight);
}

test('a stroke runs half its weight inside, in an outline and around its holes', () => {
  const ring = 'M0 0 L100 0 L100 100 L0 100 Z M30 30 L30 70 L70 70 L70 30 Z';
  const [outer, hole] = inset(ring, 10)!;
  expect(outer!.points).toEqual([
    { x: 5, y: 5 },
    { x: 95, y: 5 },
    { x: 95, y: 95 },
    { x: 5, y: 95 },
  ]);
  // The hole's line moves away from its centre, into the ring: 30 - 5 = 25.
  expect(hole!.points[0]).toEqual({ x: 25, y: 25 });
  expect(outer!.corners).toEqual([0, 1, 2, 3]);
  // Half of 31 is 15.5, but a line that far from the outer edge is only 14.5 from the hole.
  expect(inset(ring, 31)).toBeUndefined(); // wider than the ring
});

test('corners that are rounder than half the stroke keep their curve, others become corners', () => {
  const rounded = (radius: number) => {
    const [near, far, steer] = [radius, 100 - radius, radius * 0.45];
    const top = `M${near} 0 L${far} 0 C${100 - steer} 0 100 ${steer} 100 ${near}`;
    const right = `L100 ${far} C100 ${100 - steer} ${100 - steer} 100 ${far} 100`;
    const bottom = `L${near} 100 C${steer} 100 0 ${100 - steer} 0 ${far}`;
    return inset(`${top} ${right} ${bottom} L0 ${near} C0 ${steer} ${steer} 0 ${near} 0 Z`, 20)!;
  };
  const round = rounded(20);
  expect(round[0]!.points.length).toBeGreaterThan(8);
  expect(round[0]!.corners).toEqual([]);
  // The radius of 4 is less than the distance of 10, so the edges of the curves run backwards and
  // drop out, and the straight sides meet.
  const tight = rounded(4);
  expect(tight[0]!.points).toHaveLength(4);
  expect(inset('M0 0 L100 0 L0 0.5 Z', 10)).toBeUndefined();
});

test('an open outline is closed by a straight line, and one of too many pieces is refused at once', () => {
  expect(inset('M0 0 L100 0 L100 100 L0 100', 10)![0]!.points).toHaveLength(4);
  const jagged = Array.from({ length: 3000 }, (_, index) => `L${index} ${index % 2}`).join(' ');
  // The zigzag passes the limit of 800 pieces, so it is refused before an edge is moved.
  expect(inset(`M0 100 ${jagged} Z`, 0.01)).toBeUndefined();
});
