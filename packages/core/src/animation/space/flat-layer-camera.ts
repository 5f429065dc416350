/** What the camera of a slide does to everything that isn't 3D, and which of its values are animated. */
import { multiplyMatrix4, invertMatrix4, axesOf, type Matrix4 } from '../../base/numbers/matrices.ts';
import { principalAxes3 } from '../../base/numbers/principal-axes.ts';
import { dot, type Vector3 } from '../../base/numbers/quaternions.ts';
import { LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import { isNoRotation } from '../../objects/catalogue/spatial-values.ts';
import {
  cameraPerspectiveOrigin,
  defaultCameraDistance,
  defaultCameraHeight,
  lensShiftSlope,
} from '../../objects/geometry/camera.ts';
import { CAMERA_ID } from '../../objects/object-types.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';
import type { SceneCamera } from '../../scene/types.ts';
import type { PresentationAnimation } from '../records.ts';
import { carriedDirection } from './constrained-matrix.ts';
import { cameraViewMatrix } from './placed-camera.ts';
import type { SpaceConditions } from './space-solver.ts';

/** A move, or for a camera that is turned, a matrix about its perspective origin. */
export type FlatLayerTransform = { readonly translate: SpacePoint } | { readonly matrix: Matrix4 };

/** Nothing for a camera that stands where the slide fills its picture. */
export function flatLayerCameraTransform(
  size: SpaceConditions['size'],
  camera: SceneCamera,
): FlatLayerTransform | undefined {
  const { position, target, rotation, focalLength, lensShift } = camera;
  const distance = defaultCameraDistance(size, focalLength);
  const origin = cameraPerspectiveOrigin(size, lensShift);
  if (!target && (!rotation || isNoRotation(rotation))) {
    const seen = (way: number) => (Math.abs(way) < LEAST_POSITIVE ? 0 : way);
    const translate = {
      x: seen(origin.x - position.x),
      y: seen(position.y - defaultCameraHeight(size, lensShift)),
      z: seen(distance - position.z),
    };
    return translate.x || translate.y || translate.z ? { translate } : undefined;
  }
  const view = cameraViewMatrix(camera, lensShiftSlope(size, focalLength, lensShift));
  const matrix = [
    upsideDown(0, size.height, 0),
    view,
    upsideDown(origin.x, origin.y, distance),
    moved(-origin.x, -origin.y),
  ].reduce((inner, outer) => multiplyMatrix4(outer, inner), moved(origin.x, origin.y));
  return { matrix };
}

function moved(x: number, y: number): Matrix4 {
  return [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, y, 0, 1];
}

/** Between the slide, where y goes down, and space, where it goes up. */
function upsideDown(x: number, y: number, z: number): Matrix4 {
  return [1, 0, 0, 0, 0, -1, 0, 0, 0, 0, 1, 0, x, y, z, 1];
}

// Animation

export interface CameraAnimation {
  /** Numbers that the camera starts with, by parameter. */
  readonly starts: ReadonlyMap<string, number>;
  /** The parameters that some step moves. */
  readonly stepped: ReadonlySet<string>;
}

const STILL_CAMERA: CameraAnimation = { starts: new Map(), stepped: new Set() };

/** The very same record for all slides whose camera isn't animated. */
export function cameraAnimatedParameters({
  initial = [],
  steps,
}: Pick<PresentationAnimation, 'initial' | 'steps'>): CameraAnimation {
  const starts = initial.flatMap(({ target, value }): [string, number][] =>
    target.objectId === CAMERA_ID && typeof value === 'number' ? [[target.parameter, value]] : [],
  );
  const stepped = steps.flatMap(({ curves }) =>
    curves.flatMap(({ target, keyframes }) =>
      target.objectId === CAMERA_ID && keyframes.length > 0 ? [target.parameter] : [],
    ),
  );
  if (starts.length === 0 && stepped.length === 0) return STILL_CAMERA;
  return { starts: new Map(starts), stepped: new Set(stepped) };
}

// Moves inside of other spaces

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
