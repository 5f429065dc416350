/** Aiming a light by its crosshair: at what lies under the pointer, or else as far away as it was. */
import { cross, dot, type Turn, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SpaceChange } from './changes.ts';
import { across, depthOf, minus, plus, rayThrough, type SpaceView, times, unit } from './view.ts';

export interface AimedLight {
  readonly position: Vector3;
  readonly target: Vector3;
  /** It has a point of interest of its own. */
  readonly targeted: boolean;
}

export type AimFollow = (to: Point, together: boolean) => SpaceChange | null;

/** A light can't shine at itself. */
const NEAREST_AIM = 1;

/** @param pick the place in space under a point of the slide */
export function lightAimFollow(
  { position, target, targeted }: AimedLight,
  view: SpaceView,
  press: Point,
  center: Point,
  pick: (at: Point) => Vector3 | undefined,
): AimFollow {
  let depth = depthOf(view, target);
  return (pointer, together) => {
    const to = { x: pointer.x + center.x - press.x, y: pointer.y + center.y - press.y };
    const picked = pick(to);
    if (picked) depth = depthOf(view, picked);
    const aim = picked ?? plus(view.eye, times(rayThrough(view, to), depth));
    const way = minus(aim, target);
    if (together) return targeted ? { move: way, aim: way } : { move: way };
    if (Math.hypot(...minus(aim, position)) < NEAREST_AIM) return null;
    if (targeted) return { aim: way };
    return { turn: turnBetween(minus(target, position), minus(aim, position)) };
  };
}

/** The shortest turn from one direction to another. */
function turnBetween(from: Vector3, to: Vector3): Turn {
  const [a, b] = [unit(from), unit(to)];
  if (!a || !b) return [0, 0, 0, 1];
  const cosine = dot(a, b);
  if (cosine < -0.999999) return [...across(a)[0], 0];
  const [x, y, z] = cross(a, b);
  const length = Math.hypot(x, y, z, 1 + cosine);
  return [x / length, y / length, z / length, (1 + cosine) / length];
}
