/** Where loops start: that of a step while a show waits, and those of curves whose keyframes were edited. */
import type { KeyPath } from '../../messages/any-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { AnimationCurve, AnimationKeyframe, CurveLoop, PresentationStep } from '../records.ts';
import { presentationAnimationTargetKey, stepLoopPlace } from '../targets.ts';
import { effectivePresentationAnimationKeyframes } from '../values/curve-keyframes.ts';
import { presentationShadowedComponents } from './point-curves.ts';
import { presentationStepReach, type StepSurroundings } from './step-reach.ts';

/** A loop must start before the step ends. */
export function loopsPastItsEnd(step: PresentationStep, surroundings: StepSurroundings): boolean {
  return step.loopStart !== undefined && step.loopStart >= presentationStepReach(step, surroundings);
}

/** The step as the slide keeps it, without a loop that can't start any more. */
export function keptStep(step: PresentationStep, surroundings: StepSurroundings): PresentationStep {
  if (!loopsPastItsEnd(step, surroundings)) return step;
  const { loopStart: _past, ...rest } = step;
  return rest;
}

/** What of the step plays: no loop past its end, and no axis beside its whole point. */
export function presentationStepPlayedOver(step: PresentationStep, surroundings: StepSurroundings): PresentationStep {
  const kept = keptStep(step, surroundings);
  const shadowed = new Set(presentationShadowedComponents(kept));
  return shadowed.size === 0 ? kept : { ...kept, curves: kept.curves.filter((curve) => !shadowed.has(curve)) };
}

export interface LoopStartIssue {
  readonly code: 'loop-start-past-end';
  readonly stepId: string;
  readonly at: KeyPath;
  readonly message: AuthorMessage;
}

export function presentationLoopStartIssues(
  steps: readonly PresentationStep[],
  surroundings: StepSurroundings,
): LoopStartIssue[] {
  return steps.flatMap((step) => {
    const { id, loopStart } = step;
    if (loopStart === undefined || !loopsPastItsEnd(step, surroundings)) return [];
    const message = { code: 'animation.loop-start-past-end', values: { step: id, loopStart } } as const;
    return [{ code: 'loop-start-past-end' as const, stepId: id, at: stepLoopPlace(step), message }];
  });
}

// Loops of curves

/**
 * The loops that must move to another keyframe after an edit, by the key of their target, so that each goes on from the
 * time at which it started before. Those that the edit set itself stay.
 */
export function presentationFollowedLoopStarts(
  before: readonly AnimationCurve[],
  after: readonly AnimationCurve[],
  setLoops: ReadonlySet<string>,
): [targetKey: string, loop: CurveLoop][] {
  const edited = new Map(after.map((curve) => [presentationAnimationTargetKey(curve.target), curve]));
  return before.flatMap((curve) => {
    const key = presentationAnimationTargetKey(curve.target);
    const now = edited.get(key);
    const started = curve.keyframes.find(({ id }) => id === curve.loop?.loopKeyframe);
    if (!now?.loop || !started || setLoops.has(key)) return [];
    const moved = movedLoopKeyframe(started, effectivePresentationAnimationKeyframes(now));
    return moved ? [[key, { ...now.loop, loopKeyframe: moved.id }]] : [];
  });
}

function movedLoopKeyframe(
  started: AnimationKeyframe,
  keyframes: readonly AnimationKeyframe[],
): AnimationKeyframe | undefined {
  const loopStart = loopStartAt(started);
  const same = keyframes.find(({ id }) => id === started.id);
  if (same && (same.time !== started.time || loopStartAt(same) === loopStart)) return undefined;
  const others = keyframes.filter((keyframe) => keyframe !== same);
  return (
    others.find(({ start }) => start === loopStart) ??
    others.find(({ time }) => time === loopStart) ??
    (same ? undefined : keyframes[0])
  );
}

function loopStartAt({ start, time }: AnimationKeyframe): number {
  return start ?? time;
}
