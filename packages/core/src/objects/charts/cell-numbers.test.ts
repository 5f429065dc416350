/*
 * Checks which typed numbers get a new spelling in the table's text, and which text comes back as
 * it was.
 */
import { expect, test } from 'vitest';
import { fileChartTable } from './cell-numbers.ts';

test.each([
  ['1,500.3', '1500.3'],
  ['$**1**,*234* net', '$**1***234* net'],
  ['1 234 567', '1234567'],
  ['1,234 {{date}}', '1234 {{date}}'],
  ['1,23', '1,23'],
  ['1,23<sup>4</sup>', '1,23<sup>4</sup>'],
  ['1,234<sup>5</sup>', '1234<sup>5</sup>'],
])('a chart holds %s as %s', (typed, stored) => {
  // The header's 1,000 and the row name 2,000 stand on both sides, since only the inner cell may
  // change.
  const table = (cell: string) => `| a | 1,000 |\n| --- | --- |\n| 2,000 | ${cell} |`;
  expect(fileChartTable(table(typed))).toBe(table(stored));
});

test('words that need no change stay as they were written', () => {
  for (const words of ['', 'a', '|a|b|\n|-|:-:|\n|c|1500.3|\n']) expect(fileChartTable(words)).toBe(words);
});
