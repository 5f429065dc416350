/*
 * Selects parts of one Markdown source and compares the words that the ranges found cut out of its
 * plain blocks.
 */
import { expect, test } from 'vitest';
import { selectedSourceWords } from './selected-source.ts';

const source = 'See [the site](https://example.org/the) **now**\n1. One\n2. Two and {{date}}';

// `he) **no` begins inside the link's address, which has no place among the words, so its range
// starts at `no`. Undefined stands for a null result.
test.each([
  { selected: source, words: ['See the site now', 'One', 'Two and'] },
  { selected: 'he) **no', words: ['no'] },
  { selected: 'w**\n1. One\n2. T', words: ['w', 'One', 'T'] },
  { selected: '[the site](https', words: ['the site'] },
  { selected: 'https://example', words: undefined },
  { selected: ' ', words: undefined },
])('$selected are the words $words', ({ selected, words }) => {
  const start = source.indexOf(selected);
  const found = selectedSourceWords(source, { start, end: start + selected.length }, 'text');
  const blocks = ['See the site now', 'One', 'Two and \ufffc'];
  expect(found?.ranges.map((range) => blocks[range.block]!.slice(range.start, range.end))).toEqual(words);
});
