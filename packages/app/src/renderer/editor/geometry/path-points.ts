/** What authors do with the points of a path and their handles. */
import type { PathContour, PathPoint, Point } from '@velmora/core/base/paths/contours';
import { pathContourSegments } from '@velmora/core/base/paths/contours';
import { segmentPoint, splitSegmentAt } from '@velmora/core/geometry/path-lengths';
import type { PathPointAddress } from './smooth-point.ts';

export type HandleSide = 'in' | 'out';
type Contours = readonly PathContour[];

export function pathPointAt(contours: Contours, { contour, index }: PathPointAddress): PathPoint | undefined {
  return contours[contour]?.points[index];
}

/** The point with its handles. */
export function movedPathPoint(contours: Contours, at: PathPointAddress, to: Point): Contours {
  return withPoint(contours, at, (point) => {
    const moved = (handle: Point) => ({ x: handle.x + to.x - point.x, y: handle.y + to.y - point.y });
    return { ...to, ...(point.in && { in: moved(point.in) }), ...(point.out && { out: moved(point.out) }) };
  });
}

/** Where the curve runs smoothly through the point, the other handle turns along, unless this one is bent alone. */
export function movedPathHandle(
  contours: Contours,
  at: PathPointAddress,
  side: HandleSide,
  to: Point,
  alone: boolean,
): Contours {
  return withPoint(contours, at, (point) => {
    const other = side === 'in' ? 'out' : 'in';
    const [moved, opposite] = [point[side], point[other]];
    const turns = !alone && moved && opposite && liesAcross(point, moved, opposite);
    return { ...point, [side]: to, ...(turns && { [other]: mirrored(point, to, distance(point, opposite)) }) };
  });
}

/** Pulls both handles out of the point: the line leaves towards one and comes from the other. */
export function pulledPathPoint({ x, y }: Point, to: Point): PathPoint {
  return { x, y, in: { x: 2 * x - to.x, y: 2 * y - to.y }, out: to };
}

/** One more point in the middle of the stretch that begins at the address. A smooth one leaves the line as it is. */
export function withPathPoint(contours: Contours, { contour: at, index }: PathPointAddress, corner: boolean): Contours {
  const contour = contours[at]!;
  const segment = pathContourSegments(contour)[index]!;
  const [before, after] = splitSegmentAt(segment, 0.5);
  const { x, y } = before.to;
  const third = (to: Point) => ({ x: x + (to.x - x) / 3, y: y + (to.y - y) / 3 });
  const [arriving, leaving] = segment.straight ? [third(segment.from), third(segment.to)] : [before.c2, after.c1];
  const added: PathPoint = corner ? { x, y } : { x, y, in: arriving, out: leaving };
  const end = (index + 1) % contour.points.length;
  const points = contour.points.map((point, each) => ({
    ...point,
    ...(each === index && point.out && { out: before.c1 }),
    ...(each === end && point.in && { in: after.c2 }),
  }));
  return contours.with(at, { ...contour, points: points.toSpliced(index + 1, 0, added) });
}

/** Null when no line would be left. A contour that is down to one point goes with it. */
export function withoutPathPoint(contours: Contours, { contour: at, index }: PathPointAddress): Contours | null {
  const left = contours
    .map((contour, each) => (each === at ? { ...contour, points: contour.points.toSpliced(index, 1) } : contour))
    .filter(({ points }, each) => each !== at || points.length > 1);
  return left.some(({ points }) => points.length > 1) ? left : null;
}

export interface PathMidpoint extends PathPointAddress {
  readonly point: Point;
}

/** The middle of each stretch, with the point that it begins at. */
export function pathMidpoints(contours: Contours): readonly PathMidpoint[] {
  return contours.flatMap((path, contour) =>
    pathContourSegments(path).map((segment, index) => ({ contour, index, point: segmentPoint(segment, 0.5) })),
  );
}

function withPoint(
  contours: Contours,
  { contour: at, index }: PathPointAddress,
  change: (point: PathPoint) => PathPoint,
): Contours {
  const contour = contours[at]!;
  return contours.with(at, { ...contour, points: contour.points.with(index, change(contour.points[index]!)) });
}

function distance(a: Point, b: Point): number {
  return Math.hypot(b.x - a.x, b.y - a.y);
}

/** On the other side of the point, so far from it. */
function mirrored(point: Point, handle: Point, reach: number): Point {
  const length = distance(point, handle) || 1;
  return {
    x: point.x - ((handle.x - point.x) * reach) / length,
    y: point.y - ((handle.y - point.y) * reach) / length,
  };
}

/** How far two handles may stray from one line and still count as smooth, as a sine: about a degree. */
const STRAY = 0.02;

function liesAcross(point: Point, a: Point, b: Point): boolean {
  const [one, other] = [
    { x: a.x - point.x, y: a.y - point.y },
    { x: b.x - point.x, y: b.y - point.y },
  ];
  const lengths = Math.hypot(one.x, one.y) * Math.hypot(other.x, other.y);
  const isOpposite = one.x * other.x + one.y * other.y < 0;
  return isOpposite && Math.abs(one.x * other.y - one.y * other.x) <= STRAY * lengths;
}
