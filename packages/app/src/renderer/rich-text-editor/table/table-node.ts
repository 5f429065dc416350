/**
 * The table on the slide. It is drawn by the slide's own styles, in the same elements; only the widths of its columns,
 * the least heights of its rows and dashed lines are told here.
 */
import type { Node } from '@tiptap/pm/model';
import { AllSelection, type EditorState, Plugin, PluginKey, type Selection, TextSelection } from '@tiptap/pm/state';
import { CellSelection, deleteCellSelection, tableEditing } from '@tiptap/pm/tables';
import { Decoration, DecorationSet } from '@tiptap/pm/view';
import { isInsideBlock } from '../display/list-decorations.ts';
import { drawnTableLines } from '../display/table-drawings.ts';
import type { TableLook } from '../editor-options.ts';
import { Table } from '../schema/table-nodes.ts';

export const tableEditorNode = (look: () => TableLook) => {
  /** Another look alone updates no node. */
  let redraw: (() => void) | undefined;
  return Table.extend({
    addNodeView:
      () =>
      ({ node }) => {
        const dom = document.createElement('div');
        dom.className = 'vq-table-editor';
        const [table, columns, contentDOM] = ['table', 'colgroup', 'tbody'].map((tag) =>
          document.createElement(tag),
        ) as [HTMLElement, HTMLElement, HTMLElement];
        table.append(columns, contentDOM);
        dom.append(table);
        const lines = drawnTableLines(table);
        dom.append(lines.element);
        let drawn: TableLook | undefined;
        const draw = () => {
          if (look() === drawn) return;
          drawn = look();
          columns.replaceChildren(...drawn.columnWidths.map(columnOf));
          lines.draw(drawn);
        };
        draw();
        redraw = draw;
        return {
          dom,
          contentDOM,
          ignoreMutation: ({ type, target }) => type !== 'selection' && !contentDOM.contains(target),
          destroy: lines.stop,
          update: (next) => {
            if (next.type !== node.type) return false;
            draw();
            return true;
          },
        };
      },
    addKeyboardShortcuts() {
      const empty = () => deleteCellSelection(this.editor.state, this.editor.view.dispatch);
      return { Backspace: empty, Delete: empty, 'Mod-Backspace': empty, 'Mod-Delete': empty };
    },
    addProseMirrorPlugins: () => [
      tableEditing(),
      rowHeightPlugin(look),
      new Plugin({ view: () => ({ update: () => redraw?.() }) }),
    ],
  });
};

function columnOf(width: number): HTMLElement {
  const column = document.createElement('col');
  column.style.width = `${width}px`;
  return column;
}

interface DrawnHeights {
  readonly look: TableLook;
  readonly rows: DecorationSet;
}

/** Typing in a cell moves them along; only other rows, or another look, make them anew. */
function rowHeightPlugin(look: () => TableLook): Plugin<DrawnHeights> {
  const drawn = (document: Node): DrawnHeights => ({ look: look(), rows: rowHeights(document, look()) });
  const key = new PluginKey<DrawnHeights>('rowHeights');
  return new Plugin<DrawnHeights>({
    key,
    state: {
      init: (_, { doc }) => drawn(doc),
      apply: (transaction, held, before, { doc }) => {
        if (held.look !== look()) return drawn(doc);
        if (!transaction.docChanged) return held;
        if (!isInsideBlock(transaction, before)) return drawn(doc);
        return { ...held, rows: held.rows.map(transaction.mapping, doc) };
      },
    },
    props: {
      decorations: (state) => {
        const held = key.getState(state)!;
        return held.look === look() ? held.rows : rowHeights(state.doc, look());
      },
    },
  });
}

/** Each row has its own: with rules for all of them, the browser would try each on every cell. */
function rowHeights(document: Node, { rowHeights: heights }: TableLook): DecorationSet {
  const rows: Decoration[] = [];
  document.firstChild?.forEach((row, offset, index) => {
    const height = heights[index] ?? 0;
    const at = offset + 1;
    if (height > 0) rows.push(Decoration.node(at, at + row.nodeSize, { style: `--vq-row-height:${height}px` }));
  });
  return DecorationSet.create(document, rows);
}

/** First the words of the cell that the caret is in, then the whole table. */
export function allOfTable({ doc, selection }: EditorState, skipsCell: boolean): Selection {
  const { $from } = selection;
  const isInCell = !skipsCell && selection instanceof TextSelection && $from.depth >= 3;
  const isWhole = isInCell && selection.from === $from.start() && selection.to === $from.end() && !selection.empty;
  if (isInCell && !isWhole && $from.parent.content.size > 0) {
    return TextSelection.create(doc, $from.start(), $from.end());
  }
  const table = doc.firstChild;
  const lastRow = table?.lastChild;
  if (!table || !lastRow?.lastChild) return new AllSelection(doc);
  return CellSelection.create(doc, 2, table.nodeSize - 2 - lastRow.lastChild.nodeSize);
}
