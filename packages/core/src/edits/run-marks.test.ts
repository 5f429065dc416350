/*
 * Checks which marks a bold toggle or a chosen weight changes, and which runs of a text have a
 * weight at all. Most cases hand plain marks and style weights straight to the functions; the last
 * one walks a parsed tree. In the results `undefined` means that nothing has to change, and a null
 * weight that the explicit one is taken away.
 */
import { expect, test } from 'vitest';
import type { TextMark } from '../words/rich-text/record.ts';
import { velMoraSemanticTree } from '../words/rich-text/semantic-tree.ts';
import { boldToggleMarks, weightMarks, weightRuns } from './run-marks.ts';

const weights = { text: 400 };
const weight = (value: number): TextMark => ({ type: 'weight', weight: value });

// A heading is bold again once its 300 is gone, while body text needs the bold mark as well. An
// unmarked heading has nothing to take away, so 400 is set.
test.each([
  [[], false, true, { bold: true }],
  [['bold'], false, true, undefined],
  [[weight(300)], true, true, { weight: null }],
  [[weight(300)], false, true, { bold: true, weight: null }],
  [['bold'], false, false, { bold: false }],
  [['bold', weight(800)], false, false, { bold: false, weight: null }],
  [[], true, false, { weight: 400 }],
] as const)('marks %j (heavy block: %s), bold %s: %j', (marks, heavyBlock, isOn, change) => {
  expect(boldToggleMarks({ marks, heavyBlock }, isOn, weights)).toEqual(change);
});

test('bold comes and goes also where a style draws it light', () => {
  const light = { text: 300, bold: 500 };
  const toggled = (marks: readonly TextMark[], isOn: boolean) =>
    boldToggleMarks({ marks, heavyBlock: false }, isOn, light);
  // The mark alone makes a run read as bold, whatever its drawn weight, so it can still be
  // switched off.
  expect([toggled([], true), toggled(['bold'], true), toggled(['bold'], false)]).toEqual([
    { bold: true },
    undefined,
    { bold: false },
  ]);
});

// Without its mark a bold run falls back to the style's 400, so 400 needs no explicit weight and
// 300 does.
test.each([
  [[], 700, { bold: true }],
  [['bold'], 400, { bold: false }],
  [['bold'], 300, { bold: false, weight: 300 }],
  [[weight(300)], 400, { weight: null }],
] as const)('marks %j at weight %i: %j', (marks, wanted, change) => {
  expect(weightMarks({ marks, heavyBlock: false }, wanted, weights)).toEqual(change);
});

test('headings are heavy, and code has no weight to change', () => {
  const tree = velMoraSemanticTree('# Head\n\nBody `code` **bold**\n\n```\ncode\n```');
  // The blank between the inline code and the bold word is no run either, because text of white
  // space alone is skipped.
  expect(weightRuns(tree).map(({ marks, heavyBlock }) => [marks, heavyBlock])).toEqual([
    [[], true],
    [[], false],
    [['bold'], false],
  ]);
});
