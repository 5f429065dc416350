import { expect, test } from 'vitest';
import { checkMovieManifests, motionOfStep, type Scene3dMovieManifest, stateAtStep } from './manifest.ts';

const movie = (key: string, frames = 60) => ({ kind: 'video', key, frames }) as const;
const still = (key: string, frames = 1) => ({ still: { kind: 'still', key, frames } }) as const;
const motion = (from: number, changes = {}) => ({ from, to: from + 1, video: movie(`motion ${from}`), ...changes });
const transition = (slide: string, changes = {}) => ({
  slide,
  leaving: 2,
  arriving: 0,
  videos: { leaving: movie(`${slide} leaves`), arriving: movie(`${slide} arrives`) },
  ...changes,
});

/** Of three steps, only the second moves the layer. */
const manifest = (slide: string, changes: object = {}) =>
  ({
    slide,
    animation: { steps: [{ id: 'a' }, { id: 'b' }, { id: 'c' }] },
    states: [still('0'), still('1'), still('2')],
    motions: [motion(0), motion(1)],
    stepMotions: [0, null, 1, null],
    transitions: [],
    ...changes,
  }) as unknown as Scene3dMovieManifest;

test('a step that moves nothing leaves the layer in the state before', () => {
  const first = manifest('one');
  expect([0, 1, 2, 3].map((step) => stateAtStep(first, step))).toEqual([1, 1, 2, 2]);
  expect([0, 1, 2, 3].map((step) => motionOfStep(first, step)?.from)).toEqual([0, undefined, 1, undefined]);
  expect(stateAtStep(manifest('itself', { stepMotions: [null, 0, 1, null] }), 0)).toBe(0);
});

test('manifests that no player could play are refused', () => {
  const arrival = transition('two');
  const deck = (second: object, first: object = { transitions: [arrival] }) => [
    manifest('one', first),
    manifest('two', second),
    manifest('three'),
  ];
  checkMovieManifests([undefined, ...deck({ transitions: [transition('three', { after: 'two arrives' })] })]);
  for (const [second, reason] of [
    [{ stepMotions: [0, 1] }, 'a motion or none'],
    [{ states: [still('0'), still('1', 2), still('2')] }, 'the frames'],
    [{ motions: [motion(0), motion(1, { video: { ...movie('loop'), loopStart: 60 } })] }, 'the frames'],
    [{ motions: [motion(0), motion(2)] }, 'the states'],
    [{ transitions: [transition('one')] }, 'the next slide'],
    [{ transitions: [transition('three', { arriving: 3 })] }, 'lands'],
    [{ transitions: [transition('three', { after: 'another' })] }, 'the movie before'],
    [{ transitions: [transition('three'), transition('three')] }, 'one transition'],
  ] as const) {
    expect(() => checkMovieManifests(deck(second))).toThrow(reason);
  }
});
