import { expect, test } from 'vitest';
import { newSharedDocument, SharedElement } from '../../../../shared/document/crdt.ts';
import { sharedTypeName } from '../../../../shared/document/layout.ts';
import { writeTableEdit } from '../../../../shared/document/tables/grid.ts';
import { readTableMarkdown } from '../../../../shared/document/tables/table-words.ts';
import { readTrackLists } from '../../../../shared/document/tables/track-lists.ts';
import { keptColumns } from './kept-columns.ts';

test('pasted columns share the room of the others at the edge of the slide, and have their own before it', () => {
  const doc = newSharedDocument();
  const name = sharedTypeName({ part: 'grid', slideId: 'slide', inc: { kind: 'own', id: 'grid', number: 0 } });
  const grid = doc.get(name, SharedElement);
  doc.transact(() => writeTableEdit(grid, undefined, readTableMarkdown('| a | b | c |\n| --- | --- | --- |')!));
  const widths = () => readTrackLists(grid, 'table')['column-widths'];
  expect(keptColumns(grid, [400, 200], [400, 200, 300], 1000)).toEqual([400, 200, 300]);
  expect(widths()).toBeUndefined();
  expect(keptColumns(grid, [400, 200], [400, 200, 300], 700)).toEqual([266, 133, 200]);
  expect(widths()).toEqual([266, 133, 200]);
});
