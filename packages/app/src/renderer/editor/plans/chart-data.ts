/**
 * The numbers and names of a chart as their author types them. They stand in the chart's words, a Markdown table whose
 * numbers are spelled as files have them; the author sees and types them in the manner of the presentation's language.
 */
import { FILE_NUMBER_RULE, FILE_READING_RULE, type NumberRule } from '@velmora/core/base/locales/number-format';
import { DEFAULT_CHART_MARKDOWN } from '@velmora/core/edits/object-input';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { cellWords } from '@velmora/core/objects/charts/cell-words';
import { readChartNumber, respellChartNumber } from '@velmora/core/objects/charts/written-numbers';
import { holdsWords } from '@velmora/core/objects/object-words';
import { emptyTableMarkdown } from '@velmora/core/objects/tables/table-words';
import { MAX_TABLE_CELLS } from '@velmora/core/words/markdown/limits';
import type { RichTextNode } from '@velmora/core/words/rich-text/record';
import {
  readSparseTable,
  type SparseRow,
  type SparseTable,
  sparseTableWithout,
} from '@velmora/core/words/rich-text/sparse-table';
import { cellAlignment, tableCell } from '@velmora/core/words/rich-text/table-cells';
import { tableLinesOf } from '@velmora/core/words/rich-text/table-lines';
import { serializeVelMoraSparseTable } from '@velmora/core/words/rich-text/write-table';
import type { TrackAxis } from '../../../shared/document/layout.ts';
import { alignKeyLists } from '../../../shared/document/tables/match-tracks.ts';
import { tableOfLooseFigures } from './loose-figures.ts';

/** Both count from 0: the names of the series stand in the first row, those of the categories in the first column. */
export interface CellPlace {
  readonly row: number;
  readonly column: number;
}

/**
 * A chart without words gets its first ones in an empty table. Words that are no table are put into one, and nothing is
 * there for those that no cell can hold.
 */
export function readDataTable(words = ''): SparseTable | undefined {
  const { lines } = tableLinesOf(holdsWords(words) ? words : emptyTableMarkdown(2, 2));
  const read = readSparseTable(lines);
  if (!('issue' in read)) return read;
  const mended = readSparseTable(tableOfLooseFigures(lines).split('\n'));
  return 'issue' in mended ? undefined : mended;
}

export function dataTableSize({ header, body }: SparseTable): { readonly rows: number; readonly columns: number } {
  return { rows: body.length + 1, columns: header.content?.length ?? 0 };
}

/**
 * For each row or column of a chart's data the place where it stood in the data before, or null for a new one. They are
 * told by their names, since others may have put some before them.
 *
 * @param last the last place that was shown before: what is new there stays at the end until the data has it
 */
export function placesBefore(
  axis: TrackAxis,
  before: SparseTable,
  now: SparseTable,
  last: number,
): readonly (number | null)[] {
  const names = trackNames(before, axis);
  const added = Array.from({ length: Math.max(0, last + 1 - names.length) }, (_, index) => names.length + index);
  const { kept } = alignKeyLists([...names, ...added.map((place) => `new ${place}`)], trackNames(now, axis));
  return [...kept, ...added.filter((place) => !kept.includes(place))];
}

/** Where a cell of the data before stands now. Nothing when its row or column is gone. */
export function placeNow(before: SparseTable, now: SparseTable, { row, column }: CellPlace): CellPlace | undefined {
  const place = {
    row: placesBefore('row', before, now, row).indexOf(row),
    column: placesBefore('column', before, now, column).indexOf(column),
  };
  return place.row < 0 || place.column < 0 ? undefined : place;
}

function trackNames({ header, body }: SparseTable, axis: TrackAxis): readonly string[] {
  const heads = header.content ?? [];
  const rest = axis === 'column' ? heads.slice(1) : body.map((row) => row.find(([place]) => place === 0)?.[1]);
  return ['names', ...rest.map((cell) => `name ${cellWords(cell)}`)];
}

