/** The columns and rows of a table that is dragged to another size. They keep their proportions. */
import { sameData } from '../../base/data/plain-data.ts';
import { millionths, smallest } from '../../base/numbers/rounding.ts';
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
 * The least heights with which the rows fill the height; nothing when they stay as they are. All change by one factor,
 * so they keep their proportions while the table is made small and large again. A row is never lower than its words
 * need; what it then takes is missing for the others.
 */
export function resizedMinRowHeights(
  table: Table,
  needs: readonly number[] = [],
  height: number,
): readonly number[] | undefined {
  const painted = tableRowFloors(table, tableShapeOf(table).rows, needs);
  const sum = sumOfTracks(painted);
  if (painted.length === 0 || sum === 0 || millionths(height) === sum) return undefined;
  const rows = painted.map((_, row): NeededTrack => {
    const need = needs[row] ?? 0;
    return { length: table.minRowHeights?.[row] || need, need };
  });
  const factor = sharedFactor(rows, height);
  const resized = rows.map(({ length }) => millionths(length * factor));
  return sameData(resized, table.minRowHeights) ? undefined : resized;
}

export interface NeededTrack {
  readonly length: number;
  /** What its words need. */
  readonly need: number;
}

/** What all lengths are multiplied by, so that tracks which are never shorter than they need fill the total. */
export function sharedFactor(tracks: readonly NeededTrack[], total: number): number {
  const ratio = ({ length, need }: NeededTrack) => need / length;
  const ordered = tracks.filter(({ length }) => length > 0).sort((a, b) => ratio(a) - ratio(b));
  let free = total - tracks.reduce((sum, { need }) => sum + need, 0);
  // There is only room for the words. The lengths go on telling how the rows share a larger table.
  if (free <= 0) return smallest(ordered.filter(({ need }) => need > 0).map(ratio), 1);

  let [shared, factor] = [0, 1];
  for (const [index, { length, need }] of ordered.entries()) {
    free += need;
    shared += length;
    factor = free / shared;
    const next = ordered[index + 1];
    if (next && factor <= ratio(next)) break; // it and all behind it are as long as their words
  }
  return factor;
}
