/*
 * Checks where a line's ends land on the objects they hold on to, using boxes of 100 by 50 unless
 * a test widens one. An open side is picked by looking at the other end, the touched point follows
 * from the side, and the heading runs from the target's middle to that point. Tilted targets then
 * shift the point onto their picture.
 */
import { expect, test } from 'vitest';
import type { ShapeObject } from '../records/object-record.ts';
import type { AttachedLineEnd } from '../records/property-values.ts';
import { connectionPoint, heldAutoSides, lineEndsOnPlanes, resolvedLineEnds, type LineEndTarget } from './line-ends.ts';
import { tiltedPlane } from './tilted-planes.ts';

const box = (id: string, x: number, y: number, rest: Partial<ShapeObject> = {}): ShapeObject => ({
  id,
  type: 'shape',
  shapeType: 'rectangle',
  frame: { x, y, width: 100, height: 50 },
  ...rest,
});
const auto = (object: string): AttachedLineEnd => ({ object, side: 'auto' });

test('touches the outline of its target, however that is drawn', () => {
  const near = (shape: Partial<ShapeObject>, side: 'left' | 'top') => {
    const { x, y } = connectionPoint(box('a', 0, 0, shape), side);
    return [Math.round(x * 1000) / 1000, Math.round(y * 1000) / 1000];
  };
  expect(near({}, 'left')).toEqual([0, 25]);
  expect(near({ shapeType: 'triangle' }, 'left')).toEqual([25, 25]);
  expect(near({ shapeType: 'arrow' }, 'top')).toEqual([50, 12.5]);
  expect(near({ shapeType: 'chevron' }, 'left')).toEqual([25, 25]);
  // The flip is applied to the direction, so the left side is looked up on the right of the
  // unflipped outline, where the reach is 1 instead of 0.5.
  expect(near({ shapeType: 'chevron', flip: 'horizontal' }, 'left')).toEqual([0, 25]);
  expect(near({ shapeType: 'speech-bubble' }, 'left')).toEqual([0, 25]);
  expect(near({ rotation: 90 }, 'left')).toEqual([50, -25]);
  expect(near({ scale: { x: 2, y: 1 } }, 'left')).toEqual([-50, 25]);
});

test('faces the other end, and leaves that way', () => {
  const line = { start: auto('a'), end: auto('b') };
  expect(resolvedLineEnds(line, box('a', 0, 0), box('b', 300, 20))).toEqual({
    start: { x: 100, y: 25 },
    end: { x: 300, y: 45 },
    startSide: 'right',
    endSide: 'left',
    startHeading: 'right',
    endHeading: 'left',
  });
  const turned = resolvedLineEnds(line, box('a', 0, 0, { rotation: 90 }), box('b', 0, 300));
  // Sides belong to the unturned frame, headings to the slide. Turned back by 90 degrees, `b` lies
  // to the right of `a`, yet that right side is drawn at the bottom.
  expect(turned).toMatchObject({ startSide: 'right', startHeading: 'bottom', endHeading: 'top' });
  expect(resolvedLineEnds(line, box('a', 0, 0), undefined)).toBeUndefined();
});

test('follows the picture of a tilted target', () => {
  const targets = new Map<string, LineEndTarget>([['a', box('a', 0, 0)]]);
  const plane = tiltedPlane({ origin: { x: 0, y: 25 }, rotationX: 0, rotationY: 60 }, 1000);
  const points = { start: { x: 100, y: 25 }, end: { x: 400, y: 25 } };
  const anchors = { startAnchor: { object: 'a', side: 'right' } } as const;
  const ends = lineEndsOnPlanes(points, anchors, targets, () => plane);
  // The touched point is 100 from the tilt axis: 60 degrees leave 50 of its width and push it
  // about 87 back, so it is seen near x = 46.
  expect(ends.start.x).toBeCloseTo(50 * (1000 / (1000 + 100 * Math.sin(Math.PI / 3))));
  expect(ends).toMatchObject({ end: points.end, startHeading: 'right' });
  expect(plane.under(ends.start)!.x).toBeCloseTo(100);
  expect(lineEndsOnPlanes(points, anchors, targets, () => undefined)).toBe(points);
});

test('holds the sides that would jump when the other end lets go', () => {
  const wide = box('a', 0, 0, { frame: { x: 0, y: 0, width: 400, height: 50 } });
  const targets = new Map<string, LineEndTarget>([
    ['a', wide],
    ['b', box('b', 300, 150)],
  ]);
  const flat = () => undefined;
  const line = { start: auto('a'), end: auto('b') };
  expect(heldAutoSides(line, [], targets, flat)).toEqual({});
  // Seen from the middle of `a`, `b` lies further down than sideways; from the point where the line leaves it, not.
  const held = heldAutoSides({ ...line, start: { object: 'a', side: 'left' } }, ['start'], targets, flat);
  // From the middle (200, 25), `b` weighs 150 * 50 sideways against 150 * 100 upwards and picks
  // the top. From the freed point (0, 25) it is 350 * 50 against 15000, which would switch to the
  // left.
  expect(held).toEqual({ end: 'top' });
});
