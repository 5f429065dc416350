/**
 * The keyframes behind a property of the selection: what animates it, whether it is keyed at the moment that its author
 * looks at, and keyframes that come and go there.
 */
import { heldPrior } from '@velmora/core/animation/edits/held-samples';
import { keyTimeInStep } from '@velmora/core/animation/edits/keyframe-placing';
import {
  hasKeyframeAt,
  joinedCurveOfAxis,
  stepCurve,
  stepEditForm,
} from '@velmora/core/animation/edits/step-edit-form';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { AnimationTarget, PresentationStep } from '@velmora/core/animation/records';
import { animatesPresentationParameter } from '@velmora/core/animation/target-values';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { Memo } from '@velmora/core/base/caches/carried';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { isAxisScaledObjectType } from '@velmora/core/objects/object-types';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { AnimationScope } from '../../session/edit-scope.ts';
import type { AimedEdit, DrawnScene, EditAim } from '../../session/submit-edit.ts';
import { removeKeyframes } from './animation/keyframes/remove-keyframes.ts';
import { effectName, stepName } from './animation/names.ts';
import { keyCurrentValues } from './animation/recording/key-current-values.ts';
import { keyingRefusal } from './animation/recording/keying-check.ts';
import { resolveAimedOperation } from './animation/recording/resolve.ts';
import type { RecordedEdit } from './animation/recording/record-edit.ts';
import { objectsBesideKeptWords } from './kept-words.ts';
import { propertyReach, selectionPropertyEdits } from './selection-properties.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';

/** `elsewhere`: at another moment of the slide. `effect`: an effect plays the object there, and takes no keyframes. */
export type KeyframeState = 'none' | 'effect' | 'here' | 'elsewhere';

/**
 * What a step would animate when the property is changed; nothing when one of the objects can't animate it.
 *
 * @param property also one number of its record, or of the object's place: `frame.x`
 * @param locked counts locked objects, too
 */
export function animatedParametersOf(
  slide: ResolvedSlide,
  objectIds: readonly string[],
  property: string,
  { locked = false }: { readonly locked?: boolean } = {},
): readonly AnimationTarget[] {
  const [head] = property.split('.', 1) as [string];
  const hierarchy = slideHierarchy(slide);
  const beside = objectsBesideKeptWords(slide);
  const isProperty = Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, head);
  const reached = isProperty
    ? propertyReach(slide, objectIds, head as ObjectProperty)
    : objectIds.flatMap((id) => hierarchy.get(id) ?? []);
  const objects = reached.filter(({ id }) => {
    return hierarchy.isVisible(id) && (locked || !(hierarchy.hasFlag(id, 'locked') || beside.has(id)));
  });
  const targets = objects.map((object) =>
    parametersFor(object, property, head).map((parameter) => ({ object, target: { objectId: object.id, parameter } })),
  );
  const animates = targets.every(
    (each) =>
      each.length > 0 && each.every(({ object, target }) => animatesPresentationParameter(object, target.parameter)),
  );
  return animates ? targets.flat().map(({ target }) => target) : [];
}

function parametersFor(object: SlideObject, property: string, head: string): readonly string[] {
  const { type } = object;
  const placed = ownEntry(PLACES[type] ?? {}, property);
  if (placed) return placed;
  if (head === 'rotation') {
    return 'rotationMode' in object && object.rotationMode === 'quaternion' ? ['rotation'] : [property];
  }
  if (property === 'scale' && isAxisScaledObjectType(type)) return BOTH_SCALES;
  const { animation } = ownEntry<{ readonly animation: unknown }>(OBJECT_PROPERTY_DESCRIPTORS, head) ?? {};
  // Most properties change as a whole, also where a row shows a part of them.
  if (typeof animation === 'string') return [head];
  const { components = [] } = (animation || {}) as { readonly components?: readonly string[] };
  return property === head && components.length > 0 ? components.map((part) => `${head}.${part}`) : [property];
}

const BOTH_SCALES = ['scale.x', 'scale.y'];

/** What moves where an object has no such side. Other sides stay as long as in Base: these objects are scaled. */
const PLACES: Partial<Record<SlideObject['type'], Readonly<Record<string, readonly string[]>>>> = {
  group: { 'frame.x': ['translation.x'], 'frame.y': ['translation.y'] },
  table: { 'frame.height': ['minRowHeights'] },
};

/** @param slide at rest, with the curves of its effects */
export function keyframeStateAt(
  slide: ResolvedSlide,
  scope: AnimationScope,
  targets: readonly AnimationTarget[],
  actions?: DrawnScene['actions'],
): KeyframeState {
  if (scope.kind === 'base' || targets.length === 0) return 'none';
  const keyable = targets.filter((target) => keyingRefusal(slide, scope, target) === undefined);
  if (keyable.length === 0) return 'effect';
  const { initial, steps } = authoredOf(slide);
  if (scope.kind === 'start') {
    const set = new Set(initial.map(({ target }) => presentationAnimationTargetKey(target)));
    return keyable.every((target) => set.has(presentationAnimationTargetKey(target))) ? 'here' : 'none';
  }
  const step = stepEditForm(slide, scope.stepId);
  const moment = keyTimeInStep(slide, scope.stepId, scope.time, actions);
  const isKeyed = (target: AnimationTarget) => step && moment && hasKeyframeAt(step, target, moment.keyTime(target));
  if (keyable.every(isKeyed)) return 'here';
  const isMoved = (target: AnimationTarget) =>
    steps.some((each) => stepCurve(each, joinedCurveOfAxis(each, target).target) !== undefined);
  return keyable.some(isMoved) ? 'elsewhere' : 'none';
}

