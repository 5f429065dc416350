/*
 * Checks the copying and pasting of object animations from end to end. Slides are built in memory,
 * the animation of one object is copied, and the operation that pasting answers with is applied to
 * a plan, so that the tests read values sampled from the resulting slide and not the operation
 * itself. The cases cover pasting to another slide, where new steps come after the slide's own,
 * pasting within the same slide, where the existing steps change, and targets that are refused or
 * skipped. The last test checks by itself how a rotation is told for another object.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { AnimationValue, InitialValue, PresentationStep } from '@velmora/core/animation/records';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { applyToPlan } from '../../apply-to-plan.ts';
import { identifyTextParagraphs } from '../../identify-paragraphs.ts';
import { madePlan } from '../../made-slide.ts';
import { deliverByParagraph } from '../effects/delivery.ts';
import { playingSlide } from '../recording/recorded-edits.ts';
import { slideOfPlan } from '../seen-slide.ts';
import { copyAnimation } from './copy.ts';
import { pasteAnimationOperation } from './paste.ts';
import { turnFrom } from './turns.ts';

const context = { size: { width: 1920, height: 1080 } };
const here = { folder: 'talk', presentation: 'talk', root: 'talk' };
const shape = { type: 'shape', shapeType: 'rectangle' };
/**
 * The numbers of these two make the results easy to tell apart: the large one is three times as
 * wide and high, and its middle is at x 650 where that of the small one is at 150.
 */
const small = { ...shape, id: 'small', frame: { x: 100, y: 100, width: 100, height: 50 } };
const large = { ...shape, id: 'large', frame: { x: 500, y: 300, width: 300, height: 150 } };

/**
 * The id of each keyframe is made from object, parameter and time, so frame.x at 0.5 on the small
 * object gives small-frame-x-0-5. Two curves for the same object and parameter in different steps
 * would share ids if they had a time in common.
 */
function curve(parameter: string, values: Readonly<Record<number, AnimationValue>>, objectId = 'small') {
  const keyframes = Object.entries(values).map(([time, value]) => {
    return {
      id: `${objectId}-${parameter.replace('.', '-').toLowerCase()}-${time.replace('.', '-')}`,
      time: Number(time),
      value,
    };
  });
  return { target: { objectId, parameter }, keyframes };
}

/**
 * The content is spread last, so whatever a test gives replaces the defaults.
 */
const step = (id: string, content: Partial<PresentationStep>): PresentationStep => ({
  id,
  minDuration: 0,
  curves: [],
  ...content,
});

/**
 * Whether both slides are the same reference decides the presentation: the same one pastes within
 * the slide, any other pretends to be in another presentation and so gets new steps.
 */
function pasted(
  from: ResolvedSlide,
  to: ResolvedSlide,
  {
    objectIds = ['large'],
    source = 'small',
    presentation = from === to ? here : { ...here, presentation: 'other' },
  } = {},
) {
  // Source objects in these tests have something to copy; a null here would only fail later,
  // inside the paste.
  const copy = copyAnimation(from, source, here, context)!;
  const scene = madePlan(to);
  const answer = pasteAnimationOperation({ slide: to, copy, objectIds, source: presentation, scene });
  // After a refusal the slide stays as it was, so a test can still read it along with the refusal.
  const slide = answer.operation ? slideOfPlan(to, applyToPlan(scene, answer.operation)) : to;
  // The place is an index into the steps after pasting, not before.
  const valueAt = (parameter: string, place: number, time: number, objectId = 'large') =>
    heldSample(slide, { stepId: slide.steps[place]!.id, time }, context).value({ objectId, parameter });
  return { ...answer, slide, valueAt };
}

