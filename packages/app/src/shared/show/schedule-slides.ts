/** The schedule of a show, made from the slides that an output gives it. */
import type { AnimationCurve } from '@velmora/core/animation/records';
import { type ShowSchedule, slideShowSchedule, type Visibility } from '@velmora/core/animation/schedule/show-schedule';
import { sampleSlide } from '@velmora/core/animation/sampling/sample-slide';
import type { ShowAnimation } from '@velmora/core/animation/show-animation';
import { playedPresentationAnimation, timedPresentationAnimation } from '@velmora/core/animation/steps/clicks';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { PlayedMedium } from './played-media.ts';

export interface SlideToSchedule {
  readonly slideId: string;
  readonly motion?: Pick<ShowAnimation, 'transition' | 'automaticTransition'>;
  readonly animationScene?: AnimationScene;
  readonly media?: readonly PlayedMedium[];
}

/**
 * @param durations the lengths of sounds and videos by their addresses, in seconds. A show that plays itself waits for
 * those that are known.
 */
export function scheduleSlides(
  slides: readonly SlideToSchedule[],
  durations: ReadonlyMap<string, number> = new Map(),
): ShowSchedule {
  return slides.map(({ slideId, motion, animationScene, media = [] }) => {
    const sounding = media.flatMap((medium) => {
      const duration = durations.get(medium.src);
      if (medium.kind === 'gif' || duration === undefined) return [];
      const { objectId, autoplay, mediaTrim } = medium;
      return [{ objectId, autoplay, duration, ...(mediaTrim && { mediaTrim }) }];
    });
    const slide = { id: slideId, objects: animationScene?.objects ?? [], ...motion };
    if (!animationScene) return slideShowSchedule(slide, sounding);
    const { animation, objects, actions } = animationScene;
    const played = playedPresentationAnimation(timedPresentationAnimation(animation, objects, actions));
    return slideShowSchedule({ ...slide, animation: played }, sounding, visibilityIn(animationScene));
  });
}

/** Only the object and the groups around it are looked at, and nothing of them but their sight. */
function visibilityIn({ objects, animation, context, actions }: AnimationScene): Visibility {
  const hierarchy = new ObjectHierarchy(objects);
  const sampling = { context: samplingContext(context, actions) };
  const sights = new Map<string, ReturnType<typeof sightOf>>();
  const sightOf = (objectId: string) => {
    const ids = new Set([objectId, ...hierarchy.ancestorChain(objectId).map(({ id }) => id)]);
    const isSight = ({ target }: Pick<AnimationCurve, 'target'>) =>
      target.parameter === 'visible' && ids.has(target.objectId);
    const steps = animation.steps.map((step) => ({ ...step, curves: step.curves.filter(isSight) }));
    return {
      objects: objects.filter(({ id }) => ids.has(id)),
      animation: { ...animation, initial: (animation.initial ?? []).filter(isSight), steps },
    };
  };
  return (objectId, moment) => {
    let sight = sights.get(objectId);
    if (!sight) sights.set(objectId, (sight = sightOf(objectId)));
    const sample = sampleSlide(sight, sight.animation, moment, sampling);
    return sample.objects.every((object) => !('visible' in object) || object.visible !== false);
  };
}
