/*
 * Reads one small table from its lines, then cuts columns or rows from it and compares the
 * Markdown that comes out. Drawing stands between cutting and writing and puts the empty cells
 * back.
 */
import { expect, test } from 'vitest';
import { drawnSparseTable, readSparseTable, sparseTableWithout } from './sparse-table.ts';
import { tableMarkdown } from './write-table.ts';

/**
 * The row of blanks stays as an empty list, so the rows below keep their numbers.
 */
const LINES = ['| a | b | c |', '| - | :-: | - |', '| | d | |', '| | | |', '| e | | f |'];

function readLines() {
  const table = readSparseTable(LINES);
  if ('issue' in table) throw new Error(table.issue.reason.code);
  return table;
}

test('only cells with something in them are kept', () => {
  expect(readLines().body.map((row) => row.map(([column]) => column))).toEqual([[1], [], [0, 2]]);
});

// Taking row 0 turns the next row into the header; when all four go, blank header cells with the
// old alignments remain.
test.each([
  ['column', 0, 1, ['| b | c |', '| :---: | --- |', '| d | |', '| | |', '| | f |']],
  ['column', 1, 2, ['| a |', '| --- |', '| |', '| |', '| e |']],
  ['row', 1, 2, ['| a | b | c |', '| --- | :---: | --- |', '| e | | f |']],
  ['row', 0, 1, ['| | d | |', '| --- | :---: | --- |', '| | | |', '| e | | f |']],
  ['row', 0, 4, ['| | | |', '| --- | :---: | --- |']],
] as const)('without %s %i and %i in all', (axis, index, count, lines) => {
  const table = drawnSparseTable(sparseTableWithout(readLines(), axis, index, count));
  expect(tableMarkdown(table).split('\n')).toEqual(lines);
});
