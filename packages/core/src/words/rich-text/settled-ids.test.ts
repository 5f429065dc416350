/*
 * Compares whole output texts, because settling one repeated id respells everything else too.
 */
import { expect, test } from 'vitest';
import { withSettledParagraphIds } from './settled-ids.ts';

test('an id stands once in a text, at its first paragraph', () => {
  expect(withSettledParagraphIds('_a_ <!-- id: a -->\n\n- b <!-- id: a -->\n- c <!-- id: c --> d <!-- id: c -->')).toBe(
    '*a* <!-- id: a -->\n\n- b\n- c d <!-- id: c -->',
  );
  // No id repeats here, so the underscores stay.
  expect(withSettledParagraphIds('_a_ <!-- id: a -->')).toBe('_a_ <!-- id: a -->');
});
