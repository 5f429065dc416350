/** Which cell is selected, for those who hear the table: without it they would hear all cells, each time. */
import { Extension } from '@tiptap/core';
import { type EditorState, Plugin } from '@tiptap/pm/state';
import { CellSelection } from '@tiptap/pm/tables';
import { Decoration, DecorationSet } from '@tiptap/pm/view';

const TOLD_CELL = 'vq-told-cell';

const toldCell = ({ selection }: EditorState) => (selection instanceof CellSelection ? selection.$headCell : undefined);

export const toldCells = Extension.create({
  name: 'toldCells',
  addProseMirrorPlugins: () => [
    new Plugin({
      props: {
        attributes: (state): Record<string, string> => (toldCell(state) ? { 'aria-activedescendant': TOLD_CELL } : {}),
        decorations(state) {
          const cell = toldCell(state);
          if (!cell?.nodeAfter) return null;
          const mark = Decoration.node(cell.pos, cell.pos + cell.nodeAfter.nodeSize, { id: TOLD_CELL });
          return DecorationSet.create(state.doc, [mark]);
        },
      },
    }),
  ],
});
