/*
 * Checks the cell-by-cell merge of Markdown tables against a small base table of cities and
 * figures. Each test changes that base on one side or both, merges, and compares the resulting
 * text character by character, so the expected tables are built with the same helper as the
 * inputs.
 */
import { expect, test } from 'vitest';
import { mergeTable, mergeTypedTable } from './merge-tables.ts';
import { mergeTyped } from './typed-line.ts';

const table = (...rows: string[]) => {
  const [head, ...body] = rows.map((row) => `| ${row.split(',').join(' | ')} |`);
  // Each run between the pipes of the head becomes a rule, so `| City | Sales |` gives `| --- |
  // --- |`.
  return [head, head!.replace(/[^|]+/g, ' --- '), ...body].join('\n');
};
const base = table('City,Sales', 'Rome,1', 'Oslo,2');

test.each([
  ['two cells', table('City,Sales', 'Rome,10', 'Oslo,2'), table('City,Sales', 'Rome,1', 'Oslo,20'), 'Rome,10;Oslo,20'],
  ['a cell and a new row', table('City,Sales', 'Rome,10', 'Oslo,2'), `${base}\n| Bonn | 3 |`, 'Rome,10;Oslo,2;Bonn,3'],
  [
    'a row each',
    table('City,Sales', 'Kyiv,0', 'Rome,1', 'Oslo,2'),
    `${base}\n| Bonn | 3 |`,
    'Kyiv,0;Rome,1;Oslo,2;Bonn,3',
  ],
  [
    'a row that goes, and another cell',
    table('City,Sales', 'Oslo,2'),
    table('City,Sales', 'Rome,1', 'Oslo,20'),
    'Oslo,20',
  ],
  [
    'words in a row that goes',
    table('City,Sales', 'Oslo,2'),
    table('City,Sales', 'Rome,now 9', 'Oslo,2'),
    'Rome,now 9;Oslo,2',
  ],
  ['words of one cell', base.replace('Rome', 'Old Rome'), base.replace('Rome', 'Rome (IT)'), 'Old Rome (IT),1;Oslo,2'],
])('%s', (_, live, file, rows) => {
  const merged = table('City,Sales', ...rows.split(';'));
  expect(mergeTable({ base, live, file }, 'live')).toBe(merged);
  // With the sides swapped and live still favoured, the result must be the same: none of these
  // cases may depend on who is favoured.
  expect(mergeTable({ base, live: file, file: live }, 'live')).toBe(merged);
});

test('of two figures one wins, and stays with its name where the rows stand in another order', () => {
  const live = table('City,Sales', 'Rome,480', 'Oslo,2');
  const file = table('City,Sales', 'Oslo,77', 'Rome,512');
  expect(mergeTable({ base, live, file }, 'file')).toBe(file);
  const typed = table('City,Sales', 'Oslo,77', 'Rome,480');
  // Only Rome's figure changed on both sides, so live's 480 wins there, while 77 and the row order
  // come from the file.
  expect(mergeTable({ base, live, file }, 'live')).toBe(typed);
  // The file is favoured here, yet figures are taken from live, so 480 stays. `mergeTyped` isn't
  // reached, as figures are settled before words are merged.
  expect(mergeTypedTable({ base, live, file }, undefined, mergeTyped)).toBe(typed); // its author types on
});

test('a column and a cell', () => {
  const file = table('City,Area,Sales', 'Rome,5,1', 'Oslo,6,2');
  const merged = table('City,Area,Sales', 'Rome,5,1', 'Oslo,6,20');
  // The Area cells exist in the file alone and are copied from it; Oslo's 20 is live's change to a
  // cell that the file left at 2.
  expect(mergeTable({ base, live: base.replace('| 2 |', '| 20 |'), file }, 'live')).toBe(merged);
});

test('no table', () => {
  expect(mergeTable({ base, live: 'words', file: `${base}\n| Bonn | 3 |` }, 'live')).toBeUndefined();
});
