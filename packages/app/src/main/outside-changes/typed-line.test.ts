/*
 * Checks that a word typed in one version of a text comes out whole when another version was
 * rewritten meanwhile. Every row holds base, live, file and expected result in that order, and all
 * go through one merge that favours the file.
 */
import { expect, test } from 'vitest';
import { mergeTyped } from './typed-line.ts';

/**
 * Two lines end in "a day", so the typed words must find their line by more than their neighbours.
 */
const LIST = '- Apples a day\n- Bread a day\n- Cheese';

test.each([
  ['behind other words', 'Storms and silence', 'Storms and silence eve', 'Winds, quiet', 'Winds, quiet eve'],
  ['behind another sentence', 'Storms.', 'Storms. They', 'Winds.', 'Winds. They'],
  ['amid words that went', 'Storms and silence', 'Storms and much silence', 'Winds, quiet', 'Winds, quiet much'],
  ['before a word that went', 'A long silence', 'A long and silence', 'A long war', 'A long and war'],
  ['of which half was saved', 'Storms and eve', 'Storms and every', 'Winds or eve', 'Winds or every'],
  ['in an emptied text', 'Storms', 'Storms eve', '', 'eve'],
  ['that stands there, too', 'Ships a day', 'Ships a day a', 'Boats a week', 'Boats a week a'],
  ['behind two blanks', 'Storms 0 ', 'Storms 0  eve', 'Storms 1', 'Storms   eve 1'],
  ['that the program wrote as well', 'Ships', 'Ships at', 'Ships at sea', 'Ships at sea'],
  [
    'in a line that moved',
    LIST,
    LIST.replace('Bread a day', 'Bread a day a'),
    '- Cheese\n- Bread a day\n- Apples a day',
    '- Cheese\n- Bread a day a\n- Apples a day',
  ],
  [
    'in a line that went',
    LIST,
    LIST.replace('Bread a day', 'Bread a day or'),
    '- Apples a day\n- Cheese',
    '- Apples a day\n- or\n- Cheese',
  ],
])('a word on its way stays whole: %s', (_, base, live, file, merged) => {
  // With the file favoured, "Winds, quiet" beats "Storms and silence", yet the typed "eve" must
  // still follow it.
  expect(mergeTyped({ base, live, file }, 'file')).toBe(merged);
});
