/*
 * Fixes which property defaults a file may leave out and which it must spell out. The two tables
 * make the same call and expect opposite answers: a concrete value, or the symbol that says the
 * value has to be written. The last two tests cover defaults at a theme's scale and what records
 * in memory drop.
 */
import { expect, test } from 'vitest';
import { descriptorDefault, keptPropertyValue, NO_CANONICAL_DEFAULT, objectPropertyDefault } from './defaults.ts';
import type { ObjectProperty } from './object-properties.ts';

type Judged = Parameters<typeof objectPropertyDefault>[0];

// The stroke weight of 0 is a length too, but 0 doubled is still 0, so no scale can change it.
test.each<[string, Judged, ObjectProperty, unknown]>([
  ['a fraction', { type: 'shape' }, 'opacity', 1],
  ['a fill', { type: 'shape' }, 'fill', { type: 'solid', color: 'accent' }],
  ['no line at all', { type: 'text' }, 'strokeWeight', 0],
  ['the strength of a sun', { type: 'light', lightType: 'directional' }, 'intensity', 1],
])('files leave out %s', (_, object, property, value) => {
  expect(objectPropertyDefault(object, property)).toEqual(value);
});

// The line height is refused here because the text names a style, which may set another one.
test.each<[string, Judged, ObjectProperty]>([
  ['a length: another theme may have another scale', { type: 'text' }, 'fontSize'],
  ['the thickness of a path', { type: 'path' }, 'strokeWeight'],
  ['the size of an area light', { type: 'light', lightType: 'area' }, 'size'],
  ['what a text style would set', { type: 'text', textStyle: 'title' }, 'lineHeight'],
  ['the side of words, which their direction decides', { type: 'text' }, 'align'],
  ['the anchor point', { type: 'shape' }, 'anchorPoint'],
  ['the watts that a lamp needs', { type: 'light', lightType: 'spot' }, 'intensity'],
  ['a property of other kinds', { type: 'line' }, 'columnCount'],
])('files keep %s', (_, object, property) => {
  expect(objectPropertyDefault(object, property)).toBe(NO_CANONICAL_DEFAULT);
});

test('lengths follow the default scale of the theme', () => {
  expect(descriptorDefault('text', 'fontSize', 0.5)).toBe(16);
  // Both sides scale: 200 × 1.5 = 300.
  expect(descriptorDefault('light', 'size', 1.5)).toEqual({ x: 300, y: 300 });
  // A line height carries no length exponent, so the scale leaves it alone.
  expect(descriptorDefault('text', 'lineHeight', 0.5)).toBe(1.2);
  expect(descriptorDefault('chart', 'fontSize')).toBeUndefined();
});

test('records in memory hold nothing that goes without saying', () => {
  expect(keptPropertyValue('light', 'castShadow', false)).toBeUndefined();
  expect(keptPropertyValue('light', 'castShadow', true)).toBe(true);
});
