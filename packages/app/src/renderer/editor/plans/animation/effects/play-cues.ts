/** Videos that an entrance brings in start with it, when they would have started earlier and unseen. */
import type { Cue, PresentationStep, StepCue } from '@velmora/core/animation/records';
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { emptiedSteps, removeSteps } from '../step-removal.ts';
import type { AnimatedSlide } from './placement.ts';

export interface MovedCues {
  /** What the step of the entrance plays. */
  readonly here: readonly StepCue[];
  /** What takes the cues out of the steps where they were. */
  readonly left: readonly OperationRecord[];
}

/**
 * Nothing when no video starts before.
 *
 * @param slide with its steps as their author wrote them
 * @param at the place of the entrance: until then nothing has shown the objects
 */
export function movedPlayCues(
  slide: AnimatedSlide,
  at: number,
  entering: readonly SlideObject[],
): MovedCues | undefined {
  const hierarchy = slideHierarchy(slide);
  const shown = new Set(shownBefore(slide.steps.slice(0, at)));
  const videos = new Set(
    entering
      .filter(({ id }) => !shown.has(id))
      .flatMap((object) => [object, ...hierarchy.descendants(object.id)])
      .flatMap(({ id, type }) => ((type === 'video' || type === 'web-video') && hierarchy.isVisible(id) ? [id] : [])),
  );
  const isMoving = ({ cue }: { readonly cue: Cue }) => cue.type === 'play' && videos.has(cue.object);
  const earlier = slide.steps.slice(0, at).filter(({ cues = [] }) => cues.some(isMoving));
  if (earlier.length === 0) return undefined;

  const moved = new Set(earlier.flatMap(({ cues = [] }) => cues.filter(isMoving).map(({ cue }) => cue.object)));
  const taken = new Set<string>();
  const here = Array.from(moved, (object): StepCue => {
    const id = mintId('cue', taken);
    taken.add(id);
    return { id, time: 0, cue: { type: 'play', object } };
  });
  const updates = earlier.map(({ id, cues = [] }) => ({
    stepId: id,
    cues: Object.fromEntries(cues.filter(isMoving).map((cue) => [cue.id, null])),
  }));
  return { here, left: removeSteps(slide, emptiedSteps(slide, updates), updates) };
}

/** The objects that steps have shown or hidden: what they play then has been seen. */
function shownBefore(steps: readonly PresentationStep[]): readonly string[] {
  return steps.flatMap(({ curves, effects = [] }) => [
    ...curves.flatMap(({ target }) => (target.parameter === 'visible' ? [target.objectId] : [])),
    ...effects.flatMap(({ kind, objectId }) => (kind === 'emphasis' ? [] : [objectId])),
  ]);
}
