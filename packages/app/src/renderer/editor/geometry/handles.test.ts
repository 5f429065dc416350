/*
 * Checks the arithmetic behind the handles of shapes, bubbles, lines, anchor points, gradients,
 * tables and path points. Several checks go in a circle: a value gives the place of its handle,
 * the place is dragged or left alone, and the result must lead back to the same value or to the
 * place dragged to. The others compare with numbers worked out from small, simple frames.
 */
import { describe, expect, it } from 'vitest';
import { anchorBasis, anchorPointForDrag } from './anchor-point.ts';
import { dragGradientLine, gradientLineEnds } from '../../../shared/plans/gradient-line.ts';
import {
  bendHandlePlace,
  draggedBend,
  draggedTail,
  resizeHandlesOf,
  starHandlePlace,
  starPointsAt,
  tailHandlePlace,
} from './handle-places.ts';
import { togglePointSmooth } from './smooth-point.ts';
import { resizedTrack, trackHandlePlace } from './table-edges.ts';

/**
 * Twice as wide as high, so that a mix-up of the two sides shows in the results.
 */
const frame = { x: 100, y: 100, width: 200, height: 100 };

it('shows only handles that can be pulled and have room', () => {
  const box = { type: 'shape', frame } as const;
  expect(resizeHandlesOf(box, false, 1)).toHaveLength(8);
  expect(resizeHandlesOf(box, true, 1)).toEqual(['nw', 'ne', 'se', 'sw']);
  // At 5 units per pixel a handle needs 24 * 5 = 120 units: the width of 200 has room for 'n' and
  // 's', the height of 100 has none for 'e' and 'w'. Corners stay regardless.
  expect(resizeHandlesOf(box, false, 5)).toEqual(['nw', 'n', 'ne', 'se', 's', 'sw']);
  expect(resizeHandlesOf({ type: 'line' }, false, 1)).toEqual([]);
});

describe('a handle stands where its value is, and means that value', () => {
  it.each([3, 5, 12, 20])('for a star of %i points', (pointCount) => {
    const star = { frame, rotation: 30, pointCount };
    // The turn must cancel out: the place is turned by 30 degrees, and turned back before its
    // angle is read.
    expect(starPointsAt(star, starHandlePlace(star))).toBe(pointCount);
  });

  it('for the tail of a turned and flipped bubble', () => {
    // The tip lies below the frame, as 1.2 is past its bottom edge at 1.
    const bubble = { frame, rotation: 120, flip: 'horizontal', tail: { x: 0.3, y: 1.2 } } as const;
    const was = tailHandlePlace(bubble);
    const is = tailHandlePlace({ ...bubble, tail: draggedTail(bubble, { x: 15, y: -40 }) });
    // The offset is meant on the slide, whatever the turn and flip. The tail is stored in rounded
    // fractions, hence the tolerance.
    expect([is.x - was.x, is.y - was.y]).toEqual([expect.closeTo(15, 3), expect.closeTo(-40, 3)]);
  });

  it('for the bend of a line, which straightens when it nearly is', () => {
    const line = { start: { x: 0, y: 0 }, end: { x: 100, y: 0 }, bend: 0.2 };
    // Only the part across the line counts: 10 up over a length of 100 adds 0.1 to 0.2, and the 5
    // along it adds nothing.
    const bend = draggedBend(line, { x: 5, y: -10 }, 1, false);
    expect(bendHandlePlace({ ...line, bend }).y).toBeCloseTo(-30);
    // 17 down leaves a bend of 0.03, which is 3 pixels from the straight line and within the 6
    // that straighten it. Suspended, the 0.03 stays.
    expect(draggedBend(line, { x: 0, y: 17 }, 1, false)).toBe(0);
    expect(draggedBend(line, { x: 0, y: 17 }, 1, true)).toBeCloseTo(0.03);
  });
});

it('moves an anchor point, holds it at corners and stops it far outside', () => {
  const anchor = { x: 0.5, y: 0.5 };
  const basis = anchorBasis(frame, 90, anchor);
  // Turned by 90 degrees, the width of the frame runs down the slide.
  expect(anchorPointForDrag(anchor, basis, { x: 0, y: 50 }, 8, false)).toEqual({ x: 0.75, y: 0.5 });
  // 95 of 200 would give 0.975, which is 5 units short of the edge and within the distance of 8,
  // so it is held at 1.
  expect(anchorPointForDrag(anchor, basis, { x: 0, y: 95 }, 8, false)).toEqual({ x: 1, y: 0.5 });
  expect(anchorPointForDrag(anchor, basis, { x: 0, y: 95 }, 8, true)).toEqual({ x: 0.975, y: 0.5 });
  // Unstopped, 9000 would lead to 45.5.
  expect(anchorPointForDrag(anchor, basis, { x: 0, y: 9000 }, 8, false).x).toBe(4);
});

