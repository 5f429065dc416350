/** Where a step brings an object in, and what goes when its words no longer come in or go out piece by piece. */
import { stepEntranceCurves } from '@velmora/core/animation/effects/entrances';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { AnimationCurve, AnimationTarget, PresentationStep, StepEffect } from '@velmora/core/animation/records';
import { valueHidesObject } from '@velmora/core/animation/effects/entrances';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { joinOperations, type OperationOf, type OperationRecord } from '@velmora/core/edits/operations';
import type { TextMotionKind } from '@velmora/core/objects/records/text-motion';
import { emptiedSteps, removeSteps, type StepChange } from '../step-removal.ts';
import type { AnimatedSlide } from './placement.ts';

export interface Entrance {
  readonly step: PresentationStep;
  /** Seconds into the step. */
  readonly time: number;
}

/** The first step that brings the object into sight, alone or with a group around it. */
export function entranceOf(slide: AnimatedSlide, objectId: string, steps = slide.steps): Entrance | undefined {
  for (const step of steps) {
    const curves = stepEntranceCurves(slide, step, objectId);
    if (curves.length > 0) return { step, time: entranceStartTime(step, objectId, curves) };
  }
  return undefined;
}

function entranceStartTime(
  { effects = [] }: PresentationStep,
  objectId: string,
  curves: readonly AnimationCurve[],
): number {
  const own = effects.find((effect) => effect.objectId === objectId && effect.kind === 'enter');
  return own ? (own.delay ?? 0) : Math.max(...curves.map(showingStart));
}

/** When the curve leaves the last value that hides its object. */
function showingStart({ target, keyframes }: AnimationCurve): number {
  const place = keyframes.findIndex(({ value }) => !valueHidesObject(target, value, () => undefined));
  const shown = keyframes[place];
  if (!shown) return 0;
  const jumps = shown.interpolation === 'hold' || typeof shown.value === 'boolean';
  return jumps ? shown.time : (shown.start ?? keyframes[place - 1]?.time ?? 0);
}

// What goes with the motion of words

export interface MotionLoss {
  /** By the id of the step. */
  readonly changes: Map<string, StepChange>;
  /** The targets whose initial values nobody needs any more. */
  readonly initial: readonly AnimationTarget[];
}

/** @param goes tells of the object's effects of this kind which ones go */
export function motionLoss(
  slide: AnimatedSlide,
  objectId: string,
  kind: TextMotionKind,
  goes: (effect: StepEffect) => boolean = () => true,
): MotionLoss {
  const { steps, initial } = authoredAnimation(slide);
  const progress = { objectId, parameter: `${kind}.progress` };
  const changes = new Map<string, StepChange>();
  let isShownApart = false; // steps that do it for other reasons stay
  let hasCompanion = false;
  for (const { id: stepId, curves, cues = [], effects = [] } of steps) {
    const curveOf = (parameter: string) =>
      curves.find(({ target }) => target.objectId === objectId && target.parameter === parameter);
    const moved = curveOf(progress.parameter);
    const shown = curveOf('visible');
    if (shown && !moved) isShownApart = true;
    // Words that come in piece by piece have their object appear with them.
    const companion = kind === 'enter' && moved ? shown : undefined;
    if (companion) hasCompanion = true;
    const effect = effects.find((each) => each.objectId === objectId && each.kind === kind && goes(each));
    const gone = effect ? curves.filter(({ target }) => target.objectId === objectId) : [moved, companion];
    const keyframes = gone.flatMap((curve) => (curve ? curve.keyframes.map(({ id }) => [id, null] as const) : []));
    const called = cues.filter(({ cue }) => kind === 'enter' && cue.type === 'paragraph' && cue.object === objectId);
    if (keyframes.length + called.length === 0 && !effect) continue;
    changes.set(stepId, {
      stepId,
      ...(keyframes.length > 0 && { keyframes: Object.fromEntries(keyframes) }),
      ...(called.length > 0 && { cues: Object.fromEntries(called.map(({ id }) => [id, null])) }),
      ...(effect && { effects: { [objectId]: null } }),
    });
  }
  const keys = new Set([presentationAnimationTargetKey(progress)]);
  if (hasCompanion && !isShownApart) keys.add(presentationAnimationTargetKey({ objectId, parameter: 'visible' }));
  return {
    changes,
    initial: initial.flatMap(({ target }) => (keys.has(presentationAnimationTargetKey(target)) ? [target] : [])),
  };
}

/** Takes the way in which words come in or go out away from the object, and from all steps. */
export function removeEntranceOrExit(
  slide: AnimatedSlide,
  objectId: string,
  kind: TextMotionKind,
): OperationRecord | null {
  return joinOperations([
    ...lossOperations(slide, motionLoss(slide, objectId, kind)),
    {
      type: 'updateObjectProperties',
      slideId: slide.id,
      objectId,
      changes: [{ property: kind, value: null, clear: true }],
    },
  ]);
}

export function lossOperations(
  slide: AnimatedSlide,
  { changes, initial }: MotionLoss,
  set: OperationOf<'updateInitial'>['values'] = [],
): readonly OperationRecord[] {
  const authored = { id: slide.id, steps: authoredAnimation(slide).steps };
  const all = [...changes.values()];
  const cleared = new Map([
    ...initial.map((target) => [presentationAnimationTargetKey(target), { target, value: null }] as const),
    ...set.map((value) => [presentationAnimationTargetKey(value.target), value] as const),
  ]);
  return [
    ...removeSteps(authored, emptiedSteps(authored, all), all),
    ...(cleared.size > 0 ? [{ type: 'updateInitial', slideId: slide.id, values: [...cleared.values()] } as const] : []),
  ];
}
