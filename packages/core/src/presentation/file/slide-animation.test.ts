/*
 * Checks the animation of a slide on its way from the file to memory and back, and the steps that
 * requests give directly in the form of memory. One large step serves several tests: it has to
 * survive the round trip unchanged, stay whole beside an unknown curve and pass as a request once
 * it was read. Mistakes in a file are collected as issues while the rest is still read, but a
 * mistake in a request is thrown.
 */
import { expect, test } from 'vitest';
import { readIssues } from '../../issues/issue-list.ts';
import { readingNewerMinor } from '../../values/format-reading.ts';
import { animationParameterFromSource, animationSource, readInitialValues, readSteps } from './slide-animation.ts';
import { canonicalPresentationStepInput } from './step-input.ts';

/**
 * The place of the slide's record. It has two keys, and `issuesOf` cuts off just as many from the
 * place of each issue.
 */
const slide = ['slides', 's'];
/**
 * Runs a reader with a fresh list of issues and gives its value beside them. Each issue is cut
 * down to its own code, the code of its message and its place within the slide.
 */
const issuesOf = (read: (issues: ReturnType<typeof readIssues>) => unknown) => {
  const issues = readIssues();
  const value = read(issues);
  return { value, issues: issues.map(({ code, authorMessage, at }) => [code, authorMessage?.code, at?.slice(2)]) };
};

/**
 * Written just as the writer spells it, or the round trip fails: curves sorted by name, keys in
 * the writer's order and no key that equals its default. A new key of the format belongs here too,
 * with a value other than its default.
 */
const step = {
  id: 'show',
  name: 'Show it',
  start: 'after-previous',
  'min-duration': 2,
  'repeat-count': 3,
  loop: 'repeat',
  'loop-start': 1,
  curves: {
    'card.fill': { keyframes: { a: { time: 1, value: '#2266DD' } } },
    'card.text-path': { keyframes: { b: { time: 1, value: null } } },
    'card.translation': {
      keyframes: {
        c: {
          time: 1,
          begin: 0.5,
          value: { x: 5, y: 6 },
          interpolation: 'ease-out',
          interrupted: { value: { x: 50, y: 6 }, time: 3 },
          'motion-path': { geometry: 'M0 0L1 0', orient: true },
        },
        d: { time: 2, value: { x: 0, y: 0 } },
      },
      loop: 'ping-pong',
      'loop-keyframe': 'c',
    },
    'robot.constraints.look-at': { keyframes: { e: { time: 1, value: 0.5 } } },
    'robot.position': { keyframes: { f: { time: 1, value: { x: 0, y: 0, z: 1 } } } },
    'robot.scale.x': { keyframes: { g: { time: 1, value: 2, 'exponential-scale': true } } },
  },
  cues: {
    h: { time: 0, type: 'paragraph', object: 'title', paragraph: 'k3x9a2' },
    i: { time: 1, type: 'play', object: 'song' },
    j: {
      time: 1,
      type: 'clip',
      object: 'robot',
      action: 'Walk 1',
      loop: 'repeat',
      'clip-trim': { end: 2 },
      stride: 0.5,
      'blend-in': 0.2,
    },
  },
  effects: { card: { type: 'enter', effect: 'fade', duration: 1, delay: 0.5 } },
};

test('an animation comes back as it was', () => {
  const initial = { 'card.opacity': 0, 'card.visible': true, 'robot.rotation.x': 90 };
  const { value, issues } = issuesOf((list) => {
    const values = readInitialValues(initial, slide, list);
    return animationSource(values, readSteps([{ id: 'pause' }, step], slide, list));
  });
  expect(issues).toEqual([]);
  expect(value).toEqual({ initial, steps: [{ id: 'pause' }, step] });
  // `toEqual` doesn't look at the order of keys. The text does, and a changed order would change
  // the file although nobody edited it.
  expect(JSON.stringify(value)).toBe(JSON.stringify({ initial, steps: [{ id: 'pause' }, step] }));
});

/**
 * A step with one curve that has the one keyframe `k`, so that a row of the table shows only what
 * is wrong.
 */
const curve = (name: string, keyframe: object) => ({ id: 's', curves: { [name]: { keyframes: { k: keyframe } } } });

