/**
 * What an author does to keyframes in the timeline and its graph, as an update of their step.
 *
 * It is worked out when the edit's turn comes, and before that while a keyframe is dragged.
 */
import { sameInterpolation } from '@velmora/core/animation/easing-edits';
import { heldPrior } from '@velmora/core/animation/edits/held-samples';
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type { KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type {
  AnimationCurve,
  AnimationKeyframe,
  AnimationTarget,
  AnimationValue,
  CurveLoop,
  PresentationStep,
} from '@velmora/core/animation/records';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { isRecord, sameData } from '@velmora/core/base/data/plain-data';
import { MAX_PRESENTATION_ANIMATION_TIME } from '@velmora/core/base/limits';
import { clamp, largest, smallest, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { OperationOf } from '@velmora/core/edits/operations';
import { parameterLabel } from '@velmora/core/interface/naming/parameter-labels';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Easing } from '@velmora/core/objects/motion-defaults';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { DrawnScene, EditAim } from '../../../../session/submit-edit.ts';
import { answered } from '../answered.ts';
import { type MotionPathEdit, setMotionPath } from '../motion-paths/bend.ts';
import { curveLoopUpdate, exponentialScaleUpdate, loopKeyframeUpdate } from './loops.ts';
import {
  canonicalValue,
  type KeyframeReference,
  type KeyframeUpdate,
  type NamedKeyframe,
  namedKeyframe,
} from './named-keyframes.ts';
import { type PastedKeyframe, pasteKeyframes } from './paste-keyframes.ts';
import { removeKeyframes } from './remove-keyframes.ts';

/**
 * What is left out stays as the keyframe has it. A start of 0 removes the stored start.
 */
export interface KeyframeMove extends KeyframeReference {
  readonly time?: number;
  /** When the move to the keyframe starts. */
  readonly start?: number;
}

/**
 * When the target names one axis of a point keyed as a whole, the value is that coordinate alone.
 */
export interface KeyframeValue extends KeyframeReference {
  readonly time?: number;
  readonly value?: AnimationValue;
}

/**
 * Keyframes are named by target and id rather than handed over, so the edit can be worked out
 * against a step that has changed in the meantime.
 */
export type TimelineEdit =
  | { readonly kind: 'move'; readonly keyframes: readonly KeyframeMove[] }
  | { readonly kind: 'nudge'; readonly keyframes: readonly KeyframeReference[]; readonly delta: number }
  | { readonly kind: 'remove'; readonly keyframes: readonly KeyframeReference[] }
  | { readonly kind: 'values'; readonly keyframes: readonly KeyframeValue[] }
  | {
      readonly kind: 'interpolation';
      readonly keyframes: readonly KeyframeReference[];
      /** For several keyframes it can follow from what each has now. */
      readonly interpolation: Easing | ((now: Easing) => Easing);
    }
  | { readonly kind: 'loop'; readonly target: AnimationTarget; readonly loop: CurveLoop['mode'] | null }
  | ({ readonly kind: 'loopKeyframe'; readonly loopKeyframe: boolean } & KeyframeReference)
  | {
      readonly kind: 'exponentialScale';
      readonly keyframes: readonly KeyframeReference[];
      readonly exponentialScale: boolean;
    }
  | { readonly kind: 'paste'; readonly keyframes: readonly PastedKeyframe[] }
  | ({ readonly kind: 'path' } & MotionPathEdit);

/**
 * What the edit is worked out against: the session and slide are compared with those the edit was
 * aimed at.
 */
export interface TimelineInputs {
  readonly sessionId: string;
  /** At rest, with the curves of its effects. */
  readonly slide: ResolvedSlide;
  readonly scene: DrawnScene;
}

/**
 * Both can be present: a paste may put in some keyframes and give a refusal for the rest.
 */
export interface TimelineAnswer {
  /** Null when nothing changes. */
  readonly operation: OperationOf<'updateStep'> | null;
  /** A part of the edit was left out. */
  readonly refusal?: string;
}

/**
 * Refusals are thrown as AuthorError deep inside the edit and come back from here as an answer
 * with a refusal and no operation.
 */
export function timelineKeyframeEdit(edit: TimelineEdit, aim: EditAim, inputs: TimelineInputs): TimelineAnswer {
  return answered(() => keyframeEdit(edit, aim, inputs));
}

function keyframeEdit(edit: TimelineEdit, aim: EditAim, inputs: TimelineInputs): TimelineAnswer {
  const { slide, sessionId } = inputs;
  const { timingChanged, stepRemovedBeforeTiming } = text.animation.refusals;
  // The edit may have been aimed at another session or slide than the one now at hand, or at
  // something other than a step; its ids would then mean nothing here.
  if (aim.sessionId !== sessionId || aim.slideId !== slide.id || aim.scope.kind !== 'step') {
    throw new AuthorError(timingChanged);
  }
  const step = stepEditForm(slide, aim.scope.stepId);
  if (!step) throw new AuthorError(stepRemovedBeforeTiming);
  // The refusal is split off so that it doesn't end up in the operation.
  const { refusal, ...update } = editedStep(edit, step, inputs);
  // An update without entries becomes no operation at all, for instance when each keyframe already
  // has the wanted easing.
  const isEmpty = Object.keys(update.keyframes ?? {}).length === 0 && (update.loops ?? []).length === 0;
  return {
    operation: isEmpty ? null : { type: 'updateStep', slideId: slide.id, stepId: step.id, ...update },
    ...(refusal !== undefined && { refusal }),
  };
}

function editedStep(
  edit: TimelineEdit,
  step: PresentationStep,
  inputs: TimelineInputs,
): KeyframeUpdate & Pick<TimelineAnswer, 'refusal'> {
  const { slide, scene } = inputs;
  // One keyframe that can't be found throws, so an edit of several changes all of them or none.
  const named = (references: readonly KeyframeReference[]) => references.map((each) => namedKeyframe(step, each));
  switch (edit.kind) {
    case 'path':
      return setMotionPath(slide, step, edit, scene);
    case 'loop':
      return curveLoopUpdate(step, edit.target, edit.loop);
    case 'loopKeyframe':
      return loopKeyframeUpdate(namedKeyframe(step, edit), edit.loopKeyframe);
    case 'exponentialScale':
      return exponentialScaleUpdate(named(edit.keyframes), edit.exponentialScale);
    case 'paste':
      return pasteKeyframes(slide, step, edit.keyframes, scene);
    case 'remove': {
      // Both axes of a point can name the same keyframe; the set counts it once.
      const ids = new Set(named(edit.keyframes).map(({ keyframe }) => keyframe.id));
      const context = samplingContext(scene.context, scene.actions);
      // A first keyframe has no predecessor in its curve, so its removal needs the value the
      // target has before this step.
      return { keyframes: removeKeyframes(step, ids, (target) => heldPrior(slide, step.id, target, context)) };
    }
    case 'interpolation':
      return { keyframes: interpolated(named(edit.keyframes), edit.interpolation) };
    case 'nudge': {
      const nudged = named(edit.keyframes);
      const times = nudged.map(({ keyframe }) => keyframe.time);
      // One delta is limited for all, not each time by itself, so the distances between the
      // keyframes stay.
      const delta = keptInTime(times, edit.delta);
      // Only a time is given, so each keyframe keeps its start where that still lies before the
      // new time.
      const moves = nudged.map((each) => ({ ...each, given: { time: each.keyframe.time + delta } }));
      return { keyframes: retimed(slide, step, moves) };
    }
    case 'move': {
      // Each keyframe carries its own time and start here, and nothing is limited as a nudge is.
      const moves = edit.keyframes.map((given) => ({ ...namedKeyframe(step, given), given }));
      return { keyframes: retimed(slide, step, moves) };
    }
    case 'values': {
      const values = edit.keyframes.map((given) => ({ ...namedKeyframe(step, given), given }));
      return { keyframes: revalued(slide, step, values) };
    }
  }
}

/** As much of the delta as leaves all times within an animation. */
export function keptInTime(times: readonly number[], delta: number): number {
  // The earliest time limits the way back and the latest the way forward: for 0.5 and 1, a delta
  // of -2 becomes -0.5.
  return clamp(
    delta,
    -smallest(times, MAX_PRESENTATION_ANIMATION_TIME),
    MAX_PRESENTATION_ANIMATION_TIME - largest(times, 0),
  );
}

// Times and values

type Given<Change> = NamedKeyframe & { readonly given: Change };
/**
 * Null stands for a keyframe taken out, and the edits below don't do that.
 */
type KeyframeEntry = NonNullable<KeyframeChanges[string]>;

function retimed(
  slide: ResolvedSlide,
  step: PresentationStep,
  moves: readonly Given<Pick<KeyframeMove, 'time' | 'start'>>[],
): KeyframeChanges {
  const changes = moves.flatMap(({ curve, keyframe, given }): [string, KeyframeEntry][] => {
    // Rounding comes before the comparison, so a drag too small to count makes no change.
    const time = given.time === undefined ? keyframe.time : wholeMicroseconds(given.time);
    const start = given.start === undefined ? keyframe.start : wholeMicroseconds(given.start);
    const moved = keyframeAt(curve, keyframe, time, start);
    // The start is compared after the move, because a start that no longer fits has been dropped
    // by then. A keyframe with the same time and start gets no entry.
    return time === keyframe.time && moved.start === keyframe.start ? [] : [[keyframe.id, moved]];
  });
  return withoutClash(slide, step, Object.fromEntries(changes));
}

function revalued(
  slide: ResolvedSlide,
  step: PresentationStep,
  values: readonly Given<Pick<KeyframeValue, 'time' | 'value'>>[],
): KeyframeChanges {
  // By keyframe id, so that changes to x and y of one point gather in a single entry.
  const changes = new Map<string, KeyframeEntry>();
  for (const { curve, keyframe, axis, given } of values) {
    // Builds on what an earlier reference to the same keyframe changed; starting from the stored
    // keyframe again would lose the other axis.
    const known = changes.get(keyframe.id) ?? keyframe;
    const time = given.time === undefined ? known.time : wholeMicroseconds(given.time);
    // With 500, 100 stored and 50 given for y, the whole becomes 500, 50. It is then checked as a
    // value of the curve's own target, not of the axis.
    const whole = axis && isRecord(known.value) ? { ...known.value, [axis]: given.value } : given.value;
    const value = given.value === undefined ? known.value : canonicalValue(slide, curve.target, whole);
    // Compared with the stored keyframe, not with the earlier change, so an edit that ends where
    // it began leaves no entry.
    const isSame = time === keyframe.time && sameData(value, keyframe.value);
    if (isSame) changes.delete(keyframe.id);
    else changes.set(keyframe.id, { ...keyframeAt(curve, keyframe, time), value });
  }
  return withoutClash(slide, step, Object.fromEntries(changes));
}

/** The move to the keyframe keeps its start for as long as that lies before it, and is no longer cut off. */
function keyframeAt(
  { target }: AnimationCurve,
  { id: _id, interrupted: _interrupted, start: kept, ...rest }: AnimationKeyframe,
  time: number,
  start = kept,
): KeyframeEntry {
  // A start of 0.75 stays for a time of 1.5 and goes for a time of 0.5. A start of 0 is left out
  // too, as is any start at or behind the keyframe.
  return { ...rest, time, target, ...(start !== undefined && start > 0 && start < time && { start }) };
}

/** Throws when keyframes meet that didn't stand at one time before. */
function withoutClash(slide: ResolvedSlide, step: PresentationStep, changes: KeyframeChanges): KeyframeChanges {
  // Curves without a change aren't checked, so keyframes that already share a time there don't
  // block the edit.
  const targets = new Set(Object.values(changes).map((each) => presentationAnimationTargetKey(each!.target)));
  for (const { target, keyframes } of step.curves) {
    if (!targets.has(presentationAnimationTargetKey(target))) continue;
    // Maps each new time to the time that its keyframe had before.
    const came = new Map<number, number>();
    for (const { id, time: before } of keyframes) {
      // Keyframes that stay count with their present time, so a moved one can clash with them as
      // well.
      const time = changes[id]?.time ?? before;
      // Two keyframes that both stood at 1 may move to 2 together. One that comes from 0.5 to a
      // time of 1 where another already stands is refused, since their earlier times differ.
      if ((came.get(time) ?? before) !== before) {
        const object = slide.objects.find((each) => each.id === target.objectId);
        // The parameter's own name stands in when there is no label for it.
        const label = parameterLabel(target.parameter, object?.type, object) ?? target.parameter;
        throw new AuthorError(text.animation.refusals.keyframesClash(label, time));
      }
      came.set(time, before);
    }
  }
  return changes;
}

// Easings

function interpolated(named: readonly NamedKeyframe[], wanted: Easing | ((now: Easing) => Easing)): KeyframeChanges {
  // Each entry repeats the rest of its keyframe, including start and path, and changes the easing
  // alone. Keyframes that have the wanted easing already are left out.
  return Object.fromEntries(
    named.flatMap(({ curve, keyframe }) => {
      // A missing easing counts as linear, both for the comparison and for a function that derives
      // the new one. The mark of an interrupted move is dropped once the easing changes.
      const { id, interrupted: _interrupted, interpolation: now = 'linear', ...rest } = keyframe;
      // A function is asked for each keyframe with its own easing, so a mixed selection can keep
      // its differences.
      const interpolation = typeof wanted === 'function' ? wanted(now) : wanted;
      return sameInterpolation(now, interpolation) ? [] : [[id, { ...rest, interpolation, target: curve.target }]];
    }),
  );
}
