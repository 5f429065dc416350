/** Pasted and dropped words on their way into a text. */
import { Extension } from '@tiptap/core';
import { Fragment, Slice } from '@tiptap/pm/model';
import { type EditorState, Plugin, Selection, TextSelection, type Transaction } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import { parseWebVideoUrl } from '@velmora/core/objects/records/web-video-links';
import { isFromShared } from '../binding/shared-binding.ts';
import { refusesDrop } from '../drop-cursor.ts';
import { rebasedLevels } from '../lists/list-levels.ts';
import { WordsSerializer, sliceText, withShownNumbers } from './copied-lists.ts';
import { withPastedNumbers } from './pasted-list-repair.ts';
import { cleanPastedHtml } from './pasted-page.ts';
import { parseClipboardText, WITHIN_PARAGRAPH, wellFormed } from './plain-text.ts';
import { writtenBeside } from './written-beside.ts';

/** @param leavesVideoLinks whether the canvas makes a video of a link that is dropped on it */
export const pasteAndDrop = (leavesVideoLinks: () => boolean) =>
  Extension.create({
    name: 'pasteAndDrop',
    addProseMirrorPlugins() {
      const { handlers, words } = writtenBeside();
      return [
        new Plugin({
          // One transaction that isFromShared matches is enough to leave the numbers of the whole
          // batch alone.
          appendTransaction: (transactions, before, state) =>
            transactions.some(isFromShared) ? null : withPastedNumbers(transactions, before, state),
          props: {
            transformCopied: (slice, { state }) => withShownNumbers(slice, state.selection),
            clipboardSerializer: new WordsSerializer(this.editor.schema),
            clipboardTextSerializer: sliceText,
            // Stored marks win over those around the caret. An empty set of them counts, too, so a
            // mark that was just switched off stays off; only null falls back to the marks of the
            // place.
            clipboardTextParser: (text, $context, _, view) =>
              parseClipboardText(text, $context, view.state.storedMarks ?? $context.marks())!,
            transformPastedText: (text, _, { state: { selection } }) =>
              selection.$from.parent.type.spec.code ? codeLines(text, selection) : text,
            transformPastedHTML: (html) => cleanPastedHtml(wellFormed(html), words()),
            // An empty slice counts as handled, so nothing is replaced. Where pasteSlice answers
            // false, ProseMirror goes on with its own paste.
            handlePaste: (view, _, slice) => slice.size === 0 || pasteSlice(view, slice),
            handleDrop: (view, event) => {
              const found = view.posAtCoords({ left: event.clientX, top: event.clientY });
              return found !== null && refusesDrop(view, found.pos);
            },
            // The canvas listens for drags, too.
            handleDOMEvents: {
              paste: handlers.paste,
              dragstart: (_, event) => event.stopPropagation(),
              // view.dragging is set only while something from this editor is dragged, so drags
              // from elsewhere still reach the canvas. Because of void the handler answers
              // nothing, and ProseMirror handles the event as well.
              dragover: (view, event) => void (view.dragging && event.stopPropagation()),
              drop: (view, event) => {
                handlers.drop(view, event);
                if (view.dragging) event.stopPropagation();
                // True keeps ProseMirror from putting the link into the text. The event was not
                // stopped in this case, so it goes on to the canvas.
                return !view.dragging && leavesVideoLinks() && bringsVideo(event);
              },
            },
          },
        }),
      ];
    },
  });

const endsBlock = ({ $to }: Selection): boolean => $to.parentOffset === $to.parent.content.size;

/**
 * At the end of the block one final break is dropped: “a\nb\n” becomes “a\nb”, and “a\n\n” still
 * keeps one. Further in it stays, as it parts the pasted lines from the code behind them.
 */
function codeLines(text: string, selection: Selection): string {
  const lines = text.replaceAll(WITHIN_PARAGRAPH, '\n');
  return endsBlock(selection) ? lines.replace(/\r?\n$/, '') : lines;
}

/** Whole lines end with a break, which would be one more line behind the last one. */
function withoutEmptyEnd(slice: Slice): Slice {
  const { content, openStart, openEnd } = slice;
  let count = content.childCount;
  // The first block stays even if it is empty, so the slice never loses all its blocks.
  while (count > 1 && content.child(count - 1).isTextblock && content.child(count - 1).childCount === 0) count -= 1;
  if (count === content.childCount) return slice;
  const blocks = Fragment.from(content.content.slice(0, count));
  // The new last block may be nested less deeply than the old one, so the old openEnd could be too
  // large for it. An open end is opened as far as the block allows, and a closed one stays closed.
  return new Slice(blocks, openStart, openEnd > 0 ? Slice.maxOpen(blocks).openEnd : 0);
}

const bringsVideo = ({ dataTransfer }: DragEvent): boolean =>
  parseWebVideoUrl(dataTransfer?.getData('text/uri-list')) !== undefined;

