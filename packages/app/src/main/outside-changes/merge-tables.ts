/**
 * A table that two sides changed, merged cell by cell. Rows and columns are told by what they say, as anywhere else where
 * a table comes as a whole.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { editorDocumentToMarkdown, markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import type { TrackAxis } from '../../shared/document/layout.ts';
import { giveTableIdentities } from '../../shared/document/tables/match-tracks.ts';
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

/**
 * Nothing when one of them is no table.
 *
 * @param merge makes one text of what a cell says
 */
export function mergeTable(
  versions: Versions<string>,
  favoured: Side,
  typing?: Typing,
  merge = mergeWords,
): string | undefined {
  const merged = mergedTable(versions, favoured, typing, merge);
  return merged && tableMarkdown(merged.table);
}

export function mergedTable(
  versions: Versions<string>,
  favoured: Side,
  typing?: Typing,
  merge = mergeWords,
): MergedTable | undefined {
  const base = readTableMarkdown(versions.base);
  const [ours, theirs] = [readTableMarkdown(versions.live), readTableMarkdown(versions.file)];
  if (!base || !ours || !theirs) return undefined;
  const live = giveTableIdentities(base, ours);
  const taken = [base, live].flatMap(({ rows, columns }) => [...rows, ...columns].map(({ id }) => id));
  const file = giveTableIdentities(base, theirs, 'words', newTrackIds(taken));
  const tables = { base, live, file };
  const [rows, columns] = [mergedTracks(tables, 'row', favoured), mergedTracks(tables, 'column', favoured)];
  if (rows.length === 0 || columns.length === 0) return undefined;
  const cells = rows.map(({ id: row }) => {
    const words = columns.map(({ id: column }): [string, TextDelta] => {
      const sides = (['live', 'file'] as const).filter((side) => holdsCell(tables[side], row, column));
      if (sides.length === 1) return [column, cellWords(tables[sides[0]!], row, column)];
      const versions = eachOf(tables, (table) => cellWords(table, row, column));
      return [column, mergedCell(versions, favoured, (cells) => merge(cells, favoured, typing))];
    });
    return [row, new Map(words)] as const;
  });
  return { table: { rows, columns, cells: new Map(cells) }, tables };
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
  merge: (cells: Versions<string>) => string,
): TextDelta {
  const { base, live, file } = versions;
  if (sameData(base, file) || sameData(live, file)) return live;
  if (sameData(base, live)) return file;
  const merged = markdownToEditorDocument(merge(eachOf(versions, cellMarkdown)));
  const isOneParagraph = merged.content?.length === 1 && merged.content[0]!.type === 'paragraph';
  return isOneParagraph ? cellDelta(merged) : versions[favoured];
}

function cellMarkdown(words: TextDelta): string {
  const paragraph: EditorNode = { type: 'paragraph', content: inlineNodesOfDelta(words) };
  return editorDocumentToMarkdown({ type: 'doc', content: [paragraph] });
}