/** The effect that plays an object, so that it takes no keyframes. */
export interface PlayedObject {
  readonly effect: string;
  /** The later step in which the effect brings the object in, when it isn't there before. */
  readonly enters?: string;
  /** What its author can do about it. */
  readonly refusal: string;
}

export function playedObjectAt(
  slide: ResolvedSlide,
  scope: Exclude<AnimationScope, { kind: 'base' }>,
  targets: readonly AnimationTarget[],
): PlayedObject | undefined {
  for (const target of targets) {
    const refusal = keyingRefusal(slide, scope, target);
    const object = slideHierarchy(slide).get(target.objectId);
    if (refusal === undefined || !object) continue;
    const place = scope.kind === 'step' ? slide.steps.findIndex(({ id }) => id === scope.stepId) : -1;
    const effectIn = ({ effects = [] }: PresentationStep) => effects.find(({ objectId }) => objectId === object.id);
    const playing = slide.steps[place] && effectIn(slide.steps[place]);
    if (playing) return { effect: effectName(playing, object), refusal };
    const later = slide.steps.find((step, index) => index > place && effectIn(step)?.kind === 'enter');
    if (later)
      return { effect: effectName(effectIn(later)!, object), enters: stepName(slide.steps, later.id), refusal };
  }
  return undefined;
}

type Authored = ReturnType<typeof authoredAnimation>;

const authored = new Memo<ResolvedSlide['steps'], Authored>();

/** Every row asks for it. */
function authoredOf(slide: ResolvedSlide): Authored {
  const ofSlide = (_steps: ResolvedSlide['steps'], ..._rest: readonly unknown[]) => authoredAnimation(slide);
  return authored.get(slide.steps, ofSlide, slide.initial, slide.heldAnimation);
}

/** Where the first of the targets gets a value: before the first step, or in one of the steps. */
export function animatedAt(slide: ResolvedSlide, targets: readonly AnimationTarget[]): AnimationScope | undefined {
  const { initial, steps } = authoredOf(slide);
  const keys = new Set(targets.map(presentationAnimationTargetKey));
  if (initial.some(({ target }) => keys.has(presentationAnimationTargetKey(target)))) return { kind: 'start' };
  const step = steps.find((each) =>
    targets.some((target) => stepCurve(each, joinedCurveOfAxis(each, target).target) !== undefined),
  );
  return step && { kind: 'step', stepId: step.id };
}

/**
 * Whether the objects' own value of the property can be taken back here. Where an effect keeps an object from being keyed,
 * only trying it tells.
 */
export function resetLandsInScope(
  slide: ResolvedSlide,
  aim: EditAim,
  objectIds: readonly string[],
  reset: { readonly property: ObjectProperty; readonly part?: string },
  edit: AimedEdit,
): boolean {
  const { scope } = aim;
  if (scope.kind === 'base') return true;
  const name = reset.part === undefined ? reset.property : `${reset.property}.${reset.part}`;
  const targets = objectIds.map((id) => animatedParametersOf(slide, [id], name)).filter((each) => each.length > 0);
  const isFree = (target: AnimationTarget) => keyingRefusal(slide, scope, target) === undefined;
  if (targets.length === 0 || targets.some((each) => each.every(isFree))) return true;
  const operation = selectionPropertyEdits(slide, objectIds, [{ ...reset, reset: true }]);
  try {
    return operation !== null && resolveAimedOperation(operation, aim, slide, edit).operation !== null;
  } catch (error) {
    if (isAuthorError(error)) return false;
    throw error;
  }
}

/** Takes out the keyframes that are there, when all targets have one; otherwise each gets the value that it has. */
export function toggleKeyframes(
  slide: ResolvedSlide,
  aim: EditAim,
  targets: readonly AnimationTarget[],
  edit: AimedEdit,
): RecordedEdit {
  const { scope } = aim;
  const { scene } = edit;
  if (targets.length === 0 || scope.kind === 'base' || !scene) return { operation: null };
  const hierarchy = slideHierarchy(slide);
  const { selectionMissing, selectedStepRemoved } = text.animation.refusals;
  const isClosed = ({ objectId }: AnimationTarget) =>
    !hierarchy.get(objectId) || hierarchy.hasFlag(objectId, 'locked') || !hierarchy.isVisible(objectId);
  if (targets.some(isClosed)) return { operation: null, refusal: selectionMissing };
  if (keyframeStateAt(slide, scope, targets, scene.actions) !== 'here') {
    return keyCurrentValues(slide, aim, targets, edit);
  }
  if (scope.kind === 'start') {
    const values = targets.map((target) => ({ target, value: null }));
    return { operation: { type: 'updateInitial', slideId: slide.id, values } };
  }

  const { stepId, time } = scope;
  const step = stepEditForm(slide, stepId);
  const moment = keyTimeInStep(slide, stepId, time, scene.actions);
  if (!step || !moment) return { operation: null, refusal: selectedStepRemoved };
  const ids = targets.flatMap((target) => {
    const curve = stepCurve(step, joinedCurveOfAxis(step, target).target);
    return (curve?.keyframes ?? []).flatMap((keyframe) =>
      keyframe.time === moment.keyTime(target) ? keyframe.id : [],
    );
  });
  const values = samplingContext(scene.context, scene.actions);
  const keyframes = removeKeyframes(step, new Set(ids), (target) => heldPrior(slide, stepId, target, values));
  return { operation: { type: 'updateStep', slideId: slide.id, stepId, keyframes } };
}
