/*
 * Tries values against the formats for a slide's own objects and for its changes of inherited
 * ones.
 */
import { expect, test } from 'vitest';
import { fitsFormat } from '../../values/read-value.ts';
import { OBJECT_VALUE, OVERRIDES_VALUE } from './slide-object-formats.ts';

// Null removes an object known by a free id, but not the World. A changed `type` may be `chart` or
// `table` and no other.
test.each<[object, boolean]>([
  [{ logo: null, title: { frame: { width: 30 }, opacity: null, 'placeholder-layout': 'cover' } }, true],
  [{ table: { type: 'table' }, camera: { 'focal-length': 40, position: { z: 900 } } }, true],
  [{ title: { type: 'image' } }, false],
  [{ title: { id: 'heading' } }, false],
  [{ camera: { fill: 'none' } }, false],
  [{ world: null }, false],
])('a slide may change %o of what it inherits: %s', (overrides, fits) => {
  expect(fitsFormat(OVERRIDES_VALUE, overrides)).toBe(fits);
});

test('the objects of a slide say which placeholder they stand for, where there can be one', () => {
  const object = { id: 'a', frame: { x: 0, y: 0, width: 1, height: 1 }, 'placeholder-layout': 'cover' };
  const fitting = Object.keys(OBJECT_VALUE.records).filter((type) => fitsFormat(OBJECT_VALUE, { ...object, type }));
  // These kinds have the `placeholder-layout` key and require nothing that `object` lacks.
  expect(fitting).toEqual(['text', 'image', 'video', 'chart']); // a table's frame has no size
});
