/**
 * The way of a camera that is turned around what it looks at. Its keyframes only tell where it arrives: straight on, it
 * would pass close by what it goes around, or through it.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import { applyStepUpdate, type KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type { AnimationTarget } from '@velmora/core/animation/records';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { lerp, RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import { nearestEquivalentAngle } from '@velmora/core/geometry/rotations';
import { cameraTarget, resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import { NO_ROTATION } from '@velmora/core/objects/catalogue/spatial-values';
import { CAMERA_ID } from '@velmora/core/objects/object-types';
import type { CameraObject, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { SpacePoint } from '@velmora/core/objects/records/property-values';
import type { SceneCamera } from '@velmora/core/scene/types';
import type { KeyframeUpdate } from '../keyframes/named-keyframes.ts';
import type { Keying, RecordingContext } from '../recording/context.ts';
import { writeKeys } from '../recording/write-keys.ts';
import { isPositionAxis, isTurn, ledAround, ledRound, positionKeyframes } from './round-moves.ts';
import type { RoundWay } from './round-ways.ts';

const PLACE = { objectId: CAMERA_ID, parameter: 'position.x' };

/** @param edited what an edit gives targets, of which `written` tells the step */
export function goAround(
  context: RecordingContext,
  keying: Keying,
  edited: readonly TargetValue[],
  written: KeyframeChanges,
): KeyframeUpdate {
  const { slide, values, sample } = context;
  const { step, moment } = keying;
  const { size } = values;
  const cameraOf = (objects: readonly ObjectRecord[]): SceneCamera | undefined => {
    const camera = objects.find(({ id }) => id === CAMERA_ID) as CameraObject | undefined;
    return camera && size && resolveSlideCamera(size, camera);
  };
  const before = cameraOf(sample.parameterObjects);
  // What is typed is meant as it stands: only drags go around.
  const after = before && context.geometrySpace === 'canvas' && orbited(before, edited);
  if (!after) return { keyframes: written };

  const keyframes = { ...written, ...turnsBack(context, keying, edited, written) };
  const moves = positionKeyframes(applyStepUpdate(step, { keyframes }, slide), CAMERA_ID);
  const now = moment.keyTime(PLACE);
  const cameraAt = (time: number) => cameraOf(heldSample(slide, { stepId: step.id, time }, values).parameterObjects)!;
  const since = moves.findLast(({ time }) => time < now)?.time ?? 0;
  const next = moves.find(({ time }) => time > now);
  const center = before.target ?? cameraTarget(size!, before);
  const way = wayAround(center, cameraAt(since), after);
  const here = ledRound(context, keying, { keyframes }, { objectId: CAMERA_ID, since, time: now }, way);
  // Where it goes on from there it may have stood still until now.
  if (!next || next.path) return here;
  const onward = { objectId: CAMERA_ID, time: next.time };
  return ledAround(context, step, here, onward, wayAround(center, after, cameraAt(next.time)));
}

/** Where the camera arrives next it looks as it did, also by angles that the step moves no further. */
function turnsBack(
  { slide, values, keyframeId }: RecordingContext,
  { step, moment }: Keying,
  edited: readonly TargetValue[],
  written: KeyframeChanges,
): KeyframeChanges {
  const now = moment.keyTime(PLACE);
  const next = positionKeyframes(step, CAMERA_ID).find(({ time }) => time > now);
  const goesOn = (target: AnimationTarget) => stepCurve(step, target)?.keyframes.some(({ time }) => time > now);
  const turns = edited.filter(({ target }) => isTurned(target) && !goesOn(target));
  if (!next || turns.length === 0) return {};
  const { value } = heldSample(slide, { stepId: step.id, time: next.time }, values);
  const before = turns.map(({ target }) => ({ target, value: value(target) ?? 0 }));
  const changed = applyStepUpdate(step, { keyframes: written }, slide);
  return writeKeys({ step: changed, moment: { ...moment, keyTime: () => next.time } }, before, keyframeId);
}

const isTurned = ({ objectId, parameter }: AnimationTarget): boolean => objectId === CAMERA_ID && isTurn(parameter);
const isMoved = ({ objectId, parameter }: AnimationTarget): boolean =>
  objectId === CAMERA_ID && isPositionAxis(parameter);

/** The camera after the edit, if that has turned it around what it looks at. */
function orbited(before: SceneCamera, edited: readonly TargetValue[]): SceneCamera | undefined {
  const axes = (given: readonly TargetValue[]) =>
    Object.fromEntries(given.map(({ target, value }) => [target.parameter.split('.')[1], value]));
  const moved = edited.filter(({ target }) => isMoved(target));
  const turned = edited.filter(({ target }) => isTurned(target));
  if (moved.length === 0) return undefined;
  const after = { ...before, position: { ...before.position, ...axes(moved) } };
  const { target, rotationMode } = before;
  if (!target) {
    if (turned.length === 0) return undefined;
    return rotationMode ? after : { ...after, rotation: { ...NO_ROTATION, ...before.rotation, ...axes(turned) } };
  }
  const [was, is] = [before, after].map(({ position: { x, y, z } }) =>
    Math.hypot(x - target.x, y - target.y, z - target.z),
  );
  return Math.abs(is! - was!) <= was! * SAME_DISTANCE ? after : undefined;
}

const SAME_DISTANCE = 1e-4;

/** Around the center from one place to the other. Its angles and its distance change evenly. */
function wayAround(center: SpacePoint, start: SceneCamera, end: SceneCamera): RoundWay {
  const [from, to] = [seenFrom(center, start.position), seenFrom(center, end.position)];
  const turned = yawOf(end) - yawOf(start);
  const round = nearestEquivalentAngle(to.round - from.round, turned);
  // A camera that is free to turn also goes over the top, and looks from there on upside down.
  const over = nearestEquivalentAngle(round + 180, turned);
  const isOver = !end.target && !end.rotationMode && Math.abs(over - turned) < Math.abs(round - turned);
  const isAbove = Math.max(Math.abs(from.up), Math.abs(to.up)) > STRAIGHT_UP; // from there it is seen on every side
  const sweep = isAbove ? turned : isOver ? over : round;
  const first = Math.abs(from.up) > STRAIGHT_UP ? to.round - sweep : from.round;
  const last = isOver && !isAbove ? Math.sign(to.up + from.up) * 180 - to.up : to.up;
  return {
    sweep,
    at: (progress) => {
      const angle = (first + sweep * progress) * RADIANS_PER_DEGREE;
      const up = lerp(from.up, last, progress) * RADIANS_PER_DEGREE;
      const distance = lerp(from.distance, to.distance, progress);
      const ground = distance * Math.cos(up);
      return {
        x: center.x + ground * Math.sin(angle),
        y: center.y + distance * Math.sin(up),
        z: center.z + ground * Math.cos(angle),
      };
    },
  };
}

/** In degrees. */
const STRAIGHT_UP = 89.9;

/** Its angle around the center and the one above the level of the center, in degrees. */
function seenFrom(center: SpacePoint, { x, y, z }: SpacePoint) {
  const way = { x: x - center.x, y: y - center.y, z: z - center.z };
  const ground = Math.hypot(way.x, way.z);
  return {
    round: Math.atan2(way.x, way.z) / RADIANS_PER_DEGREE,
    up: Math.atan2(way.y, ground) / RADIANS_PER_DEGREE,
    distance: Math.hypot(ground, way.y),
  };
}

const yawOf = ({ rotation, rotationMode, target }: SceneCamera): number =>
  target || rotationMode ? 0 : (rotation?.y ?? 0);