/** Puts the slice in the place of the selection, with the caret behind its last word. */
export function pasteSlice(view: EditorView, copied: Slice): boolean {
  const { state } = view;
  // Only at the end of a block is the empty last line too much. At the start of a line with words
  // it has to stay, since placeInFront tells by it that whole lines were copied.
  const pasted = endsBlock(state.selection) ? withoutEmptyEnd(copied) : copied;
  const words = standsAmongWords(state.selection) ? wordsOfOneBlock(pasted) : undefined;
  const transaction = words ? state.tr.replaceSelection(new Slice(words, 0, 0)) : withBlocks(state, pasted);
  // Nothing has been dispatched yet, so the caller can still leave the slice to ProseMirror.
  if (!transaction) return false;
  const end = endOfChange(transaction);
  if (end !== undefined) {
    const $end = transaction.doc.resolve(end);
    // An end between blocks or at the start of a line has the pasted words before it. The search
    // for the caret then goes backwards from there, and if it finds no text, the selection stays
    // as the transaction mapped it.
    const isBehind = !$end.parent.isTextblock || $end.parentOffset === 0;
    const $caret = isBehind ? transaction.doc.resolve($end.parent.isTextblock ? $end.before() : end) : $end;
    const selection = isBehind ? Selection.findFrom($caret, -1, true) : new TextSelection($end);
    if (selection) transaction.setSelection(selection);
  }
  // withPastedNumbers looks for this uiEvent. Without it the lists around the paste would not be
  // mended.
  view.dispatch(transaction.scrollIntoView().setMeta('paste', true).setMeta('uiEvent', 'paste'));
  return true;
}

/** Whether words of its blocks stay. */
const standsAmongWords = ({ $from, $to }: Selection): boolean =>
  $from.parentOffset > 0 || $to.parentOffset < $to.parent.content.size;

/** A word of a heading, a quote or code joins the others without making that of them. */
function wordsOfOneBlock({ content, openStart, openEnd }: Slice): Fragment | undefined {
  let block = content.childCount === 1 ? content.firstChild : null;
  // Goes down only as far as both ends are open. A line in a quote, open by 2 on both sides, takes
  // two rounds: the quote, then its paragraph, whose words are returned. Several blocks or a
  // closed end give undefined, and the blocks go in as such.
  for (let depth = Math.min(openStart, openEnd); block && depth > 0; depth--) {
    if (block.isTextblock) return block.content;
    block = block.childCount === 1 ? block.firstChild : null;
  }
  return undefined;
}

function withBlocks(state: EditorState, pasted: Slice): Transaction | undefined {
  const { $from } = state.selection;
  const slice = rebasedLevels($from.depth > 1 ? withoutQuote(pasted) : pasted, $from.parent);
  const place = placeInFront(state.selection, slice);
  // The last child holds just the empty start of the next line, so it is left out.
  if (place !== undefined) return state.tr.insert(place, slice.content.content.slice(0, -1));
  const last = lastNode(slice);
  if (!last?.isTextblock) return undefined;
  const only =
    slice.openStart + slice.openEnd === 0 && slice.content.childCount === 1 ? slice.content.firstChild : null;
  const transaction = only ? state.tr.replaceSelectionWith(only) : state.tr.replaceSelection(slice);
  const first = slice.content.firstChild!;
  // Words that join an empty paragraph bring along what they were.
  const takesPlace =
    slice.openStart === 1 && $from.parent.childCount === 0 && !$from.parent.attrs.list && first.isTextblock;
  // The place comes from the state before the change, but still holds because it lies in front of
  // all that was replaced.
  if (takesPlace && $from.parent.type === first.type) transaction.setNodeMarkup($from.before(), null, first.attrs);
  return transaction;
}

/**
 * Lines that were selected up to the start of the next one go in front of the line at whose start they are pasted, and both
 * stay what they are. Items of a list join it. Nothing for all other words.
 */
function placeInFront({ $from, empty }: Selection, slice: Slice): number | undefined {
  const { content, openEnd } = slice;
  const isUpToNext = content.childCount > 1 && openEnd > 0 && lastNode(slice)?.childCount === 0;
  const areItems = $from.parent.attrs.list && content.content.every(({ attrs }) => attrs.list);
  // An empty line is no target here: the pasted lines fill it instead of pushing it down.
  if (!empty || !isUpToNext || areItems || $from.parentOffset > 0 || $from.parent.childCount === 0) return undefined;
  let depth = $from.depth;
  // Climbs out of a container only from its first child, and no further than the slice is open.
  // With the caret at depth 3, an openEnd of 2 allows depth 2, in front of the container, while an
  // openEnd of 1 stays at the line.
  while (depth > 1 && depth > $from.depth + 1 - openEnd && $from.index(depth - 1) === 0) depth--;
  return $from.before(depth);
}

/** Lines out of one quote are lines in another. */
function withoutQuote(slice: Slice): Slice {
  const { content, openStart, openEnd } = slice;
  // Both ends must be open through the quote into its lines. A quote that was copied as a whole
  // stays one.
  const isQuote = content.childCount === 1 && !content.firstChild!.isTextblock && Math.min(openStart, openEnd) > 1;
  return isQuote ? withoutQuote(new Slice(content.firstChild!.content, openStart - 1, openEnd - 1)) : slice;
}

function lastNode({ content, openEnd }: Slice) {
  let node = content.lastChild;
  for (let depth = 1; depth < openEnd && node?.lastChild; depth++) node = node.lastChild;
  return node;
}

function endOfChange({ mapping }: Transaction): number | undefined {
  let end: number | undefined;
  for (const map of mapping.maps) {
    // Each map counts in the document after its own step, so an earlier end has to move along. If
    // the first step ends at 8 and the next puts 3 characters in at 2, 8 becomes 11, which is
    // larger than the new end 5 and stays.
    if (end !== undefined) end = map.map(end, -1);
    map.forEach((_from, _to, _newFrom, to) => void (end = Math.max(end ?? 0, to)));
  }
  return end;
}
