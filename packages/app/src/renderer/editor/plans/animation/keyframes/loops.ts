/** Curves that play again while their step goes on, and scales that zoom evenly. */
import type { AnimationCurve, AnimationTarget, CurveLoop, PresentationStep } from '@velmora/core/animation/records';
import { joinedCurveOfAxis, stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import { isScaleParameter } from '@velmora/core/animation/target-values';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { KeyframeUpdate, NamedKeyframe } from './named-keyframes.ts';

/**
 * A mode of null ends the loop. The target may name one axis of a point that is keyed as a whole;
 * the loop then belongs to the curve of the whole point.
 */
export function curveLoopUpdate(
  step: PresentationStep,
  target: AnimationTarget,
  mode: CurveLoop['mode'] | null,
): KeyframeUpdate {
  const curve = stepCurve(step, joinedCurveOfAxis(step, target).target);
  const { nothingToLoop, loopNeedsKeyframes } = text.animation.refusals;
  if (!curve) throw new AuthorError(nothingToLoop);
  // Starting a loop is what needs a curve that can loop; a running one may change its mode or end
  // whatever its keyframes are.
  if (mode && !curve.loop && !canLoop(curve)) throw new AuthorError(loopNeedsKeyframes);
  if (mode === (curve.loop?.mode ?? null)) return {};
  // A change of mode keeps the place the loop begins from; a new loop begins at the first
  // keyframe.
  const loopKeyframe = curve.loop?.loopKeyframe ?? curve.keyframes[0]!.id;
  return { loops: [{ target: curve.target, loop: mode && { mode, loopKeyframe } }] };
}

/**
 * One keyframe at 1 with no start gives nothing to repeat, and neither do two at the same time. A
 * start is enough, since the curve then has a second moment.
 */
function canLoop({ keyframes }: AnimationCurve): boolean {
  return keyframes.some(({ time, start }) => time !== keyframes[0]!.time || start !== undefined);
}

/** @param on false: the curve loops from its beginning again */
export function loopKeyframeUpdate({ curve, keyframe }: NamedKeyframe, on: boolean): KeyframeUpdate {
  const { target, keyframes, loop } = curve;
  if (!loop) throw new AuthorError(text.animation.refusals.notLooping);
  const named = keyframes.find(({ time }) => time === keyframe.time)!.id;
  // Switching it off moves the loop to the first keyframe when this one was its beginning, and
  // otherwise leaves it alone.
  const otherwise = loop.loopKeyframe === named ? keyframes[0]!.id : loop.loopKeyframe;
  const loopKeyframe = on ? named : otherwise;
  return loopKeyframe === loop.loopKeyframe ? {} : { loops: [{ target, loop: { ...loop, loopKeyframe } }] };
}

/**
 * One parameter that isn't a scale refuses the whole edit.
 */
export function exponentialScaleUpdate(named: readonly NamedKeyframe[], on: boolean): KeyframeUpdate {
  if (named.some(({ curve }) => !isScaleParameter(curve.target.parameter))) {
    throw new AuthorError(text.animation.refusals.exponentialScaleNeedsScale);
  }
  const changed = named.filter(({ keyframe }) => Boolean(keyframe.exponentialScale) !== on);
  return {
    keyframes: Object.fromEntries(
      changed.map(({ curve: { target }, keyframe: { id, exponentialScale: _before, ...keyframe } }) => {
        // Off is written by leaving the flag out, not as false.
        return [id, { ...keyframe, target, ...(on && { exponentialScale: true as const }) }];
      }),
    ),
  };
}
