/*
 * Seeds a shared table with three columns and checks which widths keptColumns returns and which it
 * leaves written in the table. The calls within one test share that table, so a width written by
 * one call can change the answer of the next.
 */
import { expect, test } from 'vitest';
import { newSharedDocument, SharedElement } from '../../../../shared/document/crdt.ts';
import { sharedTypeName } from '../../../../shared/document/layout.ts';
import { writeTableEdit } from '../../../../shared/document/tables/grid.ts';
import { readTableMarkdown } from '../../../../shared/document/tables/table-words.ts';
import { readTrackLists } from '../../../../shared/document/tables/track-lists.ts';
import { keptColumns } from './kept-columns.ts';

const table = { id: 'grid', type: 'table', frame: { x: 100, y: 0, width: 600, height: 60 } } as const;
const words = '| a | b | c |\n| --- | --- | --- |';

/**
 * Each call makes a new document, in which no column has a stored width yet.
 */
function openGrid() {
  const doc = newSharedDocument();
  const name = sharedTypeName({ part: 'grid', slideId: 'slide', inc: { kind: 'own', id: 'grid', number: 0 } });
  const grid = doc.get(name, SharedElement);
  doc.transact(() => writeTableEdit(grid, undefined, readTableMarkdown(words)!));
  return {
    keep: (before: readonly number[], now: readonly number[], edge: number, drawn?: readonly number[]) =>
      keptColumns(grid, { ...table, text: words }, { before, now, drawn, edge }, { defaultScale: 1 }),
    widths: () => readTrackLists(grid, 'table')['column-widths'],
  };
}

test('pasted columns share the room of the others at the edge of the slide, and have their own before it', () => {
  const { keep, widths } = openGrid();
  // The table begins at 100 and the columns take 900, so they end exactly at the edge of 1000 and
  // nothing is written.
  expect(keep([400, 200], [400, 200, 300], 1000)).toEqual([400, 200, 300]);
  expect(widths()).toBeUndefined();
  // Now 900 would pass the edge. All three shrink to the 600 that the two had before, by two
  // thirds: 400 becomes 267, 200 becomes 133 and 300 becomes 200.
  expect(keep([400, 200], [400, 200, 300], 800)).toEqual([267, 133, 200]);
  expect(widths()).toEqual([267, 133, 200]);
});

test('columns that nobody gave a width stay where they are while somebody types', () => {
  const { keep, widths } = openGrid();
  expect(keep([200, 200, 200], [300, 150, 150], 1000)).toEqual([200, 200, 200]);
  expect(widths()).toEqual([200, 200, 200]);
  // The same arguments as before, but the table has stored widths by now, so the new ones are
  // returned.
  expect(keep([200, 200, 200], [300, 150, 150], 1000)).toEqual([300, 150, 150]); // somebody drags them now
});

test('columns that follow from the words are held at the first letter, and those of the layout aren’t written', () => {
  const drawn = [100, 200, 300];
  const { keep, widths } = openGrid();
  // The widths before equal the drawn ones, so there is nothing to hold.
  keep(drawn, drawn, 1000, drawn);
  expect(widths()).toBeUndefined();
  // Here they differ from the drawn ones, and are written though before and now are equal.
  keep([150, 150, 300], [150, 150, 300], 1000, drawn);
  expect(widths()).toEqual([150, 150, 300]);
});
