/**
 * Values of an animation that move along when an object's own record does: without that the object would jump back at
 * its next keyframe.
 */
import type { AuthoredAnimation } from '@velmora/core/animation/edits/held-slide';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { AnimationKeyframe, AnimationTarget, AnimationValue } from '@velmora/core/animation/records';
import { presentationPointComponents } from '@velmora/core/animation/targets';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { transformedKeyframe } from '@velmora/core/edits/animation-values';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

/** A value that the author gave a target: in a keyframe, or without a step before the first one. */
export interface KeyedValue {
  readonly target: AnimationTarget;
  readonly stepId?: string;
  readonly keyframeId?: string;
}

/** By how much a parameter moves in a value. Of a point each axis is asked for. */
export type OffsetOf = (value: KeyedValue, parameter: string) => number;

/** Whatever doesn't move stays the same object. */
export function shiftedAnimation({ initial = [], steps }: AuthoredAnimation, offsetOf: OffsetOf) {
  return {
    initial: initial.map((each) => {
      const value = shiftedValue(each.target, each.value, (parameter) => offsetOf(each, parameter));
      return value === each.value ? each : { ...each, value };
    }),
    steps: steps.map((step) => {
      const curves = step.curves.map((curve) => {
        const keyframes = curve.keyframes.map((keyframe) => {
          const at: KeyedValue = { target: curve.target, stepId: step.id, keyframeId: keyframe.id };
          return transformedKeyframe(keyframe, curve.target, (target, value) =>
            shiftedValue(target, value, (parameter) => offsetOf(at, parameter)),
          );
        });
        return sameItems(keyframes, curve.keyframes) ? curve : { ...curve, keyframes };
      });
      return sameItems(curves, step.curves) ? step : { ...step, curves };
    }),
  };
}

function sameItems<Item>(a: readonly Item[], b: readonly Item[]): boolean {
  return a.every((item, index) => item === b[index]);
}

/** What isn't a number has no place to go. */
function shiftedValue(
  { parameter }: AnimationTarget,
  value: AnimationValue,
  by: (parameter: string) => number,
): AnimationValue {
  const axes = presentationPointComponents(parameter);
  if (axes.length === 0) return typeof value === 'number' ? moved(value, by(parameter)) : value;
  if (!isRecord(value)) return value;
  const parts = axes.map((each) => {
    const part = value[each.axis];
    return [each.axis, typeof part === 'number' ? moved(part, by(each.parameter)) : part] as const;
  });
  return parts.every(([axis, part]) => part === value[axis]) ? value : (Object.fromEntries(parts) as AnimationValue);
}

const moved = (value: number, by: number): number => (by === 0 ? value : millionths(value + by));

/** The operations that move the values of the slide. */
export function shiftKeyedValues(slide: ResolvedSlide, offsetOf: OffsetOf): readonly OperationRecord[] {
  const before = authoredAnimation(slide);
  const after = shiftedAnimation(before, offsetOf);
  const values = after.initial.filter((each, index) => each !== before.initial[index]);
  const updates = after.steps.flatMap((step, index): OperationRecord[] => {
    const was = new Set<AnimationKeyframe>(before.steps[index]!.curves.flatMap(({ keyframes }) => keyframes));
    if (step === before.steps[index]) return [];
    const changed = step.curves.flatMap(({ target, keyframes }) =>
      keyframes.filter((keyframe) => !was.has(keyframe)).map(({ id, ...rest }) => [id, { ...rest, target }] as const),
    );
    return [{ type: 'updateStep', slideId: slide.id, stepId: step.id, keyframes: Object.fromEntries(changed) }];
  });
  return [...(values.length > 0 ? [{ type: 'updateInitial', slideId: slide.id, values } as const] : []), ...updates];
}
