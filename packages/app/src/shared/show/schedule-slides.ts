/** The schedule of a show, made from the slides that an output gives it. */
import { type ShowSchedule, slideShowSchedule, type Visibility } from '@velmora/core/animation/schedule/show-schedule';
import type { ShowAnimation } from '@velmora/core/animation/show-animation';
import { playedPresentationAnimation, timedPresentationAnimation } from '@velmora/core/animation/steps/clicks';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { PlayedMedium } from './played-media.ts';
import { sampledParts, showsObject } from './sampled-part.ts';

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
      // A medium of unknown length is dropped instead of counting as zero seconds long; a known
      // length of 0 stays in.
      if (medium.kind === 'gif' || duration === undefined) return [];
      const { objectId, autoplay, mediaTrim } = medium;
      return [{ objectId, autoplay, duration, ...(mediaTrim && { mediaTrim }) }];
    });
    const slide = { id: slideId, objects: animationScene?.objects ?? [], ...motion };
    // Without a scene there is nothing to sample, so the sounds are scheduled with no test of
    // visibility and an empty list of objects.
    if (!animationScene) return slideShowSchedule(slide, sounding);
    const { animation, objects, actions } = animationScene;
    // The order matters: the played animation is derived from the timed one. The visibility test
    // passed below still samples the scene's own animation, not this result.
    const played = playedPresentationAnimation(timedPresentationAnimation(animation, objects, actions));
    return slideShowSchedule({ ...slide, animation: played }, sounding, visibilityIn(animationScene));
  });
}

/**
 * An object counts as seen while neither it nor a group around it has a visible property of false,
 * so a film in a hidden group is unseen even if its own property is true. The parts are cached by
 * object, so asking about many moments filters the animation once per object.
 */
function visibilityIn(scene: AnimationScene): Visibility {
  const sightOf = sampledParts(scene, 'visible');
  return (objectId, moment) => showsObject(sightOf(objectId).at(moment));
}
