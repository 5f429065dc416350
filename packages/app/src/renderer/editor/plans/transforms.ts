/** Changes of places and sizes, from gestures and from fields, as `transformObjects` takes them. */
import type { LineTransform, ObjectTransform } from '@velmora/core/edits/operations';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { writtenTextFrame } from '@velmora/core/objects/geometry/text-growth';
import type { AttachedLineEnd, Frame, Point } from '@velmora/core/objects/records/property-values';
import type { DrawnObjects } from '../../../shared/plans/drawn-objects.ts';

/** What a gesture or a row of a panel says about one object; the rest stays. Boxes are as they are drawn. */
export interface GeometryUpdate {
  readonly objectId: string;
  /** Without its height for what finds its own. */
  readonly frame?: Omit<Frame, 'height'> & Partial<Pick<Frame, 'height'>>;
  readonly rotation?: number;
  readonly start?: Point;
  readonly end?: Point;
  readonly startAnchor?: AttachedLineEnd;
  readonly endAnchor?: AttachedLineEnd;
  readonly bend?: number;
  /** Of a group: its members' sizes of type, outlines and the like change with it. */
  readonly scaleLengths?: true;
}

/** Throws when a sound is to get anything but a place: no gesture of ours asks for that. */
export function transformRecord(object: CanvasObject, update: GeometryUpdate): ObjectTransform {
  const { id: objectId } = object;
  const { frame, rotation, scaleLengths } = update;
  if (object.type === 'audio') return iconTransform(object.id, object.iconPosition, update);
  if (object.type === 'line') return lineTransform(objectId, update);
  return {
    objectId,
    frame: frame ?? object.frame,
    rotation: rotation ?? (('rotation' in object && object.rotation) || 0),
    ...(object.type === 'group' && scaleLengths && { scaleLengths }),
  };
}

function iconTransform(objectId: string, icon: Point, update: GeometryUpdate): ObjectTransform {
  const { frame, scaleLengths: _, objectId: _id, ...others } = update;
  const isSized = frame !== undefined && (frame.width !== 0 || (frame.height ?? 0) !== 0);
  if (isSized || Object.values(others).some((value) => value !== undefined)) {
    throw new TypeError(`Audio object "${objectId}" requires position geometry`);
  }
  return { objectId, iconPosition: { x: frame?.x ?? icon.x, y: frame?.y ?? icon.y } };
}

function lineTransform(objectId: string, { start, end, startAnchor, endAnchor }: GeometryUpdate): LineTransform {
  const [from, to] = [startAnchor ?? start, endAnchor ?? end];
  return { objectId, ...(from && { start: from }), ...(to && { end: to }) };
}

// At the edit's turn

export interface GestureObjects {
  /** As they were when the gesture began. */
  readonly before: DrawnObjects;
  /** As they are now that the edit's turn has come. */
  readonly now: DrawnObjects;
}

/**
 * The transforms of a gesture, or null when an object of it has changed meanwhile: what was dragged to a new size then
 * would undo the change of somebody else.
 *
 * @param lenient other places are fine as long as the object can still be edited
 */
export function scopedTransforms(
  updates: readonly GeometryUpdate[],
  objects: GestureObjects,
  lenient = false,
): readonly ObjectTransform[] | null {
  const transforms = transformsThatApply(updates, objects, lenient);
  return transforms.length === updates.length ? transforms : null;
}

/** The same for a move, which goes on without the objects that are gone. */
export function transformsThatApply(
  updates: readonly GeometryUpdate[],
  { before, now }: GestureObjects,
  lenient = true,
): readonly ObjectTransform[] {
  return updates.flatMap((update) => {
    const [was, is] = [before.get(update.objectId), now.get(update.objectId)];
    if (!was || !is || !isStillEditable(was, now)) return [];
    const mustAgree = !lenient || update.scaleLengths === true;
    return mustAgree && !sameGeometry(was, is) ? [] : [transformRecord(is, update)];
  });
}

/** Whether the object is still there, of the same kind, unlocked and in sight. */
export function isStillEditable({ id, type }: CanvasObject, now: DrawnObjects): boolean {
  return now.get(id)?.type === type && !now.hasFlag(id, 'locked') && now.isVisible(id);
}

/** Boxes are worked out from records again and again, and differ in their last digits. */
const SAME_PLACE = 0.001;

export function sameGeometry(a: CanvasObject, b: CanvasObject): boolean {
  const [one, other] = [geometryNumbers(a), geometryNumbers(b)];
  return one.length === other.length && one.every((number, index) => Math.abs(number - other[index]!) <= SAME_PLACE);
}

function geometryNumbers(object: CanvasObject): readonly number[] {
  if (object.type === 'audio') return [object.iconPosition.x, object.iconPosition.y];
  if (object.type === 'line') return [object.start.x, object.start.y, object.end.x, object.end.y];
  // Sides that follow the words of a text are measured a moment after these were typed: nobody has set them.
  const frame: Omit<Frame, 'width' | 'height'> & Partial<Frame> =
    object.type === 'text' ? writtenTextFrame(object) : object.frame;
  const { x, y, width = 0, height = 0 } = frame;
  return [x, y, width, height, ('rotation' in object && object.rotation) || 0];
}
