/*
 * Builds small slides of equal rectangles, edits the times of a step and checks what comes out. An
 * edit only returns an operation, so the helpers apply it to a plan of the slide and resolve the
 * slide again before anything is read. Most expectations compare the start and end of each
 * object's motion, while others look at the step's own fields or at the text of a refusal. An edit
 * that builds on an earlier one needs a plan made from the changed slide, as the old one still
 * holds the old times.
 */
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type { AnimationCurve, PresentationStep } from '@velmora/core/animation/records';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { applyToPlan } from '../../apply-to-plan.ts';
import { madePlan, madeSlide } from '../../made-slide.ts';
import { playingSlide } from '../recording/recorded-edits.ts';
import { slideOfPlan } from '../seen-slide.ts';
import type { StepAnswer } from './retime.ts';
import { rejoinStep } from './rejoin.ts';
import { stepObjectSpans, valuesBefore } from './spans.ts';
import { splitStep } from './split.ts';
import { repeatAndLoopEdit, setStepStart } from './start.ts';
import { setStepDelay, setStepDuration, setStepStagger, stepTiming } from './timing-edits.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const boxes = ['a', 'b', 'c', 'd'].map((id) => ({ id, type: 'shape', shapeType: 'rectangle', frame }));

/**
 * A keyframe without `start` moves from the beginning of the step, so `time: 1` alone spans 0 to
 * 1. The index in the id keeps the keyframes of one object apart.
 */
const move = (objectId: string, ...keyframes: readonly Omit<AnimationCurve['keyframes'][number], 'id'>[]) => ({
  target: { objectId, parameter: 'frame.x' },
  keyframes: keyframes.map((keyframe, index) => ({ id: `${objectId}-${index}`, ...keyframe })),
});

/**
 * With a `minDuration` of 0 the moves alone set the length, unless `rest` replaces it. The helpers
 * below look for the id `step`.
 */
const stepOf = (curves: readonly AnimationCurve[], rest: Partial<PresentationStep> = {}): PresentationStep => ({
  id: 'step',
  minDuration: 0,
  curves,
  ...rest,
});

function after(slide: ResolvedSlide, { operation }: StepAnswer): ResolvedSlide {
  // An edit without an operation gives back the same slide, so a refusal looks like no change
  // here. Tests of refusals read the answer itself.
  return operation ? slideOfPlan(slide, applyToPlan(madePlan(slide), operation)) : slide;
}

/**
 * Reads the spans through the same functions as the edits do, one pair for each object that the
 * step animates. The slide must still have the step.
 */
const spansOf = (slide: ResolvedSlide) =>
  stepObjectSpans(slide, stepEditForm(slide, 'step')!, valuesBefore(slide, 'step', madePlan(slide))).map(
    ({ start, end }) => [start, end],
  );

test('a longer step stretches what comes after its delay', () => {
  const slide = madeSlide(boxes, [stepOf([move('a', { start: 1, time: 3, value: 500 })])]);
  const scene = madePlan(slide);
  expect(stepTiming(slide, 'step', scene)).toMatchObject({ delay: 1, duration: 2 });
  const edit = setStepDuration(slide, 'step', 4, scene);
  const longer = after(slide, edit);
  expect(spansOf(longer)).toEqual([[1, 5]]);
  // The playhead follows the same map as the keyframes: 0.5 lies before the delay and stays, while
  // 2 becomes 1 + (2 - 1) * 2 = 3.
  expect([0.5, 2].map((playhead) => edit.timeAfter!(playhead))).toEqual([0.5, 3]);
  expect(stepTiming(longer, 'step', madePlan(longer))).toMatchObject({ delay: 1, duration: 4 });
  // The duration is 2 already, so there is nothing to apply. The zero on the next line is refused
  // instead.
  expect(setStepDuration(slide, 'step', 2, scene)).toEqual({ operation: null });
  expect(setStepDuration(slide, 'step', 0, scene).refusal).toContain('longer than zero');
});

test('a pause at the end of a step is stretched with it, and fills a step that does nothing else', () => {
  const slide = madeSlide(boxes, [stepOf([move('a', { time: 1, value: 500 })], { minDuration: 2, loopStart: 0.5 })]);
  // The move ends at 1 and the pause at 2. Going from 2 to 4 doubles everything, so the move ends
  // at 2, the loop starts at 1 and half of the step is still a pause.
  const longer = after(slide, setStepDuration(slide, 'step', 4, madePlan(slide)));
  expect(longer.steps[0]).toMatchObject({ minDuration: 4, loopStart: 1 });
  expect(spansOf(longer)).toEqual([[0, 2]]);
  // Without curves there is nothing to scale, and the new length goes into `minDuration` alone.
  const pause = madeSlide(boxes, [stepOf([], { minDuration: 2 })]);
  expect(after(pause, setStepDuration(pause, 'step', 3, madePlan(pause))).steps[0]!.minDuration).toBe(3);
});

