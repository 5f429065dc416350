/** Lines and paths are often thinner than a hand is steady: the pointer holds them from a little beside, too. */
import { Carried } from '@velmora/core/base/caches/carried';
import { mappedContours } from '@velmora/core/geometry/path-paint';
import { pathContourPolyline } from '@velmora/core/geometry/path-lengths';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { linePoints } from '@velmora/core/objects/geometry/line-route';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { editedPath, onSlide } from './edited-path.ts';
import { objectBounds } from '../../../shared/plans/object-bounds.ts';

/** The line that lies nearest to the front. @param objects from back to front */
export function lineNear(objects: readonly CanvasObject[], point: Point, reach: number): CanvasObject | undefined {
  // Searched from the end, since the last object lies in front. Half the stroke weight is added so
  // that `reach` counts from the painted edge: a weight of 6 and a reach of 4 give 7. The bounds
  // come first, which spares most far objects the work of being cut into pieces.
  return objects.findLast((object) => {
    if (object.type !== 'line' && object.type !== 'path') return false;
    const within = reach + (object.strokeWeight ?? 0) / 2;
    const bounds = objectBounds(object);
    return bounds !== undefined && holds(bounds, point, within) && isNear(strokesOf(object), point, within);
  });
}

function holds({ x, y, width, height }: Frame, point: Point, reach: number): boolean {
  return point.x >= x - reach && point.y >= y - reach && point.x <= x + width + reach && point.y <= y + height + reach;
}

type Strokes = readonly (readonly Point[])[];

/**
 * What is found here is returned without a comparison, so an object must be replaced, not changed
 * in place, for its strokes to be made anew.
 */
const strokes = new Carried<CanvasObject, Strokes>();

/** As straight pieces. */
function strokesOf(object: CanvasObject): Strokes {
  let known = strokes.get(object);
  if (!known) strokes.set(object, (known = object.type === 'line' ? [lineStroke(object)] : pathStrokes(object)));
  return known;
}

/**
 * The contours are mapped onto the slide before they are cut into pieces, because the pointer is
 * measured there. Without an edited path there are no strokes, and the object is never near.
 */
function pathStrokes(object: CanvasObject): Strokes {
  const path = editedPath(object);
  const contours = path ? mappedContours(path.contours, (point) => onSlide(path, point)) : [];
  return contours.map((contour) => {
    const pieces = pathContourPolyline(contour);
    // Distances are taken between neighbours in the list, so the side that closes the contour
    // counts only if the first point is repeated.
    return contour.closed ? [...pieces, pieces[0]!] : pieces;
  });
}

const PIECES = 24;

function lineStroke(line: Extract<CanvasObject, { readonly type: 'line' }>): readonly Point[] {
  const { quadratic, points } = linePoints(line);
  if (!quadratic) return points;
  const [start, control, end] = points as readonly [Point, Point, Point];
  // A quadratic curve at 25 evenly spaced values of `t`, both ends included. Halfway, a point is a
  // quarter start, half control and a quarter end.
  return Array.from({ length: PIECES + 1 }, (_, piece) => {
    const t = piece / PIECES;
    const u = 1 - t;
    const along = (axis: 'x' | 'y') => u * u * start[axis] + 2 * u * t * control[axis] + t * t * end[axis];
    return { x: along('x'), y: along('y') };
  });
}

/**
 * Each point is paired with the one before it, so a line of a single point is never near.
 */
function isNear(lines: Strokes, point: Point, reach: number): boolean {
  return lines.some((line) => line.some((to, index) => index > 0 && distanceTo(line[index - 1]!, to, point) <= reach));
}

function distanceTo(from: Point, to: Point, { x, y }: Point): number {
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  // `|| 1` keeps a segment without length from dividing by zero; the distance is then the one to
  // its only point.
  const along = ((x - from.x) * dx + (y - from.y) * dy) / (dx * dx + dy * dy || 1);
  // Beyond an end, the end itself counts: from (0, 0) to (10, 0), the point (13, 4) gives 1.3,
  // held to 1, and a distance of 5.
  const t = Math.min(1, Math.max(0, along));
  return Math.hypot(x - from.x - dx * t, y - from.y - dy * t);
}
