/** Marks that words have or haven't, by the names that commands give them. */
import type { MarkType, Schema } from '@tiptap/pm/model';
import type { EditorState, Transaction } from '@tiptap/pm/state';
import { isCode, isMarkActive, selectedPieces, typingMarks } from './mark-activity.ts';

/**
 * TextFormat, the isTextFormat guard and the keys of formatState all come from this list, so a
 * name added here needs a mark in the schema that markOfFormat can find.
 */
export const FORMATS = ['bold', 'italic', 'highlight', 'strikethrough', 'code', 'superscript', 'subscript'] as const;
export type TextFormat = (typeof FORMATS)[number];

export const isTextFormat = (format: string): format is TextFormat => FORMATS.includes(format as TextFormat);

export function markOfFormat({ marks }: Schema, format: TextFormat): MarkType {
  return marks[format === 'strikethrough' ? 'strike' : format]!;
}

/** Nothing when no selected block has the mark. */
export function withMarkToggled(state: EditorState, type: MarkType, isOn?: boolean): Transaction | undefined {
  // Half-marked words turn on first: with one marked word beside a plain one, isMarkActive is
  // false, so both end up marked, and only the next toggle clears them.
  const turnsOn = isOn ?? !isMarkActive(state, type);
  const { tr: transaction } = state;
  if (state.selection.empty) {
    if (!state.selection.$from.parent.type.allowsMarkType(type)) return undefined;
    const marks = typingMarks(state);
    return transaction.setStoredMarks(turnsOn ? type.create().addToSet(marks) : type.removeFromSet(marks));
  }
  const pieces = selectedPieces(state).filter(({ node, block }) => {
    // Only letters are code, and code has no other look.
    const { code } = state.schema.marks;
    // An inline object never takes the code mark, and code takes another mark only if the schema's
    // code mark doesn't exclude it.
    const takesMark = type === code ? node.isText : !isCode(node) || !code!.excludes(type);
    return takesMark && block.type.allowsMarkType(type);
  });
  if (pieces.length === 0) return undefined;
  // Adding or removing marks moves no text, so the positions gathered beforehand hold through the
  // whole loop.
  for (const { node, from, to } of pieces) {
    if (!turnsOn) transaction.removeMark(from, to, type);
    else if (!type.isInSet(node.marks)) transaction.addMark(from, to, type.create());
  }
  return transaction;
}
