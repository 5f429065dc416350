/*
 * Checks that text can change between coming in paragraph by paragraph and all at once, and that
 * its steps, cues and look stay in agreement. Each test builds an operation from a slide, applies
 * it to that same slide and looks at the slide that results. Longer tests chain this: the next
 * operation has to be built from the latest slide, since it names steps and cues that the earlier
 * edit made.
 */
import type { PresentationStep } from '@velmora/core/animation/records';
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { joinOperations } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { applyToPlan } from '../../apply-to-plan.ts';
import { madePlan } from '../../made-slide.ts';
import { playingSlide } from '../recording/recorded-edits.ts';
import { slideOfPlan } from '../seen-slide.ts';
import {
  deliverByParagraph,
  deliverTogether,
  isFirstParagraphShown,
  setFirstParagraphShown,
  withDeliveryForTextPath,
} from './delivery.ts';
import { changedDelivery } from './delivery-look.ts';
import { removeEntranceOrExit } from './entrances.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const words = { id: 'words', type: 'text', text: 'One\n\nTwo\n\nThree', frame };
const context = { size: { width: 1920, height: 1080 } };
/**
 * The delay isn't zero, so that a cue that takes over the time of this entrance can be told from a
 * new one at 0.
 */
const fade: PresentationStep = {
  id: 'in',
  minDuration: 0,
  curves: [],
  effects: [{ objectId: 'words', kind: 'enter', effect: 'fade', duration: 0.5, delay: 0.2 }],
};

const made = (steps: readonly PresentationStep[] = [], object: object = words) => ({
  ...playingSlide([object], steps),
  stepDuration: 0.5,
});
/**
 * A null operation leaves the slide as it was, so a planner that declines shows up as a failed
 * expectation.
 */
const after = (slide: ResolvedSlide, operation: OperationRecord | null): ResolvedSlide => ({
  ...(operation ? slideOfPlan(slide, applyToPlan(madePlan(slide), operation)) : slide),
});
const operationOf = (answer: ReturnType<typeof changedDelivery>) => ('operation' in answer ? answer.operation : null);
/**
 * One number for each step, in order: [1, 1, 1] is three steps with a cue each, and 0 is a step
 * that calls nothing.
 */
const cuesOf = (slide: ResolvedSlide) => authoredAnimation(slide).steps.map(({ cues = [] }) => cues.length);

test('each paragraph gets a click, the first one with what brings its text in', () => {
  const delivered = after(made(), deliverByParagraph(made(), 'words', { firstShown: false, at: 0 }));
  expect(cuesOf(delivered)).toEqual([1, 1, 1]);
  // The text has no duration of its own, so it gets the slide's step duration, 0.5.
  expect(delivered.objects[0]).toMatchObject({ enter: { delivery: 'by-paragraph', duration: 0.5 } });
  expect(cuesOf(after(made(), deliverByParagraph(made(), 'words', { firstShown: true, at: 0 })))).toEqual([1, 1]);
  // The step that brings the text in takes the first cue, at the effect's delay of 0.2. Only the
  // other two paragraphs get new steps, with their cues at 0.
  const entering = after(made([fade]), deliverByParagraph(made([fade]), 'words', { firstShown: false, at: 0 }));
  expect(entering.steps.map(({ cues = [] }) => cues.map(({ time }) => time))).toEqual([[0.2], [0], [0]]);
});

test('an item of a list is called with what is nested in it', () => {
  // Only paragraphs at depth 0 get a cue, so three items make two steps.
  const list = made([], { ...words, text: '- One\n  - Inner\n- Two' });
  const delivered = after(list, deliverByParagraph(list, 'words', { firstShown: false, at: 0 }));
  expect(cuesOf(delivered)).toEqual([1, 1]);
  const { textParagraphs } = heldSample(delivered, { stepId: delivered.steps[1]!.id, time: 0 }, context);
  expect(textParagraphs.get('words')).toEqual(new Set([1, 3]));
});

test('paragraphs that are called come together again, each as slowly as before', () => {
  const slide = after(made(), deliverByParagraph(made(), 'words', { firstShown: false, at: 0 }));
  const together = after(slide, deliverTogether(slide, 'words'));
  expect(together.steps).toHaveLength(1);
  expect(together.objects[0]).not.toHaveProperty('enter.delivery');
  const progress = { objectId: 'words', parameter: 'enter.progress' };
  const { id: stepId, curves } = together.steps[0]!;
  // The end is 0 + 0.5 + (0.5 / spread) * (3 - 1). With a spread of 3 that is about 0.833; it is
  // rounded to whole microseconds, hence the tolerance.
  expect(curves[0]!.keyframes.at(-1)).toMatchObject({ time: expect.closeTo(0.5 + (2 * 0.5) / 3, 5), value: 1 });
  // Before the first step the words must be hidden. That takes an initial value of 0 besides the
  // keyframes.
  expect(heldSample(together, { stepId: null, time: 0 }, context).value(progress)).toBe(0);
  expect(heldSample(together, { stepId, time: 1 }, context).value(progress)).toBe(1);
});