/** The first cell with other words. Nothing while rows or columns come or go. */
export function changedCell(before: SparseTable, now: SparseTable): CellPlace | undefined {
  const { rows, columns } = dataTableSize(now);
  const was = dataTableSize(before);
  if (was.rows !== rows || was.columns !== columns) return undefined;
  const wordsIn = (table: SparseTable, row: number) =>
    new Map(rowOf(table, row).map(([column, cell]) => [column, cellWords(cell)]));
  for (let row = 0; row < rows; row += 1) {
    const [old, is] = [wordsIn(before, row), wordsIn(now, row)];
    for (let column = 0; column < columns; column += 1) {
      if ((old.get(column) ?? '') !== (is.get(column) ?? '')) return { row, column };
    }
  }
  return undefined;
}

const wordsAt = (table: SparseTable, { row, column }: CellPlace): string =>
  cellWords(rowOf(table, row).find(([place]) => place === column)?.[1]);

/** Whether the chart takes the words of a cell for no number. Those of the file count: `12,5` is none there. */
export function lacksNumber(table: SparseTable, place: CellPlace): boolean {
  const words = place.row === 0 || place.column === 0 ? '' : wordsAt(table, place);
  return words !== '' && !readChartNumber(words);
}

/** The words of a cell, with its number as the slide shows it. */
export function shownCell(table: SparseTable, place: CellPlace, rule: NumberRule): string {
  const words = wordsAt(table, place);
  if (place.row === 0 || place.column === 0) return words;
  return respellChartNumber(words, FILE_READING_RULE, rule, 'as written') ?? words;
}

/**
 * The table with these words in its cells, from one cell on to the right and down. It grows to hold them; what else is
 * new is called after its number, or is 0.
 */
export function withCells(
  table: SparseTable,
  at: CellPlace,
  words: readonly (readonly string[])[],
  rule: NumberRule,
): SparseTable {
  const before = dataTableSize(table);
  const rows = Math.max(before.rows, at.row + words.length);
  const columns = words.reduce((most, row) => Math.max(most, at.column + row.length), before.columns);
  const isLarger = rows * columns > before.rows * before.columns;
  if (isLarger && rows * columns > MAX_TABLE_CELLS) {
    throw new AuthorError({ code: 'table.too-many-cells', values: { maximum: MAX_TABLE_CELLS } });
  }

  const aligns = (table.header.content ?? []).map(cellAlignment);
  const rowAfter = (row: number): SparseRow => {
    const given = words[row - at.row];
    const known = row < before.rows ? before.columns : 0;
    if (!given && known === columns) return rowOf(table, row);
    const cells = new Map(rowOf(table, row));
    const write = (column: number, typed: string) => {
      const type = row === 0 ? 'tableHeader' : 'tableCell';
      const isValue = row > 0 && column > 0;
      const written = (isValue ? respellChartNumber(typed, rule, FILE_NUMBER_RULE) : null) ?? typed;
      const align = column < aligns.length ? aligns[column] : aligns.at(-1);
      cells.set(column, withWords(cells.get(column) ?? tableCell(type, align), written));
    };
    for (let column = known; column < columns; column++) write(column, newCell({ row, column }));
    for (const [index, typed] of (given ?? []).entries()) write(at.column + index, typed);
    return [...cells].toSorted(([one], [other]) => one - other);
  };
  const [header = [], ...body] = Array.from({ length: rows }, (_, row) => rowAfter(row));
  return { header: { type: 'tableRow', content: header.map(([, cell]) => cell) }, body };
}

/** Who clears a number that was too many in its row doesn't mean a series without name and numbers. */
export function withoutEmptyColumn(table: SparseTable, column: number): SparseTable {
  const { rows, columns } = dataTableSize(table);
  const isEmpty = Array.from({ length: rows }, (_, row) => rowOf(table, row)).every((cells) =>
    cells.every(([place, cell]) => place !== column || cellWords(cell) === ''),
  );
  return isEmpty && column > 0 && columns > 2 ? (sparseTableWithout(table, 'column', column, 1) ?? table) : table;
}

/**
 * A whole table takes the place of other data: of a new chart's made-up numbers, of any table with which it shares no name,
 * as a theme's example, and of one whose names it has in another order. What it doesn't cover of those would be drawn among
 * its numbers.
 */
