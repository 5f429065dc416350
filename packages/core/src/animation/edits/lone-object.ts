/**
 * One object by itself, with all that animates it. What an object does depends on nothing that others do, so an edit is
 * tried out here first: that costs the same on a slide with ten objects and on one with a thousand.
 */
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import { authoredAnimation, playableAnimation } from '../effects/expansion.ts';
import type { ActionLengths, AnimationMoment, AnimationValue, PlayableSlide } from '../records.ts';
import { sampleSlide, type SamplingContext } from '../sampling/sample-slide.ts';
import { stepSampler } from '../sampling/step-values.ts';
import { animationOfSlide } from '../show-animation.ts';
import { heldTiming } from './held-samples.ts';
import type { AuthoredAnimation } from './held-slide.ts';

export interface LoneObject {
  readonly object: ObjectRecord;
  /** As its author wrote it. All steps are there, each as long as on the slide. */
  readonly animation: AuthoredAnimation;
}

/** Nothing for an object that isn't on the slide. */
export function loneObject(slide: PlayableSlide, objectId: string, actions?: ActionLengths): LoneObject | undefined {
  const found = slide.objects.find(({ id }) => id === objectId);
  if (!found) return undefined;
  const { parent: _parent, ...object } = found as ObjectRecord & { readonly parent?: string };
  const { initial, steps } = authoredAnimation(slide);
  const { timed } = heldTiming(slide, actions);
  const isOwn = ({ target }: { readonly target: { readonly objectId: string } }) => target.objectId === objectId;
  return {
    object: object as ObjectRecord,
    animation: {
      initial: initial.filter(isOwn),
      steps: steps.map(({ cues: _cues, effects = [], curves, ...step }, index) => {
        const own = effects.filter((effect) => effect.objectId === objectId);
        const minDuration = timed.steps[index]!.pass;
        return { ...step, minDuration, curves: curves.filter(isOwn), ...(own.length > 0 && { effects: own }) };
      }),
    },
  };
}

/** What the object's parameters hold at the moment. */
export function loneObjectValues(
  { object, animation }: LoneObject,
  moment: AnimationMoment,
  context: SamplingContext,
): (parameter: string) => AnimationValue | undefined {
  const slide = { ...animation, objects: [object] };
  const hasEffects = animation.steps.some(({ effects }) => effects !== undefined);
  const { initial, steps } = hasEffects
    ? playableAnimation(slide, { ...context, stepSampler: stepSampler(context) })
    : animation;
  const sample = sampleSlide(slide, animationOfSlide({ steps, ...(initial && { initial }) }), moment, { context });
  return (parameter) => sample.value({ objectId: object.id, parameter });
}
