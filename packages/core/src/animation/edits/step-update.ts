/** A step after an edit: keyframes, cues, effects and loops that come, change and go. */
import { appendTo } from '../../base/data/lists.ts';
import { canonicalPresentationStep, type StepDraft } from '../canonical-step.ts';
import type {
  AnimationCurve,
  AnimationKeyframe,
  AnimationTarget,
  Cue,
  CurveLoop,
  InitialValue,
  PresentationStep,
  StepEffect,
} from '../records.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import { keptStep, presentationFollowedLoopStarts } from '../steps/loop-starts.ts';
import { presentationShadowedComponents } from '../steps/point-curves.ts';
import { stepSurroundings } from '../steps/step-reach.ts';
import {
  presentationAnimationKeyframeOrder,
  presentationAnimationTargetKey,
  presentationEffectOrder,
  presentationTargetOrder,
} from '../targets.ts';

/** By id; null takes the keyframe out. */
export type KeyframeChanges = Readonly<
  Record<string, (Omit<AnimationKeyframe, 'id'> & { readonly target: AnimationTarget }) | null>
>;

/**
 * A field left out stays as it is, and null takes it away. Keyframes and cues are keyed by their
 * own id, effects by the id of their object, and loops by target.
 */
export interface StepUpdate {
  readonly name?: string | null;
  readonly minDuration?: number;
  readonly start?: PresentationStep['start'] | null;
  readonly repeatCount?: number | null;
  readonly loopStart?: number | null;
  readonly keyframes?: KeyframeChanges;
  readonly cues?: Readonly<Record<string, { readonly time: number; readonly cue: Cue } | null>>;
  readonly effects?: Readonly<Record<string, Omit<StepEffect, 'objectId'> | null>>;
  readonly loops?: readonly { readonly target: AnimationTarget; readonly loop: CurveLoop | null }[];
}

/**
 * The surroundings of the step, needed just to decide whether a loop start that the update doesn't
 * name can stay.
 */
export interface UpdatedSlide {
  readonly objects: readonly ObjectRecord[];
  readonly initial?: readonly InitialValue[];
}

/** Whatever the update doesn't name stays, but for loops: they go on from where they started, if that is still there. */
export function applyStepUpdate(
  step: PresentationStep,
  update: StepUpdate,
  { objects, initial }: UpdatedSlide,
): PresentationStep {
  const { keyframes = {}, cues, effects, loops = [], minDuration = step.minDuration } = update;
  // Taking out an effect also takes out the curves that name it, before new keyframes are merged
  // in.
  const authored = step.curves.filter(({ effect }) => effect === undefined || effects?.[effect] !== null);
  const merged = withoutShadowed(mergeKeyframeChanges(authored, keyframes), keyframes);
  // The order counts: the given fields come last, so that a null among them covers the step's old
  // value and is then filtered out below. Loops are compared with the curves from before the
  // update, as the merged ones may have lost the keyframe where a loop started.
  const changed = {
    ...step,
    minDuration,
    curves: withLoops(step.curves, merged, loops),
    cues: cues ? mergedCues(step, cues) : step.cues,
    effects: effects ? mergedEffects(step, effects) : step.effects,
    ...fields(update),
  };
  // Null, undefined and emptied lists all become absent fields, so a step whose last cue is taken
  // out has no cues field at all.
  const draft = Object.fromEntries(
    Object.entries(changed).filter(([, value]) => value !== undefined && value !== null && !isEmptyList(value)),
  );
  const updated = canonicalStep({ ...draft, id: step.id }, new Set(step.curves));
  // A loop start that the update names is final, even when it is null. One that was merely
  // inherited is checked again, since a shorter step may no longer reach it: 1.5 doesn't survive a
  // length of 1.
  if (update.loopStart !== undefined || updated.loopStart === undefined) return updated;
  return keptStep(updated, stepSurroundings(objects, initial));
}

/** The curves that are in their form already stay the very same: whatever was worked out for them still holds. */
function canonicalStep({ curves = [], ...rest }: StepDraft, known: ReadonlySet<AnimationCurve>): PresentationStep {
  // Known curves are recognised by identity, which works because the merging, shadowing and loop
  // steps return a curve itself when they change nothing on it.
  const changed = canonicalPresentationStep({ ...rest, curves: curves.filter((curve) => !known.has(curve)) });
  const kept = curves.filter((curve) => known.has(curve));
  // Kept and changed curves were parted above, so the joined list has to be sorted by target
  // again.
  return kept.length === 0
    ? changed
    : { ...changed, curves: [...kept, ...changed.curves].sort(presentationTargetOrder) };
}

function isEmptyList(value: unknown): boolean {
  return Array.isArray(value) && value.length === 0;
}

/**
 * Null passes through and undefined doesn't: an undefined value spread over the step would wipe
 * out a field that the update never named.
 */
