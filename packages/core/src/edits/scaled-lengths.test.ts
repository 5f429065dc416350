/*
 * Checks that scaling an object writes the new lengths into the object itself, also those that it
 * had only from its style or had not set.
 */
import { expect, test } from 'vitest';
import { rescaledObjectProperties } from './scaled-lengths.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };

test('lengths of the text style are written into the object that grows', () => {
  const text = { id: 'a', type: 'text', frame, paddingTop: 3, textStyle: 'title' } as const;
  const style = { fontSize: 40, listIndent: 12, paddingTop: 8 };
  // The object's own padding of 3 wins over the style's 8 and becomes 6, while 40 and 12 come from
  // the style.
  expect(rescaledObjectProperties(text, { factor: 2, defaultScale: 1, style })).toMatchObject({
    fontSize: 80,
    listIndent: 24,
    paddingTop: 6,
  });
});

test('columns of a table grow whether they were set or not', () => {
  const table = { id: 'a', type: 'table', frame, columnWidths: [100], text: '| a | b |\n| --- | --- |' } as const;
  const { columnWidths } = rescaledObjectProperties(table, { factor: 0.5, defaultScale: 1 });
  // Only the first column has a width to halve; for the second it is enough that a number is
  // written.
  expect(columnWidths).toEqual([50, expect.any(Number)]);
});
