/** Tables of web pages and spreadsheets, as Markdown. Of a strange page's HTML nothing is taken but the words in its cells. */
import { localeNumberRule, type NumberRule } from '@velmora/core/base/locales/number-format';
import { AuthorError } from '@velmora/core/messages/author-message';
import { readChartNumber } from '@velmora/core/objects/charts/written-numbers';
import { MAX_TABLE_CELLS } from '@velmora/core/words/markdown/limits';
import type { RichTextNode } from '@velmora/core/words/rich-text/record';
import { tableCell } from '@velmora/core/words/rich-text/table-cells';
import { tableMarkdown } from '@velmora/core/words/rich-text/write-table';
import { parseTextGrid } from '../../../rich-text-editor/table/pasted-cells.ts';

export interface PastedTable {
  readonly columns: number;
  readonly rows: number;
  readonly markdown: string;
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
  const grid = cells.some((row) => row.length > 0) ? cells : written;
  const columns = refuseTooMany(grid);
  if (columns === 0) return undefined;

  const rule = spreadsheetRule(html) ?? localeNumberRule(locale);
  const isNumeric = Array.from({ length: columns }, (_, column) => holdsNumbers(grid.slice(1), column, rule));
  const rows = grid.map((row, index): RichTextNode => {
    const type = index === 0 ? 'tableHeader' : 'tableCell';
    const content = isNumeric.map((right, column) => {
      return tableCell(type, right ? 'right' : null, wordNodes(row[column] ?? ''));
    });
    return { type: 'tableRow', content };
  });
  return { columns, rows: rows.length, markdown: tableMarkdown({ type: 'table', content: rows }) };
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
  const words = rows.map((row) => row[column] ?? '').filter(Boolean);
  return words.length > 0 && words.every((each) => !WORD.test(each) && readChartNumber(each, rule) !== null);
}

/** Units and currencies are shorter; "Room 5" is no number. */
const WORD = /\p{L}{4}/u;

/** Spreadsheets tell how their author writes numbers, which needn't be as the presentation does. */
export function spreadsheetRule(html: string): NumberRule | undefined {
  const isSpreadsheet = /<meta\s[^<>]*\bExcel\.Sheet\b/i.test(html);
  const separator = (kind: string) =>
    new RegExp(`mso-displayed-${kind}-separator:\\s*"\\\\?([^"\\\\])"`).exec(html)?.[1];
  const decimal = isSpreadsheet ? separator('decimal') : undefined;
  if (decimal === undefined) return undefined;
  return { decimal, group: separator('thousand') ?? '', primary: 3, secondary: 3 };
}
