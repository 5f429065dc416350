/*
 * Takes tables from Markdown into a shared grid and back, and checks what stands when edits meet.
 * The helpers write inside a transaction and compare tables as Markdown, so that differences in
 * spelling don't count. Where a test passes its own old table, the edit is measured against that
 * one and not against what the grid holds by now.
 */
import { expect, test } from 'vitest';
import {
  applyCheckedUpdate,
  copySharedDocument,
  encodeDocument,
  newSharedDocument,
  type SharedElement,
} from '../crdt.ts';
import { sharedTypeName } from '../layout.ts';
import { cellTexts, readGridTable, writeTableEdit } from './grid.ts';
import { giveTableIdentities } from './match-tracks.ts';
import { editorTableOf, readTableMarkdown, resizeTableTracks, tableGridCells, tableMarkdown } from './table-words.ts';

const NAME = sharedTypeName({ part: 'grid', slideId: 's', inc: { kind: 'own', id: 't', number: 0 } });
const BASE = '| a | b |\n| --- | :-: |\n| 1 | **2**<br>{{date}} |\n|  | x |';

function gridWith(markdown: string): SharedElement {
  const grid = newSharedDocument().getXmlElement(NAME);
  write(grid, markdown);
  return grid;
}

/**
 * Markdown carries no ids, so a grid that already holds a table lends its own to the tracks that
 * match. An empty grid reads as undefined and takes the new table as it is.
 */
function write(grid: SharedElement, markdown: string): void {
  const old = readGridTable(grid);
  const next = readTableMarkdown(markdown)!;
  grid.doc!.transact(() => writeTableEdit(grid, old, old ? giveTableIdentities(old, next) : next));
}

const read = (grid: SharedElement) => tableMarkdown(readGridTable(grid)!);

test.each([
  BASE,
  '| a |\n| --- |',
  '| b | a |\n| --- | --- |\n| **2**<br>{{date}} | 1 |',
  '| a | new | b |\n| --- | --- | ---: |\n| 0 |  |  |\n| 1 |  | 3 |\n|  |  | x |\n|  |  |  |',
])('a grid becomes the table %j and back', (markdown) => {
  const grid = gridWith(BASE);
  write(grid, markdown);
  expect(read(grid)).toBe(tableMarkdown(readTableMarkdown(markdown)!));
  write(grid, BASE);
  expect(read(grid)).toBe(tableMarkdown(readTableMarkdown(BASE)!));
});

test('edits of cells, rows and columns at the same time all stand', () => {
  const grid = gridWith('| a | b |\n| --- | --- |\n| 1 | 2 |\n| 3 | 4 |');
  // The copy has to be made before either side writes, so that both edits start from the same
  // tracks and cells.
  const copy = copySharedDocument(grid.doc!);
  write(copy.getXmlElement(NAME), '| b | a |\n| --- | --- |\n| 2 | one |\n| 4 | 3 |');
  // Neither 9 9 nor 3 4! equals an old row, so they are paired by place: 9 9 takes over the id of
  // 3 4, and 3 4! comes in as a new row.
  write(grid, '| a | b |\n| --- | --- |\n| 1 | 2 |\n| 9 | 9 |\n| 3 | 4! |');
  applyCheckedUpdate(grid.doc!, encodeDocument(copy), 'other');
  applyCheckedUpdate(copy, encodeDocument(grid.doc!), 'other');
  expect(read(grid)).toBe('| b | a |\n| --- | --- |\n| 2 | one |\n| 9 | 9 |\n| 4! | 3 |');
  expect(read(copy.getXmlElement(NAME))).toBe(read(grid));
});

test('a cell that isn’t changed is what others made of it by now', () => {
  const grid = gridWith(BASE);
  const old = readGridTable(grid)!;
  // This edit lands after the old table was read. The editor's table still says x, but so does the
  // old one, and cells that are equal in both aren't written; so y stands.
  write(grid, BASE.replace('x', 'y'));
  const editor = editorTableOf(old);
  editor.content![0]!.content![0]!.content![0]!.content = [
    { type: 'paragraph', content: [{ type: 'text', text: 'A' }] },
  ];
  grid.doc!.transact(() => writeTableEdit(grid, old, tableGridCells(editor.content![0]!)));
  expect(read(grid)).toBe(tableMarkdown(readTableMarkdown(BASE.replace('a', 'A').replace('x', 'y'))!));
});

test('rows and columns come in and go', () => {
  const table = readTableMarkdown(BASE)!;
  const wider = resizeTableTracks(table, 'column', { index: 1, remove: 0, add: 1 });
  expect(tableMarkdown(wider)).toBe('| a | | b |\n| --- | --- | :---: |\n| 1 | | **2**<br>{{date}} |\n| | | x |');
  // Without the first two rows the last one becomes the header. Alignment belongs to the column
  // and stays.
  expect(tableMarkdown(resizeTableTracks(wider, 'row', { index: 0, remove: 2, add: 0 }))).toBe(
    '| | | x |\n| --- | --- | :---: |',
  );
});

test('a track that comes back brings no old words', () => {
  const grid = gridWith(BASE);
  const whole = readGridTable(grid)!;
  const rows = whole.rows.slice(0, 2);
  // The x of the removed row has to be emptied here. The next write gets an old table without that
  // row and sees no change in its cells, so x would otherwise return with it.
  grid.doc!.transact(() => writeTableEdit(grid, whole, { ...whole, rows }));
  expect(readGridTable(grid)!.rows).toEqual(rows);
  grid.doc!.transact(() => writeTableEdit(grid, readGridTable(grid), { ...whole, cells: new Map() }));
  expect(readGridTable(grid)).toEqual({ ...whole, cells: new Map() });
  expect(
    grid
      .toArray()
      .flatMap((cell) => cellTexts([cell as SharedElement]))
      .every(({ length }) => length === 0),
  ).toBe(true);
});

// The number counts for the rows after the first, which has one cell in each case. So r and s hold
// one and two cells, while a table without rows already fails at its identities.
test.each([
  ['Table edits need unique row and column identities.', ['r', 'r'], 1],
  ['Table edits need unique row and column identities.', [], 1],
  ['Table edits need a rectangular grid.', ['r', 's'], 2],
])('%s', (message, rowIds, cells) => {
  const row = (rowId: string, count: number) => ({
    type: 'tableRow',
    attrs: { rowId },
    content: Array.from({ length: count }, (_, index) => ({ type: 'tableCell', attrs: { columnId: `c${index}` } })),
  });
  const table = { type: 'table', content: rowIds.map((id, index) => row(id, index === 0 ? 1 : cells)) };
  expect(() => tableGridCells(table)).toThrow(message);
});
