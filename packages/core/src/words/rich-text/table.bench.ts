/** Tables as large as they are drawn, and tables of a hundred columns with words in one cell of each row. */
import { parseVelMoraTable } from './read-table.ts';
import { serializeVelMoraSparseTable, tableMarkdown } from './write-table.ts';

export const benchmarks = [
  {
    name: 'Tables: reading cells',
    sizes: [6270, 62_700],
    unit: 'cells',
    // The Markdown is built here, before the returned function runs, so that function does nothing
    // but parse.
    prepare: (cells: number) => reading(filled(cells)),
  },
  {
    name: 'Tables: writing cells',
    sizes: [6270, 62_700],
    unit: 'cells',
    prepare(cells: number) {
      // Parsed once, outside the returned function, which then only writes.
      const { table } = parseVelMoraTable(filled(cells));
      return () => void tableMarkdown(table!);
    },
  },
  {
    name: 'Tables: reading a hundred columns, almost empty',
    sizes: [10_000, 100_000],
    unit: 'rows',
    prepare: (rows: number) => reading(almostEmpty(rows)),
  },
  {
    name: 'Tables: writing a hundred columns, almost empty',
    sizes: [10_000, 100_000],
    unit: 'rows',
    prepare(rows: number) {
      const { whole } = parseVelMoraTable(almostEmpty(rows));
      return () => void serializeVelMoraSparseTable(whole!);
    },
  },
];

function reading(markdown: string) {
  return () => void parseVelMoraTable(markdown);
}

/** Ten columns, with marks in one of them. */
function filled(cells: number): string {
  // The header counts as a row: 6270 cells are 627 rows of ten, so 626 are repeated below it.
  return tableOf(10, '| some words '.repeat(9) + '| **strong** words |', cells / 10 - 1);
}

function almostEmpty(rows: number): string {
  // Fifty pipes stand before the word and 51 after it; these 101 pipes bound 100 cells, with the
  // word in the fiftieth.
  return tableOf(100, `${'| '.repeat(50)}words${' |'.repeat(51)}`, rows - 1);
}

function tableOf(columns: number, row: string, rows: number): string {
  // Header cells are blank, and the rows asked for come below the delimiter row.
  return `${'| '.repeat(columns)}|\n${'| - '.repeat(columns)}|${`\n${row}`.repeat(rows)}`;
}
