/** Keyframes for what the slide shows: they hold values where they are, and change nothing that plays. */
import type { AnimationTarget } from '@velmora/core/animation/records';
import { authorMessageOf, isAuthorError } from '@velmora/core/messages/author-message';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { AimedEdit, EditAim } from '../../../../session/submit-edit.ts';
import { recordingContext } from './context.ts';
import { keyingRefusal } from './keying-check.ts';
import type { RecordedEdit } from './record-edit.ts';
import { newKeyframeId } from './resolve.ts';
import { mergePairValues, writeKeys } from './write-keys.ts';

/** @param targets all of them, or none when one of them can't be keyed there */
export function keyCurrentValues(
  slide: ResolvedSlide,
  aim: EditAim,
  targets: readonly AnimationTarget[],
  { keyframeId = newKeyframeId, scene }: AimedEdit,
): RecordedEdit {
  const { scope } = aim;
  if (targets.length === 0 || scope.kind === 'base') return { operation: null };
  try {
    const { keying, sample } = recordingContext(slide, aim, scene, keyframeId);
    for (const target of targets) {
      const refusal = keyingRefusal(slide, scope, target);
      if (refusal !== undefined) return { operation: null, refusal };
    }
    // What an object doesn't have is a value, too: it can come in a later step.
    const values = targets.map((target) => ({ target, value: sample.value(target) ?? null }));
    if (!keying) {
      const initial = values.map((each) => (each.value === null ? { ...each, clear: true as const } : each));
      return { operation: { type: 'updateInitial', slideId: slide.id, values: initial } };
    }
    const whole = mergePairValues(keying.step, values, (target) => sample.value(target));
    const keyframes = writeKeys(keying, whole, keyframeId, { mode: 'keep' });
    return { operation: { type: 'updateStep', slideId: slide.id, stepId: keying.step.id, keyframes } };
  } catch (error) {
    if (isAuthorError(error) && !authorMessageOf(error)) return { operation: null, refusal: error.message };
    throw error;
  }
}
