/** What an edit gave targets, as one operation: keyframes at the playhead, or initial values before the first step. */
import { heldPrior } from '@velmora/core/animation/edits/held-samples';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { goAround } from '../motion-paths/camera-orbits.ts';
import { keepPathHeadings } from '../motion-paths/headings.ts';
import { goTogether } from '../motion-paths/turned-together.ts';
import { currentValue, type RecordingContext } from './context.ts';
import { holdSetOffTurns } from './held-turns.ts';
import { keyingRefusal } from './keying-check.ts';
import { mergePairValues, writeKeys } from './write-keys.ts';

export interface WrittenValues {
  readonly operation?: OperationRecord;
  /** Why some of the values, or all of them, were left out. */
  readonly refusal?: string;
}

/** An object that can't take one of its values takes none of them. */
export function emitRecordedValues(context: RecordingContext, values: readonly TargetValue[]): WrittenValues {
  const { slide, scope, keying, keyframeId } = context;
  const refusals = new Map<string, string>();
  // An object's later values are checked only until one is refused, so the map keeps one refusal
  // for each object, in the order in which they came up.
  for (const { target } of values) {
    const refusal = refusals.has(target.objectId) ? undefined : keyingRefusal(slide, scope, target);
    if (refusal !== undefined) refusals.set(target.objectId, refusal);
  }
  // Only the first refusal is told, even when several objects are refused; with none, `left` stays
  // empty and adds nothing to the result.
  const [refusal] = refusals.values();
  const left = refusal === undefined ? {} : { refusal };
  // This must wait until the loop is done: if an object's first value passes and its second is
  // refused, the first is dropped here too, while values of other objects stay.
  const taken = values.filter(({ target }) => !refusals.has(target.objectId));
  if (taken.length === 0) return left;
  if (!keying) {
    // Before the first step, null is sent with an explicit `clear` mark; values for a step go on
    // without one.
    const initial = taken.map((each) => (each.value === null ? { ...each, clear: true as const } : each));
    return { ...left, operation: { type: 'updateInitial', slideId: slide.id, values: initial } };
  }
  const whole = mergePairValues(keying.step, taken, (target) => currentValue(context, target));
  // The keys have to be written first, because `holdSetOffTurns` looks for rotation keyframes
  // among them to find the objects whose turn it may have to hold.
  const written = holdSetOffTurns(context, keying, writeKeys(keying, whole, keyframeId));
  const { step, moment } = keying;
  const keyframes = keepPathHeadings(written, {
    step,
    keyTime: moment.keyTime,
    valueNow: context.sample.value,
    valueBefore: (target) => heldPrior(slide, step.id, target, context.values),
  });
  const update = goTogether(context, keying, taken, goAround(context, keying, taken, keyframes));
  return { ...left, operation: { type: 'updateStep', slideId: slide.id, stepId: step.id, ...update } };
}
