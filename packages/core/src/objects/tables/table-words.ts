/** The words of tables, as far as they tell how many rows and columns a table has. */
import { MAX_TABLE_CELLS } from '../../words/markdown/limits.ts';
import { sharedTable } from '../../words/rich-text/semantic-tree.ts';
import { cellAlignment, type CellType, tableCell } from '../../words/rich-text/table-cells.ts';
import { serializeVelMoraSemanticTree } from '../../words/rich-text/write-blocks.ts';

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

/** The table with other words in one of its cells; nothing when it has no such cell. */
export function withCellWords(
  markdown: string,
  { row, column }: { readonly row: number; readonly column: number },
  text: string,
): string | undefined {
  const { table } = sharedTable(markdown);
  const cell = table?.content?.[row]?.content?.[column];
  if (!table?.content || !cell) return undefined;
  const changed = tableCell(cell.type as CellType, cellAlignment(cell), [{ type: 'text', text }]);
  const content = table.content.map((each, index) =>
    index === row ? { ...each, content: each.content!.with(column, changed) } : each,
  );
  return serializeVelMoraSemanticTree({ type: 'doc', content: [{ ...table, content }] }, 'table');
}
