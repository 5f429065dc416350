/*
 * Checks escaped and outer pipes, the table budget and tab stops by example.
 */
import { expect, test } from 'vitest';
import { drawnTableExtent, expandTabs, tableRowCellCount } from './limits.ts';

test.each([
  ['a | b', 2],
  [' | a | b | ', 2],
  ['a \\| b | c \\|', 2],
  ['a \\\\| b', 2],
  ['|', 0],
  [' ', 1],
])('the row %j has %i cells', (row, cells) => {
  expect(tableRowCellCount(row)).toBe(cells);
});

test('a table is drawn as far as its budget reaches', () => {
  expect(drawnTableExtent(3)).toEqual({ across: 3, down: 20_900 });
  // The width is capped first, so one row still remains.
  expect(drawnTableExtent(100_000)).toEqual({ across: 62_700, down: 1 });
});

test('tabs reach to the next stop, counted from the line’s beginning', () => {
  expect(expandTabs('a\tb\t\tc')).toBe('a   b       c');
  expect(expandTabs('\ta', 3)).toBe(' a');
  // Masking with 3 turns column -3 into 1, so three blanks reach the next stop.
  expect(expandTabs('\ta', -3)).toBe('   a');
});
