/*
 * Compares a slide before and after an edit and expects a refusal only for what the edit itself
 * made worse. The slides share one nested set of objects and differ in their steps, so each test
 * isolates one of the checks that `animationEditRefusal` runs in turn. The first refusal found is
 * the answer, and undefined lets the edit pass. The last test asks separately whether a group can
 * be scaled.
 */
import { expect, test } from 'vitest';
import type { AnimationValue, PresentationStep } from '../animation/records.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import { animationEditRefusal, groupScaleAnimatedRefusal } from './animation-checks.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
/**
 * Two groups deep, so that a mark on `a` has to climb past `g` to reach `outer`.
 */
const objects: ObjectRecord[] = [
  { id: 'outer', type: 'group' },
  { id: 'g', type: 'group', parent: 'outer' },
  { id: 'a', type: 'text', parent: 'g', frame },
];
/**
 * The step id stays `one` by default because the checks pair old and new steps by id; another id
 * would make the step count as new.
 */
const step = (parameter: string, values: readonly (readonly [time: number, value: AnimationValue])[], id = 'one') => ({
  id,
  minDuration: 0,
  curves: [
    {
      target: { objectId: 'a', parameter },
      keyframes: values.map(([time, value], index) => ({ id: `k${index}`, time, value })),
    },
  ],
});
const slide = (...steps: PresentationStep[]) => ({ objects, steps });

test('keyframes may not land on one another, but those that lie so may stay', () => {
  const apart = slide(
    step('opacity', [
      [0, 0],
      [1, 1],
    ]),
  );
  const met = slide(
    step('opacity', [
      [1, 0],
      [1, 1],
    ]),
  );
  // Differs from `met` in a value only: the curve is compared again, but has no more clashes than
  // before.
  const moved = slide(
    step('opacity', [
      [1, 0.5],
      [1, 1],
    ]),
  );
  const clash = { code: 'edit.keyframe-clash', values: { curve: 'a.opacity', time: 1 } };
  expect([animationEditRefusal(apart, met), animationEditRefusal(met, moved)]).toEqual([clash, undefined]);
});

test('a problem that was there before refuses nothing', () => {
  const broken = slide(step('strokeless', [[0, 1]]));
  // An empty slide had no such problem, so it counts as new here; below, the same message is known
  // from before and is passed over.
  expect(animationEditRefusal(slide(), broken)).toMatchObject({ code: expect.stringContaining('animation.') });
  expect(animationEditRefusal(broken, broken)).toBeUndefined();
});

test('nothing shows an object before the effect that brings it in', () => {
  const entrance: PresentationStep = {
    id: 'in',
    minDuration: 0,
    curves: [],
    effects: [{ objectId: 'a', kind: 'enter', effect: 'fade', duration: 1 }],
  };
  // The new step `one` comes ahead of `in`, so its opacity keyframe would decide how `a` looks
  // before the fade does.
  expect(animationEditRefusal(slide(entrance), slide(step('opacity', [[0, 1]]), entrance))).toEqual({
    code: 'animation.keyed-before-entrance',
    values: { step: 'in', id: 'a' },
  });
});

test('no keyframes come under an effect, but those that are there may change', () => {
  const effects = [{ objectId: 'a', kind: 'emphasis', effect: 'pulse', duration: 1 }] as const;
  // Both keep the effect and the same curve target, so going from one to the other adds no curve
  // under the pulse.
  const [dim, brighten] = [0.5, 1].map((value) => ({ ...step('opacity', [[0, value]]), effects }));
  const alone = { id: 'one', minDuration: 0, curves: [], effects };
  expect(animationEditRefusal(slide(alone), slide(dim!))).toEqual({
    code: 'animation.effect-keys',
    values: { curve: 'a.opacity', step: 'one', id: 'a' },
  });
  expect(animationEditRefusal(slide(dim!), slide(brighten!))).toBeUndefined();
  // The effect is gone after this edit, so the keyframes replace it instead of lying under it.
  expect(animationEditRefusal(slide(alone), slide(step('opacity', [[0, 1]])))).toBeUndefined();
});

// A text style always brings lengths from the theme, while a number counts only when null hands it
// back to the theme: 30 is the author's own and can be scaled.
test.each([
  ['textStyle', 'title', true],
  ['fontSize', null, true],
  ['fontSize', 30, false],
  ['frame.x', 5, false],
])('a member that animates %s to %j keeps its group from being scaled: %s', (parameter, value, isRefused) => {
  const refusal = groupScaleAnimatedRefusal(objects, slide(step(parameter, [[0, value]])));
  const message = { code: 'edit.group-scale-animated', values: { id: 'a', group: 'outer' } };
  expect(refusal('outer')).toEqual(isRefused ? message : undefined);
});
