/**
 * Objects whose anchor point moves. They turn and scale about it, so a turned object would jump; its frame moves the
 * other way, and with it every place that its animation gives it.
 */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { AnimationKeyframe, AnimationTarget, AnimationValue } from '@velmora/core/animation/records';
import { isRecord, ownEntry } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { type SlideAnimation, transformedAnimation } from '@velmora/core/edits/animation-values';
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

type AnchoredSlide = Pick<ResolvedSlide, 'id' | 'objects' | 'initial' | 'steps' | 'heldAnimation' | 'provenance'>;

export interface MovedAnchor extends SlideAnimation {
  readonly id: string;
  readonly objects: readonly SlideObject[];
}

const ORIGIN: Point = { x: 0, y: 0 };

/**
 * Nothing for an object without a box of its own.
 *
 * @param anchorPoint null gives the object the anchor point of its kind
 */
export function slideWithMovedAnchor(
  slide: AnchoredSlide,
  objectId: string,
  anchorPoint: Point | null,
  animation: SlideAnimation = authoredAnimation(slide),
): MovedAnchor | null {
  const object = slide.objects.find(({ id }) => id === objectId);
  if (!object || !isFramed(object)) return null;
  const moved = withAnchor(object, anchorPoint);
  const was = framePointOnSlide(object, object.frame, ORIGIN);
  const is = framePointOnSlide(moved, object.frame, ORIGIN);
  const shift = { x: millionths(was.x - is.x), y: millionths(was.y - is.y) };
  const frame = { ...object.frame, x: millionths(object.frame.x + shift.x), y: millionths(object.frame.y + shift.y) };
  const isStill = shift.x === 0 && shift.y === 0;
  const objects = slide.objects.map((each) => (each === object ? { ...moved, ...(!isStill && { frame }) } : each));
  const shifted = isStill
    ? animation
    : transformedAnimation(animation, (target, value) =>
        target.objectId === objectId ? shiftedPlace(target, value, shift) : value,
      );
  return { id: slide.id, objects, ...shifted };
}

function isFramed(object: SlideObject): object is SlideObject & FramedObject {
  return isAxisScaledObjectType(object.type);
}

function withAnchor<Item extends FramedObject>(object: Item, anchorPoint: Point | null): Item {
  const { anchorPoint: _before, ...rest } = object;
  return { ...rest, ...(anchorPoint && { anchorPoint }) } as Item;
}

const PLACES: ReadonlySet<string> = new Set(['frame.x', 'frame.y', 'frame.xy']);

function shiftedPlace({ parameter }: AnimationTarget, value: AnimationValue, { x, y }: Point): AnimationValue {
  if (parameter === 'frame.x' && typeof value === 'number') return millionths(value + x);
  if (parameter === 'frame.y' && typeof value === 'number') return millionths(value + y);
  if (parameter !== 'frame.xy' || !isRecord(value)) return value;
  return { ...value, x: millionths(Number(value.x) + x), y: millionths(Number(value.y) + y) };
}

/** What keeps the object in place, but for the change of the anchor point itself. Null when it can't be moved. */
export function anchorMoveOperations(
  slide: AnchoredSlide,
  objectId: string,
  anchorPoint: Point | null,
): readonly OperationRecord[] | null {
  const animation = authoredAnimation(slide);
  const after = slideWithMovedAnchor(slide, objectId, anchorPoint, animation);
  const before = slide.objects.find(({ id }) => id === objectId);
  const object = after?.objects.find(({ id }) => id === objectId);
  if (!after || !before || !object || !isFramed(object) || !isFramed(before)) return null;
  if (object.frame === before.frame) return [];

  const { height, ...place } = object.frame;
  const frame = object.type === 'table' ? place : { ...place, height };
  const isPlace = (target: AnimationTarget) => target.objectId === objectId && PLACES.has(target.parameter);
  const values = (after.initial ?? []).filter(({ target, value }) => isPlace(target) && value !== null);
  const steps = after.steps.flatMap(({ id, curves }): OperationOf<'updateStep'>[] => {
    const keyframes = curves.flatMap(({ target, keyframes: keys }) =>
      isPlace(target) ? keys.map((keyframe) => keyframeEntry(keyframe, target)) : [],
    );
    if (keyframes.length === 0) return [];
    return [{ type: 'updateStep', slideId: slide.id, stepId: id, keyframes: Object.fromEntries(keyframes) }];
  });
  return [
    {
      type: 'transformObjects',
      slideId: slide.id,
      transforms: [{ objectId, frame, rotation: object.rotation ?? 0 }],
    },
    ...(values.length > 0 ? [{ type: 'updateInitial', slideId: slide.id, values } as const] : []),
    ...steps,
  ];
}

function keyframeEntry({ id, ...keyframe }: AnimationKeyframe, target: AnimationTarget) {
  return [id, { ...keyframe, target }] as const;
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
    placed.has(objectId) ? [] : (anchorMoveOperations(slide, objectId, anchorPoint) ?? []),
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
