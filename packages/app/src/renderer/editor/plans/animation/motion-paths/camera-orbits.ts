/**
 * The way of a camera that is turned around what it looks at. Its keyframes only tell where it arrives: straight on, it
 * would pass close by what it goes around, or through it.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { objectCurves, stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import { applyStepUpdate, type KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type { AnimationTarget } from '@velmora/core/animation/records';
import { joinedPointParameter } from '@velmora/core/animation/targets';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import { nearestEquivalentAngle } from '@velmora/core/geometry/rotations';
import { AuthorError } from '@velmora/core/messages/author-message';
import { cameraTarget, resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import { NO_ROTATION } from '@velmora/core/objects/catalogue/spatial-values';
import { CAMERA_ID } from '@velmora/core/objects/object-types';
import type { CameraObject, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { SpacePoint } from '@velmora/core/objects/records/property-values';
import type { SceneCamera } from '@velmora/core/scene/types';
import type { KeyframeUpdate } from '../keyframes/named-keyframes.ts';
import type { Keying, RecordingContext } from '../recording/context.ts';
import { writeKeys } from '../recording/write-keys.ts';
import { setMotionPath } from './bend.ts';
import { alongChord, pathPoint } from './moves.ts';

const POSITION = 'position.xyz';
/** In degrees. Of a shorter way round nobody sees that it is straight. */
const LEAST_SWEEP = 5;
/** One curve of the path, in degrees. */
const PIECE = 45;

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
  const changed = applyStepUpdate(step, { keyframes }, slide);
  const moves = objectCurves(changed, CAMERA_ID).find(({ target }) => isPlace(target))!.keyframes;
  const place = moves.findIndex(({ time }) => time === moment.keyTime({ objectId: CAMERA_ID, parameter: POSITION }));
  if (place < 0) return { keyframes };
  const cameraAt = (time: number) => cameraOf(heldSample(slide, { stepId: step.id, time }, values).parameterObjects)!;
  const [arriving, next] = [moves[place]!, moves[place + 1]];
  const center = before.target ?? cameraTarget(size!, before);
  const ways = [
    { keyframe: arriving, geometry: wayAround(center, cameraAt(moves[place - 1]?.time ?? 0), after) },
    // Where it goes on from there it may have stood still until now.
    ...(next && !next.path ? [{ keyframe: next, geometry: wayAround(center, after, cameraAt(next.time)) }] : []),
  ];
  return ways.reduce(
    (update: KeyframeUpdate, { keyframe: { id, path }, geometry }) =>
      (geometry ?? path) ? bentUpdate(context, keying, update, id, geometry) : update,
    { keyframes },
  );
}

/** The update, with a move that follows the path, or goes straight on. */
function bentUpdate(
  { slide, scene }: RecordingContext,
  { step }: Keying,
  update: KeyframeUpdate,
  keyframeId: string,
  geometry?: string,
): KeyframeUpdate {
  try {
    const edit = { objectId: CAMERA_ID, keyframeId, path: geometry === undefined ? null : { geometry } };
    const bent = setMotionPath(slide, applyStepUpdate(step, update, slide), edit, scene);
    const others = Object.entries(update.keyframes ?? {}).filter(([, each]) => !each || !isAxis(each.target));
    return { ...update, ...bent, keyframes: { ...Object.fromEntries(others), ...bent.keyframes } };
  } catch (error) {
    if (error instanceof AuthorError) return update; // its author has its axes move apart
    throw error;
  }
}

/** Where the camera arrives next it looks as it did, also by angles that the step moves no further. */
function turnsBack(
  { slide, values, keyframeId }: RecordingContext,
  { step, moment }: Keying,
  edited: readonly TargetValue[],
  written: KeyframeChanges,
): KeyframeChanges {
  const now = moment.keyTime({ objectId: CAMERA_ID, parameter: POSITION });
  const moves = objectCurves(step, CAMERA_ID).find(({ target }) => isPlace(target))?.keyframes ?? [];
  const next = moves.find(({ time }) => time > now);
  const goesOn = (target: AnimationTarget) => stepCurve(step, target)?.keyframes.some(({ time }) => time > now);
  const turns = edited.filter(({ target }) => isTurn(target) && !goesOn(target));
  if (!next || turns.length === 0) return {};
  const { value } = heldSample(slide, { stepId: step.id, time: next.time }, values);
  const before = turns.map(({ target }) => ({ target, value: value(target) ?? 0 }));
  const changed = applyStepUpdate(step, { keyframes: written }, slide);
  return writeKeys({ step: changed, moment: { ...moment, keyTime: () => next.time } }, before, keyframeId);
}

const isTurn = ({ objectId, parameter }: AnimationTarget): boolean =>
  objectId === CAMERA_ID && /^rotation(\.|$)/.test(parameter);
const isAxis = ({ objectId, parameter }: AnimationTarget): boolean =>
  objectId === CAMERA_ID && joinedPointParameter(parameter) === POSITION;
const isPlace = (target: AnimationTarget): boolean => target.parameter === POSITION || isAxis(target);

/** The camera after the edit, if that has turned it around what it looks at. */
function orbited(before: SceneCamera, edited: readonly TargetValue[]): SceneCamera | undefined {
  const axes = (given: readonly TargetValue[]) =>
    Object.fromEntries(given.map(({ target, value }) => [target.parameter.split('.')[1], value]));
  const moved = edited.filter(({ target }) => isAxis(target));
  const turned = edited.filter(({ target }) => isTurn(target));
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

/** As a motion path, on the ground. How high the camera stands changes evenly meanwhile. */
function wayAround(center: SpacePoint, start: SceneCamera, end: SceneCamera): string | undefined {
  const [middle, from, to] = [center, start.position, end.position].map((place) => pathPoint(POSITION, { ...place })!);
  const [first, last] = [from!, to!].map(({ x, y }) => Math.atan2(y - middle!.y, x - middle!.x));
  const [near, far] = [from!, to!].map(({ x, y }) => Math.hypot(x - middle!.x, y - middle!.y));
  // Angles tell when it has gone more than half way round. Without them it takes the shorter way.
  const sweep = nearestEquivalentAngle((last! - first!) / RADIANS_PER_DEGREE, yawOf(end) - yawOf(start));
  const chord = { from: from!, to: to! };
  if (Math.abs(sweep) < LEAST_SWEEP || !alongChord(chord, to!)) return undefined;

  const pieces = Math.ceil(Math.abs(sweep) / PIECE);
  const turn = (sweep * RADIANS_PER_DEGREE) / pieces;
  const growth = (far! - near!) / pieces;
  const points = Array.from({ length: pieces + 1 }, (_, piece) => {
    const radius = near! + growth * piece;
    const [cosine, sine] = [Math.cos(first! + turn * piece), Math.sin(first! + turn * piece)];
    const x = middle!.x + radius * cosine;
    const y = middle!.y + radius * sine;
    const way = { x: (growth * cosine - radius * turn * sine) / 3, y: (growth * sine + radius * turn * cosine) / 3 };
    return {
      x,
      y,
      ...(piece > 0 && { in: { x: x - way.x, y: y - way.y } }),
      ...(piece < pieces && { out: { x: x + way.x, y: y + way.y } }),
    };
  });
  return writePathData([{ closed: false, points }], { transform: (point) => alongChord(chord, point)! });
}

const yawOf = ({ rotation, rotationMode, target }: SceneCamera): number =>
  target || rotationMode ? 0 : (rotation?.y ?? 0);
