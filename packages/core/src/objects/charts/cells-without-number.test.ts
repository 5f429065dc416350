/*
 * Checks which cell is told and how many are counted, in a whole table and in a counter.
 */
import { expect, test } from 'vitest';
import { parseVelMoraTable } from '../../words/rich-text/read-table.ts';
import { chartCellsWithoutNumber, isMeantAsNumber } from './cells-without-number.ts';

test('of the cells without a number, the first that somebody misses is told', () => {
  const { table } = parseVelMoraTable('|  | a | b |\n| --- | --- | --- |\n| x | n/a | 5 |\n| y | #N/A | 10–15 |');
  // #N/A takes the place of the earlier n/a, and 10–15 comes too late to replace it; all three
  // count.
  expect(chartCellsWithoutNumber(table!, false)).toEqual({ row: 3, column: 2, words: '#N/A', count: 3 });
  // A counter stops after its first value, so n/a is all there is to tell.
  expect(chartCellsWithoutNumber(table!, true)).toEqual({ row: 2, column: 2, words: 'n/a', count: 1 });
  expect(['–', 'tbd', '#sales', '#¡DIV/0!', '#BEZUG!', 'Err:502'].map(isMeantAsNumber)).toEqual([
    false,
    false,
    false,
    true,
    true,
    true,
  ]);
});
