/**
 * A copied animation given to other objects. On the slide that it is from, they get it in the very same steps; anywhere
 * else it comes in new steps at the end.
 *
 * Whether objects can have it shows on the slide as it would be. All of them are tried there at once, since that plays
 * the whole slide; only what is refused is left out.
 */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { animationEditRefusal } from '@velmora/core/edits/animation-checks';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { TextMotionKind } from '@velmora/core/objects/records/text-motion';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { CopySource } from '../../../../../shared/contracts/media.ts';
import { applyToPlan } from '../../apply-to-plan.ts';
import { objectsBesideKeptWords } from '../../kept-words.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { effectBuilder, pieceLookChange } from '../effects/builders.ts';
import { placeInStep } from '../effects/placement.ts';
import { checkStepEffect } from '../effects/step-effect.ts';
import { keyingRefusal } from '../recording/keying-check.ts';
import { slideOfPlan } from '../seen-slide.ts';
import { copiedMotions, takesAnimation } from './compatibility.ts';
import { type CopiedAnimation, restContext } from './copy.ts';
import { givenAnimation, type Giving } from './given-steps.ts';

export interface PasteOptions {
  readonly slide: ResolvedSlide;
  readonly copy: CopiedAnimation;
  readonly objectIds: readonly string[];
  /** The presentation of the slide. */
  readonly source: CopySource;
  /** As the slide was drawn last. */
  readonly scene: AnimationScene;
}

/**
 * Whether the operation is null tells the two apart. A refusal means that nothing is pasted; a
 * notice comes with a paste that left some of the selected objects out.
 */
export type PasteAnswer =
  | { readonly operation: OperationRecord; readonly notice?: string }
  | { readonly operation: null; readonly refusal: string };

/**
 * Narrows the selection down in stages, lets tried find out which of the remaining objects can
 * have the animation, and turns what was dropped at each stage into a refusal or a notice.
 */
export function pasteAnimationOperation(options: PasteOptions): PasteAnswer {
  const { slide, objectIds, source } = options;
  const { paste } = text.animation;
  const isElsewhere = !isFrom(options.copy, source, slide.id);
  const places = new Map(slide.steps.map(({ id }, index) => [id, index]));
  // On its own slide the copy refers to steps by id, and one may have been deleted since. This
  // must be settled first, as the sorting below and changedSteps rely on every step being found.
  if (!isElsewhere && options.copy.steps.some(({ stepId }) => !places.has(stepId))) return refused(paste.stepGone);
  // Steps may have been moved since the copying, so they are put in the order the slide has now.
  // The copy itself isn't changed and can be pasted again.
  const copy = isElsewhere
    ? options.copy
    : { ...options.copy, steps: options.copy.steps.toSorted((a, b) => places.get(a.stepId)! - places.get(b.stepId)!) };

  const hierarchy = slideHierarchy(slide);
  const beside = objectsBesideKeptWords(slide);
  // The copied object is passed over only on its own slide; elsewhere an object with the same id
  // is a different one.
  const selected = hierarchy.selectionRoots(objectIds).filter(({ id }) => isElsewhere || id !== copy.object.id);
  const unlocked = selected.filter(({ id }) => !hierarchy.hasFlag(id, 'locked') && !beside.has(id));
  const open = unlocked.filter(({ id }) => hierarchy.isVisible(id));
  // Objects were selected but all were locked or hidden, or nothing remained besides the copied
  // object: the two cases get different sentences.
  if (open.length === 0)
    return refused(selected.length > 0 ? paste.lockedOrHidden(selected.length) : paste.selectAnother);

  const context = samplingContext(options.scene.context, options.scene.actions);
  const giving: Giving = { slide, copy, isElsewhere, context, rest: restContext(slide, context) };
  const { operation, given, refusal } = tried(
    giving,
    open.filter((object) => takesAnimation(copy, slide, object)),
    options.scene,
  );
  // Compares by reference, so tried has to hand back the very objects it was given. Both those
  // that can't take the animation by kind and those refused on trial end up here.
  const skipped = open.filter((object) => !given.includes(object)).map((object) => objectDisplayName(object));
  if (given.length === 0) return refused(refusal ?? paste.cannotTake(skipped));
  if (!operation) return refused(paste.nothing);
  const { skippedLocked, skippedHidden } = text.inspector.animate;
  // Counts come from the difference between stages: of four selected objects with one locked and
  // one hidden, three are unlocked and two are open, so each notice speaks of one.
  const notices = [
    ...(skipped.length > 0 ? [paste.cannotTake(skipped)] : []),
    ...(unlocked.length < selected.length ? [skippedLocked(selected.length - unlocked.length)] : []),
    ...(open.length < unlocked.length ? [skippedHidden(unlocked.length - open.length)] : []),
  ];
  return { operation, ...(notices.length > 0 && { notice: notices.join(' ') }) };
}

const refused = (refusal: string): PasteAnswer => ({ operation: null, refusal });

/**
 * Folder, presentation and slide must all agree. The same slide id in another presentation counts
 * as elsewhere and gets new steps.
 */
function isFrom({ source }: CopiedAnimation, { folder, presentation }: CopySource, slideId: string): boolean {
  return source.folder === folder && source.presentation === presentation && source.slideId === slideId;
}

