/*
 * Runs lists of changes through the readers for presentation and slide settings. The cases cover
 * malformed, unknown and repeated properties, the one setting that cannot be removed, and a
 * default that is stored as null.
 */
import { expect, test } from 'vitest';
import { canonicalPresentationChanges, canonicalSlidePropertyChanges } from './property-changes.ts';

// The name toString exists on every plain object by inheritance, so it shows that only a table's
// own keys count as settings.
test.each([
  [[], 'Presentation changes need at least one property.'],
  [[{ property: 'countdown', value: 90, extra: 1 }], 'Unknown presentation property.'],
  [
    [
      { property: 'selfPlaying', value: null },
      { property: 'selfPlaying', value: null },
    ],
    'Duplicate presentation property: self-playing.',
  ],
  [[{ property: 'toString', value: null }], 'Unknown presentation property.'],
])('%j is refused', (changes, message) => {
  expect(() => canonicalPresentationChanges(changes)).toThrow(message);
});

test('a presentation always has a language', () => {
  expect(() => canonicalPresentationChanges([{ property: 'locale', value: null }])).toThrow(
    expect.objectContaining({ name: 'AuthorError', authorMessage: { code: 'field.locale-required' } }),
  );
});

// False means the same as no setting, while 1 is refused instead of being taken for true.
test('what a slide has anyway is stored as nothing', () => {
  expect(canonicalSlidePropertyChanges([{ property: 'skipped', value: false }])).toEqual([
    { property: 'skipped', value: null },
  ]);
  expect(() => canonicalSlidePropertyChanges([{ property: 'skipped', value: 1 }])).toThrow(
    'updateSlideProperties.changes[0].value must be boolean or null',
  );
});
