/*
 * Runs the table editor in a real browser and checks the Markdown, the selection or the drawn
 * elements that come out. Most tests open an editor on the same two-by-two table through editorOf,
 * put the selection in place, often with selectCell, and then send keys, clipboard events or
 * transactions. The tests of shared editing open two editors on two documents through pair, and
 * their changes meet only when exchange is called. Editors are collected as they open and
 * destroyed after each test, so none carries over into the next.
 */
import { CellSelection } from '@tiptap/pm/tables';
import { cdp, userEvent } from 'vitest/browser';
import { afterEach, expect, test } from 'vitest';
import { applyCheckedUpdate, encodeDocument, newSharedDocument, SharedElement } from '../../../shared/document/crdt.ts';
import { sharedTypeName } from '../../../shared/document/layout.ts';
import { readGridTable, writeTableEdit } from '../../../shared/document/tables/grid.ts';
import { readTableMarkdown, resizeTableTracks, tableMarkdown } from '../../../shared/document/tables/table-words.ts';
import { measureTextObjects } from '../../slide-text/text-sizes.ts';
import type { TableLook, TextEditorOptions } from '../editor-options.ts';
import { SlideTextEditor } from '../slide-text-editor.ts';
import { clipboardGrid, parseTextGrid, withoutSpans } from './pasted-cells.ts';

/**
 * Emptied by the splice in afterEach, so an editor is destroyed once only.
 */
const open: SlideTextEditor[] = [];
afterEach(() => {
  for (const editor of open.splice(0)) editor.destroy();
  document.body.replaceChildren();
});

const LOOK: TableLook = {
  columnWidths: [100, 100],
  rowHeights: [20, 20],
  strokeWeight: 1,
  strokeStyle: 'dashed',
  gridlines: 'all',
  headerRow: true,
  headerColumn: false,
};
/**
 * Positions in the tests rest on one letter in each cell. A cell then takes 5 positions, a row 12
 * and the table 26: the cells start at 2, 7, 14 and 19, and the letter a stands from 4 to 5.
 */
const TABLE = '| a | b |\n| :-: | --- |\n| c | d |';

/**
 * The given options are spread last, so a test can replace the look as well as supply Markdown or
 * a shared fragment. The editor is mounted before it takes the focus, which the tests that send
 * real keys need.
 */
function editorOf(words: Partial<TextEditorOptions>): SlideTextEditor {
  const element = document.createElement('div');
  element.className = 'vq-scene-table';
  document.body.append(element);
  const editor = new SlideTextEditor({
    schema: 'table',
    table: LOOK,
    objectId: 'grid',
    objectLabel: 'Grid',
    onBlur: () => undefined,
    onEscape: () => undefined,
    ...words,
  });
  editor.mount(element);
  open.push(editor);
  editor.focusSelection();
  return editor;
}

/**
 * Starts at 2, past the openings of the table and its first row, then adds the size of each row
 * and cell that is skipped. Row 1, column 1 gives 2 + 12 + 5 = 19. One position makes a selection
 * of that single cell.
 */
function selectCell({ editor }: SlideTextEditor, row: number, column: number): void {
  const table = editor.state.doc.firstChild!;
  let at = 2;
  for (let index = 0; index < row; index++) at += table.child(index).nodeSize;
  for (let index = 0; index < column; index++) at += table.child(row).child(index).nodeSize;
  editor.view.dispatch(editor.state.tr.setSelection(CellSelection.create(editor.state.doc, at)));
}

