/**
 * Effects become curves before a slide plays, and what can't play with them is held back.
 *
 * So the steps of a slide that plays aren't the author's: they hold generated curves, and the slide has initial values
 * that keep objects out of sight until they enter. Whoever edits or writes a slide asks `authoredAnimation`.
 */
import type {
  AnimationCurve,
  AnimationIssue,
  AnimationTarget,
  AnimationValue,
  AuthoredSlide,
  HeldAnimation,
  HeldStep,
  InitialValue,
  PlayableSlide,
  PresentationStep,
  StepEffect,
} from '../records.ts';
import { presentationStepJoinsClick } from '../steps/clicks.ts';
import {
  presentationAnimationTargetKey,
  presentationEffectOrder,
  presentationPointComponents,
  presentationTargetOrder,
} from '../targets.ts';
import type { ValueContext } from '../values/object-values.ts';
import { effectCurves, effectKeyframes, type EffectCurve } from './presets.ts';
import { KeyedTargets, SampledValues, type ExitRest, type ExitRests, type MomentValues } from './sampled-values.ts';
import { byId, hasEffects, type PlayingContext, playingSteps } from './playing-steps.ts';

/** The slide as its steps leave it, with their effects played. */
export interface StepSampler {
  /** At the start of a step. */
  sample(stepId: string): MomentValues | undefined;
  /** So many seconds into a step that joins its click; after `Infinity` all that its click did before it is over. */
  inClick(stepId: string, seconds: number): MomentValues | undefined;
}

export interface EffectContext extends PlayingContext {
  /** Gets the slide whose steps are being expanded: those before the step that is asked about have their curves. */
  readonly stepSampler: (slide: AuthoredSlide) => StepSampler;
}

// The slide that plays

export function playableAnimation(
  slide: AuthoredSlide,
  context: EffectContext,
): Omit<PlayableSlide, 'objects'> & { readonly issues: readonly AnimationIssue[] } {
  const { steps, held, issues } = playingSteps(slide, context);
  const expanded = expandStepEffects({ ...slide, steps }, context);
  const { initial, derivedInitial } = expanded;
  const heldAnimation: HeldAnimation = {
    steps: held,
    ...(derivedInitial && { initial: slide.initial ?? [] }),
  };
  return {
    ...(initial && { initial }),
    steps: expanded.steps,
    ...((derivedInitial || held.length > 0) && { heldAnimation }),
    issues,
  };
}

// What keeps objects out of sight until they enter

export interface EntranceValues {
  readonly initial: readonly InitialValue[];
  /** By the id of the step, the keys of the targets whose first values its entrances decide. */
  readonly opens: ReadonlyMap<string, ReadonlySet<string>>;
  /** The same for targets that the author has decided before the step. */
  readonly keyedOff: ReadonlyMap<string, ReadonlySet<string>>;
  readonly byStep: ReadonlyMap<string, readonly InitialValue[]>;
}

export function entranceInitialValues(slide: AuthoredSlide, context: ValueContext): EntranceValues {
  const { steps, initial = [] } = slide;
  const objects = byId(slide.objects);
  const authored = new SampledValues(slide, context);
  const decided = new KeyedTargets(slide, 0); // with what entrances add
  const given = new KeyedTargets(slide, 0);
  const all = [...initial];
  const opens = new Map<string, Set<string>>();
  const keyedOff = new Map<string, Set<string>>();
  const byStep = new Map<string, readonly InitialValue[]>();

  for (const step of steps) {
    const curves = (step.effects ?? []).flatMap((effect) => {
      const object = objects.get(effect.objectId);
      return object ? effectCurves(authored, object, effect).map((curve) => ({ curve, kind: effect.kind })) : [];
    });
    const own: InitialValue[] = [];
    for (const { curve, kind } of curves) {
      const { target, from } = curve;
      if (kind !== 'enter') continue;
      if (decided.opens(target)) {
        own.push({ target, value: from });
        noteTarget(opens, step.id, target);
      } else if (!given.opens(target)) {
        noteTarget(keyedOff, step.id, target);
      }
    }
    for (const { target } of [...own, ...curves.map(({ curve }) => curve)]) decided.addTarget(target);
    decided.addStep(step);
    given.addStep(step);
    if (own.length === 0) continue;
    all.push(...own);
    byStep.set(step.id, own.sort(presentationTargetOrder));
  }
  return { initial: all.sort(presentationTargetOrder), opens, keyedOff, byStep };
}

