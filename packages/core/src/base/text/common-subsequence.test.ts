/*
 * Checks which pairs are chosen from two lists by weight, and when the budget refuses the work.
 */
import { expect, test } from 'vitest';
import { commonSubsequencePairs } from './common-subsequence.ts';

test('items are paired in the order of both lists, as far as the budget goes', () => {
  const pairs = (rows: string, columns: string, budget = 100) =>
    commonSubsequencePairs(rows.length, columns.length, (row, column) => Number(rows[row] === columns[column]), budget);
  // Pairing a or b weighs the same here; a tie skips the row first, so b is paired.
  expect(pairs('abc', 'bac')).toEqual([
    [1, 0],
    [2, 2],
  ]);
  // 3 rows by 4 columns are 12 pairs: a budget of just that is enough.
  expect(pairs('abc', 'xaby', 12)).toHaveLength(2);
  expect(pairs('abc', 'xaby', 11)).toBeNull();
});

test('the heavier pair wins over two light ones', () => {
  const weights = [
    [0, 1],
    [5, 0],
    [0, 0],
  ];
  expect(commonSubsequencePairs(3, 2, (row, column) => weights[row]![column]!, 6)).toEqual([[1, 0]]);
});
