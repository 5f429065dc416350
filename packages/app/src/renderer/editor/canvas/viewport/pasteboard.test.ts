/*
 * Checks that a box is cut to the slide plus a quarter of its size on each side, and dropped when
 * wholly beyond that.
 */
import { expect, test } from 'vitest';
import { reachablePart } from './pasteboard.ts';

test('only what can be scrolled into view is fitted into the pane', () => {
  const slide = { width: 1920, height: 1080 };
  const withFarObject = { x: -6000, y: 0, width: 7920, height: 1080 };
  expect(reachablePart(withFarObject, slide)).toEqual({ x: -480, y: 0, width: 2400, height: 1080 });
  expect(reachablePart({ x: -6000, y: 0, width: 100, height: 100 }, slide)).toBeUndefined();
});
