/**
 * Bold and italic. A text has a weight and a slant of its own, so words are bold when they are drawn so, and the editor
 * changes whichever marks make them look right with the least change.
 */
import type { Mark, Node } from '@tiptap/pm/model';
import type { EditorState, Transaction } from '@tiptap/pm/state';
import {
  boldToggleMarks,
  readsBold,
  runWeight,
  type TextWeights,
  weightMarks,
  type WeightRun,
} from '@velmora/core/edits/run-marks';
import { fromEditorMarks } from '@velmora/core/words/rich-text/editor-marks';
import { isMarkdownSlantMark } from '@velmora/core/words/rich-text/marks';
import type { TextMark } from '@velmora/core/words/rich-text/record';
import type { TableLook, WordLook } from '../editor-options.ts';
import { countingPieces, isCode, selectedPieces, typingMarks } from './mark-activity.ts';

export interface WeightPiece extends WeightRun {
  readonly from: number;
  readonly to: number;
  readonly isBlank: boolean;
}

/** What changes about the marks of a piece: absent ones stay, null takes a value away. */
export interface LookChange {
  /**
   * Keys are the names of marks in the schema, because withLookChanges looks each one up by its
   * key. False and null both remove the mark; true adds it without attributes, and any other value
   * becomes the attribute of the same name.
   */
  readonly bold?: boolean;
  readonly italic?: boolean;
  readonly weight?: number | null;
  readonly slant?: 'normal' | null;
}

const PLAIN_WEIGHTS: TextWeights = { text: 400 };

const weightsOf = (look: WordLook | undefined): TextWeights => look?.weights ?? PLAIN_WEIGHTS;

export function recordMarks(marks: readonly Mark[]): TextMark[] {
  return fromEditorMarks(marks.map(({ type, attrs }) => ({ type: type.name, attrs })));
}

/** None where bold means nothing, as in code: the marks themselves are toggled there. */
export function weightPieces(state: EditorState, table?: TableLook): WeightPiece[] {
  const { bold } = state.schema.marks;
  const { $from, empty, from, to } = state.selection;
  if (empty) {
    const marks = typingMarks(state);
    // At a caret the marks of the next letter decide, so a caret in code, or one where code was
    // just switched on, gives no pieces.
    if (!$from.parent.type.allowsMarkType(bold!) || marks.some(({ type }) => type.name === 'code')) return [];
    return [
      { marks: recordMarks(marks), heavyBlock: isHeavy($from.parent, state, from, table), from, to, isBlank: false },
    ];
  }
  const pieces = selectedPieces(state).filter(({ block }) => block.type.allowsMarkType(bold!));
  const plain = pieces.filter(({ node }) => !isCode(node));
  // Blanks left over beside code don't make a piece worth weighing: for a code word and the space
  // after it, plain holds only the space and the result is empty. With no code selected, blanks
  // alone are still returned.
  if (plain.length < pieces.length && plain.every(({ isBlank }) => isBlank)) return [];
  return plain.map(({ node, block, from: start, to: end, isBlank }) => ({
    marks: recordMarks(node.marks),
    heavyBlock: isHeavy(block, state, start, table),
    from: start,
    to: end,
    isBlank,
  }));
}

/**
 * Says whether the block itself makes its words heavy, as a heading or a header cell does; the
 * functions from run-marks get this along with the marks.
 */
function isHeavy(block: Node, { doc }: EditorState, at: number, table?: TableLook): boolean {
  if (block.type.name === 'heading') return true;
  if (!table?.headerRow && !table?.headerColumn) return false;
  const $at = doc.resolve(at);
  // Depth 1 is the table and depth 2 the row, so index(1) counts rows and index(2) counts cells in
  // the row. In the second row's first cell they are 1 and 0, which is heavy only with a header
  // column. Below depth 3 the place is in no cell.
  return $at.depth >= 3 && ((table.headerRow && $at.index(1) === 0) || (table.headerColumn && $at.index(2) === 0));
}

/**
 * A slant mark beats both the italic mark and an italic look, so words that have one read upright
 * whatever else they carry.
 */
function readsItalic(marks: readonly TextMark[], look?: WordLook): boolean {
  return !marks.some(isMarkdownSlantMark) && (marks.includes('italic') || Boolean(look?.isItalic));
}

/**
 * Taking the slant mark away may be enough. In an italic look, words with a normal slant turn
 * italic by { slant: null } alone; plain words in an upright look get { slant: null, italic: true
 * }. Going upright, an italic mark is dropped, and an italic look also needs the normal slant
 * against it.
 */