export function withPasted(
  table: SparseTable,
  at: CellPlace,
  words: readonly (readonly string[])[],
  rule: NumberRule,
): SparseTable {
  const isWhole = at.row === 0 && at.column === 0 && words.length > 1 && words.some((row) => row.length > 1);
  const isOther = isWhole && (isExample(table) || !isPartOf(table, words));
  return withCells(isOther ? readDataTable()! : table, at, words, rule);
}

/** Whether the table has some of the pasted names, and none of them twice when the others stay. */
function isPartOf(table: SparseTable, [header = [], ...rows]: readonly (readonly string[])[]): boolean {
  const named = (names: readonly (string | undefined)[]) => names.map((name = '') => `name ${name.trim()}`);
  const pasted = { column: named(header.slice(1)), row: named(rows.map(([name]) => name)) };
  const shared = (['column', 'row'] as const).flatMap((axis) => {
    const names = new Set(pasted[axis]);
    const [, ...known] = trackNames(table, axis);
    return known.flatMap((name, place) => (names.has(name) ? [place >= pasted[axis].length] : []));
  });
  return shared.length > 0 && !shared.includes(true);
}

/** The words of a new chart with a whole table from elsewhere. */
export const chartOfCells = (words: readonly (readonly string[])[], rule: NumberRule): string =>
  serializeVelMoraSparseTable(withCells(readDataTable()!, { row: 0, column: 0 }, words, rule));

/**
 * The chart and the place in it for a column of figures that was copied without the names beside it. It belongs to the
 * series that it names, or to the only one. Where that can't be, or there are more or fewer figures than categories, nobody
 * could tell whose they are, and they make data of their own.
 *
 * @param words of the chart until now
 * @param isNamed whether the first cell is no figure. Another one may still be the name of a series: a year.
 */
export function placeForFigures(
  words: string | undefined,
  { first, count, isNamed }: { readonly first: string; readonly count: number; readonly isNamed: boolean },
  rule: NumberRule,
): { readonly table: SparseTable; readonly at: CellPlace } {
  const table = words === undefined ? undefined : readDataTable(words);
  const row = isNamed || count - 1 === table?.body.length ? 0 : 1;
  if (table && count + row - 1 === table.body.length) {
    const [, ...series] = trackNames(table, 'column');
    const column = series.length === 1 ? 1 : 1 + series.indexOf(`name ${first.trim()}`);
    if (column > 0) return { table, at: { row, column } };
  }
  const own = [
    ['', text.chartData.newSeries(1)],
    [text.chartData.newCategory(1), '0'],
  ];
  return { table: withCells(readDataTable()!, { row: 0, column: 0 }, own, rule), at: { row, column: 1 } };
}

const isExample = (table: SparseTable): boolean =>
  serializeVelMoraSparseTable(table) === serializeVelMoraSparseTable(readDataTable(DEFAULT_CHART_MARKDOWN)!);

function rowOf({ header, body }: SparseTable, row: number): SparseRow {
  return row === 0 ? [...(header.content ?? []).entries()] : (body[row - 1] ?? []);
}

function newCell({ row, column }: CellPlace): string {
  if (row === 0) return text.chartData.newSeries(column);
  return column === 0 ? text.chartData.newCategory(row) : '0';
}

/** A cell that was bold stays so, and keeps its comments behind the words. These have one line. */
function withWords(cell: RichTextNode, given: string): RichTextNode {
  const typed = given.replace(/[\r\n]+/g, ' ').trim();
  const before = cell.content?.[0]?.content ?? [];
  const kept = before.filter(({ type }) => type === 'opaqueInline');
  const [run, ...more] = before.filter(({ type, text: words = '' }) => type === 'text' && words.trim() !== '');
  const marks = more.length === 0 ? run?.marks : undefined;
  const words: RichTextNode = { type: 'text', text: typed, ...(marks && { marks }) };
  const gap: RichTextNode = { type: 'text', text: ' ' };
  const content = typed === '' ? kept : [words, ...(kept.length > 0 ? [gap, ...kept] : [])];
  return { ...cell, content: [{ type: 'paragraph', content }] };
}
