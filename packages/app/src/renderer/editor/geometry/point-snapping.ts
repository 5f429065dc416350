/** Single points that are dragged: the end of a line, the corner of a box that is being drawn. */
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { Point } from '@velmora/core/objects/records/property-values';
import { constrainedMove } from './move-snapping.ts';
import { type Axis, type GuideElection, snapPointAxis, type SnapContext, type SnapMatch } from './snapping.ts';

export interface PointSnap {
  readonly point: Point;
  readonly guideX: SnapMatch | null;
  readonly guideY: SnapMatch | null;
}

const NO_GUIDES = { guideX: null, guideY: null };

/** The point on the nearest of the eight directions from the origin. */
export function pointAlong45(origin: Point, { x, y }: Point): Point {
  const { dx, dy } = constrainedMove(x - origin.x, y - origin.y);
  return { x: origin.x + dx, y: origin.y + dy };
}

/**
 * The axes snap independently. One without a guide goes to the nearest whole unit, while one with
 * a guide takes its exact place, fractions included. A suspended snap keeps the fractions of the
 * pointer.
 */
export function snapPoint(
  context: SnapContext | null,
  point: Point,
  suspended: boolean,
  held: GuideElection,
): PointSnap {
  if (suspended) return { point: rounded(point), ...NO_GUIDES };
  const [guideX, guideY] = [snapCoordinate('x', context, point, held), snapCoordinate('y', context, point, held)];
  const snapped = rounded({
    x: guideX ? point.x + guideX.delta : Math.round(point.x),
    y: guideY ? point.y + guideY.delta : Math.round(point.y),
  });
  // Each guide reaches along the other axis, so both coordinates must be final before either span
  // is stretched.
  return { point: snapped, guideX: reaching(guideX, snapped.y), guideY: reaching(guideY, snapped.x) };
}

/** The guide is drawn from what it belongs to as far as the point. */
function reaching(match: SnapMatch | null, across: number): SnapMatch | null {
  const { span, position } = match?.line ?? {};
  if (!match || !span || position === undefined) return match;
  const reached = { start: Math.min(span.start, across), end: Math.max(span.end, across) };
  return { ...match, line: { position, span: reached } };
}

/** Snaps a point that must stay on the ray from the origin. Only one guide can hold it there. */
export function snapAlongRay(
  context: SnapContext | null,
  origin: Point,
  point: Point,
  suspended: boolean,
  held: GuideElection,
): PointSnap {
  const length = Math.hypot(point.x - origin.x, point.y - origin.y);
  if (suspended || !context) return { point: rounded(point), ...NO_GUIDES };
  // Without a length there is no direction, and the division below would give NaN.
  if (length === 0) return { point, ...NO_GUIDES };

  const direction = { x: (point.x - origin.x) / length, y: (point.y - origin.y) / length };
  const snaps = (['x', 'y'] as const).flatMap((axis) => {
    // A ray that hardly moves along this axis can't be brought to its guide, and dividing by so
    // small a share would throw the point far away.
    const match = Math.abs(direction[axis]) > 0.000001 ? snapCoordinate(axis, context, point, held) : null;
    return match ? [{ axis, match, isHeld: match.key === held[axis]?.key }] : [];
  });
  // The guide that already holds the point goes first, even if another is nearer now.
  snaps.sort((a, b) => Number(b.isHeld) - Number(a.isHeld) || a.match.distance - b.match.distance);
  for (const { axis, match } of snaps) {
    // How far along the ray the guide is met. From (0, 0) towards (30, 40) the direction is (0.6,
    // 0.8); a guide at x = 33 gives 33 / 0.6 = 55, and so the point (33, 44).
    const reach = (match.position - origin[axis]) / direction[axis];
    // This guide lies behind the origin, where the ray doesn't go. The next one may still do.
    if (reach < 0) continue;
    const snapped = rounded({ x: origin.x + direction.x * reach, y: origin.y + direction.y * reach });
    return {
      point: snapped,
      guideX: axis === 'x' ? reaching(match, snapped.y) : null,
      guideY: axis === 'y' ? reaching(match, snapped.x) : null,
    };
  }
  // Not to whole units as in snapPoint: that could push the point off the ray.
  return { point: rounded(point), ...NO_GUIDES };
}

function snapCoordinate(axis: Axis, context: SnapContext | null, point: Point, held: GuideElection): SnapMatch | null {
  if (!context) return null;
  const candidates = axis === 'x' ? context.xCandidates : context.yCandidates;
  return snapPointAxis(axis, point[axis], candidates, held[axis], context.tolerance);
}

function rounded({ x, y }: Point): Point {
  return { x: millionths(x), y: millionths(y) };
}
