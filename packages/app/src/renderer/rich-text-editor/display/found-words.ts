/** What a search found stands out until the author goes on. */
import { Extension } from '@tiptap/core';
import { type EditorState, Plugin, PluginKey, type Transaction } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';

interface FoundWords {
  readonly from: number;
  readonly to: number;
}

const key = new PluginKey<DecorationSet>('searchSelection');

/**
 * Only makes the transaction, which the caller has to dispatch; null takes the highlight away. The
 * positions count in the document as it is after the transaction. Undo passes over it.
 */
export function withFoundWords({ tr }: EditorState, found: FoundWords | null): Transaction {
  return tr.setMeta(key, { found }).setMeta('addToHistory', false);
}

export function hasFoundWords(state: EditorState): boolean {
  return (key.getState(state)?.find().length ?? 0) > 0;
}

export const foundWords = Extension.create({
  name: 'searchSelection',
  addProseMirrorPlugins: () => [
    new Plugin<DecorationSet>({
      key,
      state: {
        init: () => DecorationSet.empty,
        apply(transaction, shown, _, { doc }) {
          const change = transaction.getMeta(key) as { readonly found: FoundWords | null } | undefined;
          // Edits move the highlight along, while a selection that is set removes it. The plugin's
          // own message is looked at first, so one transaction can select words and show them as
          // found.
          if (!change) return transaction.selectionSet ? DecorationSet.empty : shown.map(transaction.mapping, doc);
          const { found } = change;
          return found
            ? DecorationSet.create(doc, [Decoration.inline(found.from, found.to, { class: 'vq-found-words' })])
            : DecorationSet.empty;
        },
      },
      props: { decorations: (state) => key.getState(state) },
    }),
  ],
});
