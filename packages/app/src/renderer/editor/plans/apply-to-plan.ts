/**
 * An operation applied to the plan that the canvas draws. Every preview rests on this: what is shown while a gesture
 * runs, and until the drawing with its outcome is there, must be what the host makes of the same operation.
 *
 * Only operations have a preview that authors make by hand and at once. All others leave the plan as it is.
 */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { isRecord, ownEntry, type PlainRecord } from '@velmora/core/base/data/plain-data';
import {
  animationMoves,
  type SlideAnimation,
  transformAnimationValue,
  transformedAnimation,
} from '@velmora/core/edits/animation-values';
import { groupLengthScales, resolvedTransformsWithGroups } from '@velmora/core/edits/group-transforms';
import {
  batchMembers,
  type FrameTransform,
  type ObjectPropertyChange,
  type OperationOf,
  type OperationRecord,
  type OperationType,
} from '@velmora/core/edits/operations';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { OBJECT_PROPERTY_DESCRIPTORS } from '@velmora/core/objects/catalogue/object-properties';
import { isWholeFlatScale } from '@velmora/core/objects/catalogue/spatial-values';
import { type SpaceObject, spaceOverrideChanges } from '@velmora/core/objects/geometry/camera';
import type { ObjectTransform } from '@velmora/core/objects/geometry/group-poses';
import { flatScaleOf } from '@velmora/core/objects/geometry/poses';
import { frameHeldAcrossGrowth, grownTextFrame } from '@velmora/core/objects/geometry/text-growth';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { readObjectKey } from '@velmora/core/objects/records/read-object-key';
import type { Point } from '@velmora/core/objects/records/property-values';
import { resizedColumnWidths, resizedMinRowHeights } from '@velmora/core/objects/tables/resized-tracks';
import { standTable, tableShapeOf } from '@velmora/core/objects/tables/tracks';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideObject, SlideProvenance } from '@velmora/core/scene/resolution-types';
import { planDuplicate, replanSlide, scaleAnimationValues, scaleTextObjects } from './plan-projection.ts';

type Preview<Type extends OperationType> = (plan: AnimationScene, operation: OperationOf<Type>) => AnimationScene;

const PREVIEWS: { readonly [Type in OperationType]?: Preview<Type> } = {
  transformObjects,
  setObjectFlags,
  setText: (plan, { objectId, value }) => withObject(plan, objectId, (object) => ({ ...object, text: value })),
  duplicateObjects: (plan, operation) => planDuplicate(plan, operation) ?? plan,
};

/**
 * The very same plan when the operation has no preview, or can't be applied.
 *
 * @param operation in the objects' own terms, as it goes to the host
 * @param provenance tells what objects go back to when a property is given up
 */
export function applyToPlan(
  plan: AnimationScene,
  operation: OperationRecord,
  provenance?: SlideProvenance,
): AnimationScene {
  let applied = plan;
  let updates: PropertyUpdate[] = [];
  for (const member of batchMembers(operation)) {
    if (!('slideId' in member) || member.slideId !== plan.context.slideId) continue;
    if (member.type === 'updateObjectProperties') {
      updates.push(member);
      continue;
    }
    const preview = PREVIEWS[member.type] as Preview<OperationType> | undefined;
    if (!preview) continue;
    const updated = updateObjects(applied, updates, provenance);
    applied = unlessRefused(updated, () => preview(updated, member));
    updates = [];
  }
  return updateObjects(applied, updates, provenance);
}

/** What can't be done leaves everything as it is: the host says why. */
function unlessRefused<Value>(before: Value, change: () => Value): Value {
  try {
    return change();
  } catch (error) {
    if (authorMessageOf(error)) return before;
    throw error;
  }
}

function withObject(plan: AnimationScene, id: string, change: (object: SlideObject) => SlideObject): AnimationScene {
  const at = plan.objects.findIndex((object) => object.id === id);
  const object = plan.objects[at];
  const changed = object && change(object);
  return changed && changed !== object ? replanSlide(plan, { objects: plan.objects.with(at, changed) }) : plan;
}

