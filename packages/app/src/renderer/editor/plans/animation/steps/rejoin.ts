/** Objects that have left a step for one of their own, and come back into it. */
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { PresentationStep } from '@velmora/core/animation/records';
import { presentationStepJoinsClick } from '@velmora/core/animation/steps/clicks';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { joinOperations } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { removeSteps } from '../step-removal.ts';
import { stepObjects } from '../step-objects.ts';
import type { StepAnswer } from './retime.ts';

/** The step behind this one that plays just these objects, on its own click or after the rest. */
export function ownStep(
  { steps }: Pick<ResolvedSlide, 'steps'>,
  stepId: string,
  objectIds: readonly string[],
): PresentationStep | undefined {
  // The step must no longer play a chosen object. One that is still there has not left, so there
  // is nothing to bring back and the answer is undefined, as for a step that isn't found.
  const chosen = new Set(objectIds);
  const place = steps.findIndex(({ id }) => id === stepId);
  if (place < 0 || stepObjects(steps[place]!).some((id) => chosen.has(id))) return undefined;
  const behind = steps.slice(place + 1);
  // The search runs through the steps that join this click and takes in the first one that
  // doesn't. With A, then B joining it, then C and D on clicks of their own, next is 1 and only B
  // and C are looked at. Where every later step joins, next is -1 and the whole rest counts.
  const next = behind.findIndex((_, index) => !presentationStepJoinsClick(steps, place + 1 + index));
  return behind.slice(0, next < 0 ? undefined : next + 1).find((step) => {
    const played = stepObjects(step);
    const isAlone = played.length > 0 && played.every((id) => chosen.has(id));
    // The change built in rejoinStep has no place for a repeat or a loop of the whole step, so a
    // step with either is passed over instead of losing it.
    return isAlone && step.start !== 'with-previous' && (step.repeatCount ?? 1) === 1 && step.loopStart === undefined;
  });
}

/**
 * Moves all that the step found by ownStep does into stepId and removes the emptied one. Times go
 * over as they are, so what began 1 s into its own step begins 1 s into this one.
 */
export function rejoinStep(slide: ResolvedSlide, stepId: string, objectIds: readonly string[]): StepAnswer {
  const found = ownStep(slide, stepId, objectIds);
  const [own, step] = [found && stepEditForm(slide, found.id), stepEditForm(slide, stepId)];
  if (!own || !step) return { operation: null };
  const { curves, cues = [], effects = [], minDuration } = own;
  // Keyframes and cues are checked against one set of ids, so a cue can't come in under the id of
  // a keyframe either. Only an id that is taken is replaced.
  const taken = new Map(
    [...step.curves.flatMap(({ keyframes }) => keyframes), ...(step.cues ?? [])].map(({ id }) => [id, true]),
  );
  const idOf = (id: string): string => (taken.has(id) ? mintId('keyframe', taken) : id);
  const moved = curves.map(({ target, keyframes, loop }) => {
    // A loop names its keyframe by id. The map keeps the old and the new id together, so that
    // loopKeyframe still points at the same keyframe after a rename.
    const ids = new Map(keyframes.map(({ id }) => [id, idOf(id)]));
    return {
      keyframes: keyframes.map(({ id, ...keyframe }) => [ids.get(id)!, { ...keyframe, target }] as const),
      loops: loop ? [{ target, loop: { ...loop, loopKeyframe: ids.get(loop.loopKeyframe)! } }] : [],
    };
  });
  const loops = moved.flatMap((each) => each.loops);
  // The receiving step only ever gets longer: 2 s coming into 1.5 s makes it 2 s, while 1 s leaves
  // it alone.
  const change = {
    stepId,
    ...(minDuration > step.minDuration && { minDuration }),
    keyframes: Object.fromEntries(moved.flatMap(({ keyframes }) => keyframes)),
    cues: Object.fromEntries(cues.map(({ id, time, cue }) => [idOf(id), { time, cue }])),
    effects: Object.fromEntries(effects.map(({ objectId, ...effect }) => [objectId, effect])),
    ...(loops.length > 0 && { loops }),
  };
  const { steps } = authoredAnimation(slide);
  return { operation: joinOperations(removeSteps({ id: slide.id, steps }, [own.id], [change])) };
}
