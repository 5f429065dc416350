/** Cells of a chart that should hold a number and hold other words. */
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { cellWords } from './cell-words.ts';
import { isSpreadsheetError } from './spreadsheet-errors.ts';
import { readChartNumber } from './written-numbers.ts';

export interface CellsWithoutNumber {
  /** Of the first one that was meant to be a number, or else of the first. Both count from 1, with the header and the names. */
  readonly row: number;
  readonly column: number;
  readonly words: string;
  /** How many there are. */
  readonly count: number;
}

/** Empty cells have no value, and that is fine. A counter shows only its first one. */
export function chartCellsWithoutNumber(table: RichTextNode, isCounter: boolean): CellsWithoutNumber | undefined {
  const rows = table.content ?? [];
  let first: Omit<CellsWithoutNumber, 'count'> | undefined;
  let count = 0;
  for (const [row, { content: cells = [] }] of (isCounter ? rows.slice(0, 2) : rows).entries()) {
    if (row === 0) continue;
    for (const [column, cell] of (isCounter ? cells.slice(0, 2) : cells).entries()) {
      if (column === 0) continue;
      const words = cellWords(cell);
      if (words === '' || readChartNumber(words)) continue;
      count += 1;
      if (first && (isMeantAsNumber(first.words) || !isMeantAsNumber(words))) continue;
      first = { row: row + 1, column: column + 1, words };
    }
  }
  return first && { ...first, count };
}

/** Whether somebody misses a number there. Words without digits, such as "n/a", are written on purpose. */
export function isMeantAsNumber(words: string): boolean {
  return /\p{Nd}/u.test(words) || isSpreadsheetError(words);
}