function setObjectFlags(
  plan: AnimationScene,
  { objectIds, locked, visible }: OperationOf<'setObjectFlags'>,
): AnimationScene {
  const named = new Set(objectIds);
  const objects = plan.objects.map((object) => {
    if (!named.has(object.id)) return object;
    return {
      ...object,
      ...(locked !== undefined && { locked }),
      ...(visible !== undefined && { visible }),
    } as SlideObject;
  });
  return replanSlide(plan, { objects });
}

// Places

type Transform = ObjectTransform & Pick<FrameTransform, 'scaleLengths' | 'withAnimation'>;

function transformObjects(plan: AnimationScene, operation: OperationOf<'transformObjects'>): AnimationScene {
  const { objects, animation } = plan;
  const hierarchy = new ObjectHierarchy<SlideObject>(objects);
  const transforms = (operation.transforms as readonly Transform[]).filter(
    ({ objectId }) => hierarchy.get(objectId) && !hierarchy.hasFlag(objectId, 'locked'),
  );
  if (transforms.length === 0) return plan;

  const scales = groupLengthScales(objects, transforms);
  const resolved = resolvedTransformsWithGroups(objects, transforms);
  const changes = new Map(resolved.map((transform) => [transform.objectId, transform]));
  const placed = objects.map((object) => {
    const change = changes.get(object.id);
    return change ? placedObject(object, change, operation, plan, scales.has(object.id)) : object;
  });
  const scaled = scaleTextObjects(plan, placed, scales);

  const moves = animationMoves(objects, transforms);
  if (moves.size === 0 && scales.size === 0) return replanSlide(plan, scaled);
  const authored: SlideAnimation = authoredAnimation({ ...animation, objects });
  const moved = transformedAnimation(authored, (target, value) => {
    const move = moves.get(target.objectId);
    return move ? transformAnimationValue(target, value, hierarchy.get(target.objectId), move) : value;
  });
  const followed = scales.size > 0 ? scaleAnimationValues(moved, objects, scales) : moved;
  return replanSlide(plan, { ...scaled, ...(followed !== authored && { animation: followed }) });
}

const PLACES = ['start', 'end', 'bend', 'iconPosition', 'repeater'] as const;

function placedObject(
  object: SlideObject,
  transform: ObjectTransform,
  { plannedSides }: OperationOf<'transformObjects'>,
  { context }: AnimationScene,
  isScaled: boolean,
): SlideObject {
  const { objectId, frame, rotation, space, scale } = transform;
  if (space) {
    const changes = spaceOverrideChanges(object as SpaceObject, space as PlainRecord, [objectId]);
    return Object.entries(changes).reduce(
      (changed, [name, value]) => setProperty(changed, name, value ?? undefined),
      object,
    );
  }
  if (scale) {
    const whole = { ...flatScaleOf(object as { scale?: Point }), ...(scale as Partial<Point>) };
    const { scale: _scale, ...unscaled } = object as SlideObject & { readonly scale?: Point };
    return { ...unscaled, ...(!isWholeFlatScale(whole) && { scale: whole }) } as SlideObject;
  }
  const turned = rotation !== undefined && object.type !== 'web-video' ? { rotation } : {};
  const places = PLACES.flatMap((name) => (transform[name] === undefined ? [] : [[name, transform[name]]]));
  const moved = { ...object, ...Object.fromEntries(places), ...turned } as SlideObject;
  if (!frame || !('frame' in moved) || !moved.frame) return moved;

  const sides = { ...moved.frame, ...ownEntry(plannedSides, objectId) };
  if (moved.type !== 'table') {
    const placed = { ...moved, frame: { ...moved.frame, ...frame } } as typeof moved;
    if (frame.height !== undefined || sides.height === placed.frame.height) return placed;
    // Where it stands was said for the height that it had.
    const grows = placed.type === 'text' && placed.frame.height > 0;
    const grown = grows && grownTextFrame(placed, { axis: 'height', height: sides.height });
    return { ...placed, frame: grown || { ...placed.frame, height: sides.height } };
  }
  const at = { ...moved, frame: { ...moved.frame, x: frame.x, y: frame.y } };
  if (isScaled) return { ...at, frame: { ...at.frame, ...frame, height: frame.height ?? sides.height } };
  const needs = ownEntry(context.textNeeds, objectId);
  const rows = Array.isArray(needs) ? (needs as readonly number[]) : undefined;
  const columnWidths = resizedColumnWidths(at, frame.width, context.defaultScale);
  const minRowHeights = frame.height === undefined ? undefined : resizedMinRowHeights(at, rows, frame.height);
  const resized = { ...at, ...(columnWidths && { columnWidths }), ...(minRowHeights && { minRowHeights }) };
  const standing = standTable(resized, tableShapeOf(resized), rows, context.defaultScale);
  const isAsHigh = frame.height === undefined && sides.height !== moved.frame.height;
  return isAsHigh ? { ...standing, frame: { ...standing.frame, height: sides.height } } : standing;
}

