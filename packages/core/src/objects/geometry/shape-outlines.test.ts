/*
 * Checks shape outlines and the room for words against worked numbers, mostly as fractions of the
 * frame. Speech bubble corners are compared as ordered lists, so the direction in which an outline
 * runs counts too. The text frame is the exception, measured in the frame's own units.
 */
import { expect, test } from 'vitest';
import { polygonBounds } from '../../geometry/polygons.ts';
import { pathGeometryContours } from '../../values/path-data.ts';
import {
  roundedOutlinePath,
  shapePolygon,
  shapeTextBody,
  shapeTextFrame,
  speechBubbleOutline,
} from './shape-outlines.ts';

const pairs = (points: readonly { x: number; y: number }[]) => points.map(({ x, y }) => [x, y]);

test('lets the tail of a speech bubble leave the edge it points across', () => {
  const square = [
    [0, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ];
  expect(pairs(speechBubbleOutline({ x: 0.4, y: 0.9 }))).toEqual(square);
  // The bottom edge runs from right to left, so the tail's base starts at 0.6 and ends at 0.4.
  expect(pairs(speechBubbleOutline({ x: 0.5, y: 2 }))).toEqual([
    ...square.slice(0, 3),
    [0.6, 1],
    [0.5, 2],
    [0.4, 1],
    [0, 1],
  ]);
  // Both offsets are 1.5, and a tie goes to the side edge. The crossing at 0 is clamped to 0.1, so
  // the base spans 0 to 0.2, and its start is dropped because the corner already stands there.
  expect(pairs(speechBubbleOutline({ x: 2, y: -1 })).slice(1, 4)).toEqual([
    [1, 0],
    [2, -1],
    [1, 0.2],
  ]);
});

test('turns an arrow together with the room for its words', () => {
  expect(shapePolygon('arrow', { direction: 'up' })).toContainEqual({ x: 0.5, y: 0 });
  expect(shapeTextBody('arrow', {})).toEqual({ x: 0, y: 0.25, width: 0.8, height: 0.5 });
  const down = shapeTextBody('arrow', { direction: 'down' });
  expect(down).toEqual({ x: 0.25, y: 0, width: 0.5, height: 0.8 });
});

test.each([3, 5, 8, 20])('stretches a star of %i points to its frame, with words inside', (pointCount) => {
  const star = shapePolygon('star', { pointCount })!;
  const box = polygonBounds(star);
  expect(star).toHaveLength(pointCount * 2);
  // Stretching divides by the bounds, so the sides may miss 0 and 1 by a rounding error.
  for (const [side, length] of Object.entries({ x: 0, y: 0, width: 1, height: 1 })) {
    expect(box[side as 'x']).toBeCloseTo(length, 12);
  }
  const { x, y, width, height } = shapeTextBody('star', { pointCount });
  expect(Math.min(x, y, width, height, 1 - x - width, 1 - y - height)).toBeGreaterThan(0.02);
});

test('refuses what is no star', () => {
  expect(() => shapePolygon('star', { pointCount: 2 })).toThrow("A star's point count must be an integer from 3 to 20");
  expect(shapePolygon('rectangle', {})).toBeNull();
});

test('keeps words off the outline, also where there is hardly room', () => {
  const node = { shape: 'diamond', frame: { x: 9, y: 9, width: 400, height: 200 } } as const;
  const text = { inset: 12 } as never;
  // Half of 400 by 200 leaves 200 by 100 from (100, 50), less 12 on each side. The frame's own x
  // and y don't count.
  expect(shapeTextFrame({ ...node, text })).toEqual({ x: 112, y: 62, width: 176, height: 76 });
  // Only 10 units of height remain, so the inset is cut to 5 at each end.
  expect(shapeTextFrame({ ...node, frame: { ...node.frame, height: 20 }, text })).toMatchObject({ y: 10, height: 0 });
});

test('rounds corners as far as the frame allows', () => {
  expect(roundedOutlinePath({ width: 400, height: 200 }, 0)).toBe('M0 0 L1 0 L1 1 L0 1 Z');
  // The radius of 300 is cut to 100, half the height: 0.25 across and 0.5 down, so the upright
  // sides vanish.
  const path = roundedOutlinePath({ width: 400, height: 200 }, 300);
  expect(path).toMatch(/^M0\.25 0 L0\.75 0 C0\.888071 0 1 0\.223858 1 0\.5 /);
  expect(pathGeometryContours(path)).toHaveLength(1);
});
