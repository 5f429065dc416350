/** Clips and effects as they are moved in the timeline, and what their menus do. */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { StepEffect } from '@velmora/core/animation/records';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import { showNotice } from '../../session/notices.ts';
import { renderEntryOf } from '../../session/render-state.ts';
import { removeStepEffect } from '../plans/animation/effects/removal.ts';
import { conversionRefusal, convertEffectsToKeyframes } from '../plans/animation/effects/to-keyframes.ts';
import { newKeyframeId } from '../plans/animation/recording/resolve.ts';
import { type AnimationChange, commitAnimationChange } from '../state/animation/commits.ts';
import { tryAnimationChange, writeTriedChange } from '../state/animation/tried-changes.ts';
import { runtimeNow } from '../state/editor-page.ts';

/** `middle`: the bar starts at another time. `end`: it takes as long. */
export interface BarChange {
  readonly part: 'middle' | 'end';
  /**
   * In seconds, as the new delay or the new duration depending on `part`; effectWith rounds it to
   * whole microseconds.
   */
  readonly value: number;
}

/**
 * The change is shown as tried before its write begins, and the caller does not wait for the
 * outcome.
 */
export function dropItem(change: AnimationChange): void {
  tryAnimationChange(change);
  void writeTriedChange(change);
}

export const writeItem = (change: AnimationChange): Promise<boolean> => commitAnimationChange(change, { stays: true });

/** @param time null takes the clip out of the step */
export const clipAt =
  (stepId: string, clipId: string, time: number | null): AnimationChange =>
  (slide) => {
    // The clip is looked up in the slide that is passed in when the change is applied, not when it
    // is made, so a clip that has gone by then yields null instead of an edit.
    const found = slide.steps.find(({ id }) => id === stepId)?.cues?.find(({ id }) => id === clipId);
    if (!found) return null;
    // Null under the clip's id stands for removal; otherwise the whole entry is given anew, with
    // the cue carried over and just the time changed.
    const cue = time === null ? null : { time: wholeMicroseconds(time), cue: found.cue };
    return { type: 'updateStep', slideId: slide.id, stepId, cues: { [clipId]: cue } };
  };

export const effectWith =
  (stepId: string, objectId: string, { part, value }: BarChange): AnimationChange =>
  (slide) => {
    // Effects are read from the authored animation, whereas clips above come straight from the
    // slide's steps.
    const step = authoredAnimation(slide).steps.find(({ id }) => id === stepId);
    const found = step?.effects?.find((effect) => effect.objectId === objectId);
    if (!found) return null;
    // The object's id becomes the key of the edit, so it must not be repeated inside. The delay is
    // taken out so that it can be left off altogether when it comes to zero.
    const { objectId: _object, delay: before, ...effect } = found;
    const delay = part === 'middle' ? wholeMicroseconds(value) : (before ?? 0);
    // Moving the middle of a bar to 0.5 gives a delay of 0.5 and leaves the duration alone; moving
    // it back to 0 drops the delay. Dragging the end changes the duration and keeps any earlier
    // delay.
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
      // Conversion samples the effect in the slide's rendered scene, so until there is one no
      // change is made.
      if (!scene) return null;
      const context = samplingContext(scene.context, scene.actions);
      const refusal = conversionRefusal(slide, stepId, [objectId], context);
      if (refusal !== undefined) showNotice(refusal);
      return convertEffectsToKeyframes(slide, stepId, [objectId], context, newKeyframeId);
    },
    { stays: true, step: 'convertToKeyframes' },
  );
}