test('an object on another slide moves as far from its own place, and grows in proportion', () => {
  const grows = step('grow', {
    curves: [curve('frame.position', { 1: { x: 150, y: 100 } }), curve('frame.width', { 1: 200 })],
  });
  // The first copied step holds nothing for the small object, so it isn't pasted, while this one
  // follows a pasted step and keeps its start.
  const back = step('back', { start: 'after-previous', curves: [curve('opacity', { 0.5: 0.5 })] });
  const { slide, valueAt } = pasted(
    playingSlide([small], [step('other', {}), grows, back]),
    playingSlide([large], [step('own', { curves: [curve('opacity', { 1: 0.2 }, 'large')] })]),
  );
  expect(slide.steps.map(({ start }) => start)).toEqual([undefined, undefined, 'after-previous']);
  // The width doubles from 100 to 200, so 300 becomes 600.
  expect(valueAt('frame.width', 1, 1)).toBe(600);
  // The middle goes from 150 to 250, so that of the large one from 650 to 750.
  expect([valueAt('frame.x', 1, 1), valueAt('frame.y', 1, 1)]).toEqual([450, 300]);
  expect([valueAt('opacity', 0, 1), valueAt('opacity', 2, 0.5)]).toEqual([0.2, 0.5]);
});

test('what the copied object held at first begins with the pasted steps where earlier ones move the other object', () => {
  // The small object rests at x 100 and is held at 0 first, so it begins 100 to the left. For the
  // large one, which rests at 500, that means 400.
  const initial: InitialValue[] = [{ target: { objectId: 'small', parameter: 'frame.x' }, value: 0 }];
  const from = playingSlide([small], [step('in', { curves: [curve('frame.x', { 1: 100 })] })], initial);
  const still = pasted(from, playingSlide([large], []));
  expect(still.slide.initial).toMatchObject([{ target: { objectId: 'large', parameter: 'frame.x' }, value: 400 }]);
  const own = step('own', { curves: [curve('frame.x', { 1: 800 }, 'large')] });
  const { slide, valueAt } = pasted(from, playingSlide([large], [own]));
  expect(slide.initial ?? []).toEqual([]);
  // An initial value of 400 would also change what the object's own step starts from, so the
  // pasted step jumps there at its time 0 instead and then moves on to 500.
  expect([valueAt('frame.x', 0, 1), valueAt('frame.x', 1, 0), valueAt('frame.x', 1, 1)]).toEqual([800, 400, 500]);
});

test('on its own slide the animation comes in the same steps, in place of what moved there', () => {
  const move = step('move', {
    curves: [
      curve('frame.x', { 1: 200 }),
      curve('frame.position', { 0.5: { x: 0, y: 10 }, 1: { x: 0, y: 20 } }, 'large'),
      curve('opacity', { 1: 0.5 }, 'large'),
    ],
  });
  const fade = step('fade', { effects: [{ objectId: 'small', kind: 'enter', effect: 'fade', duration: 0.5 }] });
  const slide = playingSlide([small, large], [fade, move]);
  // The copied object is selected too, and is left out without hindering the other.
  const { slide: after, valueAt } = pasted(slide, slide, { objectIds: ['small', 'large'] });
  expect(after.steps).toHaveLength(2);
  expect(authoredAnimation(after).steps[0]!.effects).toHaveLength(2);
  // The copied frame.x replaces only one axis of the large object's frame.position: x goes to 500
  // + 100, while y still ends at 20 and the opacity curve stays.
  expect(['frame.x', 'frame.y', 'opacity'].map((parameter) => valueAt(parameter, 1, 1))).toEqual([600, 20, 0.5]);
});

test('words come in as the copied ones do', () => {
  const words = (id: string, text: string, enter?: object) => ({
    ...small,
    id,
    type: 'text',
    text,
    ...(enter && { enter }),
  });
  const enter = { basedOn: 'word', progress: 1, spread: 1 };
  const effect = { objectId: 'small', kind: 'enter', effect: 'pieces', duration: 1 } as const;
  const from = playingSlide([words('small', 'One two', enter)], [step('in', { effects: [effect] })]);
  const { slide } = pasted(from, playingSlide([words('large', 'Three four')], []));
  expect(slide.objects[0]).toMatchObject({ enter });
  expect(slide.steps[0]!.effects).toMatchObject([{ objectId: 'large', effect: 'pieces' }]);
  // Here the object already enters by character in a step of its own. Taking over the look by word
  // would change that step as well, so the paste is refused and the step is named.
  const letters = words('large', 'Three four', { ...enter, basedOn: 'character' });
  const played = playingSlide([letters], [step('own', { effects: [{ ...effect, objectId: 'large' }] })]);
  expect(pasted(from, played)).toMatchObject({ refusal: expect.stringContaining('“Step 1”') });
});

