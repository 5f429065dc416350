/*
 * Checks the least row heights that come from dragging a table to a new height, for two rows with
 * measured needs.
 */
import { expect, test } from 'vitest';
import { resizedMinRowHeights } from './resized-tracks.ts';

test.each<[string, number[] | undefined, number[], number, number[] | undefined]>([
  ['rows that are as high as their words', undefined, [60, 120], 360, [120, 240]],
  ['a row whose words need more than its part', [100, 100], [150, 30], 300, [150, 150]],
  ['the same, made a little higher', [100, 100], [150, 30], 260, [110, 110]],
  ['less than the words need', [100, 100], [90, 30], 50, [30, 30]],
  ['as high again as it was before that', [30, 30], [90, 30], 200, [100, 100]],
  ['a height that it has', [100, 100], [150, 30], 250, undefined],
])('%s', (_name, minRowHeights, needs, height, resized) => {
  // For 260, the first row keeps its 150 and the second gets 110; both are stored as 110, keeping
  // their proportion.
  const table = { text: '| a |\n| --- |\n| b |', ...(minRowHeights && { minRowHeights }) };
  expect(resizedMinRowHeights(table, needs, height)).toEqual(resized);
});
