/**
 * The room of a table on its slide. One that nobody gave a size is set smaller where it would run off the slide, or over
 * words that its theme has below it, such as the number of the slide.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { holdsWords } from '../../objects/object-words.ts';
import type { Frame } from '../../objects/records/property-values.ts';
import {
  columnsFilling,
  type Table,
  type TableTheme,
  withColumnsOnSlide,
} from '../../objects/tables/fitted-columns.ts';
import { withRowsFitting } from '../../objects/tables/fitted-rows.ts';
import { paintedTableColumns, sumOfTracks, tableShapeOf } from '../../objects/tables/tracks.ts';
import type { SlideSize } from '../../themes/records.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';

type SlideTable = Extract<SlideObject, { readonly type: 'table' }>;
type Surroundings = Pick<ResolvedSlide, 'objects' | 'provenance'>;

/** What decides how high rows are. */
const TYPE_PROPERTIES = ['fontSize', 'inset', 'textStyle', 'lineHeight'] as const;

/** Between a table and what stands below it, at a default scale of 1. */
const GAP = 12;

export function withRoomOnSlide(
  table: SlideTable,
  surroundings: Surroundings,
  slide: SlideSize,
  theme: TableTheme,
): SlideTable {
  const placed = withColumnsOnSlide(table, slide, theme);
  const { level = 'slide', overridden = [], inherited } = ownEntry(surroundings.provenance.objects, table.id) ?? {};
  const isSized =
    level === 'slide'
      ? table.columnWidths !== undefined || TYPE_PROPERTIES.some((property) => table[property] !== undefined)
      : TYPE_PROPERTIES.some((property) => overridden.includes(property));
  if (isSized) return placed;

  // Who moves a table doesn't mean another size.
  const { x, y } = inherited && 'frame' in inherited ? inherited.frame : table.frame;
  const width = sumOfTracks(paintedTableColumns(placed, tableShapeOf(placed).columns, theme.defaultScale));
  return withRowsAboveWords(placed, { x, y, width }, surroundings, slide, theme);
}

/**
 * The table with rows that end on the slide, and above the words that its theme has there.
 *
 * @param place where it begins, and how wide it is
 */
export function withRowsAboveWords<Placed extends Table>(
  table: Placed,
  { x, y, width }: Omit<Frame, 'height'>,
  surroundings: Surroundings,
  slide: SlideSize,
  theme: TableTheme,
): Placed {
  const gap = GAP * theme.defaultScale;
  const below = wordsBelow({ x, y, width, height: slide.height }, surroundings).map(({ frame }) => frame.y - gap);
  const end = Math.min(slide.height - Math.min(Math.max(y, 0), slide.height / 20), ...below);
  return end > y ? withRowsFitting(table, end - y, theme) : table;
}

/**
 * Columns that fill a width, in the place of the table. Where many rows make its words smaller, the columns are divided for
 * those: amounts then leave more to sentences, which need fewer lines.
 */
export function columnsForRows(
  table: Table,
  place: Omit<Frame, 'height'>,
  surroundings: Surroundings,
  slide: SlideSize,
  theme: TableTheme,
): readonly number[] {
  const sizeWith = (columnWidths: readonly number[]) =>
    withRowsAboveWords({ ...table, columnWidths }, place, surroundings, slide, theme).fontSize;
  const columnsAt = (fontSize: number | undefined) =>
    columnsFilling({ ...table, columnWidths: [], ...(fontSize !== undefined && { fontSize }) }, place.width, theme);

  const columns = columnsFilling(table, place.width, theme);
  const size = sizeWith(columns);
  if (size === table.fontSize) return columns;
  const closer = columnsAt(size);
  const larger = sizeWith(closer); // fewer lines leave room for larger words
  return larger === size ? closer : columnsAt(larger);
}

/** The words of the theme that begin below the upper edge of a frame and lie under it. An empty text has none. */
export function wordsBelow(
  { x, y, width, height }: Frame,
  { objects, provenance }: Surroundings,
): readonly (SlideObject & { readonly frame: Frame })[] {
  return objects.filter((object): object is SlideObject & { readonly frame: Frame } => {
    if (!('frame' in object) || object.type === 'table' || object.type === 'chart') return false;
    if (!holdsWords(object.text) || (ownEntry(provenance.objects, object.id)?.level ?? 'slide') === 'slide')
      return false;
    const { frame } = object;
    return frame.y > y && frame.y < y + height && frame.x < x + width && frame.x + frame.width > x;
  });
}
