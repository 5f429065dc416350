/*
 * Checks how words become slugs and how numbered names keep to their budget.
 */
import { expect, test } from 'vitest';
import { numberedName, slug } from './slugs.ts';

test.each([
  ['Crème Brûlée 2', 'creme-brulee-2'],
  ['\ufb01le №5', 'file-no5'],
  ['Ärger über 10 %', 'arger-uber-10'],
  ['日本', ''],
])('the slug of %j is %j', (text, expected) => {
  expect(slug(text)).toBe(expected);
});

test.each([
  ['quarterly-results', 1, 12, 'quarterly-re'],
  ['quarterly-results', 2, 12, 'quarterly-2'],
  ['quarterly-results', 10, 12, 'quarterly-10'],
  ['ab\u{1f600}', 1, 3, 'ab'],
  ['name', 100, 2, '-100'],
])('%j, candidate %i in %i characters, is %j', (base, candidate, budget, expected) => {
  // Candidate 2 in 12 leaves 10 for the base: "quarterly-" loses its hyphen before "-2" follows.
  // The suffix is kept whole even where it alone exceeds the budget, as "-100" does with 2.
  expect(numberedName(base, candidate, budget)).toBe(expected);
});
