/*
 * Checks the line that stepSummary gives for a step, word for word. Small slides are built with
 * playingSlide and read through a scene from madePlan. The table pairs each expected line with the
 * content of one step, and the line serves as the name of its test, too. The tests after it cover
 * how unnamed texts are shortened and how paragraphs are numbered, the last one on steps made by a
 * real delivery edit instead of by hand.
 */
import type { AnimationValue, PresentationStep } from '@velmora/core/animation/records';
import { expect, test } from 'vitest';
import { applyToPlan } from '../../apply-to-plan.ts';
import { madePlan } from '../../made-slide.ts';
import { deliverByParagraph } from '../effects/delivery.ts';
import { playingSlide } from '../recording/recorded-edits.ts';
import { slideOfPlan } from '../seen-slide.ts';
import { stepSummary } from './summary.ts';

/**
 * Both objects start from this frame, and the cases lean on its numbers: a curve that sets frame.y
 * to 100 changes nothing, while one that goes to 50 and back to 100 returns.
 */
const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { id: 'box', name: 'Logo', type: 'shape', shapeType: 'rectangle', frame };
const title = { id: 'title', name: 'Title', type: 'text', text: 'Hello', frame };

/**
 * The first value comes at 1 s, not at 0, so each curve moves on from what the object holds before
 * the step.
 */
const curve = (parameter: string, ...values: readonly AnimationValue[]) => ({
  target: { objectId: 'box', parameter },
  keyframes: values.map((value, index) => ({ id: `${parameter}-${index}`, time: index + 1, value })),
});

/** As an entrance is written that brings an object back. */
const comingBack = (parameter: string, from: number, to: number) => ({
  target: { objectId: 'box', parameter },
  keyframes: [
    { id: `${parameter}-from`, time: 0, value: from, interpolation: 'hold' as const },
    { id: `${parameter}-to`, time: 1, value: to },
  ],
});

const fade = { objectId: 'title', kind: 'enter', effect: 'fade', duration: 0.5 } as const;

/**
 * The numbers pick the verb: 720 degrees are two whole turns and spin, 90 only rotate. In the
 * first case frame.y stays at 100 and the move is told by frame.x alone.
 */
const CASES: readonly (readonly [string, Partial<PresentationStep>])[] = [
  ['Logo moves and spins', { curves: [curve('frame.x', 500), curve('frame.y', 100), curve('rotation', 720)] }],
  ['Logo bounces', { curves: [curve('frame.y', 50, 100)] }],
  ['Logo resizes', { curves: [curve('frame.x', 50), curve('frame.width', 300)] }],
  ['Logo blinks and pulses', { curves: [curve('opacity', 0, 1), curve('scale.x', 2, 1)] }],
  ['Logo fades in and scales', { curves: [comingBack('opacity', 0, 1), comingBack('scale.x', 0.8, 1)] }],
  ['Logo fades out', { curves: [curve('opacity', 0)] }],
  ['Logo moves', { curves: [curve('pathOffset', 0.1), curve('frame.x', 500)] }],
  ['Logo changes color', { curves: [curve('fill', { type: 'solid', color: '#ff0000' })] }],
  ['Logo rotates; Title fades in', { curves: [curve('rotation', 90)], effects: [fade] }],
  ['Title fades in; Logo moves', { curves: [{ ...curve('frame.x', 500) }], effects: [fade] }],
  ['Pause', { minDuration: 2 }],
  ['', {}],
];

test.each(CASES)('%s', (summary, content) => {
  // Where a case has both objects, they begin together, so the order of the slide decides which is
  // told first. That order is taken from the expected line.
  const objects = summary.startsWith('Title') ? [title, box] : [box, title];
  const slide = playingSlide(objects, [{ id: 'step', minDuration: 0, curves: [], ...content }]);
  expect(stepSummary(slide, 'step', madePlan(slide))).toBe(summary);
});

// The limit is 24 signs. The second text is cut after a whole word; the third has no spaces to cut
// at and is cut after exactly 24 signs.
test.each([
  ['We grow slowly', 'We grow slowly fades in'],
  ['We grow slowly, and then all at once', 'We grow slowly, and then… fades in'],
  ['字'.repeat(40), `${'字'.repeat(24)}… fades in`],
])('a text without a name is called by few of its words: %s', (words, summary) => {
  const slide = playingSlide(
    [{ id: 'title', type: 'text', text: words, frame }],
    [{ id: 'step', minDuration: 0, curves: [], effects: [fade] }],
  );
  expect(stepSummary(slide, 'step', madePlan(slide))).toBe(summary);
});

test('paragraphs that are called one by one are counted as their reader does', () => {
  // The empty line between the two paragraphs isn't counted, so the second one is expected as
  // paragraph 2, not 3.
  const still = playingSlide([{ id: 'title', type: 'text', text: 'Bound every queue\n\nShed load early', frame }], []);
  const delivery = deliverByParagraph({ ...still, stepDuration: 0.5 }, 'title', { firstShown: false, at: 0 })!;
  const slide = slideOfPlan(still, applyToPlan(madePlan(still), delivery));
  expect(slide.steps.map(({ id }) => stepSummary(slide, id, madePlan(slide)))).toEqual([
    'Bound… reveals paragraph 1',
    'Bound… reveals paragraph 2',
  ]);
});
