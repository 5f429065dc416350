/** Moves of a 3D object that an edit has turned around a point: the object goes around it, too, instead of straight on. */
import { sameInterpolation } from '@velmora/core/animation/easing-edits';
import { presentationAnimationInterpolated } from '@velmora/core/animation/easing';
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { hasKeyframeAt, objectCurves, stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import { applyStepUpdate, type KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type { AnimationCurve, AnimationKeyframe, PresentationStep } from '@velmora/core/animation/records';
import { joinedPointParameter, presentationPointComponents } from '@velmora/core/animation/targets';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { lerp, millionths, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Easing } from '@velmora/core/objects/motion-defaults';
import type { SpacePoint } from '@velmora/core/objects/records/property-values';
import type { KeyframeUpdate } from '../keyframes/named-keyframes.ts';
import type { Keying, RecordingContext } from '../recording/context.ts';
import { writeKeys } from '../recording/write-keys.ts';
import { setMotionPath } from './bend.ts';
import { leadAlong, type RoundWay } from './round-ways.ts';

const POSITION = 'position.xyz';
const AXES = presentationPointComponents(POSITION);

/**
 * True for a single axis that joins into the position; callers that also want the whole point
 * compare with POSITION themselves.
 */
export const isPositionAxis = (parameter: string): boolean => joinedPointParameter(parameter) === POSITION;
/**
 * Takes "rotation" and "rotation.x" alike, but not a longer name that merely begins with the same
 * letters.
 */
export const isTurn = (parameter: string): boolean => /^rotation(\.|$)/.test(parameter);

/** With the curves of the object alone: no others need to be looked at. */
export function ownStep(step: PresentationStep, objectId: string): PresentationStep {
  return { ...step, curves: objectCurves(step, objectId) };
}

/** Of the whole point, or of all its axes, which may be keyed at other times. */
export function positionKeyframes(step: PresentationStep, objectId: string): readonly AnimationKeyframe[] {
  // Axes keyed apart each bring their own keyframes, so the list can hold up to three for one
  // time, and it is empty when the position has no curve. The sort puts the axes into one order of
  // time, on which a search for the last keyframe before a moment relies.
  const keyframes = positionCurves(step, objectId).flatMap((curve) => curve.keyframes);
  return keyframes.toSorted((a, b) => a.time - b.time);
}

function positionCurves(step: PresentationStep, objectId: string): readonly AnimationCurve[] {
  // A curve of the whole point wins over curves of its axes. Axes without a curve are left out, so
  // fewer than three can come back, or none.
  const whole = stepCurve(step, { objectId, parameter: POSITION });
  return whole ? [whole] : AXES.flatMap(({ parameter }) => stepCurve(step, { objectId, parameter }) ?? []);
}

/** In degrees. Farther around it comes back to where it began, and a path would have nothing to hold on to. */
const WIDEST = 270;

export interface RoundMove {
  readonly objectId: string;
  /**
   * Needed only when the move is split in two, to find its middle and the turn it began with.
   * Otherwise the time of arrival is enough.
   */
  readonly since: number;
  readonly time: number;
}

/** Leads the object along the way. One that goes all the way round gets a keyframe in the middle. */
export function ledRound(
  context: RecordingContext,
  { step, moment }: Keying,
  update: KeyframeUpdate,
  { objectId, since, time }: RoundMove,
  way: RoundWay,
): KeyframeUpdate {
  if (Math.abs(way.sweep) <= WIDEST) return ledAround(context, step, update, { objectId, time }, way);
  const { slide, values, keyframeId } = context;
  const after = applyStepUpdate(step, update, slide);
  // How far the move has come at half its time, by its own easing. With a linear one this is 0.5,
  // and a full circle has gone 180 degrees; an uneven easing puts the middle keyframe elsewhere on
  // the way.
  const part = presentationAnimationInterpolated(0.5, wholeEasing(after, objectId, time) ?? 'ease-in-out');
  const place = way.at(part);
  // The middle is keyed in the form the position has after the update: the whole point for a
  // joined curve, one rounded number for an axis.
  const places = positionCurves(after, objectId).map(({ target }): TargetValue => {
    const axis = AXES.find(({ parameter }) => parameter === target.parameter)?.axis;
    return { target, value: axis ? millionths(place[axis]) : place };
  });
  // The turn needs a value in the middle as well, so that it keeps step with the place. It runs
  // from what the slide held at the start to what is keyed at the arrival: from 0 to 360 degrees
  // with a part of 0.5, it gets 180. A rotation that is not a plain number gets no keyframe here.
  const began = heldSample(slide, { stepId: step.id, time: since }, values);
  const turns = objectCurves(after, objectId).flatMap(({ target, keyframes }): readonly TargetValue[] => {
    const [from, to] = [began.value(target), keyframes.find((keyframe) => keyframe.time === time)?.value];
    const isTurned = isTurn(target.parameter) && typeof from === 'number' && typeof to === 'number';
    return isTurned ? [{ target, value: millionths(lerp(from, to, part)) }] : [];
  });
  const middle = wholeMicroseconds((since + time) / 2);
  // The key time is replaced for this one call, so that the keys land in the middle instead of at
  // the moment of the edit.
  const there = { step: after, moment: { ...moment, keyTime: () => middle } };
  const keys = writeKeys(there, [...places, ...turns], keyframeId);

  const parted = { ...update, keyframes: { ...update.keyframes, ...keys } };
  const halves = applyStepUpdate(step, parted, slide);
  // Cuts a piece out of the way and stretches its progress to run from 0 to 1 again. For a sweep
  // of 360 and a part of 0.5, both halves sweep 180, and halfway through the second one the object
  // is at 0.75 of the whole way.
  const half = (at: number, from: number, to: number) => {
    const along = { sweep: way.sweep * (to - from), at: (progress: number) => way.at(lerp(from, to, progress)) };
    return [{ objectId, time: at }, along, { easing: wholeEasing(halves, objectId, at) }] as const;
  };
  // The inner call leads the first half to the middle, and the outer one builds on its update to
  // lead the second half to the end. Both get the step from before the edit, as the update holds
  // all changes so far.
  return ledAround(context, step, ledAround(context, step, parted, ...half(middle, 0, part)), ...half(time, part, 1));
}

/**
 * Leads the object along the way to where it arrives at the time.
 *
 * @param before the step as it was before the update
 */
export function ledAround(
  context: RecordingContext,
  before: PresentationStep,
  update: KeyframeUpdate,
  { objectId, time }: { readonly objectId: string; readonly time: number },
  way: RoundWay,
  { mayBend = true, easing: given }: { readonly mayBend?: boolean; readonly easing?: Easing | undefined } = {},
): KeyframeUpdate {
  const { slide, scene, keyframeId } = context;
  const after = (changes: KeyframeUpdate) => applyStepUpdate(before, changes, slide);
  const adding = (changes: KeyframeChanges) => ({ ...update, keyframes: { ...update.keyframes, ...changes } });
  const step = after(update);
  const keyframes = positionKeyframes(step, objectId);
  // Without a position keyframe at this time there is nothing to lead. This also guarantees that
  // the keyframe looked up for the path below exists.
  if (!keyframes.some((keyframe) => keyframe.time === time)) return update;
  // An easing that the step already had at this time goes before the one that the update brings.
  const easing = given ?? wholeEasing(before, objectId, time) ?? wholeEasing(step, objectId, time) ?? 'ease-in-out';
  // Parting rewrites the whole position curve and drops its paths. So it is ruled out by a loop,
  // an interrupted keyframe, or a path that leads to any other keyframe; the path to this one is
  // replaced anyway.
  const mayPart =
    positionCurves(step, objectId).every(({ loop }) => !loop) &&
    keyframes.every(({ interrupted, path, time: at }) => !interrupted && (!path || at === time));
  const { easings, geometry } = leadAlong(way, easing, { mayPart, mayBend });

  const parted = easings ? partedAxes(step, objectId, keyframeId) : {};
  // Read from the step with the axes already parted, so that the new keyframes of the axes are
  // found and eased too.
  const curves = objectCurves(after(adding(parted)), objectId).filter(({ target }) => isMove(target.parameter));
  const eased = curves.flatMap(({ target, keyframes: moves }) => {
    const arriving = moves.find((move) => move.time === time);
    // A turn that had a keyframe here before the edit keeps its easing. One that is new takes that
    // of the move.
    const isOwnTurn = isTurn(target.parameter) && hasKeyframeAt(before, target, time);
    if (!arriving || isOwnTurn) return [];
    // The former path led to the former place and is dropped, whether or not a new one follows.
    const { id, path: _path, ...move } = arriving;
    const axis = AXES.find(({ parameter }) => parameter === target.parameter)?.axis;
    const interpolation = (axis && easings?.[axis]) ?? easing;
    return [[id, { ...move, target, interpolation }] as const];
  });
  const straight = adding({ ...parted, ...Object.fromEntries(eased) });
  if (geometry === undefined) return straight;
  try {
    const keyframe = positionKeyframes(after(straight), objectId).find((each) => each.time === time)!;
    const edit = { objectId, keyframeId: keyframe.id, path: { geometry } };
    const bent = setMotionPath(slide, after(straight), edit, scene);
    // The path edit writes the position of this object itself, so the axis keyframes prepared
    // above must not remain beside it. Removals, turns and the keyframes of other objects stay.
    const others = Object.entries(straight.keyframes).filter(
      ([, each]) => each?.target.objectId !== objectId || !isPositionAxis(each.target.parameter),
    );
    return { ...straight, ...bent, keyframes: { ...Object.fromEntries(others), ...bent.keyframes } };
  } catch (error) {
    // Only an AuthorError means that a path cannot be set here; everything else is passed on. The
    // second try starts again from the untouched update with the same easing, and as it asks for
    // no path, it cannot come back to this place.
    if (!(error instanceof AuthorError)) throw error;
    // Elsewhere in the step its axes move apart, and no path leads them.
    return ledAround(context, before, update, { objectId, time }, way, { mayBend: false, easing });
  }
}

const isMove = (parameter: string): boolean => parameter === POSITION || isPositionAxis(parameter) || isTurn(parameter);

/** That of its position, or of its turn: axes that were led around before have easings of their own. */
function wholeEasing(step: PresentationStep, objectId: string, time: number): Easing | undefined {
  // The position is asked first. If its axes arrive with different easings, or nothing arrives,
  // the turn is asked, and if that does not agree either, the caller chooses. A keyframe without
  // an interpolation counts as linear.
  const turns = objectCurves(step, objectId).filter(({ target }) => isTurn(target.parameter));
  for (const curves of [positionCurves(step, objectId), turns]) {
    const arriving = curves.flatMap(({ keyframes }) => keyframes.filter((keyframe) => keyframe.time === time));
    const [first, ...others] = arriving.map(({ interpolation = 'linear' }) => interpolation);
    if (first && others.every((other) => sameInterpolation(first, other))) return first;
  }
  return undefined;
}

/** A keyframe for each axis in place of each of the whole point. */
function partedAxes(
  step: PresentationStep,
  objectId: string,
  keyframeId: RecordingContext['keyframeId'],
): KeyframeChanges {
  const whole = stepCurve(step, { objectId, parameter: POSITION });
  // Null removes the joined keyframe, and three new ones take over its time and its other fields.
  // Two keyframes of the whole point thus give two removals and six additions; without such a
  // curve the result is empty.
  const parts = (whole?.keyframes ?? []).flatMap(({ id, path: _path, value, ...keyframe }) => [
    [id, null] as const,
    ...AXES.map(({ axis, parameter }) => {
      const target = { objectId, parameter };
      const part = (value as unknown as SpacePoint)[axis];
      return [keyframeId(target, keyframe.time), { ...keyframe, target, value: part }] as const;
    }),
  ]);
  return Object.fromEntries(parts);
}
