/*
 * Checks that colours survive the way into a style text and back, and that other texts don't get
 * through.
 */
import { expect, test } from 'vitest';
import { colorCss, colorOfCss } from './color-css.ts';

test.each([
  ['accent', 'var(--color-accent)'],
  ['brand-2', 'var(--color-brand-2)'],
  ['#E85D3F', '#E85D3F'],
  ['#E85D3F80', '#E85D3F80'],
])('writes %s and reads it back', (color, css) => {
  expect(colorCss(color)).toBe(css);
  expect(colorOfCss(css)).toBe(color);
});

test('writes no other text into a style', () => {
  expect(colorCss('red;background:url(//example.com)')).toBe('#00000000');
  expect(colorCss('accent)')).toBe('#00000000');
  // A single trailing semicolon is enough to miss the pattern.
  expect(colorOfCss('var(--color-accent);')).toBeUndefined();
});
