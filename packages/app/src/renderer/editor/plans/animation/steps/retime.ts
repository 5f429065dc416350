/**
 * A step on another clock. Steps store no delay, length or stagger: a change of one of them gives new times to all that
 * the step does.
 */
import { applyStepUpdate, type KeyframeChanges, type StepUpdate } from '@velmora/core/animation/edits/step-update';
import type { AnimationCurve, AnimationKeyframe, PresentationStep } from '@velmora/core/animation/records';
import { loopsPastItsEnd } from '@velmora/core/animation/steps/loop-starts';
import { effectEnd, stepSurroundings } from '@velmora/core/animation/steps/step-reach';
import { sameData } from '@velmora/core/base/data/plain-data';
import { LEAST_POSITIVE, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { ValueBefore } from '../keyframes/remove-keyframes.ts';

/** Null when nothing changes. */
export interface StepAnswer {
  readonly operation: OperationRecord | null;
  readonly refusal?: string;
  /** Why this step stays as it is while others of the same edit change. */
  readonly held?: string;
  /** When in the step now happens what happened at that time. */
  readonly timeAfter?: (time: number) => number;
}

export type TimeMap = (time: number, objectId: string) => number;

export interface RetimedStep {
  readonly timeOf: TimeMap;
  /** Those of the step itself, where they change. */
  readonly minDuration?: number;
  readonly loopStart?: number | undefined;
}

/**
 * Throws when keyframes would meet, or start before the step.
 *
 * @param step in the form in which it is edited
 */
export function retimeStep(
  slide: ResolvedSlide,
  step: PresentationStep,
  { timeOf, minDuration, loopStart }: RetimedStep,
  valueBefore: ValueBefore,
): StepAnswer {
  const played = new Set((step.effects ?? []).map(({ objectId }) => objectId));
  const keyframes = step.curves.map((curve) => {
    // An effect holds the object's keyframes back: they follow as far as they can.
    return played.has(curve.target.objectId)
      ? unlessRefused(() => retimedKeyframes(curve, timeOf, valueBefore))
      : retimedKeyframes(curve, timeOf, valueBefore);
  });
  const update: Omit<StepUpdate, 'start'> = {
    ...(minDuration !== undefined && { minDuration: Math.max(0, wholeMicroseconds(minDuration)) }),
    ...given('keyframes', Object.assign({}, ...keyframes) as KeyframeChanges),
    ...given('cues', retimedCues(step, timeOf)),
    ...given('effects', retimedEffects(step, timeOf)),
  };
  const isSame = Object.keys(update).every((key) => key === 'minDuration' && update.minDuration === step.minDuration);
  if (isSame) return { operation: null };
  const loop = step.loopStart === undefined ? {} : { loopStart: loopAfter(slide, step, update, loopStart) };
  return { operation: { type: 'updateStep', slideId: slide.id, stepId: step.id, ...update, ...loop } };
}

function given<Key extends string, Changes extends object>(
  key: Key,
  changes: Changes,
): { readonly [K in Key]?: Changes } {
  return Object.keys(changes).length > 0 ? ({ [key]: changes } as { [K in Key]: Changes }) : {};
}

function unlessRefused(retimed: () => KeyframeChanges): KeyframeChanges {
  try {
    return retimed();
  } catch {
    return {};
  }
}

// Keyframes

function retimedKeyframes(curve: AnimationCurve, timeOf: TimeMap, valueBefore: ValueBefore): KeyframeChanges {
  const { target, keyframes } = curve;
  const { beforeClick, sameTime } = text.steps.refusals;
  const mapped = (time: number): number => wholeMicroseconds(timeOf(time, target.objectId));
  const before = valueBefore(target);
  const came = new Map<number, number>();
  const changes = keyframes.flatMap((keyframe, place) => {
    const time = mapped(keyframe.time);
    if (time < 0) throw new AuthorError(beforeClick);
    if ((came.get(time) ?? keyframe.time) !== keyframe.time) throw new AuthorError(sameTime);
    came.set(time, keyframe.time);
    const isFirstMove = place === 0 && !sameData(keyframe.value, before);
    const { id, ...moved } = retimedKeyframe(keyframe, time, mapped, isFirstMove);
    return sameData({ id, ...moved }, keyframe) ? [] : [[id, { ...moved, target }] as const];
  });
  return Object.fromEntries(changes);
}

/** @param isFirstMove it moves on from the start of the step, although nothing says so */
function retimedKeyframe(
  keyframe: AnimationKeyframe,
  time: number,
  mapped: (time: number) => number,
  isFirstMove: boolean,
): AnimationKeyframe {
  const { start = isFirstMove ? 0 : undefined, interrupted, ...rest } = keyframe;
  const isJump = isFirstMove && keyframe.time === 0;
  if (isJump && time > 0) return { ...rest, time, interpolation: 'hold' };
  const begins = start === undefined ? 0 : Math.min(mapped(start), wholeMicroseconds(time - LEAST_POSITIVE));
  return {
    ...rest,
    time,
    ...(begins > 0 && { start: begins }),
    ...(interrupted && { interrupted: { ...interrupted, end: Math.max(time, mapped(interrupted.end)) } }),
  };
}

// Cues and effects

function retimedCues({ cues = [] }: PresentationStep, timeOf: TimeMap): NonNullable<StepUpdate['cues']> {
  return Object.fromEntries(
    cues.flatMap(({ id, time: before, cue }) => {
      const time = Math.max(0, wholeMicroseconds(timeOf(before, cue.object)));
      return time === before ? [] : [[id, { time, cue }]];
    }),
  );
}

function retimedEffects({ effects = [] }: PresentationStep, timeOf: TimeMap): NonNullable<StepUpdate['effects']> {
  const { beforeClick, durationZero } = text.steps.refusals;
  return Object.fromEntries(
    effects.flatMap(({ objectId, ...effect }) => {
      const { delay: before = 0, duration: lasted } = effect;
      const delay = wholeMicroseconds(timeOf(before, objectId));
      const isInstant = effectEnd(effect) === before;
      const end = isInstant ? delay + lasted : timeOf(before + lasted, objectId);
      const duration = wholeMicroseconds(end - delay);
      if (delay < 0) throw new AuthorError(beforeClick);
      if (duration <= 0 && !isInstant) throw new AuthorError(durationZero);
      return delay === before && duration === lasted ? [] : [[objectId, { ...effect, delay, duration }]];
    }),
  );
}

/** Null when the step would end before its loop begins. */
function loopAfter(
  slide: ResolvedSlide,
  step: PresentationStep,
  update: StepUpdate,
  loopStart = step.loopStart,
): number | null {
  const at = Math.max(0, wholeMicroseconds(loopStart ?? 0));
  const after = applyStepUpdate(step, { ...update, loopStart: at }, slide);
  return loopsPastItsEnd(after, stepSurroundings(slide.objects, slide.initial)) ? null : at;
}
