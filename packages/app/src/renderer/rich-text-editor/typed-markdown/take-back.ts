/**
 * What typing made of Markdown is taken back with one Backspace: the author may have meant the characters. It works
 * until something else happens.
 */
import { Extension } from '@tiptap/core';
import { type EditorState, Plugin, PluginKey, type Transaction } from '@tiptap/pm/state';

interface Conversion {
  /** Leads back to what was typed. */
  readonly undo: Transaction['steps'];
  readonly caret: number;
}

const key = new PluginKey<Conversion | null>('typedConversion');

/** Marks a change as made of what was typed, so that it can be taken back. */
export function asConversion(transaction: Transaction): Transaction {
  return transaction.setMeta(key, true);
}

export const takenBackConversions = Extension.create({
  name: 'takenBackConversions',
  priority: 200,
  addProseMirrorPlugins: () => [
    new Plugin<Conversion | null>({
      key,
      state: {
        init: () => null,
        apply(transaction, conversion, before, after) {
          if (transaction.getMeta(key)) {
            const undo = transaction.steps.map((step, index) => step.invert(transaction.docs[index]!)).reverse();
            return { undo, caret: after.selection.from };
          }
          const stays = !transaction.docChanged && after.selection.eq(before.selection);
          return stays ? conversion : null;
        },
      },
    }),
  ],
  addKeyboardShortcuts() {
    return {
      Backspace: () => {
        const { state, view } = this.editor;
        const transaction = takenBack(state);
        if (transaction) view.dispatch(transaction);
        return transaction !== undefined;
      },
    };
  },
});

function takenBack(state: EditorState): Transaction | undefined {
  const conversion = key.getState(state);
  if (!conversion || !state.selection.empty || state.selection.from !== conversion.caret) return undefined;
  const transaction = state.tr;
  for (const step of conversion.undo) if (transaction.maybeStep(step).failed) return undefined;
  return transaction.setStoredMarks(null);
}
