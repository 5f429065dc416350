/**
 * An operation applied to the plan that the canvas draws. Every preview rests on this: what is shown while a gesture
 * runs, and until the drawing with its outcome is there, must be what the host makes of the same operation.
 *
 * Only operations have a preview that authors make by hand and at once. All others leave the plan as it is.
 */
import { type AnimationEdit, projectEditsOnHeldSlide } from '@velmora/core/animation/edits/held-slide';
import { applyStepUpdate } from '@velmora/core/animation/edits/step-update';
import { stepsLiftedAfterPrevious } from '@velmora/core/animation/effects/entrances';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { isRecord, ownEntry, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { groupLengthScales } from '@velmora/core/edits/group-transforms';
import {
  batchMembers,
  type ObjectPropertyChange,
  type OperationOf,
  type OperationRecord,
  type OperationType,
} from '@velmora/core/edits/operations';
import { transformedObjects } from '@velmora/core/edits/transform-objects';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { OBJECT_PROPERTY_DESCRIPTORS } from '@velmora/core/objects/catalogue/object-properties';
import { frameHeldAcrossGrowth } from '@velmora/core/objects/geometry/text-growth';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { readObjectKey } from '@velmora/core/objects/records/read-object-key';
import { standTable, tableShapeOf } from '@velmora/core/objects/tables/tracks';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideObject, SlideProvenance } from '@velmora/core/scene/resolution-types';
import { joinableStepUpdates, joinedUpdate } from './animation/recording/joined-updates.ts';
import { contextWithScaledNeeds, planDuplicate, replanSlide } from './plan-projection.ts';

type Preview<Type extends OperationType> = (plan: AnimationScene, operation: OperationOf<Type>) => AnimationScene;

type Previews = { readonly [Type in OperationType]?: Preview<Type> };

const PREVIEWS: Previews = {
  transformObjects,
  setObjectFlags,
  setText: (plan, { objectId, value }) => withObject(plan, objectId, (object) => ({ ...object, text: value })),
  duplicateObjects: (plan, operation) => planDuplicate(plan, operation) ?? plan,
  insertSteps: editAnimation,
  updateStep: (plan, edit) => (movesEffects(plan, edit) ? editAnimation : withKeyframes)(plan, edit),
  deleteSteps: editAnimation,
  reorderSteps: editAnimation,
  updateInitial: editAnimation,
};

const TRIED: Previews = { ...PREVIEWS, updateStep: withKeyframes };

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
  return applied(plan, operation, PREVIEWS, provenance);
}

/**
 * The same for what changes with each frame, such as a drag. Effects that later steps play on what is dragged go on from
 * where it was: they are worked out anew when it is let go.
 */
export function tryOnPlan(plan: AnimationScene, operation: OperationRecord): AnimationScene {
  return applied(plan, operation, TRIED);
}

function applied(
  plan: AnimationScene,
  operation: OperationRecord,
  previews: Previews,
  provenance?: SlideProvenance,
): AnimationScene {
  let edited = plan;
  let updates: PropertyUpdate[] = [];
  const members = batchMembers(operation);
  for (let index = 0; index < members.length;) {
    const run = joinableStepUpdates(members, index, edited.animation.steps);
    const member = joinedUpdate(run);
    index += run.length;
    if (!('slideId' in member) || member.slideId !== plan.context.slideId) continue;
    if (member.type === 'updateObjectProperties') {
      updates.push(member);
      continue;
    }
    const preview = previews[member.type] as Preview<OperationType> | undefined;
    if (!preview) continue;
    const updated = updateObjects(edited, updates, provenance);
    edited = unlessRefused(updated, () => preview(updated, member));
    updates = [];
  }
  return updateObjects(edited, updates, provenance);
}

