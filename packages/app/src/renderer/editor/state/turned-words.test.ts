/*
 * Checks in which block, and behind which character of it, typing goes on once one list of blocks
 * has become another.
 */
import { expect, test } from 'vitest';
import { behindChange } from './turned-words.ts';

// The last column is block and end: behind "one two" that is [1, 7], since block 0 stayed the
// same.
test.each([
  ['words that came back', ['a', 'one'], ['a', 'one two'], [1, 7]],
  ['words that went again', ['one two three'], ['one three'], [0, 3]],
  ['words whose letters are alike', ['quilt coast'], ['quilt'], [0, 5]],
  ['a word in place of one that ends alike', ['Showing texts'], ['Growing texts'], [0, 7]],
  ['a sentence that ends as the one before', ['Draw once. Build twice.'], ['Think once. Measure twice.'], [0, 26]],
  ['a line that is gone', ['a', 'one', 'b'], ['a', 'b'], [0, 1]],
  ['the first of several blocks', ['a', 'b'], ['ax', 'bx'], [0, 2]],
  ['a new block', ['a'], ['a', 'b'], [1, 1]],
  ['nothing but looks', ['a'], ['a'], undefined],
])('one types on behind %s', (_, before, now, place) => {
  // Without a change there is no range, and undefined goes through as it is.
  const range = behindChange(before, now);
  expect(range && [range.block, range.end]).toEqual(place);
});
