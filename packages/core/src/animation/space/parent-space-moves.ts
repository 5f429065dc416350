/** Moves of what is placed inside of another space, such as that of its parent. */
import { axesOf, invertMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { principalAxes3 } from '../../base/numbers/principal-axes.ts';
import { dot, type Vector3 } from '../../base/numbers/quaternions.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';
import { carriedDirection } from './constrained-matrix.ts';

/** An axis that is shorter than this part of the longest one is flat. */
const FLAT = 1e-9;

/** A move on the slide as one in the space that the matrix makes. What is flat there can't be moved along. */
export function parentSpaceDelta(
  matrix: Matrix4,
  { x, y, z = 0 }: { readonly x: number; readonly y: number; readonly z?: number },
): SpacePoint {
  const move: Vector3 = [x, y, z];
  const axes = principalAxes3(axesOf(matrix) as [Vector3, Vector3, Vector3]);
  const kept = axes.filter(({ size }) => size > FLAT * Math.max(axes[0]!.size, 1));
  if (kept.length === axes.length) return pointOf(carriedDirection(invertMatrix4(matrix), move));
  const inside = kept.map(({ axis, carried, size }) => {
    const share = dot(carried, move) / size ** 2;
    return [axis[0] * share, axis[1] * share, axis[2] * share] as const;
  });
  return pointOf(
    inside.reduce<Vector3>((sum, part) => [sum[0] + part[0], sum[1] + part[1], sum[2] + part[2]], [0, 0, 0]),
  );
}

function pointOf([x, y, z]: Vector3): SpacePoint {
  return { x, y, z };
}
