/** Where a 3D object stands that two slides have, on its way from the one to the other. */
import { slerpQuaternion } from '../base/numbers/quaternions.ts';
import { sameData } from '../base/data/plain-data.ts';
import { lerp } from '../base/numbers/rounding.ts';
import { quaternionOfRotation, rotationOfQuaternion } from '../geometry/rotations.ts';
import { NO_ROTATION, WHOLE_SCALE } from '../objects/catalogue/spatial-values.ts';
import { cameraTarget, resolveSlideCamera } from '../objects/geometry/camera.ts';
import { takesSpaceParent } from '../objects/object-types.ts';
import type { ObjectOf, ObjectRecord } from '../objects/records/object-record.ts';
import type { Quaternion, SpacePoint } from '../objects/records/property-values.ts';
import type { SlideSize } from '../themes/records.ts';

type Placed = ObjectOf<'model' | 'light' | 'shadow-catcher' | 'camera'>;

interface SpacePlace {
  readonly position: SpacePoint;
  readonly rotation: SpacePoint | Quaternion;
  readonly scale?: SpacePoint;
  readonly pointOfInterest?: SpacePoint;
}

export type PlaceOnTheWay = Partial<SpacePlace> & { readonly rotationMode?: 'quaternion' };

/**
 * The same for both slides. Nothing for an object that stays where it is, or that hangs on another one on each of them:
 * between two places that are measured from elsewhere there is none.
 */
export function spacePlacesBetween(
  [left, next]: readonly [ObjectRecord, ObjectRecord],
  size: SlideSize,
): ((way: number) => PlaceOnTheWay) | undefined {
  if (left.type === 'floor' && next.type === 'floor') {
    const [from, to] = [left.position, next.position];
    return sameData(from, to) ? undefined : (way) => ({ position: { y: lerp(from.y, to.y, way) } as SpacePoint });
  }
  if (!isPlaced(left) || !isPlaced(next) || !sameData(...hanging(left, next))) return undefined;
  const isAimed = [left, next].some((object) => 'pointOfInterest' in object && object.pointOfInterest);
  const from = placeOf(left, size, isAimed);
  const to = placeOf(next, size, isAimed);
  if (sameData(from, to)) return undefined;

  const turns = [quaternionOfRotation(from.rotation), quaternionOfRotation(to.rotation)] as const;
  return (way) => ({
    position: between(from.position, to.position, way),
    rotation: rotationOfQuaternion(slerpQuaternion(...turns, way), 'quaternion'),
    rotationMode: 'quaternion',
    ...(from.scale && to.scale && { scale: between(from.scale, to.scale, way) }),
    ...(from.pointOfInterest &&
      to.pointOfInterest && { pointOfInterest: between(from.pointOfInterest, to.pointOfInterest, way) }),
  });
}

function isPlaced(object: ObjectRecord): object is Placed {
  return takesSpaceParent(object.type);
}

function hanging(...objects: readonly [Placed, Placed]) {
  const [left, next] = objects.map(({ parent, parentNode, parentInverse }) => [parent, parentNode, parentInverse]);
  return [left, next] as const;
}

/** @param isAimed the object looks at a point on one of the slides, and so it does on both */
function placeOf(object: Placed, size: SlideSize, isAimed: boolean): SpacePlace {
  const { rotation = NO_ROTATION } = object;
  if (object.type === 'camera') {
    const { position } = resolveSlideCamera(size, object);
    return { position, rotation, ...(isAimed && { pointOfInterest: cameraTarget(size, object) }) };
  }
  const { position } = object;
  if (object.type === 'shadow-catcher') return { position, rotation };
  const { scale = WHOLE_SCALE } = object;
  const point = 'pointOfInterest' in object ? object.pointOfInterest : undefined;
  return { position, rotation, scale, ...(point && { pointOfInterest: point }) };
}

function between(from: SpacePoint, to: SpacePoint, way: number): SpacePoint {
  return { x: lerp(from.x, to.x, way), y: lerp(from.y, to.y, way), z: lerp(from.z, to.z, way) };
}
