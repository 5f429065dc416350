/** What the clock of a slide is made of. */
import type { ActionLengths, TimingInput } from '../animation/records.ts';
import { REST_LOOP } from '../animation/schedule/loop-fitting.ts';
import { slideShowAnimation } from '../animation/show-animation.ts';
import { scene3dObjects } from '../animation/space/layer-members.ts';
import { actionLength } from '../animation/steps/action-lengths.ts';
import { standsInScene3dLayer } from '../scene/built-scene.ts';
import type { ResolvedSlide } from '../scene/resolution-types.ts';
import type { SlideScene } from '../scene/types.ts';
import type { SlideSize } from '../themes/records.ts';

export type SlideTimingInput = TimingInput & { readonly size: SlideSize };

/**
 * Joins the slide's animation with what the scene shows: steps and objects come from the slide,
 * the size and the members of the 3D layer from the scene. Both must therefore belong to the same
 * slide. The keys initial and autoStart are left out when they are falsy.
 */
export function slideTimingInput(slide: ResolvedSlide, scene: SlideScene, actions: ActionLengths): SlideTimingInput {
  const { initial, autoStart, steps } = slideShowAnimation(slide, actions);
  const { width, height } = scene;
  return {
    animation: { steps, ...(initial && { initial }), ...(autoStart && { autoStart }) },
    objects: slide.objects,
    actions,
    action(objectId, name) {
      // An unknown length gives undefined rather than a duration of zero; a known length of 0 is
      // still passed on.
      const duration = actionLength(actions, objectId, name);
      return duration === undefined ? undefined : { duration };
    },
    scene3d: new Set(scene3dObjects(scene, slide, standsInScene3dLayer)),
    size: { width, height },
    restLoop: REST_LOOP,
  };
}
