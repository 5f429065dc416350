/**
 * Markdown that is typed becomes what it says: `**word**` is bold as soon as nothing can change it any more, and at the
 * latest when the caret leaves the block. Only what was typed counts. A backslash keeps a delimiter as it is.
 */
import { Extension } from '@tiptap/core';
import { type EditorState, Plugin, PluginKey, type Transaction } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import { differenceOf } from '../binding/document-changes.ts';
import { isFromShared } from '../binding/shared-binding.ts';
import type { UndoBoundary } from '../history/undo-boundary.ts';
import { typedListMarker } from '../lists/typed-list-marker.ts';
import { withStretchesMarked } from './conversions.ts';
import { closedStretches, DELIMITER, delimitedStretches, segmentWords } from './segment-words.ts';
import { asConversion } from './take-back.ts';
import { insideCodeSpan, isEscapedAt, typedLink } from './typed-links.ts';

/** The places of the delimiters that were typed. */
type TypedPlaces = ReadonlySet<number>;

interface TypedChange {
  readonly added?: readonly number[];
  /** What was typed in the block is decided. */
  readonly decided?: { readonly from: number; readonly to: number };
}

const key = new PluginKey<TypedPlaces>('typedMarks');
const NONE: TypedPlaces = new Set();

export const typedMarks = (boundary: UndoBoundary) =>
  Extension.create({
    name: 'typedMarks',
    addProseMirrorPlugins: () => {
      let composedFrom: EditorState | undefined;
      return [
        new Plugin<TypedPlaces>({
          key,
          state: { init: () => NONE, apply: placesAfter },
          appendTransaction: (transactions, _, state) =>
            transactions.some((each) => isFromShared(each) || each.getMeta('history$')) ? null : decidedOutside(state),
          props: {
            handleTextInput: (view, from, _, text, insert) => {
              if (view.composing || !/[*_~=`)\s]$/.test(text)) return false;
              view.dispatch(withTyped(insert().scrollIntoView(), from, text));
              convert(view, boundary);
              return true;
            },
            handleDOMEvents: {
              compositionstart: (view) => void (composedFrom = view.state),
              compositionend: (view) => {
                const before = composedFrom;
                // The framework reads the page once more after this event.
                setTimeout(() => {
                  if (before && before === composedFrom && !view.isDestroyed && !view.composing)
                    composed(view, before, boundary);
                });
              },
            },
          },
        }),
      ];
    },
  });

/** Decides what still waits, before the editor goes away. */
export function decideTypedMarks(view: EditorView): void {
  const transaction = decidedOutside(view.state, { isEnd: true });
  if (transaction) view.dispatch(transaction);
}

function placesAfter(transaction: Transaction, places: TypedPlaces): TypedPlaces {
  const { added = [], decided } = (transaction.getMeta(key) ?? {}) as TypedChange;
  if (places.size + added.length === 0) return NONE;
  const kept = [...places].filter((place) => !decided || place < decided.from || place >= decided.to);
  if (!transaction.docChanged) return new Set([...kept, ...added]);
  const mapped = kept.flatMap((place) => {
    const { pos, deletedAfter } = transaction.mapping.mapResult(place, 1);
    return deletedAfter ? [] : [pos];
  });
  return new Set([...mapped, ...added]);
}

function withTyped(transaction: Transaction, from: number, text: string): Transaction {
  // Words typed over a selected cell stand in a paragraph of it.
  const isAmongWords = transaction.doc.resolve(from).parent.isTextblock;
  const start = isAmongWords ? from : transaction.selection.from - text.length;
  const added = Array.from(text, (character, index) => (DELIMITER.test(character) ? start + index : -1)).filter(
    (at) => at >= 0,
  );
  return transaction.setMeta(key, { added } satisfies TypedChange);
}

function composed(view: EditorView, before: EditorState, boundary: UndoBoundary): void {
  const change = differenceOf(before.doc, view.state.doc);
  if (!change) return;
  const typed = view.state.doc.textBetween(change.newStart, change.newEnd, '\n', 'x');
  if (!/[*_~=`)\s]/.test(typed)) return;
  view.dispatch(withTyped(view.state.tr, change.newStart, typed));
  convert(view, boundary);
}

/** Makes what was typed before the caret into what it says. It is a step of its own: undo brings the characters back. */
function convert(view: EditorView, boundary: UndoBoundary): void {
  const { state } = view;
  const atCaret = conversionAtCaret(state);
  const transaction = atCaret ? asConversion(atCaret) : conversionBeforeBlank(state);
  if (!transaction) return;
  boundary();
  view.dispatch(transaction.scrollIntoView());
  boundary();
}

function conversionAtCaret(state: EditorState): Transaction | undefined {
  const { $from, empty } = state.selection;
  const { parent: block, parentOffset: caret } = $from;
  if (!empty || !block.isTextblock || block.type.spec.code || caret === 0) return undefined;
  const start = $from.start();
  const typed = key.getState(state) ?? NONE;
  const last = block.textBetween(caret - 1, caret, null, ' ');
  if (last.trim() === '') return typedListMarker(state, (place) => typed.has(place));
  if (last === ')') return typedLink(state);
  if (!typed.has(start + caret - 1)) return undefined;

  const text = block.textBetween(0, caret, null, 'x');
  if (isEscapedAt(text, caret - 1) && !insideCodeSpan(text, caret - 1)) {
    // The delimiter stays a character, so it is none of those that were typed.
    const decided = { from: start + caret - 1, to: start + caret };
    return state.tr.delete(start + caret - 2, start + caret - 1).setMeta(key, { decided } satisfies TypedChange);
  }
  const words = segmentWords(block, (offset) => typed.has(start + offset));
  const stretches = closedStretches(words, caret);
  return stretches.length > 0 ? withStretchesMarked(state, start, stretches) : undefined;
}

/** What waited for the end of its word: `_a_` could have become `_a_b_`. */
function conversionBeforeBlank(state: EditorState): Transaction | undefined {
  const typed = key.getState(state) ?? NONE;
  const { $from, empty } = state.selection;
  const { parent: block, parentOffset: caret } = $from;
  if (typed.size === 0 || !empty || !block.isTextblock || block.type.spec.code) return undefined;
  const isTyped = (offset: number) => typed.has($from.start() + offset);
  const [word, blank] = /(\S*)(\s)$/.exec(block.textBetween(0, caret, null, 'x'))?.slice(1) ?? [];
  if (!word || !blank) return undefined;
  let end = caret - blank.length;
  while (end > caret - blank.length - word.length && !isTyped(end - 1)) end--;
  const stretches = isTyped(end - 1) ? closedStretches(segmentWords(block, isTyped), end) : [];
  return stretches.length > 0 ? withStretchesMarked(state, $from.start(), stretches) : undefined;
}

/** Whatever was typed in blocks that the caret has left. */
function decidedOutside(state: EditorState, { isEnd = false } = {}): Transaction | undefined {
  const typed = key.getState(state) ?? NONE;
  if (typed.size === 0) return undefined;
  const { $from, $to } = state.selection;
  const isAtCaret = (place: number) => !isEnd && place >= $from.start() && place < $to.end();
  const place = [...typed].find((each) => !isAtCaret(each));
  if (place === undefined) return undefined;
  const $place = state.doc.resolve(place);
  const { parent: block } = $place;
  if (!block.isTextblock) return undefined;
  const start = $place.start();
  const words = block.type.spec.code ? '' : segmentWords(block, (offset) => typed.has(start + offset));
  const decided = { from: start, to: $place.end() + 1 };
  return withStretchesMarked(state, start, delimitedStretches(words)).setMeta(key, { decided } satisfies TypedChange);
}
