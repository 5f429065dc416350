/** Return behind three dashes makes a rule of them, and behind the opening of a code fence the code begins. */
import { Extension } from '@tiptap/core';
import { type EditorState, TextSelection, type Transaction } from '@tiptap/pm/state';
import type { UndoBoundary } from '../history/undo-boundary.ts';
import { asConversion } from './take-back.ts';

const RULE = /^-{3,}$/;
const FENCE = /^(?:`{3,}|~{3,})([^`]*)$/;

export const typedBlocks = (boundary: UndoBoundary) =>
  Extension.create({
    name: 'typedBlocks',
    priority: 160,
    addKeyboardShortcuts() {
      return {
        Enter: () => {
          const { view } = this.editor;
          const words = wordsOfParagraph(view.state);
          if (words === undefined || !(RULE.test(words) || FENCE.test(words))) return false;
          const { $from } = view.state.selection;
          const place = $from.before();
          if (RULE.test(words)) {
            // First what the key does, so that undoing the rule leaves the dashes and the next line.
            view.dispatch(view.state.tr.split($from.pos).scrollIntoView());
          }
          boundary();
          view.dispatch(asConversion(RULE.test(words) ? ruleAt(view.state, place) : codeAt(view.state, place, words)));
          boundary();
          return true;
        },
      };
    },
  });

/** The words of a paragraph that the caret stands behind, outside of lists. */
function wordsOfParagraph({ selection }: EditorState): string | undefined {
  const { $from, empty } = selection;
  const { parent } = $from;
  const isPlain = parent.type.name === 'paragraph' && parent.attrs.list === null && parent.childCount === 1;
  const isAtEnd = empty && $from.parentOffset === parent.content.size;
  return isPlain && isAtEnd && parent.firstChild!.isText ? parent.textContent : undefined;
}

function ruleAt({ tr, doc, schema }: EditorState, place: number): Transaction {
  return tr.replaceWith(place, place + doc.nodeAt(place)!.nodeSize, schema.nodes.horizontalRule!.create());
}

function codeAt({ tr, doc, schema }: EditorState, place: number, words: string): Transaction {
  const language = FENCE.exec(words)![1]!.trim() || null;
  tr.replaceWith(place, place + doc.nodeAt(place)!.nodeSize, schema.nodes.codeBlock!.create({ language }));
  return tr.setSelection(TextSelection.create(tr.doc, place + 1)).scrollIntoView();
}
