/** Tables of web pages and spreadsheets, as Markdown. Of a strange page's HTML nothing is taken but the words in its cells. */
import { FILE_READING_RULE, localeNumberRule, type NumberRule } from '@velmora/core/base/locales/number-format';
import { AuthorError } from '@velmora/core/messages/author-message';
import { readChartNumber, respellChartNumber } from '@velmora/core/objects/charts/written-numbers';
import { MAX_TABLE_CELLS } from '@velmora/core/words/markdown/limits';
import type { RichTextNode } from '@velmora/core/words/rich-text/record';
import { tableCell } from '@velmora/core/words/rich-text/table-cells';
import { tableMarkdown } from '@velmora/core/words/rich-text/write-table';
import { parseTextGrid } from '../../../rich-text-editor/table/pasted-cells.ts';
import { chartOfCells } from '../../plans/chart-data.ts';

export interface PastedTable {
  readonly columns: number;
  readonly rows: number;
  readonly markdown: string;
  /** The words of a chart with these numbers. */
  readonly chart: () => string;
}

/** Nothing for a page that holds more than one table. Refuses a table with more cells than one can have. */
export function pastedTable(
  { html, text = '' }: { readonly html?: string | undefined; readonly text?: string | undefined },
  locale: string,
): PastedTable | undefined {
  if (html === undefined || !/<table[\s>]/i.test(html)) return undefined;
  const written = parseTextGrid(text) ?? [];
  refuseTooMany(written);
  const page = new DOMParser().parseFromString(html, 'text/html');
  for (const unseen of page.querySelectorAll('style, script, template')) unseen.remove();
  const table = page.querySelector('table');
  const isAlone = page.body.textContent.trim() === (table?.textContent.trim() ?? '');
  if (!isAlone) return undefined; // among other words it is pasted with them
  const cells = cellsOf(table);
  return tableOf(cells.some((row) => row.length > 0) ? cells : written, html, locale);
}

/** Lines with tabs, as text programs give them. Nothing for other words. */
export function tabbedTable(words: string, locale: string): PastedTable | undefined {
  return words.includes('\t') ? tableOf(parseTextGrid(words) ?? [], '', locale) : undefined;
}

function tableOf(grid: readonly (readonly string[])[], html: string, locale: string): PastedTable | undefined {
  const columns = refuseTooMany(grid);
  if (columns === 0) return undefined;

  const rule = spreadsheetRule(html) ?? likelyRule(grid, localeNumberRule(locale));
  const isNumeric = Array.from({ length: columns }, (_, column) => holdsNumbers(grid.slice(1), column, rule));
  const rows = grid.map((row, index): RichTextNode => {
    const type = index === 0 ? 'tableHeader' : 'tableCell';
    const content = isNumeric.map((right, column) => {
      return tableCell(type, right ? 'right' : null, wordNodes(row[column] ?? ''));
    });
    return { type: 'tableRow', content };
  });
  return {
    columns,
    rows: rows.length,
    markdown: tableMarkdown({ type: 'table', content: rows }),
    chart: () => chartOfCells(spreadsheetWords(html, grid, localeNumberRule(locale)), localeNumberRule(locale)),
  };
}

/** The words stand in the first of merged cells. They are counted before they are made: one may claim thousands of rows. */
function cellsOf(table: HTMLTableElement | null): readonly (readonly string[])[] {
  const rows = [...(table?.rows ?? [])];
  const grid: string[][] = rows.map(() => []);
  let count = 0;
  for (const [top, row] of rows.entries()) {
    let left = 0;
    for (const cell of row.cells) {
      while (grid[top]![left] !== undefined) left += 1;
      const { colSpan, rowSpan } = cell;
      count += colSpan * rowSpan;
      refuseAbove(count);
      for (const line of grid.slice(top, top + rowSpan)) {
        for (let column = left; column < left + colSpan; column += 1) line[column] = '';
      }
      grid[top]![left] = wordsOf(cell);
    }
  }
  return grid;
}

function refuseTooMany(grid: readonly (readonly string[])[]): number {
  const columns = grid.reduce((most, row) => Math.max(most, row.length), 0);
  refuseAbove(columns * grid.length);
  return columns;
}

function refuseAbove(cells: number): void {
  if (cells <= MAX_TABLE_CELLS) return;
  throw new AuthorError({ code: 'table.too-many-cells', values: { maximum: MAX_TABLE_CELLS } });
}

const LINE_END = '\u2028';

/** Each line of the cell is one of the words. */
function wordsOf(cell: HTMLTableCellElement): string {
  for (const end of cell.querySelectorAll('br, p, div, li')) end.after(LINE_END);
  const lines = cell.textContent.split(LINE_END).map((line) => line.replace(/\s+/g, ' ').trim());
  return lines.filter(Boolean).join('\n');
}

function wordNodes(words: string): RichTextNode[] {
  if (words === '') return [];
  return words
    .split('\n')
    .flatMap((text, index): RichTextNode[] => [
      ...(index > 0 ? [{ type: 'hardBreak' } as const] : []),
      { type: 'text', text },
    ]);
}

/** A column with nothing but numbers reads best from its right edge. */
function holdsNumbers(rows: readonly (readonly string[])[], column: number, rule: NumberRule): boolean {
  const words = rows.map((row) => row[column] ?? '').filter((each) => !NOT_MEASURED.test(each));
  const isNumber = (each: string) => !WORD.test(each) && readChartNumber(each.replace(UNCERTAINTY, ''), rule) !== null;
  return words.length > 0 && words.every(isNumber);
}

