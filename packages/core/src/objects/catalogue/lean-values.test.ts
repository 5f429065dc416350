/*
 * Checks the round trip of a value: readFormatValue fills in what the record leaves out, and
 * leanValue must take out exactly that, so the result equals what was written.
 */
import { expect, test } from 'vitest';
import { readFormatValue } from '../../values/read-value.ts';
import type { ObjectType } from '../object-types.ts';
import { leanValue } from './lean-values.ts';
import type { ObjectProperty } from './object-properties.ts';
import { propertyValueFormat } from './property-formats.ts';

/**
 * One stop leaves out its position and the other gives it, so both cases pass through the list.
 */
const stops = [{ color: 'accent' }, { color: '#FFFFFF', position: 1 }];

test.each<[ObjectProperty, ObjectType, unknown]>([
  ['crop', 'image', { 'focal-point': { x: 0.2 } }],
  ['fill', 'shape', { type: 'radial', stops }],
  ['fill', 'shape', 'none'],
  ['model', 'text', { type: 'extrusion', depth: 1 }],
  ['repeater', 'icon', { copies: 3, position: { x: 40 } }],
  ['constraints', 'model', [{ id: 'look', type: 'aim', target: 'ball' }]],
  ['enter', 'text', { 'based-on': 'word', from: { opacity: 1, scale: 0 } }],
])('%s of a %s is written as it was read: %o', (property, type, value) => {
  // Each row needs a property that has a format for its kind.
  const format = propertyValueFormat(property, type)!;
  const read = readFormatValue(format, value, [property]);
  expect(leanValue(format, read)).toEqual(value);
});
