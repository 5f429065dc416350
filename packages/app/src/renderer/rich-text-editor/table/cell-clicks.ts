/** The first click on a cell selects it, the second one goes into its words, and further ones move the caret. */
import { Extension } from '@tiptap/core';
import { Plugin, TextSelection } from '@tiptap/pm/state';
import { CellSelection } from '@tiptap/pm/tables';
import { currentCell } from './cell-keys.ts';

export const cellClicks = Extension.create({
  name: 'cellClicks',
  addProseMirrorPlugins: () => {
    /** The cell that was selected or had the caret when the button went down. */
    let before: number | undefined;
    return [
      new Plugin({
        props: {
          handleDOMEvents: {
            mousedown: ({ state: { doc, selection } }, { button }) => {
              before = button === 0 ? currentCell(doc, selection) : undefined;
            },
          },
          handleClick: (view, place, { button }) => {
            const { doc } = view.state;
            const $place = doc.resolve(place);
            if (button !== 0 || $place.depth < 3) return false;
            const cell = $place.before(3);
            const selection = cell === before ? TextSelection.near($place) : CellSelection.create(doc, cell, cell);
            view.dispatch(view.state.tr.setSelection(selection));
            return true;
          },
        },
      }),
    ];
  },
});