const NOT_MEASURED = /^(?:[-\u2012-\u2015\u2212]|n\/?a)?$/i;

/** As in "5.640(3)" and "5.6 ± 0.3". */
const UNCERTAINTY = /(?<=\d)(?:\(\d+\)|\s*±.*$)/;

/** Units and currencies are shorter; "Room 5", "M8" and "A-1000" are no numbers. */
const WORD = /\p{L}{4}|^\p{L}+-?\d/u;

/**
 * Cells of a spreadsheet as the slide writes their numbers. Some spreadsheets tell how they write them, others which
 * number each cell holds: then the manner counts in which its words come nearest to that. Without either it is the one
 * in which most of the words are numbers.
 */
export function spreadsheetWords(
  html: string,
  grid: readonly (readonly string[])[],
  rule: NumberRule,
): readonly (readonly string[])[] {
  const written = spreadsheetRule(html);
  const numbers = written ? [] : cellNumbers(html);
  const likely = written ?? likelyRule(grid, rule);
  return grid.map((row, line) =>
    row.map((words, column) => {
      const number = numbers[line]?.[column];
      const from = number === undefined ? likely : nearestRule(words, number, rule);
      return withoutExponent(words, rule) ?? (from && respellChartNumber(words, from, rule, 'as written')) ?? words;
    }),
  );
}

/** What instruments and spreadsheets write as `-3.07E-05`, with all its digits. "3E10" may be a name. */
function withoutExponent(words: string, { decimal }: NumberRule): string | undefined {
  const [, sign, whole = '', fraction = '', power] =
    /^\s*([-+\u2212]?)(\d+)(?:[.,](\d+))?e([-+]?\d{1,2})\s*$/i.exec(words) ?? [];
  if (power === undefined || (fraction === '' && !/^[-+]/.test(power))) return undefined;
  const point = whole.length + Number(power);
  const digits = (whole + fraction).padStart(whole.length + fraction.length + Math.max(0, 1 - point), '0');
  const start = Math.max(1, point);
  const rest = digits.slice(start);
  const front = digits
    .slice(0, start)
    .padEnd(start, '0')
    .replace(/^0+(?=\d)/, '');
  return `${sign === '+' ? '' : sign}${front}${rest && decimal + rest}`;
}

const COMMA_RULE: NumberRule = { decimal: ',', group: '.', primary: 3, secondary: 3 };

function likelyRule(grid: readonly (readonly string[])[], rule: NumberRule): NumberRule {
  if (partsThousands(grid, '.')) return COMMA_RULE;
  if (partsThousands(grid, ',')) return FILE_READING_RULE;
  const words = grid.flat().filter((each) => /\d/.test(each));
  const rated = [rule, FILE_READING_RULE, COMMA_RULE].map((each) => {
    return { rule: each, read: words.filter((one) => readChartNumber(one, each)).length };
  });
  return rated.toSorted((a, b) => b.read - a.read)[0]!.rule;
}

/**
 * As in 987, 12.500 and 1.950: three digits stand behind every mark, and a smaller number of the same column has none.
 * Measurements would have their decimals everywhere.
 */
function partsThousands(grid: readonly (readonly string[])[], mark: '.' | ','): boolean {
  const marked = new RegExp(`\\d[${mark}]\\d`);
  const grouped = new RegExp(`^\\D*[1-9]\\d{0,2}(?:[${mark}]\\d{3})+(?!\\d)`);
  const isNumber = (words: string) => [FILE_READING_RULE, COMMA_RULE].some((rule) => readChartNumber(words, rule));
  const cells = grid.flatMap((row) => row.map((words, column) => ({ words, column })));
  const numbers = cells.filter(({ words }) => isNumber(words)); // and no dates
  const withMark = numbers.filter(({ words }) => marked.test(words));
  const columns = new Set(withMark.map(({ column }) => column));
  return (
    withMark.every(({ words }) => grouped.test(words)) &&
    numbers.some(({ words, column }) => columns.has(column) && /^[^\p{L}\d]*\d{1,3}[^\d.,]*$/u.test(words))
  );
}

function nearestRule(words: string, number: number, rule: NumberRule): NumberRule | undefined {
  const expected = words.includes('%') ? number * 100 : number;
  const rated = [rule, FILE_READING_RULE, COMMA_RULE].flatMap((each) => {
    const read = readChartNumber(words, each);
    return read ? [{ rule: each, distance: Math.abs(read.value - expected) }] : [];
  });
  return rated.toSorted((a, b) => a.distance - b.distance)[0]?.rule;
}

/** The numbers that cells say they hold, by row and column. Merged cells leave none for their table. */
function cellNumbers(html: string): readonly (readonly (number | undefined)[])[] {
  if (!/\b(?:sdval|x:num|data-sheets-value)=/i.test(html)) return [];
  const table = new DOMParser().parseFromString(html, 'text/html').querySelector('table');
  const rows = Array.from(table?.rows ?? [], ({ cells }) => [...cells]);
  if (rows.flat().some(({ colSpan, rowSpan }) => colSpan > 1 || rowSpan > 1)) return [];
  return rows.map((cells) =>
    cells.map((cell) => {
      const sheetValue = /"3":(-?[0-9.eE+-]+)/.exec(cell.getAttribute('data-sheets-value') ?? '')?.[1];
      const value = cell.getAttribute('sdval') ?? cell.getAttribute('x:num') ?? sheetValue ?? '';
      return value.trim() === '' || !Number.isFinite(Number(value)) ? undefined : Number(value);
    }),
  );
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