// All start from the cell with d. Tab goes on to the first column of the new row, whereas Return
// stays in column 1. Runs of spaces are collapsed before comparing, so the padding of columns
// doesn't count.
test.each([
  ['Tab behind the last cell adds a row', '{Tab}e', '| c | d |\n| e | |', { row: 2, column: 0 }],
  ['Return in the last row adds one', '{Enter}e', '| c | d |\n| | e |', { row: 2, column: 1 }],
  ['arrows stop at the edge', '{ArrowRight}{ArrowDown}e', '| c | e |', { row: 1, column: 1 }],
  ['Markdown typed over a cell is made into what it says', '**e** f', '| c | **e** f |', { row: 1, column: 1 }],
  ['Delete empties selected cells', '{Shift>}{ArrowUp}{/Shift}{Delete}', '| c | |', { row: 0, column: 1 }],
])('%s', async (_, keys, rows, cell) => {
  const editor = editorOf({ markdown: TABLE });
  selectCell(editor, 1, 1);
  await userEvent.keyboard(keys);
  expect(editor.markdown().replaceAll(/ +/g, ' ')).toContain(rows);
  expect(editor.tableCell()).toEqual(cell);
});

// From column 0 at the right edge, ArrowRight has nowhere to go and ArrowLeft leads to column 1.
// Read from left to right, the same two keys would end in column 0 again.
test('arrows go where they point in a table whose first column stands on the right', async () => {
  const editor = editorOf({ markdown: TABLE });
  editor.editor.view.dom.style.direction = 'rtl';
  selectCell(editor, 1, 0);
  await userEvent.keyboard('{ArrowRight}{ArrowLeft}e');
  expect(editor.tableCell()).toEqual({ row: 1, column: 1 });
});

// The caret stands before a, so the first piece joins it as "one a". Each tab then moves on by a
// cell and the next piece replaces what is there: b becomes two and, in the next row, c becomes
// three.
test('what was typed before the table was open fills its cells, letter by letter', () => {
  const editor = editorOf({ markdown: TABLE });
  editor.focus({ kind: 'start' });
  editor.insertText('one \ttwo\tthree');
  expect(editor.markdown().replaceAll(/ +/g, ' ')).toBe('| one a | two |\n| :---: | --- |\n| three | d |');
});

// Position 4 is just before a. The first call selects that letter; the second finds the cell's
// words already selected and takes the table, with one range for each of its four cells.
test('selecting all takes the words of the cell first', () => {
  const editor = editorOf({ markdown: TABLE });
  editor.editor.commands.setTextSelection(4);
  editor.selectAll();
  expect(editor.editor.state.selection instanceof CellSelection).toBe(false);
  editor.selectAll();
  expect(editor.editor.state.selection.ranges).toHaveLength(4);
});

/** The protocol of the browser, which the types of the test runner leave out. */
const browser = cdp() as unknown as { send(method: string, values: object): Promise<unknown> };

test.each([
  ['keys', () => userEvent.keyboard('Air')],
  ['what was typed before', (editor: SlideTextEditor) => editor.insertText('Air')],
  [
    'an input method',
    async () => {
      // The Process key has to come before the composition: on that key press the selection
      // shrinks to one cell, which the composed text then replaces.
      const key = { type: 'rawKeyDown', key: 'Process', windowsVirtualKeyCode: 229 };
      await browser.send('Input.dispatchKeyEvent', key);
      await browser.send('Input.imeSetComposition', { text: 'Ai', selectionStart: 2, selectionEnd: 2 });
      await browser.send('Input.insertText', { text: 'Air' });
    },
  ],
])('%s over the whole table: only the cell that the author came from changes', async (_, type) => {
  // The second editor of the pair was opened last and took the focus, so the first one has to take
  // it back before keys are sent.
  const [editor] = pair().editors as [SlideTextEditor];
  editor.focusSelection();
  selectCell(editor, 0, 1);
  // Tab leads from b to c, which makes c the cell that the author came from. A selection of the
  // whole table is anchored in a, so a would change if only the anchor counted.
  await userEvent.keyboard('{Tab}');
  editor.selectAll();
  await type(editor);
  // Polled, since input sent through the browser need not have reached the document when the call
  // returns.
  await expect.poll(() => editor.markdown().replaceAll(/ +/g, ' ')).toBe('| a | b |\n| :---: | --- |\n| Air | d |');
});

