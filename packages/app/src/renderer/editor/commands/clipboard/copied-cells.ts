/**
 * The cells of a table as pages and spreadsheets copy it. Of a strange page nothing is taken but the words with their marks
 * and links, and the number that a spreadsheet says a cell holds.
 */
import { AuthorError } from '@velmora/core/messages/author-message';
import { chartWords } from '@velmora/core/objects/charts/cell-words';
import { MAX_TABLE_CELLS } from '@velmora/core/words/markdown/limits';
import {
  type FlagMark,
  type LinkMark,
  mergeMarkdownTextNodes,
  type RichTextNode,
  type TextMark,
} from '@velmora/core/words/rich-text/record';
import { makeCellWords } from '../../../rich-text-editor/clipboard/pasted-page.ts';
import { linkOnPage } from '../../../rich-text-editor/schema/marks.ts';

export interface CopiedCell {
  /** Plain, with raised digits as in 10⁴, and without marks of notes: a chart has no notes. */
  readonly words: string;
  readonly content: readonly RichTextNode[];
  readonly number?: number | undefined;
}

export const EMPTY_CELL: CopiedCell = { words: '', content: [] };

export function plainCell(words: string): CopiedCell {
  return words === '' ? EMPTY_CELL : cellOfLines(words.split('\n').map((text) => [{ type: 'text', text }]));
}

/** The words stand in the first of merged cells. They are counted before they are made: one may claim thousands of rows. */
export function copiedCells(table: HTMLTableElement): readonly (readonly CopiedCell[])[] {
  makeCellWords(table);
  const rows = [...table.rows];
  const grid: CopiedCell[][] = rows.map(() => []);
  let count = 0;
  for (const [top, row] of rows.entries()) {
    let left = 0;
    for (const cell of row.cells) {
      while (grid[top]![left] !== undefined) left += 1;
      const { colSpan, rowSpan } = cell;
      count += colSpan * rowSpan;
      refuseAbove(count);
      for (const line of grid.slice(top, top + rowSpan)) {
        for (let column = left; column < left + colSpan; column += 1) line[column] = EMPTY_CELL;
      }
      grid[top]![left] = { ...cellOfLines(linesOf(cell)), number: numberOf(cell) };
    }
  }
  return grid;
}

export function refuseAbove(cells: number): void {
  if (cells <= MAX_TABLE_CELLS) return;
  throw new AuthorError({ code: 'table.too-many-cells', values: { maximum: MAX_TABLE_CELLS } });
}

const LINE_END = '\u2028';

/** Those that are seen, and not those of the page's source. */
export function linesOf(element: Element): readonly (readonly RichTextNode[])[] {
  for (const end of element.querySelectorAll('br, p, div, li')) end.after(LINE_END);
  const lines: RichTextNode[][] = [[]];
  const walker = element.ownerDocument.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const { data, parentElement } = walker.currentNode as Text;
    const marks = marksOf(parentElement, element);
    for (const [index, part] of data.split(LINE_END).entries()) {
      if (index > 0) lines.push([]);
      const line = lines.at(-1)!;
      const text = part.replace(/[ \t\r\n\f]+/g, ' ');
      const isAfterBlank = line.at(-1)?.text!.endsWith(' ') ?? true;
      const shown = isAfterBlank ? text.replace(/^ /, '') : text;
      if (shown) line.push({ type: 'text', text: shown, ...(marks.length > 0 && { marks }) });
    }
  }
  return lines.map(withoutBlankEnd).filter((line) => line.length > 0);
}

function withoutBlankEnd(line: readonly RichTextNode[]): readonly RichTextNode[] {
  const last = line.length - 1;
  return mergeMarkdownTextNodes(
    line.map((run, index) => (index === last ? { ...run, text: run.text!.trimEnd() } : run)),
  );
}

const MARK_TAGS: Readonly<Record<string, FlagMark>> = {
  SUP: 'superscript',
  SUB: 'subscript',
  B: 'bold',
  STRONG: 'bold',
  I: 'italic',
  EM: 'italic',
  S: 'strikethrough',
  DEL: 'strikethrough',
};

function marksOf(from: HTMLElement | null, end: Element): TextMark[] {
  const marks = new Set<FlagMark>();
  let link: LinkMark | undefined;
  for (let at = from; at && at !== end; at = at.parentElement) {
    const { fontWeight, fontStyle, verticalAlign } = at.style;
    const tag = MARK_TAGS[at.tagName];
    if (tag && !(tag === 'bold' && fontWeight === 'normal')) marks.add(tag);
    if (/^(?:bold|[6-9]\d\d)/.test(fontWeight)) marks.add('bold');
    if (fontStyle === 'italic') marks.add('italic');
    if (verticalAlign === 'super') marks.add('superscript');
    if (verticalAlign === 'sub') marks.add('subscript');
    const { href, title } = (at.matches('a[href]') && linkOnPage(at)) || {};
    if (href !== undefined) link = { type: 'link', href, ...(title && { title }) };
  }
  return [...(link ? [link] : []), ...marks];
}

function cellOfLines(lines: readonly (readonly RichTextNode[])[]): CopiedCell {
  const content = lines.flatMap((line, index): readonly RichTextNode[] =>
    index > 0 ? [{ type: 'hardBreak' }, ...line] : line,
  );
  return { words: withoutNotes(content), content };
}

/** As in 21,400<sup>[1]</sup>, which is no 214001. Where cells are copied as plain text, only a number tells such a mark. */
function withoutNotes(content: readonly RichTextNode[]): string {
  const shown = content.filter(
    ({ text = '', marks }) => !(marks?.includes('superscript') && /^\s*\[.*\]\s*$/.test(text)),
  );
  return chartWords(shown)
    .trim()
    .replace(/(?<=\d%?)(?:\[\d+\])+$/, '');
}

/** Spreadsheets tell it each in its own way. */
function numberOf(cell: HTMLTableCellElement): number | undefined {
  const sheetValue = /"3":(-?[0-9.eE+-]+)/.exec(cell.getAttribute('data-sheets-value') ?? '')?.[1];
  const value = cell.getAttribute('sdval') ?? cell.getAttribute('x:num') ?? sheetValue ?? '';
  return value.trim() === '' || !Number.isFinite(Number(value)) ? undefined : Number(value);
}
