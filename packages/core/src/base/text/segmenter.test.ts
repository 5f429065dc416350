/*
 * Checks that segmenting a long text in stretches gives the same pieces as the platform's
 * segmenter on the whole text, and that an unusable locale still gives a segmenter.
 */
import { expect, test } from 'vitest';
import { segmenter } from './segmenter.ts';

test('a long text falls into the same pieces as in one go', () => {
  const phrases = [
    'It’s 3.5 km. ',
    'a\u0301 👨‍👩‍👧!\r\n',
    '日本語の文章、',
    'です。ｶﾞ',
    'ภาษาไทย ',
    '\u0e33\u0e33 ',
    '«b»\n\n',
  ];
  // The phrases of a fixed shuffle, so that every pair meets at the places where the text is cut.
  const shuffled = Array.from({ length: 3000 }, (_, at) => phrases[(at * at + (at >> 3)) % phrases.length]).join('');
  // The 2500 accents belong to one character, longer than a stretch of 1000, so the stretch has to
  // grow before any piece is certain.
  const text = `${shuffled}${'ประเทศไทย日本語'.repeat(300)}a${'\u0301'.repeat(2500)} 👨‍👩‍👧`;
  for (const granularity of ['grapheme', 'word', 'sentence'] as const) {
    const whole = Array.from(new Intl.Segmenter('ja', { granularity }).segment(text), ({ segment }) => segment);
    const pieces = [...segmenter('ja', granularity).segment(text)];
    expect(pieces.map(({ segment }) => segment)).toEqual(whole);
    // Each index must count from the start of the whole text, not of its stretch.
    expect(pieces.every(({ segment, index }) => text.startsWith(segment, index))).toBe(true);
  }
});

test('a text that names no locale gives a working segmenter', () => {
  // `Intl.Segmenter` throws for a malformed locale, and `und` takes its place.
  const words = [...segmenter('no such locale', 'word').segment('two words')];
  expect(words.filter(({ isWordLike }) => isWordLike).map(({ segment }) => segment)).toEqual(['two', 'words']);
});
