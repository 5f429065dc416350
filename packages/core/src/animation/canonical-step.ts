/**
 * Animations in their one form. Whoever makes a step, from a file, a gesture or a request, passes it through here: it
 * comes back in order and without what goes without saying, or is refused with the place of what is wrong.
 *
 * Places are told as files spell them.
 */
import type { KeyPath } from '../messages/any-message.ts';
import { placedRefusal } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import type { ObjectType } from '../objects/object-types.ts';
import { canonicalEasing } from '../objects/records/easings.ts';
import type { FormatReading } from '../values/format-reading.ts';
import { pathGeometryContours, readPathGeometry } from '../values/path-data.ts';
import type {
  AnimationCurve,
  AnimationKeyframe,
  AnimationTarget,
  InitialValue,
  PresentationStep,
  StepEffect,
} from './records.ts';
import { canonicalPresentationAnimationValueSyntax, isScaleParameter, type ValueSituation } from './target-values.ts';
import {
  animationCurveName,
  isPresentationPointParameter,
  presentationAnimationKeyframeOrder,
  presentationAnimationTargetKey,
  presentationEffectOrder,
  presentationTargetOrder,
} from './targets.ts';

export interface AnimationReading {
  /** Values are still spelled as files do it. */
  readonly spelling?: 'file' | undefined;
  readonly reading?: FormatReading | undefined;
  /**
   * Without it, or where it gives nothing, values are judged with an undefined type.
   */
  readonly typeOf?: ((objectId: string) => ObjectType | undefined) | undefined;
}

/** A step as it is being made: what is missing gets its default. */
export type StepDraft = Pick<PresentationStep, 'id'> & Partial<PresentationStep>;

/** What a target holds at first. The axes of a point start each for itself. */
export function canonicalInitialValue(
  target: AnimationTarget,
  value: unknown,
  at: KeyPath,
  options: AnimationReading = {},
): InitialValue {
  const { parameter } = target;
  // A point as a whole has no single first value here, so the refusal comes before the value is
  // even looked at.
  if (isPresentationPointParameter(parameter)) {
    throw placedRefusal(new TypeError(), { code: 'animation.point-start', values: { at, parameter } }, at);
  }
  return { target, value: canonicalPresentationAnimationValueSyntax(value, target, at, situationOf(target, options)) };
}

/**
 * Refuses repeated targets and ids first, then brings each curve into its form, so a repetition is
 * reported before a fault inside a keyframe. The step that was passed in stays unchanged: sorting
 * happens on new arrays.
 */
export function canonicalPresentationStep(
  step: StepDraft,
  at: KeyPath = ['steps', step.id],
  options: AnimationReading = {},
): PresentationStep {
  // Of these defaults only `minDuration` appears in the result. Empty cues and effects are left
  // out again below, while `curves` stays even when empty.
  const { id, name, start, minDuration = 0, repeatCount, loopStart, curves = [], cues = [], effects = [] } = step;
  refuseRepeatedTarget(curves, [...at, 'curves']);
  refuseRepeatedId(step, at);
  return {
    id,
    ...(name !== undefined && { name }),
    ...(start !== undefined && { start }),
    minDuration,
    ...(repeatCount !== undefined && { repeatCount }),
    ...(loopStart !== undefined && { loopStart }),
    curves: curves
      .map((curve) => canonicalCurve(curve, [...at, 'curves', animationCurveName(curve.target)], options))
      .sort(presentationTargetOrder),
    ...(cues.length > 0 && { cues: cues.toSorted(presentationAnimationKeyframeOrder) }),
    ...(effects.length > 0 && { effects: canonicalEffects(effects) }),
  };
}

/** Without delays of 0, and in their order. */
function canonicalEffects(effects: readonly StepEffect[]): readonly StepEffect[] {
  return effects
    .map((effect) => {
      // An effect with another delay is passed on as the same object, not as a copy.
      if (effect.delay !== 0) return effect;
      const { delay: _delay, ...rest } = effect;
      return rest;
    })
    .sort(presentationEffectOrder);
}

/**
 * A curve needs at least one keyframe. The place of each keyframe is told by its id and not by its
 * index, so it doesn't depend on the order in which they came.
 */
function canonicalCurve(curve: AnimationCurve, at: KeyPath, options: AnimationReading): AnimationCurve {
  const { target, keyframes } = curve;
  if (keyframes.length === 0) {
    throw placedRefusal(new TypeError(), { code: 'animation.curve-keyframes', values: { at } }, at);
  }
  const place = [...at, 'keyframes'];
  return {
    ...curve,
    keyframes: keyframes
      .map((keyframe) => canonicalKeyframe(keyframe, target, [...place, keyframe.id], options))
      .sort(presentationAnimationKeyframeOrder),
  };
}

/**
 * Checks times first, then whether the parameter allows a path or exponential scale, then the
 * path, and the values last. The first fault found is the one reported. The result is built field
 * by field, so a new field of keyframes is lost unless it is added here too.
 */
