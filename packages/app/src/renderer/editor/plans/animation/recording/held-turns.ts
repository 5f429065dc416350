/**
 * Models that walk are turned by as much as their path turns, from the moment on at which they set off. A model that
 * gets another rotation later in the step would also set off otherwise: there it keeps the one that it had.
 */
import { type LoneObject, loneObject, loneObjectValues } from '@velmora/core/animation/edits/lone-object';
import { applyStepUpdate, type KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import { stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import type { AnimationTarget } from '@velmora/core/animation/records';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { nearestEquivalentAngle, quaternionOfRotation, rotationOfQuaternion } from '@velmora/core/geometry/rotations';
import type { Quaternion } from '@velmora/core/objects/records/property-values';
import type { Keying, RecordingContext } from './context.ts';
import { writeKeys } from './write-keys.ts';

/** The keyframes of the step with those that hold such turns. */
export function holdSetOffTurns(
  context: RecordingContext,
  keying: Keying,
  keyframes: KeyframeChanges,
): KeyframeChanges {
  const turned = new Map(
    Object.values(keyframes).flatMap((entry) => {
      const isTurn = entry && (entry.target.parameter === 'rotation' || entry.target.parameter === 'rotation.y');
      return isTurn ? [[entry.target.objectId, entry.target] as const] : [];
    }),
  );
  let held = keyframes;
  for (const [objectId, time] of context.sample.setOffs) {
    const target = turned.get(objectId);
    const isApart = target && time >= 0 && time !== keying.moment.keyTime(target);
    const value = isApart ? turnBefore(context, keying, target, time, keyframes) : undefined;
    if (value) held = withTurn(context, keying, value, time, held);
  }
  return held;
}

/** In degrees. */
const SAME_TURN = 0.01;

/** The value of the target when the model sets off, if the keyframes would change it there. */
function turnBefore(
  { slide, values }: RecordingContext,
  { step }: Keying,
  target: AnimationTarget,
  time: number,
  keyframes: KeyframeChanges,
): TargetValue | undefined {
  const { objectId, parameter } = target;
  const lone = loneObject(slide, objectId, values.actions);
  if (!lone) return undefined;
  const { animation } = lone;
  const own = Object.fromEntries(Object.entries(keyframes).filter(([, entry]) => entry?.target.objectId === objectId));
  const steps = animation.steps.map((each) =>
    each.id === step.id ? applyStepUpdate(each, { keyframes: own }, { objects: [lone.object] }) : each,
  );
  const valueIn = (object: LoneObject) => loneObjectValues(object, { stepId: step.id, time }, values)(parameter);
  const [was, is] = [valueIn(lone), valueIn({ ...lone, animation: { ...animation, steps } })];
  if (was === undefined || is === undefined) return undefined;
  const [before, after] = [was, is].map(angleAboutY) as [number, number];
  return Math.abs(nearestEquivalentAngle(after - before, 0)) > SAME_TURN ? { target, value: was } : undefined;
}

function angleAboutY(value: unknown): number {
  if (!isRecord(value)) return Number(value);
  return rotationOfQuaternion(quaternionOfRotation(value as unknown as Quaternion), undefined).y;
}

function withTurn(
  { keyframeId }: RecordingContext,
  { step, moment }: Keying,
  turn: TargetValue,
  time: number,
  keyframes: KeyframeChanges,
): KeyframeChanges {
  const isKnown = stepCurve(step, turn.target)?.keyframes.some((keyframe) => keyframe.time === time);
  const written = writeKeys({ step, moment: { ...moment, keyTime: () => time } }, [turn], keyframeId, { mode: 'keep' });
  const still = Object.entries(written).map(([id, entry]) => {
    const isNew = entry?.time === time && !isKnown;
    return [id, isNew ? { ...entry, interpolation: 'hold' as const } : entry] as const;
  });
  return { ...Object.fromEntries(still), ...keyframes };
}
