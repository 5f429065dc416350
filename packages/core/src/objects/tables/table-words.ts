/** The words of tables, as far as they tell how many rows and columns a table has. */
import { parseVelMoraTable } from '../../words/rich-text/read-table.ts';

/** A new table: three columns, a header and two rows. */
export const DEFAULT_TABLE_MARKDOWN = ['| | | |', '| --- | --- | --- |', '| | | |', '| | | |'].join('\n');

/** Both are absent for words that are no table. */
export interface TableShape {
  /** Counts the header. */
  readonly rows?: number;
  readonly columns?: number;
}

export function tableShape(markdown: string): TableShape {
  const { table, whole } = parseVelMoraTable(markdown);
  if (whole) return { rows: whole.rows, columns: whole.columns };
  const rows = table?.content;
  return rows ? { rows: rows.length, columns: rows[0]?.content?.length ?? 0 } : {};
}
