/** The slide's camera as marks and gestures need it: where places in space are seen, and what lies behind a point. */
import { cameraViewMatrix } from '@velmora/core/animation/space/placed-camera';
import { cross, dot, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import { cameraPerspectiveOrigin, defaultCameraDistance, lensShiftSlope } from '@velmora/core/objects/geometry/camera';
import type { Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { SceneCamera } from '@velmora/core/scene/types';
import type { SlideSize } from '@velmora/core/themes/records';

export interface SpaceView {
  readonly eye: Vector3;
  /** To the right, up, and away from what the camera looks at: each of the length 1. */
  readonly side: Vector3;
  readonly up: Vector3;
  readonly back: Vector3;
  /** How far from the eye a length is seen as it is. */
  readonly focal: number;
  /** Where the way that the lens looks meets the slide. */
  readonly center: Point;
  readonly size: SlideSize;
  /** One pixel of the screen, in units of the slide. */
  readonly pixel: number;
}

/** Nothing nearer to the camera is seen. */
export const NEAREST = 1;

export function spaceView(size: SlideSize, camera: SceneCamera, pixel: number): SpaceView {
  const { focalLength, lensShift, position } = camera;
  const view = cameraViewMatrix(camera, lensShiftSlope(size, focalLength, lensShift));
  const row = (at: 0 | 1 | 2): Vector3 => [view[at], view[at + 4]!, view[at + 8]!];
  return {
    eye: vectorOf(position),
    side: row(0),
    up: row(1),
    back: row(2),
    focal: defaultCameraDistance(size, focalLength),
    center: cameraPerspectiveOrigin(size, lensShift),
    size,
    pixel,
  };
}

/** How far in front of the camera. */
export function depthOf({ eye, back }: SpaceView, place: Vector3): number {
  return dot(minus(eye, place), back);
}

/** Nothing for what is behind the camera, or too near. */
export function projected(view: SpaceView, place: Vector3): Point | undefined {
  const depth = depthOf(view, place);
  if (depth <= NEAREST) return undefined;
  const way = minus(place, view.eye);
  const size = view.focal / depth;
  return { x: view.center.x + dot(way, view.side) * size, y: view.center.y - dot(way, view.up) * size };
}

/** From the eye through a point of the slide; so long that it ends where the depth is 1. */
export function rayThrough({ side, up, back, focal, center }: SpaceView, { x, y }: Point): Vector3 {
  const [across, above] = [(x - center.x) / focal, (center.y - y) / focal];
  return [0, 1, 2].map((at) => side[at]! * across + up[at]! * above - back[at]!) as unknown as Vector3;
}

/** Where the plane is seen under the point; nothing where it isn't. */
export function onPlane(view: SpaceView, at: Point, origin: Vector3, normal: Vector3): Vector3 | undefined {
  const ray = rayThrough(view, at);
  const slope = dot(ray, normal);
  if (Math.abs(slope) < 1e-9) return undefined;
  const reach = dot(minus(origin, view.eye), normal) / slope;
  return reach > 0 ? plus(view.eye, times(ray, reach)) : undefined;
}

/** How a small way along the direction is seen there, for a way of 1. */
export function seenDirection(view: SpaceView, place: Vector3, direction: Vector3): Point {
  const way = minus(place, view.eye);
  const depth = depthOf(view, place);
  const [across, above, nearer] = [dot(direction, view.side), dot(direction, view.up), dot(direction, view.back)];
  const size = view.focal / depth;
  return {
    x: size * (across + (dot(way, view.side) * nearer) / depth),
    y: -size * (above + (dot(way, view.up) * nearer) / depth),
  };
}

/** So little of an axis is left to be seen when it points at the viewer. */
const END_ON = 0.2;

/** Whether the axis points so much at the viewer, or away, that nobody could drag along it. */
export function isEndOn(view: SpaceView, place: Vector3, axis: Vector3): boolean {
  const { x, y } = seenDirection(view, place, axis);
  return (Math.hypot(x, y) * depthOf(view, place)) / view.focal < END_ON;
}

// Vectors

export const vectorOf = ({ x, y, z }: SpacePoint): Vector3 => [x, y, z];
export const plus = (a: Vector3, b: Vector3): Vector3 => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const minus = (a: Vector3, b: Vector3): Vector3 => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const times = ([x, y, z]: Vector3, by: number): Vector3 => [x * by, y * by, z * by];

/** Of the length 1; nothing for a vector that has no direction. */
export function unit(vector: Vector3): Vector3 | undefined {
  const length = Math.hypot(...vector);
  return length > 1e-9 ? times(vector, 1 / length) : undefined;
}

/** Any two directions across the axis and each other. */
export function across(axis: Vector3): readonly [Vector3, Vector3] {
  const first = unit(cross(Math.abs(axis[1]) < 0.9 ? [0, 1, 0] : [1, 0, 0], axis))!;
  return [first, cross(axis, first)];
}