/** What can't be done leaves everything as it is: the host says why. */
export function unlessRefused<Value>(before: Value, change: () => Value): Value {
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

// Animation

function editAnimation(plan: AnimationScene, edit: AnimationEdit): AnimationScene {
  const { objects, animation } = plan;
  const authored = authoredAnimation({ ...animation, objects });
  const edited = replanSlide(plan, { objects, animation: projectEditsOnHeldSlide({ ...authored, objects }, edit) });
  if (edit.type === 'updateStep' || edit.type === 'updateInitial') return edited;
  const lifted = new Set(stepsLiftedAfterPrevious(animation, edited.animation, objects));
  if (lifted.size === 0) return edited;
  const { initial, steps } = authoredAnimation({ ...edited.animation, objects });
  const apart = steps.map((step) => (lifted.has(step.id) ? { ...step, start: 'after-previous' as const } : step));
  return replanSlide(edited, { objects, animation: { initial, steps: apart } });
}

/** Keyframes take their place among the curves of the step, and no effect is worked out anew. */
function withKeyframes(plan: AnimationScene, edit: OperationOf<'updateStep'>): AnimationScene {
  const { type: _type, slideId: _slideId, stepId, keyframes, ...others } = edit;
  const { initial, steps, heldAnimation } = plan.animation;
  const place = steps.findIndex(({ id }) => id === stepId);
  const step = steps[place];
  const isHeld = heldAnimation?.steps.some((held) => held.stepId === stepId);
  const isPlain = keyframes && Object.keys(others).length === 0 && !isHeld && step?.loopStart === undefined;
  if (!step || !isPlain) return editAnimation(plan, edit);
  const updated = applyStepUpdate(step, { keyframes }, { objects: plan.objects, ...(initial && { initial }) });
  return { ...plan, animation: { ...plan.animation, steps: steps.with(place, updated) } };
}

/** Whether an effect could start from another value by the edit: from its step on, one plays on what it keys. */
function movesEffects({ animation }: AnimationScene, { stepId, keyframes = {} }: OperationOf<'updateStep'>): boolean {
  const place = animation.steps.findIndex(({ id }) => id === stepId);
  const later = animation.steps.slice(Math.max(place, 0));
  const played = new Set(later.flatMap(({ effects = [] }) => effects.map(({ objectId }) => objectId)));
  if (played.size === 0) return false;
  const isChanged = ({ id }: { readonly id: string }) => Object.hasOwn(keyframes, id);
  return (
    Object.values(keyframes).some((entry) => entry !== null && played.has(entry.target.objectId)) ||
    later[0]!.curves.some((curve) => played.has(curve.target.objectId) && curve.keyframes.some(isChanged))
  );
}

// Places

function transformObjects(plan: AnimationScene, operation: OperationOf<'transformObjects'>): AnimationScene {
  const { objects, animation, context } = plan;
  const hierarchy = new ObjectHierarchy<SlideObject>(objects);
  const transforms = operation.transforms.filter(
    ({ objectId }) => hierarchy.get(objectId) && !hierarchy.hasFlag(objectId, 'locked'),
  );
  if (transforms.length === 0) return plan;
  const slide = { ...context, objects, animation: () => authoredAnimation({ ...animation, objects }) };
  const edited = transformedObjects(slide, { ...operation, transforms });
  return replanSlide(plan, {
    ...edited,
    context: contextWithScaledNeeds(plan, groupLengthScales(objects, transforms)),
  });
}

// Properties

type PropertyUpdate = OperationOf<'updateObjectProperties'>;

/** The object with the properties set, or the very same one when they can't be. */
export function changedObject(
  object: SlideObject,
  update: Pick<PropertyUpdate, 'changes'>,
  scene: Pick<AnimationScene, 'context'>,
  inherited: SlideObject | undefined,
): SlideObject {
  return unlessRefused(object, () => withProperties(object, update, scene, inherited));
}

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
    const updated = object && changedObject(object, update, plan, inherited);
    if (updated) objects.set(updated.id, updated);
  }
  const isSame = plan.objects.every((object) => objects.get(object.id) === object);
  return isSame ? plan : replanSlide(plan, { objects: [...objects.values()] });
}

function withProperties(
  object: SlideObject,
  { changes }: Pick<PropertyUpdate, 'changes'>,
  { context }: Pick<AnimationScene, 'context'>,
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
