/**
 * Where the keyframes of an edit land in a step, and how they fit into what moves there already: a keyframe that is put
 * into a move takes over its part of it.
 */
import { clamp, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import { isRecord } from '../../base/data/plain-data.ts';
import type { Easing } from '../../objects/motion-defaults.ts';
import { presentationAnimationInterpolated } from '../easing.ts';
import { nearestRest, splitInterpolation } from '../easing-edits.ts';
import type {
  ActionLengths,
  AnimationKeyframe,
  AnimationTarget,
  AnimationValue,
  InterruptedMove,
  PresentationStep,
} from '../records.ts';
import { presentationAnimationPathPlays } from '../sampling/motion-paths.ts';
import { effectivePresentationStepDuration } from '../steps/clicks.ts';
import { presentationStepLocalTime } from '../steps/waiting-loops.ts';
import { animationValueKind } from '../target-values.ts';
import { effectivePresentationAnimationKeyframes, keyframeMoveStart } from '../values/curve-keyframes.ts';
import { heldTiming, type HeldSlide } from './held-samples.ts';
import { type KeyframeChanges, mergeKeyframeChanges } from './step-update.ts';
import { splitMotionPath } from './split-paths.ts';
import { objectCurves, stepCurve } from './step-edit-form.ts';

// Times

export interface KeyMoment {
  /** The playhead, within its step. */
  readonly scope: { readonly kind: 'step'; readonly stepId: string; readonly time: number };
  /** The same within one play of a step that repeats. */
  readonly time: number;
  /** When a keyframe of the target has to stand so that the target has its value at the playhead. */
  readonly keyTime: (target: AnimationTarget) => number;
}

/** @param time absent for the end of the step */
export function keyTimeInStep(
  slide: HeldSlide,
  stepId: string,
  time = Infinity,
  actions?: ActionLengths,
): KeyMoment | undefined {
  const { timed, copyDelays } = heldTiming(slide, actions);
  const step = timed.steps.find(({ id }) => id === stepId);
  if (!step) return undefined;
  const end = effectivePresentationStepDuration(step);
  const at = wholeMicroseconds(Math.min(time, end));
  const local = presentationStepLocalTime({ ...step, curves: [] }, at);
  const isOver = at >= end;
  return {
    scope: { kind: 'step', stepId, time: at },
    time: local,
    // Copies that follow later show the value of a keyframe only when the step has ended for them, too.
    keyTime: ({ objectId }) =>
      isOver ? Math.max(0, wholeMicroseconds(local - (copyDelays.get(objectId) ?? 0))) : local,
  };
}

// New keyframes among others

export interface MergeOptions {
  /**
   * `edit`: the target gets another value here, and the move leads there first. `keep`: the value is the one that the
   * move has here, and nothing that plays may change.
   */
  readonly mode: 'edit' | 'keep';
}

type KeyframeEntry = NonNullable<KeyframeChanges[string]>;

/**
 * The changes with their new keyframes at the time fitted into the step: those inside a move get their part of its
 * easing and of its path, all others move as their object does elsewhere in the step.
 *
 * @param step in the form in which it is edited
 */
export function mergeKeyframesAt(
  step: PresentationStep,
  changes: KeyframeChanges,
  time: number,
  { mode }: MergeOptions = { mode: 'edit' },
): KeyframeChanges {
  const known = new Set(step.curves.flatMap(({ keyframes }) => keyframes.map(({ id }) => id)));
  const isNew = ([id, entry]: readonly [string, KeyframeEntry | null]) => entry?.time === time && !known.has(id);
  const [added, others] = [true, false].map((wanted) =>
    Object.entries(changes).filter((entry) => isNew(entry) === wanted),
  ) as [[string, KeyframeEntry][], [string, KeyframeEntry | null][]];
  if (added.length === 0) return changes;

  const curves = mergeKeyframeChanges(step.curves, Object.fromEntries(others));
  const merged = new Map(others);
  for (const [id, entry] of added) {
    const move = moveAt(stepCurve({ curves }, entry.target), time);
    const fitted = move && fittedIntoMove(entry, move, mode);
    merged.set(id, fitted?.added ?? withInterpolation(entry, nearbyInterpolation(step, entry)));
    if (fitted?.next) merged.set(move!.next.id, { ...fitted.next, target: entry.target });
  }
  return Object.fromEntries(merged);
}

interface Move {
  readonly start: number;
  /** The keyframe to which the move leads. */
  readonly next: AnimationKeyframe;
}

/** The move that is under way at the time. */
function moveAt(curve: ReturnType<typeof stepCurve>, time: number): Move | undefined {
  if (!curve) return undefined;
  const keyframes = effectivePresentationAnimationKeyframes(curve);
  const place = keyframes.findIndex((keyframe) => keyframe.time > time);
  const next = keyframes[place];
  if (!next) return undefined;
  const start = keyframeMoveStart(next, keyframes[place - 1]?.time ?? 0);
  return start < time ? { start, next } : undefined;
}

interface FittedKeyframes {
  readonly added: KeyframeEntry;
  /** The end of the move, where it changes too. */
  readonly next?: Omit<AnimationKeyframe, 'id'>;
}

function fittedIntoMove(entry: KeyframeEntry, { start, next }: Move, mode: MergeOptions['mode']): FittedKeyframes {
  const { id: _id, ...kept } = next;
  const { interpolation = 'linear', exponentialScale } = next;
  const heading: InterruptedMove = next.interrupted ?? { value: next.value, end: next.time };
  const passed = (entry.time - start) / (heading.end - start);
  const path = presentationAnimationPathPlays(next)
    ? splitMotionPath(next.path!, easedPart(passed, interpolation, heading.end - start))
    : undefined;
  const own = {
    ...entry,
    ...(next.start !== undefined && { start: next.start }),
    ...(exponentialScale && { exponentialScale }),
    ...(path?.before && { path: path.before }),
  };
  const { path: _whole, ...straight } = kept;
  const bent = path ? { ...straight, ...(path.after && { path: path.after }) } : kept;
  if (interpolation === 'linear' || interpolation === 'hold') {
    return { added: withInterpolation(own, interpolation), ...(path && { next: bent }) };
  }

  const split = splitInterpolation(interpolation, passed);
  const after = split?.after ?? (mode === 'keep' ? nearestRest(interpolation, passed) : undefined);
  const rest = (after || path) && { next: after ? withInterpolation(bent, after) : bent };
  if (mode === 'keep' && !(split && isMeasured(entry.value))) {
    const whole = next.path && { path: next.path };
    return { added: { ...withInterpolation(own, interpolation), ...whole, interrupted: heading }, ...rest };
  }
  // A bounce or a spring can't be cut: it plays up to the new keyframe, and once more behind it.
  return { added: withInterpolation(own, split ? split.before : interpolation), ...rest };
}

/** How much of its way a move has made by then; one that swings over has gone beyond the end. */
function easedPart(passed: number, interpolation: Easing, duration: number): number {
  return presentationAnimationInterpolated(clamp(passed, 0, 1), interpolation, duration);
}

/** Only between numbers and points does half of an easing lead to just the value that the whole has there. */
function isMeasured(value: AnimationValue): boolean {
  return typeof value === 'number' || (isRecord(value) && Object.values(value).every(Number.isFinite));
}

function withInterpolation<Keyframe extends Omit<AnimationKeyframe, 'id'>>(
  keyframe: Keyframe,
  interpolation: Easing | undefined,
): Keyframe {
  const { interpolation: _before, ...rest } = keyframe;
  return (interpolation && interpolation !== 'linear' ? { ...rest, interpolation } : rest) as Keyframe;
}

/** As the keyframe of the object moves that is nearest in time. */
function nearbyInterpolation(step: PresentationStep, { target, time }: KeyframeEntry): Easing | undefined {
  if (animationValueKind(target) === 'discrete') return undefined;
  const others = objectCurves(step, target.objectId)
    .filter((curve) => animationValueKind(curve.target) !== 'discrete')
    .flatMap(({ keyframes }) => keyframes);
  if (others.length === 0) return NEW_INTERPOLATION;
  const distance = (keyframe: AnimationKeyframe) => Math.abs(keyframe.time - time);
  return others.reduce((near, keyframe) => (distance(keyframe) < distance(near) ? keyframe : near)).interpolation;
}

const NEW_INTERPOLATION: Easing = 'ease-in-out';

// Effects as keyframes

/** What replaces the effects of objects in a step by keyframes that play the same. */
export interface EffectReplacement {
  readonly keyframes: KeyframeChanges;
  readonly effects: Readonly<Record<string, null>>;
  readonly loops: readonly { readonly target: AnimationTarget; readonly loop: null }[];
}

/**
 * Nothing when none of the objects has an effect there.
 *
 * @param playing the step with the curves that its effects make
 * @param authored the same step as its author wrote it
 * @param keeps which of the effects' curves become keyframes; with none the effects just go
 */
export function effectsToKeyframes(
  { playing, authored }: { readonly playing: PresentationStep; readonly authored: PresentationStep },
  objectIds: Iterable<string>,
  newId: (target: AnimationTarget, time: number) => string,
  keeps: (target: AnimationTarget) => boolean = () => true,
): EffectReplacement | undefined {
  const asked = new Set(objectIds);
  const played = new Set((authored.effects ?? []).flatMap(({ objectId }) => (asked.has(objectId) ? [objectId] : [])));
  if (played.size === 0) return undefined;
  const own = authored.curves.filter(({ target }) => played.has(target.objectId));
  const made = playing.curves.filter(
    ({ effect, target }) => effect !== undefined && played.has(effect) && keeps(target),
  );
  return {
    keyframes: Object.fromEntries([
      ...own.flatMap(({ keyframes }) => keyframes.map(({ id }) => [id, null] as const)),
      ...made.flatMap(({ target, keyframes }) =>
        keyframes.map(({ id: _id, ...keyframe }) => [newId(target, keyframe.time), { ...keyframe, target }] as const),
      ),
    ]),
    effects: Object.fromEntries([...played].map((id) => [id, null])),
    loops: own.flatMap(({ target, loop }) => (loop ? [{ target, loop: null }] : [])),
  };
}
