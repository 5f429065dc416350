import { expect, test } from 'vitest';
import { lineEndAfter, lineRange, normalizePresentationSource } from './lines.ts';

test('every kind of line break is read as one line feed', () => {
  expect(normalizePresentationSource('\ufeffa\r\r\nb\rc\n')).toBe('a\n\nb\nc\n');
});

test.each([
  ['a\r\nb', 2, { start: 3, end: 4 }],
  ['a\n', 1, { start: 0, end: 2 }],
  ['a\n', 2, { start: 2, end: 2 }],
  ['a\n', 3, undefined],
  ['a\rb\n', 0, { start: 0, end: 2 }],
])('%j, line %i', (text, line, range) => {
  expect(lineRange(text, line)).toEqual(range);
});

test('the next line begins after the break, or where the text ends', () => {
  expect([0, 1, 2].map((offset) => lineEndAfter('a\nb', offset))).toEqual([2, 2, 3]);
});
