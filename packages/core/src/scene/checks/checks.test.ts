/*
 * Resolves small made-up slides through `resolved` and checks which problems the scene's checks
 * tell of them. Besides the slide's own keys a test can hand over words by block name. `told`
 * holds a code, a place and a file for each problem, and it is compared whole and in order, so an
 * extra, missing or reordered problem fails the test too. Where a check changes or drops
 * something, the resolved slide or object is looked at as well.
 */
import { expect, test } from 'vitest';
import { frame, resolved } from '../made-slides.ts';
import { unknownSlideLinkIssues } from './slide-links.ts';

/**
 * `more` is spread last, so a test can replace a default, such as the frame, as well as add keys.
 */
const shape = (id: string, more: object = {}) => ({ id, type: 'shape', 'shape-type': 'rectangle', frame, ...more });
/**
 * The slide under test has the id `one`, so places in its own record begin with `slides.one`.
 */
const at = (place: string) => `slides.one.${place}`;

test('each end of a line that holds on to nothing is told by itself, the start first', () => {
  const line = {
    id: 'line',
    type: 'line',
    start: { object: 'gone', side: 'auto' },
    end: { object: 'lost', side: 'top' },
  };
  // Neither `gone` nor `lost` is among the objects, and the check goes through the start before
  // the end. The expected order rests on that.
  const { told, issues } = resolved({ objects: [line] });
  expect(told).toEqual([
    ['unresolved-line-end', at('objects.line.start'), undefined],
    ['unresolved-line-end', at('objects.line.end'), undefined],
  ]);
  expect(issues.every(({ severity }) => severity === 'warning')).toBe(true);
});

test('a line reaches no object in another plane', () => {
  const objects = [
    { id: 'tilted', type: 'group', tilt: { x: 30, y: 0 } },
    shape('card', { parent: 'tilted' }),
    { id: 'line', type: 'line', start: { object: 'card', side: 'auto' }, end: { x: 0, y: 0 } },
  ];
  // The card stands in the tilted group and the line in none, so `tilted` comes out as `target`.
  // The end is a bare point and has no object whose plane could differ.
  const { issues } = resolved({ objects });
  expect(issues.map(({ authorMessage }) => authorMessage)).toEqual([
    { code: 'scene.line-plane', values: { id: 'line', target: 'card', tilted: 'target' } },
  ]);
});

test('a mask needs a group, and no words', () => {
  const mask = { 'use-as-mask': true };
  // `inside` has a parent and is silent. `alone` has neither parent nor words and lacks its group.
  // `worded` lacks a group as well, but its words decide: it gets `ignored-key` and no second
  // problem.
  const objects = [
    { id: 'group', type: 'group' },
    shape('inside', { parent: 'group', ...mask }),
    shape('alone', mask),
    shape('worded', mask),
  ];
  const { told } = resolved({ objects }, { worded: 'Words' });
  expect(told).toEqual([
    ['mask-without-group', at('objects.alone.use-as-mask'), undefined],
    ['ignored-key', at('objects.worded.use-as-mask'), undefined],
  ]);
});

test('a picture made from code needs no prompt, and has to show the code of today', () => {
  const image = { type: 'image', frame, file: 'media/a.svg' };
  const source = { type: 'latex', code: 'x^2' };
  // The source makes the prompt pointless, so it is told and dropped from the resolved object. The
  // file is told separately, at the source it should be showing.
  const { told, object } = resolved({ objects: [{ id: 'formula', ...image, source, prompt: 'A cat' }] });
  expect(told).toEqual([
    ['generation-with-source', at('objects.formula.prompt'), undefined],
    ['picture-out-of-date', at('objects.formula.source'), undefined],
  ]);
  expect(object('formula')).not.toHaveProperty('prompt');
});

test('an icon and a video that have nothing to show are told, the placeholder of a video isn’t', () => {
  const objects = [
    { id: 'star', type: 'icon', frame },
    { id: 'intro', type: 'video', frame },
    { id: 'card', type: 'shape', frame },
  ];
  // `star` lacks its icon and `intro` its file. The shape is as bare as they are and adds nothing,
  // because a shape needs no key to be drawn.
  const { told } = resolved({ layout: 'plain', objects });
  expect(told).toEqual([
    ['missing-key', at('objects.star.icon'), undefined],
    ['missing-key', at('objects.intro.file'), undefined],
  ]);
});

