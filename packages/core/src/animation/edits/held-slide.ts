/**
 * What edits make of a slide's animation, as its author wrote it. A page works it out itself, so that the slide plays
 * what was done before the host has answered.
 *
 * Nothing here is refused: an edit that doesn't fit leaves the animation as it is, and the host says why.
 */
import type { OperationOf } from '../../edits/operations.ts';
import { canonicalInitialValue, canonicalPresentationStep } from '../canonical-step.ts';
import { initialValuesTakenWithSteps } from '../effects/entrances.ts';
import type { AuthoredSlide, InitialValue, PresentationStep } from '../records.ts';
import { presentationAnimationTargetKey, presentationTargetOrder } from '../targets.ts';
import { applyStepUpdate } from './step-update.ts';

export type AnimationEdit = OperationOf<
  'insertSteps' | 'updateStep' | 'deleteSteps' | 'reorderSteps' | 'updateInitial'
>;

/** An animation as its author wrote it: `authoredAnimation` gives it. */
export interface AuthoredAnimation {
  readonly initial?: readonly InitialValue[];
  readonly steps: readonly PresentationStep[];
}

/**
 * @param slide with its animation as its author wrote it
 * @param insertedId the id of the n-th new step that has none yet
 */
export function projectEditsOnHeldSlide(
  slide: AuthoredSlide,
  edit: AnimationEdit,
  insertedId: (index: number) => string = (index) => `inserted-${index}`,
): AuthoredAnimation {
  const { objects, initial = [], steps } = slide;
  switch (edit.type) {
    case 'insertSteps': {
      const made = edit.steps.map((step, index) =>
        canonicalPresentationStep({ ...step, id: step.id ?? insertedId(index) }),
      );
      return { initial, steps: steps.toSpliced(placeAfter(steps, edit.afterStepId), 0, ...made) };
    }
    case 'updateStep': {
      const at = steps.findIndex(({ id }) => id === edit.stepId);
      if (at < 0) return { initial, steps };
      return { initial, steps: steps.with(at, applyStepUpdate(steps[at]!, edit, slide)) };
    }
    case 'deleteSteps': {
      const gone = new Set(edit.stepIds);
      const removed = steps.filter(({ id }) => gone.has(id));
      const remaining = steps.filter(({ id }) => !gone.has(id));
      const taken = new Set(initialValuesTakenWithSteps({ objects }, initial, removed, remaining));
      return { initial: initial.filter((value) => !taken.has(value)), steps: remaining };
    }
    case 'reorderSteps': {
      const places = new Map(edit.order.map((id, place) => [id, place]));
      const isWhole = places.size === steps.length && steps.every(({ id }) => places.has(id));
      return { initial, steps: isWhole ? steps.toSorted((a, b) => places.get(a.id)! - places.get(b.id)!) : steps };
    }
    case 'updateInitial':
      return { initial: initialValuesAfter(slide, edit.values), steps };
  }
}

/** First for null, last when nothing is said. */
function placeAfter(steps: readonly PresentationStep[], stepId: string | null | undefined): number {
  return stepId === undefined ? steps.length : steps.findIndex(({ id }) => id === stepId) + 1;
}

function initialValuesAfter(
  { objects, initial = [] }: AuthoredSlide,
  changes: OperationOf<'updateInitial'>['values'],
): readonly InitialValue[] {
  const types = new Map(objects.map(({ id, type }) => [id, type]));
  const values = new Map(initial.map((value) => [presentationAnimationTargetKey(value.target), value]));
  for (const { target, value, clear } of changes) {
    const key = presentationAnimationTargetKey(target);
    if (value === null && !clear) values.delete(key);
    else values.set(key, canonicalInitialValue(target, value, ['initial'], { typeOf: (id) => types.get(id) }));
  }
  return [...values.values()].sort(presentationTargetOrder);
}