function fields({ name, start, repeatCount, loopStart }: StepUpdate): object {
  const given = Object.entries({ name, start, repeatCount, loopStart }).filter(([, value]) => value !== undefined);
  return Object.fromEntries(given);
}

/** Curves that nothing changes stay the same objects; those that lose all their keyframes go. */
export function mergeKeyframeChanges(
  curves: readonly AnimationCurve[],
  changes: KeyframeChanges,
): readonly AnimationCurve[] {
  // New keyframes are gathered by target key first, so that several for one target end up in one
  // curve.
  const added = new Map<string, AnimationKeyframe[]>();
  const targets = new Map<string, AnimationTarget>();
  for (const [id, change] of Object.entries(changes)) {
    if (!change) continue;
    const { target, ...keyframe } = change;
    const key = presentationAnimationTargetKey(target);
    targets.set(key, target);
    appendTo(added, key, { ...keyframe, id });
  }
  // Each curve takes its new keyframes out of the map, so what remains there afterwards belongs to
  // targets without a curve.
  const kept = curves.flatMap((curve) => {
    const key = presentationAnimationTargetKey(curve.target);
    const new_ = added.get(key) ?? [];
    added.delete(key);
    // Every named id leaves its old curve, whether it is null or has a new value. A keyframe that
    // is given another target thus moves: it goes here and is added under the other key.
    const left = curve.keyframes.filter(({ id }) => !Object.hasOwn(changes, id));
    if (new_.length === 0 && left.length === curve.keyframes.length) return left.length > 0 ? [curve] : [];
    const keyframes = [...left, ...new_].sort(presentationAnimationKeyframeOrder);
    return keyframes.length > 0 ? [{ ...curve, keyframes }] : [];
  });
  // These curves start with target and keyframes alone; a loop can be added later by withLoops.
  const opened = Array.from(added, ([key, keyframes]) => ({
    target: targets.get(key)!,
    keyframes: keyframes.sort(presentationAnimationKeyframeOrder),
  }));
  return [...kept, ...opened];
}

/** A point that is moved as a whole now leaves nothing for the curves of its axes. */
function withoutShadowed(curves: readonly AnimationCurve[], changes: KeyframeChanges): readonly AnimationCurve[] {
  // An update that only takes keyframes out can't put a point over its axes, so nothing needs
  // dropping.
  if (!Object.values(changes).some(Boolean)) return curves;
  const shadowed = new Set(presentationShadowedComponents({ curves }));
  // A shadowed axis curve stays if this very update gave it a keyframe, so that an edit of the
  // axis itself isn't lost.
  const isNew = ({ keyframes }: AnimationCurve) => keyframes.some(({ id }) => changes[id]);
  return curves.filter((curve) => !shadowed.has(curve) || isNew(curve));
}

/**
 * An explicit change wins, then the loop followed from the old curves, then the loop that the
 * curve has.
 */
function withLoops(
  before: readonly AnimationCurve[],
  after: readonly AnimationCurve[],
  changes: NonNullable<StepUpdate['loops']>,
): readonly AnimationCurve[] {
  const set = new Map(changes.map(({ target, loop }) => [presentationAnimationTargetKey(target), loop]));
  const followed = new Map(presentationFollowedLoopStarts(before, after, new Set(set.keys())));
  return after
    .map((curve) => {
      const key = presentationAnimationTargetKey(curve.target);
      // The key is looked up with has, because null is a real entry that means the loop goes and
      // must not fall back to the old one.
      const loop = set.has(key) ? set.get(key) : (followed.get(key) ?? curve.loop);
      // Returning the curve itself keeps its identity, on which canonicalStep relies.
      if (loop === curve.loop) return curve;
      const { loop: _, ...rest } = curve;
      return loop ? { ...rest, loop } : rest;
    })
    .sort(presentationTargetOrder);
}

/**
 * A named cue is replaced as a whole, not field by field: its old entry is dropped and the new one
 * is added under the same id.
 */
function mergedCues({ cues = [] }: PresentationStep, changes: NonNullable<StepUpdate['cues']>) {
  const added = Object.entries(changes).flatMap(([id, change]) => (change ? [{ ...change, id }] : []));
  const kept = cues.filter(({ id }) => !Object.hasOwn(changes, id));
  return [...kept, ...added].sort(presentationAnimationKeyframeOrder);
}

/**
 * The key of a change becomes the effect's objectId, so an update leaves at most one effect on an
 * object that it names.
 */
function mergedEffects({ effects = [] }: PresentationStep, changes: NonNullable<StepUpdate['effects']>) {
  const added = Object.entries(changes).flatMap(([objectId, effect]) => (effect ? [{ ...effect, objectId }] : []));
  const kept = effects.filter(({ objectId }) => !Object.hasOwn(changes, objectId));
  return [...kept, ...added].sort(presentationEffectOrder);
}
