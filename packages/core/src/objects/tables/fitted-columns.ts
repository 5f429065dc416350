/** Columns that fill a width and have room for their words: of tables that are pasted, and of those that get more columns. */
import { ownEntry } from '../../base/data/plain-data.ts';
import type { SlideSize, ThemeMaster } from '../../themes/records.ts';
import { DEFAULT_COLUMN_WIDTH } from '../catalogue/tables.ts';
import { fittedBuiltInLength } from '../paint/built-in-lengths.ts';
import { resolvedTextMetrics, type StyledObject } from '../paint/text-style-values.ts';
import type { TableObject } from '../records/object-record.ts';
import { columnNeeds, longestWordWidths, type TableType, unbrokenWidth } from './column-needs.ts';
import { sharedFactor } from './resized-tracks.ts';
import { paintedTableColumns, sumOfTracks, tableShapeOf } from './tracks.ts';

/**
 * The widths that come to a total. Those that are given, or else the defaults, say how the columns share what their needs
 * leave free.
 */
export function fittedColumnWidths(
  given: readonly (number | undefined)[],
  defaults: readonly number[],
  needs: readonly number[],
  total: number,
): number[] {
  const columns = defaults.map((width, column) => ({ length: given[column] ?? width, need: needs[column] ?? 0 }));
  const factor = sharedFactor(columns, total);
  return columns.map(({ length, need }) => Math.max(length * factor, need));
}

export type Table = Omit<TableObject, 'id' | 'frame'> & { readonly text?: string };

export interface TableTheme {
  readonly textStyles?: ThemeMaster['textStyles'] | undefined;
  readonly defaultScale: number;
}

/**
 * The columns of the table's words. Its own widths tell which are wider than others; they stay as they are where they
 * fill the width and have room for the words.
 */
export function columnsFilling(table: Table, width: number, theme: TableTheme): readonly number[] {
  const { text = '', columnWidths = [] } = table;
  const { columns } = tableShapeOf(table);
  const needs = columnNeeds(text, typeOf(table, theme), width);
  const isFilled = columnWidths.length === columns && sumOfTracks(columnWidths) === width;
  if (isFilled && columnWidths.every((each, column) => each >= (needs[column] ?? 0))) return columnWidths;
  const defaults = Array<number>(columns).fill(DEFAULT_COLUMN_WIDTH * theme.defaultScale);
  return wholeLengths(fittedColumnWidths(columnWidths, defaults, needs, width));
}

/**
 * How much smaller tables are set whose words and numbers would break in a width, the most that is needed coming last. These
 * are few steps, so that letters keep their size while somebody types.
 */
const SMALLER = [0.9, 0.8, 0.7, 0.6, 0.5];

/** The table with letters so small that no word breaks in the width, as far as they can still be read. */
export function withTypeFitting<Placed extends Table>(table: Placed, width: number, theme: TableTheme): Placed {
  const { text = '' } = table;
  const type = typeOf(table, theme);
  const smaller = (factor: number) => ({
    fontSize: Math.round(type.fontSize * factor),
    inset: Math.round(type.inset * factor),
  });
  const fits = (lengths: Partial<TableType>) => sumOfTracks(longestWordWidths(text, { ...type, ...lengths })) <= width;
  if (fits({})) return table;
  const sizes = SMALLER.map(smaller);
  return { ...table, ...(sizes.find(fits) ?? sizes.at(-1)) };
}

/** How wide the table would be with each of its rows in one line. */
export function wantedTableWidth(table: Table, theme: TableTheme): number {
  return Math.ceil(unbrokenWidth(table.text ?? '', typeOf(table, theme)));
}

/**
 * A table that takes the place of another one, whose widths it has: it is as wide, also with more or fewer columns.
 * Columns that were made for as many stay as they are, unless a word or a number would break in one.
 */
export function withColumnsInPlace<Placed extends Table>(table: Placed, theme: TableTheme): Placed {
  const { text = '', columnWidths } = table;
  if (!columnWidths) return table;
  const isMadeSo = tableShapeOf(table).columns === columnWidths.length;
  const words = longestWordWidths(text, typeOf(table, theme));
  if (isMadeSo && columnWidths.every((each, column) => each >= (words[column] ?? 0))) return table;
  const weights = isMadeSo ? columnWidths : [];
  const width = sumOfTracks(columnWidths);
  return { ...table, columnWidths: columnsFilling({ ...table, columnWidths: weights }, width, theme) };
}

/**
 * A table whose columns nobody gave all widths, and which would run off the slide on the right: they share the room that is
 * left there. The same object for every other one.
 */
export function withColumnsOnSlide<Placed extends Table & Pick<TableObject, 'frame'>>(
  table: Placed,
  slide: SlideSize,
  theme: TableTheme,
): Placed {
  const { columns } = tableShapeOf(table);
  const given = table.columnWidths?.length ?? 0;
  const { x } = table.frame;
  const isOnSlide = x + sumOfTracks(paintedTableColumns(table, columns, theme.defaultScale)) <= slide.width;
  const room = slide.width - x - Math.min(Math.max(x, 0), slide.width / 20);
  if (given >= columns || isOnSlide || room <= 0) return table;
  const fitting = table.fontSize === undefined ? withTypeFitting(table, room, theme) : table;
  return { ...fitting, columnWidths: columnsFilling(fitting, room, theme) };
}

export function typeOf(
  table: Table,
  { textStyles, defaultScale }: TableTheme,
): TableType & { readonly lineHeight: number } {
  const style = ownEntry(textStyles ?? {}, table.textStyle ?? '')?.properties;
  const { fontSize, lineHeight } = resolvedTextMetrics(style, table as StyledObject, 1, defaultScale);
  return {
    fontSize,
    lineHeight,
    tracking: table.tracking ?? style?.tracking ?? 0,
    inset: fittedBuiltInLength('table', table, 'inset', defaultScale),
    headerColumn: table.headerColumn,
  };
}

/** Their edges lie on whole pixels, so that together they are as long as before. */
function wholeLengths(lengths: readonly number[]): number[] {
  let [end, edge] = [0, 0];
  return lengths.map((length) => {
    end += length;
    const whole = Math.max(1, Math.round(end) - edge);
    edge += whole;
    return whole;
  });
}
