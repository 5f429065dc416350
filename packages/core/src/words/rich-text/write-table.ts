/** Tables as Markdown. Every cell is one line of words between pipes, so a pipe among the words has a backslash. */
import { MAX_TABLE_CELLS } from '../markdown/limits.ts';
import { cellAlignment, tableCellProblem } from './table-cells.ts';
import { MarkdownTableError } from './table-issue.ts';
import { inlineMarkdown } from './write-inline.ts';
import type { RichTextNode } from './record.ts';
import type { SparseRow, SparseTable } from './sparse-table.ts';

/** Throws a `MarkdownTableError` for a table that Markdown can't hold. */
export function tableMarkdown({ content: rows = [] }: RichTextNode): string {
  const [header] = rows;
  const columns = header?.content?.length ?? 0;
  if (!header || columns === 0) refuse(1, 1, 'table.no-cells');
  const [first = '', ...others] = rows.map(({ type, content = [] }, index) => {
    if (type !== 'tableRow' || content.length !== columns) refuse(index + 1, 1, 'table.unequal-rows');
    return rowLine([...content.entries()], index + 1, columns);
  });
  return [first, delimiterLine(header), ...others].join('\n');
}

/** The same for a sparse table. Past the budget of cells its rows end with their last filled cell. */
export function serializeVelMoraSparseTable({ header, body }: SparseTable): string {
  const heads = header.content ?? [];
  const columns = heads.length;
  if (columns === 0) refuse(1, 1, 'table.no-cells');
  const width = (body.length + 1) * columns > MAX_TABLE_CELLS ? 1 : columns;
  const lines = [rowLine([...heads.entries()], 1, columns), delimiterLine(header)];
  for (const [index, row] of body.entries()) lines.push(rowLine(row, index + 2, columns, width));
  return lines.join('\n');
}

/** @param width the least number of cells to write */
function rowLine(cells: SparseRow, row: number, columns: number, width = columns): string {
  let line = '|';
  let next = 0;
  for (const [column, cell] of cells) {
    if (column < next || column >= columns) refuse(row, column + 1, 'table.unequal-rows');
    const problem = tableCellProblem(cell);
    if (problem) refuse(row, column + 1, problem);
    const words = cellWords(cell);
    line += `${' |'.repeat(column - next)}${words && ' '}${words} |`;
    next = column + 1;
  }
  return line + ' |'.repeat(Math.max(0, width - next));
}

function delimiterLine({ content = [] }: RichTextNode): string {
  return `| ${content.map((cell) => DELIMITERS[cellAlignment(cell) ?? 'none']).join(' | ')} |`;
}

const DELIMITERS = { none: '---', left: ':---', center: ':---:', right: '---:' } as const;

function cellWords({ content = [] }: RichTextNode): string {
  const words = (content[0]?.content ?? []).flatMap(cutBeforePipes);
  const markdown = inlineMarkdown(words, { definitions: '', words: 'inline', cell: true });
  return markdown.replace(/(\\*)\|/g, (found, { length }) => (length % 2 === 0 ? `\\${found}` : found));
}

/**
 * In code, a backslash of the author's would be taken for the pipe's own: such code is written in two pieces. A mark
 * given twice shows nothing more, but keeps them apart.
 */
function cutBeforePipes(node: RichTextNode): RichTextNode[] {
  const { text = '', marks = [] } = node;
  if (!marks.includes('code') || !text.includes('\\|')) return [node];
  const pieces = text.split(/(?<=(?<!\\)(?:\\\\)*\\)(?=\|)/);
  return pieces.map((piece, index) => ({ ...node, text: piece, marks: index % 2 ? [...marks, 'code'] : marks }));
}

function refuse(
  row: number,
  column: number,
  code: 'table.no-cells' | 'table.unequal-rows' | 'table.invalid-cell',
): never {
  throw new MarkdownTableError({ row, column, reason: { code } });
}
