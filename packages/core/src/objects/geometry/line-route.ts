/**
 * The way a line takes between its ends: straight, in one curve, or in right angles.
 *
 * An elbow leaves an object on the side where it is attached, and so has to know the heading of its ends. How far a
 * curve swings out is told in lengths of its chord, so it keeps its form when the line is turned or scaled.
 */
import { atLeastAsLong, samePoint } from '../../base/numbers/rounding.ts';
import type { PathContour } from '../../base/paths/contours.ts';
import type { LineHeading } from '../../scene/node-types.ts';
import { lines } from '../catalogue/lines.ts';
import type { LineObject } from '../records/object-record.ts';
import type { Point } from '../records/property-values.ts';

export interface RoutedLine {
  readonly start: Point;
  readonly end: Point;
  readonly connection?: LineObject['connection'] | undefined;
  readonly bend?: number | undefined;
  /** Away from the object that the end is attached to. */
  readonly startHeading?: LineHeading | undefined;
  readonly endHeading?: LineHeading | undefined;
}

/** Either the points of a polyline, or the start, control point and end of a quadratic curve. */
export interface LinePath {
  readonly quadratic: boolean;
  readonly points: readonly Point[];
}

export function linePoints(line: RoutedLine): LinePath {
  const { start, end, connection } = line;
  if (connection === 'curved') {
    const bend = lineBendPoint(start, end, lineCurrentBend(line));
    const chord = middleOf(start, end);
    return { quadratic: true, points: [start, { x: 2 * bend.x - chord.x, y: 2 * bend.y - chord.y }, end] };
  }
  const points = connection === 'elbow' ? withoutIdleCorners([start, ...elbowRoute(line), end]) : [start, end];
  return { quadratic: false, points };
}

/** The point through which a curved line passes in its middle. */
export function lineBendPoint(start: Point, end: Point, bend: number): Point {
  const { x, y } = middleOf(start, end);
  return { x: x + (end.y - start.y) * bend, y: y - (end.x - start.x) * bend };
}

/** How far the line swings out as it is drawn. */
export function lineCurrentBend({ bend = lines.bend.defaultValue }: Pick<RoutedLine, 'bend'>): number {
  return bend;
}

const DIRECTIONS: Readonly<Record<LineHeading, Point>> = {
  top: { x: 0, y: -1 },
  right: { x: 1, y: 0 },
  bottom: { x: 0, y: 1 },
  left: { x: -1, y: 0 },
};

/** The corners between the ends of an elbow: one or two. */
function elbowRoute({ start, end, startHeading, endHeading }: RoutedLine): Point[] {
  const leaves = preferredAxis(startHeading, start, end);
  const arrives = preferredAxis(endHeading, end, start);
  if (leaves && arrives && leaves !== arrives) {
    return [leaves === 'x' ? { x: end.x, y: start.y } : { x: start.x, y: end.y }];
  }
  const longer = atLeastAsLong(Math.abs(end.x - start.x), Math.abs(end.y - start.y)) ? 'x' : 'y';
  const middle = middleOf(start, end);
  return (leaves ?? arrives ?? longer) === 'x'
    ? [
        { x: middle.x, y: start.y },
        { x: middle.x, y: end.y },
      ]
    : [
        { x: start.x, y: middle.y },
        { x: end.x, y: middle.y },
      ];
}

/** An end that looks away from the other one has no wish: the line must turn back anyway. */
function preferredAxis(heading: LineHeading | undefined, from: Point, to: Point): 'x' | 'y' | undefined {
  if (!heading) return undefined;
  const { x, y } = DIRECTIONS[heading];
  if (!(x * (to.x - from.x) + y * (to.y - from.y) > 0)) return undefined;
  return x === 0 ? 'y' : 'x';
}

function withoutIdleCorners(route: readonly Point[]): Point[] {
  const points = route.filter((point, index) => index === 0 || !samePoint(point, route[index - 1]!));
  return points.filter(({ x, y }, index) => {
    const [before, after] = [points[index - 1], points[index + 1]];
    return !before || !after || !((before.x === x && after.x === x) || (before.y === y && after.y === y));
  });
}

function middleOf(a: Point, b: Point): Point {
  return { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 };
}

// The path in other forms

const FLATNESS = 0.25;
const MAX_HALVINGS = 12;

/** The path as a polyline that leaves it by at most a quarter of a pixel, unless it is very long. */
export function flattenLinePoints({ quadratic, points }: LinePath): readonly Point[] {
  if (!quadratic) return points;
  const [start, control, end] = points as readonly [Point, Point, Point];
  const line = [start];
  const subdivide = (from: Point, handle: Point, to: Point, depth: number): void => {
    const chord = middleOf(from, to);
    if (depth === MAX_HALVINGS || Math.hypot(handle.x - chord.x, handle.y - chord.y) / 2 <= FLATNESS) {
      line.push(to);
      return;
    }
    const [before, after] = [middleOf(from, handle), middleOf(handle, to)];
    const middle = middleOf(before, after);
    subdivide(from, before, middle, depth + 1);
    subdivide(middle, after, to, depth + 1);
  };
  subdivide(start, control, end, 0);
  return line;
}

/** Points whose bounding box is that of the path. */
export function linePathExtent({ quadratic, points }: LinePath): readonly Point[] {
  if (!quadratic) return points;
  const [start, control, end] = points as readonly [Point, Point, Point];
  const turns = [turningTime(start.x, control.x, end.x), turningTime(start.y, control.y, end.y)];
  const at = (t: number) => {
    const u = 1 - t;
    const along = (a: number, b: number, c: number) => u * u * a + 2 * u * t * b + t * t * c;
    return { x: along(start.x, control.x, end.x), y: along(start.y, control.y, end.y) };
  };
  return [start, ...turns.filter((t) => t > 0 && t < 1).map(at), end];
}

function turningTime(a: number, b: number, c: number): number {
  return (a - b) / (a - 2 * b + c);
}

/** The path as a contour, which can be measured and cut. */
export function linePathContour({ quadratic, points }: LinePath): PathContour {
  if (!quadratic) return { closed: false, points };
  const [start, control, end] = points as readonly [Point, Point, Point];
  const toward = (point: Point) => ({
    x: point.x + ((control.x - point.x) * 2) / 3,
    y: point.y + ((control.y - point.y) * 2) / 3,
  });
  return {
    closed: false,
    points: [
      { ...start, out: toward(start) },
      { ...end, in: toward(end) },
    ],
  };
}
