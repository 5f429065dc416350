/*
 * Checks the shape that is read from a table's Markdown, and the Markdown that is written after a
 * cell changes.
 */
import { expect, test } from 'vitest';
import { serializeVelMoraSemanticTree } from '../../words/rich-text/write-blocks.ts';
import { velMoraSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import { DEFAULT_TABLE_MARKDOWN, tableShape, withCellWords } from './table-words.ts';

test('a new table has three rows and columns, and is written as it would be after an edit', () => {
  expect(tableShape(DEFAULT_TABLE_MARKDOWN)).toEqual({ rows: 3, columns: 3 });
  const tree = velMoraSemanticTree(DEFAULT_TABLE_MARKDOWN, 'table');
  expect(serializeVelMoraSemanticTree(tree, 'table')).toBe(DEFAULT_TABLE_MARKDOWN);
});

test('words that are no table have no shape, and a table too large to draw has its whole one', () => {
  expect(tableShape('Some words')).toEqual({});
  // The separator line isn't counted: one header and 700 others make 701 rows, though each of
  // those has a single cell.
  const lines = ['| a '.repeat(100), '| --- '.repeat(100), ...Array.from({ length: 700 }, () => '| b')];
  expect(tableShape(lines.map((line) => `${line} |`).join('\n'))).toEqual({ rows: 701, columns: 100 });
});

test('one cell gets other words, and keeps its side', () => {
  const table = '| a | b |\n| --- | ---: |\n| c | **d** |';
  // The new words are plain text, so the bold type goes and the pipe is escaped.
  expect(withCellWords(table, { row: 1, column: 1 }, 'x|')).toBe('| a | b |\n| --- | ---: |\n| c | x\\| |');
  // Row 0 is the header, so row 2 doesn't exist here.
  expect(withCellWords(table, { row: 2, column: 0 }, 'x')).toBeUndefined();
});
