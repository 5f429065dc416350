/** Values of targets become keyframes of a step, among those that are there. */
import { mergeKeyframesAt, type MergeOptions } from '@velmora/core/animation/edits/keyframe-placing';
import { joinedCurveOfAxis, stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import type { KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type { AnimationTarget, AnimationValue } from '@velmora/core/animation/records';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { isRecord } from '@velmora/core/base/data/plain-data';
import type { Keying, RecordingContext } from './context.ts';

/** What is keyed as a whole point in the step gets the whole point, with the parts that were given. */
export function mergePairValues(
  step: Keying['step'],
  values: readonly TargetValue[],
  valueOf: (target: AnimationTarget) => AnimationValue | undefined,
): readonly TargetValue[] {
  const merged = new Map<string, TargetValue>();
  for (const each of values) {
    const { target, axis } = joinedCurveOfAxis(step, each.target);
    const key = presentationAnimationTargetKey(target);
    const before = axis && (merged.get(key)?.value ?? valueOf(target));
    const value = axis ? { ...(isRecord(before) ? before : {}), [axis]: each.value } : each.value;
    merged.set(key, { target, value });
  }
  return [...merged.values()];
}

/** A keyframe that stands there already keeps all but its value. */
export function writeKeys(
  { step, moment }: Keying,
  values: readonly TargetValue[],
  keyframeId: RecordingContext['keyframeId'],
  options?: MergeOptions,
): KeyframeChanges {
  const written = values.map(({ target, value }) => {
    const time = moment.keyTime(target);
    const known = stepCurve(step, target)?.keyframes.findLast((keyframe) => keyframe.time === time);
    const { id = keyframeId(target, time), ...kept } = known ?? {};
    return [id, { ...kept, target, time, value }] as const;
  });
  const times = new Set(written.map(([, { time }]) => time));
  return [...times].reduce(
    (changes: KeyframeChanges, time) => mergeKeyframesAt(step, changes, time, options),
    Object.fromEntries(written),
  );
}
