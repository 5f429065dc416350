/** Clips and effects as they are moved in the timeline: painted while they are held, then written. */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { StepEffect } from '@velmora/core/animation/records';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { showNotice } from '../../session/notices.ts';
import { renderEntryOf } from '../../session/render-state.ts';
import { removeStepEffect } from '../plans/animation/effects/removal.ts';
import { convertEffectsToKeyframes, exitConversionRefusal } from '../plans/animation/effects/to-keyframes.ts';
import { newKeyframeId } from '../plans/animation/recording/resolve.ts';
import { commitAnimationChange } from '../state/animation/commits.ts';
import { runtimeNow, windowSession } from '../state/editor-page.ts';
import { propertyDraftsOf } from '../state/property-drafts.ts';
import { activeSlide } from '../state/shown-objects.ts';

/** `middle`: the bar starts at another time. `end`: it takes as long. */
export interface BarChange {
  readonly part: 'middle' | 'end';
  readonly value: number;
}

export type ItemChange = (slide: ResolvedSlide) => OperationRecord | null;

/** Null ends the trying. */
export function holdItem(change: ItemChange | null): void {
  const drafts = propertyDraftsOf(windowSession().pendingWrites);
  const slide = activeSlide();
  const edit = slide && change?.(slide);
  if (edit) drafts.change(slide.id, { property: 'transform', edit });
  else drafts.dropDrafts();
}

/** What was dropped is painted on until it has landed, whatever is dragged meanwhile. */
export function dropItem(change: ItemChange): void {
  holdItem(change);
  const drafts = propertyDraftsOf(windowSession().pendingWrites);
  void drafts.commit(
    () => true,
    (out) => commitAnimationChange(change, { stays: true, out }),
  );
}

export const writeItem = (change: ItemChange): Promise<boolean> => commitAnimationChange(change, { stays: true });

/** @param time null takes the clip out of the step */
export const clipAt =
  (stepId: string, clipId: string, time: number | null): ItemChange =>
  (slide) => {
    const found = slide.steps.find(({ id }) => id === stepId)?.cues?.find(({ id }) => id === clipId);
    if (!found) return null;
    const cue = time === null ? null : { time: wholeMicroseconds(time), cue: found.cue };
    return { type: 'updateStep', slideId: slide.id, stepId, cues: { [clipId]: cue } };
  };

export const effectWith =
  (stepId: string, objectId: string, { part, value }: BarChange): ItemChange =>
  (slide) => {
    const step = authoredAnimation(slide).steps.find(({ id }) => id === stepId);
    const found = step?.effects?.find((effect) => effect.objectId === objectId);
    if (!found) return null;
    const { objectId: _object, delay: before, ...effect } = found;
    const delay = part === 'middle' ? wholeMicroseconds(value) : (before ?? 0);
    const changed: Omit<StepEffect, 'objectId'> = {
      ...effect,
      ...(part === 'end' && { duration: wholeMicroseconds(value) }),
      ...(delay > 0 && { delay }),
    };
    return { type: 'updateStep', slideId: slide.id, stepId, effects: { [objectId]: changed } };
  };

export function removeEffect(stepId: string, objectId: string): Promise<boolean> {
  return writeItem((slide) => removeStepEffect(slide, stepId, objectId));
}

export function convertEffect(stepId: string, objectId: string): Promise<boolean> {
  return commitAnimationChange(
    (slide) => {
      const scene = renderEntryOf(runtimeNow(), slide.id)?.section.animationScene;
      if (!scene) return null;
      const context = samplingContext(scene.context, scene.actions);
      const refusal = exitConversionRefusal(slide, stepId, [objectId], context);
      if (refusal !== undefined) showNotice(refusal);
      return convertEffectsToKeyframes(slide, stepId, [objectId], context, newKeyframeId);
    },
    { stays: true, step: 'convertToKeyframes' },
  );
}
