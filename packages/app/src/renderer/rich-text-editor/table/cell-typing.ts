/**
 * What is typed while several cells are selected goes into one of them, and the others keep their words: into the cell
 * that the author came from. Its words are selected before the letter, or the input method, gets there.
 */
import { Extension } from '@tiptap/core';
import { type EditorState, Plugin, PluginKey, TextSelection, type Transaction } from '@tiptap/pm/state';
import { CellSelection } from '@tiptap/pm/tables';
import { currentCell } from './cell-keys.ts';

const cameFrom = new PluginKey<number | undefined>('cameFromCell');

export const cellTyping = Extension.create({
  name: 'cellTyping',
  addProseMirrorPlugins: () => [
    new Plugin<number | undefined>({
      key: cameFrom,
      state: {
        init: () => undefined,
        apply: ({ mapping, docChanged }, cell, _, { doc, selection }) => {
          if (!hasSeveralCells(selection)) return currentCell(doc, selection);
          return cell !== undefined && docChanged ? mapping.map(cell) : cell;
        },
      },
      props: {
        handleKeyDown: (view, press) => {
          const choice = bringsWords(press) && intoOneCell(view.state);
          if (choice) view.dispatch(choice);
          return false;
        },
      },
    }),
  ],
});

/** Selects the words that typing replaces. Nothing unless several cells are selected. */
export function intoOneCell(state: EditorState): Transaction | undefined {
  const { doc, selection, tr: transaction } = state;
  if (!hasSeveralCells(selection)) return undefined;
  const cells: number[] = [];
  selection.forEachCell((_, at) => cells.push(at));
  const cell = cells.find((at) => at === cameFrom.getState(state)) ?? selection.$anchorCell.pos;
  const end = cell + doc.nodeAt(cell)!.nodeSize;
  return transaction.setSelection(TextSelection.between(doc.resolve(cell + 1), doc.resolve(end - 1)));
}

const hasSeveralCells = (selection: EditorState['selection']): selection is CellSelection =>
  selection instanceof CellSelection && selection.ranges.length > 1;

/** A letter, or a key that an input method makes one of. */
const bringsWords = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent): boolean =>
  key === 'Process' || key === 'Dead' || ([...key].length === 1 && !metaKey && ctrlKey === altKey);
