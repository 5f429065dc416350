/** The comments of a text block, without those that belong to a cell of its table. */
import { lineEndAfter } from '../../base/text/lines.ts';
import { tableCellComments } from './table-slips.ts';
import type { CommentRange } from './table-slips.ts';

/** In their order. One that isn't closed ends the list. */
export function commentRanges(markdown: string): CommentRange[] {
  const comments: CommentRange[] = [];
  const cells = tableCellComments(markdown);
  // What begins before this offset is no cell: a comment that spans cells swallows the rest of its last line.
  let cellsFrom = 0;
  let index = 0;
  let next = 0;
  for (let start = markdown.indexOf('<!--'); start >= 0; start = markdown.indexOf('<!--', next)) {
    while (cells[index] && (cells[index]![1] <= start || cells[index]![0] < cellsFrom)) index++;
    const cell = cells[index];
    if (cell && cell[0] <= start) {
      next = cell[1];
      continue;
    }
    const closer = markdown.indexOf('-->', start + 4);
    if (closer < 0) break;
    next = closer + 3;
    comments.push([start, next]);
    if (/[|\n]/.test(markdown.slice(start, next))) cellsFrom = lineEndAfter(markdown, next);
  }
  return comments;
}
