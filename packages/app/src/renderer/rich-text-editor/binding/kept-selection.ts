/**
 * The author's caret while others change the words around it: it stays behind his last letter, and what somebody else types
 * at the same place comes behind it. Marks that were set for the next letter stay set. Only his own undo takes it along.
 */
import type { Node, ResolvedPos } from '@tiptap/pm/model';
import { type EditorState, type Selection, TextSelection, type Transaction } from '@tiptap/pm/state';
import type { Mapping } from '@tiptap/pm/transform';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { textOf } from '../focus.ts';
import { changedRanges, hull } from './document-changes.ts';

/**
 * @param rewrites the change may have corrected the word that was just typed: the caret then goes behind it
 * @param isBehindOwn whether the letter before a place is the author's
 */
export function keepSelection(
  transaction: Transaction,
  { selection }: EditorState,
  rewrites = false,
  isBehindOwn: (place: number) => boolean = () => true,
): void {
  if (!(selection instanceof TextSelection)) return;
  const { mapping, doc } = transaction;
  const { from, to, empty, anchor, head } = selection;
  const start = mapping.map(from, 1);
  const end = mapping.map(to, -1);
  const isKept = !empty && start < end;
  const caret =
    (empty && rewrites && endOfRewrittenWord(selection.$head, mapping)) || caretAmong(transaction, from, isBehindOwn);
  const places: readonly [number, number] = isKept ? [start, end] : [caret, caret];
  const [first, last] = placesInMovedLine(selection, doc.resolve(places[0])) ?? places;
  const [$first, $last] = [doc.resolve(first), doc.resolve(last)];
  if (!$first.parent.inlineContent || !$last.parent.inlineContent) return;
  const kept = head < anchor ? new TextSelection($last, $first) : new TextSelection($first, $last);
  if (!kept.eq(transaction.selection)) transaction.setSelection(kept);
}

/**
 * The selection in its line, when that stands elsewhere now. A line is known by its words, unless another one says the same.
 *
 * @param $place where the selection would begin otherwise
 */
function placesInMovedLine({ $from, $to }: Selection, $place: ResolvedPos): [number, number] | undefined {
  const words = textOf($from.parent);
  if (words === '' || !$from.sameParent($to) || textOf($place.parent) === words) return undefined;
  const [start, ...others] = startsOf(words, $place.node(0));
  const isKnown = start !== undefined && others.length === 0 && startsOf(words, $from.node(0)).length === 1;
  return isKnown ? [start + $from.parentOffset, start + $to.parentOffset] : undefined;
}

/** Where the lines with these words begin. */
function startsOf(words: string, document: Node): number[] {
  const starts: number[] = [];
  document.descendants((node, at) => {
    if (node.isTextblock && textOf(node) === words) starts.push(at + 1);
    return !node.isTextblock;
  });
  return starts;
}

/** Behind words that somebody else is writing the caret goes along, or its author would begin inside of one. */
function caretAmong({ mapping, doc }: Transaction, caret: number, isBehindOwn: (place: number) => boolean): number {
  const [before, behind] = [mapping.map(caret, -1), mapping.map(caret, 1)];
  if (before === behind || isBehindOwn(before)) return before;
  const $before = doc.resolve(before);
  return $before.parent.isTextblock ? Math.min(behind, $before.end()) : before;
}

/**
 * After a step of the history its author sees the words that changed, and types on there: behind them, or over those that
 * he has just got back for others.
 */
export function goToChange(transaction: Transaction, { doc: before }: EditorState, isUndone: boolean): void {
  const { doc, mapping } = transaction;
  const [first, ...others] = changedRanges(mapping); // both words may begin or end with the same letters
  if (!first) return;
  const { oldStart, oldEnd, newStart, newEnd } = others.reduce(hull, first);
  const wordsOf = (words: Node, from: number, to: number): string => words.textBetween(from, to, '\n', ' ');
  const [was, is] = [wordsOf(before, oldStart, oldEnd), wordsOf(doc, newStart, newEnd)];
  if (was === is) return;
  const behind = TextSelection.near(doc.resolve(newEnd), -1);
  const blanks = /^[ \u00a0]*/.exec(was)![0]; // the same ones stood there before
  const start = is.startsWith(blanks) ? newStart + blanks.length : newStart;
  transaction.setSelection(isUndone && was !== '' && is !== '' ? wholeWords(doc, start, newEnd) : behind);
}

/** Equal letters of both words count as unchanged, though the whole word was replaced. */
function wholeWords(doc: Node, from: number, to: number): Selection {
  const [$from, $to] = [doc.resolve(from), doc.resolve(to)];
  if (!$from.sameParent($to) || !$from.parent.isTextblock) return TextSelection.near($to, -1);
  let [start, end] = [$from.parentOffset, $to.parentOffset];
  for (const { segment, index, isWordLike } of segmenter(undefined, 'word').segment(textOf($from.parent))) {
    if (!isWordLike) continue;
    if (index < start && index + segment.length > start) start = index;
    if (index < end && index + segment.length > end) end = index + segment.length;
  }
  return TextSelection.create(doc, $from.start() + start, $from.start() + end);
}

/** Where the word that ended at the caret ends now; nothing when nobody touched it. */
function endOfRewrittenWord($caret: ResolvedPos, mapping: Mapping): number | undefined {
  const word = wordBefore($caret);
  if (!word) return undefined;
  let [start, end] = [word.start, word.end];
  let isRewritten = false;
  for (const map of mapping.maps) {
    map.forEach((from, to) => void (isRewritten ||= from < to && from < end && to > start));
    if (isRewritten) break;
    [start, end] = [map.map(start, 1), map.map(end, -1)];
  }
  if (!isRewritten) return undefined;
  const last = mapping.map(word.end, -1);
  const isLastKept = mapping.mapResult(word.end - 1, 1).deleted === false && last === mapping.map(word.end - 1, 1) + 1;
  return isLastKept ? last : mapping.map(word.end, 1);
}

function wordBefore($caret: ResolvedPos): { readonly start: number; readonly end: number } | undefined {
  const offset = $caret.parentOffset;
  if (offset === 0) return undefined;
  for (const { segment, index } of segmenter(undefined, 'word').segment(textOf($caret.parent))) {
    if (index + segment.length < offset) continue;
    const isWord = segment.trim() !== '';
    return isWord ? { start: $caret.start() + index, end: $caret.start() + index + segment.length } : undefined;
  }
  return undefined;
}

/** Marks that the author chose for the next letter. */
export function keepStoredMarks(transaction: Transaction, { storedMarks, selection }: EditorState): void {
  const { $from, empty } = transaction.selection;
  if (!storedMarks || transaction.storedMarksSet || !empty) return;
  const before = selection.$from.marks();
  const gone = before.filter((mark) => !storedMarks.some(({ type }) => type === mark.type));
  const added = storedMarks.filter((mark) => !mark.isInSet(before) && $from.parent.type.allowsMarkType(mark.type));
  const kept = $from.marks().filter((mark) => !gone.some(({ type }) => type === mark.type));
  transaction.setStoredMarks(added.reduce((marks, mark) => [...mark.addToSet(marks)], kept));
}
