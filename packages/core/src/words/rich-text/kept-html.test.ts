import { expect, test } from 'vitest';
import { isOnlyComments } from './kept-html.ts';

test.each([
  [' <!-- a -->\n<!--> <!---><!-- <b> -->\n', true],
  ['<!-- a --> b', false],
  ['<!-- a', false],
  ['<!--->', true],
  ['', false],
  // A pattern would try every way to cut this
  [`${'<!-- a -->'.repeat(10_000)}b`, false],
])('%.20s: only comments is %s', (markdown, isOnly) => {
  expect(isOnlyComments(markdown)).toBe(isOnly);
});
