/*
 * Runs edits of table rows, columns, alignment and text against a small presentation from the
 * fixture, and checks both places that an edit touches: the markdown words of the block and the
 * object entry with its lengths or colours. Most tests open one slide, 'one', with one object,
 * 'sums', run an operation through the returned run, and read the outcome back with slide.
 * Operations on the same opened presentation build on each other, so the order of calls inside a
 * test matters. Refused operations are also checked for leaving the document bytes unchanged.
 */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits-fixture.ts';

/**
 * Each string is a row and each of its characters a cell, so 'abc' gives a row with the cells a, b
 * and c. The delimiter row is the header with every character other than a space or a pipe turned
 * into three dashes.
 */
const tableOf = (...rows: string[]) => {
  const [header, ...body] = rows.map((row) => `| ${row.split('').join(' | ')} |`);
  return [header, header!.replaceAll(/[^ |]/g, '---'), ...body].join('\n');
};
const words = tableOf('abc', 'def', 'ghi');
const grid = { id: 'sums', type: 'table', frame: { x: 0, y: 0 } };
/**
 * Two heights for three rows: the last row has none, which decides the expected heights below.
 */
const lengths = { 'column-widths': [100, 200, 300], 'min-row-heights': [10, 20] };
const onTable = { slideId: 'one', objectId: 'sums' };
const open = (object: object = {}) =>
  openPresentation({ one: { objects: [{ ...grid, ...lengths, ...object }] } }, { one: { sums: words } });

// New rows take the height of the row they come after: 20 is repeated twice, and the old last row
// still has none. Deleting rows 0 and 1 leaves only that row, so the list of heights goes away.
// With setText, widths follow the cells: in 'cab' the c brings 300, the a 100 and the b 200.
test.each([
  [{ type: 'deleteTableColumns', fromColumn: 0 }, tableOf('bc', 'ef', 'hi'), [200, 300], [10, 20]],
  [
    { type: 'insertTableRows', afterRow: 1, count: 2 },
    words.replace('| g', '|  |  |  |\n|  |  |  |\n| g'),
    [100, 200, 300],
    [10, 20, 20, 20],
  ],
  [{ type: 'deleteTableRows', fromRow: 0, count: 2 }, tableOf('ghi'), [100, 200, 300], undefined],
  [{ type: 'setText', value: tableOf('cab', 'fde', 'igh') }, tableOf('cab', 'fde', 'igh'), [300, 100, 200], [10, 20]],
])('%o takes widths and heights along', (operation, text, columnWidths, minRowHeights) => {
  const { run, slide } = open();
  run({ ...onTable, ...operation } as OperationRecord);
  const { objects, text: blocks } = slide('one');
  // Runs of spaces are collapsed on both sides, so padding inside cells does not count.
  expect(blocks.sums!.replaceAll(/ +/g, ' ')).toBe(text.replaceAll(/ +/g, ' '));
  const entry = objects.sums as { object?: object };
  expect(entry.object).toMatchObject({ columnWidths, ...(minRowHeights && { minRowHeights }) });
  // toMatchObject ignores extra properties, so a list of heights that should be gone needs its own
  // check.
  expect('minRowHeights' in entry.object!).toBe(minRowHeights !== undefined);
});

test('a table as wide as the slide makes room for a new column', () => {
  // The widths add up to 1920, and the four expected widths of 480 add up to the same.
  const { run, slide } = open({ 'column-widths': [640, 640, 640] });
  run({ type: 'insertTableColumns', ...onTable, afterColumn: 2 });
  expect(slide('one').objects.sums).toMatchObject({ object: { columnWidths: [480, 480, 480, 480] } });
});

// Rows 1 to 3 are asked for, but the last index is 2, so the message names 3. Column 3 cannot be
// named even to append, which takes afterColumn 2. Adding 30,000 rows to 3 would make 90,009
// cells.
test.each([
  [{ type: 'deleteTableRows', fromRow: 1, count: 3 }, 'edit.table-track-index', { axis: 'row', at: 3, last: 2 }],
  [{ type: 'deleteTableRows', fromRow: 0, count: 3 }, 'edit.table-last-track', { axis: 'row' }],
  [{ type: 'insertTableColumns', beforeColumn: 3 }, 'edit.table-track-index', { axis: 'column', at: 3, last: 2 }],
  [{ type: 'insertTableRows', afterRow: 0, count: 30_000 }, 'table.too-many-cells', { maximum: 62_700 }],
])('%o is refused', (operation, code, values) => {
  const { run, bytes } = open();
  const before = bytes();
  const change = () => run({ ...onTable, ...operation } as OperationRecord);
  expect(change).toThrow(expect.objectContaining({ authorMessage: { code, values } }));
  expect(bytes()).toEqual(before);
});

