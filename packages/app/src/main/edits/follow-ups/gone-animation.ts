/**
 * Animation that an edit has left behind: keyframes of a property that the object no longer has, cues of a paragraph that
 * is gone, steps in which nothing is left. What didn't fit before the edit is no concern of it.
 */
import { cueProblem, isEmptyStep } from '@velmora/core/animation/checks/fit-to-objects';
import type { AnimationTarget, PresentationStep } from '@velmora/core/animation/records';
import { loopsPastItsEnd } from '@velmora/core/animation/steps/loop-starts';
import { stepSurroundings } from '@velmora/core/animation/steps/step-reach';
import { canonicalPresentationAnimationTarget } from '@velmora/core/animation/target-values';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { sameData } from '@velmora/core/base/data/plain-data';
import type { SlideAnimation } from '@velmora/core/edits/animation-values';
import { animationWrites, writtenAnimation } from '../animation-writes.ts';
import type { SlideEditContext } from '../slide-edit-context.ts';
import { removeSteps } from '../step-removal.ts';

/**
 * Compares the slide before and after an edit and takes out only what the edit itself broke: an
 * entry whose key was already refused in `before` stays as it is. Entries go first, then loop
 * starts that the shorter steps no longer reach, and steps left with nothing are removed last,
 * after the other changes have been staged.
 */
export function dropLeftAnimation(before: SlideEditContext, after: SlideEditContext): void {
  const now = writtenAnimation(after);
  if (!now.initial && now.steps.length === 0) return;
  const was = writtenAnimation(before);
  const known = new Set(brokenEntries(before, was));
  const broken = new Set(brokenEntries(after, now).filter((entry) => !known.has(entry)));
  const emptied: string[] = [];
  // With nothing newly broken, `left` is `now` itself, and the identity comparison below then
  // stages nothing unless a loop start was lost.
  const left = broken.size > 0 ? withoutEntries(now, broken, emptied) : now;
  const steps = withoutLostLoops(after, was, left);
  if (steps !== now.steps || left !== now) after.staged.stage(animationWrites(after, now, { ...left, steps }));
  if (emptied.length > 0) removeSteps(after, emptied);
}

// What can't be played

/** The keys of initial values, curves, cues and effects that their objects refuse. */
function brokenEntries(view: SlideEditContext, { initial = [], steps }: SlideAnimation): string[] {
  // Collects keys instead of the entries themselves, so that the two states of the slide can be
  // compared although their records are different objects.
  const { hierarchy, record } = view;
  const answers = new Map<string, boolean>();
  // The answer is kept by target, so a property that is animated in several steps is checked
  // against its object once.
  const isBroken = (target: AnimationTarget): boolean => {
    const key = presentationAnimationTargetKey(target);
    let answer = answers.get(key);
    if (answer === undefined) answers.set(key, (answer = isRefused(target)));
    return answer;
  };
  // The check answers by throwing; whatever it throws counts as a refusal.
  const isRefused = (target: AnimationTarget): boolean => {
    try {
      canonicalPresentationAnimationTarget(target, hierarchy.get(target.objectId));
      return false;
    } catch {
      return true;
    }
  };
  /** A newer version knows the object, or another layout shows it. */
  const isAway = (id: string): boolean =>
    !hierarchy.get(id) &&
    (record.unreadObjects?.includes(id) === true || view.overridesOf(id)['placeholder-layout'] !== undefined);
  const ofInitial = initial.flatMap(({ target }) =>
    !isAway(target.objectId) && isBroken(target) ? [initialKey(target)] : [],
  );
  const ofSteps = steps.flatMap(({ id, curves, cues = [], effects = [] }) => [
    ...curves.flatMap(({ target }) => (!isAway(target.objectId) && isBroken(target) ? [curveKey(id, target)] : [])),
    ...cues.flatMap((cue) =>
      !isAway(cue.cue.object) && cueProblem(cue.cue, hierarchy.get(cue.cue.object)) ? [cueKey(id, cue.id)] : [],
    ),
    ...effects.flatMap(({ objectId }) =>
      !isAway(objectId) && !hierarchy.get(objectId) ? [effectKey(id, objectId)] : [],
    ),
  ]);
  return [...ofInitial, ...ofSteps];
}

