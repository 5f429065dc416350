/*
 * Checks how cornered shapes become a clip in percent of the bounds and a stroke line in lengths
 * from the frame's corner, for continuous and dashed strokes and for a tail outside the frame.
 */
import { expect, test } from 'vitest';
import { shapePolygonPaint } from './shape-paint.ts';

const frame = { width: 300, height: 150 };

test('clips a triangle, with its stroke inside', () => {
  expect(shapePolygonPaint('triangle', {}, { frame, strokeWeight: 4 })).toEqual({
    clipPath: 'polygon(50% 0,100% 100%,0 100%)',
    strokeLine: [
      { x: 150, y: 0 },
      { x: 300, y: 150 },
      { x: 0, y: 150 },
    ],
    strokeWidth: 8,
    inside: false,
    bounds: { x: 0, y: 0, ...frame },
  });
  const dashed = shapePolygonPaint('triangle', {}, { frame, strokeWeight: 4, strokeStyle: 'dashed' })!;
  expect(dashed).toMatchObject({ strokeWidth: 4, inside: true });
  expect(dashed.strokeLine[2]!.y).toBeCloseTo(148);
  // Half the weight, 6, is more than this flat triangle has room for (just under 5), so the dashes
  // stay on the outline at double width, 24.
  const heavy = { frame: { width: 300, height: 10 }, strokeWeight: 12, strokeStyle: 'dashed' } as const;
  expect(shapePolygonPaint('triangle', {}, heavy)).toMatchObject({ strokeWidth: 24, inside: false });
});

test('makes room for the tail of a speech bubble', () => {
  // The tail reaches 1.6 × 150 = 240, so the body's lower side sits at 1 / 1.6 = 62.5% of the
  // bounds.
  const paint = shapePolygonPaint('speech-bubble', { tail: { x: 0.5, y: 1.6 } }, { frame, strokeWeight: 0 })!;
  expect(paint.bounds).toEqual({ x: 0, y: 0, width: 300, height: 240 });
  expect(paint.clipPath).toBe('polygon(0 0,100% 0,100% 62.5%,60% 62.5%,50% 100%,40% 62.5%,0 62.5%)');
  expect(shapePolygonPaint('star', {}, { frame, strokeWeight: 0 })!.clipPath).toMatch(/^polygon\(50% 0,/);
  expect(shapePolygonPaint('ellipse', {}, { frame, strokeWeight: 0 })).toBeNull();
});
