/** The colours of the selected words: those they are drawn in, those they were given, and one that is tried out. */
import { Extension } from '@tiptap/core';
import type { Mark, Node } from '@tiptap/pm/model';
import { type EditorState, Plugin, PluginKey, type Transaction } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';
import { isColorText } from '@velmora/core/base/colors/colors';
import { wordColorCss } from '@velmora/core/markup/text/inline-runs';
import {
  isMarkdownColorMark,
  isMarkdownLinkMark,
  markNesting,
  sortedByNesting,
} from '@velmora/core/words/rich-text/marks';
import type { TextMark } from '@velmora/core/words/rich-text/record';
import type { WordLook } from '../editor-options.ts';
import { countingPieces, selectedPieces, typingMarks } from './mark-activity.ts';
import { recordMarks } from './weight-changes.ts';

export interface WordColors {
  /** The distinct colours that the words are drawn in; null for those of the text itself. */
  readonly drawn: readonly (string | null)[];
  /** The distinct colours that the words were given; null for those without one. */
  readonly own: readonly (string | null)[];
  /**
   * True only when every counting piece has a link, and false on a path, where link marks are left
   * out beforehand.
   */
  readonly linked: boolean;
}

/** Nothing where words have no colours of their own, as in code. */
export function wordColors(state: EditorState, look: WordLook | undefined): WordColors | null {
  const { color } = state.schema.marks;
  const { $from, empty } = state.selection;
  const takesColor = (block: Node) => block.type.allowsMarkType(color!);
  const piece = (marks: readonly Mark[], block: Node, isBlank: boolean) => {
    // On a path links are dropped before anything is read, so they neither lend their colour nor
    // make the words count as linked.
    const own = recordMarks(marks).filter((mark) => !look?.isOnPath || !isMarkdownLinkMark(mark));
    // Words in a code block carry no code mark of their own. One is added here so that drawnColor
    // finds the colour that the look gives to code.
    return { marks: block.type.spec.code ? [...own, 'code' as const] : own, takesColor: takesColor(block), isBlank };
  };
  const pieces = empty
    ? [piece(typingMarks(state), $from.parent, false)]
    : selectedPieces(state).map(({ node, block, isBlank }) => piece(node.marks, block, isBlank));
  const counted = countingPieces(pieces);
  // A selection can hold no pieces at all, as across empty paragraphs; then the block at its start
  // decides. Otherwise one counting piece that takes a colour is enough.
  if (counted.length === 0 ? !takesColor($from.parent) : !counted.some((each) => each.takesColor)) return null;
  if (counted.length === 0) return { drawn: [null], own: [null], linked: false };
  return {
    drawn: [...new Set(counted.map(({ marks }) => drawnColor(marks, look)))],
    own: [...new Set(counted.map(({ marks }) => marks.find(isMarkdownColorMark)?.color ?? null))],
    linked: counted.every(({ marks }) => marks.some(isMarkdownLinkMark)),
  };
}

/** The colour of the innermost mark that has one. */
function drawnColor(marks: readonly TextMark[], look: WordLook | undefined): string | null {
  const styles: Readonly<Record<string, { readonly color?: string | undefined } | undefined>> = look?.marks ?? {};
  // Starts from the look's own colour, and each mark in nesting order may replace it, so the last
  // one that has a colour wins. A mark without one passes on what came before. A link that the
  // look doesn't colour gives the word 'link' instead of a colour value.
  return sortedByNesting(marks).reduce<string | null>((color, mark) => {
    if (isMarkdownColorMark(mark)) return mark.color;
    const kind = markNesting(mark);
    return styles[kind]?.color ?? (kind === 'link' ? 'link' : color);
  }, look?.color ?? null);
}

/**
 * Null takes the colour away. A text that isn't a colour gives no transaction, so nothing changes,
 * and a running preview stays as well.
 */
export function withWordColor(state: EditorState, color: string | null): Transaction | undefined {
  const type = state.schema.marks.color!;
  if (color !== null && !isColorText(color)) return undefined;
  // The preview ends in the same transaction that sets the colour; otherwise its decoration would
  // go on covering the words with the colour tried out last.
  const transaction = state.tr.setMeta(previewKey, NO_PREVIEW);
  if (state.selection.empty) {
    return color === null ? transaction.removeStoredMark(type) : transaction.addStoredMark(type.create({ color }));
  }
  for (const { $from, $to } of state.selection.ranges) {
    // Old colours go first over the whole range, so with null the removal is all that happens.
    // Marks don't shift positions, so the next range still fits.
    transaction.removeMark($from.pos, $to.pos, type);
    if (color !== null) transaction.addMark($from.pos, $to.pos, type.create({ color }));
  }
  return transaction;
}

// A colour that is tried out

const NO_PREVIEW = { color: null };
/**
 * Does two jobs: it is the key of the plugin's state and the name of the meta entry by which
 * withColorPreview and withWordColor talk to the plugin.
 */
const previewKey = new PluginKey<DecorationSet>('colorPreview');

/** Shows the selected words in the colour without changing them. */
export function withColorPreview(state: EditorState, color: string | null): Transaction {
  // Has no steps, only the meta entry that the plugin's apply reads. Null ends the preview.
  return state.tr.setMeta(previewKey, { color }).setMeta('addToHistory', false);
}

/**
 * The look comes as a function and is asked whenever a preview is set, so a look that changes
 * after the editor was made still counts.
 */
export const colorPreview = (look: () => WordLook | undefined) =>
  Extension.create({
    name: 'colorPreview',
    addProseMirrorPlugins: () => [
      new Plugin({
        key: previewKey,
        state: {
          init: () => DecorationSet.empty,
          apply(transaction, shown, _, { doc, selection }) {
            const preview = transaction.getMeta(previewKey) as { readonly color: string | null } | undefined;
            // Transactions that don't mention the preview keep it and move it along with the text.
            // It stays on the words it was set for, even if the selection goes elsewhere.
            if (!preview) return shown.map(transaction.mapping, doc);
            const { color } = preview;
            // A text that isn't a colour clears the preview just as null does, so no unchecked
            // text reaches the style below.
            if (color === null || !isColorText(color)) return DecorationSet.empty;
            const style = `color:${wordColorCss(color, look()?.unknownRoles)}`;
            // One decoration for each range, since a selection may consist of several, as with
            // table cells.
            const ranges = selection.ranges.map(({ $from, $to }) => Decoration.inline($from.pos, $to.pos, { style }));
            return DecorationSet.create(doc, ranges);
          },
        },
        props: { decorations: (state) => previewKey.getState(state) },
      }),
    ],
  });
