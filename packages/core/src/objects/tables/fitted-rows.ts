/**
 * Tables with more rows than there is room for are set smaller, as far as they can still be read. The heights are
 * estimated without a page and its fonts, so every program sets a table alike.
 */
import { largest } from '../../base/numbers/rounding.ts';
import { sharedTable } from '../../words/rich-text/semantic-tree.ts';
import { semanticPlainText } from '../../words/rich-text/text-blocks.ts';
import { estimatedBox, LABEL_LINE_HEIGHT } from '../paint/text-widths.ts';
import { type Table, type TableTheme, typeOf } from './fitted-columns.ts';
import { paintedTableColumns, tableShapeOf } from './tracks.ts';

/** The smallest letters that can still be read in a room, at a default scale of 1. */
const READABLE = 24;

/** Few steps, so that letters keep their size while somebody types. */
const SIZES = [1, 0.9, 0.8, 0.7, 0.6, 0.5];

/** The least room on every side of words, of their size, and of those that can't be any smaller. */
const [LEAST_INSET, LAST_INSET] = [0.35, 0.2];

interface RowType {
  readonly fontSize: number;
  readonly inset: number;
}

/**
 * The table with rows so low that they fit into the height: first they lose the air around their words, then these become
 * smaller. When that isn't enough it has the smallest letters that can be read.
 */
export function withRowsFitting<Placed extends Table>(table: Placed, height: number, theme: TableTheme): Placed {
  const type = typeOf(table, theme);
  const { rows, columns } = tableShapeOf(table);
  const widths = paintedTableColumns(table, columns, theme.defaultScale);
  /** What the words leave free. Of a table with thousands of rows nobody needs to know how they break. */
  const airAt = (row: RowType): number => {
    const line = row.fontSize * type.lineHeight;
    const air = height - rows * line;
    return air < 0 ? air : height - linesOfRows(table, type.tracking, widths, row) * line;
  };
  const fits = (row: RowType) => airAt(row) >= rows * 2 * row.inset;
  if (fits(type)) return table;

  const least = Math.min(type.fontSize, READABLE * theme.defaultScale);
  const tightAt = (fontSize: number, inset: number): RowType => {
    return { fontSize: Math.round(fontSize), inset: Math.min(type.inset, Math.round(fontSize * inset)) };
  };
  const tight = [
    ...SIZES.map((factor) => tightAt(Math.max(least, type.fontSize * factor), LEAST_INSET)),
    tightAt(Math.max(least, type.fontSize * SIZES.at(-1)!), LAST_INSET),
  ];
  const fitting = tight.find(fits);
  if (!fitting) return { ...table, ...tight.at(-1) };
  const free = Math.min(type.inset, airAt(fitting) / rows / 2) - fitting.inset;
  // With more air beside them, words may need more lines.
  const roomy = [1, 0.75, 0.5, 0.25].map((share) => ({
    ...fitting,
    inset: fitting.inset + Math.floor(free * share),
  }));
  return { ...table, ...(roomy.find(fits) ?? fitting) };
}

function linesOfRows(
  { text = '' }: Table,
  tracking: number,
  widths: readonly number[],
  { fontSize, inset }: RowType,
): number {
  const rows = sharedTable(text).table?.content ?? [];
  return rows.reduce((sum, { content: cells = [] }, row) => {
    const face = { weight: row === 0 ? 700 : 400, tracking };
    const heights = cells.map((cell, column) => {
      const paragraphs = semanticPlainText(cell.content ?? []).split('\n');
      return estimatedBox(paragraphs, face, (widths[column]! - 2 * inset) / fontSize).height;
    });
    return sum + largest(heights, LABEL_LINE_HEIGHT) / LABEL_LINE_HEIGHT;
  }, 0);
}
