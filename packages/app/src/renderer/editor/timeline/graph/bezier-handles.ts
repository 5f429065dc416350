/** The handles by which the moves around a keyframe are shaped: the one that leads to it, and the one that leaves it. */
import type { AnimationCurve, AnimationKeyframe, AnimationValue } from '@velmora/core/animation/records';
import {
  effectivePresentationAnimationKeyframes,
  keyframeMoveStart,
} from '@velmora/core/animation/values/curve-keyframes';
import { clamp, hundredths } from '@velmora/core/base/numbers/rounding';
import { type ControlPoints, type Easing, easingControlPoints } from '@velmora/core/objects/motion-defaults';
import type { GraphPoint } from './plot.ts';

/**
 * Carries the whole move along with its own place, so easingOfHandle can work out a new easing
 * without the curve.
 */
export interface GraphHandle {
  /** The keyframe whose interpolation it shapes. */
  readonly owner: string;
  /** 0 stands where the move starts, 1 where it ends. */
  readonly end: 0 | 1;
  /**
   * In the order x1, y1, x2, y2, as fractions of the move's time and height. A handle changes one
   * pair and hands back the other.
   */
  readonly bezier: ControlPoints;
  readonly from: GraphPoint;
  readonly to: GraphPoint;
  readonly anchor: GraphPoint;
  readonly point: GraphPoint;
}

/**
 * An interpolation belongs to the keyframe at which its move ends. The handle that leaves a
 * keyframe is therefore owned by the next one, and dragging it edits that one.
 */
export function graphBezierHandles(
  curve: AnimationCurve,
  before: AnimationValue | undefined,
  keyframeId: string,
): readonly GraphHandle[] {
  const keyframes = effectivePresentationAnimationKeyframes(curve);
  const place = keyframes.findIndex(({ id }) => id === keyframeId);
  // An id that isn't among the effective keyframes gives no handles.
  if (place < 0) return [];
  const handle = (at: number, end: 0 | 1): readonly GraphHandle[] => {
    const keyframe = keyframes[at];
    const move = keyframe && bezierMove(keyframe, keyframes[at - 1], before);
    return move ? [{ owner: keyframe.id, end, ...move, ...handlePlace(move, end) }] : [];
  };
  // For the first of two keyframes a and b this asks for the end of a's move, the start of b's,
  // and the start of a's too, since no earlier keyframe could be chosen to show that.
  return [...handle(place, 1), ...handle(place + 1, 0), ...(place === 0 ? handle(0, 0) : [])];
}

type BezierMove = Pick<GraphHandle, 'bezier' | 'from' | 'to'>;

function bezierMove(
  keyframe: AnimationKeyframe,
  previous: AnimationKeyframe | undefined,
  before: AnimationValue | undefined,
): BezierMove | undefined {
  const { time, value, interpolation = 'linear', exponentialScale, interrupted } = keyframe;
  const bezier = easingControlPoints(interpolation);
  const earliest = previous?.time ?? 0;
  // The first move starts from the value before the step. If there is none, it starts from its own
  // value and is flat.
  const start = previous ? previous.value : (before ?? value);
  // Such a move isn't one bezier between two places, or has no time to run in: a first keyframe at
  // 0 has no move before it.
  if (!bezier || exponentialScale || interrupted || earliest >= time) return undefined;
  if (typeof start !== 'number' || typeof value !== 'number') return undefined;
  return { bezier, from: { time: keyframeMoveStart(keyframe, earliest), value: start }, to: { time, value } };
}

function handlePlace({ bezier, from, to }: BezierMove, end: 0 | 1): Pick<GraphHandle, 'anchor' | 'point'> {
  // With a move from time 1 to 3 and value 0 to 10, the pair 0.25 and 0.5 puts the point at time
  // 1.5 and value 5.
  const [x, y] = end === 0 ? [bezier[0], bezier[1]] : [bezier[2], bezier[3]];
  return {
    anchor: end === 0 ? from : to,
    point: { time: from.time + x * (to.time - from.time), value: from.value + y * (to.value - from.value) },
  };
}

/** The easing with the handle at another place. A move between equal values has no height to be shaped in. */
export function easingOfHandle({ bezier, end, from, to }: GraphHandle, { time, value }: GraphPoint): Easing {
  const [x1, y1, x2, y2] = bezier;
  // A cubic bezier needs its x between 0 and 1, so the handle can't leave the time of its move.
  // Its y may overshoot: 1.2 stands a fifth of the height beyond the end.
  const x = hundredths(clamp((time - from.time) / (to.time - from.time), 0, 1));
  const height = to.value - from.value;
  const y = height === 0 ? (end === 0 ? y1 : y2) : hundredths(clamp((value - from.value) / height, -1000, 1000));
  return end === 0 ? { type: 'cubic-bezier', x1: x, y1: y, x2, y2 } : { type: 'cubic-bezier', x1, y1, x2: x, y2: y };
}
