/** Words without what makes them look different. Links lead somewhere, so they stay. */
import type { EditorState, Transaction } from '@tiptap/pm/state';
import { selectedPieces, typingMarks } from './mark-activity.ts';

const KEPT: ReadonlySet<string> = new Set(['link', 'spanAttributes']);

/**
 * One styled piece in the selection is enough. At a caret, the marks that the next letter would
 * get decide.
 */
export function isStyled(state: EditorState): boolean {
  const marks = state.selection.empty ? typingMarks(state) : selectedPieces(state).flatMap(({ node }) => node.marks);
  return marks.some(({ type }) => !KEPT.has(type.name));
}

/**
 * At a caret only the stored marks change, not the document.
 */
export function withoutStyle(state: EditorState): Transaction {
  const { tr: transaction } = state;
  if (state.selection.empty) {
    return transaction.setStoredMarks(typingMarks(state).filter(({ type }) => KEPT.has(type.name)));
  }
  // A selection of cells has several ranges. Removing marks moves no positions, so the later
  // ranges still fit without mapping.
  for (const { $from, $to } of state.selection.ranges) {
    for (const type of Object.values(state.schema.marks)) {
      if (!KEPT.has(type.name)) transaction.removeMark($from.pos, $to.pos, type);
    }
  }
  return transaction;
}