function noteTarget(targets: Map<string, Set<string>>, stepId: string, target: AnimationTarget): void {
  if (!targets.has(stepId)) targets.set(stepId, new Set());
  targets.get(stepId)!.add(presentationAnimationTargetKey(target));
}

// Effects as curves

export interface ExpansionObserver {
  readonly onCurve?: (step: PresentationStep, effect: StepEffect, curve: EffectCurve) => void;
  /** Before each step, and once more after the last. */
  readonly onStep?: (index: number, exits: ReadonlyMap<string, ExitRests>) => void;
}

export interface ExpandedSteps {
  readonly initial?: readonly InitialValue[];
  readonly steps: readonly PresentationStep[];
  readonly derivedInitial: boolean;
}

function expandStepEffects(
  slide: AuthoredSlide,
  context: EffectContext,
  { onCurve, onStep }: ExpansionObserver = {},
): ExpandedSteps {
  const { steps, initial: authoredInitial = [] } = slide;
  if (!hasEffects(steps)) {
    return { ...(authoredInitial.length > 0 && { initial: authoredInitial }), steps, derivedInitial: false };
  }
  const { initial, opens } = entranceInitialValues(slide, context);
  const expanded = [...steps];
  const sampler = context.stepSampler({ ...slide, initial, steps: expanded });
  const authored = new SampledValues(slide, context);
  const objects = byId(slide.objects);
  const exits = new Map<string, Map<string, ExitRest>>();
  const moved = new Set<string>();

  for (const [index, step] of steps.entries()) {
    onStep?.(index, exits);
    for (const { target } of step.curves) {
      forgetRest(exits, target);
      moved.add(presentationAnimationTargetKey(target));
    }
    if (!step.effects?.length) continue;

    const opened = opens.get(step.id);
    const isOpened = (target: AnimationTarget) => opened?.has(presentationAnimationTargetKey(target)) ?? false;
    const joins = presentationStepJoinsClick(steps, index);
    const valuesAt = valuesByDelay(
      (delay) =>
        new SampledValues(slide, context, () => (joins ? sampler.inClick(step.id, delay) : sampler.sample(step.id)), {
          stated: (target) => (isOpened(target) ? authored.authored(target) : undefined),
          exits,
          moved,
          settled: joins ? () => sampler.inClick(step.id, Infinity) : undefined,
        }),
    );
    let count = 0;
    const nextId = () => `effect:${(count += 1)}`;
    const added = step.effects.flatMap((effect) => {
      const object = objects.get(effect.objectId);
      if (!object) return [];
      const { delay: start = 0, duration, kind, objectId } = effect;
      const values = valuesAt(start);
      const entering = kind === 'enter';
      const made = effectCurves(values, object, effect);
      const curves = made.map((curve): AnimationCurve => {
        onCurve?.(step, effect, curve);
        const { target } = curve;
        const placement = { start, duration, entering, opens: isOpened(target) };
        return { target, keyframes: effectKeyframes(curve, placement, values, nextId), effect: objectId };
      });
      if (entering) exits.delete(objectId);
      if (kind === 'exit') noteRests(exits, objectId, made, values, index);
      return curves;
    });
    expanded[index] = { ...step, curves: [...step.curves, ...added].sort(presentationTargetOrder) };
  }
  onStep?.(steps.length, exits);
  return { initial, steps: expanded, derivedInitial: initial.length > authoredInitial.length };
}

function valuesByDelay(make: (delay: number) => SampledValues): (delay: number) => SampledValues {
  const made = new Map<number, SampledValues>();
  return (delay) => {
    const values = made.get(delay) ?? make(delay);
    made.set(delay, values);
    return values;
  };
}