test('objects start one after the other, as long as before', () => {
  const curves = boxes.map(({ id }) => move(id, { start: 1, time: 2, value: 500 }));
  const slide = madeSlide(boxes, [stepOf(curves)]);
  const staggered = after(slide, setStepStagger(slide, 'step', 0.2, 'forward', madePlan(slide)));
  expect(spansOf(staggered)).toEqual([
    [1, 2],
    [1.2, 2.2],
    [1.4, 2.4],
    [1.6, 2.6],
  ]);
  // The second stagger starts from objects that are already spread out. The earliest start, 1,
  // remains the delay, and the last object now gets it.
  const back = after(staggered, setStepStagger(staggered, 'step', 0.2, 'backward', madePlan(staggered)));
  expect(spansOf(back).map(([start]) => start)).toEqual([1.6, 1.4, 1.2, 1]);
  // All four start at 1 already, so each shift is 0 and no operation is made.
  expect(setStepStagger(slide, 'step', 0, 'forward', madePlan(slide))).toEqual({ operation: null });
});

test('a part of a step waits by itself; moves and jumps from its start go along', () => {
  // A single keyframe at time 0 is a jump, with a span that starts and ends at 0.
  const jump = { target: { objectId: 'b', parameter: 'opacity' }, keyframes: [{ id: 'jump', time: 0, value: 0.5 }] };
  const slide = madeSlide(boxes, [stepOf([move('a', { time: 1, value: 500 }), jump])]);
  // Only `b` is named, so `a` keeps its span from 0 to 1 although both belong to the same step.
  const later = after(slide, setStepDelay(slide, 'step', 0.5, madePlan(slide), ['b']));
  expect(spansOf(later)).toEqual([
    [0, 1],
    [0.5, 0.5],
  ]);
  const all = after(slide, setStepDelay(slide, 'step', 0.5, madePlan(slide)));
  expect(spansOf(all)).toEqual([
    [0.5, 1.5],
    [0.5, 0.5],
  ]);
});

test('effects and their length follow the step', () => {
  // The effect's own delay of 0.5 is the delay of the step. Only the 0.5 seconds after it double,
  // which is why `delay` stays and `duration` becomes 1.
  const effects = [{ objectId: 'a', kind: 'enter', effect: 'fade', duration: 0.5, delay: 0.5 }] as const;
  const slide = playingSlide(boxes, [stepOf([], { effects })]);
  const longer = after(slide, setStepDuration(slide, 'step', 1, madePlan(slide)));
  expect(stepEditForm(longer, 'step')!.effects).toMatchObject([{ delay: 0.5, duration: 1 }]);
});

test('objects leave a step for a click of their own, behind all that plays on this one, and come back', () => {
  const curves = boxes.slice(0, 2).map(({ id }) => move(id, { time: 1, value: 500 }));
  // `beside` plays on the same click as the first step. The step split off has to come after it,
  // or `beside` would move to the new click.
  const steps = [stepOf(curves), { ...stepOf([]), id: 'beside', start: 'with-previous' as const }];
  const slide = madeSlide(boxes, steps);
  const split = after(slide, splitStep(slide, 'step', ['b']));
  expect(split.steps.map((step) => [step.start, step.curves.map(({ target }) => target.objectId)])).toEqual([
    [undefined, ['a']],
    ['with-previous', []],
    [undefined, ['b']],
  ]);
  // Rejoining must restore the steps exactly, with no trace of the split left in them.
  expect(after(split, rejoinStep(split, 'step', ['b'])).steps).toEqual(slide.steps);
  expect(splitStep(slide, 'step', ['a', 'b']).refusal).toContain('some but not all');
});

test('a step that repeats plays alone, and loops start before it ends', () => {
  const curves = [move('a', { time: 1, value: 500 })];
  const slide = madeSlide(boxes, [stepOf(curves, { repeatCount: 3 }), { ...stepOf([]), id: 'next' }]);
  const scene = madePlan(slide);
  expect(setStepStart(slide, 'next', 'with-previous', scene).refusal).toContain('repeats');
  // The step ends at 1, so a loop start of 2 lies behind its end and is refused, while 0.5 is
  // stored.
  expect(repeatAndLoopEdit(slide, 'step', { loopStart: 2 }, scene).refusal).toContain('can’t loop from 2');
  expect(after(slide, repeatAndLoopEdit(slide, 'step', { loopStart: 0.5 }, scene)).steps[0]!.loopStart).toBe(0.5);
});
