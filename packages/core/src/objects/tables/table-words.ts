/** The words of tables, as far as they tell how many rows and columns a table has. */
import { MAX_TABLE_CELLS } from '../../words/markdown/limits.ts';
import { sharedTable } from '../../words/rich-text/semantic-tree.ts';

/** A table without words; a new one has three columns, a header and two rows. */
export function emptyTableMarkdown(columns = 3, rows = 3): string {
  if (columns * rows > MAX_TABLE_CELLS) return DEFAULT_TABLE_MARKDOWN;
  const row = `|${' |'.repeat(columns)}`;
  return [row, `|${' --- |'.repeat(columns)}`, ...Array<string>(rows - 1).fill(row)].join('\n');
}

export const DEFAULT_TABLE_MARKDOWN = emptyTableMarkdown();

/** Both are absent for words that are no table. */
export interface TableShape {
  /** Counts the header. */
  readonly rows?: number;
  readonly columns?: number;
}

export function tableShape(markdown: string): TableShape {
  const { table, whole } = sharedTable(markdown);
  if (whole) return { rows: whole.rows, columns: whole.columns };
  const rows = table?.content;
  return rows ? { rows: rows.length, columns: rows[0]?.content?.length ?? 0 } : {};
}
