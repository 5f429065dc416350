/*
 * Runs small hand-made models through reading, levels and looks, in the order in which those steps
 * depend on each other. The shared model has three letters for "Ab c", where "c" has offset 3
 * because the space counts but has no node. Expected poses use the model's upward y axis, so page
 * offsets and rotations come back with their signs turned.
 */
import { expect, it } from 'vitest';
import type { EnterMotion } from '../../objects/records/property-values.ts';
import {
  textModelLetterLevels,
  textModelLetterLooks,
  textModelLetters,
  textModelWholeLook,
} from './text-model-letters.ts';
import { textModelPlan } from './text-model-plan.ts';

const extras = (velmora: object) => ({ extras: { velmora } });
const letter = (x: number, offset: number) => extras({ box: [x, 0, x + 1, 1], characters: [[0, offset, offset + 1]] });
const model = {
  scenes: [{ nodes: [0] }],
  nodes: [
    { ...extras({ paragraphs: [[0, 0, 0, 3, 1]] }), children: [1, 2, 3] },
    letter(0, 0),
    letter(1, 1),
    letter(2, 3),
  ],
};
const from = { offset: { x: 0, y: 1 }, scale: 1, rotation: 90, blur: 0, opacity: 1, wipe: 1 };
const enter: EnterMotion = { basedOn: 'word', spread: 1, progress: 0, interpolation: 'linear', from };

it('moves letters with their word, about its middle', () => {
  const plan = textModelPlan('# Ab c', { enter });
  const levels = textModelLetterLevels(plan, textModelLetters(model)!);
  // Identity matters here, since looks are kept by level record and letters of a word must share
  // one.
  expect(levels[0]!.levels.at(-1)).toBe(levels[1]!.levels.at(-1));
  const looks = textModelLetterLooks(levels, { plan, enter: { ...enter, progress: 0.5 } });
  // Halfway through, the first word has arrived and the second hasn't started. The offset of 1
  // times the heading's size of 2 gives -2.
  expect(looks).toMatchObject([undefined, undefined, { pose: { center: { x: 2.5, y: 0.5 }, y: -2, angle: -90 } }]);
  const [first] = textModelLetterLooks(levels, { plan, paragraphsAhead: [1] });
  expect([first?.opacity, textModelWholeLook({ plan, paragraphsAhead: [1] }, { x: 0, y: 0 })?.opacity]).toEqual([0, 0]);
});

it('lets what stands beside words fade with them in its place', () => {
  // An empty stretch marks something beside the words. Its far-off box comes last and must leave
  // the middle of "Ab" at x = 1.
  const beside = extras({ box: [-9, 0, -8, 9], characters: [[0, 0, 0]] });
  const [parent, ...letters] = model.nodes;
  const nodes = [{ ...parent, children: [1, 2, 3, 4] }, ...letters, beside];
  const plan = textModelPlan('Ab c', { enter });
  const fading = { ...enter, progress: 0, from: { ...from, opacity: 0.5 } };
  const looks = textModelLetterLooks(textModelLetterLevels(plan, textModelLetters({ ...model, nodes })!), {
    plan,
    enter: fading,
  });
  expect(looks[0]).toMatchObject({ opacity: 0.5, pose: { center: { x: 1, y: 0.5 }, angle: -90 } });
  expect(looks[3]).toMatchObject({ opacity: 0.5, pose: { x: 0, y: 0, angle: 0 } });
});

it('reads no model that wasn’t made for a text', () => {
  const [parent, ...letters] = model.nodes;
  // In turn: two roots, a root with a mesh, a child that doesn't exist, a box with three numbers,
  // and no record at all.
  const broken = [
    { ...model, scenes: [{ nodes: [0, 1] }] },
    { ...model, nodes: [{ ...parent, mesh: 0 }, ...letters] },
    { ...model, nodes: [{ ...parent, children: [9] }, ...letters] },
    { ...model, nodes: [parent, extras({ box: [0, 0, 1] }), ...letters.slice(1)] },
    null,
  ];
  expect(broken.map(textModelLetters)).toEqual(broken.map(() => undefined));
});