function canonicalKeyframe(
  keyframe: AnimationKeyframe,
  target: AnimationTarget,
  at: KeyPath,
  options: AnimationReading = {},
): AnimationKeyframe {
  const { id, start, time, interpolation, interrupted, path, exponentialScale } = keyframe;
  // A start must lie strictly before the time: with time 1, a start of 0.5 passes and 1 is
  // refused.
  if (start !== undefined && start >= time) {
    throw misplaced(RangeError, { code: 'animation.keyframe-start', values: { at } }, [...at, 'begin']);
  }
  // Being cut off exactly at the keyframe's time is allowed; only an earlier end is refused.
  if (interrupted && interrupted.end < time) {
    throw misplaced(RangeError, { code: 'animation.interrupted-time', values: { at } }, [...at, 'interrupted', 'time']);
  }
  if (path && !isPresentationPointParameter(target.parameter)) {
    throw misplaced(TypeError, { code: 'animation.path-keyframe', values: { at } }, [...at, 'motion-path']);
  }
  if (exponentialScale && !isScaleParameter(target.parameter)) {
    const place = [...at, 'exponential-scale'];
    throw misplaced(TypeError, { code: 'animation.exponential-scale-keyframe', values: { at } }, place);
  }

  const situation = situationOf(target, options);
  // The value and the interrupted value obey the same target and situation; only their places
  // differ.
  const valueAt = (value: unknown, place: KeyPath) =>
    canonicalPresentationAnimationValueSyntax(value, target, place, situation);
  // A missing interpolation and a written "linear" end up the same, since linear is left out
  // below. Without that, equal animations could have two forms.
  const easing = interpolation === undefined ? 'linear' : canonicalEasing(interpolation);
  if (path) refuseMotionPath(path.geometry, [...at, 'motion-path', 'geometry']);
  return {
    id,
    ...(start !== undefined && { start }),
    time,
    value: valueAt(keyframe.value, [...at, 'value']),
    ...(easing !== 'linear' && { interpolation: easing }),
    ...(interrupted && {
      interrupted: { value: valueAt(interrupted.value, [...at, 'interrupted', 'value']), end: interrupted.end },
    }),
    ...(path && { path: { geometry: path.geometry, ...(path.orient && { orient: true as const }) } }),
    ...(exponentialScale && { exponentialScale: true as const }),
  };
}

/** A motion path is one open contour from 0, 0 to 1, 0: the frame of its move. */
function refuseMotionPath(geometry: unknown, at: KeyPath = ['motion-path', 'geometry']): void {
  // Makes the error without throwing it, so that `throw` stands at each check and TypeScript knows
  // that the code after it has a contour.
  const refuse = (code: 'animation.path-ends' | 'animation.path-contour' | 'animation.path-open') =>
    misplaced(TypeError, { code, values: { at } }, at);
  if (typeof geometry !== 'string' || geometry.trim() === '') throw refuse('animation.path-ends');

  const [contour, ...others] = pathGeometryContours(readPathGeometry(geometry, at));
  // "M0 0 L1 0 M0 0 L1 0" has two contours and is refused here, though each of them alone would
  // do.
  if (!contour || others.length > 0) throw refuse('animation.path-contour');
  const { closed, points } = contour;
  if (closed || points.length < 2) throw refuse('animation.path-open');
  const first = points[0]!;
  const last = points.at(-1)!;
  // Compared without tolerance: a path that ends at 1, 0.000001 is refused.
  if (first.x !== 0 || first.y !== 0 || last.x !== 1 || last.y !== 0) throw refuse('animation.path-ends');
}

function situationOf(target: AnimationTarget, { spelling, reading, typeOf }: AnimationReading): ValueSituation {
  return { type: typeOf?.(target.objectId), spelling, reading };
}

// Refusals

function refuseRepeatedTarget(items: readonly { readonly target: AnimationTarget }[], at: KeyPath): void {
  // Equal keys fall together in the set, so three curves with two different targets give a size of
  // 2 and are refused.
  const keys = new Set(items.map(({ target }) => presentationAnimationTargetKey(target)));
  if (keys.size === items.length) return;
  throw misplaced(TypeError, { code: 'animation.target-repeated', values: { at } }, at);
}

/** Keyframes and cues share their ids. */
function refuseRepeatedId({ curves = [], cues = [] }: StepDraft, at: KeyPath): void {
  // One set serves the whole step, so an id may not come back in another curve either. The refusal
  // therefore points to the step and names the id in its values.
  const seen = new Set<string>();
  for (const { id } of [...curves.flatMap(({ keyframes }) => keyframes), ...cues]) {
    if (seen.has(id)) throw misplaced(TypeError, { code: 'animation.id-repeated', values: { at, id } }, at);
    seen.add(id);
  }
}

/**
 * The caller picks the class: RangeError for times that don't fit together, TypeError for the
 * other refusals.
 */
function misplaced(Kind: new () => Error, message: AuthorMessage, at: KeyPath): Error {
  return placedRefusal(new Kind(), message, at);
}
