/** What stands in the cells of a table besides words: comments, and spans whose braces say something they can't do. */
import { velMoraTokens } from '../markdown/dialect.ts';
import { InlineAtoms } from '../markdown/inline-atoms.ts';
import { unreadSpans } from '../markdown/unread-spans.ts';
import { parseVelMoraTable } from './read-table.ts';
import { filledCells, tableLength, tableLinesOf } from './table-lines.ts';
import type { UnreadSpan } from '../markdown/unread-spans.ts';

/** The spans in a table's cells that have something unread. A text that is no sound table is refused as a whole. */
export function tableSpans(markdown: string): UnreadSpan[] {
  if (!markdown.includes(']{')) return [];
  const { lines, above } = tableLinesOf(markdown);
  const spans = lines.flatMap((line, index) => {
    const cells = line.includes(']{') ? filledCells(line) : [];
    // Each cell is read as a table of its own.
    const found = cells.flatMap(({ source }) => unreadSpans(`| ${source} |\n| - |`));
    return found.map(({ unread }) => ({ line: above + index + 1, unread }));
  });
  return spans.length > 0 && parseVelMoraTable(markdown, { unsupportedAsText: true }).issue ? [] : spans;
}

/** Where a comment begins in the text, and where it ends. */
export type CommentRange = readonly [start: number, end: number];

/** The comments in the cells of the table that the text begins with. */
export function tableCellComments(markdown: string): CommentRange[] {
  return markdown.includes('<!--') ? [...commentsInCells(markdown.split('\n'))] : [];
}

function* commentsInCells(lines: readonly string[]): Generator<CommentRange> {
  const [table] = velMoraTokens(lines.slice(0, 2).join('\n'));
  if (table?.type !== 'table') return;
  let lineStart = 0;
  for (const line of lines.slice(0, tableLength(lines))) {
    const cells = line.includes('<!--') ? filledCells(line) : [];
    for (const { column, start, source } of cells) {
      if (column < table.header.length) yield* commentsIn(source, lineStart + start);
    }
    lineStart += line.length + 1;
  }
}

function* commentsIn(words: string, offset: number): Generator<CommentRange> {
  const atoms = new InlineAtoms(words);
  for (let at = 0; at < words.length;) {
    const end = atoms.end(at);
    if (end !== undefined && words.startsWith('<!--', at)) yield [offset + at, offset + end];
    at = end ?? at + 1;
  }
}