function italicChange({ marks }: WeightRun, isOn: boolean, look?: WordLook): LookChange | undefined {
  if (readsItalic(marks, look) === isOn) return undefined;
  const isItalic = marks.includes('italic');
  if (isOn) return { slant: null, ...(!isItalic && !look?.isItalic && { italic: true }) };
  return { ...(isItalic && { italic: false }), ...(look?.isItalic && { slant: 'normal' as const }) };
}

/** @param isOn the other way round than now, when it isn't said */
export function toggleChanges(
  format: 'bold' | 'italic',
  pieces: readonly WeightPiece[],
  look: WordLook | undefined,
  isOn?: boolean,
): (LookChange | undefined)[] {
  const weights = weightsOf(look);
  const turnsOn = isOn ?? !readsEverywhere(format, pieces, look);
  // Blanks get a change too, though they had no say in turnsOn. The result has one entry for each
  // piece in the same order, which withLookChanges relies on to pair them by index.
  return pieces.map((piece) =>
    format === 'bold' ? boldToggleMarks(piece, turnsOn, weights) : italicChange(piece, turnsOn, look),
  );
}

/**
 * True for an empty list, since every() finds nothing against it; callers that may have no pieces
 * check the length first.
 */
export function readsEverywhere(
  format: 'bold' | 'italic',
  pieces: readonly WeightPiece[],
  look: WordLook | undefined,
): boolean {
  return countingPieces(pieces).every((piece) =>
    format === 'bold' ? readsBold(piece, weightsOf(look)) : readsItalic(piece.marks, look),
  );
}

/** The weight of all counting pieces, or null when they differ. */
export function commonWeight(pieces: readonly WeightPiece[], look: WordLook | undefined): number | null {
  // No pieces leave the set empty and also give null. Pieces drawn at 400 and 700 make a set of
  // two, hence null; two at 700 make a set of one, hence 700.
  const weights = new Set(countingPieces(pieces).map((piece) => runWeight(piece, weightsOf(look))));
  return weights.size === 1 ? [...weights][0]! : null;
}

export function weightChanges(pieces: readonly WeightPiece[], weight: number, look: WordLook | undefined) {
  return pieces.map((piece) => weightMarks(piece, weight, weightsOf(look)));
}

/** Nothing when no words change. Blanks alone aren't worth a step. */
export function withLookChanges(
  state: EditorState,
  pieces: readonly WeightPiece[],
  changes: readonly (LookChange | undefined)[],
): Transaction | undefined {
  // An undefined change and an empty object both count as none. The set holds the piece objects
  // themselves, and countingPieces hands back those same objects, so has() finds them.
  const changed = new Set(pieces.filter((_, index) => Object.keys(changes[index] ?? {}).length > 0));
  // A change that only touches blanks between words ends here. When the selection is nothing but
  // blanks, countingPieces returns them all, and then they do count.
  if (!countingPieces(pieces).some((piece) => changed.has(piece))) return undefined;
  const { marks } = state.schema;
  const { tr: transaction } = state;
  // Walks through one change and leaves it to the callbacks where marks go: into the stored set at
  // a caret, into the document for a selection. For { weight: 600 } it creates a weight mark with
  // the attribute weight 600.
  const apply = (change: LookChange, add: (mark: Mark) => void, remove: (name: string) => void) => {
    for (const [name, value] of Object.entries(change)) {
      if (value === false || value === null) remove(name);
      else if (value !== undefined) add(marks[name]!.create(value === true ? null : { [name]: value }));
    }
  };
  if (state.selection.empty) {
    // Mark sets aren't changed in place: addToSet and removeFromSet return a set, so each callback
    // has to assign its result for the next one to build on.
    let stored = typingMarks(state);
    apply(
      changes[0]!,
      (mark) => void (stored = mark.addToSet(stored)),
      (name) => void (stored = marks[name]!.removeFromSet(stored)),
    );
    return transaction.setStoredMarks(stored);
  }
  for (const [index, { from, to }] of pieces.entries()) {
    // The index must be that of the unfiltered pieces, or a piece would get its neighbour's
    // change.
    const change = changes[index];
    if (!change) continue;
    apply(
      change,
      (mark) => transaction.addMark(from, to, mark),
      (name) => transaction.removeMark(from, to, marks[name]!),
    );
  }
  return transaction;
}
