/**
 * Where a show stops the 3D objects of a slide at a wait. It plays videos of them, and a video can only go on for ever when
 * all that moves comes back to where it was.
 */
import type { ActionLengths, PresentationWaitHold } from '../animation/records.ts';
import { slideCamera, unsettledConstraints } from '../animation/schedule/camera-trail.ts';
import { scene3dMotionPlan } from '../animation/schedule/motion-plan.ts';
import { cuePlace, stepLoopPlace, stepPlace } from '../animation/targets.ts';
import { dataKey } from '../base/data/plain-data.ts';
import type { Issue } from '../issues/issue.ts';
import { issueMessage } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { recordPlace, type FilePlace } from '../presentation/file/places.ts';
import { standsInScene3dLayer } from '../scene/built-scene.ts';
import { propertyPlace } from '../scene/inherit/provenance.ts';
import type { ResolvedSlide } from '../scene/resolution-types.ts';
import type { SlideScene } from '../scene/types.ts';
import { placed } from './placed-issues.ts';
import { slideTimingInput, type SlideTimingInput } from './slide-timing.ts';

/** Each at the place where the author can change the cause. */
export function motionWarnings(slide: ResolvedSlide, scene: SlideScene, actionsOf: () => ActionLengths): Issue[] {
  // Both early returns come before `actionsOf` is called, so the lengths of actions are asked for
  // only when a slide has steps and something in its 3D layer.
  if (slide.steps.length === 0) return [];
  if (!scene.nodes.some(standsInScene3dLayer)) return [];

  const input = slideTimingInput(slide, scene, actionsOf());
  const { animation, motions } = scene3dMotionPlan(input);
  // Only a tail that stands still and names a hold has something to tell; the others drop out
  // here.
  const held = motions.flatMap(({ tail }) => (tail.kind === 'still' && tail.hold ? [tail.hold] : []));
  // The plan's own animation replaces that of the input, so that springs are judged by the same
  // motion that led to the hold.
  const warnings = held.flatMap((hold) => holdWarnings(slide, hold, { ...input, animation }));
  // Several motions may be held for the same reason and give equal issues. Keyed by their data,
  // equal ones become one, at the position of the first.
  return [...new Map(warnings.map((issue) => [dataKey(issue), issue])).values()];
}

/**
 * Turns one hold into issues, one for each place where its cause can be changed. Issues of the
 * same hold share their message and differ in place. There is no default case: a new cause then
 * fails the type check until it is handled here.
 */
function holdWarnings(slide: ResolvedSlide, hold: PresentationWaitHold, input: SlideTimingInput): Issue[] {
  // A step without a loop of its own gives undefined here. Its issue is still told, but of the
  // slide as a whole, and several such issues are equal and merge in `motionWarnings`.
  const ofLoops = (steps: readonly string[]) => steps.map((id) => loopPlace(slide, id));
  switch (hold.cause) {
    case 'action':
      return []; // a clip that can't play is told by itself
    case 'stride': {
      const { walking, steps } = hold;
      const message: AuthorMessage = { code: 'scene.travel-in-loop', values: { ids: walking } };
      return ofLoops(steps).map((place) => warning(slide, 'stride-with-loop', message, walking, place));
    }
    case 'loops': {
      // Loops come from steps, and clips from cues within steps, so the places of both are
      // gathered. If anything is followed, the message names it and what loops apart from each
      // other; otherwise it names only what loops.
      const { followed, looped, steps, clips } = hold;
      const message: AuthorMessage =
        followed.length > 0
          ? { code: 'scene.loops-misaligned-followed', values: { ids: followed, others: looped } }
          : { code: 'scene.loops-misaligned', values: { ids: looped } };
      const cues = clips.map(({ stepId, cueId }) => recordPlace(slide, cuePlace(stepPlace(stepId), cueId)));
      const objects = new Set([...followed, ...looped]);
      // Goes through the slide's objects rather than the two lists: the ids come in slide order,
      // and an object that is in both lists is named once.
      const ids = slide.objects.map(({ id }) => id).filter((id) => objects.has(id));
      return [...ofLoops(steps), ...cues].map((place) => warning(slide, 'loops-misaligned', message, ids, place));
    }
    case 'camera': {
      // The hold doesn't say which constraint is to blame, so the constraints are examined again
      // and each unsettled one gets its own issue.
      const camera = slideCamera(slide.objects);
      const place = camera && propertyPlace(slide, camera, 'constraints')?.place;
      // Ids of all the camera's constraints, because the place needs the index in the full list.
      // If only the second of two is unsettled, its place ends in `constraints.1.spring.response`.
      const ids = (camera?.constraints ?? []).map(({ id }) => id);
      return unsettledConstraints(slide.objects, input.size, input.animation).map(({ id }) => {
        const at = place && { ...place, at: [...place.at, ids.indexOf(id), 'spring', 'response'] };
        const issue = warning(
          slide,
          'camera-spring-unsettled',
          { code: 'scene.camera-spring-unsettled' },
          [hold.objectId],
          at,
        );
        // The subject also keeps two constraints apart when no place is known; without it their
        // issues would be equal and merge into one.
        return { ...issue, property: 'constraints', subject: id };
      });
    }
  }
}

function loopPlace(slide: ResolvedSlide, stepId: string): FilePlace | undefined {
  const step = slide.steps.find(({ id }) => id === stepId);
  // Compared with undefined because a loop may start at 0, which is a loop like others.
  return step?.loopStart === undefined ? undefined : recordPlace(slide, stepLoopPlace(step));
}

function warning(
  { id: slideId }: ResolvedSlide,
  code: string,
  message: AuthorMessage,
  objects: readonly string[],
  place: FilePlace | undefined,
): Issue {
  // One object is given as `objectId`, any other number as `objectIds`. Without a place the issue
  // is put down to the slide.
  return {
    severity: 'warning',
    code,
    ...issueMessage(message),
    disposition: 'show-presentation',
    slideId,
    ...(objects.length === 1 ? { objectId: objects[0]! } : { objectIds: objects }),
    ...placed(place, 'slide'),
  };
}
