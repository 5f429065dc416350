/**
 * Where one step of the history ends and the next begins. With shared words the steps are the presentation's, and its
 * owner is told; an editor alone keeps a history of its own.
 */
import { Extension } from '@tiptap/core';
import { closeHistory, history, redo, redoDepth, undo, undoDepth } from '@tiptap/pm/history';
import type { EditorState, Transaction } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import { type HistoryDirection, textEditStepName, type TextStep } from '../../../shared/history-step-names.ts';
import { HistoryLabels } from './history-labels.ts';

/** Ends the open step. What comes next is called by the label. */
export type UndoBoundary = (label?: TextStep) => void;

const IDLE_MS = 500;

export const ownHistory = Extension.create({
  name: 'ownHistory',
  addProseMirrorPlugins: () => [history({ newGroupDelay: IDLE_MS })],
});

/** The history of an editor whose words nobody shares. */
export class OwnHistory {
  readonly #labels = new HistoryLabels();

  boundary(view: EditorView, label?: TextStep): void {
    view.dispatch(closeHistory(view.state.tr));
    this.#labels.boundary(label);
  }

  follow(state: EditorState, transaction: Transaction): void {
    this.#labels.follow({ undo: undoDepth(state), redo: redoDepth(state) }, Boolean(transaction.getMeta('history$')));
  }

  run(view: EditorView, direction: HistoryDirection): boolean {
    return (direction === 'undo' ? undo : redo)(view.state, view.dispatch);
  }

  can(state: EditorState, direction: HistoryDirection): boolean {
    return (direction === 'undo' ? undoDepth(state) : redoDepth(state)) > 0;
  }

  name(direction: HistoryDirection): string {
    return textEditStepName(this.#labels.name(direction));
  }
}
