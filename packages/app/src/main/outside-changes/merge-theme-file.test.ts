/*
 * Runs the theme merge on plain values, each row giving base, live, file and the expected result.
 * The rows cover merging by key or id, and the values taken whole, where the file wins if both
 * sides changed them.
 */
import { expect, test } from 'vitest';
import { mergeThemeValue } from './merge-theme-file.ts';

/**
 * Objects in a list are matched by their ids; the shared type lets two versions of one be merged
 * by property, as with x and y below.
 */
const object = (id: string, more: object = {}) => ({ id, type: 'text', ...more });

test.each([
  [
    'single values',
    { a: 1, b: { c: 1, d: 1 } },
    { a: 2, b: { c: 2, d: 1 } },
    { a: 3, b: { c: 1, d: 2 } },
    { a: 3, b: { c: 2, d: 2 } },
  ],
  ['what one side deleted', { a: 1, b: 1 }, { b: 1 }, { a: 1, b: 2 }, { b: 2 }],
  [
    'objects, which come in their places',
    [object('a'), object('b')],
    [object('b'), object('mine'), object('a', { x: 1 })],
    [object('a', { y: 1 }), object('theirs'), object('b')],
    [object('b'), object('mine'), object('a', { x: 1, y: 1 }), object('theirs')],
  ],
  ['lists of numbers, as a whole', [1, 2], [1, 3], [2, 2], [2, 2]],
  [
    'what became another kind of thing, as a whole',
    { type: 'solid', color: 'a' },
    { type: 'solid', color: 'b' },
    { type: 'gradient', stops: [] },
    { type: 'gradient', stops: [] },
  ],
])('merges %s', (_, base, live, file, merged) => {
  expect(mergeThemeValue({ base, live, file })).toEqual(merged);
});
