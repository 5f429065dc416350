/*
 * Checks that keys change between the spelling of files and that of memory and back, that values
 * and foreign objects are left alone, and that descriptors are given both their own file spelling
 * and that of their components.
 */
import { expect, test } from 'vitest';
import { camelCaseKeys, descriptorsWithSourceKeys, kebabCaseKeys, sourceKeyIn } from './keys.ts';

test('keys change their spelling at every depth, in place', () => {
  const memory = { saveId: 1, mp4Video: [{ fadeIn: null }], plain: 'saveId' };
  const file = { 'save-id': 1, 'mp4-video': [{ 'fade-in': null }], plain: 'saveId' };
  // Compared as JSON because that also holds the order of the keys, which `toEqual` ignores.
  expect(JSON.stringify(kebabCaseKeys(memory))).toBe(JSON.stringify(file));
  expect(camelCaseKeys(file)).toEqual(memory);
});

test('a key named like the prototype stays an entry, and other objects stay what they are', () => {
  // `JSON.parse` makes `__proto__` an own entry; copying it by plain assignment would set the
  // prototype instead and lose the entry.
  const spelled = camelCaseKeys(JSON.parse('{"__proto__":{"a-b":1}}')) as object;
  expect(JSON.stringify(spelled)).toBe('{"__proto__":{"aB":1}}');
  expect(Object.getPrototypeOf(spelled)).toBe(Object.prototype);
  const bytes = new Uint8Array(1);
  expect(kebabCaseKeys({ bytes })).toEqual({ bytes });
});

test('only a key that reads back the same has a file spelling', () => {
  const known = new Set(['fade-in', 'column-2']);
  // `fade-in` is known, but it reads back as `fadeIn`, not as itself; `column2` stays `column2`,
  // which isn't in the set.
  expect(['fadeIn', 'fade-in', 'column2', 'fadeOut'].map((key) => sourceKeyIn(known, key))).toEqual([
    'fade-in',
    undefined,
    undefined,
    undefined,
  ]);
});

test('descriptors learn the spelling of their property and its components', () => {
  const table = descriptorsWithSourceKeys({
    lineEnd: { animation: { components: ['startX', 'y'] } },
    fill: { animation: 'color' },
  });
  expect(table.lineEnd).toMatchObject({ sourceKey: 'line-end', componentSourceKeys: ['start-x', 'y'] });
  expect(table.fill).toEqual({ animation: 'color', sourceKey: 'fill' });
});
