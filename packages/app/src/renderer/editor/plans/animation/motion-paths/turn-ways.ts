/**
 * The way of what turns so far and comes to stand there: around the one point that stays in its place. Nothing else tells
 * where that is.
 */
import type { AnimationTarget, AnimationValue } from '@velmora/core/animation/records';
import { cross, dot, multiplyQuaternions, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import { RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import { quaternionOfRotation, turnedVector } from '@velmora/core/geometry/rotations';
import { turnAbout } from '@velmora/core/geometry/turned-rotation';
import type { Quaternion, SpacePoint } from '@velmora/core/objects/records/property-values';
import { minus, plus, times } from '../../../geometry/manipulator/view.ts';
import type { RoundWay } from './round-ways.ts';

export type ValueOf = (target: AnimationTarget) => AnimationValue | undefined;
export type Rotation = SpacePoint | Quaternion;

/** In degrees. Of a shorter way round nobody sees that it is straight. */
const LEAST_SWEEP = 5;

export function wayBetween(from: Vector3, to: Vector3, { axis, angle }: Turn): RoundWay {
  const half = Math.tan((angle * RADIANS_PER_DEGREE) / 2);
  const way = minus(to, from);
  const along = times(axis, dot(way, axis));
  const across = minus(way, along);
  if (Math.abs(half) < Math.tan((LEAST_SWEEP * RADIANS_PER_DEGREE) / 2)) {
    return { sweep: 0, at: (progress) => spacePoint(plus(from, times(way, progress))) };
  }
  const toMiddle = plus(times(across, 0.5), times(cross(axis, across), 1 / (2 * half)));
  const middle = plus(from, toMiddle);
  return {
    sweep: angle,
    at: (progress) => {
      const turn = turnAbout(axis, angle * progress * RADIANS_PER_DEGREE);
      return spacePoint(plus(plus(middle, turnedVector(turn, times(toMiddle, -1))), times(along, progress)));
    },
  };
}

const spacePoint = ([x, y, z]: Vector3): SpacePoint => ({ x, y, z });

export interface Turn {
  readonly axis: Vector3;
  /** In degrees. */
  readonly angle: number;
}

export function turnBetween(from: Rotation, to: Rotation): Turn {
  const upright = { axis: [0, 1, 0] as const, angle: to.y - from.y };
  // The upright axis is the outermost one: its angle also counts whole turns.
  if (!('w' in from) && !('w' in to) && from.x === to.x && from.z === to.z) return upright;
  const [x, y, z, w] = quaternionOfRotation(from);
  const turn = multiplyQuaternions(quaternionOfRotation(to), [-x, -y, -z, w]);
  const sine = Math.hypot(turn[0], turn[1], turn[2]);
  if (sine === 0) return { ...upright, angle: 0 };
  const sign = turn[3] < 0 ? -1 : 1;
  const axis = times([turn[0], turn[1], turn[2]], sign / sine) as readonly [number, number, number];
  return { axis, angle: (2 * Math.atan2(sine, sign * turn[3])) / RADIANS_PER_DEGREE };
}