interface Tried {
  readonly operation: OperationRecord | null;
  readonly given: readonly SlideObject[];
  /** Why the first object that was left out can't have the animation, where there is more to say than that. */
  readonly refusal?: string | undefined;
}

function tried(giving: Giving, targets: readonly SlideObject[], scene: AnimationScene): Tried {
  let given = targets;
  let refusal: string | undefined;
  // Each round builds the operation anew for the objects that are left, since what was made for
  // all of them includes the refused ones. A round that refuses any drops at least one, so the
  // loop ends.
  while (given.length > 0) {
    const { operations, stepIds } = givenAnimation(giving, given);
    const operation = joinOperations(operations);
    const refusals = operation
      ? refusalsOf(giving, given, { operation, stepIds, scene })
      : new Map<string, undefined>();
    if (refusals.size === 0) return { operation, given, refusal };
    // Keeps the first reason that has words, across all rounds; refusals without a reason are
    // skipped.
    refusal ??= [...refusals.values()].find((each) => each !== undefined);
    given = given.filter(({ id }) => !refusals.has(id));
  }
  return { operation: null, given, refusal };
}

interface Attempt {
  readonly operation: OperationRecord;
  /** The step for each copied one; nothing where that has nothing to give. */
  readonly stepIds: readonly (string | undefined)[];
  readonly scene: AnimationScene;
}

/** By the id of the object. */
function refusalsOf(
  giving: Giving,
  targets: readonly SlideObject[],
  attempt: Attempt,
): ReadonlyMap<string, string | undefined> {
  // Checks every object by itself first, against the slide as it would be, and judges the
  // animation as a whole only if none of those checks refuses.
  const { slide, copy, context } = giving;
  const after = slideAfter(giving, attempt);
  const refusals = new Map<string, string | undefined>();
  const refuse = (id: string, refusal: string | undefined) => {
    // The first refusal of an object stands, and a check that finds nothing leaves no entry. An
    // entry is what excludes an object, even if its value is undefined.
    if (refusal !== undefined && !refusals.has(id)) refusals.set(id, refusal);
  };
  const objects = targets.map(({ id }) => after.objects.find((object) => object.id === id)!);
  const given = new Set(attempt.stepIds.filter((id) => id !== undefined));
  // A copied look affects every step that plays the object's pieces, so it is checked against the
  // steps that the paste doesn't write. New steps aren't on the slide yet, so elsewhere these are
  // all of its steps.
  const steps = slide.steps.filter(({ id }) => !given.has(id));
  for (const target of targets) {
    for (const [kind, look] of Object.entries(copiedMotions(copy, target))) {
      const words = pieceLookChange({ id: slide.id, steps, named: slide.steps }, target, kind as TextMotionKind, look);
      refuse(target.id, words.refusal);
    }
  }
  for (const [order, { curves, effect }] of copy.steps.entries()) {
    const stepId = attempt.stepIds[order];
    // The copied step has nothing for any of these objects, so there is no step to check.
    if (stepId === undefined) continue;
    for (const { id: objectId } of objects) {
      for (const { target } of curves) {
        refuse(objectId, keyingRefusal(after, { kind: 'step', stepId }, { ...target, objectId }));
      }
    }
    if (!effect) continue;
    // The place is looked up in the slide after the paste, as new steps have no index in the one
    // before.
    const at = after.steps.findIndex(({ id }) => id === stepId);
    const { delay: start = 0, duration } = effect;
    const placement = placeInStep({ slide: after, objects, context }, at, () => ({ start, duration }));
    const builder = effectBuilder(effect, placement.building);
    // What the copy does later has its place there, as it had with the first object.
    const later = () => placement.keyedLaterBeside(given);
    for (const object of objects) {
      refuse(object.id, checkStepEffect(after, object, builder, placement, later).refusal);
    }
  }
  // The check of the whole can't say which object is at fault, so it comes last and is followed by
  // a search.
  if (refusals.size > 0 || !isWorse(slide, after, giving)) return refusals;
  if (targets.length === 1) return new Map([[targets[0]!.id, undefined]]);
  // Each object is tried alone, with an operation made just for it, and those that fail by
  // themselves are left out without a reason in words.
  const culprits = targets.filter((target) => {
    const { operations, stepIds } = givenAnimation(giving, [target]);
    const operation = joinOperations(operations);
    return operation && isWorse(slide, slideAfter(giving, { ...attempt, operation, stepIds }), giving);
  });
  return new Map(culprits.map(({ id }) => [id, undefined]));
}

function slideAfter({ slide }: Giving, { operation, scene }: Attempt): ResolvedSlide {
  const { objects, initial, steps, heldAnimation } = slide;
  // The plan starts from the objects and animation of the slide, which take the place of those in
  // the scene as it was last drawn.
  const animation = { steps, ...(initial && { initial }), ...(heldAnimation && { heldAnimation }) };
  return slideOfPlan(slide, applyToPlan({ ...scene, objects, animation }, operation, slide.provenance));
}

/** The host would refuse it. */
function isWorse(before: ResolvedSlide, after: ResolvedSlide, { context }: Giving): boolean {
  // The effects go back to their authored form before the comparison, so that it judges what would
  // be stored and not the curves they expand to.
  const animated = (slide: ResolvedSlide) => ({ objects: slide.objects, ...authoredAnimation(slide) });
  return animationEditRefusal(animated(before), animated(after), context) !== undefined;
}
