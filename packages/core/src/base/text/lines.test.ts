/*
 * Checks how line breaks are unified and where the next line begins.
 */
import { expect, test } from 'vitest';
import { lineEndAfter, normalizePresentationSource } from './lines.ts';

test('every kind of line break is read as one line feed', () => {
  // `\r\r\n` counts as two breaks: a lone `\r`, then `\r\n` as one.
  expect(normalizePresentationSource('\ufeffa\r\r\nb\rc\n')).toBe('a\n\nb\nc\n');
});

test('the next line begins after the break, or where the text ends', () => {
  expect([0, 1, 2].map((offset) => lineEndAfter('a\nb', offset))).toEqual([2, 2, 3]);
});
