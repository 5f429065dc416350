/*
 * Plans effects on small slides built in memory and checks what the slides hold afterwards. A
 * choice goes through the planner, and its operation is applied to a plan made from the slide,
 * from which a new slide is read back. That slide can be fed into the next choice, so tests build
 * up an animation step by step. Outcomes are compared as effect names per step, as sampled
 * visibility, as cues or as the text of a refusal.
 */
import type { EffectKind, PresentationStep } from '@velmora/core/animation/records';
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { applyToPlan } from '../../apply-to-plan.ts';
import { madePlan } from '../../made-slide.ts';
import { playingSlide } from '../recording/recorded-edits.ts';
import { slideOfPlan } from '../seen-slide.ts';
import { EffectPlanner } from './planner.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const box = { id: 'box', type: 'shape', shapeType: 'rectangle', frame };
/**
 * Two paragraphs, parted by the blank line, the first with two words: enough to tell entrances by
 * word from entrances by paragraph.
 */
const words = { id: 'words', type: 'text', text: 'One two\n\nThree', frame };
const context = { size: { width: 1920, height: 1080 } };

/**
 * The curves stay empty because the effect is named, not keyed; its motion is worked out when the
 * slide is played.
 */
const effectStep = (id: string, kind: EffectKind, effect: string, objectId = 'box'): PresentationStep => ({
  id,
  minDuration: 0,
  curves: [],
  effects: [{ objectId, kind, effect, duration: 0.5 }],
});

/**
 * Without a `stepId` the effect is meant for a new step, by default after the last one. The cast
 * widens `null`, so that callers may pass the id of a step whose effect is exchanged.
 */
function plannerOn(
  slide: ResolvedSlide,
  { ids = ['box'], at = slide.steps.length, stepId = null as string | null } = {},
): EffectPlanner {
  // A new step's effect lasts as long as `stepDuration`, so 0.5 has it finished at the 0.5 seconds
  // sampled below.
  return new EffectPlanner({ slide: { ...slide, stepDuration: 0.5 }, objectIds: ids, at, stepId, context });
}

/**
 * A refusal hands back the slide it was given. So does a plan with nothing to do, whose
 * `operation` is null, whereas after a refusal `operation` is absent.
 */
function chosen(slide: ResolvedSlide, kind: EffectKind, effect: string, place: Parameters<typeof plannerOn>[1] = {}) {
  const answer = plannerOn(slide, place).planned({ kind, effect });
  if ('refusal' in answer) return { slide, refusal: answer.refusal };
  const { operation } = answer;
  return { slide: operation ? slideOfPlan(slide, applyToPlan(madePlan(slide), operation)) : slide, operation };
}

/**
 * One inner list per step, so a step without effects still shows, as an empty list.
 */
const effectsOf = (slide: ResolvedSlide) =>
  authoredAnimation(slide).steps.map(({ effects = [] }) => effects.map(({ kind, effect }) => `${kind} ${effect}`));

test('an effect comes in a new step, and then changes there', () => {
  const first = chosen(playingSlide([box], []), 'enter', 'rise').slide;
  expect(effectsOf(first)).toEqual([['enter rise']]);
  const stepId = first.steps[0]!.id;
  const sight = (time: number) =>
    heldSample(first, { stepId, time }, context).value({ objectId: 'box', parameter: 'visible' });
  // Hidden before the first step, in sight once the entrance has ended.
  expect([heldSample(first, { stepId: null, time: 0 }, context).objects[0], sight(0.5)]).toMatchObject([
    { visible: false },
    true,
  ]);
  expect(effectsOf(chosen(first, 'enter', 'fade', { stepId }).slide)).toEqual([['enter fade']]);
  expect(chosen(first, 'enter', 'rise', { stepId }).operation).toBeNull();
  // These choices all start from `first`, not from each other. An effect of another kind doesn't
  // replace the entrance though its step is given: it gets a step of its own behind it.
  expect(effectsOf(chosen(first, 'emphasis', 'spin', { stepId }).slide)).toEqual([['enter rise'], ['emphasis spin']]);
});

test('words that are read from the right are wiped from there, unless their author chose another way', () => {
  const wiped = (more: object) => {
    const { slide } = chosen(playingSlide([{ ...words, ...more }], []), 'enter', 'wipe', { ids: ['words'] });
    return (slide.objects[0] as { readonly wipe?: { readonly angle: number } }).wipe?.angle;
  };
  const own = { progress: 1, angle: 0, feather: 0 };
  // Left to right leaves no wipe on the object, hence undefined. The author's angle of 0 must
  // survive, so a check for a falsy angle would wrongly turn it into 270.
  expect([wiped({}), wiped({ textDirection: 'rtl' }), wiped({ textDirection: 'rtl', wipe: own })]).toEqual([
    undefined,
    270,
    0,
  ]);
});

test('an object leaves and comes back, and each of its effects can still be exchanged', () => {
  let slide = playingSlide([box], []);
  for (const [kind, effect] of [
    ['enter', 'fade'],
    ['exit', 'sink'],
    ['enter', 'appear'],
  ] as const) {
    // The slide grows with each round, so the default place moves along and the effects line up in
    // the order chosen.
    slide = chosen(slide, kind, effect).slide;
  }
  expect(effectsOf(slide)).toEqual([['enter fade'], ['exit sink'], ['enter appear']]);
  for (const [place, kind, effect] of [
    [0, 'enter', 'scale'],
    [1, 'exit', 'fade'],
    [2, 'enter', 'blur'],
  ] as const) {
    slide = chosen(slide, kind, effect, { stepId: slide.steps[place]!.id }).slide;
  }
  expect(effectsOf(slide)).toEqual([['enter scale'], ['exit fade'], ['enter blur']]);
});

