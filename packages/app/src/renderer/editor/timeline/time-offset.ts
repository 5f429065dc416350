/** Selected keyframes of several objects, one object after the other by the same time. */
import { MAX_PRESENTATION_ANIMATION_TIME } from '@velmora/core/base/limits';
import { appendTo } from '@velmora/core/base/data/lists';
import { largest, smallest, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { KeyframeMove } from '../plans/animation/keyframes/timeline-edit.ts';
import type { ResolvedKeyframe } from './chosen-keyframes.ts';

export interface TimeOffsetPlan {
  /** From each object to the next; nothing when they differ. */
  readonly seconds?: number;
  /** A longer one would lead beyond the longest animation. */
  readonly limit: number;
  /** The first object's keyframes stay. */
  moves(seconds: number): readonly KeyframeMove[];
}

/** Nothing for the keyframes of a single object. */
export function timeOffsetPlan(resolved: readonly ResolvedKeyframe[]): TimeOffsetPlan | null {
  const groups = new Map<string, ResolvedKeyframe[]>();
  for (const each of resolved) appendTo(groups, each.curve.target.objectId, each);
  const objects = [...groups.values()].map((keyframes) => {
    const times = keyframes.map(({ keyframe }) => keyframe.time);
    const first = smallest(times);
    return { keyframes, first, length: largest(times) - first };
  });
  const [start, ...others] = objects;
  if (!start || others.length === 0) return null;

  const steps = others.map(({ first }, place) => wholeMicroseconds(first - objects[place]!.first));
  const isEven = steps[0]! >= 0 && steps.every((step) => step === steps[0]);
  const rooms = others.map(({ length }, place) => {
    return (MAX_PRESENTATION_ANIMATION_TIME - start.first - length) / (place + 1);
  });
  const limit = Math.max(0, Math.floor(smallest(rooms) * 1e6) / 1e6);
  return {
    ...(isEven && { seconds: steps[0]! }),
    limit,
    moves: (seconds) =>
      others.flatMap(({ keyframes, first }, place) => {
        const shift = start.first + (place + 1) * Math.min(seconds, limit) - first;
        return keyframes.flatMap(({ curve, keyframe }) => {
          const time = wholeMicroseconds(keyframe.time + shift);
          const begins = keyframe.start === undefined ? undefined : wholeMicroseconds(keyframe.start + shift);
          if (time === keyframe.time) return [];
          return [
            { target: curve.target, keyframeId: keyframe.id, time, ...(begins !== undefined && { start: begins }) },
          ];
        });
      }),
  };
}
