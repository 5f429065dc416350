/**
 * How something turns to look at a point: first about its own upright axis, then up or down. So a figure that looks
 * behind itself turns round, and doesn't fall over backwards.
 */
import { cross, dot, multiplyQuaternions, type Turn, type Vector3 } from '../../base/numbers/quaternions.ts';
import { clamp } from '../../base/numbers/rounding.ts';
import { turnedVector } from '../../geometry/rotations.ts';
import { turnAbout } from '../../geometry/turned-rotation.ts';

/** The direction of an axis such as `x` or `-z`. */
export function aimVector(axis: string): Vector3 {
  const sign = axis.startsWith('-') ? -1 : 1;
  const along = (name: string) => (axis.endsWith(name) ? sign : 0);
  return [along('x'), along('y'), along('z')];
}

/** The axis about which it turns round. What points with its own upright axis turns about its front. */
export function uprightVector(axis: string): Vector3 {
  return axis.endsWith('y') ? [0, 0, 1] : [0, 1, 0];
}

/** The turn that makes what looks along `pointing` look along `direction`, or that part of it. */
export function aimTurn(pointing: Vector3, upright: Vector3, direction: Vector3, strength: number): Turn | undefined {
  const up = unitVector(upright);
  const [from, to] = [unitVector(pointing), unitVector(direction)];
  if (!up || !from || !to) return undefined;

  const [levelFrom, levelTo] = [unitVector(levelPart(from, up), LEVEL), unitVector(levelPart(to, up), LEVEL)];
  const share = clamp(strength, 0, 1);
  const round = levelFrom && levelTo ? Math.atan2(dot(cross(levelFrom, levelTo), up), dot(levelFrom, levelTo)) : 0;
  const rise = Math.asin(clamp(dot(to, up), -1, 1)) - Math.asin(clamp(dot(from, up), -1, 1));

  const turn = turnAbout(up, round * share);
  const heading = levelFrom ? turnedVector(turn, levelFrom) : levelTo;
  if (!heading) return undefined; // straight up or down: there is no side to turn to
  return multiplyQuaternions(turnAbout(cross(heading, up), rise * share), turn);
}

/** Directions nearer than this to the upright axis have no side to turn to. */
const LEVEL = 1e-9;

function levelPart(vector: Vector3, up: Vector3): Vector3 {
  const height = dot(vector, up);
  return [vector[0] - height * up[0], vector[1] - height * up[1], vector[2] - height * up[2]];
}

/** The vector with the length 1; nothing for one that is shorter than `least`. */
export function unitVector([x, y, z]: Vector3, least = 0): Vector3 | undefined {
  const length = Math.hypot(x, y, z);
  return length > least && Number.isFinite(length) ? [x / length, y / length, z / length] : undefined;
}
