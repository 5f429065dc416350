/*
 * Checks the offered languages against the Unicode ranges of the served fonts, with month and
 * weekday names as a sample of each language's letters.
 */
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { expect, test } from 'vitest';
import { presentationLanguages } from './presentation-languages.ts';

/** Those that some font draws as more than a box. */
const LETTERS = SERVED_FONT_FACES.filter(({ family }) => family !== 'Adobe NotDef').flatMap(({ unicodeRange }) =>
  unicodeRange.split(', ').map((part) => {
    const [first, last = first] = part.replace('U+', '').split('-');
    return { first: Number.parseInt(first!, 16), last: Number.parseInt(last!, 16) };
  }),
);

test('no language is offered whose letters no font has', () => {
  const missing = presentationLanguages('en').filter(({ tag }) => {
    // The first days of the months of 2026 fall on all seven weekdays, so twelve dates are enough
    // for every name.
    const months = Array.from({ length: 12 }, (_, month) =>
      new Date(2026, month, 1).toLocaleDateString(tag, { month: 'long', weekday: 'long', numberingSystem: 'latn' }),
    );
    // Composed letters are looked up as one code point, and characters that show nothing need no
    // font.
    return Array.from(
      months
        .join('')
        .normalize('NFC')
        .replaceAll(/\p{Default_Ignorable_Code_Point}/gu, ''),
    ).some((letter) => {
      const code = letter.codePointAt(0)!;
      return !LETTERS.some(({ first, last }) => first <= code && code <= last);
    });
  });
  expect(missing).toEqual([]);
});
