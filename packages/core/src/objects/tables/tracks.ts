/**
 * The columns and rows of tables.
 *
 * Lists of lengths may be shorter or longer than the table whose words they are for. What a list leaves open has its
 * default, and a row is never lower than its words need. Together the lengths are the size of the table.
 */
import { millionths } from '../../base/numbers/rounding.ts';
import { DEFAULT_COLUMN_WIDTH } from '../catalogue/tables.ts';
import type { TableObject } from '../records/object-record.ts';
import { tableShape, type TableShape } from './table-words.ts';

type Tracks = Pick<TableObject, 'columnWidths' | 'minRowHeights'>;

/** The columns and rows of the table's words; without any, those that its lengths are for. */
export function tableShapeOf({ text = '', columnWidths, minRowHeights }: Tracks & { readonly text?: string }): {
  readonly rows: number;
  readonly columns: number;
} {
  const { rows, columns }: TableShape = text.trim() === '' ? {} : tableShape(text);
  return { rows: rows ?? minRowHeights?.length ?? 0, columns: columns ?? columnWidths?.length ?? 0 };
}

/** How wide each column is drawn. */
export function paintedTableColumns({ columnWidths = [] }: Tracks, columns: number, defaultScale = 1): number[] {
  return Array.from({ length: columns }, (_, column) => columnWidths[column] ?? DEFAULT_COLUMN_WIDTH * defaultScale);
}

/** How high each row is at least. `needs` are the measured heights of the words. */
export function tableRowFloors({ minRowHeights = [] }: Tracks, rows: number, needs: readonly number[] = []): number[] {
  return Array.from({ length: rows }, (_, row) => Math.max(minRowHeights[row] ?? 0, needs[row] ?? 0));
}

/** The table in the size that its columns and rows make; the same object when it has it. */
export function standTable<Table extends TableObject>(
  table: Table,
  { rows, columns }: { readonly rows: number; readonly columns: number },
  needs?: readonly number[],
  defaultScale = 1,
): Table {
  const width = sumOfTracks(paintedTableColumns(table, columns, defaultScale));
  const height = sumOfTracks(tableRowFloors(table, rows, needs));
  const { frame } = table;
  return frame.width === width && frame.height === height ? table : { ...table, frame: { ...frame, width, height } };
}

export function sumOfTracks(tracks: readonly number[]): number {
  return millionths(tracks.reduce((sum, length) => sum + length, 0));
}
