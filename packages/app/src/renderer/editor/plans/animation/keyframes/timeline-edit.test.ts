/*
 * Runs keyframe edits against a slide with one box and one step, and checks the curves that come
 * out. Each edit is worked out into an operation, the operation is applied to a plan, and the
 * slide is read back from that plan, so the tests cover the effect and not just the update. Edits
 * that must keep the motion are checked by sampling values over the step before and after. Others
 * compare keyframes, loops or refusals directly.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import type { AnimationCurve, PresentationStep } from '@velmora/core/animation/records';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import type { AnimationScope } from '../../../../session/edit-scope.ts';
import { applyToPlan } from '../../apply-to-plan.ts';
import { madePlan, madeSlide, SLIDE_ID } from '../../made-slide.ts';
import { keyCurrentValues } from '../recording/key-current-values.ts';
import { slideOfPlan } from '../seen-slide.ts';
import { type TimelineEdit, timelineKeyframeEdit } from './timeline-edit.ts';

/**
 * The frame matters: the box rests at x 100 and y 100, and a keyframe with x 100 before any other
 * is therefore a wait.
 */
const box = {
  id: 'box',
  type: 'shape',
  shapeType: 'rectangle',
  frame: { x: 100, y: 100, width: 200, height: 100 },
};
const position = { objectId: 'box', parameter: 'frame.position' };
const across = { objectId: 'box', parameter: 'frame.x' };
const down = { objectId: 'box', parameter: 'frame.y' };
const scale = { objectId: 'box', parameter: 'scale.x' };

/**
 * The step lasts at least 2, the time at which the longest curves here end.
 */
const slideWith = (...curves: readonly AnimationCurve[]): ResolvedSlide => {
  const step: PresentationStep = { id: 'step', minDuration: 2, curves };
  return madeSlide([box], [step]);
};

/**
 * Timeline edits leave the time out; keying current values needs the moment to key.
 */
const aimAt = (time?: number) => ({
  sessionId: 'session',
  slideId: SLIDE_ID,
  scope: { kind: 'step', stepId: 'step', ...(time !== undefined && { time }) } satisfies AnimationScope,
  geometrySpace: 'parameter' as const,
});

/**
 * Without an operation the given slide comes back as it is, so refusals and empty edits can be
 * checked the same way.
 */
function changed(slide: ResolvedSlide, edit: TimelineEdit) {
  const inputs = { sessionId: 'session', slide, scene: madePlan(slide) };
  const { operation, refusal } = timelineKeyframeEdit(edit, aimAt(), inputs);
  return { operation, refusal, slide: operation ? slideOfPlan(slide, applyToPlan(inputs.scene, operation)) : slide };
}

/**
 * The fixed id lets a test name the keyframe it has just made. The operation must exist, so the
 * target must be one that can be keyed at that time.
 */
function withKeyAt(slide: ResolvedSlide, time: number, target: { objectId: string; parameter: string }): ResolvedSlide {
  const scene = madePlan(slide);
  const { operation } = keyCurrentValues(slide, aimAt(time), [target], { keyframeId: () => 'new', scene });
  return slideOfPlan(slide, applyToPlan(scene, operation!));
}

/**
 * 21 samples, from 0 to 2 in steps of 0.1, cover the whole step with both ends.
 */
const valuesOf = (slide: ResolvedSlide, parameter: string): unknown[] =>
  Array.from({ length: 21 }, (_, index) =>
    heldSample(slide, { stepId: 'step', time: index / 10 }, {}).value({ objectId: 'box', parameter }),
  );

/**
 * The path runs from 0 0 to 1 0, the two ends of the move, and bulges to one side between them.
 */
const bent = { geometry: 'M0 0 C0.2 0.6 0.7 0.5 1 0' };
/**
 * Each move has one keyframe, so keying at 0.9 cuts it in two and removing that keyframe has to
 * join the halves. The cases differ in what must survive: a path, a wait, an easing that
 * overshoots the cut, and a zoom counted in logarithms.
 */