test('selected cells stay selected while the table is measured, and rows have the height that was asked for', async () => {
  // A height of 0 sets no least height for the first row. Both rows must still measure the same,
  // as the 90 asked for is no part of what their words need, while the last cell is drawn 90 high.
  const editor = editorOf({ markdown: TABLE, table: { ...LOOK, rowHeights: [0, 90] } });
  const { dom } = editor.editor.view;
  Object.assign(dom.parentElement!.dataset, { vqObject: 'grid', vqType: 'table' });
  selectCell(editor, 1, 1);
  const [first, second] = measureTextObjects(document).grid as readonly number[];
  // Leaves time for selection events that the browser sends late, which could otherwise undo the
  // cell selection after the check.
  await new Promise((measured) => setTimeout(measured, 50));
  expect(editor.editor.state.selection instanceof CellSelection).toBe(true);
  expect(second).toBe(first);
  expect(Array.from(dom.querySelectorAll('.vq-table-cell-content'), ({ clientHeight }) => clientHeight)[3]).toBe(90);
});

test('texts of spreadsheets are grids, and merged cells stay within bounds', () => {
  // Rows may differ in length here; they are filled up only when pasted.
  expect(parseTextGrid('a\tb\nc')).toEqual([['a', 'b'], ['c']]);
  // Inside quotes, a doubled quote stands for one and a line break becomes a space. The tab at the
  // end opens one more cell, which is empty.
  expect(parseTextGrid('"a ""x""\nb"\tc\t')).toEqual([['a "x" b', 'c', '']]);
  expect(parseTextGrid('only\n')).toBe(null);
  const merged =
    '<table><tbody><tr><td rowspan="2">a</td><td colspan="2">b</td></tr><tr><td>c</td></tr></tbody></table>';
  // The cell a covers the first column of the second row, so an empty cell goes in before c. The
  // cell b spans two columns and gets an empty one beside it.
  expect(withoutSpans(merged)).toContain('<tr><td>a</td><td>b</td><td></td></tr><tr><td></td><td>c</td></tr>');
  // Each rowspan is cut to the two rows that exist, so a table claims 1000 × 2 = 2000 cells, and
  // 500 of them a million. Once the room left is below 2000, the remaining tables keep their
  // single cell.
  const hostile = '<table><tr><td colspan="1000" rowspan="1000">a</td></tr><tr></tr></table>'.repeat(500);
  expect(withoutSpans(hostile).match(/<td/g)!.length).toBeLessThan(70_000);
});

/** Two people at one table. */
function pair() {
  const docs = [newSharedDocument(), newSharedDocument()] as const;
  const name = sharedTypeName({ part: 'grid', slideId: 'slide', inc: { kind: 'own', id: 'grid', number: 0 } });
  const grids = docs.map((doc) => doc.get(name, SharedElement));
  docs[0].transact(() => writeTableEdit(grids[0]!, undefined, readTableMarkdown(TABLE)!));
  const exchange = () => {
    applyCheckedUpdate(docs[1], encodeDocument(docs[0]), 'elsewhere');
    applyCheckedUpdate(docs[0], encodeDocument(docs[1]), 'elsewhere');
  };
  // The second document needs the table before an editor opens on it, so the first exchange comes
  // ahead of both editors.
  exchange();
  return { grids, exchange, editors: grids.map((fragment) => editorOf({ fragment })) };
}

test('two people edit a table: cells, rows and columns merge, and carets stay in their cells', () => {
  const { grids, exchange, editors } = pair();
  const [a, b] = editors as [SlideTextEditor, SlideTextEditor];
  // The content is 26 long, so this is position 21, just before d.
  const last = a.editor.state.doc.content.size - 5;
  a.editor.commands.setTextSelection(last);
  const { offset } = { offset: a.editor.state.selection.$from.parentOffset };
  a.editor.view.dispatch(a.editor.state.tr.insertText('x'));
  // Neither side has seen the other's change yet: x goes before d in one document, y before a in
  // the other, which also gets a new row.
  b.editor.view.dispatch(b.editor.state.tr.insertText('y', 4));
  const table = readGridTable(grids[1]!)!;
  // Index 1 puts the row between the two that exist, so the row with d moves from 1 to 2. The
  // caret in the first editor has to move along with it, one letter further on because of x.
  grids[1]!.doc!.transact(() =>
    writeTableEdit(grids[1]!, table, resizeTableTracks(table, 'row', { index: 1, remove: 0, add: 1 })),
  );
  exchange();
  expect(tableMarkdown(readGridTable(grids[0]!)!).replaceAll(/ +/g, ' ')).toBe(b.markdown().replaceAll(/ +/g, ' '));
  expect(a.markdown()).toBe(b.markdown());
  expect(a.tableCell()).toEqual({ row: 2, column: 1 });
  expect(a.editor.state.selection.$from.parentOffset).toBe(offset + 1);
});

