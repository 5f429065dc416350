/**
 * Pasting a table, or lines with tabs as spreadsheets give them, fills cells from the selected one on. The table grows
 * as needed, up to what Markdown holds.
 */
import { Extension } from '@tiptap/core';
import { Fragment, type Node, type Schema, Slice } from '@tiptap/pm/model';
import { type EditorState, Plugin } from '@tiptap/pm/state';
import {
  __clipCells as clipCells,
  __insertCells as insertCells,
  __pastedCells as pastedCells,
  CellSelection,
  TableMap,
} from '@tiptap/pm/tables';
import { normalizeNewlines } from '@velmora/core/base/text/lines';
import { MAX_TABLE_CELLS } from '@velmora/core/words/markdown/limits';
import type { UndoBoundary } from '../history/undo-boundary.ts';
import { plainWords, WordsSerializer } from '../clipboard/copied-lists.ts';
import { holdsItems } from '../clipboard/list-marks.ts';
import { cleanPastedCells } from '../clipboard/pasted-page.ts';
import { WITHIN_PARAGRAPH, wellFormed } from '../clipboard/plain-text.ts';
import { writtenBeside } from '../clipboard/written-beside.ts';
import { currentCell } from './cell-keys.ts';
import { tableFits } from './sound-table.ts';

export const cellPaste = (boundary: UndoBoundary) =>
  Extension.create({
    name: 'cellPaste',
    priority: 150,
    addProseMirrorPlugins() {
      const { handlers, words } = writtenBeside();
      return [
        new Plugin({
          props: {
            clipboardSerializer: new WordsSerializer(this.editor.schema),
            clipboardTextSerializer: cellText,
            transformPastedText: (text) => text.replaceAll(WITHIN_PARAGRAPH, '\n').replace(/\r?\n$/, ''),
            transformPastedHTML: (html) => withoutSpans(cleanPastedCells(wellFormed(html), words())),
            handleDOMEvents: handlers,
            transformPasted: (slice, { state }) => inOneParagraph(slice, state.schema),
            handlePaste: (view, event, slice) => {
              const cells = cellsOf(slice, event.clipboardData, view.state.schema);
              if (!cells) return false;
              boundary('paste');
              pasteIntoCells(view.state, cells, view.dispatch);
              boundary();
              return true;
            },
          },
        }),
      ];
    },
  });

interface Cells {
  readonly width: number;
  readonly height: number;
  readonly rows: Fragment[];
}

function cellsOf(slice: Slice, data: DataTransfer | null, schema: Schema): Cells | null {
  const html = data?.getData('text/html') ?? '';
  if (/<table[\s>]/i.test(html)) return pastedCells(slice);
  // Lines alone are those of one cell: an address, or words that were wrapped.
  const grid = data && holdsTabbedCells(data) ? clipboardGrid(data) : null;
  if (!grid) return pastedCells(slice) && oneCell(slice, schema);
  const { tableCell, paragraph } = schema.nodes;
  const width = Math.max(...grid.map((row) => row.length));
  // What can't be pasted needn't be made.
  if (width * grid.length > MAX_TABLE_CELLS) return { width, height: grid.length, rows: [] };
  const rows = grid.map((row) =>
    Fragment.from(
      Array.from({ length: width }, (_, column) =>
        tableCell!.create(null, paragraph!.create(null, row[column] ? schema.text(row[column]) : null)),
      ),
    ),
  );
  return { width, height: rows.length, rows };
}

export const holdsTabbedCells = (data: DataTransfer): boolean =>
  data.getData('text/plain').includes('\t') && !holdsItems(data.getData('text/html'));

/** The texts of cells. */
export const clipboardGrid = (data: DataTransfer): string[][] | null =>
  parseTextGrid(copiedLines(data.getData('text/plain'), data.getData('text/html')));

/** Paragraphs copied in one of our editors have an empty line between them, which is no row. */
export function copiedLines(plain: string, html: string): string {
  const isOurWords = html.includes('data-pm-slice') && !/<table[\s>]/i.test(html);
  return isOurWords ? normalizeNewlines(plain).replaceAll('\n\n', '\n') : plain;
}

/** What stands between the cells of a line. With line ends alone, each line is one cell. */
export type CellSeparator = '\t' | ';' | ',' | '\n';

/** The texts of cells; nothing when the text is one cell. */
export function parseTextGrid(text: string, separator: CellSeparator = '\t'): string[][] | null {
  const source = normalizeNewlines(text).replace(/\n$/, '');
  if (!source.includes(separator) && !source.includes('\n')) return null;
  const rows: string[][] = [[]];
  const field = new RegExp(`"((?:[^"]|"")*)"(?=[${separator}\\n]|$)|[^${separator}\\n]*`, 'y');
  for (let at = 0; at <= source.length; at++) {
    field.lastIndex = at;
    const [whole, quoted] = field.exec(source)!;
    rows.at(-1)!.push(quoted === undefined ? whole : quoted.replaceAll('""', '"').replaceAll('\n', ' '));
    at += whole.length;
    if (source[at] === '\n') rows.push([]);
  }
  return rows;
}

/** The plain text of what is copied: cells, or words of one. */
function cellText({ content }: Slice): string {
  const rows = content.firstChild?.type.name === 'table' ? content.firstChild.content : content;
  const wordsOf = ({ content: words }: Node) => plainWords(words, '\n');
  const isOfCells = rows.firstChild?.type.name === 'tableRow';
  return isOfCells
    ? textOfGrid(rows.content.map((row) => row.content.content.map(wordsOf)))
    : plainWords(content, '\n');
}

