/*
 * Checks that two presentations share one face for the same font: it outlives the first that drops
 * it, and goes when the other's list becomes empty.
 */
import { expect, test } from 'vitest';
import { dropFonts, useFonts } from './fonts.ts';

test('a font leaves the page with the last presentation that uses it', () => {
  const lost = { family: 'slide lost', url: 'data:font/woff2;base64,AAAA', weight: '400', style: 'normal' };
  const faces = () => [...document.fonts].filter(({ family }) => family.includes('slide lost')).length;
  useFonts('one', [lost]);
  useFonts('two', [lost]);
  dropFonts('one');
  expect(faces()).toBe(1);
  useFonts('two', []);
  expect(faces()).toBe(0);
  dropFonts('two');
});
