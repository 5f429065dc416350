/**
 * The cell of a selected table that was pressed last, had the caret, or just came: what is typed next is meant for it. It
 * is known by its row and column, since others may come before them.
 */
import type { WordsPlace } from '../../kit/editor-sessions.ts';
import type { FocusRequest } from '../../rich-text-editor/editor-options.ts';
import type { TableCell } from '../plans/table-tracks.ts';
import { trackIds } from './table-tracks.ts';

class CellInMind {
  #cell: (WordsPlace & { readonly row: string | undefined; readonly column: string | undefined }) | undefined;

  keep(place: WordsPlace, cell: TableCell | undefined): void {
    const idOf = (axis: 'row' | 'column') => trackIds(place, axis)[cell![axis]];
    this.#cell = cell && { ...place, row: idOf('row'), column: idOf('column') };
  }

  /** Something else is selected: who comes back to the table doesn't mean the cell any more. */
  selected(slideId: string | null, objectIds: readonly string[]): void {
    const [only, ...more] = objectIds;
    if (slideId !== this.#cell?.slideId || only !== this.#cell?.objectId || more.length > 0) this.#cell = undefined;
  }

  focusIn(place: WordsPlace): FocusRequest | undefined {
    const cell = this.#cell;
    if (cell?.slideId !== place.slideId || cell.objectId !== place.objectId) return undefined;
    const row = trackIds(place, 'row').indexOf(cell.row ?? '');
    const column = trackIds(place, 'column').indexOf(cell.column ?? '');
    return row < 0 || column < 0 ? undefined : { kind: 'cell', row, column };
  }
}

/** The one of the page. */
export const cellInMind = new CellInMind();
