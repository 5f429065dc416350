/** A point of a path that is made a corner, or smooth again. */
import type { PathContour, PathPoint } from '@velmora/core/base/paths/contours';

export interface PathPointAddress {
  readonly contour: number;
  readonly index: number;
}

/** Smooth points get handles along the line between their neighbours. */
export function togglePointSmooth(
  contours: readonly PathContour[],
  { contour: at, index }: PathPointAddress,
): readonly PathContour[] {
  const contour = contours[at];
  const point = contour?.points[index];
  // An address that points nowhere gives back the very same array.
  if (!contour || !point) return contours;
  // One handle is enough for a point to count as smooth, and both go then.
  const toggled = point.in || point.out ? { x: point.x, y: point.y } : smoothPoint(contour, index);
  return contours.with(at, { ...contour, points: contour.points.with(index, toggled) });
}

function smoothPoint({ closed, points }: PathContour, index: number): PathPoint {
  const { x, y } = points[index]!;
  const isAlone = points.length < 2;
  // An open path's end stands in for the neighbour it lacks, so its one handle points straight at
  // the other.
  const before = !isAlone && (closed || index > 0) ? points.at(index - 1)! : undefined;
  const after = !isAlone && (closed || index < points.length - 1) ? points[(index + 1) % points.length]! : undefined;
  const [from, to] = [before ?? { x, y }, after ?? { x, y }];
  // Neighbours at one spot, as on a closed path of two points, give a chord of 0; 1 keeps the
  // division finite.
  const chord = Math.hypot(to.x - from.x, to.y - from.y) || 1;
  const handle = (neighbour: PathPoint | undefined, sign: number) => {
    if (!neighbour) return undefined;
    // Each handle is a third as long as the way to its own neighbour: for (3, 4) between (0, 0)
    // and (6, 0) that is 5 / 3 either way along x.
    const reach = (sign * Math.hypot(neighbour.x - x, neighbour.y - y)) / 3 / chord;
    return { x: x + (to.x - from.x) * reach, y: y + (to.y - from.y) * reach };
  };
  const [incoming, outgoing] = [handle(before, -1), handle(after, 1)];
  return { x, y, ...(incoming && { in: incoming }), ...(outgoing && { out: outgoing }) };
}
