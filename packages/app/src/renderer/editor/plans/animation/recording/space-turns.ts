/** Turns of 3D objects that are drawn otherwise than their record says: a model that walks is turned the way it goes. */
import { multiplyQuaternions } from '@velmora/core/base/numbers/quaternions';
import { millionths } from '@velmora/core/base/numbers/rounding';
import {
  nearestEquivalentRotation,
  quaternionOfRotation,
  rotationOfQuaternion,
} from '@velmora/core/geometry/rotations';
import { NO_ROTATION } from '@velmora/core/objects/catalogue/spatial-values';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Quaternion, SpacePoint } from '@velmora/core/objects/records/property-values';

type Rotation = SpacePoint | Quaternion;

interface Turned {
  readonly rotationMode?: 'quaternion';
  readonly rotation?: Rotation;
}

export const rotationOf = (object: ObjectRecord): Rotation => (object as Turned).rotation ?? NO_ROTATION;

/**
 * The rotation of the object's own with which it is drawn as it was turned. Angles go on from the ones that it has, so
 * that nothing spins round on its way there.
 *
 * @param asked as it is drawn
 */
export function ownRotation(asked: Rotation, own: ObjectRecord, shown: ObjectRecord): Rotation {
  const [before, drawn] = [rotationOf(own), rotationOf(shown)];
  const { rotationMode } = own as Turned;
  const isDrawnSo = before === drawn || sameRotation(before, drawn);
  if (isDrawnSo && (rotationMode === 'quaternion') === 'w' in asked) return asked;
  const [x, y, z, w] = quaternionOfRotation(drawn);
  const change = multiplyQuaternions([-x, -y, -z, w], quaternionOfRotation(asked));
  const turn = multiplyQuaternions(quaternionOfRotation(before), change);
  const rotation = rotationOfQuaternion(turn, rotationMode);
  if ('w' in rotation || 'w' in before) return rotation;
  const angles = nearestEquivalentRotation(rotation, before);
  return { x: millionths(angles.x), y: millionths(angles.y), z: millionths(angles.z) };
}

function sameRotation(a: Rotation, b: Rotation): boolean {
  const [one, other] = [quaternionOfRotation(a), quaternionOfRotation(b)];
  return one.every((part, index) => Math.abs(part - other[index]!) < 1e-9);
}