// The place is given from the step on. The last row is wrong only because the step before it has
// the same id, and so its issue stands at the second `id`.
test.each<[object, string, (string | number)[]]>([
  [curve('card.textPath', { time: 1, value: null }), 'file.parameter-spelled', ['curves', 'card.textPath']],
  [curve('card', { time: 1, value: 1 }), 'file.curve-name', ['curves', 'card']],
  [curve('card.size', { time: 1, value: 1 }), 'animation.parameter', ['curves', 'card.size']],
  [
    curve('card.opacity', { time: 1, begin: 1, value: 1 }),
    'animation.keyframe-start',
    ['curves', 'card.opacity', 'keyframes', 'k', 'begin'],
  ],
  [
    curve('card.opacity', { time: 1, value: 9 }),
    'format.must-be',
    ['curves', 'card.opacity', 'keyframes', 'k', 'value'],
  ],
  [curve('card.opacity', { time: 1 }), 'format.missing-key', ['curves', 'card.opacity', 'keyframes', 'k', 'value']],
  [{ id: 's', curves: { 'card.opacity': { keyframes: {} } } }, 'animation.curve-keyframes', ['curves', 'card.opacity']],
  [
    { id: 's', cues: { k: { time: 1, type: 'paragraph', object: 'a', paragraph: 'K' } } },
    'animation.paragraph-id',
    ['cues', 'k', 'paragraph'],
  ],
  [{ id: 's', minDuration: 1 }, 'file.spelled', []],
  [{ id: 's', loop: 'ping-pong' }, 'file.repeat-loop', ['loop']],
  [{ id: 'a' }, 'format.repeated', ['id']],
])('the step %j is left out, and the others stay', (wrong, message, place) => {
  // The wrong step stands between two good ones. Its issue has to name index 1, its place in the
  // file, and the step after it must still be read.
  const { value, issues } = issuesOf((list) => readSteps([{ id: 'a' }, wrong, { id: 'z' }], slide, list));
  expect(issues).toEqual([['invalid-steps', message, ['steps', 1, ...place]]]);
  expect(value).toMatchObject([{ id: 'a' }, { id: 'z' }]);
});

// One bad entry costs only itself, unlike in steps: of three values, the opacity stays and the
// other two get an issue each.
test('initial values are read one by one', () => {
  const initial = { 'card.opacity': 0, 'card.translation': { x: 1, y: 1 }, 'Card.x': 1 };
  const { value, issues } = issuesOf((list) => readInitialValues(initial, slide, list));
  expect(value).toEqual([{ target: { objectId: 'card', parameter: 'opacity' }, value: 0 }]);
  expect(issues).toEqual([
    ['invalid-initial', 'animation.point-start', ['initial', 'card.translation']],
    ['invalid-initial', 'file.curve-name', ['initial', 'Card.x']],
  ]);
  // A member of the wrong kind gives one issue for the whole member and an empty list, not an
  // exception.
  expect(issuesOf((list) => [readInitialValues([], slide, list), readSteps({}, slide, list)])).toEqual({
    value: [[], []],
    issues: [
      ['invalid-initial', 'format.must-be', ['initial']],
      ['invalid-steps', 'file.steps-array', ['steps']],
    ],
  });
});

// Without a newer reading, a parameter that nobody knows costs the whole step. Here only
// `card.glow` goes, without an issue, and the six curves of `step` stay.
test('a newer file may animate what we do not know', () => {
  const newer = { id: 's', curves: { ...curve('card.glow', { time: 1, value: 1 }).curves, ...step.curves } };
  const { value, kept } = readingNewerMinor((reading) => issuesOf((list) => readSteps([newer], slide, list, reading)));
  expect([kept, value.issues, (value.value as { curves: [] }[])[0]!.curves.length]).toEqual([true, [], 6]);
});

// Unknown names and values that aren't text come back untouched, for the caller to refuse. The
// spelling of memory, `position.xyz`, is refused with the one that files use.
test('parameters have one spelling', () => {
  const read = (parameter: unknown) => animationParameterFromSource(parameter, []);
  expect(['position', 'crop.focal-point.x', 'glow', 5].map(read)).toEqual([
    'position.xyz',
    'crop.focalPoint.x',
    'glow',
    5,
  ]);
  expect(() => read('position.xyz')).toThrow('"position"');
});

// Steps of requests

test('a step of a request is the step of a file', () => {
  // What the file's reader gives is already canonical, so reading it as a request must change
  // nothing. The id may be missing there, and then it stays missing.
  const [read] = readSteps([step], slide, readIssues());
  expect(canonicalPresentationStepInput(read, ['steps', 0])).toEqual(read);
  const { id: _id, ...unnamed } = read!;
  expect(canonicalPresentationStepInput(unnamed, ['steps', 0])).toEqual(unnamed);
});

const target = { objectId: 'card', parameter: 'opacity' };
const keyframe = { id: 'k', time: 1, value: 1 };

// Requests hold lists and camel case, so the file's spelling and its maps are refused. Lists can
// also repeat what the keys of a map can't: a keyframe's id, or the target of a curve. Keyframes
// and cues share their ids, as the fourth row shows.
test.each<[object, string]>([
  [{ 'min-duration': 1 }, 'min-duration'],
  [{ curves: {} }, 'must be a list'],
  [{ curves: [{ target, keyframes: [keyframe, keyframe] }] }, 'more than one keyframe or cue'],
  [{ curves: [{ target, keyframes: [keyframe] }], cues: [{ id: 'k', time: 1, cue: {} }] }, 'more than one keyframe'],
  [
    {
      curves: [
        { target, keyframes: [keyframe] },
        { target, keyframes: [] },
      ],
    },
    'same object and parameter',
  ],
  [{ effects: [{ objectId: 'a', kind: 'enter', effect: 'rise' }, { objectId: 'a' }] }, 'steps[0].effects'],
  [{ effects: [{ objectId: 'a', kind: 'enter', effect: 'sink' }] }, 'steps[0].effects.a.effect'],
])('the request %j is refused', (input, reason) => {
  expect(() => canonicalPresentationStepInput(input, ['steps', 0])).toThrow(reason);
});
