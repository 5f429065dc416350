/** Rows and columns of tables and of the data of charts. */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import type { ArrivedOperation } from '@velmora/core/edits/operations';
import { coded } from '@velmora/core/messages/author-message';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { holdsWords, wordsWithout } from '@velmora/core/objects/object-words';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { MAX_TABLE_CELLS } from '@velmora/core/words/markdown/limits';
import { parseVelMoraTable, tablePastCellBudget } from '@velmora/core/words/rich-text/read-table';
import { sparseTableWithout } from '@velmora/core/words/rich-text/sparse-table';
import { serializeVelMoraSparseTable } from '@velmora/core/words/rich-text/write-table';
import { prepareWords } from '../../../shared/document/block-words.ts';
import type { TrackAxis } from '../../../shared/document/layout.ts';
import { resizeTableTracks, type TableWords, type TrackChange } from '../../../shared/document/tables/table-words.ts';
import type { Applier } from '../operation-run.ts';
import { editedSlide, type SlideEditContext } from '../slide-edit-context.ts';
import { followTracks } from '../table-tracks.ts';
import { refuseTooLong, stageSpelling } from '../words.ts';

type TrackOperation = 'insertTableRows' | 'deleteTableRows' | 'insertTableColumns' | 'deleteTableColumns';

/**
 * An operation whose form has been checked, but not yet whether its indexes exist in the table;
 * trackChange does that.
 */
interface TrackRequest {
  readonly axis: TrackAxis;
  readonly inserts: boolean;
  /** The first one to take out, or the one beside which new ones come. */
  readonly at: number;
  readonly count: number;
  /**
   * Stays false for deletions, where it has no meaning.
   */
  readonly isAfter: boolean;
}

/**
 * Stages the new words first and then lets lengths and colours follow through followTracks, both
 * from the same TrackChange, so that they cannot drift apart. The object must be a table or a
 * chart.
 */
export const changeTableTracks: Applier<TrackOperation> = (operation, run) => {
  const { type, slideId, objectId } = operation;
  const request = trackRequest(operation);
  const view = editedSlide(run, slideId, [type, 'slideId']);
  const object = view.object(objectId, [type, 'objectId']);
  if (object.type !== 'table' && object.type !== 'chart') throw notTable(object);
  const { staged } = view;
  const block = view.writableBlock(object);
  const markdown = staged.markdown(block);
  const { axis, inserts, at } = request;
  // Lists for each row or column of the result the old index it comes from. Two rows inserted
  // after row 1 of 3 give [0, 1, 1, 1, 2]; deleting rows 0 and 1 of 3 gives [2].
  const followedFrom = (count: number, { index, remove, add }: TrackChange) => {
    // New tracks of a table take after the one they were placed beside. In a chart they have no
    // source, so a new series does not repeat its neighbour's colour.
    const anchor = object.type === 'table' && inserts ? at : undefined;
    const sources = Array.from({ length: count + add - remove }, (_, place) => {
      if (place < index) return place;
      return place < index + add ? anchor : place - add + remove;
    });
    followTracks(view, object, axis, count, sources);
  };

  // A table past the budget is edited in its sparse form, so that it can still be made smaller.
  // Only index and remove are used here, because trackChange refuses an insertion whose result
  // exceeds MAX_TABLE_CELLS.
  if (tablePastCellBudget(markdown)) {
    const { whole } = parseVelMoraTable(markdown);
    if (!whole) throw notTable(object);
    const count = axis === 'row' ? whole.rows : whole.columns;
    const change = trackChange(request, count, axis === 'row' ? whole.columns : whole.rows);
    const left = serializeVelMoraSparseTable(sparseTableWithout(whole, axis, change.index, change.remove));
    staged.stageWords(block, prepareWords(left, 'table'));
    followedFrom(count, change);
  } else {
    const table = tableOf(view, object);
    const [count, cross] =
      axis === 'row' ? [table.rows.length, table.columns.length] : [table.columns.length, table.rows.length];
    const change = trackChange(request, count, cross);
    staged.stageTable(block, resizeTableTracks(table, axis, change));
    followedFrom(count, change);
  }
  // The length can only be judged on the markdown that the change produced, so this has to come
  // after staging.
  refuseTooLong(staged.markdown(block));
  stageSpelling(staged, block);
  return {};
};

/**
 * Checks the fields of the operation alone, without looking at the table, and throws a TypeError
 * for a wrong form.
 */