// A tab in the plain text makes a grid unless the HTML holds list items, whose tabs only follow
// their marks. Without tabs, lines stay in one cell, joined by breaks, and b beside it is kept.
// The empty line between paragraphs of our own editors must not turn into a row.
test.each([
  ['lines with tabs, also out of a text editor', '<pre>x\ty\nz</pre>', 'x\ty\nz', ['| x | y |', '| z | |']],
  [
    'paragraphs with tabs, out of the notes',
    '<p data-pm-slice="1 1 []">x y</p><p>z</p>',
    'x\ty\n\nz',
    ['| x | y |', '| z | |'],
  ],
  ['an address', '', 'Main St 1\nBerne', ['| Main St 1<br>Berne | b |']],
  ['the same with formats', '<div>Main St 1</div><div>Berne</div>', 'Main St 1\nBerne', ['| Main St 1<br>Berne | b |']],
  [
    'a list',
    '<ol><li>x<sup>6</sup></li><li><p>y</p></li></ol><p><br></p>',
    '1.\tx6\n2.\ty',
    ['| 1. x<sup>6</sup><br>2. y | b |'],
  ],
  [
    'a word out of a list',
    '<ul><li><p data-pm-slice="1 1 []" data-vq-list="bullet">x</p></li></ul>',
    'x',
    ['| x | b |'],
  ],
  [
    'a list in a cell',
    '<table><tr><td><ul><li>x<ol><li>y</ol></li></ul></td><td><pre>z\n4</pre></td></tr></table>',
    'x y\tz',
    ['| • x<br>1. y | z<br>4 |'],
  ],
])('%s comes into the cells that it is meant for', (_, html, plain, rows) => {
  const editor = editorOf({ markdown: TABLE });
  selectCell(editor, 0, 0);
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', plain);
  if (html) clipboardData.setData('text/html', html);
  const { view } = editor.editor;
  view.dom.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  const lines = editor.markdown().replaceAll(/ +/g, ' ').split('\n');
  // Keeps just the lines that are expected, so this checks that they are there and in order, but
  // says nothing of the others.
  expect(lines.filter((line) => rows.includes(line))).toEqual(rows);
});

test('copied cells are cells again in a chart and in other programs', () => {
  const { view, state } = editorOf({ markdown: TABLE }).editor;
  // From the first cell at 2 to the last at 26 - 7 = 19, which selects all four.
  view.dispatch(state.tr.setSelection(CellSelection.create(state.doc, 2, state.doc.content.size - 7)));
  const clipboardData = new DataTransfer();
  view.dom.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true, cancelable: true }));
  expect(clipboardGrid(clipboardData)).toEqual([
    ['a', 'b'],
    ['c', 'd'],
  ]);
});

test('columns that get another width are drawn anew, though no word has changed', () => {
  const editor = editorOf({ markdown: TABLE });
  // Only the look changes, so the new widths depend on the redraw that runs when the view updates,
  // not on a transaction that changes the document.
  editor.update({ fields: {}, table: { ...LOOK, columnWidths: [40, 60] }, look: undefined });
  const columns = editor.editor.view.dom.querySelectorAll('col');
  expect(Array.from(columns, ({ style }) => style.width)).toEqual(['40px', '60px']);
});
