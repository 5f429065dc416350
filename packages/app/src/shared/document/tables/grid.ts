/**
 * The words of a table in the shared document: a grid whose children are its rows, its columns and those cells that ever
 * held words. A row, a column and a cell are told by their ids, not by their places, so edits of different cells and
 * tracks merge, whoever inserts or moves something at the same time.
 *
 * Where a track stands, and whether it still does, is written in a record of its own. Nothing is ever taken out of a
 * grid: a track that was removed can come back with an undo, and its record says so.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { isWritten, SharedElement, SharedXmlText } from '../crdt.ts';
import { isMade, takeMade, makeAgain } from '../element-registry.ts';
import { initSequenceValues, readSequenceValue, writeSequenceValues } from '../entity-values.ts';
import { ORDER, type TrackAxis, trackRecord } from '../layout.ts';
import { inKeyOrder, type Ordered, orderKeysBetween, targetOrderKeys } from '../order-keys.ts';
import type { PropertySequence } from '../property-sequence.ts';
import { deltaOf, type TextDelta } from '../words/delta.ts';
import { rewriteInlineText } from '../words/rewrite.ts';
import { cellWords, type TableTrack, type TableWords, tracksOf } from './table-words.ts';

const AXES: readonly TrackAxis[] = ['row', 'column'];

/** Of a column's record: how its words are aligned. */
const ALIGN = 'align';

interface GridView {
  /** The ids of all tracks, whether or not they still stand. */
  readonly tracks: Readonly<Record<TrackAxis, ReadonlySet<string>>>;
  /** By row and then by column. Two people who begin to write in an empty cell make one each. */
  readonly cells: ReadonlyMap<string, ReadonlyMap<string, readonly SharedElement[]>>;
}

function readGrid(grid: SharedElement): GridView {
  const tracks = { row: new Set<string>(), column: new Set<string>() };
  const cells = new Map<string, Map<string, SharedElement[]>>();
  for (const child of grid.toArray()) {
    if (!(child instanceof SharedElement)) continue;
    const { nodeName } = child;
    if (nodeName === 'cell') {
      const [row = '', column = ''] = [child.getAttribute('row'), child.getAttribute('column')];
      let inRow = cells.get(row);
      if (!inRow) cells.set(row, (inRow = new Map()));
      const here = inRow.get(column);
      if (here) here.push(child);
      else inRow.set(column, [child]);
    } else if (nodeName === 'row' || nodeName === 'column') {
      const id = child.getAttribute('id');
      if (id) tracks[nodeName].add(id);
    }
  }
  return { tracks, cells };
}

interface LiveTrack extends Ordered {
  readonly record: PropertySequence;
}

function standingTracks(grid: SharedElement, axis: TrackAxis, ids: Iterable<string>): LiveTrack[] {
  const standing = Array.from(ids).flatMap((id) => {
    const record = trackRecord(grid, axis, id);
    return isMade(record) ? [{ id, record, order: String(readSequenceValue(record, ORDER) ?? '') }] : [];
  });
  return inKeyOrder(standing);
}

/** The rows or columns of the table, in order. */
export function liveTracks(grid: SharedElement, axis: TrackAxis): LiveTrack[] {
  return standingTracks(grid, axis, readGrid(grid).tracks[axis]);
}

/** The shared texts of a cell, which together hold its words. */
export function cellTexts(cells: readonly SharedElement[] = []): SharedXmlText[] {
  return cells.flatMap((cell) => cell.toArray().filter((child) => child instanceof SharedXmlText));
}

/** Nothing for a grid without a row or without a column. */
export function readGridTable(grid: SharedElement): TableWords | undefined {
  const { tracks, cells } = readGrid(grid);
  const rows = standingTracks(grid, 'row', tracks.row).map(({ id }) => ({ id }));
  const columns = standingTracks(grid, 'column', tracks.column).map(({ id, record }): TableTrack => {
    const align = readSequenceValue(record, ALIGN);
    return { id, ...(typeof align === 'string' && { align }) };
  });
  if (rows.length === 0 || columns.length === 0) return undefined;

  const stands = new Set(columns.map(({ id }) => id));
  const filled = rows.flatMap(({ id }): [string, Map<string, TextDelta>][] => {
    const words = Array.from(cells.get(id) ?? [])
      .filter(([column]) => stands.has(column))
      .map(([column, here]) => [column, cellTexts(here).flatMap(deltaOf)] as const)
      .filter(([, delta]) => delta.length > 0);
    return words.length > 0 ? [[id, new Map(words)]] : [];
  });
  return { rows, columns, cells: new Map(filled) };
}

