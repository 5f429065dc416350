/** Changes that would leave no table that Markdown can hold don't happen. Only what changed is looked at. */
import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import { MAX_TABLE_CELLS } from '@velmora/core/words/markdown/limits';
import { tableCellProblem } from '@velmora/core/words/rich-text/table-cells';
import type { RichTextNode } from '@velmora/core/words/rich-text/record';
import { differenceOf } from '../binding/document-changes.ts';
import { isFromShared } from '../binding/shared-binding.ts';

interface TableSize {
  readonly width: number;
  readonly height: number;
}

/** A table that is larger already may stay so. */
export function tableFits(width: number, height: number, before: TableSize): boolean {
  // The bound is the larger of the limit and the cell count before, so an oversized table may
  // shrink or trade rows for columns, but gains no cells.
  return width * height <= Math.max(MAX_TABLE_CELLS, before.width * before.height);
}

export const soundTable = Extension.create({
  name: 'soundTable',
  addProseMirrorPlugins: () => [
    new Plugin({
      // A transaction that leaves the document as it is, or that isFromShared recognises, passes
      // unchecked; any other is dropped whole when isSound says no.
      filterTransaction: (transaction, state) =>
        !transaction.docChanged || isFromShared(transaction) || isSound(state.doc, transaction.doc),
    }),
  ],
});

function isSound(before: Node, after: Node): boolean {
  const difference = differenceOf(before, after);
  const table = after.firstChild;
  if (!difference) return true;
  if (after.childCount !== 1 || table?.type.name !== 'table' || table.childCount === 0) return false;
  let isSoundSoFar = true;
  // The walk goes one position past the change, so that an empty range at a node's start still
  // reaches that node; the cap keeps it inside the document.
  after.nodesBetween(difference.newStart, Math.min(after.content.size, difference.newEnd + 1), (node) => {
    if (node.type.name === 'tableRow') isSoundSoFar &&= node.childCount === table.firstChild!.childCount;
    // The table and its rows are entered only while nothing has failed. A cell is judged whole
    // from its JSON, so the walk never goes into its words.
    if (!node.type.name.startsWith('table') || node.type.name === 'tableRow' || node === table) return isSoundSoFar;
    isSoundSoFar &&= tableCellProblem(node.toJSON() as RichTextNode) === undefined;
    return false;
  });
  return isSoundSoFar;
}
