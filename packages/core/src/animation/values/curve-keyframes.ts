/** Which keyframes of a curve count, and how its loop folds the time behind them. */
import { Memo } from '../../base/caches/carried.ts';
import type { AnimationCurve, AnimationKeyframe, CurveLoop, TimeSpan } from '../records.ts';
import { presentationAnimationKeyframeOrder } from '../targets.ts';

type Keyframes = readonly AnimationKeyframe[];

/** The keyframes in their order. Of several at one time only the last plays. */
export function effectivePresentationAnimationKeyframes({ keyframes }: Pick<AnimationCurve, 'keyframes'>): Keyframes {
  return effective.get(keyframes, keyframesInEffect);
}

const effective = new Memo<Keyframes, Keyframes>();

function keyframesInEffect(keyframes: Keyframes): Keyframes {
  const ordered = keyframes.toSorted(presentationAnimationKeyframeOrder);
  return ordered.filter(({ time }, place) => ordered[place + 1]?.time !== time);
}

/** When the move to a keyframe begins, after a keyframe or a curve's start at the earliest time. */
export function keyframeMoveStart(
  { start, time }: Pick<AnimationKeyframe, 'start' | 'time'>,
  earliest: number,
): number {
  return start !== undefined && start > earliest && start < time ? start : earliest;
}

export interface CurveLoopSpan extends TimeSpan {
  readonly mode: CurveLoop['mode'];
}

/** What a curve repeats; nothing when it has no loop, or one that takes no time. */
export function presentationAnimationCurveLoop(
  curve: Pick<AnimationCurve, 'keyframes' | 'loop'>,
): CurveLoopSpan | undefined {
  const { loop } = curve;
  if (!loop) return undefined;
  const keyframes = effectivePresentationAnimationKeyframes(curve);
  const first = keyframes.find(({ id }) => id === loop.loopKeyframe);
  const end = keyframes.at(-1)?.time;
  if (!first || end === undefined) return undefined;
  const start = first.start ?? first.time;
  return start < end ? { mode: loop.mode, start, end } : undefined;
}

/** The time at which the curve's keyframes have the value that the curve has at the given time. */
export function presentationAnimationLoopTime(curve: Pick<AnimationCurve, 'keyframes' | 'loop'>, time: number): number {
  const loop = presentationAnimationCurveLoop(curve);
  if (!loop || time <= loop.end) return time;
  const { mode, start, end } = loop;
  const length = microseconds(end) - microseconds(start);
  const passed = microseconds(time) - microseconds(start);
  const inside = passed % length;
  const isBackwards = mode === 'ping-pong' && Math.floor(passed / length) % 2 === 1;
  return (microseconds(start) + (isBackwards ? length - inside : inside)) / 1e6;
}

/** As whole numbers, so that no round of a long loop drifts from the others. */
function microseconds(seconds: number): number {
  return Math.round(seconds * 1e6);
}
