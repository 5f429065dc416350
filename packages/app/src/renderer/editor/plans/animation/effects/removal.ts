/** Takes the effect of one object out of a step. */
import { initialValuesTakenWithSteps } from '@velmora/core/animation/effects/entrances';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { emptiedSteps, removeSteps } from '../step-removal.ts';
import type { AnimatedSlide } from './placement.ts';

/** Null when there is none, or when the object is locked. A step that played nothing else goes with it. */
export function removeStepEffect(slide: AnimatedSlide, stepId: string, objectId: string): OperationRecord | null {
  const { steps, initial } = authoredAnimation(slide);
  const step = steps.find(({ id }) => id === stepId);
  const isThere = step?.effects?.some((effect) => effect.objectId === objectId);
  if (!step || !isThere || slideHierarchy(slide).hasFlag(objectId, 'locked')) return null;
  const authored = { id: slide.id, steps };
  const changes = [{ stepId, effects: { [objectId]: null } }];
  const emptied = emptiedSteps(authored, changes);
  if (emptied.length > 0) return joinOperations(removeSteps(authored, emptied, changes));

  // Whatever only served what the effect moved isn't needed either.
  const played = slide.steps.find(({ id }) => id === stepId)!.curves.filter(({ effect }) => effect === objectId);
  const taken = initialValuesTakenWithSteps(slide, initial, [{ ...step, curves: played }], steps);
  const values = taken.map(({ target }) => ({ target, value: null }));
  return joinOperations([
    ...removeSteps(authored, [], changes),
    ...(values.length > 0 ? [{ type: 'updateInitial', slideId: slide.id, values } as const] : []),
  ]);
}
