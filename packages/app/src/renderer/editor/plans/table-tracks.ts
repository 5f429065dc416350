/** Rows and columns that come and go: beside a place, or as many as a table shall have. */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { tableShape } from '@velmora/core/objects/tables/table-words';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

export type TableAxis = 'row' | 'column';
export type TrackSide = 'before' | 'after';

export interface TableCell {
  readonly row: number;
  readonly column: number;
}

/** @param side of the row or column where a new one comes; without it that one goes */
export function trackOperation(
  on: { readonly slideId: string; readonly objectId: string },
  axis: TableAxis,
  index: number,
  side?: TrackSide,
): OperationRecord {
  if (axis === 'row') {
    if (!side) return { type: 'deleteTableRows', ...on, fromRow: index };
    return { type: 'insertTableRows', ...on, ...(side === 'before' ? { beforeRow: index } : { afterRow: index }) };
  }
  if (!side) return { type: 'deleteTableColumns', ...on, fromColumn: index };
  const beside = side === 'before' ? { beforeColumn: index } : { afterColumn: index };
  return { type: 'insertTableColumns', ...on, ...beside };
}

/** Null when there is nothing to add or to take away. @param countOf the new number, from the one that there is */
export function tableCountOperation(
  { id: slideId, objects }: Pick<ResolvedSlide, 'id' | 'objects'>,
  objectId: string,
  axis: TableAxis,
  countOf: (current: number) => number,
): OperationRecord | null {
  const table = objects.find(({ id }) => id === objectId);
  if (table?.type !== 'table') return null;
  const { rows = 0, columns = 0 } = tableShape(table.text ?? '');
  const current = axis === 'row' ? rows : columns;
  const next = countOf(current);
  if (current < 1 || next < 1 || !Number.isInteger(next) || next === current) return null;
  const on = { slideId, objectId, ...(Math.abs(next - current) > 1 && { count: Math.abs(next - current) }) };
  if (axis === 'row') {
    return next > current
      ? { type: 'insertTableRows', ...on, afterRow: current - 1 }
      : { type: 'deleteTableRows', ...on, fromRow: next };
  }
  return next > current
    ? { type: 'insertTableColumns', ...on, afterColumn: current - 1 }
    : { type: 'deleteTableColumns', ...on, fromColumn: next };
}
