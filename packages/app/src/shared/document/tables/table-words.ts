/**
 * The words of a table by its rows and columns. Each has an id, so that a cell is the same one wherever its row and its
 * column move to, and only cells with something in them are there.
 *
 * A cell holds inline words alone. They are a delta like other words, with embeds that need no attributes.
 */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { CellAlignment } from '@velmora/core/words/markdown/tokens';
import { inlineRecords, markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import type { RichTextNode } from '@velmora/core/words/rich-text/record';
import { tableCell } from '@velmora/core/words/rich-text/table-cells';
import { MarkdownTableError } from '@velmora/core/words/rich-text/table-issue';
import { tableMarkdown as writtenTable } from '@velmora/core/words/rich-text/write-table';
import type { TrackAxis } from '../layout.ts';
import {
  addNode,
  type DeltaInsert,
  editorDocToDelta,
  fieldNode,
  LINE_BREAK,
  marksOf,
  type TextDelta,
} from '../words/delta.ts';

export interface TableTrack {
  readonly id: string;
  /** Of a column. */
  readonly align?: string;
}

/** The filled cells of each row, by the ids of their columns. Those of tracks that the table hasn't don't count. */
export type CellsByRow = ReadonlyMap<string, ReadonlyMap<string, TextDelta>>;

export interface TableWords {
  /** The first one is the header. */
  readonly rows: readonly TableTrack[];
  readonly columns: readonly TableTrack[];
  readonly cells: CellsByRow;
}

export type TrackIdMaker = (axis: TrackAxis, index: number) => string;

const NO_WORDS: TextDelta = [];

export function cellWords({ cells }: TableWords, row: string, column: string): TextDelta {
  return cells.get(row)?.get(column) ?? NO_WORDS;
}

export function tracksOf({ rows, columns }: TableWords, axis: TrackAxis): readonly TableTrack[] {
  return axis === 'row' ? rows : columns;
}

export interface TrackChange {
  readonly index: number;
  readonly remove: number;
  readonly add: number;
}

/** The table with new, empty tracks in the place of others. */
export function resizeTableTracks(table: TableWords, axis: TrackAxis, { index, remove, add }: TrackChange): TableWords {
  const idOf = newTrackIds([...table.rows, ...table.columns].map(({ id }) => id));
  const tracks = tracksOf(table, axis);
  const added = Array.from({ length: add }, (_, at): TableTrack => ({ id: idOf(axis, at) }));
  const resized = [...tracks.slice(0, index), ...added, ...tracks.slice(index + remove)];
  return axis === 'row' ? { ...table, rows: resized } : { ...table, columns: resized };
}

// Markdown

/** The table that the Markdown is, with new ids; none for words that aren't a sound table or are too large for one. */
export function readTableMarkdown(markdown: string, idOf: TrackIdMaker = newTrackIds()): TableWords | undefined {
  try {
    const [table] = markdownToEditorDocument(markdown, 'table').content ?? [];
    const rows = (table?.content ?? []).map((row, index) => ({ ...row, attrs: { rowId: idOf('row', index) } }));
    const columnIds = (rows[0]?.content ?? []).map((_, index) => idOf('column', index));
    return tableWordsOf(rows, columnIds);
  } catch (error) {
    if (error instanceof MarkdownTableError) return undefined;
    throw error;
  }
}

/** Runs after each rest of somebody who types, for all cells: most hold a few letters and take no way through an editor. */
export function tableMarkdown(table: TableWords): string {
  const rows = table.rows.map((row, index): RichTextNode => {
    const type = index === 0 ? 'tableHeader' : 'tableCell';
    const content = table.columns.map(({ id, align }) =>
      tableCell(type, align as CellAlignment, wordsOfDelta(cellWords(table, row.id, id))),
    );
    return { type: 'tableRow', content };
  });
  return writtenTable({ type: 'table', content: rows });
}

function wordsOfDelta(delta: TextDelta): RichTextNode[] {
  const [{ insert, attributes } = { insert: undefined }, ...more] = delta;
  const isPlain = typeof insert === 'string' && !attributes && more.length === 0 && !/[\r\n]/.test(insert);
  return isPlain ? [{ type: 'text', text: insert }] : inlineRecords(inlineNodesOfDelta(delta));
}

export function newTrackIds(used: Iterable<string> = []): TrackIdMaker {
  const taken = new Set(used);
  return () => {
    const id = mintId(undefined, taken);
    taken.add(id);
    return id;
  };
}

// The editor

/** The words of the editor's table. Throws for one whose rows and columns can't be told apart. */
export function tableGridCells({ content: rows = [] }: EditorNode): TableWords {
  const columnIds = (rows[0]?.content ?? []).map(({ attrs }) => idText(attrs?.columnId));
  const rowIds = rows.map(({ attrs }) => idText(attrs?.rowId));
  for (const ids of [rowIds, columnIds]) {
    if (ids.length === 0 || ids.includes('') || new Set(ids).size < ids.length) {
      throw new TypeError('Table edits need unique row and column identities.');
    }
  }
  return tableWordsOf(rows, columnIds);
}

function idText(id: unknown): string {
  return typeof id === 'string' ? id : '';
}

function tableWordsOf(rows: readonly EditorNode[], columnIds: readonly string[]): TableWords {
  const columns = (rows[0]?.content ?? []).map(({ attrs }, index) => ({
    id: columnIds[index]!,
    ...(typeof attrs?.align === 'string' && attrs.align && { align: attrs.align }),
  }));
  const cells = new Map<string, Map<string, TextDelta>>();
  for (const { attrs, content = [] } of rows) {
    if (content.length !== columns.length) throw new TypeError('Table edits need a rectangular grid.');
    const filled = content.flatMap((cell, index): [string, TextDelta][] => {
      const words = cellDelta(cell);
      return words.length > 0 ? [[columnIds[index]!, words]] : [];
    });
    if (filled.length > 0) cells.set(idText(attrs?.rowId), new Map(filled));
  }
  return { rows: rows.map(({ attrs }) => ({ id: idText(attrs?.rowId) })), columns, cells };
}

/** The document that the editor has of a table. */
export function editorTableOf(table: TableWords): EditorNode {
  const rows = table.rows.map((row, index): EditorNode => {
    const content = table.columns.map(({ id, align = null }): EditorNode => {
      const words = inlineNodesOfDelta(cellWords(table, row.id, id));
      return {
        type: index === 0 ? 'tableHeader' : 'tableCell',
        attrs: { columnId: id, align },
        content: [{ type: 'paragraph', ...(words.length > 0 && { content: words }) }],
      };
    });
    return { type: 'tableRow', attrs: { rowId: row.id }, content };
  });
  return { type: 'doc', content: [{ type: 'table', content: rows }] };
}

// The words of a cell

/** What stands in the cell: its paragraphs one after another. */
export function cellDelta({ content = [] }: EditorNode): DeltaInsert[] {
  const inlines = content.flatMap((block) => block.content ?? []);
  const [, ...delta] = editorDocToDelta({ type: 'doc', content: [{ type: 'paragraph', content: inlines }] });
  return delta.map(({ insert, ...look }) => ({
    insert: typeof insert === 'string' ? insert : cellEmbed(insert),
    ...look,
  }));
}

function cellEmbed({ type, attrs }: PlainRecord): PlainRecord {
  const { name = '', raw = '' } = (attrs ?? {}) as PlainRecord;
  if (type === 'field') return { field: name };
  return type === 'opaqueInline' ? { opaque: raw } : LINE_BREAK;
}

const HARD_BREAK: EditorNode = { type: 'hardBreak', attrs: { raw: '<br>' } };

/** The words for an editor. Embeds that it doesn't know are left out. */
export function inlineNodesOfDelta(delta: TextDelta): EditorNode[] {
  const nodes: EditorNode[] = [];
  for (const { insert, attributes = {} } of delta) {
    if (typeof insert === 'string') {
      // A cell has one line; whoever put a line end there meant a break.
      for (const [index, text] of insert.split(/\r\n|[\n\r]/).entries()) {
        if (index > 0) nodes.push(HARD_BREAK);
        if (text) addNode(nodes, { type: 'text', text, ...marksOf(attributes, true) });
      }
      continue;
    }
    if (!isRecord(insert)) continue;
    const { field, opaque, text } = insert;
    const look = marksOf(attributes, false);
    if (typeof field === 'string') nodes.push(fieldNode(field, look));
    else if (typeof opaque === 'string') nodes.push({ type: 'opaqueInline', attrs: { raw: opaque }, ...look });
    else if (text !== undefined) nodes.push(HARD_BREAK);
  }
  return nodes;
}
