/**
 * Markdown tables and SVG path data.
 */
import type { AnyMessage } from '../any-message.ts';
import { englishNumber, type Sentences, tableSubject, type TableSubject, type Texts } from './words.ts';

/**
 * Words the errors found in Markdown tables and in SVG path data. The two cell errors put a
 * position before a nested message, which `word` turns into text; `table.object-error` first takes
 * out row, column and reason, so that only the table's own values reach `tableSubject`. Rows,
 * columns and character offsets are printed as passed, with no offset added, while the cell,
 * length and point maximums go through `englishNumber`. Where two counts meet, each has its own
 * plural: 5 cells and 1 column give "This row has 5 cells. The table has 1 column."
 */
export const tableAndPathMessages = {
  'table.expected-one': () => 'This block must be exactly one Markdown table.',
  'table.comment-after': () => 'An HTML comment can’t follow a table. Move it into a text block, or remove it.',
  'table.expected-gfm': () => 'This block isn’t one Markdown table with a header row and a divider row.',
  'table.excess-cells': ({ cells, columns }: { cells: number; columns: number }) =>
    `This row has ${cells} ${cells === 1 ? 'cell' : 'cells'}. The table has ${columns} ${columns === 1 ? 'column' : 'columns'}.`,
  'table.too-many-cells': ({ maximum }: { maximum: number }) =>
    `A table can have at most ${englishNumber(maximum)} cells.`,
  'table.no-cells': () => 'A table needs at least one cell.',
  'table.unequal-rows': () => 'Every table row must have the same number of cells.',
  'table.invalid-cell': () => 'A cell must contain one line of text. Cells can’t be merged.',
  'table.cell-error': ({ row, column, reason }: { row: number; column: number; reason: AnyMessage }, word) =>
    `Table row ${row}, column ${column}: ${word(reason)}`,
  'table.object-error': (
    { row, column, reason, ...table }: TableSubject & { row: number; column: number; reason: AnyMessage },
    word,
  ) => `${tableSubject(table)}, row ${row}, column ${column}: ${word(reason)}`,
  'path.geometry': ({ at }: Texts<'at'>) =>
    `"${at}" must be SVG path data whose coordinates from 0 to 1 span the object’s frame.`,
  'path.number': ({ offset }: { offset: number }) => `Path data needs a number at character ${offset}.`,
  'path.non-finite': ({ offset }: { offset: number }) =>
    `Path data has a number at character ${offset} that’s too large.`,
  'path.arc-flag': ({ offset }: { offset: number }) => `Path data needs an arc flag of 0 or 1 at character ${offset}.`,
  'path.too-long': ({ limit }: { limit: number }) =>
    `Path data can be at most ${englishNumber(limit)} characters long.`,
  'path.no-move': () => 'Path data must start with a move command, M or m.',
  'path.no-command': () =>
    'Path data has a number after a close command, Z or z. Put a command such as M or L before the number.',
  'path.command': ({ command }: Texts<'command'>) => `Path data command "${command}" isn’t supported.`,
  'path.empty': () => 'Path data draws nothing.',
  'path.points': ({ limit }: { limit: number }) => `A path can have at most ${englishNumber(limit)} points.`,
} satisfies Sentences;
