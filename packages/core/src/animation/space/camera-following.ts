/**
 * How the camera follows models and lights. Either it keeps the distance to them that it has to the middle of the slide,
 * or it goes where they are.
 */
import type { Matrix4 } from '../../base/numbers/matrices.ts';
import { clamp } from '../../base/numbers/rounding.ts';
import type { Constraint, PositionConstraint, SpacePoint } from '../../objects/records/property-values.ts';

interface Size {
  readonly width: number;
  readonly height: number;
}

/** How a constraint moves the camera from where it is. `own` is where it would be without any. */
function followedCameraPoint(
  { width, height }: Size,
  at: SpacePoint,
  { axes, relativeToTarget, strength }: PositionConstraint,
  followed: SpacePoint,
): SpacePoint {
  const middle = { x: width / 2, y: height / 2, z: 0 };
  const share = clamp(strength, 0, 1);
  const moved = { ...at };
  for (const axis of axes) {
    const way = relativeToTarget ? followed[axis] - middle[axis] : followed[axis] - at[axis];
    moved[axis] += way * share;
  }
  return moved;
}

/** Where the camera was before the constraint moved it there. What a constraint decides alone is `own` again. */
export function unfollowedCameraPoint(
  { width, height }: Size,
  { at, own }: { readonly at: SpacePoint; readonly own: SpacePoint },
  { axes, relativeToTarget, strength }: PositionConstraint,
  followed: SpacePoint,
): SpacePoint {
  const middle = { x: width / 2, y: height / 2, z: 0 };
  const share = clamp(strength, 0, 1);
  const back = { ...at };
  for (const axis of axes) {
    if (relativeToTarget) back[axis] -= (followed[axis] - middle[axis]) * share;
    else back[axis] = share === 1 ? own[axis] : (at[axis] - followed[axis] * share) / (1 - share);
  }
  return back;
}

/** The camera's place, given the point that each of its constraints pulls it to. */
export function followingCamera(
  origin: Matrix4,
  constraints: readonly Constraint[],
  size: Size,
  points: readonly (SpacePoint | undefined)[],
): Matrix4 {
  const { x, y, z } = constraints.reduce<SpacePoint>(
    (at, constraint, index) => {
      const point = points[index];
      return point && constraint.type === 'position' ? followedCameraPoint(size, at, constraint, point) : at;
    },
    { x: origin[12], y: origin[13], z: origin[14] },
  );
  return origin.with(12, x).with(13, y).with(14, z) as unknown as Matrix4;
}
