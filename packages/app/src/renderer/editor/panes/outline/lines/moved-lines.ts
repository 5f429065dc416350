/**
 * The author's lines after their blocks have got other places in lists. Blocks never change their order, so only what
 * stands before their words is written anew, and only where it doesn't say already what it should.
 */
import type { ListPosition } from '@velmora/core/words/rich-text/editor-lists';
import { applyLineEdits, type EditedText, type LineEdit } from './line-edits.ts';
import type { Leaf, OutlineStructure } from './line-structure.ts';

export interface LayoutRules {
  /** Blank lines stand where a list begins or ends. */
  readonly apart?: boolean;
  /** The numbers of items follow each other. */
  readonly counts: boolean;
}

/** The lists that are open while the lines are gone through. */
interface OpenItem {
  /** The column of its words. */
  readonly content: number;
  readonly bullet: string;
}

/** @param positions of all leaves, as they are to be */
export function relaidLines(
  { lines, leaves }: OutlineStructure,
  positions: readonly (ListPosition | undefined)[],
  { apart = false, counts }: LayoutRules,
): EditedText {
  const edits = new Map<number, LineEdit>();
  const openIn = new Map<string, OpenItem[]>();
  let before: ListPosition | undefined;
  for (const [index, leaf] of leaves.entries()) {
    const position = positions[index];
    const quote = leaf.block.quotes.join();
    const open = openIn.get(quote) ?? [];
    openIn.set(quote, open);
    const isApart = apart && index > 0 && Boolean(position) !== Boolean(before);
    before = position;
    const laid = laidOut(leaf, position, open, counts);
    if (position?.item) {
      open.length = position.depth;
      open.push({ content: laid.content, bullet: laid.bullet });
    } else if (!position) open.length = 0;
    if (laid.stands && !isApart) continue;

    for (const [row, { line, quote: at, words }] of leaf.rows.entries()) {
      const source = lines[line]!;
      if (row > 0 && source.trim() === '') continue;
      const prefix = laid.stands
        ? source.slice(at, words)
        : row === 0 && position?.item
          ? `${' '.repeat(laid.indent)}${laid.bullet} `
          : ' '.repeat(laid.content);
      const remove = Math.min(words, source.length) - at;
      const isAfterWords = row === 0 && isApart && (lines[line - 1]?.slice(at).trim() ?? '') !== '';
      const marks = source.slice(0, at);
      if (isAfterWords)
        edits.set(line, { at: 0, remove: at + remove, insert: `${marks.trimEnd()}\n${marks}${prefix}` });
      else edits.set(line, { at, remove, insert: prefix });
    }
  }
  return applyLineEdits(lines.join('\n'), edits);
}

/** Whether the author counts the items; many write the same number before all of them. */
export function countsItems(leaves: readonly Leaf[]): boolean {
  return leaves.every(
    ({ block, position }) => position?.number === undefined || countOf(block.marker?.bullet) === position.number,
  );
}

interface LaidOut extends OpenItem {
  readonly indent: number;
  /** What the author wrote says so already. */
  readonly stands: boolean;
}

function laidOut(
  { block, position: old }: Leaf,
  position: ListPosition | undefined,
  open: readonly OpenItem[],
  counts: boolean,
): LaidOut {
  const { marker, column } = block;
  if (!position) return { indent: 0, content: 0, bullet: '', stands: !old && !marker };
  const indent = open[position.depth - 1]?.content ?? 0;
  if (!position.item) {
    const content = open[position.depth]?.content ?? indent;
    return { indent, content, bullet: '', stands: !marker && column === content };
  }
  const bullet = bulletFor(position, marker?.bullet, open[position.depth]?.bullet, counts);
  const end = Math.min(indent + 4, open[position.depth]?.content ?? Infinity);
  const isIndented = marker !== undefined && marker.indent >= indent && marker.indent < end;
  if (isIndented && marker.bullet === bullet) return { indent, content: marker.content, bullet, stands: true };
  return { indent, content: indent + bullet.length + 1, bullet, stands: false };
}

/** An item looks like those of the list that it is in, and is counted with them where the author counts. */
function bulletFor(
  { kind, opens, number = 1 }: ListPosition,
  own: string | undefined,
  sibling: string | undefined,
  counts: boolean,
): string {
  const model = opens ? own : (sibling ?? own);
  const isOrdered = countOf(model) !== undefined;
  if (kind === 'bullet') return model && !isOrdered ? model : '-';
  const mark = isOrdered ? model!.at(-1)! : '.';
  const isOwn = !counts && countOf(own) !== undefined && !opens;
  return `${isOwn ? countOf(own) : number}${mark}`;
}

function countOf(bullet: string | undefined): number | undefined {
  const count = Number.parseInt(bullet ?? '', 10);
  return Number.isNaN(count) ? undefined : count;
}
