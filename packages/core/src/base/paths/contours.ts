/**
 * Path contours: the one form in which outlines, motion paths and text paths are measured, edited and drawn.
 *
 * A contour is a list of points that its line passes through. Each may have two handles, given as places: `in` steers
 * the line that arrives there, `out` the one that leaves. Two points without handles between them are joined by a
 * straight line.
 */

export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Rect {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

export interface PathPoint extends Point {
  readonly in?: Point;
  readonly out?: Point;
}

export interface PathContour {
  readonly closed: boolean;
  readonly points: readonly PathPoint[];
}

/** One stretch of a contour, as a cubic Bézier curve. */
export interface PathSegment {
  readonly from: Point;
  readonly c1: Point;
  readonly c2: Point;
  readonly to: Point;
  readonly straight: boolean;
}

/** The stretches from point to point; a closed contour has one more, back to its first point. */
export function pathContourSegments({ closed, points }: PathContour): PathSegment[] {
  const segments = points.slice(1).map((point, index) => segmentBetween(points[index]!, point));
  const first = points[0];
  const last = points.at(-1);
  // A single point with handles is a loop, like a drop; without them there is nothing to go back along.
  if (closed && first && last && (points.length > 1 || first.in || first.out)) {
    segments.push(segmentBetween(last, first));
  }
  return segments;
}

function segmentBetween(from: PathPoint, to: PathPoint): PathSegment {
  return { from, c1: from.out ?? from, c2: to.in ?? to, to, straight: !from.out && !to.in };
}

/** The smallest rectangle around the contours as drawn: curves count where they reach, handles don't. */
export function pathContoursBounds(contours: readonly PathContour[]): Rect {
  let left = Infinity;
  let top = Infinity;
  let right = -Infinity;
  let bottom = -Infinity;
  const include = (x: number, y: number) => {
    left = Math.min(left, x);
    top = Math.min(top, y);
    right = Math.max(right, x);
    bottom = Math.max(bottom, y);
  };

  for (const contour of contours) {
    for (const { x, y } of contour.points) include(x, y);
    for (const { from, c1, c2, to, straight } of pathContourSegments(contour)) {
      if (straight) continue;
      const turns = [...turningTimes(from.x, c1.x, c2.x, to.x), ...turningTimes(from.y, c1.y, c2.y, to.y)];
      for (const t of turns) include(cubicAt(from.x, c1.x, c2.x, to.x, t), cubicAt(from.y, c1.y, c2.y, to.y, t));
    }
  }
  return left > right
    ? { x: 0, y: 0, width: 0, height: 0 }
    : { x: left, y: top, width: right - left, height: bottom - top };
}

/** One coordinate of a cubic Bézier curve at `t`, from 0 at its start to 1 at its end. */
export function cubicAt(p0: number, p1: number, p2: number, p3: number, t: number): number {
  const u = 1 - t;
  return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

/** Where inside the curve the coordinate turns back: the roots of its derivative. */
function turningTimes(p0: number, p1: number, p2: number, p3: number): number[] {
  const a = p3 - 3 * p2 + 3 * p1 - p0;
  const b = 2 * (p2 - 2 * p1 + p0);
  const c = p1 - p0;
  // Each root by the formula that subtracts no nearly equal numbers; without a root the numbers are no fractions.
  const q = -(b + (b < 0 ? -1 : 1) * Math.sqrt(b * b - 4 * a * c)) / 2;
  return [q / a, c / q].filter((t) => t > 0 && t < 1);
}

/** The contour with a smooth line through all its points but the corners, which are named by their index. */
export function smoothContour({ closed, points }: PathContour, corners: ReadonlySet<number> = new Set()): PathContour {
  const last = points.length - 1;
  const smooth = points.map(({ x, y }, index): PathPoint => {
    if (last < 1 || corners.has(index)) return { x, y };
    const before = points[index - 1] ?? (closed ? points[last]! : { x, y });
    const after = points[index + 1] ?? (closed ? points[0]! : { x, y });
    const dx = (after.x - before.x) / 6;
    const dy = (after.y - before.y) / 6;
    return {
      x,
      y,
      ...((closed || index > 0) && { in: { x: x - dx, y: y - dy } }),
      ...((closed || index < last) && { out: { x: x + dx, y: y + dy } }),
    };
  });
  return { closed, points: smooth };
}