const MOVES: readonly (readonly [string, AnimationCurve])[] = [
  [
    'an eased, bent move',
    {
      target: position,
      keyframes: [{ id: 'end', time: 2, value: { x: 700, y: 300 }, interpolation: 'ease-in-out', path: bent }],
    },
  ],
  [
    'a move that waits',
    { target: across, keyframes: [{ id: 'end', start: 0.5, time: 2, value: 700, interpolation: 'ease-in' }] },
  ],
  ['a bounce', { target: across, keyframes: [{ id: 'end', time: 2, value: 700, interpolation: 'bounce' }] }],
  [
    'an even zoom',
    { target: scale, keyframes: [{ id: 'end', time: 2, value: 8, exponentialScale: true, interpolation: 'ease-out' }] },
  ],
];

test.each(MOVES)('%s plays on as it did when a keyframe comes and goes', (_, curve) => {
  const slide = slideWith(curve);
  const { parameter } = curve.target;
  const keyed = withKeyAt(slide, 0.9, curve.target);
  // Without this count the comparison below would also pass if nothing had been keyed.
  expect(keyed.steps[0]!.curves[0]!.keyframes).toHaveLength(2);
  const left = changed(keyed, { kind: 'remove', keyframes: [{ target: curve.target, keyframeId: 'new' }] }).slide;
  expect(left.steps[0]!.curves[0]!.keyframes).toHaveLength(1);
  const before = valuesOf(slide, parameter);
  // What bounces can't be cut: it bounces once more behind the keyframe, for as long as that is there.
  const isCut = curve.keyframes[0]!.interpolation !== 'bounce';
  for (const each of isCut ? [keyed, left] : [left]) {
    for (const [index, value] of valuesOf(each, parameter).entries()) expectNear(value, before[index]);
  }
});

/**
 * Points are compared axis by axis, and each number may be off by less than 0.1, since joined
 * easings needn't match exactly.
 */
function expectNear(value: unknown, wanted: unknown): void {
  if (typeof wanted === 'number') expect(Math.abs((value as number) - wanted)).toBeLessThan(0.1);
  else for (const axis of ['x', 'y']) expectNear((value as never)[axis], (wanted as never)[axis]);
}

// The first keyframe repeats the 100 that the box already has, so its time becomes the start of
// the next move. Without that, the move to 500 would begin at 0.
test('a wait that loses its end passes to the next keyframe', () => {
  const keyframes = [
    { id: 'wait', time: 1, value: 100 },
    { id: 'end', time: 2, value: 500 },
  ];
  const slide = slideWith({ target: across, keyframes });
  const left = changed(slide, { kind: 'remove', keyframes: [{ target: across, keyframeId: 'wait' }] }).slide;
  expect(left.steps[0]!.curves[0]!.keyframes).toEqual([{ id: 'end', start: 1, time: 2, value: 500 }]);
});

test('keyframes move together, and never onto another one', () => {
  const keyframes = [
    { id: 'a', time: 0.5, value: 1 },
    { id: 'b', time: 1, start: 0.75, value: 3 },
  ];
  const slide = slideWith({ target: scale, keyframes });
  const [a, b] = keyframes.map(({ id }) => ({ target: scale, keyframeId: id }));
  const timesAfter = (edit: TimelineEdit) => {
    return changed(slide, edit).slide.steps[0]!.curves[0]!.keyframes.map(({ time, start }) => [time, start]);
  };
  // The delta of -2 is cut to -0.5, as the first keyframe stands at 0.5. Both move by that much,
  // and the start of 0.75 falls away because it no longer lies before the new time of 0.5.
  expect(timesAfter({ kind: 'nudge', keyframes: [a!, b!], delta: -2 })).toEqual([
    [0, undefined],
    [0.5, undefined],
  ]);
  // Here the start of 0.75 still lies before the new time and stays.
  expect(timesAfter({ kind: 'move', keyframes: [{ ...b!, time: 1.5 }] })).toEqual([
    [0.5, undefined],
    [1.5, 0.75],
  ]);
  // The other keyframe stands at 1 and isn't moving away, so the edit is refused as a whole.
  expect(changed(slide, { kind: 'move', keyframes: [{ ...a!, time: 1 }] })).toMatchObject({
    operation: null,
    refusal: expect.stringContaining('would land at 1'),
  });
  // A move to the time it already has makes no operation.
  expect(changed(slide, { kind: 'move', keyframes: [{ ...a!, time: 0.5 }] }).operation).toBeNull();
});

