/**
 * 3D objects that were turned together go around their common middle, instead of through it. Each of them tells that
 * point by itself: it is the one that stays in its place while the object turns so far and comes to stand there.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { applyStepUpdate, type KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { appendTo } from '@velmora/core/base/data/lists';
import { isRecord } from '@velmora/core/base/data/plain-data';
import type { Vector3 } from '@velmora/core/base/numbers/quaternions';
import { CAMERA_ID } from '@velmora/core/objects/object-types';
import type { Quaternion, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { KeyframeUpdate } from '../keyframes/named-keyframes.ts';
import type { Keying, RecordingContext } from '../recording/context.ts';
import { isPositionAxis, isTurn, ledRound, ownStep, positionKeyframes } from './round-moves.ts';
import { turnBetween, type ValueOf, wayBetween } from './turn-ways.ts';
import { textLedRound, turnedTexts } from './turned-texts.ts';

/** @param edited what an edit gives targets, of which the update tells the step */
export function goTogether(
  context: RecordingContext,
  keying: Keying,
  edited: readonly TargetValue[],
  update: KeyframeUpdate,
): KeyframeUpdate {
  const idsOf = (isWanted: (parameter: string) => boolean) =>
    new Set(edited.flatMap(({ target }) => (isWanted(target.parameter) ? [target.objectId] : [])));
  const [moved, turned] = [idsOf(isPositionAxis), idsOf(isTurn)];
  // An object goes around only if the edit gives it both a new place and a new turn; one alone
  // does not tell a common middle. The camera is left out.
  const isLed = (id: string) => moved.has(id) && turned.has(id) && id !== CAMERA_ID;
  const texts = turnedTexts(context, edited);
  // What is typed is meant as it stands.
  if (context.geometrySpace !== 'canvas' || (texts.size === 0 && ![...moved].some(isLed))) return update;

  // What the edit gives goes before the sample, which fills in the targets that it does not touch.
  const given = new Map(edited.map((each) => [presentationAnimationTargetKey(each.target), each.value]));
  const valueNow: ValueOf = (target) =>
    given.get(presentationAnimationTargetKey(target)) ?? context.sample.value(target);
  // Grouped by object, since each one is led by itself. Removed keyframes have no target, so they
  // gather under undefined and pass through unchanged.
  const written = new Map<string | undefined, (readonly [string, KeyframeChanges[string]])[]>();
  for (const entry of Object.entries(update.keyframes ?? {})) appendTo(written, entry[1]?.target.objectId, entry);
  const led = Array.from(written, ([objectId, entries]): KeyframeUpdate => {
    const keyframes = Object.fromEntries(entries);
    if (objectId !== undefined && texts.has(objectId)) {
      return { keyframes: textLedRound(context, keying, objectId, keyframes, valueNow) };
    }
    return objectId !== undefined && isLed(objectId)
      ? ledWithOthers(context, keying, objectId, keyframes, valueNow)
      : { keyframes };
  });
  // Leading an object can bring loops of its own. They are added to those of the update, and the
  // field is written only if there are any.
  const loops = [update, ...led].flatMap((each) => each.loops ?? []);
  const keyframes = Object.assign({}, ...led.map((each) => each.keyframes)) as KeyframeChanges;
  return { ...update, keyframes, ...(loops.length > 0 && { loops }) };
}

function ledWithOthers(
  context: RecordingContext,
  { step, moment }: Keying,
  objectId: string,
  keyframes: KeyframeChanges,
  valueNow: ValueOf,
): KeyframeUpdate {
  const { slide, values } = context;
  const time = moment.keyTime({ objectId, parameter: 'position.x' });
  // At the start of the step there is no time before the keyframe in which the object could go
  // around.
  if (time === 0) return { keyframes };
  const own = ownStep(step, objectId);
  const moves = positionKeyframes(applyStepUpdate(own, { keyframes }, slide), objectId);
  // The way begins at the last position keyframe before this one, or at the start of the step.
  // With keyframes at 0.4 and 1, an edit at 1 leads only from 0.4 on.
  const since = moves.findLast((keyframe) => keyframe.time < time)?.time ?? 0;
  const from = heldSample(slide, { stepId: step.id, time: since }, values);
  // The start comes from the slide as it was before the edit, and the end from the values that the
  // edit gives.
  const [start, end] = [standOf(objectId, from.value), standOf(objectId, valueNow)];
  // From 600 to 1200 on x with an upright turn of 180 degrees, the point that stays in its place
  // comes out at 900, halfway. With 90 degrees it would lie off to the side of the straight line.
  const way = wayBetween(start.position, end.position, turnBetween(start.rotation, end.rotation));
  return ledRound(context, { step: own, moment }, { keyframes }, { objectId, since, time }, way);
}

interface Stand {
  readonly position: Vector3;
  readonly rotation: SpacePoint | Quaternion;
}

function standOf(objectId: string, valueOf: ValueOf): Stand {
  // A quaternion is kept as it is; otherwise the three angles are read one by one, with 0 for a
  // missing one. Angles are worth keeping, as an upright turn from 0 to 360 still counts as a
  // whole round, which a quaternion could not tell from standing still.
  const whole = valueOf({ objectId, parameter: 'rotation' });
  const axes = (name: string) =>
    ['x', 'y', 'z'].map((axis) => Number(valueOf({ objectId, parameter: `${name}.${axis}` }) ?? 0));
  const [x, y, z] = axes('rotation') as [number, number, number];
  const rotation = isRecord(whole) && 'w' in whole ? (whole as unknown as Quaternion) : { x, y, z };
  return { position: axes('position') as unknown as Vector3, rotation };
}
