/**
 * The cell of a selected table that was pressed last, had the caret, or just came: what is typed next is meant for it. It
 * is known by its row and column, since others may come before them.
 */
import type { WordsPlace } from '../../kit/editor-sessions.ts';
import type { FocusRequest } from '../../rich-text-editor/editor-options.ts';
import type { TableCell } from '../plans/table-tracks.ts';
import { trackIds } from './table-tracks.ts';

interface KeptCell {
  readonly row: string | undefined;
  readonly column: string | undefined;
}

class CellInMind {
  #place: WordsPlace | undefined;
  /** The first one that is there counts: rows and columns come and go by undo. */
  #cells: readonly KeptCell[] = [];

  keep(place: WordsPlace, cell: TableCell | undefined): void {
    this.#place = place;
    this.#cells = cell ? [keptCell(place, cell)] : [];
  }

  /** It came with a new row or column, for as long as that is there. */
  keepNew(place: WordsPlace, cell: TableCell): void {
    const before = this.#isAt(place) ? this.#cells : [];
    this.keep(place, cell);
    this.#cells = [...this.#cells, ...before];
  }

  /** It follows one that went, for as long as that is gone. */
  keepInstead(place: WordsPlace, cell: TableCell): void {
    const before = this.#isAt(place) ? this.#cells : [];
    this.keep(place, cell);
    this.#cells = [...before, ...this.#cells];
  }

  /** Something else is selected: who comes back to the table doesn't mean the cell any more. */
  selected(slideId: string | null, objectIds: readonly string[]): void {
    const [objectId, ...more] = objectIds;
    const isStill = slideId !== null && objectId !== undefined && more.length === 0;
    if (!isStill || !this.#isAt({ slideId, objectId })) this.#cells = [];
  }

  focusIn(place: WordsPlace): FocusRequest | undefined {
    if (!this.#isAt(place)) return undefined;
    const [rows, columns] = [trackIds(place, 'row'), trackIds(place, 'column')];
    const places = this.#cells.map(
      ({ row = '', column = '' }) => [rows.indexOf(row), columns.indexOf(column)] as const,
    );
    const there = places.find(([row, column]) => row >= 0 && column >= 0);
    return there && { kind: 'cell', row: there[0], column: there[1] };
  }

  #isAt({ slideId, objectId }: WordsPlace): boolean {
    return this.#place?.slideId === slideId && this.#place.objectId === objectId;
  }
}

const keptCell = (place: WordsPlace, { row, column }: TableCell): KeptCell => ({
  row: trackIds(place, 'row')[row],
  column: trackIds(place, 'column')[column],
});

/** The one of the page. */
export const cellInMind = new CellInMind();
