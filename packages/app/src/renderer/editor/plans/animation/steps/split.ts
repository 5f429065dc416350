/** Some objects leave a step for one of their own, which plays on its own click or after the rest. */
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type { PresentationStep } from '@velmora/core/animation/records';
import { presentationStepJoinsClick } from '@velmora/core/animation/steps/clicks';
import { batchOperation } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { stepName } from '../names.ts';
import type { StepAnswer } from './retime.ts';

/** @param start absent for a click of its own */
export function splitStep(
  slide: ResolvedSlide,
  stepId: string,
  objectIds: readonly string[],
  start?: 'after-previous',
): StepAnswer {
  const { splitRemoved, splitLoops, splitSelection } = text.steps.refusals;
  const refused = (refusal: string): StepAnswer => ({ operation: null, refusal });
  // The edit form is what gets divided here, so the ids taken out below are those of that form.
  const step = stepEditForm(slide, stepId);
  if (!step) return refused(splitRemoved);
  const { repeatCount = 1, loopStart, curves, cues = [], effects = [] } = step;
  // A repeat or a loop belongs to the step as a whole, and the inserted step below would carry
  // neither.
  if (repeatCount > 1 || loopStart !== undefined) return refused(splitLoops(stepName(slide.steps, stepId)));

  const chosen = new Set(objectIds);
  const isChosen = (each: { readonly objectId: string }): boolean => chosen.has(each.objectId);
  const leaving = {
    curves: curves.filter(({ target }) => isChosen(target)),
    cues: cues.filter(({ cue }) => chosen.has(cue.object)),
    effects: effects.filter(isChosen),
  };
  // Curves, cues and effects are counted together. With two curves and one effect, a selection
  // that takes none of the three moves nothing, and one that takes all three would leave an empty
  // step behind, so both are refused.
  const left = leaving.curves.length + leaving.cues.length + leaving.effects.length;
  if (left === 0 || left === curves.length + cues.length + effects.length) return refused(splitSelection);

  const gone = (ids: readonly string[]) => Object.fromEntries(ids.map((id) => [id, null]));
  // Both halves go into one batch, the removal before the insertion, because the new step brings
  // the same ids along. Times stay as they were: a keyframe at 1.2 s is at 1.2 s of the new step.
  return {
    operation: batchOperation([
      {
        type: 'updateStep',
        slideId: slide.id,
        stepId,
        keyframes: gone(leaving.curves.flatMap(({ keyframes }) => keyframes.map(({ id }) => id))),
        cues: gone(leaving.cues.map(({ id }) => id)),
        effects: gone(leaving.effects.map(({ objectId }) => objectId)),
      },
      {
        type: 'insertSteps',
        slideId: slide.id,
        steps: [{ minDuration: 0, ...(start && { start }), ...leaving }],
        afterStepId: lastOnClick(slide.steps, stepId),
      },
    ]),
  };
}

/** Steps that start with this one, or after it, stay with it. */
function lastOnClick(steps: readonly PresentationStep[], stepId: string): string {
  let place = steps.findIndex(({ id }) => id === stepId);
  // With A, B joining A, and C on its own click, the new step goes in after B. Directly after A it
  // would come between the two, and B would then follow the new step instead of A.
  while (place + 1 < steps.length && presentationStepJoinsClick(steps, place + 1)) place += 1;
  return steps[place]!.id;
}