// The axes can be joined because both have a keyframe at 1 with the same easing. The joined
// keyframe has the id of x.
test('a dragged move is bent, and then keyed as a whole', () => {
  const keyframes = (id: string, value: number) => [{ id, time: 1, value, interpolation: 'ease-out' as const }];
  const slide = slideWith(
    { target: across, keyframes: keyframes('x', 500) },
    { target: down, keyframes: keyframes('y', 100) },
  );
  const { slide: after } = changed(slide, { kind: 'path', objectId: 'box', keyframeId: 'x', path: bent });
  expect(after.steps[0]!.curves).toMatchObject([
    { target: position, keyframes: [{ id: 'x', value: { x: 500, y: 100 }, path: bent, interpolation: 'ease-out' }] },
  ]);
  // The y axis now names the keyframe of the whole point, so changing it to 50 must leave x at 500
  // and the path in place.
  const reference = { target: down, keyframeId: 'x' };
  const raised = changed(after, { kind: 'values', keyframes: [{ ...reference, value: 50 }] }).slide;
  expect(raised.steps[0]!.curves[0]!.keyframes[0]).toMatchObject({ value: { x: 500, y: 50 }, path: bent });

  // With keyframes at 1 and at 2 the axes don't move together, and no single path can carry them.
  const apart = slideWith(slide.steps[0]!.curves[0]!, { target: down, keyframes: [{ id: 'y', time: 2, value: 0 }] });
  expect(changed(apart, { kind: 'path', objectId: 'box', keyframeId: 'x', path: bent }).refusal).toContain('axes');
});

// The pasted point comes in at 1, where neither axis has a keyframe. Joining the axes must also
// turn their separate keyframes at 2 into the one point 500, 100.
test('a copied, bent move joins the axes of the step that it comes into', () => {
  const keyframe = { time: 1, value: { x: 300, y: 200 }, path: bent };
  const slide = slideWith(
    { target: across, keyframes: [{ id: 'x', time: 2, value: 500 }] },
    { target: down, keyframes: [{ id: 'y', time: 2, value: 100 }] },
  );
  const pasted = { target: position, keyframeId: 'copied', keyframe };
  const { slide: after } = changed(slide, { kind: 'paste', keyframes: [pasted] });
  expect(after.steps[0]!.curves).toMatchObject([
    { target: position, keyframes: [{ value: { x: 300, y: 200 }, path: bent }, { value: { x: 500, y: 100 } }] },
  ]);
});

// A new loop begins at a. Switching b on moves the beginning there, and switching it off again
// returns it to a.
test('curves loop from one of their keyframes', () => {
  const keyframes = [
    { id: 'a', time: 0.5, value: 1 },
    { id: 'b', time: 1, value: 3 },
  ];
  const slide = slideWith({ target: scale, keyframes });
  const loopOf = (each: ResolvedSlide) => each.steps[0]!.curves[0]!.loop;
  const looping = changed(slide, { kind: 'loop', target: scale, loop: 'repeat' }).slide;
  expect(loopOf(looping)).toEqual({ mode: 'repeat', loopKeyframe: 'a' });
  const fromB = { kind: 'loopKeyframe', target: scale, keyframeId: 'b' } as const;
  const later = changed(looping, { ...fromB, loopKeyframe: true }).slide;
  expect(loopOf(later)).toEqual({ mode: 'repeat', loopKeyframe: 'b' });
  expect(loopOf(changed(later, { ...fromB, loopKeyframe: false }).slide)).toEqual(loopOf(looping));
  expect(changed(slide, { ...fromB, loopKeyframe: true }).refusal).toContain('doesn’t loop');
  // One keyframe without a start has nothing to repeat.
  const single = slideWith({ target: scale, keyframes: keyframes.slice(0, 1) });
  expect(changed(single, { kind: 'loop', target: scale, loop: 'repeat' }).refusal).toContain('two keyframes');
});