function trackRequest(operation: ArrivedOperation<TrackOperation>): TrackRequest {
  const { type } = operation;
  const given = operation as PlainRecord;
  // The capitalised name completes the keys of the operation, such as fromRow or beforeColumn.
  const [axis, name] = type.endsWith('Rows') ? (['row', 'Row'] as const) : (['column', 'Column'] as const);
  const count = given.count ?? 1;
  if (!Number.isSafeInteger(count) || (count as number) < 1) {
    throw new TypeError(`${type}.count must be a whole number of at least 1`);
  }
  const indexAt = (key: string): number => {
    const index = given[key];
    if (!Number.isSafeInteger(index)) throw new TypeError(`${type}.${key} must be a whole number`);
    return index as number;
  };
  if (type === 'deleteTableRows' || type === 'deleteTableColumns') {
    return { axis, inserts: false, at: indexAt(`from${name}`), count: count as number, isAfter: false };
  }
  const [before, after] = [`before${name}`, `after${name}`];
  // The two sides are equal when both keys are missing and when both are given, and either case is
  // refused.
  if ((given[before] === undefined) === (given[after] === undefined)) {
    throw new TypeError(`${type} names exactly one of ${before} and ${after}`);
  }
  const isAfter = given[after] !== undefined;
  return { axis, inserts: true, at: indexAt(isAfter ? after : before), count: count as number, isAfter };
}

/** @param cross how many cells each row or column has */
function trackChange({ axis, inserts, at, count, isAfter }: TrackRequest, tracks: number, cross: number): TrackChange {
  // An insertion names one existing track, while a deletion needs its whole range: from 1 with a
  // count of 3 reaches index 3.
  const last = inserts ? at : at + count - 1;
  if (at < 0 || last > tracks - 1) {
    // Reports the index that is out of range: the start if it is negative, otherwise the end.
    const values = { axis, at: at < 0 ? at : last, last: tracks - 1 };
    throw coded(new RangeError(), { code: 'edit.table-track-index', values });
  }
  if (!inserts) {
    // The range has already been checked, so a count equal to the number of tracks can only mean
    // all of them. One row and one column must remain.
    if (count === tracks) {
      throw new PresentationOperationRefusedError({ code: 'edit.table-last-track', values: { axis } });
    }
    return { index: at, remove: count, add: 0 };
  }
  if ((tracks + count) * cross > MAX_TABLE_CELLS) throw tooManyCells();
  // The index is where the first new track will stand: after 1 gives 2, before 1 gives 1.
  return { index: isAfter ? at + 1 : at, remove: 0, add: count };
}

/** The table as it is, or the empty one that a table without words shows. */
function tableOf(view: SlideEditContext, object: SlideObject): TableWords {
  const block = view.textEntry(object.id)!;
  const words = view.staged.words(block);
  // Words of another schema are replaced by a blank table only if the block is empty. If it holds
  // words that are no table, they are kept and refused below.
  const content =
    words.schema === 'table' || holdsWords(view.staged.markdown(block))
      ? words
      : prepareWords(wordsWithout(object), 'table');
  if (content.schema !== 'table') throw notTable(object);
  return content.table;
}

function notTable({ id }: SlideObject): Error {
  return coded(new RangeError(), { code: 'edit.not-table', values: { id } });
}

function tooManyCells(): Error {
  const values = { maximum: MAX_TABLE_CELLS };
  return new PresentationOperationRefusedError({ code: 'table.too-many-cells', values });
}

/**
 * Sets one alignment on all columns of a table; charts are refused, unlike in changeTableTracks.
 */
export const setTableAlignment: Applier<'setTableAlignment'> = ({ slideId, objectId, align }, run) => {
  if (align !== null && align !== 'left' && align !== 'center' && align !== 'right') {
    throw new TypeError('setTableAlignment.align must be left, center, right or null');
  }
  const view = editedSlide(run, slideId, ['setTableAlignment', 'slideId']);
  const object = view.object(objectId, ['setTableAlignment', 'objectId']);
  if (object.type !== 'table') throw notTable(object);
  const block = view.writableBlock(object);
  // There is no sparse way here, so a table past the budget has to lose rows or columns first.
  if (tablePastCellBudget(view.staged.markdown(block))) throw tooManyCells();
  const table = tableOf(view, object);
  // A column without an alignment counts as null, so clearing a table that has none is reported as
  // no change.
  if (table.columns.every((column) => (column.align ?? null) === align)) throw new PresentationNoChangeError();
  // For null the key is left out altogether instead of being stored as null.
  const columns = table.columns.map(({ id }) => ({ id, ...(align !== null && { align }) }));
  view.staged.stageTable(block, { ...table, columns });
  stageSpelling(view.staged, block);
  return {};
};
