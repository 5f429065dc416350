/** What lies between the keyframes of a row: where the value moves, and where it waits. */
import type { AnimationCurve, AnimationValue } from '@velmora/core/animation/records';
import {
  effectivePresentationAnimationKeyframes,
  keyframeMoveStart,
} from '@velmora/core/animation/values/curve-keyframes';
import { sameData } from '@velmora/core/base/data/plain-data';

export interface CurveMove {
  /** The keyframe that it leads to. */
  readonly keyframeId: string;
  readonly from: number;
  readonly to: number;
  readonly waits: boolean;
}

export interface DelayedStart {
  readonly keyframeId: string;
  /** When the move starts, and when it could at the earliest. */
  readonly time: number;
  readonly earliest: number;
}

export interface CurveMoves {
  readonly moves: readonly CurveMove[];
  readonly starts: readonly DelayedStart[];
}

/** @param before what the property holds as the step begins */
export function curveMoves(curve: AnimationCurve, before: AnimationValue | undefined): CurveMoves {
  const moves: CurveMove[] = [];
  const starts: DelayedStart[] = [];
  let [previous, value, isFirst] = [0, before, true];
  for (const keyframe of effectivePresentationAnimationKeyframes(curve)) {
    const { id, time, interpolation, interrupted, path } = keyframe;
    const start = keyframeMoveStart(keyframe, previous);
    const isMoving = interpolation !== 'hold' && (interrupted || path || !sameData(value, keyframe.value));
    if (start > previous) starts.push({ keyframeId: id, time: start, earliest: previous });
    if (isMoving && start > previous) moves.push({ keyframeId: id, from: previous, to: start, waits: true });
    if (isMoving) moves.push({ keyframeId: id, from: start, to: time, waits: false });
    // Before the first keyframe nothing is told of a value that stays.
    else if (!isFirst) moves.push({ keyframeId: id, from: previous, to: time, waits: true });
    [previous, value, isFirst] = [time, keyframe.value, false];
  }
  return { moves: moves.filter(({ from, to }) => to > from), starts };
}
