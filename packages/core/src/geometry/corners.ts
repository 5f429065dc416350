/** Where contours turn sharply. Dashes lie around corners, so these are what a pattern is fitted to. */
import { GEOMETRY_EPSILON, RADIANS_PER_DEGREE } from '../base/numbers/rounding.ts';
import { pathContourSegments, type PathContour, type PathSegment, type Point } from '../base/paths/contours.ts';

/** A drawn curve may consist of many straight pieces, so a small turn is none. */
const LEAST_TURN = Math.cos(20 * RADIANS_PER_DEGREE);

/** The points that are corners, by their index. The ends of an open contour aren't. */
export function contourCorners(contour: PathContour): number[] {
  const directions = pathContourSegments(contour).flatMap((segment, index) => {
    const [start, end] = [startDirection(segment), endDirection(segment)];
    return start && end ? [{ index, start, end }] : [];
  });
  return directions.flatMap(({ index, start }, place) => {
    const before = place > 0 || contour.closed ? directions.at(place - 1) : undefined;
    return before && start.x * before.end.x + start.y * before.end.y < LEAST_TURN ? [index] : [];
  });
}

function startDirection({ from, c1, c2, to }: PathSegment): Point | undefined {
  return directionTo(from, [c1, c2, to]);
}

function endDirection({ from, c1, c2, to }: PathSegment): Point | undefined {
  const back = directionTo(to, [c2, c1, from]);
  return back && { x: -back.x, y: -back.y };
}

/** Towards the first of the points that lies elsewhere. */
function directionTo(from: Point, points: readonly Point[]): Point | undefined {
  for (const { x, y } of points) {
    const [dx, dy] = [x - from.x, y - from.y];
    const length = Math.hypot(dx, dy);
    if (length > GEOMETRY_EPSILON) return { x: dx / length, y: dy / length };
  }
  return undefined;
}
