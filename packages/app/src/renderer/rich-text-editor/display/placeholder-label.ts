/** What a text asks for while it has no words. It is drawn by the first block, so a press on it is one on the text. */
import { Extension } from '@tiptap/core';
import { Plugin } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';

export const placeholderLabel = (label: () => string | undefined) =>
  Extension.create({
    name: 'placeholderLabel',
    addProseMirrorPlugins: () => [
      new Plugin({
        props: {
          decorations({ doc }) {
            const words = label();
            const block = doc.firstChild;
            const isEmpty =
              doc.childCount === 1 && block?.type.name === 'paragraph' && block.childCount === 0 && !block.attrs.list;
            if (!words || !isEmpty) return DecorationSet.empty;
            return DecorationSet.create(doc, [Decoration.node(0, block.nodeSize, { 'data-vq-placeholder': words })]);
          },
        },
      }),
    ],
  });