describe('the line of a gradient', () => {
  const stops = [{ color: 'accent' }, { color: 'text' }];
  const fill = { type: 'linear', angle: 90, stops } as const;
  const box = { frame, rotation: 20 };

  it('follows the end that is dragged, and leaves the other', () => {
    const { start, end } = gradientLineEnds(fill, box);
    // The ends are worked out anew from the changed fill, so this also shows that angle and line
    // together describe the dragged place.
    const dragged = dragGradientLine(fill, box, 'end', { from: end, to: { x: 250, y: 130 } });
    const after = gradientLineEnds(dragged, box);
    expect([after.start.x, after.start.y, after.end.x, after.end.y]).toEqual(
      [start.x, start.y, 250, 130].map((each) => expect.closeTo(each, 2)),
    );
  });

  it('turns in steps as they are seen, and keeps its angle when both ends meet', () => {
    const straight = { frame, rotation: 0, scale: { x: 2, y: 1 } };
    const { start, end } = gradientLineEnds(fill, straight);
    // 100 across and 90 down is nearly a diagonal, and the step makes it one on the slide,
    // although the object is scaled across only.
    const snapped = dragGradientLine(
      fill,
      straight,
      'end',
      { from: end, to: { x: start.x + 100, y: start.y + 90 } },
      true,
    );
    const seen = gradientLineEnds(snapped, straight).end;
    expect(seen.x - start.x).toBeCloseTo(seen.y - start.y, 2);
    const short = { ...fill, line: { x: 0.5, y: 0.5, length: 0.1 } };
    const ends = gradientLineEnds(short, straight);
    // Two ends in one place have no direction, so the angle of 90 has to come from the fill as it
    // was.
    const met = dragGradientLine(short, straight, 'end', { from: ends.end, to: ends.start });
    expect(met).toMatchObject({ angle: 90, line: { length: expect.closeTo(100 / Math.hypot(100, 100), 4) as number } });
  });
});

it('resizes a column of a turned table at its edge, or at the cost of the next one', () => {
  const table = {
    frame: { x: 0, y: 0, width: 300, height: 50 },
    columnWidths: [100, 200],
    text: '| a | b |\n| - | - |',
  };
  // The 5 down is ignored for a column. The 30 across goes to the first column and to the frame,
  // and the second keeps its 200.
  const wider = resizedTrack(table, 'column', 0, { x: 30, y: 5 }, false, { defaultScale: 1 });
  expect(wider).toMatchObject({ frame: { x: 0, width: 330 }, tracks: [130, 200], property: 'columnWidths' });
  // Here the frame stays at 300, so the first column can take only 190 of the 500 and leaves 10 to
  // the next.
  const kept = resizedTrack(table, 'column', 0, { x: 500, y: 0 }, true, { defaultScale: 1 });
  expect(kept).toMatchObject({ frame: { width: 300 }, tracks: [290, 10] });
  const fromRight = { ...table, textDirection: 'rtl' } as const;
  // From right to left, the first column is the rightmost and grows to the left: the frame starts
  // at -30 and its right edge stays at 300.
  expect(resizedTrack(fromRight, 'column', 0, { x: -30, y: 0 }, false, { defaultScale: 1 })).toMatchObject({
    frame: { x: -30, width: 330 },
    tracks: [130, 200],
  });
  expect(trackHandlePlace(fromRight, 'column', 100)).toMatchObject({ x: expect.closeTo(200) });
});

it('makes a point smooth along its neighbours, and a corner again', () => {
  const contours = [
    {
      closed: false,
      points: [
        { x: 0, y: 0 },
        { x: 30, y: 30 },
        { x: 60, y: 0 },
      ],
    },
  ];
  const smooth = togglePointSmooth(contours, { contour: 0, index: 1 });
  // A third of the way to each neighbour, about 14.1, laid off level because the line between the
  // neighbours is level.
  const reach = Math.hypot(30, 30) / 3;
  expect(smooth[0]!.points[1]).toMatchObject({ in: { x: 30 - reach, y: 30 }, out: { x: 30 + reach, y: 30 } });
  expect(togglePointSmooth(smooth, { contour: 0, index: 1 })).toEqual(contours);
  // The first point of an open path has no neighbour before it, so it gets no incoming handle.
  expect(togglePointSmooth(contours, { contour: 0, index: 0 })[0]!.points[0]).not.toHaveProperty('in');
});