// Properties

type PropertyUpdate = OperationOf<'updateObjectProperties'>;

/** All of them at once: a large selection would make a new plan for each of its objects. */
function updateObjects(
  plan: AnimationScene,
  updates: readonly PropertyUpdate[],
  provenance: SlideProvenance | undefined,
): AnimationScene {
  if (updates.length === 0) return plan;
  const objects = new Map(plan.objects.map((object) => [object.id, object]));
  for (const update of updates) {
    const object = objects.get(update.objectId);
    const inherited = ownEntry(provenance?.objects, update.objectId)?.inherited;
    const updated = object && unlessRefused(object, () => withProperties(object, update, plan, inherited));
    if (updated) objects.set(updated.id, updated);
  }
  const isSame = plan.objects.every((object) => objects.get(object.id) === object);
  return isSame ? plan : replanSlide(plan, { objects: [...objects.values()] });
}

function withProperties(
  object: SlideObject,
  { changes }: PropertyUpdate,
  { context }: AnimationScene,
  inherited: SlideObject | undefined,
): SlideObject {
  const changed = changes.reduce((record, change) => withProperty(record, change, inherited), object);
  if (changed.type === 'table') {
    const needs = ownEntry(context.textNeeds, object.id);
    const rows = Array.isArray(needs) ? (needs as readonly number[]) : undefined;
    return standTable(changed, tableShapeOf(changed), rows, context.defaultScale);
  }
  if (object.type !== 'text' || changed.type !== 'text') return changed;
  // A text stays where it is drawn, whatever decides where it grows to.
  const frame = frameHeldAcrossGrowth(object, changed, changed.frame);
  return frame === changed.frame ? changed : { ...changed, frame };
}

function withProperty(
  object: SlideObject,
  { property, value, clear, part }: ObjectPropertyChange,
  inherited: SlideObject | undefined,
): SlideObject {
  const fallback = clear ? undefined : (inherited as unknown as PlainRecord | undefined)?.[property];
  if (part !== undefined) {
    const own = (object as unknown as PlainRecord)[property];
    const given = isRecord(fallback) ? fallback[part] : undefined;
    const left = Object.entries(isRecord(own) ? own : {}).filter(([name]) => name !== part);
    const whole = [...left, ...(given === undefined ? [] : [[part, given]])];
    return setProperty(object, property, whole.length > 0 ? Object.fromEntries(whole) : undefined);
  }
  if (value === null || value === undefined) return setProperty(object, property, fallback);
  const key = OBJECT_PROPERTY_DESCRIPTORS[property].sourceKey;
  const { model } = readObjectKey(key, value, object.type, [object.id, key], {
    spelling: 'edit',
    ...('rotationMode' in object && { rotationMode: object.rotationMode }),
    ...(object.type === 'light' && { lightType: object.lightType }),
    ...(object.type === 'text' && { grows: grownSides(object) }),
  });
  return setProperty(object, property, model ?? undefined);
}

function setProperty(object: SlideObject, property: string, value: unknown): SlideObject {
  const { [property as 'name']: _before, ...rest } = object;
  return (value === undefined ? rest : { ...rest, [property]: value }) as SlideObject;
}
