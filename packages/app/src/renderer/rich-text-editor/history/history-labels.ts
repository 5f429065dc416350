/** What the steps of an editor's own history do. The framework's history knows only how many steps there are. */
import type { HistoryDirection, TextStep } from '../../../shared/history-step-names.ts';

type Label = TextStep | undefined;

export class HistoryLabels {
  readonly #undo: Label[] = [];
  readonly #redo: Label[] = [];
  #next: Label;

  boundary(label: Label): void {
    this.#next = label;
  }

  name(direction: HistoryDirection): Label {
    return (direction === 'undo' ? this.#undo : this.#redo).at(-1);
  }

  /** After each transaction. `depth` is how many steps can be undone and redone now. */
  follow(depth: Readonly<Record<HistoryDirection, number>>, isHistory: boolean): void {
    const [undo, redo] = [this.#undo, this.#redo];
    if (isHistory) {
      if (depth.redo > redo.length) redo.push(undo.pop());
      else if (depth.undo > undo.length) undo.push(redo.pop());
      return;
    }
    redo.length = Math.min(redo.length, depth.redo);
    // The framework forgets its oldest steps.
    if (undo.length > depth.undo) undo.splice(0, undo.length - depth.undo + 1);
    if (depth.undo > undo.length) undo.push(this.#next);
  }
}
