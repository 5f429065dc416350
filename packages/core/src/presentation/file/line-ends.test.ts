/*
 * Checks that a text with line feeds takes on the line ends of the file it replaces, uniform or
 * mixed.
 */
import { expect, test } from 'vitest';
import { withLineEndsOf } from './line-ends.ts';

test.each([
  ['a\nb\n', 'a\nnew\nb\n', 'a\nnew\nb\n'],
  ['a\r\nb', 'a\nnew\nb', 'a\r\nnew\r\nb'],
  ['a\r\nb\nc\rd\n\r\ne', 'a\nnew\nb\nd\n\ne\nf', 'a\r\nnew\r\nb\nd\n\r\ne\r\nf'],
])('lines keep their ends, and new ones get that of the first: %j', (file, text, expected) => {
  expect(withLineEndsOf(file, text)).toBe(expected);
});
