/**
 * A step as edits of its keyframes read and write it: as its author wrote it, without the curves of effects.
 *
 * The position of an object is keyed in one curve for the whole point, which can move along a path, or in a curve for
 * each axis. Whoever looks for the keyframes of an axis has to ask here which of the two holds them.
 */
import { Memo } from '../../base/caches/carried.ts';
import { appendTo } from '../../base/data/lists.ts';
import type { AnimationCurve, AnimationTarget, PlayableSlide, PresentationStep } from '../records.ts';
import { authoredAnimation } from '../effects/expansion.ts';
import { joinedPointParameter, presentationAnimationTargetKey, presentationPointComponents } from '../targets.ts';
import type { Axis } from '../../objects/records/property-values.ts';

/** Nothing for a step that the slide hasn't got any more. */
export function stepEditForm({ steps, heldAnimation }: PlayableSlide, stepId: string): PresentationStep | undefined {
  return authoredSteps.get(steps, stepsById, heldAnimation).get(stepId);
}

const authoredSteps = new Memo<PlayableSlide['steps'], ReadonlyMap<string, PresentationStep>>();

function stepsById(
  steps: PlayableSlide['steps'],
  heldAnimation: PlayableSlide['heldAnimation'],
): ReadonlyMap<string, PresentationStep> {
  const authored = authoredAnimation({ objects: [], steps, ...(heldAnimation && { heldAnimation }) });
  return new Map(authored.steps.map((step) => [step.id, step]));
}

type StepCurves = Pick<PresentationStep, 'curves'>;

export function stepCurve({ curves }: StepCurves, target: AnimationTarget): AnimationCurve | undefined {
  return curvesByTarget.get(curves, byTarget).get(presentationAnimationTargetKey(target));
}

const curvesByTarget = new Memo<StepCurves['curves'], ReadonlyMap<string, AnimationCurve>>();

function byTarget(curves: StepCurves['curves']): ReadonlyMap<string, AnimationCurve> {
  return new Map(curves.map((curve) => [presentationAnimationTargetKey(curve.target), curve]));
}

/** All that the step moves on the object. */
export function objectCurves({ curves }: StepCurves, objectId: string): readonly AnimationCurve[] {
  return curvesByObject.get(curves, byObject).get(objectId) ?? [];
}

const curvesByObject = new Memo<StepCurves['curves'], ReadonlyMap<string, readonly AnimationCurve[]>>();

function byObject(curves: StepCurves['curves']): ReadonlyMap<string, readonly AnimationCurve[]> {
  const lists = new Map<string, AnimationCurve[]>();
  for (const curve of curves) appendTo(lists, curve.target.objectId, curve);
  return lists;
}

export interface JoinedTarget {
  readonly target: AnimationTarget;
  /** The part of the target's point that was asked for; absent for what isn't part of a joined point. */
  readonly axis?: Axis;
}

/** The target whose curve in the step holds the keyframes of this one. */
export function joinedCurveOfAxis(step: StepCurves, target: AnimationTarget): JoinedTarget {
  const parameter = joinedPointParameter(target.parameter);
  const point = parameter && { ...target, parameter };
  if (!point || !stepCurve(step, point)) return { target };
  const { axis } = presentationPointComponents(parameter).find((each) => each.parameter === target.parameter)!;
  return { target: point, axis };
}

export function hasKeyframeAt(step: StepCurves, target: AnimationTarget, time: number): boolean {
  const { keyframes = [] } = stepCurve(step, joinedCurveOfAxis(step, target).target) ?? {};
  return keyframes.some((keyframe) => keyframe.time === time);
}
