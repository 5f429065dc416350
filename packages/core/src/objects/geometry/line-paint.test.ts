/*
 * Checks the painted area of a line: stroke corners, arrow heads, bounds and the stretch left for
 * dashes. The shared line is 100 long and 4 thick, so half a stroke is 2 and a head is 20 long.
 * Lengths in `along` count from the start of the untrimmed line.
 */
import { expect, test } from 'vitest';
import { lineStrokeOutline, linePatternSpan, resolveSceneLineGeometry, sceneLinePaint } from './line-paint.ts';

const line = { start: { x: 0, y: 0 }, end: { x: 100, y: 0 }, strokeWeight: 4 };
const bounds = (points: readonly { x: number; y: number }[]) => {
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)];
  return [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)];
};

test('paints a straight stroke flush with its ends, and a dashed one past them', () => {
  expect(bounds(lineStrokeOutline(line))).toEqual([0, -2, 100, 2]);
  expect(bounds(lineStrokeOutline({ ...line, strokeStyle: 'dashed' }))).toEqual([-2, -2, 102, 2]);
  expect(lineStrokeOutline({ ...line, end: line.start })).toEqual([]);
  // Without a length there is no direction to widen, so a patterned stroke becomes a square as
  // wide as the stroke.
  expect(bounds(lineStrokeOutline({ ...line, end: line.start, strokeStyle: 'dotted' }))).toEqual([-2, -2, 2, 2]);
});

test('covers each leg of an elbow, and has bounds without a stroke', () => {
  const elbow = { ...line, end: { x: 100, y: 100 }, connection: 'elbow' } as const;
  expect(resolveSceneLineGeometry(elbow).strokePolygons).toHaveLength(3);
  const unseen = resolveSceneLineGeometry({ ...line, strokeWeight: 0, capEnd: 'arrow' });
  expect(unseen).toMatchObject({
    strokePolygons: [],
    endArrow: [],
    paintBounds: { x: 0, y: 0, width: 100, height: 1 },
  });
});

test('puts the tips of arrow heads on the ends, with the stroke between the heads', () => {
  const paint = sceneLinePaint({ ...line, capStart: 'arrow', capEnd: 'arrow' })!;
  expect(paint.endArrow[0]).toEqual(line.end);
  expect(bounds(paint.endArrow)).toEqual([80, -10, 100, 10]);
  expect(bounds(paint.startArrow)).toEqual([0, -10, 20, 10]);
  // Each head takes 20 off the line, and the stroke runs 0.5 further under it so that no gap shows
  // at the base.
  expect(paint.stroke).toMatchObject({ kind: 'contour', along: { start: 19.5, end: 80.5 } });
  expect(paint.geometry.paintBounds).toEqual({ x: -2, y: -12, width: 104, height: 24 });
});

test('leaves a point between heads that meet', () => {
  const paint = sceneLinePaint({ ...line, strokeWeight: 20, capEnd: 'arrow' })!;
  // At weight 20 the head is 100 long, as long as the line, so no stretch is left and the stroke
  // shrinks to the line's middle.
  expect(paint.stroke).toEqual({
    kind: 'contour',
    contour: { closed: false, points: [{ x: 50, y: 0 }] },
    along: null,
  });
  expect(linePatternSpan(line, paint, line.start)).toBeNull();
});

test('moves the heads of a trimmed line to where it is cut', () => {
  const trimmed = { ...line, trim: { start: 0.25, end: 0.75 } };
  expect(sceneLinePaint(trimmed)!.stroke).toMatchObject({ kind: 'contour', along: { start: 25, end: 75 } });
  const pointed = { ...trimmed, capEnd: 'arrow', strokeStyle: 'dashed' } as const;
  const paint = sceneLinePaint(pointed)!;
  expect(paint.endArrow[0]).toMatchObject({ x: 75, y: 0 });
  // Dashes are fitted to the untrimmed line, whose head would start at 80, so trimming doesn't
  // shift them. The drawn part ends at the cut's own head: 75 - 20 = 55, plus 0.5 of overlap.
  expect(linePatternSpan(pointed, paint, { x: 10, y: 0 })).toMatchObject({
    contour: { points: [{ x: -10 }, { x: 90 }] },
    from: 0,
    to: 80,
    start: 25,
    end: 55.5,
    endHead: 55,
  });
  expect(sceneLinePaint({ ...line, trim: { start: 0.5, end: 0.5 } })).toBeNull();
});
