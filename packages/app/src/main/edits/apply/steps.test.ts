/*
 * Runs step operations against a small presentation, one slide "one" holding a single shape
 * "card", and reads the slide back after each run. The tests cover the life of a step, the values
 * before the first step, what a deletion does to an exit's start, and updates that must be
 * refused. Operations within a test build on each other, so their order matters. Refusals are
 * checked by message and by the stored bytes, which must stay the same.
 */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits-fixture.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const card = { id: 'card', type: 'shape', 'shape-type': 'rectangle', frame };
const opacity = { objectId: 'card', parameter: 'opacity' };
/**
 * The default time of 1 is also where `fade` puts its keyframe "k", so keyed(1) repeats what a
 * step fading to 1 already holds.
 */
const keyed = (value: number, time = 1) => ({ target: opacity, time, value });
const fade = (id: string, value: number, more: object = {}) => ({
  id,
  curves: { 'card.opacity': { keyframes: { k: { time: 1, value } } } },
  ...more,
});
const open = (slide: object) => openPresentation({ one: { objects: [card], ...slide } });
const onStep = (stepId: string) => ({ slideId: 'one', stepId });

test('steps come, change, move and go', () => {
  const { run, slide } = open({ initial: { 'card.opacity': 0 }, steps: [fade('show', 1)] });
  const ids = () => slide('one').steps?.map(({ id }) => id);
  const curves = [{ target: opacity, keyframes: [{ id: 'k', time: 2, value: 0.5 }] }];
  const { ids: made } = run({
    type: 'insertSteps',
    slideId: 'one',
    afterStepId: null,
    steps: [
      { id: 'dim', minDuration: 0, curves },
      { minDuration: 1, curves: [], name: 'Wait' },
    ],
  });
  // The second step was given no id, so the minted one has to be taken from the result.
  const wait = made.steps.created[1]!.id;
  expect(ids()).toEqual(['dim', wait, 'show']);

  const same = { type: 'updateStep', ...onStep('show'), keyframes: { k: keyed(1) } } as const;
  expect(() => run(same)).toThrow(PresentationNoChangeError);
  // Null removes "k" while "m" takes over the curve in the same update.
  run({ ...same, keyframes: { k: null, m: keyed(0.8, 3) }, name: 'Up', repeatCount: 2 });
  expect(slide('one').steps![2]).toMatchObject({
    name: 'Up',
    repeatCount: 2,
    curves: [{ keyframes: [{ id: 'm', time: 3, value: 0.8 }] }],
  });

  run({ type: 'reorderSteps', slideId: 'one', order: ['show', 'dim', wait] });
  expect(ids()).toEqual(['show', 'dim', wait]);
  run({ type: 'deleteSteps', slideId: 'one', stepIds: ['show', 'dim'] });
  // Only the waiting step is left. Nothing animates the opacity any more, so its value before the
  // first step goes too.
  expect([ids(), slide('one').initial]).toEqual([[wait], undefined]);
});

test('what an object holds before the first step is set and given back', () => {
  const { run, slide } = open({});
  const update = (value: number | null) =>
    run({ type: 'updateInitial', slideId: 'one', values: [{ target: opacity, value }] });
  update(0.5);
  expect(slide('one').initial).toEqual([{ target: opacity, value: 0.5 }]);
  update(null);
  expect(slide('one').initial).toBeUndefined();
  expect(() => update(null)).toThrow(PresentationNoChangeError);
});

test('an exit that would come together with its entrance waits for it', () => {
  const steps = [fade('show', 1), { id: 'pause' }, fade('hide', 0, { start: 'with-previous' })];
  const { run, slide } = open({ initial: { 'card.opacity': 0 }, steps });
  // Without the pause, "hide" would start together with "show"; it is changed to start after it.
  run({ type: 'deleteSteps', slideId: 'one', stepIds: ['pause'] });
  expect(slide('one').steps).toMatchObject([{ id: 'show' }, { id: 'hide', start: 'after-previous' }]);
});

// Each case pairs an update with a part of the message it must cause. In the last one "m" lands at
// 1 s, where the step's own "k" already is.
test.each([
  [{ keyframes: { k: { ...keyed(1), target: { ...opacity, objectId: 'gone' } } } }, 'Unknown object "gone"'],
  [{ keyframes: { k: { ...keyed(1), target: { ...opacity, parameter: 'volume' } } } }, 'card'],
  [{ keyframes: { a: null }, cues: { a: null } }, 'repeats event id "a"'],
  [{ loops: [{ target: { ...opacity, parameter: 'rotation' }, loop: { mode: 'repeat', loopKeyframe: 'k' } }] }, 'key'],
  [{ keyframes: { m: keyed(0) } }, 'Two keyframes of "card.opacity" would land at 1 s'],
])('%j is refused', (update, message) => {
  const { run, bytes } = open({ steps: [fade('show', 1)] });
  const before = bytes();
  expect(() => run({ type: 'updateStep', ...onStep('show'), ...update } as OperationRecord)).toThrow(message);
  expect(bytes()).toEqual(before);
});
