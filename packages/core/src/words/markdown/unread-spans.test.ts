/*
 * Checks that spans with unread pairs are reported by the line where they begin, counted from 1,
 * inside emphasis, lists, quotes and tables.
 */
import { expect, test } from 'vitest';
import { unreadSpans } from './unread-spans.ts';

test('spans with unread pairs are told by line, wherever they stand', () => {
  const lines = [
    'a [b]{color=red}',
    '*c\n[d]{x=1}*',
    '\n- e\n  > f\n  > - [g\n  > h [i]{x=2}]{x=3 color=?}',
    '\nj|k\n-|-\nl|m\n[n]{x=4}|',
  ];
  const found = unreadSpans(lines.join('\n')).map(({ line, unread }) => [line, ...unread.map((pair) => pair.raw)]);
  expect(found).toEqual([
    [3, 'x=1'],
    [7, 'x=3', 'color=?'],
    [8, 'x=2'],
    [13, 'x=4'],
  ]);
});
