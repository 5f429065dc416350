/** The columns and rows of a table on the canvas: where their edges lie, and what dragging one of them does. */
import { clamp, millionths } from '@velmora/core/base/numbers/rounding';
import type { TableObject } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { paintedTableColumns, sumOfTracks, tableRowFloors, tableShapeOf } from '@velmora/core/objects/tables/tracks';
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import { turnedPoint } from '@velmora/core/geometry/plane';
import { heldResize } from '../../../shared/plans/held-resize.ts';

export type TrackAxis = 'column' | 'row';
type Table = Pick<TableObject, 'columnWidths' | 'minRowHeights' | 'rotation' | 'frame' | 'textDirection'> & {
  readonly text?: string;
};

/** To which side the columns follow each other. */
const columnSide = ({ textDirection }: Table): 1 | -1 => (textDirection === 'rtl' ? -1 : 1);

export interface TableMeasures {
  /** What the words of each row need. */
  readonly rowNeeds?: readonly number[];
  readonly defaultScale: number;
}

export function tableTracks(
  table: Table,
  axis: TrackAxis,
  { rowNeeds, defaultScale }: TableMeasures,
): readonly number[] {
  const { rows, columns } = tableShapeOf(table);
  return axis === 'column' ? paintedTableColumns(table, columns, defaultScale) : tableRowFloors(table, rows, rowNeeds);
}

/** Where each column or row ends, from the edge where the first one begins; scaled with a table that is just being scaled. */
export function trackBoundaries(tracks: readonly number[], scale = 1): readonly number[] {
  let end = 0;
  return tracks.map((track) => (end += track * scale));
}

/** The edge of a track on the slide, as a line that turns about its middle. */
export function trackHandlePlace(table: Table, axis: TrackAxis, boundary: number): Partial<Frame> {
  const { width, height } = table.frame;
  if (axis === 'column') {
    const { x, y } = drawnPoint(table, { x: 0.5 + columnSide(table) * (boundary / width - 0.5), y: 0.5 });
    return { x, y: y - height / 2, height };
  }
  const { x, y } = drawnPoint(table, { x: 0.5, y: boundary / height });
  return { x: x - width / 2, y, width };
}

const LEAST_TRACK = 10;

export interface ResizedTrack {
  readonly frame: Frame;
  readonly property: 'columnWidths' | 'minRowHeights';
  /** Rows that weren't dragged go on following their words. */
  readonly tracks: readonly number[];
  /** How wide or high the track is drawn now. */
  readonly length: number;
}

/** @param keepTotal the next column or row takes what this one gives, so that the table stays as large as it is */
export function resizedTrack(
  table: Table,
  axis: TrackAxis,
  index: number,
  offset: Point,
  keepTotal: boolean,
  measures: TableMeasures,
): ResizedTrack {
  const tracks = tableTracks(table, axis, measures);
  const { x, y } = turnedPoint(offset, -(table.rotation ?? 0));
  const along = axis === 'column' ? columnSide(table) * x : y;
  const leastOf = (at: number) =>
    Math.min(tracks[at]!, Math.max(LEAST_TRACK, (axis === 'row' && measures.rowNeeds?.[at]) || 0));
  const length = tracks[index]!;
  const next = keepTotal && index + 1 < tracks.length ? index + 1 : undefined;
  const room = next === undefined ? Infinity : tracks[next]! - leastOf(next);
  const change = clamp(Math.round(length + along), leastOf(index), length + room) - length;
  const resized = tracks.map((track, at) => {
    if (at === index) return millionths(track + change);
    return at === next ? millionths(track - change) : track;
  });
  const total = sumOfTracks(resized);
  const { width, height } = table.frame;
  const [size, signs] =
    axis === 'column'
      ? [
          { width: total, height },
          { x: columnSide(table), y: 0 },
        ]
      : [
          { width, height: total },
          { x: 0, y: 1 },
        ];
  return {
    frame: heldResize(table.frame, signs, size, table.rotation ?? 0),
    ...(axis === 'column'
      ? { property: 'columnWidths', tracks: resized }
      : { property: 'minRowHeights', tracks: leastHeights(table, tracks, resized) }),
    length: resized[index]!,
  };
}

function leastHeights(
  { minRowHeights = [] }: Table,
  drawn: readonly number[],
  resized: readonly number[],
): readonly number[] {
  const least = resized.map((height, row) => (height === drawn[row] ? (minRowHeights[row] ?? 0) : height));
  return least.slice(0, least.findLastIndex((height) => height > 0) + 1);
}

/**
 * The frame of a table as it was, in the height that its words have given it since: their lines break anew when a column
 * has become wider.
 */
export function tableFrameSince(frame: Frame, height: number, rotation = 0): Frame {
  return heldResize(frame, { x: 0, y: 1 }, { width: frame.width, height }, rotation);
}
