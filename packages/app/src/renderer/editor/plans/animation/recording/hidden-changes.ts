/**
 * Changes of an object's own record that nobody would see: something that plays gives the object another value there.
 * Its author hears what, and where to change it.
 */
import { type LoneObject, loneObject, loneObjectValues } from '@velmora/core/animation/edits/lone-object';
import type { AnimationMoment, StepEffect } from '@velmora/core/animation/records';
import type { SamplingContext } from '@velmora/core/animation/sampling/sample-slide';
import { joinedPointParameter } from '@velmora/core/animation/targets';
import { effectiveValue } from '@velmora/core/animation/values/object-values';
import { sameData } from '@velmora/core/base/data/plain-data';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { parameterLabel } from '@velmora/core/interface/naming/parameter-labels';
import { text } from '@velmora/core/interface/text/current-text';
import { presentationAnimationParameters } from '@velmora/core/objects/catalogue/animation-parameters';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { effectName, stepName } from '../names.ts';
import { isSameNumber } from './context.ts';

export interface OwnChange {
  readonly before: SlideObject;
  readonly after: SlideObject;
  /** The group that was changed, when the object is in it. */
  readonly group?: SlideObject;
  /** What was asked for, where other things follow from it that needn't show. */
  readonly properties?: readonly string[];
}

/**
 * Nothing when the change shows at the moment.
 *
 * @param slide before the change
 * @param isLater the moment comes after the one that its author looks at, on the same click
 */
export function hiddenChangeRefusal(
  slide: ResolvedSlide,
  change: OwnChange,
  moment: AnimationMoment,
  context: SamplingContext,
  isLater = false,
): string | undefined {
  const { before, after, properties } = change;
  const changed = changedAlone(slide, change, context);
  if (!changed) return undefined;
  const seen = loneObjectValues(changed, moment, context);
  for (const parameter of presentationAnimationParameters(after)) {
    if (properties?.includes(parameter.split('.', 1)[0]!) === false) continue;
    const [was, is] = [before, after].map((object) => effectiveValue(object, parameter, context));
    if (is === undefined || sameValue(was, is) || sameValue(seen(parameter), is)) continue;
    const refusal = overrideRefusal(slide, change, parameter, moment, context, isLater);
    if (refusal !== undefined) return refusal;
  }
  return undefined;
}

/** Names what gives the parameter its value at the moment, if anything does. */
export function overrideRefusal(
  slide: ResolvedSlide,
  change: OwnChange,
  parameter: string,
  moment: AnimationMoment,
  context: SamplingContext,
  isLater = false,
): string | undefined {
  const changed = changedAlone(slide, change, context);
  const culprit = changed && overridingAnimation(changed, parameter, moment, context);
  const isMeant = culprit && (!isLater || culprit.stepId !== undefined);
  return isMeant ? refusalOf(slide, change, parameter, culprit, isLater) : undefined;
}

/** Nothing for an object that nothing animates. */
function changedAlone(
  slide: ResolvedSlide,
  { after }: OwnChange,
  { actions }: SamplingContext,
): LoneObject | undefined {
  const lone = loneObject(slide, after.id, actions);
  const { initial = [], steps = [] } = lone?.animation ?? {};
  const isAnimated =
    initial.length > 0 || steps.some(({ curves, effects = [] }) => curves.length > 0 || effects.length > 0);
  if (!lone || !isAnimated) return undefined;
  const { parent: _parent, ...alone } = after as SlideObject & { readonly parent?: string };
  return { ...lone, object: alone as SlideObject };
}

function sameValue(a: unknown, b: unknown): boolean {
  return typeof a === 'number' && typeof b === 'number' ? isSameNumber(a, b) : sameData(a, b);
}

interface Culprit {
  /** Absent: a value before the first step. */
  readonly stepId?: string;
  readonly effect?: StepEffect;
}

/** What gives the parameter its value at the moment: the latest thing without which it would have another one. */
function overridingAnimation(
  lone: LoneObject,
  parameter: string,
  moment: AnimationMoment,
  context: SamplingContext,
): Culprit | undefined {
  const { steps, initial = [] } = lone.animation;
  const valueOf = (animation: LoneObject['animation']) =>
    loneObjectValues({ ...lone, animation }, moment, context)(parameter);
  const held = valueOf(lone.animation);
  const isOther = (target: { readonly parameter: string }) =>
    target.parameter !== parameter && target.parameter !== joinedPointParameter(parameter);

  const place = steps.findIndex(({ id }) => id === moment.stepId);
  const next = steps.findIndex(({ start }, index) => index > place && start === undefined);
  const played = place < 0 ? 0 : next < 0 ? steps.length : next;
  for (let index = played - 1; index >= 0; index -= 1) {
    const { effects, ...step } = steps[index]!;
    const [effect] = effects ?? [];
    const curves = step.curves.filter(({ target }) => isOther(target));
    const without = (changed: typeof step) => !sameValue(valueOf({ initial, steps: steps.with(index, changed) }), held);
    if (curves.length < step.curves.length && without({ ...step, ...(effects && { effects }), curves })) {
      return { stepId: step.id };
    }
    if (effect && without(step)) return { stepId: step.id, effect };
  }
  const isInitial = initial.some(({ target }) => !isOther(target));
  return isInitial ? {} : undefined;
}

function refusalOf(
  slide: ResolvedSlide,
  { before, group }: OwnChange,
  parameter: string,
  { stepId, effect }: Culprit,
  isLater: boolean,
): string {
  const { refusals } = text.animation;
  const property = parameterLabel(parameter, before.type, before) ?? parameter;
  const name = objectDisplayName(before);
  const step = stepId === undefined ? null : stepName(slide.steps, stepId);
  const locked = group ? lockedBetween(slide, before, group) : null;
  if (step !== null && effect) {
    const said = isLater ? refusals.effectLater : refusals.effectBefore;
    return said(property, name, step, effectName(effect, before), locked);
  }
  if (isLater && step !== null) {
    return group ? refusals.memberKeyedLater(property, name, step, locked) : refusals.keyedLater(property, step);
  }
  return group ? refusals.memberKeyedBefore(property, name, step, locked) : refusals.keyedBefore(property, step);
}

/** The outermost locked object from the member up to the group, which must be unlocked before anything else. */
function lockedBetween(slide: ResolvedSlide, member: SlideObject, group: SlideObject): string | null {
  const hierarchy = slideHierarchy(slide);
  const around = hierarchy.ancestors(member.id);
  const place = around.findIndex(({ id }) => id === group.id);
  const line = [member, ...around.slice(0, place < 0 ? undefined : place)];
  const locked = line.findLast((object) => 'locked' in object && object.locked === true);
  return locked ? objectDisplayName(locked) : null;
}
