/** Spans in the cells of a table whose braces say something that they can't do. */
import { type UnreadSpan, unreadSpans } from '../markdown/unread-spans.ts';
import { parseVelMoraTable } from './read-table.ts';
import { filledCells, tableLinesOf } from './table-lines.ts';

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
