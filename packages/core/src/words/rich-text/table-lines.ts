/**
 * The lines of a Markdown table. Only cells with something in them are taken out: a large table may have millions of
 * cells and words in few of them.
 */
import { Lexer } from 'marked';
import { blankMarkdownLine, normalizeNewlines } from '../../base/text/lines.ts';

export interface TableLines {
  /** The header, the delimiter row and the other rows, as far as the block holds them. */
  readonly lines: readonly string[];
  /** The number of blank lines above. */
  readonly above: number;
}

/** The lines of a text block that is one table, without blank lines around it. */
export function tableLinesOf(markdown: string): TableLines {
  const lines = normalizeNewlines(markdown).split('\n');
  const last = lines.findLastIndex((line) => !blankMarkdownLine(line));
  const above = last < 0 ? 0 : lines.findIndex((line) => !blankMarkdownLine(line));
  return { lines: lines.slice(above, last + 1), above };
}

/** The line, from 1, of a row that counts from 0: the delimiter row stands below the header. */
export function lineOfRow(row: number): number {
  return row === 0 ? 1 : row + 2;
}

/** How many of the lines belong to the table that begins with the first two. */
export function tableLength(lines: readonly string[]): number {
  const end = lines.findIndex((line, index) => index >= 2 && endsTable(line));
  return end < 0 ? lines.length : end;
}

const ROW_WITH_OUTER_PIPE = /^ {0,3}\|/;
const SMALLEST_TABLE = '|a|\n|-|\n';
const { table: TABLE } = Lexer.rules.block.gfm;

/** Whether the line is blank or begins a block of another kind. */
function endsTable(line: string): boolean {
  if (ROW_WITH_OUTER_PIPE.test(line)) return false;
  return blankMarkdownLine(line) || TABLE.exec(SMALLEST_TABLE + line)?.[0] === SMALLEST_TABLE;
}

export interface FilledCell {
  readonly column: number;
  /** Where the cell begins in its line. */
  readonly start: number;
  /** What stands between the pipes. */
  readonly source: string;
}

export function filledCells(line: string): FilledCell[] {
  const cells: FilledCell[] = [];
  let column = line.trimStart().startsWith('|') ? -1 : 0;
  let start = 0;
  let isFilled = false;
  let isEscaped = false;
  for (let at = 0; at <= line.length; at++) {
    const character = line[at];
    if (character === undefined || (character === '|' && !isEscaped)) {
      const source = isFilled ? line.slice(start, at) : '';
      if (source.trim()) cells.push({ column, start, source });
      column++;
      start = at + 1;
      isFilled = false;
    } else if (character !== ' ') isFilled = true;
    isEscaped = character === '\\' && !isEscaped;
  }
  return cells;
}

/** The Markdown in a cell, in which a pipe needs no backslash any more. */
export function cellMarkdown({ source }: FilledCell): string {
  return source.trim().replaceAll('\\|', '|');
}
