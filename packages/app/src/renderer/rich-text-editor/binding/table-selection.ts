/** The selected cells of a table by their ids, for when its rows and columns were moved around. */
import type { Node } from '@tiptap/pm/model';
import { type Selection, TextSelection } from '@tiptap/pm/state';
import { CellSelection } from '@tiptap/pm/tables';

/**
 * The ids find the cell again wherever it went. The indexes serve when its row or column is gone.
 */
interface CellPlace {
  readonly row: string;
  readonly column: string;
  readonly rowIndex: number;
  readonly columnIndex: number;
  /** In the words of the cell. */
  readonly offset: number;
}

/**
 * Anchor and head are kept apart, so a selection made backwards stays backwards.
 */
export interface TableSelection {
  readonly anchor: CellPlace;
  readonly head: CellPlace;
  readonly isCells: boolean;
}

/** Nothing for a selection that isn't in cells. */
export function capturedTableSelection(document: Node, selection: Selection): TableSelection | undefined {
  const isCells = selection instanceof CellSelection;
  const placeOf = (at: number): CellPlace | undefined => {
    const $at = document.resolve(at);
    // Less deep than a row there is no cell to name.
    if ($at.depth < 2) return undefined;
    const [row, rowIndex, columnIndex] = [$at.node(2), $at.index(1), $at.index(2)];
    return {
      row: String(row.attrs.rowId),
      column: String(row.maybeChild(columnIndex)?.attrs.columnId),
      rowIndex,
      columnIndex,
      offset: isCells ? 0 : $at.parentOffset,
    };
  };
  // The place of a selected cell is right in front of it, with the row as its parent, so its depth
  // is 2 and index(2) is the cell.
  const anchor = placeOf(isCells ? selection.$anchorCell.pos : selection.anchor);
  const head = placeOf(isCells ? selection.$headCell.pos : selection.head);
  return anchor && head && { anchor, head, isCells };
}

/** A cell that is gone gives way to the one that stands in its place. */
export function restoredTableSelection(document: Node, { anchor, head, isCells }: TableSelection): Selection {
  const table = document.firstChild!;
  const cellAt = ({ row, column, rowIndex, columnIndex }: CellPlace) => {
    const foundRow = indexOf(table, (each) => each.attrs.rowId === row);
    // If the last of three rows is removed, index 2 becomes 1, the last that is left.
    const atRow = foundRow ?? Math.min(rowIndex, table.childCount - 1);
    const inRow = table.child(atRow);
    const foundColumn = indexOf(inRow, (each) => each.attrs.columnId === column);
    const atColumn = foundColumn ?? Math.min(columnIndex, inRow.childCount - 1);
    // Two steps in: past the opening of the table and that of the row. In a table of two by two
    // empty cells, a row takes 10 and a cell 4, so the last cell is at 2 + 10 + 4 = 16.
    let at = 2;
    for (let index = 0; index < atRow; index++) at += table.child(index).nodeSize;
    for (let index = 0; index < atColumn; index++) at += inRow.child(index).nodeSize;
    return { at, words: inRow.child(atColumn).firstChild!.content.size };
  };
  const [first, last] = [cellAt(anchor), cellAt(head)];
  if (isCells) return CellSelection.create(document, first.at, last.at);
  // Past the openings of the cell and its paragraph, and no further than its words go: offset 5 in
  // a cell at 16 with 3 letters gives 21.
  const placeIn = ({ at, words }: typeof first, offset: number) => at + 2 + Math.min(offset, words);
  return TextSelection.create(document, placeIn(first, anchor.offset), placeIn(last, head.offset));
}

/**
 * Undefined instead of -1, so that ?? falls back when nothing matches and index 0 still counts as
 * found.
 */
function indexOf(node: Node, matches: (child: Node) => boolean): number | undefined {
  for (let index = 0; index < node.childCount; index++) if (matches(node.child(index))) return index;
  return undefined;
}
