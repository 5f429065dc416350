/*
 * Checks on random pieces that comparing texts piece by piece agrees with comparing the joined
 * strings.
 */
import { array, assert, constantFrom, integer, property } from 'fast-check';
import { expect, test } from 'vitest';
import { LongText } from './long-text.ts';

/**
 * So few pieces, one of them empty, make it likely that a replaced piece leaves the text equal.
 */
const piece = constantFrom('', 'a', 'b\n', '\n', 'one\ntwo\n', 'c');

test('texts in pieces are compared as the texts that they are', () => {
  const change = { at: integer({ min: 0, max: 11 }), to: piece };
  assert(
    property(array(piece, { minLength: 12, maxLength: 12 }), change.at, change.to, (pieces, at, to) => {
      const [before, after] = [new LongText(pieces), new LongText(pieces.with(at, to))];
      const [old, text] = [String(before), String(after)];
      expect([before.equals(after), after.says(old), before.says(old)]).toEqual([old === text, old === text, true]);
      // One piece against twelve: the bounds differ, so equal texts mostly have to be joined to be
      // found equal.
      expect(new LongText([old]).equals(after)).toBe(old === text);
    }),
  );
});
