/*
 * Tries the search for the largest free rectangle on one area, with obstacles that touch it, split
 * it, fill it or are absent.
 */
import { expect, test } from 'vitest';
import { largestFreeRectangle } from './free-rectangle.ts';

const area = { x: 0, y: 0, width: 400, height: 300 };
const box = (x: number, y: number, width: number, height: number) => ({ x, y, width, height });

// With the middle taken, left and right keep 150 * 300 = 45,000 each, above and below 40,000. The
// first of the largest wins: the left.
test.each([
  ['nothing in the way', [], area],
  ['a thing beside the area', [box(400, 0, 50, 300)], area],
  ['a title', [box(0, 0, 400, 80)], box(0, 80, 400, 220)],
  ['the middle taken, with equal room above and below', [box(150, 100, 100, 100)], box(0, 0, 150, 300)],
  // Best for the first thing alone would be the part below it.
  ['a title, and a column that reaches down', [box(0, 0, 200, 100), box(0, 100, 200, 200)], box(200, 0, 200, 300)],
  ['the whole area taken', [box(-10, -10, 500, 500)], undefined],
])('%s', (_, obstacles, expected) => {
  expect(largestFreeRectangle(area, obstacles)).toEqual(expected);
});
