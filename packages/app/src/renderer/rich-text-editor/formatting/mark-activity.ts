/** Which words formatting is about, and whether they have a mark. Blanks between words don't count. */
import type { Mark, MarkType, Node } from '@tiptap/pm/model';
import type { EditorState } from '@tiptap/pm/state';

/** Words or an inline object that look alike, as far as they are selected. */
export interface InlinePiece {
  readonly node: Node;
  readonly block: Node;
  readonly from: number;
  readonly to: number;
  readonly isBlank: boolean;
}

export function selectedPieces({ doc, selection }: EditorState): InlinePiece[] {
  const pieces: InlinePiece[] = [];
  for (const { $from, $to } of selection.ranges) {
    doc.nodesBetween($from.pos, $to.pos, (node, at, block) => {
      if (!node.isInline || !block || node.type.name === 'hardBreak') return true;
      const [from, to] = [Math.max($from.pos, at), Math.min($to.pos, at + node.nodeSize)];
      const isBlank = node.isText && node.text!.slice(from - at, to - at).trim() === '';
      if (from < to) pieces.push({ node, block, from, to, isBlank });
      return false;
    });
  }
  return pieces;
}

/** Those with words in them, or all when there are none. */
export function countingPieces<Piece extends Pick<InlinePiece, 'isBlank'>>(pieces: readonly Piece[]): readonly Piece[] {
  const worded = pieces.filter(({ isBlank }) => !isBlank);
  return worded.length > 0 ? worded : pieces;
}

/** The marks that the next letter gets. */
export function typingMarks({ storedMarks, selection }: EditorState): readonly Mark[] {
  return storedMarks ?? selection.$from.marks();
}

export function isCode({ marks }: Node): boolean {
  return marks.some(({ type }) => type.name === 'code');
}

export function isMarkActive(state: EditorState, type: MarkType | undefined): boolean {
  if (!type) return false;
  if (state.selection.empty) return Boolean(type.isInSet(typingMarks(state)));
  const counted = selectedPieces(state).filter(({ node, block, isBlank }) => {
    if (isBlank || !block.type.allowsMarkType(type)) return false;
    return type.name === 'code' ? node.isText : !isCode(node);
  });
  return counted.length > 0 && counted.every(({ node }) => type.isInSet(node.marks));
}
