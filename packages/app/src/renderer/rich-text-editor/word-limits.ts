/** A text that is too long for its file isn't typed or pasted: the whole presentation couldn't be opened again. */
import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { MAX_MARKDOWN_BLOCK_LENGTH } from '@velmora/core/presentation/file/markers';
import { editorDocumentToMarkdown } from '@velmora/core/words/rich-text/editor-document';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import { isFromShared } from './binding/shared-binding.ts';
import type { TextEditorOptions } from './editor-options.ts';

/** Marks, escapes and markers make Markdown longer than its words, but hardly longer than this many times. */
const LONGEST_SPELLING = 8;

export const wordLimits = (
  { schema, writtenLength = 0 }: Pick<TextEditorOptions, 'schema' | 'writtenLength'>,
  refuse: (message: AuthorMessage) => void,
) => {
  /** Words up to this size fit, as far as is known. */
  let fits = MAX_MARKDOWN_BLOCK_LENGTH / LONGEST_SPELLING;
  let isBegun = false;
  return Extension.create({
    name: 'wordLimits',
    addProseMirrorPlugins: () => [
      new Plugin({
        filterTransaction: (transaction, { doc: before }) => {
          const { doc } = transaction;
          const { size } = doc.content;
          if (!transaction.docChanged || isFromShared(transaction) || size <= fits || size <= before.content.size)
            return true;
          if (!isBegun && before.textContent.length <= writtenLength) fits = sizeWithRoom(before, writtenLength);
          isBegun = true;
          if (size <= fits) return true;
          const { length } = editorDocumentToMarkdown(doc.toJSON() as EditorNode, schema);
          if (length > MAX_MARKDOWN_BLOCK_LENGTH) {
            refuse({ code: 'edit.text-too-long', values: { limit: MAX_MARKDOWN_BLOCK_LENGTH } });
            return false;
          }
          fits = sizeWithRoom(doc, length);
          return true;
        },
      }),
    ],
  });
};

/** How large these words can become, when their Markdown is as long as this. */
function sizeWithRoom({ content }: Node, length: number): number {
  return content.size + (MAX_MARKDOWN_BLOCK_LENGTH - length) / LONGEST_SPELLING;
}
