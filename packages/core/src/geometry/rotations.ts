/**
 * Rotations in space as objects hold them: three angles in degrees, or a quaternion.
 *
 * The angles turn about z first, then about x, then about y, each about an axis that stays where it is. Space has its
 * y axis up.
 */
import { decomposeMatrix4, type Matrix4 } from '../base/numbers/matrices.ts';
import { cross, dot, multiplyQuaternions, type Turn, type Vector3 } from '../base/numbers/quaternions.ts';
import { LEAST_POSITIVE, millionths, RADIANS_PER_DEGREE } from '../base/numbers/rounding.ts';
import type { Quaternion, SpacePoint } from '../objects/records/property-values.ts';

/** The quaternion comes with a real part that isn't negative: its negative is the same rotation. */
export function rotationOfQuaternion(turn: Turn, mode: 'quaternion' | undefined): SpacePoint | Quaternion {
  if (mode !== 'quaternion') return anglesOfQuaternion(turn);
  const length = Math.hypot(...turn) * (turn[3] < 0 ? -1 : 1);
  const [x, y, z, w] = turn.map((part) => clean(part / length)) as unknown as Turn;
  return { w: length === 0 ? 1 : w, x, y, z };
}

function anglesOfQuaternion([x, y, z, w]: Turn): SpacePoint {
  const m02 = 2 * (x * z + y * w);
  const m10 = 2 * (x * y + z * w);
  const m11 = 1 - 2 * (x * x + z * z);
  const m12 = 2 * (y * z - x * w);
  const level = Math.hypot(m10, m11);
  const angles =
    level >= 1e-7
      ? { x: Math.atan2(-m12, level), y: Math.atan2(m02, 1 - 2 * (x * x + y * y)), z: Math.atan2(m10, m11) }
      : // Looking straight up or down, y and z turn about the same line: y takes all of it.
        { x: Math.atan2(-m12, level), y: Math.atan2(2 * (y * w - x * z), 1 - 2 * (y * y + z * z)), z: 0 };
  const degrees = (angle: number) => clean(angle / RADIANS_PER_DEGREE);
  return { x: degrees(angles.x), y: degrees(angles.y), z: degrees(angles.z) };
}

export function quaternionOfRotation(rotation: SpacePoint | Quaternion): Turn {
  if ('w' in rotation) return [rotation.x, rotation.y, rotation.z, rotation.w];
  const about = (axis: 0 | 1 | 2, angle: number): Turn => {
    const half = (angle * RADIANS_PER_DEGREE) / 2;
    const turn: [number, number, number, number] = [0, 0, 0, Math.cos(half)];
    turn[axis] = Math.sin(half);
    return turn;
  };
  const { x, y, z } = rotation;
  return multiplyQuaternions(about(1, y), multiplyQuaternions(about(0, x), about(2, z)));
}

/** Where a rotation takes a direction. */
export function turnedVector(turn: Turn, [x, y, z]: Vector3): Vector3 {
  const back: Turn = [-turn[0], -turn[1], -turn[2], turn[3]];
  const [rx, ry, rz] = multiplyQuaternions(multiplyQuaternions(turn, [x, y, z, 0]), back);
  return [rx, ry, rz];
}

function clean(value: number): number {
  return value || 0; // neither negative zero nor NaN
}

// Angles that go on from others

/** The angle and whole turns, as near to the reference as they come. */
export function nearestEquivalentAngle(value: number, reference: number): number {
  return value + 360 * Math.round((reference - value) / 360);
}

/** The same rotation, told by the angles nearest to the reference, so that nothing ever jumps by a full turn. */
export function nearestEquivalentRotation(angles: SpacePoint, reference: SpacePoint): SpacePoint {
  if (Math.abs(Math.cos(angles.x * RADIANS_PER_DEGREE)) < GIMBAL_TOLERANCE) {
    // Only the sum of y and z counts here, or their difference: both take half of what changes.
    const side = Math.sin(angles.x * RADIANS_PER_DEGREE) > 0 ? -1 : 1;
    const change = nearestEquivalentAngle(angles.y + side * angles.z - (reference.y + side * reference.z), 0);
    return {
      x: nearestEquivalentAngle(angles.x, reference.x),
      y: reference.y + change / 2,
      z: reference.z + (side * change) / 2,
    };
  }
  const direct = nearestAngles(angles, reference);
  const flipped = nearestAngles({ x: 180 - angles.x, y: angles.y + 180, z: angles.z + 180 }, reference);
  return distance(flipped, reference) < distance(direct, reference) ? flipped : direct;
}

const GIMBAL_TOLERANCE = 1e-6;

function nearestAngles({ x, y, z }: SpacePoint, reference: SpacePoint): SpacePoint {
  return {
    x: nearestEquivalentAngle(x, reference.x),
    y: nearestEquivalentAngle(y, reference.y),
    z: nearestEquivalentAngle(z, reference.z),
  };
}

function distance(a: SpacePoint, b: SpacePoint): number {
  return Math.abs(a.x - b.x) + Math.abs(a.y - b.y) + Math.abs(a.z - b.z);
}

// Shadow catchers

export interface CatcherPlacing {
  readonly position: SpacePoint;
  readonly rotation: SpacePoint | Quaternion;
  readonly width: number;
  readonly height: number;
}

/** How a catcher stands before it is turned: as a wall that faces the viewer (`z`), or flat, facing up (`y`). */
export const CATCHER_REST: Readonly<Record<'y' | 'z', Turn>> = {
  z: [0, 0, 0, 1],
  y: [-Math.SQRT1_2, 0, 0, Math.SQRT1_2],
};

/**
 * The catcher that covers a plane, given by its matrix: its width, its height and its place as columns. Nothing when
 * the plane has no area.
 */
export function catcherOfPlane(
  matrix: Matrix4,
  orientation: 'y' | 'z',
  mode: 'quaternion' | undefined,
): CatcherPlacing | undefined {
  const across: Vector3 = [matrix[0], matrix[1], matrix[2]];
  const down: Vector3 = [matrix[4], matrix[5], matrix[6]];
  const normal = unit(cross(across, down));
  const right = unit(across);
  if (!normal || !right) return undefined;

  const up = cross(normal, right);
  const width = millionths(Math.hypot(...across));
  const height = millionths(Math.abs(dot(down, up)));
  if (width < LEAST_POSITIVE || height < LEAST_POSITIVE) return undefined;

  const turned: Matrix4 = [...right, 0, ...up, 0, ...normal, 0, 0, 0, 0, 1];
  const [x, y, z, w] = CATCHER_REST[orientation];
  const own = multiplyQuaternions(decomposeMatrix4(turned).rotation, [-x, -y, -z, w]);
  return {
    position: { x: matrix[12], y: matrix[13], z: matrix[14] },
    rotation: rotationOfQuaternion(own, mode),
    width,
    height,
  };
}

function unit(vector: Vector3): Vector3 | undefined {
  const length = Math.hypot(...vector);
  if (!(length > 0) || !Number.isFinite(length)) return undefined;
  return [vector[0] / length, vector[1] / length, vector[2] / length];
}
