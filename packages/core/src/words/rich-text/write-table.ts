/** Tables as Markdown. Every cell is one line of words between pipes, so a pipe among the words has a backslash. */
import { MAX_TABLE_CELLS } from '../markdown/limits.ts';
import { cellAlignment, tableCellProblem } from './table-cells.ts';
import { MarkdownTableError } from './table-issue.ts';
import { inlineMarkdown } from './write-inline.ts';
import type { RichTextNode } from './record.ts';
import type { SparseRow, SparseTable } from './sparse-table.ts';

/** The Markdown of a document that is one table. Throws a `MarkdownTableError` for what Markdown can't hold. */
export function tableDocumentMarkdown({ content = [] }: RichTextNode): string {
  const [table, ...more] = content;
  if (table?.type !== 'table' || more.length > 0) refuse(1, 1, 'table.expected-one');
  return tableMarkdown(table);
}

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
  const place = { definitions: '', words: 'inline', cell: true } as const;
  const words = inlineMarkdown(content[0]?.content ?? [], place);
  return words.replace(/(\\*)\|/g, (found, { length }) => (length % 2 === 0 ? `\\${found}` : found));
}

type TableCode = 'table.expected-one' | 'table.no-cells' | 'table.unequal-rows' | 'table.invalid-cell';

function refuse(row: number, column: number, code: TableCode): never {
  throw new MarkdownTableError({ row, column, reason: { code } });
}
