/**
 * What a step's curves say and never play: one of two keyframes at one time, an axis beside the whole point, one of two
 * paths that both turn an object to face along them, and a loop without a length.
 */
import { partitionPoint } from '../../base/data/lists.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { AnimationCurve, AnimationIssue, AnimationKeyframe, PresentationStep } from '../records.ts';
import { presentationShadowedComponents, presentationStepByComponents } from '../steps/point-curves.ts';
import {
  animationCurveName,
  joinedPointParameter,
  presentationAnimationTargetKey,
  presentationAnimationKeyframeOrder,
  stepCurvePlace,
} from '../targets.ts';
import { effectivePresentationAnimationKeyframes, presentationAnimationCurveLoop } from '../values/curve-keyframes.ts';

type Steps = readonly PresentationStep[];

/** For each two neighbours at one time. Only the later one plays. */
export function keyframesAtSameTime(steps: Steps): AnimationIssue[] {
  return steps.flatMap(({ id: step, curves }) =>
    curves.flatMap(({ target, keyframes }) => {
      const sorted = [...keyframes].sort(presentationAnimationKeyframeOrder);
      const name = animationCurveName(target);
      return sorted.flatMap(({ id: keyframe, time }, index): AnimationIssue[] => {
        const next = sorted[index + 1];
        if (next?.time !== time) return [];
        const values = { keyframe, next: next.id, name, step, time };
        const message: AuthorMessage = { code: 'animation.keyframes-same-time', values };
        const at = stepCurvePlace(step, name, keyframe);
        return [{ code: 'keyframes-same-time', stepId: step, objectId: target.objectId, at, message }];
      });
    }),
  );
}

/** Loops that begin where their curve ends. */
export function emptyLoops(steps: Steps): AnimationIssue[] {
  return steps.flatMap(({ id: step, curves }) =>
    curves.flatMap((curve): AnimationIssue[] => {
      if (!curve.loop || presentationAnimationCurveLoop(curve)) return [];
      const name = animationCurveName(curve.target);
      const message: AuthorMessage = { code: 'animation.loop-empty', values: { step, name } };
      const at = stepCurvePlace(step, name);
      return [{ code: 'empty-loop', stepId: step, objectId: curve.target.objectId, at, message }];
    }),
  );
}

/** Axes that a step moves beside their whole point. Only the point plays. */
export function pointAxisClashes(steps: Steps): AnimationIssue[] {
  return steps.flatMap((step) =>
    presentationShadowedComponents(step).map((curve): AnimationIssue => {
      const { target } = curve;
      const axis = animationCurveName(target);
      const point = animationCurveName({ ...target, parameter: joinedPointParameter(target.parameter)! });
      const message: AuthorMessage = { code: 'animation.curves-clash', values: { step: step.id, point, axis } };
      const at = stepCurvePlace(step.id, axis);
      return { code: 'clashing-curves', stepId: step.id, objectId: target.objectId, at, message };
    }),
  );
}

/** Translations that turn their object while its position does so too. Only the position turns it. */
export function orientingPathClashes(steps: Steps): AnimationIssue[] {
  return steps.flatMap((step) => {
    const { curves } = presentationStepByComponents(step);
    const byKey = new Map(curves.map((curve) => [presentationAnimationTargetKey(curve.target), curve]));
    return curves.flatMap((curve) => {
      if (curve.target.parameter !== 'translation.x' || !curve.keyframes.some(orients)) return [];
      const { objectId } = curve.target;
      const turning = moves(byKey, objectId, 'frame.x', 'frame.y').filter(({ keyframe }) => orients(keyframe));
      const clashing = moves(byKey, objectId, 'translation.x', 'translation.y').filter(({ keyframe, start }) => {
        const next = turning[partitionPoint(0, turning.length, (index) => turning[index]!.keyframe.time <= start)];
        return orients(keyframe) && next !== undefined && next.start < keyframe.time;
      });
      return clashing.map(({ keyframe }): AnimationIssue => {
        const values = { keyframe: keyframe.id, id: objectId };
        const name = animationCurveName({ objectId, parameter: 'translation' });
        const at = stepCurvePlace(step.id, name, keyframe.id);
        const message: AuthorMessage = { code: 'animation.paths-clash', values };
        return { code: 'clashing-paths', stepId: step.id, objectId, at, message };
      });
    });
  });
}

function orients({ path }: AnimationKeyframe): boolean {
  return path?.orient === true;
}

interface PointMove {
  readonly keyframe: AnimationKeyframe;
  readonly start: number;
}

/** The moves of a point, in their order. Both axes have them under the same ids. */
function moves(curves: ReadonlyMap<string, AnimationCurve>, objectId: string, x: string, y: string): PointMove[] {
  const [across, down] = [x, y].map((parameter) => {
    const curve = curves.get(presentationAnimationTargetKey({ objectId, parameter }));
    return curve ? effectivePresentationAnimationKeyframes(curve) : [];
  });
  return across!.flatMap((keyframe, index) =>
    keyframe.id === down![index]?.id ? [{ keyframe, start: keyframe.start ?? across![index - 1]?.time ?? 0 }] : [],
  );
}
