/** Tables of web pages and spreadsheets, as Markdown and as the figures of a chart. */
import { canonicalLocale } from '@velmora/core/base/locales/locale-tags';
import { FILE_READING_RULE, localeNumberRule, type NumberRule } from '@velmora/core/base/locales/number-format';
import { chartWords } from '@velmora/core/objects/charts/cell-words';
import type { RichTextNode } from '@velmora/core/words/rich-text/record';
import { tableCell } from '@velmora/core/words/rich-text/table-cells';
import { serializeVelMoraSparseTable, tableMarkdown } from '@velmora/core/words/rich-text/write-table';
import { holdsItems } from '../../../rich-text-editor/clipboard/list-marks.ts';
import {
  type CellSeparator,
  clipboardGrid,
  copiedLines,
  parseTextGrid,
} from '../../../rich-text-editor/table/pasted-cells.ts';
import { type CellPlace, chartOfCells, placeForFigures, withCells } from '../../plans/chart-data.ts';
import { type CopiedCell, copiedCells, EMPTY_CELL, linesOf, plainCell, refuseAbove } from './copied-cells.ts';
import { chartFigures, type ChartFigures, type FigureSource, mannerOf, NAME } from './written-figures.ts';

export interface PastedTable {
  readonly columns: number;
  readonly rows: number;
  readonly markdown: string;
  /** False for rows out of the middle of a table, which say nothing about its columns. */
  readonly hasHeader: boolean;
  /**
   * The words of a chart with these numbers.
   *
   * @param before its words until now: they name figures that were copied without names
   */
  readonly chart: (before?: string) => { readonly words: string; readonly figures: ChartFigures };
}

interface Copied {
  readonly html?: string | undefined;
  readonly text?: string | undefined;
}

type Grid = readonly (readonly CopiedCell[])[];

/** Nothing for a page that holds more than one table. Refuses a table with more cells than one can have. */
export function pastedTable({ html, text = '' }: Copied, locale: string): PastedTable | undefined {
  if (html === undefined || !holdsTable(html)) return undefined;
  const written = plainGrid(text);
  widthOf(written);
  const page = readPage(html);
  const cells = tableAlone(page);
  const table = cells && tableOf(cells.some((row) => row.length > 0) ? cells : written, sourceOf(html, page), locale);
  const isPart = html.includes('data-pm-slice') && !page.querySelector('th');
  return table && { ...table, hasHeader: !isPart };
}

/** The only table among other words, and the page without it. Nothing for one that only arranges the page. */
export function tableAmongWords(
  html = '',
  locale: string,
): { readonly table: PastedTable; readonly rest: string } | undefined {
  if (!holdsTable(html)) return undefined;
  const page = readPage(html);
  const [found, ...others] = page.querySelectorAll('table');
  if (!found || others.length > 0 || found.querySelector(ARRANGED)) return undefined;
  const source = sourceOf(html, page);
  const table = tableOf(copiedCells(found), source, locale);
  found.remove();
  const isAmongWords = page.body.textContent.trim() !== '';
  return table && table.columns > 1 && isAmongWords ? { table, rest: page.body.innerHTML } : undefined;
}

const ARRANGED = 'h1, h2, h3, h4, h5, h6, ul, ol, blockquote, pre';

/** Lines with tabs, as text programs give them. Nothing for other words. */
export function tabbedTable({ html = '', text = '' }: Copied, locale: string): PastedTable | undefined {
  return text.includes('\t') && !holdsItems(html) ? tableOf(plainGrid(text), {}, locale) : undefined;
}

/** Lines that can only be meant as a table: each has cells, and a column of them holds numbers. A list has tabs, too. */
export function tabbedFigures({ html = '', text = '' }: Copied, locale: string): PastedTable | undefined {
  const grid = text.includes('\t') && !holdsTable(html) && !holdsItems(html) ? plainGrid(text) : [];
  if (grid.length < 2 || grid.some((row) => row.length < 2)) return undefined;
  const isNumeric = numericColumns(grid.slice(1), widthOf(grid), localeNumberRule(locale), {});
  return isNumeric.includes(true) ? tableOf(grid, {}, locale) : undefined;
}

/** Lines of a CSV file, or figures below each other. Nothing for other words, which can have commas, too. */
export function writtenTable(copied: Copied, locale: string): PastedTable | undefined {
  const written = writtenRows(copied, localeNumberRule(locale));
  return written && tableOf(written.grid, written.source, locale);
}

/** What is pasted into a cell of a chart, for that one and those behind it. Nothing for words that are no table. */
export function pastedFigures(data: DataTransfer, rule: NumberRule, at: CellPlace): ChartFigures | undefined {
  const html = data.getData('text/html');
  const page = holdsTable(html) ? readPage(html) : undefined;
  const cells = page && tableAlone(page);
  const written = cells ? undefined : writtenRows({ html, text: data.getData('text/plain') }, rule);
  const grid = cells ?? written?.grid ?? clipboardGrid(data)?.map((row) => row.map((words) => plainCell(words.trim())));
  const isTable = grid && (grid.length > 1 || (grid[0]?.length ?? 0) > 1);
  return isTable ? chartFigures(grid, rule, page ? sourceOf(html, page) : written?.source, at) : undefined;
}

/** Words with raised or lowered digits, as a field can hold them. Nothing for others, which it pastes itself. */
export function plainRaisedWords(data: DataTransfer): string | undefined {
  const html = data.getData('text/html');
  if (!/<su[bp]|vertical-align:\s*su/i.test(html)) return undefined;
  return linesOf(readPage(html).body).map(chartWords).join(' ');
}

const holdsTable = (html: string): boolean => /<table[\s>]/i.test(html);

