/*
 * Checks how widths and colours that files keep as plain lists follow the columns of a table. The
 * first two tests work on a slide in a shared document with a table in its grid: lists are written
 * into it, by track or through the slide's keys, and read back. The last one merges plain tables
 * and lists without any document.
 */
import { expect, test } from 'vitest';
import { newSharedDocument, SharedMap } from '../crdt.ts';
import { elementRegistry } from '../element-registry.ts';
import { initSequenceValues, readSequenceValues, writeSequenceValues } from '../entity-values.ts';
import type { EntityMap } from '../layout.ts';
import { readGridTable, writeTableEdit } from './grid.ts';
import { readTableMarkdown, type TableWords } from './table-words.ts';
import {
  mergeTrackLists,
  readTrackLists,
  routeThemedFillWrites,
  themedFillOverrides,
  trackListsOf,
  writeTrackList,
} from './track-lists.ts';

const TABLE = readTableMarkdown('| a | b |\n|-|-|\n| 1 | 2 |', (axis, index) => `${axis}-${index}`)!;
/**
 * An id that TABLE doesn't have, so a grid takes it as an added column.
 */
const NEW_COLUMN = { id: 'new' };
const withColumns = (...columns: TableWords['columns']): TableWords => ({ ...TABLE, columns });
const [FIRST, SECOND] = TABLE.columns as [{ id: string }, { id: string }];

function slideWithTable(placeholder = 'table') {
  const doc = newSharedDocument();
  const slide: EntityMap = new SharedMap();
  initSequenceValues(slide, {});
  doc.getMap('slides').set('s', slide);
  const registry = elementRegistry(doc, 's');
  const record = registry.holdPlaceholder('data', placeholder);
  const grid = registry.grid(record)!;
  doc.transact(() => writeTableEdit(grid, undefined, TABLE));
  // Routing writes the table's part into the grid and returns the rest for the slide, all in one
  // transaction.
  const write = (writes: [string, unknown][]) =>
    doc.transact(() => writeSequenceValues(slide, routeThemedFillWrites(slide, writes)));
  return {
    slide,
    grid,
    write,
    edit: (next: TableWords) => doc.transact(() => writeTableEdit(grid, readGridTable(grid), next)),
  };
}

test('widths stay with their columns', () => {
  const { grid, edit } = slideWithTable();
  const [widths] = trackListsOf('table');
  const read = () => readTrackLists(grid, 'table')['column-widths'];
  for (const list of [[100, 200], [100], [100, 200, 300, 400]]) {
    writeTrackList(grid, widths!, list);
    expect(read()).toEqual(list);
  }
  edit(withColumns(FIRST, SECOND, NEW_COLUMN));
  expect(read()).toEqual([100, 200, 300, 400]);
  // The entries past the end were noted behind columns 0 and 1. Column 0 is gone, so they no
  // longer count, and the new column gets the filler, 320.
  edit(withColumns(NEW_COLUMN, SECOND));
  expect(read()).toEqual([320, 200]);
  writeTrackList(grid, widths!, undefined);
  expect(readTrackLists(grid, 'table')).toEqual({});
});

test('what a slide changes of a placeholder’s table stands with the table', () => {
  const { slide, write } = slideWithTable('media');
  // The type has to come first: each write looks up the lists of the current fill, and "media" has
  // none for series colours.
  write([
    ['object:data.type', 'chart'],
    ['object:data.series-colors', [null, '#FF0000']],
    ['object:data.opacity', 0.5],
  ]);
  expect(readSequenceValues(slide)).toEqual({ 'object:data.opacity': 0.5 });
  expect(themedFillOverrides(slide)).toEqual({
    'object:data.type': 'chart',
    'object:data.series-colors': [null, '#FF0000'],
  });
  write([['removed:data', true]]);
  expect(themedFillOverrides(slide)).toEqual({});
});

test('lists are merged entry by entry', () => {
  const side = (table: TableWords, ...widths: number[]) => ({ table, lists: { 'column-widths': widths } });
  const merged = (file: number[], live: number[]) => {
    const sides = {
      base: side(TABLE, 1, 2, 3),
      file: side(withColumns(SECOND, FIRST), ...file),
      live: side(withColumns(FIRST, SECOND, NEW_COLUMN), ...live),
    };
    const { own, over, overlaps } = mergeTrackLists('table', sides, withColumns(SECOND, NEW_COLUMN, FIRST))[0]!;
    return [own, over, overlaps];
  };
  // The second column is 2 in the base, 20 in the file and 2 live, so the file's 20 wins.
  expect(merged([20, 1, 3], [10, 2, 5, 3])).toEqual([[20, 5, 10, 3], [20, 5, 10, 3], false]);
  expect(merged([20, 1, 3], [1, 30, 5, 3])).toEqual([[30, 5, 1, 3], [20, 5, 1, 3], true]);
});
