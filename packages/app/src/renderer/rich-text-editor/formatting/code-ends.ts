/**
 * Whoever puts the caret behind code that ends its line goes on with words: there is nothing behind it that he could click
 * instead. While he types code, it stays code.
 */
import { Extension } from '@tiptap/core';
import type { Mark } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';

export const withoutCode = (marks: readonly Mark[]): readonly Mark[] =>
  marks.filter(({ type }) => type.name !== 'code');

export const codeEnds = Extension.create({
  name: 'codeEnds',
  addProseMirrorPlugins: () => [
    new Plugin({
      appendTransaction(transactions, before, { selection, storedMarks, tr }) {
        const hasMoved = !transactions.some(({ docChanged }) => docChanged) && !selection.eq(before.selection);
        const { $from, empty } = selection;
        if (!hasMoved || storedMarks || !empty || $from.parentOffset < $from.parent.content.size) return null;
        const marks = $from.marks();
        const words = withoutCode(marks);
        return words.length < marks.length ? tr.setStoredMarks(words) : null;
      },
    }),
  ],
});
