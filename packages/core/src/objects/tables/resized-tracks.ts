/** The columns and rows of a table that is dragged to another size. They keep their proportions. */
import { sameData } from '../../base/data/plain-data.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import type { TableObject } from '../records/object-record.ts';
import { paintedTableColumns, sumOfTracks, tableRowFloors, tableShapeOf } from './tracks.ts';

type Table = Pick<TableObject, 'columnWidths' | 'minRowHeights'> & { readonly text?: string };

/** Nothing when the columns stay as they are. */
export function resizedColumnWidths(table: Table, width: number, defaultScale = 1): readonly number[] | undefined {
  const widths = paintedTableColumns(table, tableShapeOf(table).columns, defaultScale);
  const sum = sumOfTracks(widths);
  if (widths.length === 0 || sum === 0 || millionths(width) === sum) return undefined;
  return widths.map((each) => millionths((each * width) / sum));
}

/**
 * The least heights with which the rows fill the height; nothing when they stay as they are. A row whose words need
 * more takes it from the others.
 */
export function resizedMinRowHeights(
  table: Table,
  needs: readonly number[] | undefined,
  height: number,
): readonly number[] | undefined {
  const heights = tableRowFloors(table, tableShapeOf(table).rows, needs);
  const sum = sumOfTracks(heights);
  if (heights.length === 0 || sum === 0 || millionths(height) === sum) return undefined;
  const fixed = new Set<number>();
  let [left, shared] = [height, sum];
  for (let isSettled = false; !isSettled && shared > 0;) {
    isSettled = true;
    const factor = Math.max(0, left) / shared;
    for (const [row, each] of heights.entries()) {
      const need = needs?.[row] ?? 0;
      if (fixed.has(row) || each * factor >= need) continue;
      fixed.add(row);
      left -= need;
      shared -= each;
      isSettled = false;
    }
  }
  const factor = shared > 0 ? Math.max(0, left) / shared : 0;
  const resized = heights.map((each, row) => (fixed.has(row) ? (needs?.[row] ?? 0) : millionths(each * factor)));
  return sameData(resized, table.minRowHeights) ? undefined : resized;
}
