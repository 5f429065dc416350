/**
 * Points by their axes. A step may move a point as a whole or each axis by itself; what compares motions, or looks for
 * all that moves an object, sees one form.
 */
import type { AnimationCurve, AnimationKeyframe, AnimationValue, PresentationStep } from '../records.ts';
import { joinedPointParameter, presentationAnimationTargetKey, presentationPointComponents } from '../targets.ts';

type CurveList = Pick<PresentationStep, 'curves'>;

/** Curves on one axis of a point that the step also moves as a whole. Only the point plays. */
export function presentationShadowedComponents({ curves }: CurveList): readonly AnimationCurve[] {
  const keys = new Set(curves.map(({ target }) => presentationAnimationTargetKey(target)));
  return curves.filter(({ target }) => {
    const parameter = joinedPointParameter(target.parameter);
    return parameter !== undefined && keys.has(presentationAnimationTargetKey({ ...target, parameter }));
  });
}

/** The step with a curve for each axis in place of each point's, or the very same step when it moves no point. */
export function presentationStepByComponents<Step extends CurveList>(step: Step): Step {
  const { curves } = step;
  if (curves.every(({ target }) => presentationPointComponents(target.parameter).length === 0)) return step;
  const shadowed = new Set(presentationShadowedComponents(step));
  return { ...step, curves: curves.filter((curve) => !shadowed.has(curve)).flatMap(axisCurves) };
}

/** Keyframes of the axes keep their id and their path, by which they are known to belong together. */
function axisCurves(curve: AnimationCurve): readonly AnimationCurve[] {
  const { target, keyframes } = curve;
  const components = presentationPointComponents(target.parameter);
  if (components.length === 0) return [curve];
  return components.map(({ axis, parameter }) => ({
    ...curve,
    target: { ...target, parameter },
    keyframes: keyframes.map((keyframe) => axisKeyframe(keyframe, axis)),
    point: target.parameter,
  }));
}

function axisKeyframe(keyframe: AnimationKeyframe, axis: string): AnimationKeyframe {
  const { value, interrupted } = keyframe;
  return {
    ...keyframe,
    value: axisOf(value, axis),
    ...(interrupted && { interrupted: { ...interrupted, value: axisOf(interrupted.value, axis) } }),
  };
}

function axisOf(point: AnimationValue, axis: string): AnimationValue {
  return point && (point as Readonly<Record<string, number>>)[axis]!;
}