test('all columns are aligned at once', () => {
  const { run, slide } = open();
  const align = (to: 'right' | null) => run({ type: 'setTableAlignment', ...onTable, align: to });
  // The columns have no alignment yet, so null would change nothing.
  expect(() => align(null)).toThrow(PresentationNoChangeError);
  align('right');
  expect(slide('one').text.sums).toMatch(/\| -+: \| -+: \| -+: \|/);
});

test('the colours of a chart stay with its rows and columns', () => {
  const chart = { id: 'sums', type: 'chart', frame: { x: 0, y: 0, width: 400, height: 300 }, 'chart-type': 'column' };
  const colors = { 'series-colors': ['#ff0000', '#00ff00'] };
  const data = '| x | a | b |\n| --- | --- | --- |\n| one | 1 | 2 |';
  const { run, slide } = openPresentation({ one: { objects: [{ ...chart, ...colors }] } }, { one: { sums: data } });
  // Column 0 holds the row names, so the new column is the first series. It gets null instead of a
  // neighbour's colour, and the two old colours move along.
  run({ type: 'insertTableColumns', ...onTable, beforeColumn: 1 });
  expect(slide('one').objects.sums).toMatchObject({ object: { seriesColors: [null, '#FF0000', '#00FF00'] } });
});

/**
 * Only the first space of a row is replaced, so each string is a name and a figure, and '--- ---'
 * becomes the delimiter row.
 */
const votes = (...rows: string[]) =>
  ['Party 1', '--- ---', ...rows].map((row) => `| ${row.replace(' ', ' | ')} |`).join('\n');
const [RED, BLUE, GREEN] = ['#FF0000', '#0000FF', '#00FF00'];
test.each([
  ['a name that is spelled otherwise', votes('Red 3', 'Blue 2', 'Greens 1'), [RED, BLUE, GREEN]],
  ['a name with a note, and other figures', votes('Red* 4', 'Blue 3', 'Green 2'), [RED, BLUE, GREEN]],
  ['another one in the place of the last', votes('Blue 4', 'Red 3', 'Yellow 2'), [BLUE, RED]],
  ['names in another language', votes('Rot 4', 'Blau 3', 'Grün 2'), [RED, BLUE, GREEN]],
])('the colours of a chart belong to its names: %s', (_, value, categoryColors) => {
  const chart = { id: 'sums', type: 'chart', frame: { x: 0, y: 0, width: 400, height: 300 } };
  const objects = [{ ...chart, 'category-colors': [RED, BLUE, GREEN] }];
  const before = votes('Red 3', 'Blue 2', 'Green 1');
  const { run, slide } = openPresentation({ one: { objects } }, { one: { sums: before } });
  run({ type: 'setText', ...onTable, value });
  expect(slide('one').objects.sums).toMatchObject({ object: { categoryColors } });
});

test('a name that is missing from one state of the figures has its colour in the next one', () => {
  const chart = { id: 'sums', type: 'chart', frame: { x: 0, y: 0, width: 400, height: 300 } };
  const objects = [{ ...chart, 'category-colors': [null, null, GREEN] }];
  const { run, slide } = openPresentation({ one: { objects } }, { one: { sums: votes('Red 3', 'Blue 2', 'Green 1') } });
  // Each call edits the figures that the previous call left, so the expectations below hold only
  // in this order.
  const colorsAfter = (...rows: string[]) => {
    run({ type: 'setText', ...onTable, value: votes(...rows) });
    return (slide('one').objects.sums as { object: { categoryColors?: unknown } }).object.categoryColors;
  };
  // Neither remaining name has a colour, so the whole property goes away. Green still gets its
  // colour back in the next step.
  expect(colorsAfter('Red 4', 'Blue 3')).toBe(undefined);
  expect(colorsAfter('Red 5', 'Green 4', 'Blue 3')).toEqual([null, GREEN]);
  expect(colorsAfter('Grey 2', 'Yellow 1')).toEqual([null, GREEN]); // another table, which keeps its colours by place
  expect(colorsAfter('Green 2', 'Blue 1')).toEqual([GREEN]);
});

test('a table past its limit can still lose rows', () => {
  const row = (cell: string) => '|' + ` ${cell} |`.repeat(100);
  // 628 rows of 100 cells make 62,800, just above the limit of 62,700. Taking out 625 leaves 3
  // rows, which with the delimiter are 4 lines.
  const rows = [row('a'), row('---'), ...Array.from({ length: 627 }, (_, index) => row(String(index)))];
  const { run, slide } = openPresentation({ one: { objects: [grid] } }, { one: { sums: rows.join('\n') } });
  run({ type: 'deleteTableRows', ...onTable, fromRow: 1, count: 625 });
  expect(slide('one').text.sums!.split('\n')).toHaveLength(4);
});
