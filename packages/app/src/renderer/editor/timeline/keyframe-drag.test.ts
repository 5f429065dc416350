/*
 * Checks the arithmetic of keyframe drags and of staggering objects in time, without any pointer
 * or page. The first table runs pixel distances through keyframeDragTimes and compares the
 * resulting times and starts, both turned into plain objects. The last test builds resolved
 * keyframes by hand and follows timeOffsetPlan from refusing a single object to capping far too
 * large an offset.
 */
import { MAX_PRESENTATION_ANIMATION_TIME } from '@velmora/core/base/limits';
import { expect, test } from 'vitest';
import type { ResolvedKeyframe } from './chosen-keyframes.ts';
import { type KeyframeDrag, keyframeDragTimes } from './keyframe-drag.ts';
import { timeOffsetPlan } from './time-offset.ts';

/** A second is 100 pixels wide. */
function dragged(drag: Pick<KeyframeDrag, 'mode' | 'handle' | 'anchor'>, pixels: number) {
  // Only `b` has a delayed start. A drag of a start reads just the first keyframe, so `a` is cut
  // off for that mode.
  const keyframes = [
    { key: 'a', startTime: 1 },
    { key: 'b', startTime: 2, begins: 1.5 },
  ].slice(drag.mode === 'start' ? 1 : 0);
  const { times, starts } = keyframeDragTimes({ ...drag, startX: 0, scale: 4, width: 400, keyframes }, pixels);
  return [Object.fromEntries(times), Object.fromEntries(starts)];
}

// In the reversed stretch 900 pixels ask for 10 s, which is held at 1.99, so distances from 2
// shrink to a hundredth and the start at 1.5 lands on 1.995. In the -45 case the start would be
// 1.05, within 0.06 s (6 pixels) of its earliest time, hence 0.
test.each<[string, Pick<KeyframeDrag, 'mode' | 'handle' | 'anchor'>, number, object, object]>([
  ['moves together', { mode: 'move', handle: 1, anchor: 0 }, 50, { a: 1.5, b: 2.5 }, { b: 2 }],
  ['stops at the start of the step', { mode: 'move', handle: 2, anchor: 0 }, -300, { a: 0, b: 1 }, { b: 0.5 }],
  ['stretches away from the other end', { mode: 'stretch', handle: 2, anchor: 1 }, 100, { a: 1, b: 3 }, { b: 2 }],
  ['never turns a stretch round', { mode: 'stretch', handle: 1, anchor: 2 }, 900, { a: 1.99, b: 2 }, { b: 1.995 }],
  ['lets a move start later', { mode: 'start', handle: 1.5, anchor: 1 }, 20, {}, { b: 1.7 }],
  ['lets it start at once near the keyframe before', { mode: 'start', handle: 1.5, anchor: 1 }, -45, {}, { b: 0 }],
  ['keeps its start before its end', { mode: 'start', handle: 1.5, anchor: 1 }, 200, {}, { b: 1.999999 }],
])('a drag %s', (_what, drag, pixels, times, starts) => {
  expect(dragged(drag, pixels)).toEqual([times, starts]);
});

function keyframesAt(...times: readonly [objectId: string, time: number][]): readonly ResolvedKeyframe[] {
  return times.map(([objectId, time], place) => {
    const target = { objectId, parameter: 'opacity' };
    const keyframe = { id: `k${place}`, time, value: 1 };
    return { entry: { target, keyframeId: keyframe.id }, curve: { target, keyframes: [keyframe] }, keyframe };
  });
}

test('objects start one after the other by the same time', () => {
  expect(timeOffsetPlan(keyframesAt(['a', 0], ['a', 1]))).toBeNull();
  // Gaps of 1 and 2 seconds share no common offset, so a plan exists but names none.
  expect(timeOffsetPlan(keyframesAt(['a', 0], ['b', 1], ['c', 3]))!.seconds).toBeUndefined();
  const plan = timeOffsetPlan(keyframesAt(['a', 0], ['b', 0.5], ['c', 1], ['c', 1.4]))!;
  expect(plan.seconds).toBe(0.5);
  // The first object stays put and has no move. Both keyframes of `c` shift together: its first
  // goes to 0.4 and the other stays 0.4 behind, at 0.8.
  expect(plan.moves(0.2).map(({ keyframeId, time }) => [keyframeId, time])).toEqual([
    ['k1', 0.2],
    ['k2', 0.4],
    ['k3', 0.8],
  ]);
  const latest = plan.moves(1e9).map(({ time }) => time!);
  expect(Math.max(...latest)).toBeLessThanOrEqual(MAX_PRESENTATION_ANIMATION_TIME);
});
