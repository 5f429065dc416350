/*
 * Checks that an author's Markdown comes back while it reads as the given words, and that the
 * words themselves are written once it doesn't.
 */
import { expect, test } from 'vitest';
import { KeptSpelling } from './kept-spelling.ts';

// In the last row the spelling leaves its fence open, so it isn't kept: whatever came behind it
// would be code.
test.each([
  ['* __a__\n* b', '- **a**\n- b', '* __a__\n* b', '* __a__\n* b'],
  ['* __a__', '- **a** <!-- id: a -->', '* __a__ <!-- id: a -->', '* __a__'],
  ['* __a__ <!-- id: b -->', '- **a**', '* __a__', '* __a__'],
  ['* __a__', '- **b** <!-- id: a -->', '- **b** <!-- id: a -->', undefined],
  ['a', 'a', 'a', undefined],
  ['```\na', '```\na\n```', '```\na\n```', undefined],
])('the spelling %j for %j', (spelling, words, spelled, typed) => {
  const kept = new KeptSpelling(spelling, 'rich-text');
  expect([kept.spell(words), kept.typed(words)]).toEqual([spelled, typed]);
});

test('a table that is none stands for nothing', () => {
  expect(new KeptSpelling('|a|\n|-|', 'table').spell('| a |\n| --- |')).toBe('|a|\n|-|');
  expect(new KeptSpelling('a', 'table').spell('| a |\n| --- |')).toBe('| a |\n| --- |');
});