// The number is where the new step would go: with one step there, 0 is before it and 1 after it. A
// box that fades out in step `a` is therefore gone at 1, and one that fades in there isn't in
// sight yet at 0.
test.each([
  ['gone already', [effectStep('a', 'exit', 'fade')], 'exit', 'disappear', 1, 'already hidden'],
  ['gone already', [effectStep('a', 'exit', 'fade')], 'emphasis', 'pulse', 1, 'isn’t visible'],
  ['not there yet', [effectStep('a', 'enter', 'fade')], 'emphasis', 'pulse', 0, 'isn’t visible'],
  ['there already', [effectStep('a', 'enter', 'appear')], 'enter', 'appear', 1, 'already visible'],
  ['brought in later', [effectStep('a', 'enter', 'fade')], 'enter', 'fade', 0, 'later step'],
  ['no words', [], 'enter', 'words', 0, 'can’t use'],
] as const)('what is %s refuses %j %s %s', (_, steps, kind, effect, at, sentence) => {
  expect(chosen(playingSlide([box], steps), kind, effect, { at }).refusal).toContain(sentence);
});

test('only what all selected objects can take is offered', () => {
  const offered = (ids: readonly string[], kind: EffectKind = 'enter') =>
    plannerOn(playingSlide([box, words], []), { ids: [...ids] })
      .choices(kind)
      .map(({ id }) => id);
  expect(offered(['words'])).toEqual(expect.arrayContaining(['fade', 'paragraphs', 'words', 'typewriter']));
  expect(offered(['words', 'box'])).not.toContain('words');
  // Compared whole, so the order of the menu counts here too.
  expect(offered(['box'], 'exit')).toEqual(['disappear', 'fade', 'sink', 'scale', 'blur']);
});

test('words come in the pieces that were chosen, unless another step has them in others', () => {
  const { slide } = chosen(playingSlide([words], []), 'enter', 'words', { ids: ['words'] });
  expect(slide.objects[0]).toMatchObject({ enter: { basedOn: 'word', progress: 1 } });
  expect(effectsOf(slide)).toEqual([['enter pieces']]);
  const stepId = slide.steps[0]!.id;
  const letters = chosen(slide, 'enter', 'typewriter', { ids: ['words'], stepId }).slide;
  expect(letters.objects[0]).toMatchObject({ enter: { basedOn: 'character' } });
  // The size of the pieces is kept on the object, not in the step. Exchanging the effect in its
  // own step may change it, but a second step can't ask for letters while the first still goes by
  // words.
  expect(chosen(slide, 'enter', 'typewriter', { ids: ['words'] }).refusal).toContain('word by word in “Step 1”');
});

test('paragraphs come with a click each, in a new step or in place of another effect, unless they are one line', () => {
  const clicksOf = (slide: ResolvedSlide) => authoredAnimation(slide).steps.map(({ cues = [] }) => cues.length);
  const ids = ['words', 'more'];
  const texts = [words, { ...words, id: 'more', text: 'Four\n\nFive\n\nSix' }];
  const both = chosen(playingSlide(texts, []), 'enter', 'paragraphs', { ids }).slide;
  // Two paragraphs and three make five steps with one cue each, all of the first object's before
  // the second's.
  expect([effectsOf(both), clicksOf(both)]).toEqual([
    [[], [], [], [], []],
    [1, 1, 1, 1, 1],
  ]);
  const called = authoredAnimation(both).steps.flatMap(({ cues = [] }) =>
    cues.map(({ cue }) => 'object' in cue && cue.object),
  );
  expect(called).toEqual(['words', 'words', 'more', 'more', 'more']);

  // `left` is what remains of effects per step. The old step takes the first paragraph and a new
  // one the second; where the text has a fill, the fade stays beside the first cue.
  for (const [effect, object, left] of [
    ['fade', words, [[], []]],
    ['words', words, [[], []]],
    ['fade', { ...words, fill: { type: 'solid', color: '#fff' } }, [['enter fade'], []]],
  ] as const) {
    const { slide } = chosen(playingSlide([object], []), 'enter', effect, { ids: ['words'] });
    const stepId = slide.steps[0]!.id;
    const changed = chosen(slide, 'enter', 'paragraphs', { ids: ['words'], stepId }).slide;
    expect([effectsOf(changed), clicksOf(changed)]).toEqual([left, [1, 1]]);
  }
  // Text on a path is a single line, so it comes in as pieces in one step instead.
  const line = { ...words, textPath: { type: 'arch', bend: 0.5 } };
  expect(effectsOf(chosen(playingSlide([line], []), 'enter', 'paragraphs', { ids: ['words'] }).slide)).toEqual([
    ['enter pieces'],
  ]);
});

test('a video starts with the group that brings it in', () => {
  const video = { id: 'film', type: 'video', parent: 'group', file: 'film.mp4', frame };
  const play: PresentationStep = {
    id: 'play',
    minDuration: 0,
    curves: [],
    cues: [{ id: 'cue', time: 0, cue: { type: 'play', object: 'film' } }],
  };
  const slide = playingSlide([{ id: 'group', type: 'group' }, video], [play]);
  const { steps } = chosen(slide, 'enter', 'fade', { ids: ['group'] }).slide;
  // No step was given, yet the group's entrance joins the step that plays the film instead of
  // adding a second one.
  expect(steps).toHaveLength(1);
  expect(steps[0]).toMatchObject({ cues: [{ cue: { type: 'play', object: 'film' } }] });
});
