/*
 * Pins the full help text for a small schema that covers optional and required fields, lists of
 * values, arrays and alternatives.
 */
import { expect, test } from 'vitest';
import { fieldLines, schemaFields } from './field-lines.ts';

test('the fields of a request are listed as its schema describes them', () => {
  // Used twice with different descriptions: as the items of an array and as one of two
  // alternatives.
  const point = { type: 'object', properties: { x: { type: 'number' } }, required: ['x'] };
  const schema = {
    properties: {
      name: { type: ['string', 'null'], description: 'Its name.' },
      size: { enum: ['small', 'large', null] },
      fixed: { const: 1 },
      points: { type: 'array', items: { ...point, description: 'A corner.' } },
      place: { anyOf: [{ ...point, description: 'Anywhere.' }, { properties: { id: { type: 'string' } } }] },
    },
    required: ['name'],
  };
  // A "const" isn't interpreted, so "fixed" reads as "any".
  expect(fieldLines(schemaFields(schema), 2).join('\n')).toBe(`  name  string|null, required
      Its name.
  size  string|null, one of "small", "large", null
  fixed  any
  points  object[]
      A corner.
      x  number, required
  place  object
      Either: Anywhere.
      x  number, required
      Or:
      id  string`);
});