function writtenRows(
  { html = '', text = '' }: Copied,
  rule: NumberRule,
): { readonly grid: Grid; readonly source: FigureSource } | undefined {
  if (text.includes('\t') || holdsTable(html) || holdsItems(html)) return undefined;
  const lines = copiedLines(text, html).trim();
  const [first = ''] = lines.split('\n', 1);
  // Below "a,b" the comma in "48,36" parts two cells. Without such names it is part of a number.
  const isNamed = /,\S/.test(first) && !numericColumns([[plainCell(first)]], 1, rule, {})[0];
  const separators: readonly CellSeparator[] = isNamed ? [';', ',', '\n'] : ['\n', ';', ','];
  for (const separator of separators) {
    const grid = (parseTextGrid(lines, separator) ?? []).map((row) => row.map((words) => plainCell(words.trim())));
    const columns = grid[0]?.length ?? 0;
    if (grid.length < 2 || grid.some((row) => row.length !== columns)) continue;
    if (separator !== '\n' && columns < 2) continue;
    const source = separator === ',' ? { rule: FILE_READING_RULE } : {};
    const isNumeric = numericColumns(grid.slice(1), columns, rule, source);
    if (isNumeric.slice(columns > 1 ? 1 : 0).includes(true)) return { grid, source };
  }
  return undefined;
}

const plainGrid = (words: string): Grid => (parseTextGrid(words) ?? []).map((row) => row.map(plainCell));

function readPage(html: string): Document {
  const page = new DOMParser().parseFromString(html, 'text/html');
  for (const unseen of page.querySelectorAll('style, script, template')) unseen.remove();
  return page;
}

/** Nothing for a table among other words: it is pasted with them. */
function tableAlone({ body }: Document): Grid | undefined {
  const table = body.querySelector('table');
  return table && body.textContent.trim() === table.textContent.trim() ? copiedCells(table) : undefined;
}

function tableOf(grid: Grid, source: FigureSource, locale: string): PastedTable | undefined {
  const columns = widthOf(grid);
  if (columns === 0) return undefined;

  const rule = localeNumberRule(locale);
  const isNumeric = numericColumns(grid.slice(1), columns, rule, source);
  const rows = grid.map((row, index): RichTextNode => {
    const type = index === 0 ? 'tableHeader' : 'tableCell';
    const content = isNumeric.map((right, column) => {
      return tableCell(type, right ? 'right' : null, [...(row[column] ?? EMPTY_CELL).content]);
    });
    return { type: 'tableRow', content };
  });
  return {
    columns,
    rows: rows.length,
    markdown: tableMarkdown({ type: 'table', content: rows }),
    hasHeader: true,
    chart(before) {
      if (columns > 1 || !isNumeric[0]) {
        const figures = chartFigures(grid, rule, source);
        return { words: chartOfCells(figures.cells, rule), figures };
      }
      const isNamed = !numericColumns(grid, 1, rule, source)[0];
      const column = { first: grid[0]?.[0]?.words ?? '', count: grid.length, isNamed };
      const { table, at } = placeForFigures(before, column, rule);
      const figures = chartFigures(grid, rule, source, at);
      return { words: serializeVelMoraSparseTable(withCells(table, at, figures.cells, rule)), figures };
    },
  };
}

function widthOf(grid: Grid): number {
  const columns = grid.reduce((most, row) => Math.max(most, row.length), 0);
  refuseAbove(columns * grid.length);
  return columns;
}

/** A column with nothing but numbers reads best from its right edge. */
function numericColumns(rows: Grid, columns: number, rule: NumberRule, source: FigureSource): readonly boolean[] {
  const { ruleOf } = mannerOf(rows.flat(), rule, source);
  const isNumber = (words: string) =>
    !NAME.test(words) && ruleOf({ words: words.replace(UNCERTAINTY, '') }) !== undefined;
  return Array.from({ length: columns }, (_, column) => {
    const words = rows.map((row) => row[column]?.words ?? '').filter((each) => !NOT_MEASURED.test(each));
    return words.length > 0 && words.every(isNumber);
  });
}

const NOT_MEASURED = /^(?:[-\u2012-\u2015\u2212]|n\/?a)?$/i;

/** As in "5.640(3)" and "5.6 ± 0.3". */
const UNCERTAINTY = /(?<=\d)(?:\(\d+\)|\s*±.*$)/;

/** The table says for other presentations how this one writes its numbers. */
export const NUMBERS_ATTRIBUTE = 'data-vq-numbers';

function sourceOf(html: string, page: Document): FigureSource {
  const table = page.querySelector('table');
  const own = localeRule(table?.getAttribute(NUMBERS_ATTRIBUTE));
  return {
    rule: own ?? spreadsheetRule(html),
    language: localeRule(table?.closest('[lang]')?.getAttribute('lang')),
    isOurs: own !== undefined || html.includes('data-pm-slice'),
  };
}

function localeRule(tag: string | null | undefined): NumberRule | undefined {
  const locale = canonicalLocale(tag ?? '');
  return locale === null ? undefined : localeNumberRule(locale);
}

/** Spreadsheets tell how their author writes numbers, which needn't be as the presentation does. */
function spreadsheetRule(html: string): NumberRule | undefined {
  const isSpreadsheet = /<meta\s[^<>]*\bExcel\.Sheet\b/i.test(html);
  const separator = (kind: string) =>
    new RegExp(`mso-displayed-${kind}-separator:\\s*"\\\\?([^"\\\\])"`).exec(html)?.[1];
  const decimal = isSpreadsheet ? separator('decimal') : undefined;
  if (decimal === undefined) return undefined;
  return { decimal, group: separator('thousand') ?? '', primary: 3, secondary: 3 };
}
