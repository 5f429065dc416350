/*
 * Checks how the direction of mixed Latin and Arabic text is told, and when a line needs an
 * invisible mark.
 */
import { expect, test } from 'vitest';
import { nameKeptApart, readableLines, readingDirection } from './writing-direction.ts';

// A lone letter isn't counted as a word, so `A+` has no vote; `book = كتاب` is a tie of one to
// one, which the first letter decides.
test.each([
  ['Python لغة سهلة!', 'rtl', 'rtl'],
  ['A+ ممتاز', 'rtl', 'rtl'],
  ['React Native إطار', 'ltr', 'rtl'],
  ['The word سلام means peace.', 'ltr', 'rtl'],
  ['ليلى works at Horizon Inc.', 'ltr', 'rtl'],
  ['book = كتاب', 'ltr', 'rtl'],
  ['Horizon Inc.', 'ltr', 'ltr'],
  ['+25%', 'ltr', 'ltr'],
])('“%s” is read from the side of its words, and among Arabic words from theirs', (words, elsewhere, amongArabic) => {
  expect([readingDirection(words), readingDirection(words, true)]).toEqual([elsewhere, amongArabic]);
});

test('lines that begin with a foreign name are marked, and sentences around a name aren’t', () => {
  expect(readableLines('Python لغة سهلة!\nسهلة\nHello!')).toBe('\u200FPython لغة سهلة!\nسهلة\nHello!');
  // Without its closing isolate this line would be marked too, since three of its five words are
  // Arabic.
  const sentence = `${nameKeptApart('Python لغة سهلة جدا')} blinks`;
  expect(readableLines(sentence)).toBe(sentence);
});