/**
 * These four build the keys both when broken entries are collected and when they are filtered out,
 * so the two sides can't drift apart. The step id keeps equal entries of different steps apart:
 * cue `a` of step `one` is `cue one a`, and dropping it leaves `cue two a` alone.
 */
const initialKey = (target: AnimationTarget) => `initial ${presentationAnimationTargetKey(target)}`;
const curveKey = (step: string, target: AnimationTarget) => `curve ${step} ${presentationAnimationTargetKey(target)}`;
const cueKey = (step: string, cue: string) => `cue ${step} ${cue}`;
const effectKey = (step: string, object: string) => `effect ${step} ${object}`;

/** @param emptied gets the ids of steps in which nothing is left */
function withoutEntries(
  { initial, steps }: SlideAnimation,
  broken: ReadonlySet<string>,
  emptied: string[],
): SlideAnimation {
  // Stays undefined without initial values, so that the result has no `initial` either.
  const kept = initial?.filter(({ target }) => !broken.has(initialKey(target)));
  return {
    ...(kept && { initial: kept.length === initial!.length ? initial! : kept }),
    steps: steps.map((step) => {
      const { id, curves, cues = [], effects = [], ...rest } = step;
      const left = {
        curves: curves.filter(({ target }) => !broken.has(curveKey(id, target))),
        cues: cues.filter((cue) => !broken.has(cueKey(id, cue.id))),
        effects: effects.filter(({ objectId }) => !broken.has(effectKey(id, objectId))),
      };
      const count = left.curves.length + left.cues.length + left.effects.length;
      // Filtering can only shorten the lists, so equal totals mean that nothing went. One curve
      // and two cues make 3; with one cue broken the count is 2 and the step is rebuilt. A step
      // that was empty before the edit also returns here and is not reported as emptied.
      if (count === curves.length + cues.length + effects.length) return step;
      if (isEmptyStep(left)) emptied.push(id);
      return {
        ...rest,
        id,
        curves: left.curves,
        ...(left.cues.length > 0 && { cues: left.cues }),
        ...(left.effects.length > 0 && { effects: left.effects }),
      };
    }),
  };
}

/** A step that got shorter may end before its loop starts. */
function withoutLostLoops(
  view: SlideEditContext,
  before: SlideAnimation,
  { initial, steps }: SlideAnimation,
): readonly PresentationStep[] {
  if (steps.every(({ loopStart }) => loopStart === undefined)) return steps;
  const earlier = new Map(before.steps.map((step) => [step.id, step]));
  const surroundings = stepSurroundings(view.scene, initial);
  const kept = steps.map((step) => {
    const was = earlier.get(step.id);
    // A loop start is left alone when the step is new, when the edit changed `loopStart` itself,
    // or when curves, cues and effects are the same as before.
    const isSame = !was || was.loopStart !== step.loopStart || sameData(contentOf(was), contentOf(step));
    // A loop that was already past the end before the edit stays. Both versions are measured in
    // the same surroundings, so only the step's own change counts.
    if (isSame || loopsPastItsEnd(was, surroundings) || !loopsPastItsEnd(step, surroundings)) return step;
    const { loopStart: _lost, ...rest } = step;
    return rest;
  });
  // `map` makes a new array every time; handing back the old one when no step changed lets the
  // caller see by identity that there is nothing to write.
  return kept.every((step, index) => step === steps[index]) ? steps : kept;
}

/**
 * Other fields, such as `minDuration`, are left out, so a change in them alone never costs a step
 * its loop start.
 */
function contentOf({ curves, cues, effects }: PresentationStep): unknown {
  return [curves, cues, effects];
}
