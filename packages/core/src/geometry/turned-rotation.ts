/** A rotation that is turned further, and whose angles go on from where they were: nothing jumps by a full turn. */
import { decomposeMatrix4, type Matrix4 } from '../base/numbers/matrices.ts';
import { multiplyQuaternions, type Turn } from '../base/numbers/quaternions.ts';
import { RADIANS_PER_DEGREE } from '../base/numbers/rounding.ts';
import type { Quaternion, SpacePoint } from '../objects/records/property-values.ts';
import {
  nearestEquivalentAngle,
  nearestEquivalentRotation,
  quaternionOfRotation,
  rotationOfQuaternion,
} from './rotations.ts';

/** Far below half a turn, at which nobody could say which way the angles went. */
const STEP = 30 * RADIANS_PER_DEGREE;

/**
 * @param turn in the space of the slide
 * @param parent the space in which the object stands, when it hangs on something
 */
export function turnedRotation(
  current: SpacePoint | Quaternion,
  mode: 'quaternion' | undefined,
  turn: Turn,
  parent?: Matrix4,
): SpacePoint | Quaternion {
  const own = parent ? turnInside(parent, turn) : turn;
  const from = quaternionOfRotation(current);
  if (mode === 'quaternion' || 'w' in current) return rotationOfQuaternion(multiplyQuaternions(own, from), mode);

  const [x, y, z, w] = own;
  const length = Math.hypot(x, y, z);
  const axis = length > 0 ? ([x / length, y / length, z / length] as const) : ([0, 0, 1] as const);
  const angle = 2 * Math.atan2(length, w);
  const steps = Math.max(1, Math.ceil(angle / STEP));
  let angles = current;
  for (let step = 1; step <= steps; step += 1) {
    const part = turnAbout(axis, (angle * step) / steps);
    const reached = rotationOfQuaternion(multiplyQuaternions(part, from), undefined) as SpacePoint;
    angles = nearestEquivalentRotation(reached, angles);
  }
  return {
    x: nearestEquivalentAngle(angles.x, current.x),
    y: nearestEquivalentAngle(angles.y, current.y),
    z: nearestEquivalentAngle(angles.z, current.z),
  };
}

/** @param axis of the length 1 */
export function turnAbout([x, y, z]: readonly [number, number, number], radians: number): Turn {
  const sine = Math.sin(radians / 2);
  return [x * sine, y * sine, z * sine, Math.cos(radians / 2)];
}

/** The same turn as the parent's own axes tell it. */
function turnInside(parent: Matrix4, turn: Turn): Turn {
  const { rotation, scale } = decomposeMatrix4(parent);
  const length = Math.hypot(...rotation);
  if (length === 0) return turn;
  const [ax, ay, az, aw] = rotation.map((part) => part / length) as unknown as Turn;
  const [x, y, z, w] = multiplyQuaternions(multiplyQuaternions([-ax, -ay, -az, aw], turn), [ax, ay, az, aw]);
  return scale[0] < 0 ? [x, -y, -z, w] : [x, y, z, w];
}
