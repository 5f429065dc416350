/**
 * The moves of an object as moves of one point. A dragged object is keyed by its axes; only a whole point can move along
 * a path.
 */
import { sameInterpolation } from '@velmora/core/animation/easing-edits';
import { objectCurves, stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import { applyStepUpdate, type KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type {
  AnimationCurve,
  AnimationKeyframe,
  AnimationTarget,
  AnimationValue,
  CurveLoop,
  PresentationStep,
} from '@velmora/core/animation/records';
import { presentationStepJoinsClick } from '@velmora/core/animation/steps/clicks';
import {
  joinedPointParameter,
  type PointComponent,
  type PointParameter,
  presentationPointComponents,
} from '@velmora/core/animation/targets';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

export interface JoinedMoves {
  /** With one curve for the point. */
  readonly step: PresentationStep;
  readonly curve: AnimationCurve;
  /** What makes it so; nothing when it is so already. */
  readonly update: {
    readonly keyframes?: KeyframeChanges;
    readonly loops?: readonly { readonly target: AnimationTarget; readonly loop: CurveLoop | null }[];
  };
}

/**
 * Throws what keeps the axes apart.
 *
 * @param step in the form in which it is edited
 * @param valueOf what an axis holds that the step doesn't move
 */
export function joinMoves(
  slide: ResolvedSlide,
  step: PresentationStep,
  objectId: string,
  parameter: PointParameter,
  valueOf: (target: AnimationTarget) => AnimationValue | undefined,
): JoinedMoves {
  const target = { objectId, parameter };
  const known = stepCurve(step, target);
  if (known) return { step, curve: known, update: {} };

  const axes = presentationPointComponents(parameter).map((component) => ({
    ...component,
    curve: stepCurve(step, { objectId, parameter: component.parameter }),
  }));
  const curves = axes.flatMap(({ curve }) => curve ?? []);
  const [lead] = curves;
  const { noPosition, keyedApart, takenOver } = text.animation.motionPath;
  if (!lead) throw new AuthorError(noPosition);
  if (curves.some((curve) => !movesAlike(curve, lead))) throw new AuthorError(keyedApart);
  if (movesEarlierOnClick(slide, step.id, objectId, parameter)) throw new AuthorError(takenOver);

  const pointAt = (read: (keyframe: AnimationKeyframe) => AnimationValue, place: number) =>
    Object.fromEntries(
      axes.map(({ axis, curve, ...component }: PointComponent & { readonly curve: AnimationCurve | undefined }) => [
        axis,
        curve ? read(curve.keyframes[place]!) : valueOf({ objectId, parameter: component.parameter }),
      ]),
    );
  const keyframes = Object.fromEntries(
    lead.keyframes.map(({ id, interrupted, ...keyframe }, place) => {
      const value = pointAt((each) => each.value, place);
      const heading = interrupted && { value: pointAt((each) => each.interrupted!.value, place), end: interrupted.end };
      return [id, { ...keyframe, value, ...(heading && { interrupted: heading }), target }];
    }),
  );
  const update = { keyframes, ...(lead.loop && { loops: [{ target, loop: lead.loop }] }) };
  const joined = applyStepUpdate(step, update, slide);
  return { step: joined, curve: stepCurve(joined, target)!, update };
}

/** Whether both have the same keyframes but for their values. */
function movesAlike(a: AnimationCurve, b: AnimationCurve): boolean {
  const loopPlace = ({ loop, keyframes }: AnimationCurve) =>
    loop && `${loop.mode} ${keyframes.findIndex(({ id }) => id === loop.loopKeyframe)}`;
  return (
    a.keyframes.length === b.keyframes.length &&
    loopPlace(a) === loopPlace(b) &&
    a.keyframes.every((keyframe, place) => {
      const { time, start, interrupted, interpolation } = b.keyframes[place]!;
      const isTimed =
        keyframe.time === time && keyframe.start === start && keyframe.interrupted?.end === interrupted?.end;
      return isTimed && sameInterpolation(keyframe.interpolation, interpolation);
    })
  );
}

/** An earlier step of the click may still move an axis when this one begins; a whole point would stop it. */
function movesEarlierOnClick(
  { steps }: Pick<ResolvedSlide, 'steps'>,
  stepId: string,
  objectId: string,
  point: PointParameter,
): boolean {
  let place = steps.findIndex(({ id }) => id === stepId);
  while (presentationStepJoinsClick(steps, place)) {
    place -= 1;
    const moves = objectCurves(steps[place]!, objectId).some(({ target: { parameter } }) => {
      return parameter === point || joinedPointParameter(parameter) === point;
    });
    if (moves) return true;
  }
  return false;
}
