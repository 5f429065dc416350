/** Cells of a chart that should hold a number and hold other words. */
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { cellWords } from './cell-words.ts';
import { readChartNumber } from './written-numbers.ts';

export interface CellsWithoutNumber {
  /** Of the first one. Both count from 1, with the header and the names. */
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
      first ??= { row: row + 1, column: column + 1, words };
      count += 1;
    }
  }
  return first && { ...first, count };
}
