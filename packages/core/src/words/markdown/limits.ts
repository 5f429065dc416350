/**
 * How deep Markdown may nest and how much of a table is read and drawn. Lexer, reader and writer count the cells of a
 * row by the same rule, so they agree where a large table is cut.
 */

/** The deepest nesting of words in words, and of lists and quotes. */
export const MAX_MARKDOWN_NESTING = 100;

/** The most cells of a table that is read whole, its header included. */
export const MAX_TABLE_CELLS = 62_700;

export interface TableExtent {
  readonly across: number;
  /** Counts the header. */
  readonly down: number;
}

/** The columns and rows that are drawn of a table with that many columns. */
export function drawnTableExtent(columns: number): TableExtent {
  const across = Math.min(columns, MAX_TABLE_CELLS);
  return { across, down: Math.max(1, Math.floor(MAX_TABLE_CELLS / across)) };
}

/** The number of cells in the line of a table, which is not lexed for it: a pipe in code counts like any other. */
export function tableRowCellCount(line: string): number {
  const row = line.trim();
  let pipes = 0;
  let lastPipe = -1;
  for (let at = 0; at < row.length; at++) {
    if (row[at] === '\\') at++;
    else if (row[at] === '|') {
      pipes++;
      lastPipe = at;
    }
  }
  const outer = (row.startsWith('|') ? 1 : 0) + (row !== '' && lastPipe === row.length - 1 ? 1 : 0);
  return pipes + 1 - outer;
}

/** The text with its tabs written as blanks, up to stops of four columns. */
export function expandTabs(text: string, startColumn = 0): string {
  return text
    .split('\t')
    .reduce((written, piece) => written + ' '.repeat(4 - ((startColumn + written.length) & 3)) + piece);
}
