/** Rows and columns that the author adds get ids, and no two the same: the shared document tells them by these. */
import { Extension } from '@tiptap/core';
import { type EditorState, Plugin, type Transaction } from '@tiptap/pm/state';
import { newTrackIds, type TrackIdMaker } from '../../../shared/document/tables/table-words.ts';
import { isFromShared } from '../binding/shared-binding.ts';

export const tableIds = Extension.create({
  name: 'tableIds',
  priority: 10,
  addProseMirrorPlugins: () => [
    new Plugin({
      // The whole batch is left alone if even one of its transactions came from the shared
      // document.
      appendTransaction: (transactions, before, after) =>
        transactions.some((each) => each.docChanged) && !transactions.some(isFromShared)
          ? repairTableIds(before, after)
          : null,
    }),
  ],
});

/** Nothing when every track has its own id. */
function repairTableIds({ doc: before }: EditorState, after: EditorState): Transaction | null {
  const [old, table] = [before.firstChild!, after.doc.firstChild!];
  let idOf: TrackIdMaker | undefined;
  const { tr: transaction } = after;
  const first = table.firstChild!;
  // With as many columns as before, a first row without ids can take them, and the alignment, from
  // the old first row by position. Once the count differs, positions no longer match.
  const hadColumns = old.firstChild!.childCount === first.childCount;
  const taken = new Set<string>();
  // The first holder keeps an id; a later duplicate, an empty one or a missing one gets a new one.
  // Columns claim theirs before rows, from the same set. The maker is built only when first
  // needed.
  const unique = (id: unknown, axis: 'row' | 'column', index: number): string => {
    const kept =
      typeof id === 'string' && id && !taken.has(id) ? id : (idOf ??= newTrackIds(usedIds(after)))(axis, index);
    taken.add(kept);
    return kept;
  };
  const columns = Array.from({ length: first.childCount }, (_, index) => {
    const own = first.child(index).attrs.columnId ?? (hadColumns ? old.firstChild!.child(index).attrs.columnId : null);
    return {
      id: unique(own, 'column', index),
      align: hadColumns ? old.firstChild!.child(index).attrs.align : undefined,
    };
  });
  table.forEach((row, rowOffset, rowIndex) => {
    // Offsets count from inside the table, hence the 1 for its opening. Setting attributes changes
    // no sizes, so these positions hold for every later step.
    const rowAt = rowOffset + 1;
    const rowId = unique(row.attrs.rowId, 'row', rowIndex);
    if (rowId !== row.attrs.rowId) transaction.setNodeAttribute(rowAt, 'rowId', rowId);
    row.forEach((cell, offset, column) => {
      // A cell beyond the first row's width has no entry here and stays as it is.
      const { id, align } = columns[column] ?? {};
      if (id === undefined || cell.attrs.columnId === id) return;
      transaction.setNodeAttribute(rowAt + 1 + offset, 'columnId', id);
      if (align !== undefined && align !== cell.attrs.align)
        transaction.setNodeAttribute(rowAt + 1 + offset, 'align', align);
    });
  });
  return transaction.docChanged ? transaction : null;
}

/**
 * Column ids come from the first row alone; a missing id is listed as the text "null".
 */
function usedIds({ doc }: EditorState): string[] {
  const ids: string[] = [];
  doc.firstChild!.forEach((row) => void ids.push(String(row.attrs.rowId)));
  doc.firstChild!.firstChild!.forEach((cell) => void ids.push(String(cell.attrs.columnId)));
  return ids;
}
