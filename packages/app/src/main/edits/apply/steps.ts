/**
 * The steps of a slide's animation, and what objects hold before the first of them.
 *
 * What an operation brings is read as a file's would be and must fit the objects of the slide; what else a step holds
 * stays as it is, also when it no longer fits anything.
 */
import { validatePresentationAnimation } from '@velmora/core/animation/checks/fit-to-objects';
import { applyStepUpdate, type StepUpdate } from '@velmora/core/animation/edits/step-update';
import type { AnimationTarget, PresentationAnimation, PresentationStep } from '@velmora/core/animation/records';
import {
  animationValueToSource,
  canonicalPresentationAnimationTargetSyntax,
} from '@velmora/core/animation/target-values';
import { animationCurveName, presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { isPlainRecord, namedRecord, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { coded } from '@velmora/core/messages/author-message';
import { locationText } from '@velmora/core/messages/format-message';
import { animationInitialValueFromFile } from '@velmora/core/presentation/file/slide-animation';
import { canonicalPresentationStepInput, type StepInput } from '@velmora/core/presentation/file/step-input';
import { requireStableId } from '@velmora/core/values/ids';
import { ORDER } from '../../../shared/document/layout.ts';
import { reorderKeys } from '../../../shared/document/order-keys.ts';
import { curveLoopKey, initialValueKey } from '../../../shared/document/slide-keys.ts';
import { initialValueSource } from '../../../shared/document/stored-values.ts';
import { animationWrites, writtenAnimation } from '../animation-writes.ts';
import { addSteps, usedStepIds } from '../new-entries.ts';
import { idsAt } from '../operation-input.ts';
import { type Applier, idEffects } from '../operation-run.ts';
import { editedSlide, type SlideEditContext } from '../slide-edit-context.ts';
import type { StagedWrite } from '../staged-values.ts';
import { keepExitsApart, removeSteps } from '../step-removal.ts';

// Whole steps

export const insertSteps: Applier<'insertSteps'> = ({ slideId, steps, afterStepId }, run) => {
  const label = 'insertSteps';
  const view = editedSlide(run, slideId, [label, 'slideId']);
  if (!Array.isArray(steps) || steps.length === 0) {
    throw new RangeError('insertSteps.steps must contain at least one step');
  }
  // Null and undefined name no step and go on to addSteps as they are; any other value must be a
  // step the slide shows.
  if (afterStepId !== undefined && afterStepId !== null) shownStep(view, afterStepId, [label, 'afterStepId']);
  const used = new Set(usedStepIds(view));
  // Every step is read and judged before the first is staged, so one that doesn't fit refuses them
  // all.
  const made = steps.map((input: unknown, index): PresentationStep => {
    const at = [label, 'steps', index];
    const { id: wanted, ...step } = canonicalPresentationStepInput(input, at);
    if (wanted !== undefined && used.has(wanted)) {
      throw coded(new TypeError(), { code: 'edit.id-taken', values: { at: locationText([...at, 'id']), id: wanted } });
    }
    const judged = judgedStep(view, step, at);
    // A minted id is built on the stored name of the first cue's object, or on "step" if there is
    // no cue.
    const object = judged.cues?.[0]?.cue.object;
    const id = wanted ?? mintId(object === undefined ? 'step' : view.storedName(object), used);
    // Added for wanted and minted ids alike, so that no later step of the same operation can get
    // this one.
    used.add(id);
    return { ...judged, id };
  });
  addSteps(view, made, afterStepId as string | null | undefined);
  // Has to follow addSteps, since the new neighbours decide whether an exit would start together
  // with its entrance. The animation is judged last, on the outcome of both.
  keepExitsApart(view);
  run.staged.judgeAnimation(view.slideId);
  return { ids: idEffects({ steps: { created: made.map(({ id }) => ({ slideId: view.slideId, id })) } }) };
};

export const deleteSteps: Applier<'deleteSteps'> = ({ slideId, stepIds }, run) => {
  const view = editedSlide(run, slideId, ['deleteSteps', 'slideId']);
  const ids = idsAt(stepIds, ['deleteSteps', 'stepIds']);
  // All ids are checked before any step is removed, so an unknown one leaves the slide as it was.
  for (const id of ids) shownStep(view, id, ['deleteSteps', 'stepIds']);
  removeSteps(view, ids);
  run.staged.judgeAnimation(view.slideId);
  return {};
};

export const reorderSteps: Applier<'reorderSteps'> = ({ slideId, order }, run) => {
  const view = editedSlide(run, slideId, ['reorderSteps', 'slideId']);
  const wanted = idsAt(order, ['reorderSteps', 'order']);
  const { staged, slide } = view;
  const shown = new Set(writtenAnimation(view).steps.map(({ id }) => id));
  if (wanted.length !== shown.size || wanted.some((id) => !shown.has(id))) {
    throw new RangeError('A reorder must name every entity exactly once');
  }
  // The stored steps can include some that the animation as read doesn't show. The caller can't
  // name those, so they are left out of the check above but must keep their places below.
  const held = staged.steps(slide);
  const next = wanted.values();
  // With a, x, b, c stored, x not shown and the order c, a, b wanted, the target is c, x, a, b:
  // each shown place takes the next wanted id.
  const target = held.map(([id]) => (shown.has(id) ? next.next().value! : id)); // others keep their places
  const keys = reorderKeys(
    held.map(([id, , place]) => ({ id, order: place })),
    target,
  );
  // The map holds just the steps that need another order key; an empty one means that the order is
  // already as wanted.
  if (keys.size === 0) throw new PresentationNoChangeError();
  staged.stage(held.flatMap(([id, step]): StagedWrite[] => (keys.has(id) ? [[step, ORDER, keys.get(id)]] : [])));
  keepExitsApart(view);
  staged.judgeAnimation(view.slideId);
  return {};
};

/**
 * Finds a step by id in the animation as read, and gives back that very object. updateStep relies
 * on this when it looks for the step again.
 */
function shownStep(view: SlideEditContext, id: unknown, at: KeyPath): PresentationStep {
  requireStableId(id, at);
  const step = writtenAnimation(view).steps.find((each) => each.id === id);
  if (!step) throw new RangeError(`Unknown step "${id}" ${view.place(at)}`);
  return step;
}

/** The step as the objects of the slide can play it. They must be there, and nobody may have locked them. */
function judgedStep(view: SlideEditContext, step: Omit<StepInput, 'id'>, at: KeyPath): Omit<PresentationStep, 'id'> {
  const { curves, cues = [], effects = [] } = step;
  // Every object that the step names, in curves, cues or effects, has to pass both checks before
  // the step is judged as a whole.
  for (const { target } of curves) view.refuseLocked(view.object(target.objectId, [...at, 'target', 'objectId']));
  for (const { cue } of cues) view.refuseLocked(view.object(cue.object, [...at, 'cue', 'object']));
  for (const { objectId } of effects) view.refuseLocked(view.object(objectId, [...at, 'effects', objectId]));
  // The check works on whole animations, so the step is wrapped in one under a passing id, which
  // is taken off again.
  const { id: _id, ...judged } = judgedAnimation(view, { steps: [{ ...step, id: 'pending-step' }] }).steps[0]!;
  return judged;
}

/**
 * Only the first issue is thrown. What comes back is the animation from the check, which callers
 * must use in place of what they passed in.
 */
function judgedAnimation(view: SlideEditContext, animation: PresentationAnimation): PresentationAnimation {
  const fitted = validatePresentationAnimation(animation, view.scene);
  const [issue] = fitted.issues;
  if (issue) throw coded(new TypeError(), issue.message);
  return fitted.animation;
}

// One step

export const updateStep: Applier<'updateStep'> = ({ type: _type, slideId, stepId, ...given }, run) => {
  const view = editedSlide(run, slideId, ['updateStep', 'slideId']);
  const step = shownStep(view, stepId, ['updateStep', 'stepId']);
  const update = stepUpdate(view, step, given);
  const before = writtenAnimation(view);
  const updated = applyStepUpdate(step, update, {
    objects: view.scene,
    ...(before.initial && { initial: before.initial }),
  });
  const keyed = new Set(updated.curves.map(({ target }) => presentationAnimationTargetKey(target)));
  // Looked up among the curves after the update, so a curve and its loop can come together. Taking
  // a loop away from a curve that isn't keyed is let through.
  const loose = update.loops?.find(({ target, loop }) => loop && !keyed.has(presentationAnimationTargetKey(target)));
  if (loose) {
    const name = animationCurveName(loose.target);
    throw new TypeError(`updateStep.loops names ${name}, a curve step "${step.id}" doesn't key`);
  }
  // The result is read once more as a step from a file would be, so that the parts also have to
  // fit each other. The step keeps its id.
  const read = { ...canonicalPresentationStepInput(updated, ['updateStep']), id: step.id };
  // Compared by identity, so writtenAnimation must give the same step objects here as it gave
  // shownStep. Otherwise nothing would be replaced and the update would pass for no change.
  const steps = before.steps.map((each) => (each === step ? read : each));
  const writes = animationWrites(view, before, { ...before, steps });
  if (writes.length === 0) throw new PresentationNoChangeError();
  // The clearing comes ahead of the writes, so a loop that this update sets on the same curve is
  // staged after it.
  run.staged.stage([...staleLoops(view, step, read), ...writes]);
  run.staged.judgeAnimation(view.slideId);
  return {};
};

/** A curve that begins anew doesn't take up the loop of one that was there before. */
function staleLoops(view: SlideEditContext, before: PresentationStep, after: PresentationStep): StagedWrite[] {
  const { staged, slide } = view;
  const entity = staged.steps(slide).find(([id]) => id === before.id)![1];
  const known = new Set(before.curves.map(({ target }) => presentationAnimationTargetKey(target)));
  return after.curves.flatMap(({ target }): StagedWrite[] => {
    const key = curveLoopKey(view.storedTarget(animationCurveName(target)));
    // A loop is stale if the step didn't key its curve before the update but a value is still
    // stored under the curve's loop key.
    const isStale = !known.has(presentationAnimationTargetKey(target)) && staged.get(entity, key) !== undefined;
    return isStale ? [[entity, key, undefined]] : [];
  });
}

/**
 * The fields of an update before they are read: the names are known, the values could be anything.
 */
type GivenUpdate = { readonly [Key in keyof StepUpdate]?: unknown };

function stepUpdate(view: SlideEditContext, step: PresentationStep, given: GivenUpdate): StepUpdate {
  const { keyframes, cues, effects, loops, ...fields } = given;
  // Shared by keyframes and cues, whose ids must differ from each other within one update. Effects
  // are keyed by object id and stay out of it.
  const seen = new Set<string>();
  // Reads one map of changes. Null under an id means removal and is kept as null, a missing map
  // gives an empty one, and anything else goes through `read`.
  const events = <Event>(
    value: unknown,
    list: 'keyframes' | 'cues' | 'effects',
    kind: string,
    read: (event: PlainRecord, id: string, at: KeyPath) => Event,
  ): Record<string, Event | null> => {
    if (value === undefined) return {};
    const isMap = isPlainRecord(value);
    const names = list === 'effects' ? 'object ids to effects' : `stable ids to ${list}`;
    if (!isMap) throw new TypeError(`updateStep.${list} must map ${names} or null`);
    return namedRecord(
      Object.entries(value).map(([id, event]): [string, Event | null] => {
        const at = ['updateStep', list, id];
        requireStableId(id, at);
        if (list !== 'effects' && seen.has(id)) throw new TypeError(`updateStep repeats event id "${id}"`);
        if (list !== 'effects') seen.add(id);
        if (event === null) return [id, null];
        if (!isPlainRecord(event)) throw new TypeError(`updateStep.${list}.${id} must be ${kind} or null`);
        return [id, read(event, id, at)];
      }),
    );
  };
  // Wraps a single event in an otherwise empty step, so that it passes the same reading, fitting
  // and lock checks as a step being inserted.
  const readPart = (part: PlainRecord, at: KeyPath) =>
    judgedStep(view, canonicalPresentationStepInput({ minDuration: 0, curves: [], ...part }, at), at);

  // The keyframe is read inside a curve made just for it, as its target belongs to the curve
  // there. The target is put back beside it afterwards, and the id is dropped because the map's
  // key carries it.
  const readKeyframes = events(keyframes, 'keyframes', 'a keyframe', ({ target, ...keyframe }, id, at) => {
    const [curve] = readPart({ curves: [{ target, keyframes: [{ ...keyframe, id }] }] }, at).curves;
    const { id: _id, ...read } = curve!.keyframes[0]!;
    return { ...read, target: curve!.target };
  });
  const readCues = events(cues, 'cues', 'a cue', (cue, id, at) => {
    const { time, cue: read } = readPart({ cues: [{ ...cue, id }] }, at).cues![0]!;
    return { time, cue: read };
  });
  const readEffects = events(effects, 'effects', 'an effect', (effect, id, at) => {
    const { objectId: _objectId, ...read } = readPart({ effects: [{ ...effect, objectId: id }] }, at).effects![0]!;
    return read;
  });
  // Must come after the three readers, since they fill `seen` with the ids of the events that
  // change.
  refuseLockedRemovals(view, step, seen, readEffects);
  // A keyframe takes the place of a cue with its id, and the other way round.
  const gone = (ids: PlainRecord) => Object.fromEntries(Object.keys(ids).map((id) => [id, null]));
  // A removal reaches both lists: keyframes of { k: null } also put k: null among the cues, so "k"
  // goes from whichever holds it. Effects and loops are left out when not given, which keeps that
  // apart from an empty change.
  return {
    ...(fields as StepUpdate), // read with the rest of the step
    keyframes: { ...gone(readCues), ...readKeyframes },
    cues: { ...gone(readKeyframes), ...readCues },
    ...(effects !== undefined && { effects: readEffects }),
    ...(loops !== undefined && { loops: loopChanges(view, loops) }),
  };
}

/** Whatever belongs to a locked object stays as it is. */
function refuseLockedRemovals(
  view: SlideEditContext,
  { curves, cues = [], effects = [] }: PresentationStep,
  events: ReadonlySet<string>,
  changedEffects: PlainRecord,
): void {
  // The reading above checks the objects that the new events name; this gathers those that hold
  // the events now. Moving keyframe "k" from a locked object to a free one is refused here.
  const ids = [
    ...curves
      .filter(({ keyframes }) => keyframes.some(({ id }) => events.has(id)))
      .map(({ target }) => target.objectId),
    ...cues.filter(({ id }) => events.has(id)).map(({ cue }) => cue.object),
    ...effects.map(({ objectId }) => objectId).filter((id) => Object.hasOwn(changedEffects, id)),
  ];
  // An object no longer on the slide can't be locked, so what it left behind in the step may be
  // removed.
  for (const id of new Set(ids)) if (view.hierarchy.get(id)) view.refuseLocked({ id });
}

function loopChanges(view: SlideEditContext, loops: unknown): NonNullable<StepUpdate['loops']> {
  // Each entry must have exactly the keys `loop` and `target`; sorting makes their order
  // irrelevant.
  const isList =
    Array.isArray(loops) &&
    loops.every((each) => isPlainRecord(each) && sameData(Object.keys(each).sort(), ['loop', 'target']));
  if (!isList) throw new TypeError('updateStep.loops must list curves and their loops');
  const seen = new Set<string>();
  return (loops as readonly PlainRecord[]).map(({ target: given, loop }, index) => {
    const target = canonicalPresentationAnimationTargetSyntax(given, ['updateStep', 'loops', index, 'target']);
    // Repeats are told by the whole target, so two curves of one object may both be listed.
    const key = presentationAnimationTargetKey(target);
    if (seen.has(key)) throw new TypeError(`updateStep.loops repeats the curve of ${target.objectId}`);
    seen.add(key);
    if (view.hierarchy.get(target.objectId)) view.refuseLocked({ id: target.objectId });
    return { target, loop: loop as NonNullable<StepUpdate['loops']>[number]['loop'] };
  });
}

// Before the first step

export const updateInitial: Applier<'updateInitial'> = ({ slideId, values }, run) => {
  const view = editedSlide(run, slideId, ['updateInitial', 'slideId']);
  if (!Array.isArray(values) || values.length === 0) {
    throw new TypeError('updateInitial.values must contain Start values');
  }
  const { staged, slide } = view;
  const seen = new Set<string>();
  // All values are turned into writes before any is staged, so one that is refused leaves the
  // others unwritten too.
  const writes = values.map((given: unknown, index): StagedWrite => {
    const at = ['updateInitial', 'values', index];
    const { target, value, clear } = initialInput(given, at);
    const key = presentationAnimationTargetKey(target);
    if (seen.has(key)) throw new TypeError('updateInitial repeats a target');
    seen.add(key);
    const name = animationCurveName(target);
    // A plain null removes the stored value. The object needn't exist any more, so leftovers can
    // be cleared, but one that does exist must not be locked.
    if (value === null && !clear) {
      if (view.hierarchy.get(target.objectId)) view.refuseLocked({ id: target.objectId });
      return [slide, initialValueKey(view.storedTarget(name)), undefined];
    }
    // From here on the value is to be stored, and that includes a null with `clear`. The object
    // must exist and be unlocked.
    view.refuseLocked(view.object(target.objectId, [...at, 'target', 'objectId']));
    const read = animationInitialValueFromFile(name, animationValueToSource(target, value), ['updateInitial'])!;
    // Judged without any steps, purely for whether the value fits its object.
    const [judged] = judgedAnimation(view, { initial: [read], steps: [] }).initial ?? [];
    // The slide's file has its own name for the object, so the id used in the view is exchanged
    // for it.
    const stored = { ...judged!.target, objectId: view.storedName(target.objectId) };
    return [slide, ...initialValueSource({ target: stored, value: judged!.value })];
  });
  // Values that are stored already drop out. Removing one that isn't there compares undefined with
  // undefined and so counts as no change.
  const changing = writes.filter(([entity, key, value]) => !sameData(staged.get(entity, key), value));
  if (changing.length === 0) throw new PresentationNoChangeError();
  staged.stage(changing);
  staged.judgeAnimation(view.slideId);
  return {};
};

/**
 * One start value after its shape is checked. `clear` tells a null that is to be stored from a
 * null that removes what is stored.
 */
interface InitialInput {
  readonly target: AnimationTarget;
  readonly value: Parameters<typeof animationValueToSource>[1];
  readonly clear: boolean;
}

function initialInput(given: unknown, at: KeyPath): InitialInput {
  if (!isPlainRecord(given)) throw new TypeError('updateInitial.values must contain objects');
  const { target, value, clear } = given;
  // { value: null } removes and { value: null, clear: true } stores null; `clear` beside any other
  // value, or as false, is refused.
  if (clear !== undefined && (clear !== true || value !== null)) {
    throw new TypeError('updateInitial.clear must be true, beside a null value');
  }
  // A missing value must not pass for null, which would remove what is stored.
  if (value === undefined) throw new TypeError(`${locationText(at)}.value is missing`);
  return {
    target: canonicalPresentationAnimationTargetSyntax(target, [...at, 'target']),
    value: value as InitialInput['value'],
    clear: clear === true,
  };
}
