/** What a step can be told to start: an Action of a model, a video or a sound. */
import type { ActionLengths } from '@velmora/core/animation/records';
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { OperationOf } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { fitStepDurationToCues } from './clips.ts';

type AnimatedSlide = Pick<ResolvedSlide, 'id' | 'steps' | 'stepDuration'>;

export interface NewClip {
  readonly objectId: string;
  readonly action: string;
  /** The same while its author only points at the Action, and when he takes it. */
  readonly cueId: string;
}

/** Where a clip goes: into a step, or into a new one behind so many others. */
export type ClipPlace = { readonly stepId: string; readonly time: number } | { readonly behind: number };

/** Nothing when the step is gone. */
export function addedClip(
  slide: AnimatedSlide,
  { objectId, action, cueId }: NewClip,
  place: ClipPlace,
  actions: ActionLengths,
): OperationOf<'insertSteps' | 'updateStep'> | null {
  const cue = { type: 'clip', object: objectId, action } as const;
  if ('behind' in place) {
    return fitStepDurationToCues(newStep(slide, place.behind, { id: cueId, time: 0, cue }), actions);
  }
  const { stepId, time } = place;
  const step = slide.steps.find(({ id }) => id === stepId);
  if (!step) return null;
  const cues = { [cueId]: { time, cue } };
  return fitStepDurationToCues({ type: 'updateStep', slideId: slide.id, stepId, cues }, actions, step);
}

/** A step that starts the video or the sound on a click. Nothing when one does already. */
export function playStepOperation(
  slide: AnimatedSlide,
  objectId: string,
  behind: number,
): OperationOf<'insertSteps'> | null {
  const isPlayed = slide.steps.some(({ cues = [] }) =>
    cues.some(({ cue }) => cue.type === 'play' && cue.object === objectId),
  );
  return isPlayed ? null : newStep(slide, behind, { id: 'cue', time: 0, cue: { type: 'play', object: objectId } });
}

/** Takes away the steps that do nothing but start these videos and sounds. Nothing when there are none. */
export function withoutPlaySteps(
  { id: slideId, steps }: AnimatedSlide,
  objectIds: readonly string[],
): OperationOf<'deleteSteps'> | null {
  const stepIds = steps.flatMap(({ id, curves, effects = [], cues = [] }) => {
    const onlyPlays = cues.length > 0 && cues.every(({ cue }) => cue.type === 'play' && objectIds.includes(cue.object));
    return onlyPlays && curves.length + effects.length === 0 ? [id] : [];
  });
  return stepIds.length > 0 ? { type: 'deleteSteps', slideId, stepIds } : null;
}

type StepCue = NonNullable<ResolvedSlide['steps'][number]['cues']>[number];

function newStep({ id: slideId, steps, stepDuration }: AnimatedSlide, behind: number, cue: StepCue) {
  const id = mintId('step', new Set(steps.map((step) => step.id)));
  const step = { id, minDuration: stepDuration, curves: [], cues: [cue] };
  return { type: 'insertSteps', slideId, steps: [step], afterStepId: steps[behind - 1]?.id ?? null } as const;
}
