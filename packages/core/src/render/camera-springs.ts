/** Where a slide's camera has got to that follows something on a spring, whichever moment of the slide is drawn. */
import type { AnimationMoment } from '../animation/records.ts';
import type { ActingObject } from '../animation/sampling/model-poses.ts';
import { playedMoment, playedSlide } from '../animation/sampling/played-slide.ts';
import { sampleSlide } from '../animation/sampling/sample-slide.ts';
import { CameraSprings, springSlide, type SpringTargets } from '../animation/schedule/camera-springs.ts';
import { slideCamera, type SpringConstraint } from '../animation/schedule/camera-trail.ts';
import { REST_LOOP } from '../animation/schedule/loop-fitting.ts';
import type { SpringState } from '../animation/schedule/spring-motion.ts';
import { momentWithWaits } from '../animation/schedule/timing-plan.ts';
import { placeSpaceWithCamera } from '../animation/space/placed-camera.ts';
import { rigReader, spacePlacing } from '../animation/space/placing-records.ts';
import { actionLength } from '../animation/steps/action-lengths.ts';
import { Memo } from '../base/caches/carried.ts';
import { resolveSlideCamera } from '../objects/geometry/camera.ts';
import { isPresentationSpaceObject } from '../objects/object-types.ts';
import { samplingContext } from '../scene/build/slide-objects.ts';
import type { AnimationScene } from './animation-scene.ts';

/** By the id of the constraint. */
export type CameraSpringStates = Readonly<Record<string, SpringState>>;

/**
 * Nothing for a slide whose camera has no springs, and for its Start, where they are at rest. A moment that doesn't say how
 * long the show waited before is seen as an author sees it: with the camera settled after each click.
 */
export function cameraSpringsAt(scene: AnimationScene, moment: AnimationMoment): CameraSpringStates | undefined {
  // The Start is ruled out before the memo is asked, so drawing it builds no springs.
  const springs = moment.stepId === null ? undefined : sceneSprings.get(scene, springsOf);
  if (!springs) return undefined;
  const { animation, objects, actions } = scene;
  // The springs must exist by now, because their clickSeconds go into filling in the waits of the
  // moment.
  const settled = momentWithWaits(scene, springs.clickSeconds, moment);
  const { step, time } = playedMoment(playedSlide(animation, objects, actions), settled);
  // Step and time come from the slide as played and replace those of the moment, while its other
  // fields, the waits among them, are kept.
  return springs.placesAt({ ...settled, stepId: step!.id, time });
}

/**
 * Keyed by the scene object itself, so moments of one scene share their springs. A scene that is
 * built anew for each frame would work them out each time.
 */
const sceneSprings = new Memo<AnimationScene, CameraSprings | undefined>();

/**
 * Gives up early for a camera without constraints. With constraints there may still be no springs,
 * when springSlide returns nothing.
 */
function springsOf(scene: AnimationScene): CameraSprings | undefined {
  const { objects, animation, actions, context } = scene;
  if (!slideCamera(objects)?.constraints) return undefined;
  const slide = springSlide(
    {
      animation,
      objects,
      actions,
      action(objectId, name) {
        // An unknown length has to stay undefined as a whole, not become a record with an
        // undefined duration.
        const duration = actionLength(actions, objectId, name);
        return duration === undefined ? undefined : { duration };
      },
      size: context.size,
      scene3d: new Set(objects.filter(isPresentationSpaceObject).map(({ id }) => id)),
      restLoop: REST_LOOP,
    },
    (moment, springs) => followedPlaces(scene, moment, springs),
  );
  return slide && new CameraSprings(slide);
}

/**
 * Samples the slide at the moment, places its objects in space together with the camera, and
 * returns what each spring is drawn to, in the order of the springs passed in.
 */
function followedPlaces(
  { objects, animation, actions, context }: AnimationScene,
  moment: AnimationMoment,
  springs: readonly SpringConstraint[],
): SpringTargets {
  const sample = sampleSlide({ objects }, animation, moment, { context: samplingContext(context, actions) });
  const sampled: readonly ActingObject[] = sample.objects;
  const poses = new Map(sampled.map((object) => [object.id, object.actionPose]));
  const { rigs, unitScale, size } = context;
  const { placing } = spacePlacing(sampled, { rig: rigReader(rigs), pose: (id) => poses.get(id), unitScale });
  // Taken from the sampled objects, not the scene's own, so the camera is the one of this moment.
  const record = slideCamera(sampled);
  const { targets } = placeSpaceWithCamera(placing, size, resolveSlideCamera(size, record), { record });
  const ids = (record?.constraints ?? []).map(({ id }) => id);
  // Targets stand in the order of the camera's constraints, so they are found by id: with
  // constraints a, b, c, the springs c, a read places 2 and 0. A spring whose constraint isn't
  // there gets undefined.
  return springs.map(({ id }) => targets[ids.indexOf(id)]);
}