/**
 * Brings the grid from one table to another, inside a transaction. What is the same in both isn't touched, so that it
 * stays as others have it by now.
 *
 * @param old the table that the new one was made from
 */
export function writeTableEdit(grid: SharedElement, old: TableWords | undefined, next: TableWords): void {
  const view = readGrid(grid);
  const added: SharedElement[] = [];
  for (const axis of AXES) {
    placeTableTracks(grid, axis, view, old ? tracksOf(old, axis) : [], tracksOf(next, axis), added);
  }
  const [rows, columns] = [new Set(next.rows.map(({ id }) => id)), new Set(next.columns.map(({ id }) => id))];
  const clear = (cells: readonly SharedElement[]) => {
    for (const text of cellTexts(cells)) if (text.length > 0) text.delete(0, text.length);
  };
  for (const [row, inRow] of view.cells) {
    for (const [column, here] of inRow) if (!rows.has(row) || !columns.has(column)) clear(here);
  }

  for (const { id: row } of next.rows) {
    const changed = new Set([...(old?.cells.get(row)?.keys() ?? []), ...(next.cells.get(row)?.keys() ?? [])]);
    for (const column of changed) {
      const words = cellWords(next, row, column);
      if (!columns.has(column) || (old && sameData(cellWords(old, row, column), words))) continue;
      const [text, ...others] = cellTexts(view.cells.get(row)?.get(column));
      if (text) rewriteInlineText(text, words);
      else if (words.length > 0) added.push(newCell(row, column, words));
      for (const other of others) if (other.length > 0) other.delete(0, other.length);
    }
  }
  if (added.length > 0) grid.insert(0, added); // their places say nothing, and the beginning is found at once
}

/** The texts of those cells that ever held words, by row and then by column. */
export function gridCellTexts(grid: SharedElement): ReadonlyMap<string, ReadonlyMap<string, readonly SharedXmlText[]>> {
  const { cells } = readGrid(grid);
  return new Map(
    Array.from(cells, ([row, inRow]) => [row, new Map(Array.from(inRow, ([id, here]) => [id, cellTexts(here)]))]),
  );
}

function newCell(row: string, column: string, words: TextDelta): SharedElement {
  const cell = new SharedElement('cell');
  cell.setAttribute('row', row);
  cell.setAttribute('column', column);
  const text = new SharedXmlText();
  text.applyDelta([...words]);
  cell.insert(0, [text]);
  return cell;
}

/** Makes the grid hold these tracks in this order, and no others. The elements of new ones are added to the list. */
function placeTableTracks(
  grid: SharedElement,
  axis: TrackAxis,
  view: GridView,
  old: readonly TableTrack[],
  targets: readonly TableTrack[],
  added: SharedElement[],
): void {
  const wanted = new Set(targets.map(({ id }) => id));
  const standing = standingTracks(grid, axis, view.tracks[axis]);
  for (const { id, record } of standing) if (!wanted.has(id)) takeMade(record);

  const current = new Map(standing.map((track) => [track.id, track]));
  const oldAligns = new Map(old.map(({ id, align }) => [id, align]));
  const ids = targets.map(({ id }) => id);
  const keys =
    standing.length > 0
      ? targetOrderKeys(standing, ids)
      : new Map(orderKeysBetween(ids.length).map((key, index) => [ids[index]!, key]));
  for (const { id, align } of targets) {
    const track = current.get(id);
    const record = track?.record ?? trackRecord(grid, axis, id);
    const order = keys.get(id)!;
    if (!view.tracks[axis].has(id)) {
      const element = new SharedElement(axis);
      element.setAttribute('id', id);
      added.push(element);
    }
    if (!isWritten(record)) {
      initSequenceValues(record, { [ORDER]: order, [ALIGN]: align });
      continue;
    }
    if (!track) makeAgain(record);
    const isAligned = track !== undefined && oldAligns.has(id) && oldAligns.get(id) === align;
    if (track?.order !== order || !isAligned) {
      writeSequenceValues(record, [[ORDER, order], ...(isAligned ? [] : ([[ALIGN, align]] as const))]);
    }
  }
}