test('the first paragraph loses its click and gets it back', () => {
  const slide = after(made(), deliverByParagraph(made(), 'words', { firstShown: false, at: 0 }));
  const shown = after(slide, setFirstParagraphShown(slide, 'words', { firstShown: true, at: 0 }));
  expect([isFirstParagraphShown(slide, slide.objects[0]!), isFirstParagraphShown(shown, shown.objects[0]!)]).toEqual([
    false,
    true,
  ]);
  // The text box draws nothing but words and no curve moves it, so a fade can stand in for the cue
  // that was removed.
  expect(shown.steps[0]!.effects).toMatchObject([{ kind: 'enter', effect: 'fade' }]);
  // The cue goes back into the step with the fade, which is found before the next paragraph's
  // step. The fade stood for the first paragraph alone, so it goes.
  const back = after(shown, setFirstParagraphShown(shown, 'words', { firstShown: false, at: 0 }));
  expect(cuesOf(back)).toEqual([1, 1, 1]);
  expect(back.steps[0]).not.toHaveProperty('effects');
});

test.each(['rise', 'scale', 'blur', 'wipe'])('a first paragraph without a click still comes in by “%s”', (look) => {
  const slide = after(made(), deliverByParagraph(made(), 'words', { firstShown: false, at: 0 }));
  // The look has to be on the object first: the effect that replaces the cue is derived from the
  // motion that the slide holds by then.
  const looking = after(slide, operationOf(changedDelivery(slide, slide.objects, look)));
  const shown = after(looking, setFirstParagraphShown(looking, 'words', { firstShown: true, at: 0 }));
  expect(shown.steps[0]!.effects).toMatchObject([{ kind: 'enter', effect: look }]);
});

test('a text whose paragraphs are called in its file counts as coming in by paragraph', () => {
  // The first paragraph has no id and no step calls it, so it counts as shown. The object has no
  // `enter` either: its delivery is inferred from the cues.
  const named = { ...words, text: 'One\n\nTwo <!-- id: two -->\n\nThree <!-- id: three -->' };
  const call = (paragraph: string): PresentationStep => {
    const cue = { type: 'paragraph', object: 'words', paragraph } as const;
    return { id: paragraph, minDuration: 0, curves: [], cues: [{ id: 'cue', time: 0, cue }] };
  };
  const slide = made([call('two'), call('three')], named);
  expect(isFirstParagraphShown(slide, slide.objects[0]!)).toBe(true);
  const rising = after(slide, operationOf(changedDelivery(slide, slide.objects, 'rise')));
  expect(rising.objects[0]).toMatchObject({ enter: { delivery: 'by-paragraph', from: { offset: { y: 1 } } } });
  // Steps that call paragraphs already are kept. Only the motion is given to the object, and `at`
  // has no effect.
  const given = after(slide, deliverByParagraph(slide, 'words', { firstShown: false, at: 2 }));
  expect([rising.steps, given.steps]).toEqual([slide.steps, slide.steps]);
});

test('text that is put on a path comes in one piece, in the same edit', () => {
  const slide = after(made(), deliverByParagraph(made(), 'words', { firstShown: false, at: 0 }));
  const path: OperationRecord = {
    type: 'updateObjectProperties',
    slideId: slide.id,
    objectId: 'words',
    changes: [{ property: 'textPath', value: 'M0 0L1 0' }],
  };
  const operation = withDeliveryForTextPath(slide, path);
  expect(operation.type).toBe('batch');
  // One step is left, and it calls nothing: it plays the whole text instead.
  expect(cuesOf(after(slide, operation))).toEqual([0]);
  const straight = { ...path, changes: [{ property: 'textPath', value: null }] } as OperationRecord;
  // Taking a path away needs no change of delivery, so the very same operation comes back and not
  // a batch around it.
  expect(withDeliveryForTextPath(slide, straight)).toBe(straight);
});

test('an entrance goes with everything that belongs to it', () => {
  const slide = after(made(), deliverByParagraph(made(), 'words', { firstShown: false, at: 0 }));
  expect(after(slide, removeEntranceOrExit(slide, 'words', 'enter')).steps).toEqual([]);
  // Cues belong to the entrance, so removing an exit must leave all three.
  const left = after(slide, joinOperations([removeEntranceOrExit(slide, 'words', 'exit')!]));
  expect(cuesOf(left)).toEqual([1, 1, 1]);
});
