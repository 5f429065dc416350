/*
 * Checks how a text's own values, its style and the defaults combine into one resolved look. The
 * helper `resolved` passes an object of type `text` through `resolveTextStyleValues` with a fixed
 * set of four colours, so each test gives only the values it is about. The later tests cover the
 * cases where plain precedence isn't enough: scripts with marks, shrunken words, columns, writing
 * direction and the fill behind a shape's words.
 */
import { expect, test } from 'vitest';
import type { Gradient } from '../records/property-values.ts';
import { resolveTextStyleValues, type StyledObject } from './text-style-values.ts';

const roles = { text: '#111111', background: '#FFFFFF', accent: '#1F3A8A', sun: '#FFDD55' };
const resolved = (object: Partial<StyledObject>, style = {}, scale = 1) =>
  resolveTextStyleValues(style, { type: 'text', ...object }, roles, scale);

test('takes the own value, else the style, else the default', () => {
  expect(resolved({ fontWeight: 700 }, { fontWeight: 300, fontFamily: 'display' })).toMatchObject({
    fontWeight: 700,
    fontFamily: 'display',
    fontSize: 32,
    lineHeight: 1.2,
    paragraphSpacing: 16,
    listIndent: 24,
    color: 'text',
  });
  // Default lengths grow with the default scale: 32 × 2 gives the font size, 4 × 2 the quote rule.
  expect(resolved({}, {}, 2)).toMatchObject({ fontSize: 64, columnGutter: 96, quoteRule: 8, ruleWeight: 4 });
});

test('leaves room between the lines of letters with marks above and below', () => {
  const lineHeight = (object: Partial<StyledObject>, given: number) =>
    resolved(object, { lineHeight: given }).lineHeight;
  expect([lineHeight({ text: 'ที่นี่' }, 0.9), lineHeight({ text: 'تقرير' }, 1.08)]).toEqual([1.32, 1.2]);
  // An own line height of 1 stands, even for Thai. A style's 1.25 stays too, although 0.9 became
  // 1.32, so the least room is no plain maximum.
  expect([lineHeight({ text: 'ที่นี่', lineHeight: 1 }, 0.9), lineHeight({ text: 'ที่นี่' }, 1.25)]).toEqual([1, 1.25]);
});

test('shrinks what the object does not set itself', () => {
  // The style gives no paragraph spacing, so it follows from the shrunken font size: 40 × 0.5 =
  // 20, and half of that is 10.
  expect(resolved({ fitScale: 0.5 }, { fontSize: 40, listIndent: 30 })).toMatchObject({
    fontSize: 20,
    listIndent: 15,
    paragraphSpacing: 10,
    quoteGap: 8,
  });
  expect(resolved({ fitScale: 0.5, fontSize: 40 }, { fontSize: 20 }).fontSize).toBe(40);
});

test('aligns columns at the top and words at the side where they begin', () => {
  expect(resolved({ columnCount: 2, verticalAlign: 'bottom' }).verticalAlign).toBe('top');
  expect(resolved({ textDirection: 'rtl' })).toMatchObject({ align: 'right', direction: 'rtl' });
  expect(resolved({ textDirection: 'rtl' }, { align: 'center' }).align).toBe('center');
});

test('colours the words of a shape so that they read on its fill', () => {
  const color = (object: Partial<StyledObject>, style = {}) => resolved({ type: 'shape', ...object }, style).color;
  expect(color({})).toBe('background'); // on the accent colour
  expect(color({ fill: { type: 'solid', color: 'sun' } })).toBe('text');
  // Nearly transparent black over the white background is still close to white, so dark words read
  // better.
  expect(color({ fill: { type: 'solid', color: '#00000010' } })).toBe('text');
  expect(color({ fill: { type: 'none' } })).toBe('text');
  expect(color({}, { color: 'muted' })).toBe('muted');

  const stops = [{ color: 'accent' }, { color: 'sun' }];
  const fill: Gradient = { type: 'linear', angle: 90, stops };
  const frame = { x: 500, y: 0, width: 400, height: 200 };
  // The gradient runs from dark blue at the left to yellow at the right, and the side where the
  // words begin decides. The frame's own x of 500 must not count.
  expect(color({ fill, frame, align: 'left' })).toBe('background');
  expect(color({ fill, frame, align: 'right' })).toBe('text');
});
