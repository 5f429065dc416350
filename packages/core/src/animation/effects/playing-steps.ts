/**
 * What of a slide's steps can play. The rest is held back: effects that their objects can't play, curves that clash with
 * effects, and loops that can't start.
 */
import { authorReason } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type {
  ActionLengths,
  AnimationCurve,
  AnimationIssue,
  AuthoredSlide,
  HeldStep,
  PresentationStep,
  StepEffect,
} from '../records.ts';
import { NO_ACTIONS } from '../steps/action-lengths.ts';
import { presentationLoopStartIssues, presentationStepPlayedOver } from '../steps/loop-starts.ts';
import { presentationShadowedComponents } from '../steps/point-curves.ts';
import { stepSurroundings } from '../steps/step-reach.ts';
import { canonicalPresentationAnimationTarget } from '../target-values.ts';
import { animationCurveName, stepCurvePlace, stepPlace } from '../targets.ts';
import type { ValueContext } from '../values/object-values.ts';
import { effectCurves } from './presets.ts';
import { SampledValues } from './sampled-values.ts';

export interface PlayingContext extends ValueContext {
  /**
   * When absent, `stepsPlayedOver` falls back to `NO_ACTIONS`.
   */
  readonly actions?: ActionLengths | undefined;
}

/**
 * Runs in two passes whose order matters: effects are admitted first, then loops and shadowed axes
 * are judged on the steps that come out of that. A curve dropped for clashing with an effect
 * therefore no longer counts in the second pass.
 */
export function playingSteps(slide: AuthoredSlide, context: PlayingContext) {
  const admitted = admitStepEffects(slide, context);
  const over = stepsPlayedOver({ ...slide, steps: admitted.steps }, context.actions);
  // A held record carries `loopStart` only when the step lost its loop, so this picks those steps
  // out from the ones that lost just curves.
  const lost = new Set(over.held.flatMap(({ stepId, loopStart }) => (loopStart === undefined ? [] : [stepId])));
  // The issues are worked out from the admitted steps, which still have their `loopStart`; in
  // `over.steps` it is gone. Steps that lose only curves in the second pass get no issue here.
  const loopIssues = presentationLoopStartIssues(
    admitted.steps.filter(({ id }) => lost.has(id)),
    stepSurroundings(slide.objects, slide.initial, context.actions),
  );
  return {
    steps: over.steps,
    held: mergeHeldSteps(slide.steps, [...admitted.held, ...over.held]),
    issues: [...admitted.issues, ...loopIssues],
  };
}

/** The steps with the effects that can play, and without curves on the objects of these. */
function admitStepEffects(
  slide: AuthoredSlide,
  context: ValueContext,
): { readonly steps: readonly PresentationStep[]; readonly issues: AnimationIssue[]; readonly held: HeldStep[] } {
  const { steps } = slide;
  if (!hasEffects(steps)) return { steps, issues: [], held: [] };
  const objects = byId(slide.objects);
  // Made without a sample, so every value is that of the slide's Start. That is enough here,
  // because `effectProblem` looks only at the targets of the curves and not at their values.
  const authored = new SampledValues(slide, context);
  const issues: AnimationIssue[] = [];
  const held: HeldStep[] = [];

  // Each step gives exactly one step, even when all its effects are refused, so indexes and ids
  // still line up with the authored list.
  const admitted = steps.map((step) => {
    const { id: stepId, curves, effects = [] } = step;
    if (effects.length === 0) return step;
    // Keyed by the effect record itself and not by object, since one object can have a refused
    // effect beside one that plays.
    const problems = new Map(
      effects.map((effect) => {
        const object = objects.get(effect.objectId);
        return [effect, object && effectProblem(authored, object, step, effect)] as const;
      }),
    );
    const refused = effects.filter((effect) => problems.get(effect));
    // An effect whose object isn't on the slide is in neither list: it leaves the step without an
    // issue or a held record.
    const playing = effects.filter((effect) => objects.has(effect.objectId) && !problems.get(effect));
    const playingObjects = new Set(playing.map(({ objectId }) => objectId));
    // The clash is by object and not by parameter: an object that fades in loses its position
    // curves in this step too. Refused effects don't count, so an object with only those keeps its
    // curves.
    const clashing = curves.filter(({ target }) => playingObjects.has(target.objectId));

    for (const effect of refused) {
      const { objectId } = effect;
      const at = stepPlace(stepId, 'effects', objectId);
      issues.push({ code: 'ignored-animation', stepId, objectId, at, message: problems.get(effect)! });
    }
    for (const curve of clashing) issues.push(clashIssue(stepId, curve));
    if (refused.length + clashing.length > 0) {
      held.push({
        stepId,
        ...(clashing.length > 0 && { curves: clashing }),
        ...(refused.length > 0 && { effects: refused }),
      });
    }
    // An untouched step stays the same record, so whatever compares or caches by identity still
    // recognises it.
    if (playing.length === effects.length && clashing.length === 0) return step;
    // `effects` is taken out first so that a step with none left has no such key, instead of
    // keeping the authored list.
    const { effects: _effects, ...rest } = step;
    return {
      ...rest,
      curves: curves.filter((curve) => !clashing.includes(curve)),
      ...(playing.length > 0 && { effects: playing }),
    };
  });
  return { steps: admitted, issues, held };
}

