/*
 * Compares whole path texts, so that the commands, the spacing and the rounding are checked
 * together.
 */
import { expect, test } from 'vitest';
import { writePathData } from './write-path-data.ts';

test('straight stretches are lines, and closing draws the last of them', () => {
  const square = [
    { x: 0, y: 0 },
    { x: 1, y: 0 },
    { x: 1, y: 1 / 3 },
  ];
  expect(writePathData([{ closed: true, points: square }])).toBe('M0 0 L1 0 L1 0.333333 Z');
  expect(writePathData([{ closed: false, points: square }], { precision: 2 })).toBe('M0 0 L1 0 L1 0.33');
});

test('a curve back to the start is written before the contour closes', () => {
  const points = [
    { x: 0, y: 0, in: { x: -1, y: -1e-9 } },
    { x: 0, y: 2, out: { x: -1, y: 2 } },
  ];
  // The shift applies to handles as well: -1 becomes 0 in both. The handle at y = -1e-9 keeps the
  // last stretch a curve, though it is written as 0.
  const moved = writePathData([{ closed: true, points }], { transform: ({ x, y }) => ({ x: x + 1, y }) });
  expect(moved).toBe('M1 0 L1 2 C0 2 0 0 1 0 Z');
});
