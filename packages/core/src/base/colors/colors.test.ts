/*
 * Checks how colour texts are recognised, brought to one written form, and turned into channels
 * and back.
 */
import { expect, test } from 'vitest';
import {
  canonicalColor,
  colorHex,
  hexColorDigits,
  isColorText,
  isHexColor,
  opaqueHexColor,
  parseHexColor,
  resolvedColor,
} from './colors.ts';

// Short forms are doubled digit by digit first, so #abcf becomes AABBCCFF and then loses its
// opaque FF, while #FFFFFFfe keeps its alpha. Five digits are no colour and stay.
test.each([
  ['#abc', '#AABBCC'],
  ['#abcf', '#AABBCC'],
  ['#abcd', '#AABBCCDD'],
  ['#ffffffff', '#FFFFFF'],
  ['#FFFFFFfe', '#FFFFFFFE'],
  ['#12345', '#12345'],
  ['accent', 'accent'],
])('%s is kept as %s', (written, kept) => {
  expect(canonicalColor(written)).toBe(kept);
});

test('the whole text must be the colour', () => {
  const texts = ['#abc', '#abc\n', ' #abc', '#12345', 'accent-2', 'Accent', 'accent-', 'accent--2', '2nd', ''];
  expect(texts.filter(isColorText)).toEqual(['#abc', 'accent-2']);
  expect(isHexColor('accent')).toBe(false);
});

test('digits keep the letter case of their author', () => {
  expect(hexColorDigits('#aBcd')).toBe('aaBBccdd');
  expect(opaqueHexColor('#aBcd')).toBe('#aaBBcc');
});

test('a colour reads as channels and is written without its alpha', () => {
  // The last digit 3 doubles to 33, which is 51 of 255, so 0.2.
  expect(parseHexColor('#f003')).toEqual({ r: 1, g: 0, b: 0, a: 0.2 });
  expect(colorHex(parseHexColor('#12ab9f80')!)).toBe('#12AB9F');
});

test('a role stands for its colour in the scheme, and never for a member of every object', () => {
  expect(resolvedColor('text', { text: '#fff' })).toEqual({ r: 1, g: 1, b: 1, a: 1 });
  expect(resolvedColor('constructor', { text: '#fff' })).toBeUndefined();
});
