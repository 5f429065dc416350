/** Handles as they are seen: as large on the screen at every depth and zoom, each at the place that says what it does. */
import { dot, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import type { Point } from '@velmora/core/objects/records/property-values';
import { AXES, type Axis, type Handle, type Manipulator } from './handles.ts';
import {
  across,
  depthOf,
  isEndOn,
  minus,
  plus,
  projected,
  seenDirection,
  type SpaceView,
  times,
  unit,
} from './view.ts';

/**
 * Places and radii are in the units that `projected` gives; sizes in screen pixels become such
 * units through `view.pixel`.
 */
export type LaidHandle = { readonly handle: Handle } & (
  | { readonly form: 'line'; readonly from: Point; readonly to: Point }
  | { readonly form: 'arc' | 'square'; readonly points: readonly Point[] }
  /** `upNearer`: an axis that points at the viewer, and a little up from there. */
  | { readonly form: 'circle'; readonly center: Point; readonly radius: number; readonly upNearer?: boolean }
  | { readonly form: 'disc'; readonly center: Point; readonly radius: number }
);

/** In pixels of the screen. */
const SIZES = { axis: 76, end: 14, square: [24, 40], center: 7, ring: 70, view: 84, aim: 10 } as const;
/**
 * A whole ring yields one point more than this, as the first is repeated to close it.
 */
const RING_POINTS = 64;

/** Nothing of a manipulator that stands behind the camera but the aim of its light, when that is in sight. */
export function layoutHandles(manipulator: Manipulator, view: SpaceView): readonly LaidHandle[] {
  // May be undefined. The list keeps the order of the manipulator's handles, from the back to the
  // front, and leaves out those that can't be laid.
  const center = projected(view, manipulator.origin);
  return manipulator.handles.flatMap((handle) => laidHandle(handle, manipulator, view, center) ?? []);
}

/** So long a way in space is seen as one pixel, where the manipulator stands. */
function lengthOfPixel(view: SpaceView, origin: Vector3): number {
  // By similar triangles: at a depth equal to the focal length it is `view.pixel`, at twice that
  // depth twice as much.
  return (view.pixel * depthOf(view, origin)) / view.focal;
}

/**
 * Shared with the turning of a ring seen from its edge, which looks for the pressed spot on this
 * same circle. Another radius there would roll the ring from a spot that isn't the one drawn.
 */
export const ringRadius = (view: SpaceView, origin: Vector3): number => SIZES.ring * lengthOfPixel(view, origin);

function laidHandle(
  handle: Handle,
  manipulator: Manipulator,
  view: SpaceView,
  center: Point | undefined,
): LaidHandle | undefined {
  const { pixel } = view;
  // Comes before the check of the center, because the target can be in sight while the light
  // itself is not.
  if (handle.part === 'aim') {
    const at = manipulator.target && projected(view, manipulator.target);
    return at && { handle, form: 'disc', center: at, radius: SIZES.aim * pixel };
  }
  if (!center) return undefined;
  switch (handle.part) {
    case 'center':
      return { handle, form: 'disc', center, radius: SIZES.center * pixel };
    case 'free':
      return { handle, form: 'disc', center, radius: SIZES.ring * pixel };
    case 'view':
      return { handle, form: 'circle', center, radius: SIZES.view * pixel };
    case 'axis':
      return axisHandle(handle, handle.axis, manipulator, view, center);
    case 'plane':
      return planeHandle(handle, handle.normal, manipulator, view);
    case 'ring':
      return ringHandle(handle, manipulator.axes[handle.axis], manipulator.origin, view);
    default:
      return undefined;
  }
}

function axisHandle(
  handle: Handle,
  name: Axis,
  { origin, axes }: Manipulator,
  view: SpaceView,
  center: Point,
): LaidHandle | undefined {
  const axis = axes[name];
  if (isEndOn(view, origin, axis)) {
    // The same sum and the same threshold as in `endOnMove`, so that the mark agrees with the
    // direction of the drag. A negative y is up on the screen.
    const rise = seenDirection(view, origin, axis).y * Math.sign(dot(axis, view.back));
    return { handle, form: 'circle', center, radius: SIZES.end * view.pixel, upNearer: rise < -1e-6 };
  }
  // 76 pixels long when the axis lies across the view, and shorter the more it leans. A tip out of
  // sight drops the handle.
  const to = projected(view, plus(origin, times(axis, SIZES.axis * lengthOfPixel(view, origin))));
  return to && { handle, form: 'line', from: center, to };
}

function planeHandle(
  handle: Handle,
  normal: Axis,
  { origin, axes }: Manipulator,
  view: SpaceView,
): LaidHandle | undefined {
  const [a, b] = AXES.filter((axis) => axis !== normal).map((axis) => axes[axis]) as [Vector3, Vector3];
  const toEye = unit(minus(view.eye, origin));
  if (!toEye || Math.abs(dot(toEye, axes[normal])) < 0.2) return undefined; // seen from its edge
  const unitLength = lengthOfPixel(view, origin);
  // The square runs from 24 to 40 pixels along both axes, which keeps it clear of the center's
  // disc and of the arrows.
  const [near, far] = SIZES.square.map((length) => length * unitLength) as [number, number];
  const corners = [
    [near, near],
    [far, near],
    [far, far],
    [near, far],
  ] as const;
  const points = corners.map(([along, up]) => projected(view, plus(origin, plus(times(a, along), times(b, up)))));
  // One corner out of sight drops the whole square, since the other three would make a different
  // shape.
  return points.every((point) => point !== undefined)
    ? { handle, form: 'square', points: points as readonly Point[] }
    : undefined;
}

/** The half that faces the viewer; all of it when it is seen from the front. */
function ringHandle(handle: Handle, axis: Vector3, origin: Vector3, view: SpaceView): LaidHandle | undefined {
  const toEye = unit(minus(view.eye, origin));
  if (!toEye) return undefined;
  // Within about 8 degrees of the line of sight, the whole ring is nearly level to the viewer, and
  // cutting it in half would hide parts that are plainly seen.
  const isWhole = Math.abs(dot(axis, toEye)) > 0.99;
  const [first, second] = across(axis);
  const radius = ringRadius(view, origin);
  const ring = Array.from({ length: RING_POINTS }, (_, at) => {
    const angle = (at / RING_POINTS) * 2 * Math.PI;
    return plus(times(first, Math.cos(angle)), times(second, Math.sin(angle)));
  });
  const isNear = ring.map((way) => isWhole || dot(way, toEye) >= 0);
  // The near half may run across the end of the list, so the arc starts at the near spot that
  // follows a far one. With spots 48 to 63 and 0 to 16 near, it starts at 48; `at(-1)` lets spot 0
  // look back at the last.
  const start = isWhole ? 0 : isNear.findIndex((near, at) => near && !isNear.at(at - 1));
  const points: Point[] = [];
  for (let step = 0; step <= RING_POINTS; step += 1) {
    const at = (start + step) % RING_POINTS;
    // The first far spot ends the half; a whole ring goes on until it is back at its first point.
    if (!isNear[at]) break;
    const point = projected(view, plus(origin, times(ring[at]!, radius)));
    if (point) points.push(point);
    if (!isWhole && step === RING_POINTS - 1) break;
  }
  // A single point makes no arc.
  return points.length > 1 ? { handle, form: 'arc', points } : undefined;
}
