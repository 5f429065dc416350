/** What the lines of an outline belong to: its blocks with their places in lists, in the author's own lines. */
import { markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import {
  type EditorNode,
  listAttributes,
  type ListPosition,
  listPositions,
} from '@velmora/core/words/rich-text/editor-lists';
import type { PlacedBlock, PlacedRow } from '@velmora/core/words/rich-text/block-places';
import { type SettledText, settleOutlineText } from './settled-text.ts';

/** A block that holds words, code or nothing, but no other blocks. */
export interface Leaf {
  readonly block: PlacedBlock;
  /** In the author's lines, whose columns are those of the settled text. */
  readonly rows: readonly PlacedRow[];
  readonly markerLine: number | null;
  readonly position: ListPosition | undefined;
}

export interface OutlineStructure {
  readonly settled: SettledText;
  readonly lines: readonly string[];
  readonly leaves: readonly Leaf[];
}

export function outlineStructure(text: string): OutlineStructure {
  const settled = settleOutlineText(text);
  const { authorLines, places } = settled;
  const positions = leafPositions(markdownToEditorDocument(settled.text));
  const leaves = places.blocks.map((block, index): Leaf => {
    const rows = block.rows.map((row) => ({ ...row, line: authorLines[row.line]! }));
    const markerLine = block.markerLine === null ? null : authorLines[block.markerLine]!;
    return { block, rows, markerLine, position: positions[index] };
  });
  return { settled, lines: text.split('\n'), leaves };
}

/** Where each leaf of a document stands in the lists of the quote, or of the text, that holds it. */
export function leafPositions({ content = [] }: EditorNode): (ListPosition | undefined)[] {
  const positions = listPositions(content.map(listAttributes));
  return content.flatMap((block, index) =>
    block.type === 'blockquote' && block.content?.length ? leafPositions(block) : [positions[index]],
  );
}

/** The leaves in a stretch of lines. */
export function leavesIn(leaves: readonly Leaf[], first: number, last: number): Leaf[] {
  return leaves.filter(({ rows, markerLine }) => {
    const from = markerLine ?? rows[0]!.line;
    return from <= last && rows.at(-1)!.line >= first;
  });
}

/** The innermost leaf at a place in a line: several items may begin in one. */
export function leafAt(leaves: readonly Leaf[], line: number): Leaf | undefined {
  return leavesIn(leaves, line, line).at(-1);
}

export const rowAt = ({ rows }: Leaf, line: number): PlacedRow | undefined => rows.find((row) => row.line === line);
