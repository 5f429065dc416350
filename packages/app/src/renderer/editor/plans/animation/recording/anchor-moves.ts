/**
 * Objects whose anchor point moves. They turn and scale about it, so a turned object would jump; its frame moves the
 * other way, and with it every place that its animation gives it.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import {
  batchMembers,
  joinOperations,
  type ObjectPropertyChange,
  type OperationOf,
  type OperationRecord,
} from '@velmora/core/edits/operations';
import { framePointOnSlide } from '@velmora/core/objects/geometry/poses';
import { isAxisScaledObjectType } from '@velmora/core/objects/object-types';
import type { FramedObject, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';

type AnchoredSlide = Pick<ResolvedSlide, 'id' | 'objects' | 'provenance'>;

const ORIGIN: Point = { x: 0, y: 0 };

/**
 * What keeps the object in place, but for the change of the anchor point itself. Null for an object that has no box of
 * its own.
 *
 * @param anchorPoint null gives the object the anchor point of its kind
 */
function anchorMove(
  { id: slideId, objects }: Pick<AnchoredSlide, 'id' | 'objects'>,
  objectId: string,
  anchorPoint: Point | null,
): OperationOf<'transformObjects'> | null {
  const object = objects.find(({ id }) => id === objectId);
  if (!object || !isFramed(object)) return null;
  const { frame, rotation = 0 } = object;
  const was = framePointOnSlide(object, frame, ORIGIN);
  const is = framePointOnSlide(withAnchor(object, anchorPoint), frame, ORIGIN);
  const moved = { x: millionths(frame.x + was.x - is.x), y: millionths(frame.y + was.y - is.y), width: frame.width };
  if (moved.x === frame.x && moved.y === frame.y) return null;
  const sides = object.type === 'table' ? moved : { ...moved, height: frame.height };
  return {
    type: 'transformObjects',
    slideId,
    transforms: [{ objectId, frame: sides, rotation, withAnimation: true }],
  };
}

function isFramed(object: SlideObject): object is SlideObject & FramedObject {
  return isAxisScaledObjectType(object.type);
}

function withAnchor<Item extends FramedObject>(object: Item, anchorPoint: Point | null): Item {
  const { anchorPoint: _before, ...rest } = object;
  return { ...rest, ...(anchorPoint && { anchorPoint }) } as Item;
}

// In the operations of an author

/**
 * The operation with what keeps objects in place whose anchor points it moves. Where the author also placed the object,
 * that counts.
 *
 * @param asked the operation as its author made it
 * @param landing the same in the objects' own terms
 */
export function keepAnchorPointInPlace(
  asked: OperationRecord,
  landing: OperationRecord,
  slide: AnchoredSlide,
): OperationRecord {
  const placed = new Set(
    batchMembers(asked).flatMap((member) =>
      member.type === 'transformObjects'
        ? member.transforms.flatMap((transform) => ('frame' in transform ? [transform.objectId] : []))
        : [],
    ),
  );
  const keeping = anchorChanges(asked, slide).flatMap(({ objectId, anchorPoint }) =>
    placed.has(objectId) ? [] : (anchorMove(slide, objectId, anchorPoint) ?? []),
  );
  return keeping.length === 0 ? landing : joinOperations([landing, ...keeping])!;
}

/** The objects of the slide with the anchor points that the operation gives them, each where its frame stands. */
export function anchorsAfter(operation: OperationRecord, slide: AnchoredSlide): readonly ObjectRecord[] {
  const changed = new Map(anchorChanges(operation, slide).map(({ objectId, anchorPoint }) => [objectId, anchorPoint]));
  if (changed.size === 0) return slide.objects;
  return slide.objects.map((object) => {
    const anchorPoint = changed.get(object.id);
    return anchorPoint === undefined || !isFramed(object) ? object : withAnchor(object, anchorPoint);
  });
}

interface AnchorChange {
  readonly objectId: string;
  readonly anchorPoint: Point | null;
}

function anchorChanges(operation: OperationRecord, { id, provenance }: AnchoredSlide): readonly AnchorChange[] {
  return batchMembers(operation).flatMap((member) => {
    if (member.type !== 'updateObjectProperties' || member.slideId !== id) return [];
    const change = member.changes.find(({ property }) => property === 'anchorPoint');
    if (!change) return [];
    const { objectId } = member;
    return [{ objectId, anchorPoint: anchorOf(change, ownEntry(provenance.objects, objectId)?.inherited) }];
  });
}

/** An anchor point that is given up is that of the layout again, if the object has one there. */
function anchorOf({ value, clear }: ObjectPropertyChange, inherited: SlideObject | undefined): Point | null {
  if (value !== null && value !== undefined) return value as Point;
  return (!clear && inherited && 'anchorPoint' in inherited && inherited.anchorPoint) || null;
}
