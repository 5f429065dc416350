/*
 * Checks what is painted of a path in a frame of 100 by 100: its box, its fill and the three forms
 * of its stroke, which are plain data, data with a dash, and contours for a pattern. The last test
 * cuts contours directly, without a frame.
 */
import { expect, test } from 'vitest';
import { pathPaint, trimPathContours } from './path-paint.ts';
import { parsePathData } from '../values/path-data.ts';

const frame = { width: 100, height: 100 };
const corner = 'M0 0 L1 0 L1 1';

test('makes the box large enough for a path that leaves its frame', () => {
  const { box, outline, fill } = pathPaint('M0 0 C0 -1 1 -1 1 0', frame);
  // The curve rises to three quarters of its handles' height, so the box starts at -75 and the
  // fill moves down by 75.
  expect(box).toEqual({ x: 0, y: -75, width: 100, height: 175 });
  expect(outline).toEqual({ x: 0, y: 0, width: 100, height: 75 });
  expect(fill).toBe('M0 75 C0 -25 100 -25 100 75');
});

test('draws the trim of one line as a dash', () => {
  const data = 'M0 0 L100 0 L100 100';
  expect(pathPaint(corner, frame).stroke).toEqual({ data });
  expect(pathPaint(corner, frame, { start: 0.25, end: 0.75 }).stroke).toEqual({
    data,
    dash: { length: 200, start: 50, end: 150 },
  });
  expect(pathPaint(corner, frame, { start: 0.5, end: 0.5 }).stroke).toBeNull();
});

test('cuts several lines', () => {
  const two = 'M0 0 L1 0 L1 1 L0 1 Z M0.5 0 L0.5 1';
  // Each line is trimmed by its own length: 50 to 350 of the square's 400, and 12.5 to 87.5 of the
  // other's 100.
  expect(pathPaint(two, frame, { start: 0.125, end: 0.875 }).stroke).toEqual({
    data: 'M50 0 L100 0 L100 100 L0 100 L0 50 M50 12.5 L50 87.5',
  });
  expect(pathPaint(two, frame, { start: 0, end: 0.2 }).stroke).toEqual({ data: 'M0 0 L80 0 M50 0 L50 20' });
});

test('hands the lines of a patterned stroke to whoever fits the dashes', () => {
  const { stroke } = pathPaint(`M0.5 0.5 ${corner}`, frame, { start: 0, end: 2 }, 'dashed');
  // The lone point is dropped, and the end of 2 is clamped to 1.
  expect(stroke).toMatchObject({ contours: [{ points: { length: 3 } }], drawn: { start: 0, end: 1 } });
  expect(pathPaint('M0.5 0.5', frame, undefined, 'dotted').stroke).toBeNull();
});

test('keeps handles where it cuts a contour', () => {
  const { contours } = parsePathData('M0 0 C0 4 4 4 4 0 L8 0');
  const [cut] = trimPathContours(contours, { start: 0, end: 0.9 });
  expect(cut!.points).toMatchObject([{ out: { x: 0, y: 4 } }, { in: { x: 4, y: 4 } }, { y: 0 }]);
  // A full trim returns the same contour object.
  expect(trimPathContours(contours, { start: 0, end: 1 })[0]).toBe(contours[0]);
});
