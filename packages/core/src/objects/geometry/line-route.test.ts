/*
 * Checks the points a line runs through: the corners of an elbow, and the bend and flattening of a
 * curve. Each line starts at the origin, so the expected coordinates are also distances from its
 * start.
 */
import { expect, test } from 'vitest';
import type { LineHeading } from '../../scene/node-types.ts';
import { flattenLinePoints, linePathExtent, linePoints, type RoutedLine } from './line-route.ts';

const start = { x: 0, y: 0 };

// Each row gives a name, the end point, the start and end headings, and the corners between the
// ends. With two corners the turn comes halfway: an end at (100, 200) turns at y = 100.
test.each<[string, [number, number], LineHeading | undefined, LineHeading | undefined, [number, number][]]>([
  ['one corner between ends that face each other', [100, 100], 'right', 'top', [[100, 0]]],
  [
    'two corners where an end looks away',
    [100, 50],
    'right',
    'bottom',
    [
      [50, 0],
      [50, 50],
    ],
  ],
  [
    'along the longer way without headings',
    [100, 200],
    undefined,
    undefined,
    [
      [0, 100],
      [100, 100],
    ],
  ],
  [
    'sideways when both ways are as long',
    [100, 100],
    undefined,
    undefined,
    [
      [50, 0],
      [50, 100],
    ],
  ],
  [
    'as its end wants where the start does not care',
    [100, 50],
    undefined,
    'top',
    [
      [0, 25],
      [100, 25],
    ],
  ],
  ['straight when nothing is in between', [100, 0], 'right', 'left', []],
])('takes an elbow %s', (_, [x, y], startHeading, endHeading, corners) => {
  const { points } = linePoints({ start, end: { x, y }, connection: 'elbow', startHeading, endHeading });
  expect(points.slice(1, -1).map((point) => [point.x, point.y])).toEqual(corners);
});

test('curves through its bend point', () => {
  const line: RoutedLine = { start, end: { x: 100, y: 0 }, connection: 'curved', bend: 0.3 };
  const path = linePoints(line);
  // A bend of 0.3 on a length of 100 lifts the curve by 30. The control point lies twice as far
  // out, because a quadratic curve only gets halfway to it.
  expect(path).toEqual({ quadratic: true, points: [start, { x: 50, y: -60 }, line.end] });
  expect(linePathExtent(path)).toContainEqual({ x: 50, y: -30 });
  const flat = flattenLinePoints(path);
  expect(flat[0]).toEqual(start);
  expect(flat.at(-1)).toEqual(line.end);
  expect(flat).toContainEqual({ x: 50, y: -30 });
  expect(flat.length).toBeLessThan(20);
  expect(flattenLinePoints(linePoints({ ...line, bend: 0 }))).toEqual([start, line.end]);
  // Even at this size the curve is cut into no more than 4096 pieces.
  expect(flattenLinePoints(linePoints({ ...line, end: { x: 1e9, y: 0 }, bend: 10 }))).toHaveLength(4097);
});
