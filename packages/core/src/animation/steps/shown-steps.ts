/** The animation of a slide on which some objects aren't shown. */
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { ActionLengths, PresentationAnimation, PresentationStep } from '../records.ts';
import { presentationStepReach, stepSurroundings } from './step-reach.ts';

/** Steps keep their length, so that everything else plays when it did; `objects` are those that are shown. */
export function shownPresentationAnimation(
  animation: PresentationAnimation,
  objects: readonly ObjectRecord[],
  actions: ActionLengths,
): PresentationAnimation {
  const shown = new Set(objects.map(({ id }) => id));
  const isShown = (step: PresentationStep) =>
    step.curves.every(({ target }) => shown.has(target.objectId)) &&
    (step.cues ?? []).every(({ cue }) => shown.has(cue.object));
  if (animation.steps.every(isShown)) return animation;

  const surroundings = stepSurroundings(objects, animation.initial, actions);
  return {
    ...animation,
    steps: animation.steps.map((step) => {
      if (isShown(step)) return step;
      const { cues = [], ...rest } = step;
      const shownCues = cues.filter(({ cue }) => shown.has(cue.object));
      return {
        ...rest,
        minDuration: presentationStepReach(step, surroundings),
        curves: step.curves.filter(({ target }) => shown.has(target.objectId)),
        ...(shownCues.length > 0 && { cues: shownCues }),
      };
    }),
  };
}