test('animation that can’t play is told where it is written', () => {
  // Each entry goes wrong in its own way: `gone` is no object, 900 is above the blur limit, and
  // `nobodys-role` is no colour role. The first problem comes from the layout and is therefore
  // placed in `quote.json`.
  const { told, slide } = resolved(
    {
      layout: 'quote',
      initial: { 'rule.opacity': 0, 'gone.opacity': 0 },
      steps: [
        { id: 'blur', curves: { 'logo.blur': { keyframes: { end: { time: 1, value: 900 } } } } },
        { id: 'tint', curves: { 'rule.fill': { keyframes: { end: { time: 1, value: 'nobodys-role' } } } } },
      ],
    },
    { logo: 'Words of an earlier layout' },
  );
  // Two start values are written and one is left, since the one for `gone` has no object to act
  // on.
  expect(slide.initial).toHaveLength(1);
  expect(told).toEqual([
    ['inherited-id-collision', 'objects.rule', 'quote.json'],
    ['unknown-object', at('initial.gone.opacity'), undefined],
    ['effect-size-limit', at('steps.blur.curves.logo.blur.keyframes.end.value'), undefined],
    ['unknown-color-role', at('steps.tint.curves.rule.fill.keyframes.end.value'), undefined],
  ]);
});

test('tables and charts are read, and links that lead nowhere are told', () => {
  // The title mixes a link to a known slide, an address that can't be followed, and one missing
  // slide linked twice. In `sales` no cell below the heading is a number, `costs` has no rows
  // below it, and `grid` is no table at all.
  const words = {
    title: 'See [next](slide:two), **[this](ftp://a)** and [that](slide:gone), or [that](slide:gone).',
    sales: '|  | 2024 |\n| --- | --- |\n| North | many |\n| South | some |',
    costs: '|  | 2024 |\n| --- | --- |',
    grid: 'No table',
  };
  const { told, slide, issues } = resolved(
    { objects: ['sales', 'costs'].map((id) => ({ id, type: 'chart', frame })) },
    words,
  );
  expect(told).toEqual([
    ['inactive-link', at('text.title'), 'slides.md'],
    ['invalid-table', at('text.grid'), 'slides.md'],
    ['chart-cell-no-value', at('text.sales'), 'slides.md'],
    ['chart-without-numbers', at('text.costs'), 'slides.md'],
  ]);
  expect(issues[1]?.disposition).toBe('skip-object');
  // The heading is row 1, so `many` stands in row 2, column 2. `some` is the same problem further
  // down and is counted in `others` instead of being told by itself.
  expect(issues[2]?.authorMessage).toMatchObject({ values: { row: 2, column: 2, words: 'many', others: 1 } });
  // Slide links are checked apart from `resolved`, because that takes the ids of the whole
  // presentation. `two` is known, and both links to `gone` give a single message.
  expect(unknownSlideLinkIssues(slide, new Set(['one', 'two'])).map(({ message }) => message)).toEqual([
    'Slide "gone" isn’t in this presentation. The link is kept but inactive.',
  ]);
});

test('effects play as curves, and what their author wrote is kept', () => {
  const enter = { title: { type: 'enter', effect: 'fade', duration: 1 } };
  const { slide, told } = resolved({ steps: [{ id: 'show', effects: enter }] }, { title: 'Hello' });
  const target = { objectId: 'title', parameter: 'opacity' };
  expect(slide.initial).toEqual([{ target, value: 0 }]);
  // A fade of one second becomes opacity 0 at the start and a keyframe with 1 at time 1. The curve
  // names the effect it came from.
  expect(slide.steps[0]?.curves).toMatchObject([{ target, keyframes: [{ time: 1, value: 1 }], effect: 'title' }]);
  // No start value was written, so the kept animation has none, although the played one now has
  // opacity 0.
  expect(slide.heldAnimation?.initial).toEqual([]);
  expect(told).toEqual([]);
});

test('letters along a path stay flat, and a shape without words moves none', () => {
  const words = { id: 'arch', type: 'text', frame, 'text-path': 'M 0 0 L 1 0', model: { type: 'extrusion', depth: 9 } };
  const moving = shape('card', { enter: { 'based-on': 'word' } });
  const { object, told } = resolved({ objects: [words, moving] }, { arch: 'Words' });
  // The path wins over the extrusion: the model is dropped and the text still follows its path.
  expect(object('arch')).not.toHaveProperty('model');
  expect(told.map(([code]) => code)).toEqual(['extrusion-with-text-path', 'text-motion']);
});
