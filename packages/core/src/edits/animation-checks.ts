/** Whether an edit leaves a slide's animation worse than it was. These functions answer with why, and never throw. */
import { keyframesAtSameTime } from '../animation/checks/curve-clashes.ts';
import { validatePresentationAnimation, type WordedRecord } from '../animation/checks/fit-to-objects.ts';
import { entranceInitialValues } from '../animation/effects/expansion.ts';
import type { AnimationCurve, AnimationTarget, AnimationValue, PresentationStep } from '../animation/records.ts';
import { animationCurveName, presentationAnimationTargetKey } from '../animation/targets.ts';
import { firstPassages } from '../animation/effects/later-entrances.ts';
import type { ValueContext } from '../animation/values/object-values.ts';
import { dataKey } from '../base/data/plain-data.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { descriptorDefault } from '../objects/catalogue/defaults.ts';
import { TEXT_LENGTH_RANGES } from '../objects/catalogue/key-families.ts';
import { objectScaledNumbers } from '../objects/catalogue/property-formats.ts';
import { ObjectHierarchy } from '../objects/hierarchy.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import type { SlideAnimation } from './animation-values.ts';

/** A slide as its author animates it, before or after an edit. */
export interface AnimatedSlide extends SlideAnimation {
  readonly objects: readonly WordedRecord[];
}

export function animationEditRefusal(
  before: AnimatedSlide,
  after: AnimatedSlide,
  context: ValueContext = {},
): AuthorMessage | undefined {
  return (
    keyframeClash(before.steps, after.steps) ??
    keyedUnderEffect(before.steps, after.steps) ??
    newProblem(before, after) ??
    keyedBeforeEntrance(before, after, context)
  );
}

/** A curve that would never play, since an effect moves its object in that step already. */
function keyedUnderEffect(
  before: readonly PresentationStep[],
  after: readonly PresentationStep[],
): AuthorMessage | undefined {
  const old = new Map(before.map((step) => [step.id, step]));
  for (const step of after) {
    const was = old.get(step.id);
    if (!was?.effects || was === step) continue;
    const played = new Set(was.effects.map(({ objectId }) => objectId));
    const stillPlayed = new Set(step.effects?.flatMap(({ objectId }) => (played.has(objectId) ? [objectId] : [])));
    const known = new Set(was.curves.map(({ target }) => presentationAnimationTargetKey(target)));
    const added = step.curves.find(
      ({ target }) => stillPlayed.has(target.objectId) && !known.has(presentationAnimationTargetKey(target)),
    );
    if (!added) continue;
    const { target } = added;
    const values = { curve: animationCurveName(target), step: step.id, id: target.objectId };
    return { code: 'animation.effect-keys', values };
  }
  return undefined;
}

/** Two keyframes of a curve that an edit has brought to one time. */
function keyframeClash(
  before: readonly PresentationStep[],
  after: readonly PresentationStep[],
): AuthorMessage | undefined {
  const old = new Map<string, AnimationCurve>();
  const keyOf = (stepId: string, { target }: AnimationCurve) => `${stepId} ${presentationAnimationTargetKey(target)}`;
  for (const { id, curves } of before) {
    for (const curve of curves) if (!old.has(keyOf(id, curve))) old.set(keyOf(id, curve), curve);
  }
  for (const step of after) {
    for (const curve of step.curves) {
      const was = old.get(keyOf(step.id, curve));
      if (was === curve) continue;
      const [now, then] = [countsByTime(curve), was ? countsByTime(was) : new Map<number, number>()];
      if (clashes(step, curve) <= (was ? clashes(step, was) : 0)) continue;
      const met = Array.from(now).find(([time, count]) => count > 1 && count > (then.get(time) ?? 0));
      if (met)
        return { code: 'edit.keyframe-clash', values: { curve: animationCurveName(curve.target), time: met[0] } };
    }
  }
  return undefined;
}

function clashes(step: PresentationStep, curve: AnimationCurve): number {
  return keyframesAtSameTime([{ ...step, curves: [curve] }]).length;
}

