/*
 * Editing a chart's data is tested on Markdown tables: cells are read, typed or pasted into, and
 * mostly written out again, so that names, alignment and marks can be compared as text. Two
 * spellings of numbers meet here: the author types and sees German ones, while the table keeps a
 * decimal point. Further tests cover which data a paste replaces, where a cell has moved after
 * changes by others, and how text that is no proper table becomes a grid.
 */
import { localeNumberRule } from '@velmora/core/base/locales/number-format';
import { DEFAULT_CHART_MARKDOWN } from '@velmora/core/edits/object-input';
import { serializeVelMoraSparseTable } from '@velmora/core/words/rich-text/write-table';
import { expect, test } from 'vitest';
import {
  lacksNumber,
  placeNow,
  readDataTable,
  shownCell,
  withCells,
  withoutEmptyColumn,
  withPasted,
} from './chart-data.ts';

const german = localeNumberRule('de');
/**
 * The first row names the series and the first column the categories, so values start at row 1,
 * column 1. The bold 2 is there to show whether marks survive.
 */
const words = ['|  | A | B |', '| --- | ---: | ---: |', '| Jan | 1500.5 | **2** |', '| Feb | 3 | 4 |'].join('\n');

test('pasted cells make a chart as large as they need, and numbers are typed as the slide shows them', () => {
  const table = readDataTable(words)!;
  expect(shownCell(table, { row: 1, column: 1 }, german)).toBe('1500,5');
  // Three values from row 2 on need five rows where there were three. New rows are filled first,
  // with a name by row number and 0 as value, and then the pasted words are written over that. The
  // point in 1.200,5 groups thousands, so the file gets 1200.5.
  const pasted = withCells(table, { row: 2, column: 1 }, [['1.200,5'], ['7'], ['8']], german);
  expect(serializeVelMoraSparseTable(pasted).split('\n')).toEqual([
    '| | A | B |',
    '| --- | ---: | ---: |',
    '| Jan | 1500.5 | **2** |',
    '| Feb | 1200.5 | 4 |',
    '| Category 3 | 7 | 0 |',
    '| Category 4 | 8 | 0 |',
  ]);
  // Typing beside the last series widens every row: the header takes C in place of a made-up name,
  // the values become 0, and the new column copies the alignment of the last one.
  const wider = withCells(table, { row: 0, column: 3 }, [['C']], german);
  expect(serializeVelMoraSparseTable(wider).split('\n').slice(0, 3)).toEqual([
    '| | A | B | C |',
    '| --- | ---: | ---: | ---: |',
    '| Jan | 1500.5 | **2** | 0 |',
  ]);
});

test('figures that somebody wrote into the file with decimal commas are no numbers, though they look like some', () => {
  const table = readDataTable(words.replace('3 |', '0,38 |').replace('4 |', '12.5 |'))!;
  const cells = [1, 2].map((column) => ({ row: 2, column }));
  // The comma in 0,38 can't be read by the file's rule, so the cell is shown with its words
  // unchanged and counts as lacking a number. 12.5 can be read and is respelled, which makes the
  // two look alike on screen.
  expect(cells.map((place) => [shownCell(table, place, german), lacksNumber(table, place)])).toEqual([
    ['0,38', true],
    ['12,5', false],
  ]);
});

test('a pasted table takes the place of an example, and of no data with which it shares a name', () => {
  const pastedInto = (markdown: string, name: string) => {
    const cells = [
      ['Room', 'Seconds'],
      [name, '8'],
    ];
    const pasted = withPasted(readDataTable(markdown)!, { row: 0, column: 0 }, cells, german);
    return serializeVelMoraSparseTable(pasted).split('\n');
  };
  // The row of dashes has no colons because the cells went into a fresh, empty table, not into the
  // old one with its right-aligned columns.
  const alone = ['| Room | Seconds |', '| --- | --- |', '| Cathedral | 8 |'];
  expect(pastedInto(DEFAULT_CHART_MARKDOWN, 'Cathedral')).toEqual(alone);
  expect(pastedInto(words, 'Cathedral')).toEqual(alone);
  // Jan is the first category and the paste has one row, so the old Jan is written over and Feb
  // stays below it. Feb is the second: the paste would fill row 1 and leave the old Feb in row 2,
  // so the data is replaced.
  expect(pastedInto(words, 'Jan').at(-1)).toBe('| Feb | 3 | 4 |');
  expect(pastedInto(words, 'Feb').at(-1)).toBe('| Feb | 8 |'); // it would stand there twice
});

