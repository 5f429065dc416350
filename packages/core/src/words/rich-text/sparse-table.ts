/**
 * Tables as they are read and changed: the header, and of each row below only the cells with something in them. So a
 * table of a hundred columns and a hundred thousand rows takes no more than its words do.
 */
import { inlineTokens, velMoraTokens } from '../markdown/dialect.ts';
import { drawnTableExtent, tableRowCellCount } from '../markdown/limits.ts';
import { isOnlyComments } from './kept-html.ts';
import { readInlineTokens } from './read-inline.ts';
import { cellAlignment, tableCell, tableCellProblem } from './table-cells.ts';
import { cellMarkdown, filledCells, lineOfRow, tableLength } from './table-lines.ts';
import type { ReadingOptions } from './read-inline.ts';
import type { RichTextNode } from './record.ts';
import type { TableIssue } from './table-issue.ts';

/** Cells with their columns, which count from 0, in order. */
export type SparseRow = readonly (readonly [column: number, cell: RichTextNode])[];

export interface SparseTable {
  /** A row with all of its cells. */
  readonly header: RichTextNode;
  /** The rows below the header. */
  readonly body: readonly SparseRow[];
}

/**
 * The rows of the table that was read last, by their lines. While somebody types in a large table, all rows but one stay
 * the very same records. For one way of reading each.
 */
export interface KnownRows {
  rows: ReadonlyMap<string, SparseRow>;
  aligns: string;
}

/** @param lines those of the table, without blank lines around it */
export function readSparseTable(
  lines: readonly string[],
  options: ReadingOptions = {},
  known?: KnownRows,
): SparseTable | { readonly issue: TableIssue } {
  const { links } = options;
  const [table] = velMoraTokens(lines.slice(0, 2).join('\n'), links && { links });
  if (table?.type !== 'table') return { issue: NO_TABLE };
  const columns = table.header.length;
  const issue = issueBelow(lines) ?? excessCells(lines, columns);
  if (issue) return { issue };

  const header = table.header.map(({ align, tokens }) =>
    tableCell('tableHeader', align, readInlineTokens(tokens, [], options)),
  );
  const readRow = (line: string): SparseRow =>
    filledCells(line).map((cell): [number, RichTextNode] => {
      const words = readInlineTokens(inlineTokens(cellMarkdown(cell), links), [], options);
      return [cell.column, tableCell('tableCell', table.align[cell.column], words)];
    });
  const aligns = table.align.join();
  const before = known?.aligns === aligns ? known.rows : undefined;
  const rows = new Map<string, SparseRow>();
  const body = lines.slice(2).map((line) => {
    if (rows.has(line)) return readRow(line); // of two equal rows each has its own cells
    const row = before?.get(line) ?? readRow(line);
    rows.set(line, row);
    return row;
  });
  if (known) Object.assign(known, { rows, aligns });
  const invalid = invalidCell([[...header.entries()], ...body]);
  return invalid ? { issue: invalid } : { header: { type: 'tableRow', content: header }, body };
}

/** The table with all cells of its rows, as far as it is drawn. */
export function drawnSparseTable({ header, body }: SparseTable): RichTextNode {
  const cells = header.content ?? [];
  const { across, down } = drawnTableExtent(cells.length);
  const columns = cells.slice(0, across);
  const rows = body.slice(0, down - 1).map((row): RichTextNode => {
    const filled = new Map(row);
    const content = columns.map((head, column) => filled.get(column) ?? tableCell('tableCell', cellAlignment(head)));
    return { type: 'tableRow', content };
  });
  return { type: 'table', content: [{ ...header, content: columns }, ...rows] };
}

/** The table without some neighbouring columns or rows. The header is row 0; without it the next row is the header. */
export function sparseTableWithout(
  { header, body }: SparseTable,
  axis: 'column' | 'row',
  index: number,
  count: number,
): SparseTable {
  const isKept = (place: number) => place < index || place >= index + count;
  const heads = header.content ?? [];
  if (axis === 'column') {
    const content = heads.filter((_, column) => isKept(column));
    const rows = body.map((row) =>
      row
        .filter(([column]) => isKept(column))
        .map(([column, cell]) => [column < index ? column : column - count, cell] as const),
    );
    return { header: { ...header, content }, body: rows };
  }

  const kept = body.filter((_, row) => isKept(row + 1));
  if (index > 0 || count === 0) return { header, body: kept };
  const [first = [], ...rows] = kept;
  const filled = new Map(first);
  const content = heads.map((head, column): RichTextNode => {
    const cell = filled.get(column);
    return cell ? { ...cell, type: 'tableHeader' } : tableCell('tableHeader', cellAlignment(head));
  });
  return { header: { ...header, content }, body: rows };
}

const NO_TABLE: TableIssue = { row: 1, column: 1, reason: { code: 'table.expected-gfm' } };

/** What is wrong when the lines don't end with the table. */
function issueBelow(lines: readonly string[]): TableIssue | undefined {
  const length = tableLength(lines);
  if (length === lines.length) return undefined;
  if (!isOnlyComments(lines.slice(length).join('\n'))) return NO_TABLE;
  const comment = lines.findIndex((line, index) => index >= length && line.includes('<!--'));
  return { row: comment + 1, column: 1, reason: { code: 'table.comment-after' } };
}

function excessCells(lines: readonly string[], columns: number): TableIssue | undefined {
  const index = lines.findIndex((line) => tableRowCellCount(line) > columns);
  if (index < 0) return undefined;
  const values = { cells: tableRowCellCount(lines[index] ?? ''), columns };
  return { row: index + 1, column: columns + 1, reason: { code: 'table.excess-cells', values } };
}

function invalidCell(rows: readonly SparseRow[]): TableIssue | undefined {
  for (const [index, row] of rows.entries()) {
    for (const [column, cell] of row) {
      const code = tableCellProblem(cell);
      if (code) return { row: lineOfRow(index), column: column + 1, reason: { code } };
    }
  }
  return undefined;
}
