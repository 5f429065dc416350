/** Single properties of an object at any moment of a slide, without sampling all that stands beside it. */
import type { AnimationCurve, AnimationMoment } from '@velmora/core/animation/records';
import { sampleSlide, type SlideSample } from '@velmora/core/animation/sampling/sample-slide';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';

export interface SampledPart {
  /** Whether a step changes any of the properties. */
  readonly moves: boolean;
  /** With the object and the groups around it, and nothing else. */
  at(moment: AnimationMoment): SlideSample;
}

/** @param parameters the properties that count */
export function sampledParts(
  { objects, animation, context, actions }: AnimationScene,
  ...parameters: readonly string[]
): (objectId: string) => SampledPart {
  const hierarchy = new ObjectHierarchy(objects);
  const sampling = { context: samplingContext(context, actions) };
  const parts = new Map<string, SampledPart>();
  const partOf = (objectId: string): SampledPart => {
    const ids = new Set([objectId, ...hierarchy.ancestorChain(objectId).map(({ id }) => id)]);
    const counts = ({ target }: Pick<AnimationCurve, 'target'>) =>
      parameters.includes(target.parameter) && ids.has(target.objectId);
    const steps = animation.steps.map((step) => ({ ...step, curves: step.curves.filter(counts) }));
    const part = { objects: objects.filter(({ id }) => ids.has(id)) };
    const played = { ...animation, initial: (animation.initial ?? []).filter(counts), steps };
    return {
      moves: steps.some(({ curves }) => curves.length > 0),
      at: (moment) => sampleSlide(part, played, moment, sampling),
    };
  };
  return (objectId) => {
    let part = parts.get(objectId);
    if (!part) parts.set(objectId, (part = partOf(objectId)));
    return part;
  };
}

export function showsObject({ objects }: Pick<SlideSample, 'objects'>): boolean {
  return objects.every((object) => !('visible' in object) || object.visible !== false);
}