function clashIssue(stepId: string, curve: AnimationCurve): AnimationIssue {
  const { objectId } = curve.target;
  const name = animationCurveName(curve.target);
  const message: AuthorMessage = {
    code: 'animation.effect-keys',
    values: { curve: name, step: stepId, id: objectId },
  };
  return { code: 'clashing-curves', stepId, objectId, at: stepCurvePlace(stepId, name), message, curve };
}

/** Why the object can't play the effect; nothing when it can. */
export function effectProblem(
  values: SampledValues,
  object: ObjectRecord,
  step: Pick<PresentationStep, 'id'>,
  effect: Pick<StepEffect, 'kind' | 'effect'>,
): AuthorMessage | undefined {
  // Only the first target that fails gives the reason.
  const curves = effectCurves(values, object, effect);
  for (const { target } of curves) {
    try {
      canonicalPresentationAnimationTarget(target, object);
    } catch (error) {
      return authorReason(error);
    }
  }
  const isMask = 'useAsMask' in object && object.useAsMask === true;
  // On a mask, `fade` moves only `opacity` and is refused, while the `blur` entrance also switches
  // `visible` and can play. `every` holds for an empty list, so an effect without curves is
  // refused on a mask as well.
  const isUnseen = isMask && curves.every(({ target }) => BESIDE_OUTLINES.has(target.parameter));
  return isUnseen ? { code: 'animation.effect-unseen', values: { step: step.id, id: object.id } } : undefined;
}

/** What a mask shows nothing of, since only its outline counts. */
const BESIDE_OUTLINES: ReadonlySet<string> = new Set(['opacity', 'blur', 'wipe.progress']);

/** The steps without loops that can't start and without axes that their points move already. */
function stepsPlayedOver(
  slide: AuthoredSlide,
  actions: ActionLengths = NO_ACTIONS,
): { readonly steps: readonly PresentationStep[]; readonly held: HeldStep[] } {
  const { steps } = slide;
  const mayChange = (step: PresentationStep) =>
    step.loopStart !== undefined || presentationShadowedComponents(step).length > 0;
  // Spares working out the surroundings when no step has a loop or a shadowed axis.
  if (!steps.some(mayChange)) return { steps, held: [] };

  const surroundings = stepSurroundings(slide.objects, slide.initial, actions);
  const held: HeldStep[] = [];
  const played = steps.map((step) => {
    const over = presentationStepPlayedOver(step, surroundings);
    // The same record coming back means that nothing was taken from the step.
    if (over === step) return step;
    const { id: stepId, loopStart, curves } = step;
    // Compared by identity, so a curve counts as lost unless that very record is still in the
    // step.
    const lost = curves.filter((curve) => !over.curves.includes(curve));
    held.push({
      stepId,
      ...(loopStart !== undefined && over.loopStart === undefined && { loopStart }),
      ...(lost.length > 0 && { curves: lost }),
    });
    return over;
  });
  return { steps: held.length > 0 ? played : steps, held };
}

/** One record for each step, in the order of the steps. */
function mergeHeldSteps(steps: readonly PresentationStep[], held: readonly HeldStep[]): readonly HeldStep[] {
  // A single record has nothing to merge with and no order to restore.
  if (held.length < 2) return held;
  const merged = new Map<string, HeldStep>();
  // A step can be held by both passes. If the first holds one effect and one curve, and the second
  // a `loopStart` and another curve, the merged record has the effect, the loop and both curves.
  // The lists are joined by hand because spreading alone would let the later `curves` replace the
  // earlier.
  for (const each of held) {
    const before = merged.get(each.stepId);
    const curves = [...(before?.curves ?? []), ...(each.curves ?? [])];
    const effects = [...(before?.effects ?? []), ...(each.effects ?? [])];
    merged.set(each.stepId, {
      ...before,
      ...each,
      ...(curves.length > 0 && { curves }),
      ...(effects.length > 0 && { effects }),
    });
  }
  // Steps without a record add nothing, as `flatMap` flattens the empty list away.
  return steps.flatMap(({ id }) => merged.get(id) ?? []);
}

export function hasEffects(steps: readonly PresentationStep[]): boolean {
  return steps.some(({ effects = [] }) => effects.length > 0);
}

/**
 * If two objects share an id, the later one wins.
 */
export function byId(objects: readonly ObjectRecord[]): ReadonlyMap<string, ObjectRecord> {
  return new Map(objects.map((object) => [object.id, object]));
}
