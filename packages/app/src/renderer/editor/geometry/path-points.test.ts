/*
 * Checks edits of path points, the way between a stored path and its contours, and the fitting of
 * freehand lines. The edits take contours and give back new ones, so the tests feed one result
 * into the next step. The test of the frame goes a full round: it reads a path, moves a point,
 * stores it and reads it again, then compares where the points stand on the slide.
 */
import { type PathContour, pathContourSegments } from '@velmora/core/base/paths/contours';
import { segmentPoint } from '@velmora/core/geometry/path-lengths';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { expect, test } from 'vitest';
import { editedPath, onSlide, storedPath } from './edited-path.ts';
import { fittedFreehand } from './freehand.ts';
import { movedPathHandle, movedPathPoint, pathMidpoints, withoutPathPoint, withPathPoint } from './path-points.ts';

/**
 * The middle point is smooth, but its handles differ in length, 30 and 20; the last point has
 * none.
 */
const WAVE: PathContour = {
  closed: false,
  points: [
    { x: 0, y: 0, out: { x: 0, y: 60 } },
    { x: 100, y: 100, in: { x: 70, y: 100 }, out: { x: 120, y: 100 } },
    { x: 200, y: 0 },
  ],
};
const at = (index: number) => ({ contour: 0, index });

// The dragged handle ends straight below its point, so the other must turn to straight above it,
// 30 away as before. Bent alone, it stays at (70, 100).
test('a handle takes the one across along, unless it is bent alone', () => {
  const turned = movedPathHandle([WAVE], at(1), 'out', { x: 100, y: 130 }, false);
  expect(turned[0]!.points[1]).toEqual({ x: 100, y: 100, out: { x: 100, y: 130 }, in: { x: 100, y: 70 } });
  const alone = movedPathHandle([WAVE], at(1), 'out', { x: 100, y: 130 }, true);
  expect(alone[0]!.points[1]!.in).toEqual({ x: 70, y: 100 });
  // What was broken stays broken.
  expect(movedPathHandle(alone, at(1), 'out', { x: 90, y: 90 }, false)[0]!.points[1]!.in).toEqual({ x: 70, y: 100 });
});

test('a smooth point in the middle of a stretch leaves the line as it is', () => {
  const [middle] = pathMidpoints([WAVE]);
  const [more] = withPathPoint([WAVE], at(0), false);
  expect(more!.points).toHaveLength(4);
  expect(more!.points[1]).toMatchObject(middle!.point);
  // The new point halves the first stretch, so the middle of its first half must be the old curve
  // at 0.25.
  const [quarter] = pathMidpoints([more!]);
  expect(quarter!.point).toEqual(segmentPoint(pathContourSegments(WAVE)[0]!, 0.25));
  // A point added after index 1 stands at index 2; as a corner it must not even have empty handle
  // keys.
  const corner = withPathPoint([WAVE], at(1), true)[0]!.points[2]!;
  expect(Object.keys(corner)).toEqual(['x', 'y']);
});

// A contour of two points can't lose one and remain a line: it goes as a whole if another contour
// is left, and the result is null if none is.
test('the last line of a path can’t lose its points', () => {
  const [three] = withoutPathPoint([WAVE], at(0))!;
  expect(three!.points).toHaveLength(2);
  expect(withoutPathPoint([three!], at(0))).toBeNull();
  expect(withoutPathPoint([WAVE, three!], { contour: 1, index: 0 })).toEqual([WAVE]);
});

test('the frame follows the points, and a turned path stays where it is', () => {
  const object = { id: 'p', type: 'path', frame: { x: 0, y: 0, width: 200, height: 100 }, rotation: 30 };
  const path = editedPath({ ...object, geometry: 'M0 0 L1 1 L1 0' } as CanvasObject)!;
  // Moving the third point from (200, 0) to (400, -50) makes the points span 0 to 400 and -50 to
  // 100, hence the frame of 400 by 150. This shifts the middle of a box turned by 30 degrees, so
  // its position has to make up for that.
  const moved = movedPathPoint(path.contours, at(2), { x: 400, y: -50 });
  const stored = storedPath(path, moved, false);
  const next = editedPath({ ...object, ...stored } as CanvasObject)!;
  expect(stored.frame).toMatchObject({ width: 400, height: 150 });
  for (const [index, point] of moved[0]!.points.entries()) {
    const [was, is] = [onSlide(path, point), onSlide(next, next.contours[0]!.points[index]!)];
    expect(is.x).toBeCloseTo(was.x, 3);
    expect(is.y).toBeCloseTo(was.y, 3);
  }
  // With `true` the old frame is kept, and the point goes beyond it: 400 / 200 is 2, and -50 / 100
  // is -0.5.
  expect(storedPath(path, moved, true)).toEqual({ geometry: 'M0 0 L1 1 L2 -0.5' });
});

test('a freehand line becomes few curves, with its corners', () => {
  const hand = { tolerance: 2, reach: 8 };
  // Half a circle with a wobble of at most 0.5, well under the tolerance of 2, so it must not cost
  // extra points.
  const arc = Array.from({ length: 90 }, (_, step) => {
    const angle = (step / 89) * Math.PI;
    return { x: 100 - 100 * Math.cos(angle) + Math.sin(step * 7) / 2, y: 100 - 100 * Math.sin(angle) };
  });
  const smooth = fittedFreehand(arc, hand)!;
  expect(smooth.points.length).toBeLessThanOrEqual(4);
  expect(smooth.points.slice(1, -1).every((point) => point.in && point.out)).toBe(true);

  // Two straight sides that meet at step 40, at (80, 0): the fit must keep this corner, without
  // handles.
  const roof = Array.from({ length: 81 }, (_, step) => ({ x: step * 2, y: Math.abs(step - 40) * 3 }));
  expect(fittedFreehand(roof, hand)!.points).toEqual([
    { x: 0, y: 120 },
    { x: 80, y: 0 },
    { x: 160, y: 120 },
  ]);
  // The mirrored way back ends where the arc began, which closes the line.
  expect(fittedFreehand([...arc, ...arc.toReversed().map(({ x, y }) => ({ x, y: 200 - y }))], hand)!.closed).toBe(true);
  expect(fittedFreehand([arc[0]!, arc[0]!], hand)).toBeUndefined();
});
