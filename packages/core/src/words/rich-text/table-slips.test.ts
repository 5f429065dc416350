import { expect, test } from 'vitest';
import { tableSpans } from './table-slips.ts';

test('spans with unread pairs are told by the line of their row', () => {
  const table = '\n| [a]{x=1} | b |\n| - | - |\n| c | *[d \\| `e\\|f`]{color=?}* |\n| - [g]{color=red} | [h]{y=2 z=3}';
  const found = tableSpans(table).map(({ line, unread }) => [line, ...unread.map((pair) => pair.raw)]);
  expect(found).toEqual([
    [2, 'x=1'],
    [4, 'color=?'],
    [5, 'y=2', 'z=3'],
  ]);
  // A third cell in two columns makes the table unsound.
  expect(tableSpans(`${table} | too many`)).toEqual([]);
});
