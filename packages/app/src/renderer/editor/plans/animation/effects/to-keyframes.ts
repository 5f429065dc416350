/** Replaces effects by keyframes that play the same, so that their author can change them one by one. */
import { effectsToKeyframes } from '@velmora/core/animation/edits/keyframe-placing';
import { effectRests, authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { firstPassages } from '@velmora/core/animation/effects/later-entrances';
import { HIDING_PARAMETERS, KeyedTargets } from '@velmora/core/animation/effects/sampled-values';
import type { AnimationTarget, PresentationStep, StepEffect } from '@velmora/core/animation/records';
import type { SamplingContext } from '@velmora/core/animation/sampling/sample-slide';
import { stepSampler } from '@velmora/core/animation/sampling/step-values';
import { presentationStepOwnLength } from '@velmora/core/animation/steps/step-reach';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { effectName, stepName } from '../names.ts';
import type { AnimatedSlide } from './placement.ts';

/** Why effects must stay. Nothing when they can become keyframes. */
export function conversionRefusal(
  slide: AnimatedSlide,
  stepId: string,
  objectIds: readonly string[],
  context: SamplingContext,
): string | undefined {
  // The exit's reason wins when both apply. Entrances are never refused here, which is why
  // converting a later entrance first can free the effects before it.
  return (
    exitConversionRefusal(slide, stepId, objectIds, context) ?? emphasisConversionRefusal(slide, stepId, objectIds)
  );
}

/** Keyframes may not show, hide or move what an entrance after them still has to decide. */
function emphasisConversionRefusal(
  slide: AnimatedSlide,
  stepId: string,
  objectIds: readonly string[],
): string | undefined {
  const { steps } = slide;
  const place = steps.findIndex(({ id }) => id === stepId);
  const first = firstPassages(steps);
  // An unknown step gives place -1 and no effects, so nothing is refused.
  for (const { kind, objectId } of steps[place]?.effects ?? []) {
    if (kind !== 'emphasis' || !objectIds.includes(objectId)) continue;
    // Only a first passage after this step matters. With the steps early and in, where the box
    // first passes in the step in, converting early finds it; converting an emphasis after that
    // step finds nothing and goes on.
    const later = steps.slice(place + 1).find(({ id }) => id === first.get(objectId));
    // The first passage may also be an exit, which leaves entrance undefined and the emphasis free
    // to go.
    const entrance = later?.effects?.find((effect) => effect.objectId === objectId && effect.kind === 'enter');
    const object = slideHierarchy(slide).get(objectId);
    if (!later || !entrance || !object) continue;
    const decided = new Set(movedBy(later, objectId).map(presentationAnimationTargetKey));
    // Targets that can hide an object count even if the entrance doesn't move them; any others
    // count only if both effects move the same one.
    const isDecided = (target: AnimationTarget) =>
      HIDING_PARAMETERS.has(target.parameter) || decided.has(presentationAnimationTargetKey(target));
    if (!movedBy(steps[place]!, objectId).some(isDecided)) continue;
    const { entranceLater } = text.steps.timing.convertToKeyframes;
    return entranceLater(effectName(entrance, object), objectDisplayName(object), stepName(steps, later.id));
  }
  return undefined;
}

/** What the object's effect moves there. */
const movedBy = ({ curves }: PresentationStep, objectId: string): readonly AnimationTarget[] =>
  curves.flatMap(({ effect, target }) => (effect === objectId ? [target] : []));

/**
 * Why an exit must stay: a later entrance asks it where the object stood, or decides how the object looks at first as
 * soon as no effect has taken it out before.
 */
function exitConversionRefusal(
  slide: AnimatedSlide,
  stepId: string,
  objectIds: readonly string[],
  context: SamplingContext,
): string | undefined {
  const { steps } = slide;
  const place = steps.findIndex(({ id }) => id === stepId);
  const step = steps[place];
  const exits = step?.effects?.filter(({ kind, objectId }) => kind === 'exit' && objectIds.includes(objectId)) ?? [];
  // Leaves before the rests of the whole slide are worked out, which only exits need.
  if (!step || exits.length === 0) return undefined;
  const first = firstPassages(steps);
  const table = effectRests(slide, { ...context, stepSampler: stepSampler(context) });
  for (const { objectId } of exits) {
    const entering = ({ kind, objectId: id }: StepEffect) => kind === 'enter' && id === objectId;
    // The nearest later entrance of the object is the one that is asked about; without one the
    // exit is free to go.
    const later = steps.findIndex(({ effects = [] }, index) => index > place && effects.some(entering));
    if (later < 0) continue;
    const rests = table.exits[later]?.get(objectId);
    const sources = table.rests.get(steps[later]!.id);
    // True when the exit moves a target whose rest, as that entrance sees it, dates from this step
    // or an earlier one, and the entrance takes its value for the target from where the object
    // stood.
    const isAsked = step.curves.some(({ effect, target }) => {
      const key = presentationAnimationTargetKey(target);
      const rest = effect === objectId ? rests?.get(key) : undefined;
      return rest !== undefined && rest.at <= place && sources?.get(key)?.source === 'standing';
    });
    const object = slideHierarchy(slide).get(objectId);
    // The second reason holds without any such target: if this exit is the object's first passage,
    // the later entrance would become the first once the exit is keyframes.
    if (!object || !(isAsked || first.get(objectId) === stepId)) continue;
    const effect = effectName(steps[later]!.effects!.find(entering)!, object);
    const { entranceAfter } = text.steps.timing.convertToKeyframes;
    return entranceAfter(effect, objectDisplayName(object), stepName(steps, steps[later]!.id));
  }
  return undefined;
}

/** Null when none of the objects has an effect there, or when one of the effects must stay. */
export function convertEffectsToKeyframes(
  slide: AnimatedSlide,
  stepId: string,
  objectIds: readonly string[],
  context: SamplingContext,
  newId: (target: AnimationTarget, time: number) => string,
): OperationRecord | null {
  // The same step is needed in two forms: playing has the curves that its effects produce, written
  // has what the author put down.
  const authored = authoredAnimation(slide);
  const playing = slide.steps.find(({ id }) => id === stepId);
  const written = authored.steps.find(({ id }) => id === stepId);
  if (!playing || !written || conversionRefusal(slide, stepId, objectIds, context)) return null;
  const replacement = effectsToKeyframes({ playing, authored: written }, objectIds, newId);
  if (!replacement) return null;

  const { keyframes, effects, loops } = replacement;
  const length = presentationStepOwnLength(playing);
  // Taken from the replacement and not from objectIds, which may name objects without an effect in
  // this step.
  const converted = new Set(Object.keys(effects));
  // Measures the step as if the converted effects were gone. If it falls from 0.5 to 0, the update
  // sets minDuration to 0.5, so that the step keeps its length; if other content lasts as long,
  // minDuration isn't touched.
  const shorter = presentationStepOwnLength({
    ...playing,
    effects: playing.effects?.filter(({ objectId }) => !converted.has(objectId)) ?? [],
  });
  // What kept the objects out of sight until now came with their effects. What earlier steps move is theirs to decide.
  const place = slide.steps.indexOf(playing);
  // Looks at the steps up to this place, so that opens can tell whether a target is still
  // undecided when the step begins.
  const decided = new KeyedTargets({ initial: authored.initial, steps: slide.steps }, place);
  const moved = new Set(
    playing.curves.flatMap(({ effect, target }) =>
      effect !== undefined && converted.has(effect) ? [presentationAnimationTargetKey(target)] : [],
    ),
  );
  // Read from the slide with its effects expanded, then written as values of its own below. A
  // value is kept only if a converted effect moves its target and nothing before has decided it;
  // otherwise the conversion would fix a value that belongs to another step or effect.
  const initial = (slide.initial ?? []).filter(
    ({ target }) => moved.has(presentationAnimationTargetKey(target)) && decided.opens(target),
  );
  // Keyframes, the effects they replace and the initial values go into one joined operation, so
  // the slide isn't left with only some of them changed.
  return joinOperations([
    {
      type: 'updateStep',
      slideId: slide.id,
      stepId,
      keyframes,
      effects,
      ...(loops.length > 0 && { loops }),
      ...(shorter < length && { minDuration: length }),
    },
    ...(initial.length > 0 ? [{ type: 'updateInitial', slideId: slide.id, values: initial } as const] : []),
  ]);
}
