/*
 * Checks that keys which objects inherit are treated as data, and that the comparison of two
 * values and the texts of their keys agree.
 */
import { expect, test } from 'vitest';
import { asRecord, dataKey, isPlainRecord, namedRecord, ownEntry, sameData, truthyField } from './plain-data.ts';

test('a name that every object inherits is an ordinary key', () => {
  const names = namedRecord([
    ['__proto__', 1],
    ['constructor', 2],
  ]);
  expect(Object.entries(names)).toEqual([
    ['__proto__', 1],
    ['constructor', 2],
  ]);
  expect(ownEntry({}, 'constructor')).toBeUndefined();
});

// 0 and -0 agree because === holds for them and String writes both as 0.
test.each([
  [{ a: 1, b: [Number.NaN] }, { b: [Number.NaN], a: 1 }, true],
  [0, -0, true],
  [[1], { 0: 1 }, false],
  [{ a: undefined }, { b: undefined }, false],
  [{}, null, false],
  ['1', 1, false],
  [['a,b'], ['a', 'b'], false],
])('%o and %o: same data, and the same key, is %s', (a, b, same) => {
  expect(sameData(a, b)).toBe(same);
  expect(dataKey(a) === dataKey(b)).toBe(same);
});

test('what is no plain data equals only itself', () => {
  const map = new Map([['a', 1]]);
  // The first pair shares one Map object; the second has two, whose entries are not looked at.
  expect([sameData([map], [map]), sameData(map, new Map())]).toEqual([true, false]);
});

test('only plain data counts as a plain record', () => {
  // JSON.parse makes __proto__ an own key, so the prototype of that record stays the ordinary one.
  expect([{}, namedRecord(), JSON.parse('{"__proto__":1}')].every(isPlainRecord)).toBe(true);
  expect([null, [], new Map(), new Uint8Array(2), new Date(), 'text'].some(isPlainRecord)).toBe(false);
  expect(() => asRecord([], 'Text request')).toThrow(new TypeError('Text request must be a record'));
});

test('an empty value leaves its field out', () => {
  expect({ ...truthyField('name', ''), ...truthyField('size', 2) }).toEqual({ size: 2 });
});