/** Cells as spreadsheets give them. One alone is its words. */
export function textOfGrid(rows: readonly (readonly string[])[]): string {
  if (rows.length === 1 && rows[0]!.length === 1) return rows[0]![0]!;
  const field = (words: string) => (/^"|[\t\n]/.test(words) ? `"${words.replaceAll('"', '""')}"` : words);
  return rows.map((row) => row.map(field).join('\t')).join('\n');
}

function pasteIntoCells(state: EditorState, cells: Cells, dispatch: (transaction: EditorState['tr']) => void): void {
  const { doc, selection } = state;
  const table = doc.firstChild!;
  const map = TableMap.get(table);
  const cell = currentCell(doc, selection);
  if (cell === undefined || cells.width === 0 || cells.height === 0) return;
  const rect =
    selection instanceof CellSelection
      ? map.rectBetween(selection.$anchorCell.pos - 1, selection.$headCell.pos - 1)
      : map.findCell(cell - 1);
  const width = Math.max(rect.right - rect.left, cells.width);
  const height = Math.max(rect.bottom - rect.top, cells.height);
  if (!tableFits(Math.max(map.width, rect.left + width), Math.max(map.height, rect.top + height), map)) return;

  const clipped = clipCells(cells, width, height);
  const rows = clipped.rows.map((row, index) => withPlaces(row, table, rect.top + index, rect.left));
  insertCells(
    state,
    dispatch,
    1,
    { ...rect, right: rect.left + width, bottom: rect.top + height },
    { width, height, rows },
  );
}

/** The cells as those that stand there: headers in the first row, aligned like their columns. */
function withPlaces(row: Fragment, table: Node, rowIndex: number, left: number): Fragment {
  const { tableHeader, tableCell } = table.type.schema.nodes;
  const type = table.maybeChild(rowIndex)?.firstChild?.type ?? (rowIndex === 0 ? tableHeader! : tableCell!);
  return Fragment.from(
    Array.from({ length: row.childCount }, (_, index) => {
      const { columnId = null, align = null } = table.firstChild!.maybeChild(left + index)?.attrs ?? {};
      return type.create({ columnId, align }, row.child(index).content);
    }),
  );
}

/** Several paragraphs are lines of one cell. */
function inOneParagraph(slice: Slice, schema: Schema): Slice {
  const { content } = slice;
  const blocks = Array.from({ length: content.childCount }, (_, index) => content.child(index));
  if (blocks.length < 2 || !blocks.every(({ isTextblock }) => isTextblock)) return slice;
  return new Slice(Fragment.from(joined(blocks, schema)), 1, 1);
}

/** Where whole cells are selected, each pasted paragraph comes in a cell of its own. */
function oneCell({ content }: Slice, schema: Schema): Cells {
  const blocks: Node[] = [];
  content.descendants((node) => {
    if (node.isTextblock) blocks.push(node);
    return !node.isTextblock;
  });
  return { width: 1, height: 1, rows: [Fragment.from(schema.nodes.tableCell!.create(null, joined(blocks, schema)))] };
}

function joined(blocks: readonly Node[], { nodes: { hardBreak, paragraph } }: Schema): Node {
  const words = blocks.flatMap((block, index) => [
    ...(index > 0 ? [hardBreak!.create()] : []),
    ...Array.from({ length: block.childCount }, (_, child) => block.child(child)),
  ]);
  return paragraph!.create(null, words);
}

/**
 * Merged cells as one with words and empty ones beside and below it. The spans are a page's own claim: they count only
 * as long as the table stays within bounds.
 */
export function withoutSpans(html: string): string {
  if (!/(?:col|row)span/i.test(html)) return html;
  const page = document.implementation.createHTMLDocument('');
  page.body.innerHTML = html;
  let room = MAX_TABLE_CELLS;
  for (const table of page.querySelectorAll('table')) room -= spreadMergedCells(table, room);
  return page.body.innerHTML;
}

/** Answers how many cells it made. Where there is no room for them, merged cells are single ones. */
function spreadMergedCells(table: HTMLTableElement, room: number): number {
  const rows = [...table.rows];
  const spans = rows.map((row, index) =>
    [...row.cells].map((cell) => ({
      cell,
      across: Math.max(1, cell.colSpan),
      down: Math.max(1, Math.min(cell.rowSpan || 1, rows.length - index)),
    })),
  );
  const area = spans.flat().reduce((sum, { across, down }) => sum + across * down, 0);
  /** For each row, the columns that cells above it cover. */
  const covered = rows.map(() => new Set<number>());
  for (const [index, row] of rows.entries()) {
    const placed: HTMLTableCellElement[] = [];
    const fillCovered = () => {
      while (covered[index]!.has(placed.length)) placed.push(row.ownerDocument.createElement('td'));
    };
    for (const { cell, across, down } of spans[index]!) {
      cell.removeAttribute('colspan');
      cell.removeAttribute('rowspan');
      if (area > room) {
        placed.push(cell);
        continue;
      }
      fillCovered();
      for (let below = 1; below < down; below++) {
        for (let column = 0; column < across; column++) covered[index + below]!.add(placed.length + column);
      }
      placed.push(cell, ...Array.from({ length: across - 1 }, () => row.ownerDocument.createElement('td')));
    }
    fillCovered();
    row.replaceChildren(...placed);
  }
  return area > room ? 0 : area;
}
