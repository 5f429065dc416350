/**
 * Keys in lists. Return begins the next item and ends the list in an empty one, Tab moves items in and out, and
 * Backspace at the start of an item takes it out. Elsewhere Tab types a tab, since it never leaves a text.
 */
import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { splitBlockAs } from '@tiptap/pm/commands';
import type { Command, EditorState, Transaction } from '@tiptap/pm/state';
import { withoutCode } from '../formatting/code-ends.ts';
import type { UndoBoundary } from '../history/undo-boundary.ts';
import { listEdit } from './list-commands.ts';

const isListItem = ({ attrs }: Node) => Boolean(attrs.list) && attrs.listItem !== false;

export const listKeys = (boundary: UndoBoundary) =>
  Extension.create({
    name: 'listKeys',
    priority: 150,
    addKeyboardShortcuts() {
      const asStep = (transaction: Transaction | undefined) => {
        if (!transaction) return false;
        boundary('list');
        this.editor.view.dispatch(transaction.scrollIntoView());
        boundary();
        return true;
      };
      return {
        Enter: () => {
          const { state, view } = this.editor;
          const { parent } = state.selection.$from;
          const leaves = state.selection.empty && parent.type.name === 'paragraph' && parent.childCount === 0;
          if (leaves && parent.attrs.list) return asStep(listEdit(state, 'outdent'));
          return Boolean(parent.attrs.list) && !parent.type.spec.code && splitItem(state, view.dispatch);
        },
        Backspace: () => {
          const { state } = this.editor;
          const { $from, empty } = state.selection;
          if (!empty || $from.parentOffset > 0 || !isListItem($from.parent)) return false;
          return asStep(listEdit(state, 'outdent'));
        },
        Tab: () => {
          const { state, view } = this.editor;
          if (touchesList(state)) asStep(listEdit(state, 'indent'));
          else view.dispatch(state.tr.insertText('\t').scrollIntoView());
          return true;
        },
        'Shift-Tab': () => {
          asStep(touchesList(this.editor.state) ? listEdit(this.editor.state, 'outdent') : undefined);
          return true;
        },
      };
    },
  });

function touchesList({ doc, selection: { from, to } }: EditorState): boolean {
  let touches = false;
  doc.nodesBetween(from, to, ({ attrs }) => {
    touches ||= Boolean(attrs.list);
    return !touches;
  });
  return touches;
}

/** The second half is the next item. It keeps the marks that were being typed, but for code. */
const splitItem: Command = (state, dispatch) =>
  splitBlockAs((node, isAtEnd) => {
    const { list, listLevel } = node.attrs;
    const type = isAtEnd ? state.schema.nodes.paragraph! : node.type;
    return { type, attrs: { ...(isAtEnd ? {} : node.attrs), list, listLevel, listItem: null, listStart: null } };
  })(
    state,
    dispatch &&
      ((transaction) => {
        const { $to } = state.selection;
        const marks = state.storedMarks ?? ($to.parentOffset > 0 ? $to.marks() : null);
        dispatch(marks ? transaction.ensureMarks(withoutCode(marks)) : transaction);
      }),
  );
