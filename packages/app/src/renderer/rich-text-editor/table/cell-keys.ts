/**
 * Keys between cells. Tab and Return go on to the next cell and to the one below; behind the last one they add a row.
 * Arrows move from cell to cell while cells are selected, and in the words of one they are what they always are.
 */
import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import type { EditorState, Transaction } from '@tiptap/pm/state';
import { CellSelection, TableMap } from '@tiptap/pm/tables';
import { insertHardBreak } from '../editor-keys.ts';
import { tableFits } from './sound-table.ts';

export interface CellTarget {
  readonly table: Node;
  readonly map: TableMap;
  readonly index: number;
  readonly next: number;
}

const STEPS: Readonly<Record<string, (width: number) => number>> = {
  Tab: () => 1,
  Enter: (width) => width,
  ArrowLeft: () => -1,
  ArrowRight: () => 1,
  ArrowUp: (width) => -width,
  ArrowDown: (width) => width,
};

/** Nothing when the key means something else there. */
function cellNavigationTarget(
  { doc, selection }: EditorState,
  key: string,
  isShifted: boolean,
): CellTarget | undefined {
  const isArrow = key.startsWith('Arrow');
  const table = doc.firstChild;
  const cell = currentCell(doc, selection);
  if (table?.type.name !== 'table' || cell === undefined || (isArrow && !(selection instanceof CellSelection)))
    return undefined;
  const map = TableMap.get(table);
  const { width, height } = map;
  const index = map.map.indexOf(cell - 1);
  if (index < 0) return undefined;
  const step = STEPS[key]!(width);
  if (!isArrow) return { table, map, index, next: index + (isShifted ? -step : step) };
  const [row, column] = [Math.floor(index / width), index % width];
  const isAtEdge =
    (key === 'ArrowLeft' && column === 0) ||
    (key === 'ArrowRight' && column === width - 1) ||
    (key === 'ArrowUp' && row === 0) ||
    (key === 'ArrowDown' && row === height - 1);
  return { table, map, index, next: isAtEdge ? index : index + step };
}

/** Where the cell of the selection begins; that of the head when there are several. */
export function currentCell(doc: Node, selection: EditorState['selection']): number | undefined {
  if (selection instanceof CellSelection) return selection.$headCell.pos;
  const { $head } = selection;
  return $head.depth >= 3 && doc.firstChild?.type.name === 'table' ? $head.before(3) : undefined;
}

/** Nothing when the key isn't taken; a transaction without steps when there is nowhere to go. */
function moveToCell(state: EditorState, key: string, isShifted: boolean): Transaction | undefined {
  const target = cellNavigationTarget(state, key, isShifted);
  if (!target) return undefined;
  const { map, next, table } = target;
  const { tr: transaction } = state;
  if (next < 0) return transaction;
  if (next >= map.map.length) {
    if (!tableFits(map.width, map.height + 1, map)) return transaction;
    addRow(transaction, table);
  }
  const grown = TableMap.get(transaction.doc.firstChild!);
  const at = grown.map[next]! + 1;
  const { selection } = state;
  const isExtended = isShifted && key.startsWith('Arrow') && selection instanceof CellSelection;
  return transaction
    .setSelection(CellSelection.create(transaction.doc, isExtended ? selection.$anchorCell.pos : at, at))
    .scrollIntoView();
}

function addRow(transaction: Transaction, table: Node): void {
  const { tableRow, tableCell } = table.type.schema.nodes;
  const cells = Array.from({ length: table.firstChild!.childCount }, (_, column) =>
    tableCell!.createAndFill({ align: table.firstChild!.child(column).attrs.align })!,
  );
  transaction.insert(table.nodeSize - 1, tableRow!.create(null, cells));
}

const MIRRORED: Readonly<Record<string, string>> = { ArrowLeft: 'ArrowRight', ArrowRight: 'ArrowLeft' };

/** The first column of a table may stand on the right. */
function cellKey(editor: HTMLElement, pressed: string): string {
  const table = MIRRORED[pressed] && editor.querySelector('table');
  return table && getComputedStyle(table).direction === 'rtl' ? MIRRORED[pressed]! : pressed;
}

export const cellKeys = Extension.create({
  name: 'cellKeys',
  priority: 150,
  addKeyboardShortcuts() {
    const go = (pressed: string, isShifted: boolean) => () => {
      const key = cellKey(this.editor.view.dom, pressed);
      const transaction = moveToCell(this.editor.state, key, isShifted);
      if (transaction) this.editor.view.dispatch(transaction);
      return transaction !== undefined;
    };
    const moves = Object.keys(STEPS).flatMap((key) => [
      [key, go(key, false)],
      [`Shift-${key}`, go(key, true)],
    ]);
    return {
      ...Object.fromEntries(moves),
      'Alt-Enter': () => insertHardBreak(this.editor.state, this.editor.view.dispatch),
    };
  },
});
