/**
 * Places in space: slides measure in canvas units, 3D models in meters. Space has its y axis up.
 */
import { composeMatrix4, multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import {
  cross,
  multiplyQuaternions,
  quaternionOfAxes,
  type Turn,
  type Vector3,
} from '../../base/numbers/quaternions.ts';
import { CATCHER_REST, quaternionOfRotation } from '../../geometry/rotations.ts';
import { NO_ROTATION, WHOLE_SCALE } from '../catalogue/spatial-values.ts';
import type { LightObject, ShadowCatcherObject } from '../records/object-record.ts';
import type { Quaternion, SpacePoint } from '../records/property-values.ts';

/** Meters per canvas unit where the master doesn't say it: a slide is 19.2 meters wide. */
export const DEFAULT_UNIT_SCALE = 0.01;

interface SpacePlace {
  readonly position: SpacePoint;
  readonly rotation?: SpacePoint | Quaternion;
  readonly scale?: SpacePoint;
}

/** Where an object puts what it holds, in what it hangs on. */
export function spaceObjectMatrix({ position, rotation = NO_ROTATION, scale = WHOLE_SCALE }: SpacePlace): Matrix4 {
  return composeMatrix4(vectorOf(position), quaternionOfRotation(rotation), vectorOf(scale));
}

/** The same for the meshes of a model, whose file counts in meters. */
export function modelMeshMatrix(object: Matrix4, unitScale = DEFAULT_UNIT_SCALE): Matrix4 {
  const size = 1 / unitScale;
  return multiplyMatrix4(object, [size, 0, 0, 0, 0, size, 0, 0, 0, 0, size, 0, 0, 0, 0, 1]);
}

/** A square of one unit, laid over the catcher. */
export function catcherPlaneMatrix(catcher: ShadowCatcherObject): Matrix4 {
  const { position, rotation = NO_ROTATION, orientation = 'y', width, height } = catcher;
  const turn = multiplyQuaternions(quaternionOfRotation(rotation), CATCHER_REST[orientation]);
  return composeMatrix4(vectorOf(position), turn, [width, height, 1]);
}

/** A light shines along its negative z axis, at its point of interest when it has one. */
export function lightLocalMatrix(light: LightObject): Matrix4 {
  const { position, pointOfInterest, scale = WHOLE_SCALE } = light;
  const turn = pointOfInterest && turnToward(position, pointOfInterest);
  return turn ? composeMatrix4(vectorOf(position), turn, vectorOf(scale)) : spaceObjectMatrix(light);
}

/** Nothing for two points that are one. */
function turnToward(from: SpacePoint, to: SpacePoint): Turn | undefined {
  const back = unit([from.x - to.x, from.y - to.y, from.z - to.z]);
  if (!back) return undefined;
  const side = unit(cross([0, 1, 0], back)) ?? unit(cross([0, 0, 1], back))!;
  return quaternionOfAxes([side, cross(back, side), back]);
}

function unit([x, y, z]: Vector3): Vector3 | undefined {
  const length = Math.hypot(x, y, z);
  return length > 0 ? [x / length, y / length, z / length] : undefined;
}

/** Where a point inside of the matrix's space lies outside of it. */
export function placeSpacePoint(matrix: Matrix4, { x, y, z }: SpacePoint): SpacePoint {
  const along = (row: 0 | 1 | 2) => matrix[row] * x + matrix[row + 4]! * y + matrix[row + 8]! * z + matrix[row + 12]!;
  return { x: along(0), y: along(1), z: along(2) };
}

function vectorOf({ x, y, z }: SpacePoint): Vector3 {
  return [x, y, z];
}
