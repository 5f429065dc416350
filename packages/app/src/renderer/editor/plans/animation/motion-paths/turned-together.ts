/**
 * 3D objects that were turned together go around their common middle, instead of through it. Each of them tells that
 * point by itself: it is the one that stays in its place while the object turns so far and comes to stand there.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { applyStepUpdate, type KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type { AnimationTarget, AnimationValue } from '@velmora/core/animation/records';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { appendTo } from '@velmora/core/base/data/lists';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { cross, dot, multiplyQuaternions, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import { RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import { quaternionOfRotation, turnedVector } from '@velmora/core/geometry/rotations';
import { turnAbout } from '@velmora/core/geometry/turned-rotation';
import { CAMERA_ID } from '@velmora/core/objects/object-types';
import type { Quaternion, SpacePoint } from '@velmora/core/objects/records/property-values';
import { minus, plus, times } from '../../../geometry/manipulator/view.ts';
import type { KeyframeUpdate } from '../keyframes/named-keyframes.ts';
import type { Keying, RecordingContext } from '../recording/context.ts';
import { isPositionAxis, isTurn, ledRound, ownStep, positionKeyframes } from './round-moves.ts';
import type { RoundWay } from './round-ways.ts';

type ValueOf = (target: AnimationTarget) => AnimationValue | undefined;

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
  const isLed = (id: string) => moved.has(id) && turned.has(id) && id !== CAMERA_ID;
  // What is typed is meant as it stands.
  if (context.geometrySpace !== 'canvas' || ![...moved].some(isLed)) return update;

  const given = new Map(edited.map((each) => [presentationAnimationTargetKey(each.target), each.value]));
  const valueNow: ValueOf = (target) =>
    given.get(presentationAnimationTargetKey(target)) ?? context.sample.value(target);
  const written = new Map<string | undefined, (readonly [string, KeyframeChanges[string]])[]>();
  for (const entry of Object.entries(update.keyframes ?? {})) appendTo(written, entry[1]?.target.objectId, entry);
  const led = Array.from(written, ([objectId, entries]): KeyframeUpdate => {
    const keyframes = Object.fromEntries(entries);
    return objectId !== undefined && isLed(objectId)
      ? ledWithOthers(context, keying, objectId, keyframes, valueNow)
      : { keyframes };
  });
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
  if (time === 0) return { keyframes };
  const own = ownStep(step, objectId);
  const moves = positionKeyframes(applyStepUpdate(own, { keyframes }, slide), objectId);
  const since = moves.findLast((keyframe) => keyframe.time < time)?.time ?? 0;
  const from = heldSample(slide, { stepId: step.id, time: since }, values);
  const way = wayBetween(standOf(objectId, from.value), standOf(objectId, valueNow));
  return ledRound(context, { step: own, moment }, { keyframes }, { objectId, since, time }, way);
}

interface Stand {
  readonly position: Vector3;
  readonly rotation: SpacePoint | Quaternion;
}

function standOf(objectId: string, valueOf: ValueOf): Stand {
  const whole = valueOf({ objectId, parameter: 'rotation' });
  const axes = (name: string) =>
    ['x', 'y', 'z'].map((axis) => Number(valueOf({ objectId, parameter: `${name}.${axis}` }) ?? 0));
  const [x, y, z] = axes('rotation') as [number, number, number];
  const rotation = isRecord(whole) && 'w' in whole ? (whole as unknown as Quaternion) : { x, y, z };
  return { position: axes('position') as unknown as Vector3, rotation };
}

/** In degrees. Of a shorter way round nobody sees that it is straight. */
const LEAST_SWEEP = 5;

function wayBetween(from: Stand, to: Stand): RoundWay {
  const { axis, angle } = turnBetween(from.rotation, to.rotation);
  const half = Math.tan((angle * RADIANS_PER_DEGREE) / 2);
  const way = minus(to.position, from.position);
  const along = times(axis, dot(way, axis));
  const across = minus(way, along);
  if (Math.abs(half) < Math.tan((LEAST_SWEEP * RADIANS_PER_DEGREE) / 2)) {
    return { sweep: 0, at: (progress) => spacePoint(plus(from.position, times(way, progress))) };
  }
  const toMiddle = plus(times(across, 0.5), times(cross(axis, across), 1 / (2 * half)));
  const middle = plus(from.position, toMiddle);
  return {
    sweep: angle,
    at: (progress) => {
      const turn = turnAbout(axis, angle * progress * RADIANS_PER_DEGREE);
      return spacePoint(plus(plus(middle, turnedVector(turn, times(toMiddle, -1))), times(along, progress)));
    },
  };
}

const spacePoint = ([x, y, z]: Vector3): SpacePoint => ({ x, y, z });

function turnBetween(from: Stand['rotation'], to: Stand['rotation']) {
  const upright = { axis: [0, 1, 0] as const, angle: to.y - from.y };
  // The upright axis is the outermost one: its angle also counts whole turns.
  if (!('w' in from) && !('w' in to) && from.x === to.x && from.z === to.z) return upright;
  const [x, y, z, w] = quaternionOfRotation(from);
  const turn = multiplyQuaternions(quaternionOfRotation(to), [-x, -y, -z, w]);
  const sine = Math.hypot(turn[0], turn[1], turn[2]);
  if (sine === 0) return { ...upright, angle: 0 };
  const sign = turn[3] < 0 ? -1 : 1;
  const axis = times([turn[0], turn[1], turn[2]], sign / sine) as readonly [number, number, number];
  return { axis, angle: (2 * Math.atan2(sine, sign * turn[3])) / RADIANS_PER_DEGREE };
}
