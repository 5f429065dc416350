/** 3D objects as they stand in the space of the slide, whatever they hang on, and records that stand there alone. */
import { multiplyMatrix4, decomposeMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import { catcherOfPlane, rotationOfQuaternion } from '../../geometry/rotations.ts';
import { isNoRotation, isWholeScale, NO_ROTATION } from '../../objects/catalogue/spatial-values.ts';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import { spaceFrames, type NodeMatrices, type SpaceFrames } from '../../objects/geometry/space-frames.ts';
import {
  catcherPlaneMatrix,
  lightLocalMatrix,
  placeSpacePoint,
  spaceObjectMatrix,
} from '../../objects/geometry/space-matrices.ts';
import type { ObjectOf, ObjectRecord } from '../../objects/records/object-record.ts';
import type { Quaternion, SpacePoint } from '../../objects/records/property-values.ts';

export type HangingObject = ObjectOf<'model' | 'light' | 'shadow-catcher' | 'camera'>;

export interface PlacingContext {
  /** The size of the slide, from which a camera takes what it doesn't set. */
  readonly size: { readonly width: number; readonly height: number };
  readonly nodeMatrix?: NodeMatrices;
}

export interface PlacedSpace {
  readonly frames: SpaceFrames;
  readonly size: PlacingContext['size'];
}

export function placedSpace(objects: readonly ObjectRecord[], { size, nodeMatrix }: PlacingContext): PlacedSpace {
  return { frames: spaceFrames(objects, nodeMatrix), size };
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

export function worldPlacement({ frames, size }: PlacedSpace, object: HangingObject): WorldPlacement {
  const frame = frames(object.id);
  const inWorld = (matrix: Matrix4) => (frame ? multiplyMatrix4(frame, matrix) : matrix);
  const placed = (point: SpacePoint) => (frame ? placeSpacePoint(frame, point) : point);
  const { rotationMode } = object;
  switch (object.type) {
    case 'camera': {
      const { position, rotation, target } = resolveSlideCamera(size, object);
      if (target) return { position: placed(position), pointOfInterest: placed(target) };
      const turned = transformOf(inWorld(spaceObjectMatrix({ position, ...(rotation && { rotation }) })), rotationMode);
      return { position: turned.position, rotation: turned.rotation };
    }
    case 'shadow-catcher': {
      const { width, height, orientation = 'y', position, rotation = NO_ROTATION } = object;
      const plane = catcherOfPlane(inWorld(catcherPlaneMatrix(object)), orientation, rotationMode);
      return plane ?? { position: placed(position), rotation, width, height };
    }
    case 'model':
      return transformOf(inWorld(spaceObjectMatrix(object)), rotationMode);
    case 'light': {
      const { pointOfInterest } = object;
      return {
        ...transformOf(inWorld(lightLocalMatrix(object)), rotationMode),
        ...(pointOfInterest && { pointOfInterest: placed(pointOfInterest) }),
      };
    }
  }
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
