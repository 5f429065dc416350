/**
 * A table bound to its shared grid. A letter typed into a cell touches that cell alone, however large the table is.
 */
import type { Node } from '@tiptap/pm/model';
import type { EditorState, Transaction } from '@tiptap/pm/state';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import {
  rootNameOf,
  type SharedElement,
  type SharedType,
  SharedXmlText,
  type Transaction as SharedTransaction,
} from '../../../shared/document/crdt.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { gridCellTexts, readGridTable, writeTableEdit } from '../../../shared/document/tables/grid.ts';
import { cellDelta, editorTableOf, tableGridCells } from '../../../shared/document/tables/table-words.ts';
import { deltaOf, unitsOf } from '../../../shared/document/words/delta.ts';
import { rewriteUnits } from '../../../shared/document/words/rewrite.ts';
import { takeTurn } from '../../kit/history-turn.ts';
import { changedRanges, differenceOf, mappingOf } from './document-changes.ts';
import { goToChange, keepSelection, keepStoredMarks } from './kept-selection.ts';
import { type IncomingChange, SharedBinding } from './shared-binding.ts';
import { SharedChangeStep } from './shared-change-step.ts';
import { tableRanges } from './table-changes.ts';
import { capturedTableSelection, restoredTableSelection } from './table-selection.ts';
import { stepsOfEvent } from './text-binding.ts';

/**
 * The list that an observeDeep callback receives, taken from its signature. #ended casts what the
 * transaction holds for the grid to the same type.
 */
type GridEvents = Parameters<Parameters<SharedElement['observeDeep']>[0]>[0];

/**
 * Edits made here go through write, which tries a single cell first and falls back to the whole
 * table. Changes of the grid are picked up in #ended and handed to changed.
 */
export class TableBinding extends SharedBinding<SharedElement, GridEvents> {
  /**
   * The texts of the cells by row id and then column id, kept so that a letter doesn't cost a walk
   * through the grid. Undefined means that they have to be read again.
   */
  #texts: ReturnType<typeof gridCellTexts> | undefined;

  document(): EditorNode | undefined {
    const table = readGridTable(this.words);
    return table && editorTableOf(table);
  }

  protected observe({ doc }: SharedElement): void {
    // A list from before the listening began may have missed changes.
    this.#texts = undefined;
    doc?.on('afterTransaction', this.#ended);
  }

  protected unobserve({ doc }: SharedElement): void {
    doc?.off('afterTransaction', this.#ended);
  }

  /** Where rows and columns stand is written beside the grid, so its own events don't tell everything. */
  readonly #ended = (transaction: SharedTransaction): void => {
    const events = (transaction.changedParentTypes.get(this.words as SharedType) ?? []) as GridEvents;
    // The slash keeps apart names that begin alike: with a root called "t1", "t1/x" belongs to it
    // and "t12/x" doesn't.
    const tracks = `${rootNameOf(this.words)}/`;
    const hasMoved = [...transaction.changed.keys()].some((type) => rootNameOf(type)?.startsWith(tracks));
    // Cells that were made: the list of their texts is read again when it is needed.
    if (hasMoved || events.some(({ target }) => !(target instanceof SharedXmlText))) this.#texts = undefined;
    // After a mere move the events are empty. #stepsOf then finds nothing for a cell, and
    // tableRanges compares the words instead.
    if (hasMoved || events.length > 0) this.changed(events, transaction);
  };

  protected write(transactions: readonly Transaction[], before: Node, after: Node): void {
    if (this.#writeCell(transactions, before, after)) return;
    // The edit may make or remove cells, so the list can't outlive it.
    this.#texts = undefined;
    const [old, next] = [before, after].map((document) => tableGridCells(document.firstChild!.toJSON() as EditorNode));
    writeTableEdit(this.words, old, next!);
  }

  /** A change among the words of one cell. */
  #writeCell(transactions: readonly Transaction[], before: Node, after: Node): boolean {
    const difference = differenceOf(before, after)!;
    const [$old, $next] = [before.resolve(difference.oldStart), after.resolve(difference.newStart)];
    // The change has to begin and end in one block of text, in the old document as in the new one.
    // Whatever reaches further is left to the edit of the whole table.
    const isInCell = $old.parent.isTextblock && difference.oldEnd <= $old.end() && difference.newEnd <= $next.end();
    // With equal starts, one number can be taken off old and new places alike.
    if (!isInCell || $old.start() !== $next.start()) return false;
    // Depth 1 is the table, 2 the row, 3 the cell and 4 the paragraph with the words.
    const { rowId } = $next.node(2).attrs;
    const { columnId } = $next.node(3).attrs;
    this.#texts ??= gridCellTexts(this.words);
    const [text, ...others] = this.#texts.get(String(rowId))?.get(String(columnId)) ?? [];
    // A cell without a text, or with several, can't be written as one run of words.
    if (!text || others.length > 0) return false;
    const start = $old.start();
    // From places in the document to places in the cell. In the first cell the words start at 4,
    // so a letter typed at 6 turns from 6–6 and 6–7 into 2–2 and 2–3.
    const changed = changedRanges(mappingOf(transactions)).map((range) => ({
      oldStart: range.oldStart - start,
      oldEnd: range.oldEnd - start,
      newStart: range.newStart - start,
      newEnd: range.newEnd - start,
    }));
    const words = unitsOf(cellDelta($next.node(3).toJSON() as EditorNode));
    rewriteUnits(text, 0, unitsOf(deltaOf(text)), words, changed);
    return true;
  }

  protected change(
    transaction: Transaction,
    state: EditorState,
    next: Node,
    { event, origin }: IncomingChange<GridEvents>,
  ): void {
    const { doc, selection } = state;
    // Without ranges the rows or columns have another order. One range over the whole document
    // then stands in, which can't carry a selection, so that is kept by ids.
    const ranges = tableRanges(doc, next, (row, column) => this.#stepsOf(event, row, column));
    const kept = ranges ? undefined : capturedTableSelection(doc, selection);
    const step = new SharedChangeStep(next, ranges ?? [0, doc.content.size, next.content.size], {
      from: 0,
      to: doc.content.size,
    });
    transaction.step(step);
    if (kept) transaction.setSelection(restoredTableSelection(transaction.doc, kept));
    else if (origin === ORIGINS.quiet) goToChange(transaction, state, takeTurn() === 'undo');
    else keepSelection(transaction, state, origin === ORIGINS.rewriting);
    keepStoredMarks(transaction, state);
  }

  #stepsOf(events: GridEvents | undefined, row: string, column: string) {
    if (!events) return undefined;
    this.#texts ??= gridCellTexts(this.words);
    const texts = this.#texts.get(row)?.get(column);
    // The steps of one text describe the cell when it holds no other.
    const event = texts?.length === 1 ? events.find(({ target }) => target === texts[0]) : undefined;
    return event && stepsOfEvent(event);
  }
}
