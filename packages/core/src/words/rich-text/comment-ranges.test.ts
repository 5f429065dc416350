/*
 * Checks that commentRanges finds comments over several lines and across cells, but neither those
 * within one cell nor one left open.
 */
import { expect, test } from 'vitest';
import { commentRanges } from './comment-ranges.ts';

test.each([
  ['a <!-- b --> c\n\n<!--\nd\n--><!-- e', ['<!-- b -->', '<!--\nd\n-->']],
  ['| a <!-- b --> |\n| - |\n| c |\n\n<!-- d -->', ['<!-- d -->']],
  ['| a | b |\n| - | - |\n| <!-- c | d --> <!-- e --> |\n| <!-- f --> |', ['<!-- c | d -->', '<!-- e -->']],
])('the comments of %j', (markdown, comments) => {
  expect(commentRanges(markdown).map(([start, end]) => markdown.slice(start, end))).toEqual(comments);
});
