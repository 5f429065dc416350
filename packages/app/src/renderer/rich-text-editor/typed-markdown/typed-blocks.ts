/**
 * Return behind three dashes makes a rule of them, and behind the opening of a code fence the code begins. A blank behind
 * ">" or "##" at the start of a paragraph makes a quote or a heading.
 */
import { Extension } from '@tiptap/core';
import { type EditorState, TextSelection, type Transaction } from '@tiptap/pm/state';
import { findWrapping } from '@tiptap/pm/transform';
import { MAX_MARKDOWN_NESTING } from '@velmora/core/words/markdown/limits';
import type { UndoBoundary } from '../history/undo-boundary.ts';
import { asConversion } from './take-back.ts';

const RULE = /^-{3,}$/;
const MARKER = /^(?:>|(#{1,6}))\s$/;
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

/** The change that the marker before the caret makes, in a state that has the blank behind it. */
export function typedBlockMarker(state: EditorState): Transaction | undefined {
  const { $from, empty } = state.selection;
  const { parent, parentOffset } = $from;
  const words = parent.firstChild;
  const isPlain = empty && parent.type.name === 'paragraph' && parent.attrs.list === null && words?.marks.length === 0;
  const [marker, hashes] = (isPlain && MARKER.exec(words.text?.slice(0, parentOffset) ?? '')) || [];
  if (marker?.length !== parentOffset) return undefined;
  const { heading, blockquote } = state.schema.nodes;
  const transaction = state.tr.delete($from.start(), $from.pos);
  if (hashes) {
    return transaction.setNodeMarkup($from.before(), heading, { ...parent.attrs, level: hashes.length });
  }
  const range = transaction.doc.resolve($from.start()).blockRange();
  const around = $from.depth < MAX_MARKDOWN_NESTING && range ? findWrapping(range, blockquote!) : null;
  return around ? transaction.wrap(range!, around) : undefined;
}
