/*
 * Reads small and huge Markdown tables and checks the tree, the place of an issue and the cut at
 * the budget. One text can go through three readers: parseVelMoraTable returns an issue,
 * readTableSchemaBlock throws it, and drawnTableTree answers with an empty document. Rows of an
 * issue are lines of the whole text and columns are cells, both counted from 1. The budget that
 * the numbers below rest on is 62,700 cells, header included.
 */
import { expect, test } from 'vitest';
import { drawnTableTree, parseVelMoraTable, readTableSchemaBlock } from './read-table.ts';
import { sharedTable } from './semantic-tree.ts';
import { sparseTableWithout } from './sparse-table.ts';
import { MarkdownTableError } from './table-issue.ts';
import { semanticPlainText } from './text-blocks.ts';
import { serializeVelMoraSparseTable } from './write-table.ts';
import type { RichTextNode } from './record.ts';

const rowTexts = (table: RichTextNode | undefined) =>
  table?.content?.map((row) => row.content?.map((cell) => semanticPlainText([cell])));

test('a table is read with its alignments; rows may be short and need no outer pipes', () => {
  const { table } = parseVelMoraTable('\na | *b*\n:-: | -\n| c \\| `d\\|e` |\nf<br>g | h |\n\n');
  expect(rowTexts(table)).toEqual([
    ['a', 'b'],
    ['c | d|e', ''],
    ['f\ng', 'h'],
  ]);
  // The short row is filled up with an empty cell, which carries no alignment. An escaped pipe
  // becomes a plain one, in code too.
  expect(table?.content?.[1]?.content).toEqual([
    {
      type: 'tableCell',
      attrs: { align: 'center' },
      content: [
        {
          type: 'paragraph',
          content: [
            { type: 'text', text: 'c | ' },
            { type: 'text', text: 'd|e', marks: ['code'] },
          ],
        },
      ],
    },
    { type: 'tableCell', content: [{ type: 'paragraph', content: [] }] },
  ]);
});

const TABLE = '| a | b |\n| - | - |\n| c | d |';

// Blank lines above the table and the line of dashes count as rows: two blank lines, three of
// table and one blank put the first comment in row 7.
test.each([
  ['words', 1, 1, 'table.expected-gfm'],
  ['', 1, 1, 'table.expected-gfm'],
  [`${TABLE}\n\nwords`, 1, 1, 'table.expected-gfm'],
  [`${TABLE}\n> e | f`, 1, 1, 'table.expected-gfm'],
  [`\n\n${TABLE}\n\n<!-- e -->\n<!-- f -->`, 7, 1, 'table.comment-after'],
  [`\n${TABLE}\n| e | | f`, 5, 3, 'table.excess-cells'],
  [`${TABLE}\n| e | f&#10;g |`, 4, 2, 'table.invalid-cell'],
])('%j has an issue in row %i, column %i: %s', (markdown, row, column, code) => {
  const { issue } = parseVelMoraTable(markdown);
  expect(issue).toMatchObject({ row, column, reason: { code } });
  expect(() => readTableSchemaBlock(markdown)).toThrow(MarkdownTableError);
  expect(drawnTableTree(markdown).content).toEqual([]);
});

test('of a table past the budget the first rows are drawn, and its last row can be deleted', () => {
  const cells = Array.from({ length: 62_700 }, (_, row) => `cell ${row}`);
  const { table, whole } = parseVelMoraTable(`head\n:-\n${cells.join('\n')}`);
  expect(whole).toMatchObject({ rows: 62_701, columns: 1 });
  expect(table?.content).toHaveLength(62_700);

  // Row 0 is the header, so 62,700 is the last row. Without it the table has exactly 62,700 cells,
  // which is within the budget, and nothing is left undrawn.
  const shorter = parseVelMoraTable(serializeVelMoraSparseTable(sparseTableWithout(whole!, 'row', 62_700, 1)));
  expect(shorter.whole).toBeUndefined();
  for (const each of [table, shorter.table]) {
    expect(rowTexts(each)?.join('\n')).toBe(['head', ...cells.slice(0, -1)].join('\n'));
  }
}, 30_000);

test.each([
  [10, 6272, 1],
  [70_000, 1, 62_701],
])('with %i columns the budget ends in row %i, column %i', (columns, row, column) => {
  const markdown = `\n|${' a |'.repeat(columns)}\n|${' - |'.repeat(columns)}${'\n| b |'.repeat(6270)}`;
  let thrown: unknown;
  try {
    readTableSchemaBlock(markdown);
  } catch (error) {
    thrown = error;
  }
  expect(thrown).toBeInstanceOf(MarkdownTableError);
  expect(thrown).toMatchObject({ issue: { row: row + 1, column, reason: { code: 'table.too-many-cells' } } });
});

test('while a table is typed in, its other rows stay the same records, and equal rows stay apart', () => {
  const rowsOf = (last: string) =>
    sharedTable(`| a | b |\n| --- | --- |\n| 1 | 2 |\n| 1 | 2 |\n| ${last} | 3 |`).table!;
  const cellOf = (table: RichTextNode, row: number) => table.content![row]!.content![0];
  const [before, after] = [rowsOf('x'), rowsOf('xy')];
  expect(after).toEqual(parseVelMoraTable('| a | b |\n| --- | --- |\n| 1 | 2 |\n| 1 | 2 |\n| xy | 3 |').table);
  // Identity matters here, not equality: an unchanged row must be the same object in both
  // readings, yet two equal rows within one table must not share theirs.
  expect(cellOf(after, 1)).toBe(cellOf(before, 1));
  expect(cellOf(after, 2)).not.toBe(cellOf(after, 1));
});
