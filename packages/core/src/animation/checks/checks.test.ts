/*
 * Checks how authored animation is fitted to the objects of a slide, why single cues can't play,
 * and which keyframes, axes, loops and paths of a step give way to others. The tests share four
 * objects and two small builders, so a case states just its curves. Most expectations compare the
 * joined place of an issue, which pins both what is told and in which order.
 */
import { expect, test } from 'vitest';
import type { AnimationKeyframe, PresentationStep } from '../records.ts';
import { emptyLoops, keyframesAtSameTime, orientingPathClashes, pointAxisClashes } from './curve-clashes.ts';
import { cueProblem, validatePresentationAnimation, type WordedRecord } from './fit-to-objects.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
/**
 * The marker `k3x9a2` in the title's text is the paragraph id that the cue cases ask for. `empty`
 * has no text at all, and `letters` is a text with a model, which takes its own branch for clips.
 */
const objects: WordedRecord[] = [
  { id: 'title', type: 'text', frame, text: 'One <!-- id: k3x9a2 -->\n\nTwo' },
  { id: 'empty', type: 'text', frame },
  { id: 'picture', type: 'image', frame },
  { id: 'letters', type: 'text', frame, text: 'A', model: { type: 'extrusion', depth: 1, bevel: 0 } },
];
const key = (id: string, time: number, value: AnimationKeyframe['value'], more = {}) => ({ id, time, value, ...more });
const step = (id: string, curves: Record<string, readonly AnimationKeyframe[]>): PresentationStep => ({
  id,
  minDuration: 0,
  curves: Object.entries(curves).map(([name, keyframes]) => {
    // The first dot ends the object id and the rest is the parameter: `title.frame.position` gives
    // `title` and `frame.position`. An id with a dot in it would be cut wrongly here.
    const [objectId = '', ...parameter] = name.split('.');
    return { target: { objectId, parameter: parameter.join('.') }, keyframes };
  }),
});

test('what can play stays, and the rest is told at its place', () => {
  const { animation, issues, authoredEmptyStepIds } = validatePresentationAnimation(
    {
      initial: [{ target: { objectId: 'gone', parameter: 'opacity' }, value: 0 }],
      steps: [
        step('a', { 'title.opacity': [key('k', 1, 0.5), key('l', 2, 'much')], 'picture.crop': [key('k', 1, 1)] }),
        step('b', { 'gone.opacity': [key('k', 1, 0)] }),
        step('c', {}),
      ],
    },
    objects,
  );
  expect(animation.initial).toBeUndefined();
  // All three steps stay, though two have no curves left. In step `a` the bad value costs one
  // keyframe, while the unknown parameter costs the whole curve.
  expect(animation.steps.map(({ curves }) => curves.map(({ keyframes }) => keyframes.length))).toEqual([[1], [], []]);
  // Step `b` lost its curve in the fitting and so isn't listed; `c` came without one.
  expect(authoredEmptyStepIds).toEqual(['c']);
  expect(issues.map(({ code, at }) => [code, at.join('.')])).toEqual([
    ['unknown-object', 'initial.gone.opacity'],
    ['ignored-animation-value', 'steps.a.curves.title.opacity.keyframes.l'],
    ['ignored-animation', 'steps.a.curves.picture.crop'],
    ['unknown-object', 'steps.b.curves.gone.opacity'],
  ]);
});

test.each([
  [{ type: 'paragraph', object: 'title', paragraph: 'k3x9a2' }, undefined],
  [{ type: 'paragraph', object: 'title', paragraph: 'k4x9a2' }, 'cue.paragraph'],
  [{ type: 'paragraph', object: 'empty', paragraph: 'k3x9a2' }, 'cue.no-text'],
  [{ type: 'paragraph', object: 'picture', paragraph: 'k3x9a2' }, 'cue.not-text'],
  [{ type: 'play', object: 'picture' }, 'cue.media-type'],
  [{ type: 'clip', object: 'letters', action: 'Walk', stride: 1 }, 'cue.text-stride'],
  [{ type: 'clip', object: 'title', action: 'Walk' }, 'cue.not-model'],
  [{ type: 'play', object: 'gone' }, 'scene.not-on-slide'],
] as const)('cue %j: %s', (cue, problem) => {
  const object = objects.find(({ id }) => id === cue.object);
  expect(cueProblem(cue, object)?.code).toBe(problem);
});

test('keyframes that others of their step keep from playing', () => {
  const point = (x: number) => ({ x, y: 0 });
  const path = { path: { geometry: 'M 0 0 L 1 0', orient: true } };
  const told = (issues: readonly { readonly at: readonly unknown[] }[]) => issues.map(({ at }) => at.join('.'));
  // Three keyframes at time 1 make two neighbouring pairs, so `k` and `l` are told and the last,
  // `m`, is not.
  const same = step('a', { 'title.opacity': [key('k', 1, 0), key('l', 1, 1), key('m', 1, 0)] });
  expect(told(keyframesAtSameTime([same]))).toEqual(
    ['a.curves.title.opacity.keyframes.k', 'a.curves.title.opacity.keyframes.l'].map((at) => `steps.${at}`),
  );

  const axis = step('a', { 'title.frame.position': [key('k', 1, point(1))], 'title.frame.x': [key('k', 1, 1)] });
  expect(told(pointAxisClashes([axis]))).toEqual(['steps.a.curves.title.frame.x']);

  const looping = (loopKeyframe: string) => {
    const { curves, ...rest } = step('a', { 'title.opacity': [key('k', 1, 0.5), key('m', 2, 1)] });
    return { ...rest, curves: curves.map((curve) => ({ ...curve, loop: { mode: 'repeat' as const, loopKeyframe } })) };
  };
  expect(told(emptyLoops([looping('k'), looping('m')]))).toEqual(['steps.a.curves.title.opacity']);

  // The position turns the object from 0 to 1. A translation from 0.5 to 2 overlaps that, but one
  // that starts at 1 merely touches it and doesn't clash.
  const turning = (start: number) =>
    step('a', {
      'title.frame.position': [key('k', 1, point(1), path)],
      'title.translation': [key('m', 2, point(1), { start, ...path })],
    });
  expect(told(orientingPathClashes([turning(0.5)]))).toEqual(['steps.a.curves.title.translation.keyframes.m']);
  expect(orientingPathClashes([turning(1)])).toEqual([]);
});
