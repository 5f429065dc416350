/**
 * Objects that a transition would carry over to the next slide, were they not out of sight there until a step brings them
 * in. They can be shown from the start instead: what brought them in then goes.
 */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { AnimationKeyframe, AnimationTarget, PresentationStep } from '@velmora/core/animation/records';
import { valueHidesObject } from '@velmora/core/animation/effects/entrances';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { emptiedSteps, removeSteps, type StepChange } from './animation/step-removal.ts';

export interface CarriedObject {
  readonly objectId: string;
  readonly reveals: readonly Reveal[];
  /** The steps whose effect brings the object in. */
  readonly effects?: readonly string[];
}

export interface Reveal {
  readonly target: AnimationTarget;
  readonly stepId: string;
  /** The ids of the keyframes that go. */
  readonly removed: readonly string[];
  /** What comes after it starts from here. */
  readonly held?: AnimationKeyframe;
}

type AnimatedSlide = Pick<ResolvedSlide, 'id' | 'objects' | 'initial' | 'steps' | 'heldAnimation'>;

/** Those that both slides have, that the first one still shows at its end, and that the next one brings in by a step. */
export function objectsEnteringNext(slide: AnimatedSlide, next: AnimatedSlide): readonly CarriedObject[] {
  const [shown, following] = [new ObjectHierarchy(slide.objects), new ObjectHierarchy(next.objects)];
  const { initial, steps } = authoredAnimation(next);
  const isGone = leavingObjects(slide);
  return next.objects.flatMap(({ id, type }): CarriedObject[] => {
    const before = shown.get(id);
    if (before?.type !== type || !shown.isVisible(id) || !following.isVisible(id) || isGone(id)) return [];
    const entrance = steps.find(({ effects = [] }) => effects.some(({ objectId }) => objectId === id));
    const enters = entrance?.effects?.some(({ objectId, kind }) => objectId === id && kind === 'enter');
    const reveals = initial.flatMap(({ target, value }) => {
      if (target.objectId !== id || !valueHidesObject(target, value, () => undefined)) return [];
      return revealOf(steps, target) ?? [];
    });
    if (reveals.length === 0 && !enters) return [];
    return [{ objectId: id, reveals, ...(enters && { effects: [entrance!.id] }) }];
  });
}

/** Tells which objects the steps of a slide have taken out of sight by its end. */
function leavingObjects(slide: AnimatedSlide): (objectId: string) => boolean {
  const { initial, steps } = authoredAnimation(slide);
  const hidden = new Map<string, Set<string>>();
  const put = ({ objectId, parameter }: AnimationTarget, isHidden: boolean) => {
    const by = hidden.get(objectId) ?? new Set();
    if (isHidden) by.add(parameter);
    else by.delete(parameter);
    hidden.set(objectId, by);
  };
  const hides = (target: AnimationTarget, value: AnimationKeyframe['value']) =>
    valueHidesObject(target, value, () => undefined);
  for (const { target, value } of initial) put(target, hides(target, value));
  for (const { curves, effects = [] } of steps) {
    for (const { target, keyframes } of curves) put(target, hides(target, keyframes.at(-1)!.value));
    for (const { objectId, kind } of effects) {
      if (kind !== 'emphasis') put({ objectId, parameter: 'effect' }, kind === 'exit');
    }
  }
  return (objectId) => (hidden.get(objectId)?.size ?? 0) > 0;
}

/** The first step that shows the target, if it does nothing else before. */
function revealOf(steps: readonly PresentationStep[], target: AnimationTarget): Reveal | undefined {
  const key = presentationAnimationTargetKey(target);
  for (const { id: stepId, curves } of steps) {
    const curve = curves.find((each) => presentationAnimationTargetKey(each.target) === key);
    if (!curve) continue;
    const shown = curve.keyframes.findIndex(({ value }) => !valueHidesObject(target, value, () => undefined));
    if (shown < 0) return undefined;
    const isLast = shown === curve.keyframes.length - 1;
    const removed = curve.keyframes.slice(0, isLast ? undefined : shown).map(({ id }) => id);
    return { stepId, target, removed, ...(!isLast && { held: curve.keyframes[shown]! }) };
  }
  return undefined;
}

/** Null when there is nothing to show. */
export function showFromStartOperation(next: AnimatedSlide, carried: readonly CarriedObject[]): OperationRecord | null {
  const { id: slideId } = next;
  const { steps } = authoredAnimation(next);
  const reveals = carried.flatMap((each) => each.reveals);
  const effects = carried.flatMap(({ objectId, effects: of = [] }) => of.map((stepId) => ({ objectId, stepId })));
  if (reveals.length === 0 && effects.length === 0) return null;

  const changes = steps.flatMap(({ id: stepId }): StepChange[] => {
    const here = reveals.filter((reveal) => reveal.stepId === stepId);
    const gone = effects.flatMap((effect) => (effect.stepId === stepId ? [[effect.objectId, null] as const] : []));
    if (here.length === 0 && gone.length === 0) return [];
    const keyframes = here.flatMap(({ target, removed, held }) => [
      ...removed.map((id) => [id, null] as const),
      ...(held ? [[held.id, heldKeyframe(held, target)] as const] : []),
    ]);
    return [
      {
        stepId,
        ...(keyframes.length > 0 && { keyframes: Object.fromEntries(keyframes) }),
        ...(gone.length > 0 && { effects: Object.fromEntries(gone) }),
      },
    ];
  });
  const slide = { id: slideId, steps };
  return joinOperations([
    ...removeSteps(slide, emptiedSteps(slide, changes), changes),
    ...(reveals.length > 0
      ? [{ type: 'updateInitial', slideId, values: reveals.map(({ target }) => ({ target, value: null })) } as const]
      : []),
  ]);
}

function heldKeyframe({ id: _id, ...keyframe }: AnimationKeyframe, target: AnimationTarget) {
  return { ...keyframe, target, interpolation: 'hold' as const };
}