test('paragraphs are called as the copied ones are, as many as there are', () => {
  const words = (id: string, text: string) => ({ ...small, id, type: 'text', text });
  const still = playingSlide([words('small', 'One\n\nTwo\n\nThree')], []);
  const delivery = deliverByParagraph({ ...still, stepDuration: 0.5 }, 'small', { firstShown: true, at: 0 })!;
  const from = slideOfPlan(still, applyToPlan(madePlan(still), delivery));
  const { slide } = pasted(from, playingSlide([words('large', 'Four\n\nFive')], []));
  // The first paragraph is shown from the start, so three paragraphs give two steps. The target
  // has only two, so its second is called in one step and nothing is left for the other.
  expect(from.steps).toHaveLength(2);
  const called = identifyTextParagraphs(slide, 'large')!.ids[1];
  expect(slide.steps.map(({ cues }) => cues)).toMatchObject([[{ cue: { object: 'large', paragraph: called } }]]);
  expect(slide.objects[0]).toMatchObject({ enter: { delivery: expect.anything() } });
});

test.each([
  ['itself', [small], ['small'], 'Select another object'],
  ['a locked object', [small, { ...large, locked: true }], ['large'], 'locked or hidden'],
  ['an object that is played there', [small, large], ['large'], '“Pulse” animates'],
  [
    'a line',
    [small, { id: 'large', type: 'line', start: { x: 0, y: 0 }, end: { x: 9, y: 9 } }],
    ['large'],
    'can’t be pasted',
  ],
])('the animation of an object isn’t pasted onto %s', (name, objects, objectIds, sentence) => {
  const effects = [{ objectId: 'large', kind: 'emphasis', effect: 'pulse', duration: 1 } as const];
  // Only the case with this word in its name gets the pulse effect, so rewording that name changes
  // what is tested.
  const isPlayed = name.includes('played');
  const move = step('move', { curves: [curve('frame.x', { 1: 200 })], ...(isPlayed && { effects }) });
  const slide = playingSlide(objects, [move]);
  expect(pasted(slide, slide, { objectIds })).toMatchObject({
    operation: null,
    refusal: expect.stringMatching(new RegExp(sentence, 'u')),
  });
});

test('objects that can’t have the animation are named, and the others get it', () => {
  const line = { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { x: 9, y: 9 } };
  const slide = playingSlide([small, large, line], [step('move', { curves: [curve('frame.x', { 1: 200 })] })]);
  const { notice, valueAt } = pasted(slide, slide, { objectIds: ['large', 'line'] }) as ReturnType<typeof pasted> & {
    notice: string;
  };
  expect(notice).toContain('can’t be pasted onto');
  // The line is left out with a notice, and the rectangle still goes from 500 to 600.
  expect(valueAt('frame.x', 0, 1)).toBe(600);
});

test('a turn keeps its way round, and turns about the same lines', () => {
  const half = Math.SQRT1_2;
  const upright = { w: 1, x: 0, y: 0, z: 0 };
  const lying = { w: half, x: half, y: 0, z: 0 };
  // The expected result is the given turn multiplied by the lying one. Its w stays negative: the
  // same quaternion with all signs flipped is the same orientation, but turning towards it can go
  // the other way round.
  const told = turnFrom({ w: -half, x: 0, y: -half, z: 0 }, upright, lying);
  expect(told).toEqual({ w: -0.5, x: -0.5, y: -0.5, z: 0.5 });
});