test('what is typed takes the place of a cell’s words and keeps their look', () => {
  // What can't be read as a number goes in as typed; the pipe is escaped so that it doesn't start
  // another cell.
  const typed = withCells(readDataTable(words)!, { row: 1, column: 2 }, [['5 | 6']], german);
  expect(serializeVelMoraSparseTable(typed)).toContain('| Jan | 1500.5 | **5 \\| 6** |');
  const lines = withCells(readDataTable(words)!, { row: 1, column: 0 }, [['Jan\nand Feb ']], german);
  expect(serializeVelMoraSparseTable(lines)).toContain('| Jan and Feb | 1500.5 |');
  // Empty words give a table of two by two. It needn't grow for this cell, so no names are made up
  // and the others stay blank.
  const first = withCells(readDataTable('')!, { row: 1, column: 1 }, [['3']], german);
  expect(serializeVelMoraSparseTable(first)).toBe('| | |\n| --- | --- |\n| | 3 |');
});

test('a cell goes with its row and column when others change the data', () => {
  const lines = ['|  | A | B |', '| --- | ---: | ---: |', '| Jan | 1 | 2 |', '| Feb | 3 | 4 |'];
  const [before, above] = [readDataTable(lines.join('\n'))!, lines.toSpliced(2, 0, '| Easter | 9 | 9 |')];
  // Asks where a cell of the earlier data stands in the changed lines. Rows count from the header
  // as 0, so Jan is 1 and Feb is 2.
  const placeIn = (now: readonly string[], row: number, column = 1) =>
    placeNow(before, readDataTable(now.join('\n'))!, { row, column });
  expect(placeIn(above, 2)).toEqual({ row: 3, column: 1 });
  expect(placeIn(above, 3)).toEqual({ row: 4, column: 1 }); // a new row, which the data doesn't have yet
  expect(placeIn([...lines, '| Mar | 0 | 0 |'], 3)).toEqual({ row: 3, column: 1 }); // now it has
  // A renamed row keeps its place as long as its neighbours tell where it belongs, whereas the
  // removed Jan below has no place any more.
  expect(placeIn(lines.with(3, '| February | 3 | 4 |'), 2)).toEqual({ row: 2, column: 1 });
  expect(placeIn(lines.toSpliced(2, 1), 1)).toBe(undefined);
  const wider = ['| | Plan | A | B |', '| --- | --- | --- | --- |', '| Jan | 0 | 1 | 2 |', '| Feb | 0 | 3 | 4 |'];
  expect(placeIn(wider, 1, 2)).toEqual({ row: 1, column: 3 });
});

test('a comment stays in its cell when a value is typed there', () => {
  // The comment isn't counted among the cell's words, so the bold 2 is still its single run and
  // passes its mark on to the 3.
  const table = readDataTable(words.replace('**2**', '**2** <!-- not final -->'))!;
  const typed = withCells(table, { row: 1, column: 2 }, [['3']], german);
  expect(serializeVelMoraSparseTable(typed)).toContain('| **3** <!-- not final --> |');
});

test('a table that nobody could draw is refused before it is made', () => {
  // From row 1 on, 40,000 values need 40,001 rows of three columns, or 120,003 cells. The size is
  // checked before any row is built.
  const column = Array.from({ length: 40_000 }, () => ['1']);
  expect(() => withCells(readDataTable(words)!, { row: 1, column: 1 }, column, german)).toThrow(/62,?700|cells/);
});

test.each([
  [
    'a number too many',
    '|  | a |\n| --- | --- |\n| x | 1 | 99 |\n| y | 2 |',
    [
      ['', 'a', ''],
      ['x', '1', '99'],
      ['y', '2', ''],
    ],
  ],
  [
    'words above',
    'Revenue | net\n\n| in € | a |\n| --- | --- |\n| x | 1 |',
    [
      ['Revenue | net in €', 'a'],
      ['x', '1'],
    ],
  ],
  [
    'words alone',
    'Nothing yet',
    [
      ['Nothing yet', ''],
      ['', ''],
    ],
  ],
])('figures with %s keep a grid', (_name, markdown, cells) => {
  // Rows shorter than the widest one read as blank cells, and words outside the table end up in
  // the corner cell, where no number is expected.
  const table = readDataTable(markdown)!;
  const shown = cells.map((row, at) => row.map((_, column) => shownCell(table, { row: at, column }, german)));
  expect(shown).toEqual(cells);
});

test('who clears the number that was too many has the series that were there before', () => {
  // The 12345 opens a fourth column that no series names. Once cleared, the column is blank in
  // every row and can go; while the number is there, the very same table comes back.
  const loose = readDataTable(words.replace('| 4 |', '| 4 | 12345 |'))!;
  const cleared = withCells(loose, { row: 2, column: 3 }, [['']], german);
  expect(serializeVelMoraSparseTable(withoutEmptyColumn(cleared, 3)).split('\n')[0]).toBe('| | A | B |');
  expect(withoutEmptyColumn(loose, 3)).toBe(loose);
});
