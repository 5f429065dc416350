/**
 * Lists in the outline are changed by the very commands of the editor on the slide, so both always agree. The commands
 * work on a copy of the words; what they did to its blocks is then done to the author's lines.
 */
import { TextSelection } from '@tiptap/pm/state';
import { canonicalEditorMarkdown, editorDocumentToMarkdown } from '@velmora/core/words/rich-text/editor-document';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import { SlideTextEditor } from '../../../../rich-text-editor/slide-text-editor.ts';
import { type EditedText, type KeyEdit, lineStarts, type Selection, typedOver } from './line-edits.ts';
import { mapCaretThroughPieces } from './line-merge.ts';
import { type Leaf, leafAt, leafPositions, leavesIn, type OutlineStructure, rowAt } from './line-structure.ts';
import { countsItems, relaidLines } from './moved-lines.ts';
import { settleOutlineText, withoutHeldItems } from './settled-text.ts';

/**
 * Moves the items in a stretch of lines.
 *
 * @returns nothing when it touches no list, and null when the items stay where they are
 */
export function listKeyCommand(
  outline: OutlineStructure,
  lines: Selection,
  command: 'indent' | 'outdent',
): EditedText | null | undefined {
  const touched = leavesIn(outline.leaves, lines.start, lines.end);
  // Several items may begin in one line: the innermost is meant.
  const chosen = lines.start === lines.end ? touched.slice(-1) : touched;
  if (!chosen.some(({ position }) => position)) return undefined;
  const document = commandedDocument(outline, chosen, command);
  if (!document) return null;

  const text = outline.lines.join('\n');
  const words = editorDocumentToMarkdown(document);
  const positions = leafPositions(document);
  const counts = countsItems(outline.leaves);
  for (const apart of [false, true]) {
    const edited = relaidLines(outline, positions, { apart, counts });
    if (canonicalEditorMarkdown(settleOutlineText(edited.text).text) === words) return edited;
  }
  // Lines that hold several markers, or a quote in an item, are written in our own way.
  const written = withoutHeldItems(words);
  return { text: written, map: (offset) => mapCaretThroughPieces(text, written, offset) };
}

/** Makes an empty line of an empty item, if there is one: commands write nothing of a paragraph without words. */
export function leftEmptyItem({ lines, leaves }: OutlineStructure, line: number): KeyEdit | null {
  const leaf = leafAt(leaves, line);
  const row = leaf && rowAt(leaf, line);
  const source = lines[line]!;
  if (!row || !leaf.block.marker || leaf.rows.length > 1 || source.slice(row.words).trim() !== '') return null;
  const prefix = source.slice(0, row.quote);
  const start = lineStarts(lines)[line]!;
  const isApart = line === 0 || lines[line - 1]!.slice(prefix.length).trim() === '';
  return typedOver(start, start + source.length, isApart ? prefix : `${prefix.trimEnd()}\n${prefix}`);
}

function commandedDocument(
  { settled, leaves }: OutlineStructure,
  chosen: readonly Leaf[],
  command: 'indent' | 'outdent',
): EditorNode | undefined {
  const copy = new SlideTextEditor({
    schema: 'rich-text',
    markdown: settled.text,
    objectId: 'list-key',
    objectLabel: '',
    onBlur: () => undefined,
    onEscape: () => undefined,
  });
  try {
    const { state, view } = copy.editor;
    const places: { from: number; to: number }[] = [];
    state.doc.descendants((node, at) => {
      if (node.type.name === 'blockquote') return true;
      places.push({ from: at + 1, to: at + Math.max(1, node.nodeSize - 1) });
      return false;
    });
    const [first, last] = [places[leaves.indexOf(chosen[0]!)], places[leaves.indexOf(chosen.at(-1)!)]];
    if (places.length !== leaves.length || !first || !last) return undefined;
    const selection = TextSelection.between(state.doc.resolve(first.from), state.doc.resolve(last.to));
    view.dispatch(state.tr.setSelection(selection));
    return copy.formatList(command) ? (copy.editor.state.doc.toJSON() as EditorNode) : undefined;
  } finally {
    copy.destroy();
  }
}
