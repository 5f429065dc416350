/**
 * A table that two sides changed, merged cell by cell. Rows are told by their names, or by all that they say where names
 * don't tell them apart.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { readChartNumber } from '@velmora/core/objects/charts/written-numbers';
import { editorDocumentToMarkdown, markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import type { TrackAxis } from '../../shared/document/layout.ts';
import { giveTableIdentities, type MatchMode } from '../../shared/document/tables/match-tracks.ts';
import {
  cellDelta,
  cellWords,
  inlineNodesOfDelta,
  newTrackIds,
  readTableMarkdown,
  tableMarkdown,
  type TableTrack,
  type TableWords,
  tracksOf,
} from '../../shared/document/tables/table-words.ts';
import type { TextDelta } from '../../shared/document/words/delta.ts';
import { mergeOrder } from './merge-order.ts';
import { mergeWords, type Side, type Typing, type Versions } from './merge-words.ts';

export interface MergedTable {
  readonly table: TableWords;
  /** With the same ids for the same rows and columns. */
  readonly tables: Versions<TableWords>;
}

/** How a cell is merged that both sides changed. */
interface CellMerge {
  readonly words: typeof mergeWords;
  /** Whose figure stands where either wrote one: two would make a third that nobody wrote. */
  readonly figure: Side;
}

/** Nothing when one of them is no table. */
export function mergeTable(versions: Versions<string>, favoured: Side, typing?: Typing): string | undefined {
  const merged = mergedTable(versions, favoured, typing);
  return merged && tableMarkdown(merged.table);
}

/**
 * The same for a table in which the author types right now: his next digit would end up behind a figure of the file.
 *
 * @param words makes one text of what a cell says
 */
export function mergeTypedTable(
  versions: Versions<string>,
  typing: Typing | undefined,
  words: typeof mergeWords,
): string | undefined {
  const merged = mergedTable(versions, 'file', typing, { words, figure: 'live' });
  return merged && tableMarkdown(merged.table);
}

export function mergedTable(
  versions: Versions<string>,
  favoured: Side,
  typing?: Typing,
  merge: CellMerge = { words: mergeWords, figure: favoured },
): MergedTable | undefined {
  const base = readTableMarkdown(versions.base);
  const [ours, theirs] = [readTableMarkdown(versions.live), readTableMarkdown(versions.file)];
  if (!base || !ours || !theirs) return undefined;
  const mode: MatchMode = [base, ours, theirs].every(hasNames) ? 'category' : 'words';
  const live = giveTableIdentities(base, ours, mode);
  const taken = [base, live].flatMap(({ rows, columns }) => [...rows, ...columns].map(({ id }) => id));
  const file = giveTableIdentities(base, theirs, mode, newTrackIds(taken));
  const tables = { base, live, file };
  const [rows, columns] = [mergedTracks(tables, 'row', favoured), mergedTracks(tables, 'column', favoured)];
  if (rows.length === 0 || columns.length === 0) return undefined;
  const cells = rows.map(({ id: row }) => {
    const words = columns.map(({ id: column }): [string, TextDelta] => {
      const sides = (['live', 'file'] as const).filter((side) => holdsCell(tables[side], row, column));
      if (sides.length === 1) return [column, cellWords(tables[sides[0]!], row, column)];
      const versions = eachOf(tables, (table) => cellWords(table, row, column));
      return [column, mergedCell(versions, favoured, merge, typing)];
    });
    return [row, new Map(words)] as const;
  });
  return { table: { rows, columns, cells: new Map(cells) }, tables };
}

/** Each row has a name of its own in its first cell, whatever figures come behind it. */
function hasNames({ rows, columns, cells }: TableWords): boolean {
  const names = rows.slice(1).map(({ id }) => wordsOf(cells.get(id)?.get(columns[0]!.id) ?? []));
  return new Set(names).size === names.length && !names.includes('');
}

function eachOf<From, To>({ base, live, file }: Versions<From>, get: (from: From) => To): Versions<To> {
  return { base: get(base), live: get(live), file: get(file) };
}

/** A row or column that one side deleted stays when the other wrote something new into it. */
function mergedTracks(tables: Versions<TableWords>, axis: TrackAxis, favoured: Side): TableTrack[] {
  const tracks = eachOf(tables, (table) => new Map(tracksOf(table, axis).map((track) => [track.id, track])));
  return mergeOrder(eachOf(tracks, (known) => [...known.keys()])).flatMap((id): TableTrack[] => {
    const { base, live, file } = eachOf(tracks, (known) => known.get(id));
    if (base && live && file) {
      const isOurs = live.align !== base.align && (favoured === 'live' || file.align === base.align);
      return [isOurs ? live : file];
    }
    const holder = live ? tables.live : tables.file;
    return base && !holdsNewWords(holder, tables.base, axis, id) ? [] : [(live ?? file)!];
  });
}

function holdsCell({ rows, columns }: TableWords, row: string, column: string): boolean {
  return rows.some(({ id }) => id === row) && columns.some(({ id }) => id === column);
}

function holdsNewWords(table: TableWords, base: TableWords, axis: TrackAxis, id: string): boolean {
  return tracksOf(table, axis === 'row' ? 'column' : 'row').some((crossing) => {
    const [row, column] = axis === 'row' ? [id, crossing.id] : [crossing.id, id];
    const words = cellWords(table, row, column);
    return words.length > 0 && !sameData(words, cellWords(base, row, column));
  });
}

function mergedCell(
  versions: Versions<TextDelta>,
  favoured: Side,
  { words, figure }: CellMerge,
  typing: Typing | undefined,
): TextDelta {
  const { base, live, file } = versions;
  if (sameData(base, file) || sameData(live, file)) return live;
  if (sameData(base, live)) return file;
  if (isFigure(wordsOf(live)) || isFigure(wordsOf(file))) return versions[figure];
  const merged = markdownToEditorDocument(words(eachOf(versions, cellMarkdown), favoured, typing));
  const isOneParagraph = merged.content?.length === 1 && merged.content[0]!.type === 'paragraph';
  return isOneParagraph ? cellDelta(merged) : versions[favoured];
}

function cellMarkdown(words: TextDelta): string {
  const paragraph: EditorNode = { type: 'paragraph', content: inlineNodesOfDelta(words) };
  return editorDocumentToMarkdown({ type: 'doc', content: [paragraph] });
}

const wordsOf = (cell: TextDelta): string =>
  cell
    .map(({ insert }) => (typeof insert === 'string' ? insert : ''))
    .join('')
    .trim();

const isFigure = (words: string): boolean => readChartNumber(words) !== null;