function countsByTime({ keyframes }: AnimationCurve): Map<number, number> {
  const counts = new Map<number, number>();
  for (const { time } of keyframes) counts.set(time, (counts.get(time) ?? 0) + 1);
  return counts;
}

function newProblem(before: AnimatedSlide, after: AnimatedSlide): AuthorMessage | undefined {
  const problems = ({ objects, ...animation }: AnimatedSlide) =>
    validatePresentationAnimation(animation, objects).issues.map(({ message }) => message);
  const found = problems(after);
  if (found.length === 0) return undefined;
  const known = new Set(problems(before).map(dataKey));
  return found.find((message) => !known.has(dataKey(message)));
}

/**
 * An effect decides how its object looks before it comes in. Nothing else may have decided that earlier, but for an
 * object that comes back: it had its own looks until it left. That stays so when the effect that brought it in or took
 * it out at first is replaced by keyframes.
 */
function keyedBeforeEntrance(
  before: AnimatedSlide,
  after: AnimatedSlide,
  context: ValueContext,
): AuthorMessage | undefined {
  if (!after.steps.some(({ effects = [] }) => effects.some(({ kind }) => kind === 'enter'))) return undefined;
  const { keyedOff } = entranceInitialValues(after, context);
  if (keyedOff.size === 0) return undefined;
  const known = entranceInitialValues(before, context).keyedOff;
  const [first, firstBefore] = [firstPassages(after.steps), firstPassages(before.steps)];
  const places = new Map(after.steps.map(({ id }, place) => [id, place]));
  const comesBack = (id: string, step: string) => (places.get(firstBefore.get(id)!) ?? Infinity) < places.get(step)!;
  for (const [step, targets] of keyedOff) {
    const added = [...targets].filter((key) => !known.get(step)?.has(key)).map((key) => key.slice(0, key.indexOf('.')));
    const id = added.find((each) => first.get(each) === step && !comesBack(each, step));
    if (id !== undefined) return { code: 'animation.keyed-before-entrance', values: { step, id } };
  }
  return undefined;
}

// Groups that are scaled with what is in them

/**
 * Asks for a group whether its lengths can be scaled. They can't while a member takes lengths from the theme in its
 * animation: those would not grow.
 */
export function groupScaleAnimatedRefusal(
  objects: readonly ObjectRecord[],
  animation: SlideAnimation,
): (groupId: string) => AuthorMessage | undefined {
  let marks: ReadonlyMap<string, string> | undefined;
  return (group) => {
    marks ??= themedMembers(objects, animation);
    const id = marks.get(group);
    return id === undefined ? undefined : { code: 'edit.group-scale-animated', values: { id, group } };
  };
}

/** The first such member of each group, by the id of the group. */
function themedMembers(objects: readonly ObjectRecord[], { initial = [], steps }: SlideAnimation): Map<string, string> {
  const hierarchy = new ObjectHierarchy(objects);
  const marks = new Map<string, string>();
  const mark = ({ objectId, parameter }: AnimationTarget, value: AnimationValue): void => {
    const object = marks.has(objectId) ? undefined : hierarchy.get(objectId);
    if (!object || !takesThemedLength(object, parameter, value)) return;
    for (const { id } of [object, ...hierarchy.ancestorChain(objectId)]) if (!marks.has(id)) marks.set(id, objectId);
  };
  for (const { target, value } of initial) mark(target, value);
  for (const { curves } of steps) {
    for (const { target, keyframes } of curves) for (const { value } of keyframes) mark(target, value);
  }
  return marks;
}

function takesThemedLength(object: ObjectRecord, parameter: string, value: AnimationValue): boolean {
  if (parameter === 'textStyle') return true;
  if (value !== null) return false;
  const head = parameter.split('.', 1)[0]!;
  const number = objectScaledNumbers(object.type).find(({ property }) => property === head);
  if (!number || number.domain.meterExponent !== undefined) return false;
  return Object.hasOwn(TEXT_LENGTH_RANGES, head) || Boolean(descriptorDefault(object.type, number.property));
}
