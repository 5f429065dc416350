/** Places and sizes that are typed: numbers of the objects' own records, some of them at a time. */
import { clamp, millionths } from '@velmora/core/base/numbers/rounding';
import type { ObjectTransform, SpaceChange } from '@velmora/core/edits/operations';
import { quaternionOfRotation, rotationOfQuaternion } from '@velmora/core/geometry/rotations';
import { NO_ROTATION } from '@velmora/core/objects/catalogue/spatial-values';
import { framePointOnSlide } from '@velmora/core/objects/geometry/poses';
import { objectAnchorPoint } from '@velmora/core/objects/geometry/anchors';
import { isAttachedLineEnd } from '@velmora/core/objects/geometry/line-ends';
import { isAxisScaledObjectType } from '@velmora/core/objects/object-types';
import type { FramedObject, LineObject, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Frame, LineEnd, Point, Quaternion, SpacePoint } from '@velmora/core/objects/records/property-values';
import { drawnObjects } from '../../../shared/plans/drawn-objects.ts';

export interface TypedGeometry {
  readonly frame?: Partial<Frame>;
  readonly rotation?: number;
  readonly start?: Partial<Point>;
  readonly end?: Partial<Point>;
  readonly scale?: Partial<Point>;
}

/**
 * To be submitted in the objects' own terms (`parameter`). What isn't typed is taken from the object; it turns and grows
 * about its anchor point. A number that its kind doesn't have throws: no field offers it.
 *
 * @param isAnimated the change plays in a step, where whole turns count, too
 */
export function transformEntry(object: ObjectRecord, typed: TypedGeometry, isAnimated = false): ObjectTransform {
  const { id: objectId, type } = object;
  const { frame, rotation, start, end, scale } = typed;
  if (type === 'audio') {
    const isSized = frame?.width !== undefined || frame?.height !== undefined;
    if (isSized || start || end || rotation !== undefined) {
      throw new TypeError(`Audio object "${objectId}" requires position geometry`);
    }
    const { x, y } = object.iconPosition;
    return { objectId, iconPosition: { x: frame?.x ?? x, y: frame?.y ?? y } };
  }
  if (type === 'line') {
    if (frame || rotation !== undefined) throw new TypeError(`Line object "${objectId}" requires endpoint geometry`);
    return { objectId, ...typedEnd(object, 'start', start), ...typedEnd(object, 'end', end) };
  }
  if (start || end) throw new TypeError(`Framed object "${objectId}" requires frame geometry`);
  if (scale) return { objectId, scale };
  if (!('frame' in object) || !object.frame) throw new TypeError(`Object "${objectId}" has no frame`);
  const changed = { ...object.frame, ...frame };
  const isMoved = frame?.x !== undefined || frame?.y !== undefined;
  const placed = isMoved || !isFramed(object) ? changed : keepAnchorOnResize(object, changed);
  const { rotation: current = 0 } = object as { readonly rotation?: number };
  const turned = rotation === undefined || isAnimated ? (rotation ?? current) : rotation % 360;
  return { objectId, frame: placed, rotation: turned || 0 };
}

function isFramed(object: ObjectRecord): object is FramedObject {
  return isAxisScaledObjectType(object.type);
}

/** A typed coordinate takes an end off the object that it holds on to. */
function typedEnd(line: LineObject, name: 'start' | 'end', typed: Partial<Point> | undefined): Partial<LineObject> {
  if (!typed) return {};
  const was: LineEnd = line[name];
  const point = isAttachedLineEnd(was) ? { x: 0, y: 0 } : was;
  return { [name]: { x: typed.x ?? point.x, y: typed.y ?? point.y } };
}

/** The frame moved so that the side from which it grows stays where it is drawn. */
export function keepAnchorOnResize(object: FramedObject, frame: Frame): Frame {
  const before = object.frame;
  if (frame.width === before.width && frame.height === before.height) return frame;
  const anchor = objectAnchorPoint(object);
  const held = {
    x: frame.width === before.width ? anchor.x : clamp(anchor.x === 0.5 ? 0 : anchor.x, 0, 1),
    y: frame.height === before.height ? anchor.y : clamp(anchor.y === 0.5 ? 0 : anchor.y, 0, 1),
  };
  const placeIn = (each: Frame) => framePointOnSlide(object, each, { x: held.x * each.width, y: held.y * each.height });
  const [was, is] = [placeIn(before), placeIn(frame)];
  return { ...frame, x: millionths(frame.x + was.x - is.x), y: millionths(frame.y + was.y - is.y) };
}

// Several objects at once

export interface TypedUpdate extends TypedGeometry {
  readonly id: string;
  readonly space?: {
    readonly position?: Partial<SpacePoint>;
    /** Angles in degrees, also for an object that holds its rotation as a quaternion. */
    readonly rotation?: Partial<SpacePoint>;
    readonly scale?: Partial<SpacePoint>;
  };
}

/**
 * What was typed, completed from the objects as they are at the edit's turn: fields send one number, and a rotation in
 * space or a frame only counts as a whole. Null when an object is gone.
 */
export function typedTransforms(
  objects: readonly ObjectRecord[],
  updates: readonly TypedUpdate[],
  isAnimated = false,
): readonly ObjectTransform[] | null {
  const drawn = drawnObjects(objects);
  const byId = new Map(objects.map((object) => [object.id, object]));
  const transforms: ObjectTransform[] = [];
  for (const { id, space, ...typed } of updates) {
    const object = byId.get(id);
    const group = object?.type === 'group' ? drawn.get(id) : undefined;
    if (!object || (object.type === 'group' && !group)) return null;
    if (space) transforms.push({ objectId: id, space: wholeSpace(object, space) });
    else transforms.push(transformEntry((group as ObjectRecord | undefined) ?? object, typed, isAnimated));
  }
  return transforms;
}

function wholeSpace(object: ObjectRecord, { rotation, ...space }: NonNullable<TypedUpdate['space']>): SpaceChange {
  if (!rotation || object.type === 'floor') return space;
  const { rotationMode, rotation: current = NO_ROTATION } = object as {
    readonly rotationMode?: 'quaternion';
    readonly rotation?: SpacePoint | Quaternion;
  };
  const angles = 'w' in current ? rotationOfQuaternion(quaternionOfRotation(current), undefined) : current;
  const turned = { ...angles, ...rotation } as SpacePoint;
  return {
    ...space,
    rotation: rotationMode ? rotationOfQuaternion(quaternionOfRotation(turned), rotationMode) : turned,
  };
}
