/** 3D objects as they stand in the space of the slide, whatever they hang on, and records that stand there alone. */
import { decomposeMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import type { ResourceReference } from '../../base/names/resource-keys.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { catcherOfPlane, rotationOfQuaternion } from '../../geometry/rotations.ts';
import type { ModelRig } from '../../media/models/model-rig.ts';
import { isNoRotation, isWholeScale, NO_ROTATION } from '../../objects/catalogue/spatial-values.ts';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import { placeSpacePoint } from '../../objects/geometry/space-matrices.ts';
import type { CameraObject, ObjectOf, ObjectRecord } from '../../objects/records/object-record.ts';
import type { Axis, Quaternion, SpacePoint } from '../../objects/records/property-values.ts';
import { unfollowedCameraPoint } from './camera-following.ts';
import { placeSpaceWithCamera } from './placed-camera.ts';
import { spacePlacing, type PlacingRecord } from './placing-records.ts';
import type { PlacedSpace, SpringPlaces } from './space-solver.ts';

export type HangingObject = ObjectOf<'model' | 'light' | 'shadow-catcher' | 'camera'>;

export interface PlacingContext {
  /** The size of the slide, from which a camera takes what it doesn't set. */
  readonly size: { readonly width: number; readonly height: number };
  readonly unitScale?: number | undefined;
  readonly modelRig?: ((file: ResourceReference) => ModelRig | undefined) | undefined;
  readonly springs?: SpringPlaces | undefined;
}

/** The 3D objects of a slide, solved. */
export interface ObjectSpace {
  readonly placed: PlacedSpace;
  /** Of the models whose file is known, by object id. */
  readonly rigs: ReadonlyMap<string, ModelRig>;
  readonly context: PlacingContext;
}

/** The spaces of some objects may be `held`, whatever these hang on; nothing stands for the space of the slide. */
export function placedSpace(
  objects: readonly ObjectRecord[],
  context: PlacingContext,
  held: ReadonlyMap<string, Matrix4 | undefined> = new Map(),
): ObjectSpace {
  const { size, modelRig: rig, unitScale, springs } = context;
  const { placing, rigs } = spacePlacing(objects, { rig, unitScale });
  const record = objects.find((object) => object.type === 'camera');
  const camera = resolveSlideCamera(size, record);
  const inHeld = (each: PlacingRecord) => (held.has(each.id) ? heldIn(each, held.get(each.id)) : each);
  const { placed } = placeSpaceWithCamera(placing.map(inHeld), size, camera, { record, springs, change: inHeld });
  return { placed, rigs, context };
}

function heldIn(record: PlacingRecord, frame: Matrix4 | undefined): PlacingRecord {
  const { parent: _parent, parentNode: _node, parentInverse: _inverse, ...free } = record;
  return { ...free, ...(frame && { frame }) };
}

/** Where an object stands in the space of the slide. Only what its kind has is there. */
export interface WorldPlacement {
  readonly position: SpacePoint;
  readonly rotation?: SpacePoint | Quaternion;
  readonly scale?: SpacePoint;
  readonly width?: number;
  readonly height?: number;
  readonly pointOfInterest?: SpacePoint;
}

/** `moving` are objects that move together with this one: a camera that follows one of them goes on doing so. */
export function worldPlacement(
  space: ObjectSpace,
  object: HangingObject,
  moving: ReadonlySet<string> = new Set(),
): WorldPlacement {
  const { placed } = space;
  const frame = placed.frame(object.id);
  const origin = placed.origin(object.id)!;
  const inWorld = (point: SpacePoint) => (frame ? placeSpacePoint(frame, point) : point);
  const { rotationMode } = object;
  switch (object.type) {
    case 'camera': {
      const position = unfollowedCamera(space, object, moving);
      const { pointOfInterest } = object;
      if (pointOfInterest) return { position, pointOfInterest: inWorld(pointOfInterest) };
      return { position, rotation: transformOf(origin, rotationMode).rotation };
    }
    case 'shadow-catcher': {
      const { width, height, orientation = 'y', position, rotation = NO_ROTATION } = object;
      const plane = catcherOfPlane(origin, orientation, rotationMode);
      return plane ?? { position: inWorld(position), rotation, width, height };
    }
    case 'model':
      return transformOf(origin, rotationMode);
    case 'light': {
      const { pointOfInterest } = object;
      return {
        ...transformOf(origin, rotationMode),
        ...(pointOfInterest && { pointOfInterest: inWorld(pointOfInterest) }),
      };
    }
  }
}

/** Where the camera must be set for what it follows to take it where it is now. */
function unfollowedCamera(
  { placed, context: { size, springs } }: ObjectSpace,
  { id, constraints = [] }: CameraObject,
  moving: ReadonlySet<string>,
): SpacePoint {
  const pointOf = (matrix: Matrix4): SpacePoint => ({ x: matrix[12], y: matrix[13], z: matrix[14] });
  const [own, at] = [pointOf(placed.origin(id)!), pointOf(placed.final(id)!)];
  const followed = placed.followed();
  const decided = new Set<Axis>(); // by a constraint that leaves nothing of where the camera was
  return constraints.reduceRight<SpacePoint>((position, constraint, index) => {
    const target = followed[index];
    if (!target || constraint.type !== 'position' || moving.has(constraint.target)) return position;
    const point = ownEntry(springs, constraint.id)?.at ?? target;
    const before = unfollowedCameraPoint(size, { at: position, own }, constraint, point);
    const back = { ...position };
    for (const axis of constraint.axes) {
      if (decided.has(axis)) continue;
      back[axis] = before[axis];
      if (!constraint.relativeToTarget && constraint.strength >= 1) decided.add(axis);
    }
    return back;
  }, at);
}

function transformOf(matrix: Matrix4, mode: 'quaternion' | undefined) {
  const { translation, rotation, scale } = decomposeMatrix4(matrix);
  const point = ([x, y, z]: readonly [number, number, number]): SpacePoint => ({ x, y, z });
  return { position: point(translation), rotation: rotationOfQuaternion(rotation, mode), scale: point(scale) };
}

/** The object in that place, hanging on nothing. */
export function withWorldPlacement<Placed extends HangingObject>(object: Placed, placement: WorldPlacement): Placed {
  const { parent: _parent, parentNode: _node, parentInverse: _inverse, ...free } = object;
  const { rotation: _rotation, scale: _scale, ...rest } = free as typeof free & { readonly scale?: SpacePoint };
  const { position, rotation, scale, width, height, pointOfInterest } = placement;
  const turn = rotation && rounded(rotation);
  const size = scale && rounded(scale);
  return {
    ...rest,
    position: rounded(position),
    ...(turn && !isNoRotation(turn) && { rotation: turn }),
    ...(size && !isWholeScale(size) && { scale: size }),
    ...(width !== undefined && { width: millionths(width) }),
    ...(height !== undefined && { height: millionths(height) }),
    ...(pointOfInterest && { pointOfInterest: rounded(pointOfInterest) }),
  } as unknown as Placed;
}

function rounded<Numbers extends object>(record: Numbers): Numbers {
  return Object.fromEntries(
    Object.entries(record).map(([key, value]) => [key, millionths(value as number)]),
  ) as Numbers;
}
