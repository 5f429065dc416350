/** Frames of tables. Their columns and rows make their size, so files hold only where they stand. */
import { finiteNumber, millionths } from '../../base/numbers/rounding.ts';
import type { Frame, Point } from '../records/property-values.ts';

/**
 * The frame of a table before its words are known, as far as its own lengths tell. They are taken as they were
 * written: whatever isn't a length adds nothing.
 */
export function provisionalTableFrame({ x, y }: Point, columnWidths: unknown, minRowHeights: unknown): Frame {
  return { x, y, width: sumOfLengths(columnWidths), height: sumOfLengths(minRowHeights) };
}

function sumOfLengths(lengths: unknown): number {
  if (!Array.isArray(lengths)) return 0;
  return millionths(
    lengths.filter((length) => finiteNumber(length) && length > 0).reduce((sum, each) => sum + each, 0),
  );
}
