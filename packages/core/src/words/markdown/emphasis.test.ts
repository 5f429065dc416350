/*
 * Checks the kinds that flanking rests on: beyond the text is space, and a surrogate pair read
 * backwards counts whole.
 */
import { expect, test } from 'vitest';
import { characterKind } from './emphasis.ts';

test.each([
  ['a', -1, -1, 'space'],
  ['a', 1, 1, 'space'],
  ['\u00a0', 0, 1, 'space'],
  ['€', 0, 1, 'punct'],
  ['🙂', 1, -1, 'punct'],
  ['𠮷', 1, -1, 'other'],
] as const)('%j at %i, looking in direction %i, is of the kind %s', (text, offset, direction, kind) => {
  expect(characterKind(text, offset, direction)).toBe(kind);
});
