/**
 * The camera that looks at a slide's 3D layer.
 *
 * Without settings it stands where the slide just fills its picture, whatever lens it has. Space has its y axis up, with
 * the lower edge of the slide at 0. Film is 36 mm long, along the longer side of the slide.
 *
 * A lens that is shifted up shows more of what is above, without any line toppling over. So that the slide still fills
 * the picture, the camera then stands lower.
 */
import { isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { dot, type Vector3 } from '../../base/numbers/quaternions.ts';
import { GEOMETRY_EPSILON, LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import { quaternionOfRotation, turnedVector } from '../../geometry/rotations.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { placedRefusal } from '../../messages/author-message.ts';
import type { SceneCamera } from '../../scene/types.ts';
import { formatNumber } from '../../values/formats.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { DEFAULT_FOCAL_LENGTH } from '../catalogue/camera.ts';
import { positiveLength } from '../catalogue/number-domains.ts';
import { canonicalSourceForms, isNoRotation, isWholeScale, WHOLE_SCALE } from '../catalogue/spatial-values.ts';
import type { CameraObject, FloorObject, ObjectOf } from '../records/object-record.ts';
import type { Frame, Point, Quaternion, SpacePoint } from '../records/property-values.ts';

type Size = Pick<Frame, 'width' | 'height'>;
type CameraSettings = Omit<CameraObject, 'id' | 'type'>;

// Optics

const FILM_LENGTH = 36;

/** How far from the slide a camera stands whose picture it fills. */
export function defaultCameraDistance({ width, height }: Size, focalLength = DEFAULT_FOCAL_LENGTH): number {
  return (Math.max(width, height) * focalLength) / FILM_LENGTH;
}

function defaultCameraHeight({ height }: Pick<Size, 'height'>, lensShift = 0): number {
  return height / 2 - lensShift;
}

/** The point of the slide that the unmoved camera stands before. */
export function cameraPerspectiveOrigin({ width, height }: Size, lensShift = 0): Point {
  return { x: width / 2, y: height / 2 + lensShift };
}

/** By how much the camera looks below the middle of its picture, as the rise over a length of 1. */
export function lensShiftSlope(size: Size, focalLength?: number, lensShift = 0): number {
  return lensShift === 0 ? 0 : -lensShift / defaultCameraDistance(size, focalLength);
}

// Placement

export function resolveSlideCamera(size: Size, camera: CameraSettings = {}): SceneCamera {
  const { position, rotation, rotationMode, pointOfInterest } = camera;
  const { focalLength = DEFAULT_FOCAL_LENGTH, lensShift = 0 } = camera;
  return {
    position: {
      x: position?.x ?? size.width / 2,
      y: position?.y ?? defaultCameraHeight(size, lensShift),
      z: position?.z ?? defaultCameraDistance(size, focalLength),
    },
    ...(rotation && { rotation: { ...rotation } }),
    ...(rotationMode && { rotationMode }),
    focalLength,
    lensShift,
    ...(pointOfInterest && { target: { ...pointOfInterest } }),
  };
}

/** The point in the middle of the picture: its point of interest, else where it looks at the plane of the slide. */
export function cameraTarget(size: Size, camera: CameraSettings = {}): SpacePoint {
  const { position, rotation, target, focalLength, lensShift } = resolveSlideCamera(size, camera);
  if (target) return target;

  const { forward, up } = cameraDirections(rotation);
  const slope = lensShiftSlope(size, focalLength, lensShift);
  const view = unit([forward[0] - slope * up[0], forward[1] - slope * up[1], forward[2] - slope * up[2]]);
  const toSlide = Math.abs(view[2]) > GEOMETRY_EPSILON ? -position.z / view[2] : 0;
  const reach = toSlide > 0 ? toSlide : Math.abs(position.z);
  const distance = reach > LEAST_POSITIVE ? reach : defaultCameraDistance(size, focalLength);
  return {
    x: position.x + view[0] * distance,
    y: position.y + view[1] * distance,
    z: position.z + view[2] * distance,
  };
}

export function cameraDirections(rotation?: SpacePoint | Quaternion): { forward: Vector3; up: Vector3 } {
  if (!rotation) return { forward: [0, 0, -1], up: [0, 1, 0] };
  const turn = quaternionOfRotation(rotation);
  return { forward: turnedVector(turn, [0, 0, -1]), up: turnedVector(turn, [0, 1, 0]) };
}

function unit(vector: Vector3): Vector3 {
  const length = Math.sqrt(dot(vector, vector));
  return [vector[0] / length, vector[1] / length, vector[2] / length];
}

// Overrides

export type SpaceObject = CameraObject | FloorObject | ObjectOf<'light' | 'model' | 'shadow-catcher'>;

/**
 * What a layout or a slide changes of an inherited 3D object, checked and completed; null for what goes back to its
 * default.
 */
export function spaceOverrideChanges(object: SpaceObject, override: PlainRecord, at: KeyPath): PlainRecord {
  const { position, rotation, scale } = override;
  const place = [...at, 'position'];
  const moved = isRecord(position) ? { ...object.position, ...position } : position;
  if (object.type === 'floor') {
    if (rotation !== undefined) {
      const turned = [...at, 'rotation'];
      throw placedRefusal(new TypeError(), { code: 'file.floor-position', values: { at: turned } }, turned);
    }
    return position === undefined ? {} : { position: canonicalSourceForms.floorPosition(moved, place) };
  }
  const canonicalPosition =
    object.type === 'camera' ? canonicalSourceForms.cameraPosition : canonicalSourceForms.spacePosition;
  const changes: Record<string, unknown> = {};
  if (position !== undefined) changes.position = canonicalPosition(moved, place);
  if (rotation !== undefined) {
    const turned = canonicalSourceForms.spaceRotation(rotation, object.rotationMode, [...at, 'rotation']);
    changes.rotation = isNoRotation(turned) ? null : turned;
  }
  if (scale !== undefined && (object.type === 'model' || object.type === 'light')) {
    const whole = isRecord(scale) ? { ...(object.scale ?? WHOLE_SCALE), ...scale } : scale;
    const scaled = canonicalSourceForms.spaceScale(whole, [...at, 'scale']);
    changes.scale = isWholeScale(scaled) ? null : scaled;
  }
  if (object.type === 'shadow-catcher') {
    for (const side of ['width', 'height']) {
      if (override[side] !== undefined) {
        changes[side] = readFormatValue(formatNumber(positiveLength), override[side], [...at, side]);
      }
    }
  }
  return changes;
}