function forgetRest(exits: Map<string, Map<string, ExitRest>>, { objectId, parameter }: AnimationTarget): void {
  const rests = exits.get(objectId);
  if (!rests) return;
  for (const each of [parameter, ...presentationPointComponents(parameter).map((component) => component.parameter)]) {
    rests.delete(presentationAnimationTargetKey({ objectId, parameter: each }));
  }
  if (rests.size === 0) exits.delete(objectId);
}

/** Where an object stood that leaves, so that it can come back. */
function noteRests(
  exits: Map<string, Map<string, ExitRest>>,
  objectId: string,
  curves: readonly EffectCurve[],
  values: SampledValues,
  at: number,
): void {
  const rests = exits.get(objectId) ?? new Map<string, ExitRest>();
  exits.set(objectId, rests);
  for (const { target, from, fixed } of curves) {
    const key = presentationAnimationTargetKey(target);
    if (rests.has(key)) continue;
    const isFixed = fixed === 'from' || fixed === 'both';
    const value = isFixed || typeof from !== 'number' ? values.standing(target) : values.standingNumber(target, from);
    rests.set(key, { target, value: value ?? from, at });
  }
}

// Where the values of effects come from

export interface EffectRest {
  readonly value: AnimationValue;
  readonly source: ValueSource;
  readonly endSource: ValueSource;
}

export type ValueSource = 'effect' | 'standing' | 'object';

export interface EffectRestTable {
  /** By the id of the step and the key of the target. */
  readonly rests: ReadonlyMap<string, ReadonlyMap<string, EffectRest>>;
  /** As each step begins, and after the last. */
  readonly exits: readonly ReadonlyMap<string, ExitRests>[];
}

export function effectRests(slide: PlayableSlide, context: EffectContext): EffectRestTable {
  const rests = new Map<string, Map<string, EffectRest>>();
  const exits: ReadonlyMap<string, ExitRests>[] = [];
  if (!hasEffects(slide.steps) && !slide.heldAnimation) return { rests, exits };
  const authored = { ...slide, ...authoredAnimation(slide) };
  const { steps } = playingSteps(authored, context);
  expandStepEffects({ ...authored, steps }, context, {
    onCurve: ({ id }, { kind }, curve) => {
      const end = kind === 'enter' ? 'to' : 'from';
      const ofStep = rests.get(id) ?? new Map<string, EffectRest>();
      rests.set(id, ofStep);
      ofStep.set(presentationAnimationTargetKey(curve.target), {
        value: curve[end],
        source: sourceOfEnd(curve, end),
        endSource: sourceOfEnd(curve, 'to'),
      });
    },
    onStep: (_, now) => exits.push(new Map([...now].map(([id, each]) => [id, new Map(each)]))),
  });
  return { rests, exits };
}

function sourceOfEnd({ fixed, ends }: EffectCurve, end: 'from' | 'to'): ValueSource {
  if (fixed === 'both' || fixed === end) return 'effect';
  if (end === 'from') return 'standing';
  return ends === 'authored' ? 'object' : (ends ?? 'effect');
}

// What the author wrote

/** The author's own steps and initial values of a slide that plays. */
export function authoredAnimation(slide: PlayableSlide): {
  readonly initial: readonly InitialValue[];
  readonly steps: readonly PresentationStep[];
} {
  const { heldAnimation, initial = [], steps } = slide;
  const held = new Map(heldAnimation?.steps.map((each) => [each.stepId, each]));
  return {
    initial: heldAnimation?.initial ?? initial,
    steps: steps.map((step) => withHeld(step, held.get(step.id))),
  };
}

function withHeld(step: PresentationStep, held: HeldStep | undefined): PresentationStep {
  const own = step.curves.filter(({ effect }) => effect === undefined);
  if (!held) return own.length === step.curves.length ? step : { ...step, curves: own };
  const { curves = [], effects = [], loopStart } = held;
  const allEffects = [...(step.effects ?? []), ...effects].sort(presentationEffectOrder);
  return {
    ...step,
    curves: [...own, ...curves].sort(presentationTargetOrder),
    ...(allEffects.length > 0 && { effects: allEffects }),
    ...(loopStart !== undefined && { loopStart }),
  };
}
