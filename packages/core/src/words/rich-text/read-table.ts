/**
 * The words of a table object: one Markdown table and nothing else. A table past the budget of cells opens too; of that
 * one the first rows are drawn, and the rest waits in its sparse form.
 */
import { MAX_TABLE_CELLS, tableRowCellCount } from '../markdown/limits.ts';
import { drawnSparseTable, readSparseTable } from './sparse-table.ts';
import { MarkdownTableError } from './table-issue.ts';
import { lineOfRow, tableLinesOf } from './table-lines.ts';
import type { ReadingOptions } from './read-inline.ts';
import type { RichTextNode } from './record.ts';
import type { KnownRows, SparseTable } from './sparse-table.ts';
import type { TableIssue } from './table-issue.ts';
import type { TableLines } from './table-lines.ts';

/** A table of which only a part is drawn. */
export interface WholeTable extends SparseTable {
  /** Counts the header. */
  readonly rows: number;
  readonly columns: number;
}

export type TableReading =
  | { readonly table: RichTextNode; readonly whole?: WholeTable; readonly issue?: undefined }
  | { readonly issue: TableIssue; readonly table?: undefined; readonly whole?: undefined };

export function parseVelMoraTable(markdown: string, options: ReadingOptions = {}, known?: KnownRows): TableReading {
  const source = tableLinesOf(markdown);
  const read = readSparseTable(source.lines, options, known);
  if ('issue' in read) return { issue: { ...read.issue, row: source.above + read.issue.row } };
  const table = drawnSparseTable(read);
  return isPastBudget(source) ? { table, whole: { ...read, ...tableSize(source) } } : { table };
}

export function tablePastCellBudget(markdown: string): boolean {
  return isPastBudget(tableLinesOf(markdown));
}

/** The table for whoever needs all of it at once. Throws a `MarkdownTableError`. */
export function readTableSchemaBlock(markdown: string, options: ReadingOptions = {}): RichTextNode {
  const source = tableLinesOf(markdown);
  if (isPastBudget(source)) throw new MarkdownTableError(firstCellPastBudget(source));
  const { table, issue } = parseVelMoraTable(markdown, options);
  if (issue) throw new MarkdownTableError(issue);
  return { type: 'doc', content: [table] };
}

/** The table as far as it is drawn; an empty document for a text that isn't one. */
export function drawnTableTree(markdown: string): RichTextNode {
  const { table } = parseVelMoraTable(markdown);
  return { type: 'doc', content: table ? [table] : [] };
}

function tableSize({ lines }: TableLines): { readonly rows: number; readonly columns: number } {
  return { rows: lines.length - 1, columns: tableRowCellCount(lines[0] ?? '') };
}

function isPastBudget(source: TableLines): boolean {
  const { rows, columns } = tableSize(source);
  return rows * columns > MAX_TABLE_CELLS;
}

function firstCellPastBudget(source: TableLines): TableIssue {
  const { columns } = tableSize(source);
  return {
    row: source.above + lineOfRow(Math.floor(MAX_TABLE_CELLS / columns)),
    column: (MAX_TABLE_CELLS % columns) + 1,
    reason: { code: 'table.too-many-cells', values: { maximum: MAX_TABLE_CELLS } },
  };
}
