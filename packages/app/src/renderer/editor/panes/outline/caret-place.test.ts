/*
 * Checks in a laid-out textarea which visual row the caret is in and which offset lies at the same
 * horizontal place in another row. Wrapped lines count as rows, so the field needs a fixed width
 * and a place in the document.
 */
import { afterEach, expect, test } from 'vitest';
import { caretRow, offsetInRow } from './caret-place.ts';

afterEach(() => document.body.replaceChildren());

/** Five letters fit into a line. */
function fieldOf(value: string, caret: number, direction = 'ltr'): HTMLTextAreaElement {
  const field = document.createElement('textarea');
  field.style.cssText = `font:20px monospace;width:66px;padding:0 3px;border:0;direction:${direction};scrollbar-width:none`;
  field.value = value;
  document.body.append(field);
  field.setSelectionRange(caret, caret);
  return field;
}

const rowOf = (value: string, caret: number) => {
  const { isFirst, isLast } = caretRow(fieldOf(value, caret));
  return `${isFirst ? 'first' : ''}${isLast ? 'last' : ''}`;
};

test('lines that wrap are rows, and so is an empty one at the end', () => {
  expect(rowOf('', 0)).toBe('firstlast');
  expect(rowOf('abcde fgh', 2)).toBe('first');
  expect(rowOf('abcde fgh', 7)).toBe('last');
  expect([rowOf('ab\n', 2), rowOf('ab\n', 3)]).toEqual(['first', 'last']);
  expect(rowOf('a\n\nb', 2)).toBe('');
});

// In the first case the caret stands two letters into "cdefg", which leads to offset 2 above. In
// the second it stands four letters in, but "hi" is shorter, so it stops at its end, 11. The emoji
// takes five code units, 3 to 8, and the caret lands behind it, not inside.
test.each([
  ['ab\ncdefg\nhi', 5, 'above', 2],
  ['ab\ncdefg\nhi', 7, 'below', 11],
  ['ab\n\nhi', 1, 'below', 3],
  ['abcde fgh', 8, 'above', 2],
  ['ab\n👩‍👧c', 2, 'last', 8],
] as const)('in %j from %i, %s', (value, caret, row, offset) => {
  const field = fieldOf(value, caret);
  expect(offsetInRow(field, row, caretRow(field).x)).toBe(offset);
});

test('words from right to left begin at the right', () => {
  // Three letters into the first word; the second begins at 5, so the same place is 8.
  const field = fieldOf('שלום\nעולם', 3, 'rtl');
  expect(offsetInRow(field, 'below', caretRow(field).x)).toBe(8);
});
