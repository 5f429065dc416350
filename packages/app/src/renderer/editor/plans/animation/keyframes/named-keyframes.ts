/** Keyframes as the timeline names them, found in the step as it is when an edit's turn comes. */
import { type JoinedTarget, joinedCurveOfAxis, stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import type { StepUpdate } from '@velmora/core/animation/edits/step-update';
import type {
  AnimationCurve,
  AnimationKeyframe,
  AnimationTarget,
  AnimationValue,
  PresentationStep,
} from '@velmora/core/animation/records';
import { canonicalPresentationAnimationValueSyntax } from '@velmora/core/animation/target-values';
import { animationCurveName } from '@velmora/core/animation/targets';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

export interface KeyframeReference {
  /** A point that is keyed as a whole can also be named by one of its axes. */
  readonly target: AnimationTarget;
  readonly keyframeId: string;
}

export interface NamedKeyframe extends Pick<JoinedTarget, 'axis'> {
  readonly curve: AnimationCurve;
  readonly keyframe: AnimationKeyframe;
}

/** What an edit of keyframes changes in their step. */
export type KeyframeUpdate = Pick<StepUpdate, 'keyframes' | 'loops'>;

export function namedKeyframe(step: PresentationStep, { target, keyframeId }: KeyframeReference): NamedKeyframe {
  const { target: joined, axis } = joinedCurveOfAxis(step, target);
  const curve = stepCurve(step, joined);
  const keyframe = curve?.keyframes.find(({ id }) => id === keyframeId);
  if (!curve || !keyframe) throw new AuthorError(text.animation.refusals.keyframeChanged);
  return { curve, keyframe, ...(axis && { axis }) };
}

/** The value in the one form that the object keeps, or a refusal. */
export function canonicalValue(
  { objects }: Pick<ResolvedSlide, 'objects'>,
  target: AnimationTarget,
  value: unknown,
): AnimationValue {
  const type = objects.find(({ id }) => id === target.objectId)?.type;
  return canonicalPresentationAnimationValueSyntax(value, target, [animationCurveName(target)], { type });
}
