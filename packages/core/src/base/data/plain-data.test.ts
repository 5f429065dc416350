import { expect, test } from 'vitest';
import { namedRecord, ownEntry, sameData } from './plain-data.ts';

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

test.each([
  [{ a: 1, b: [Number.NaN] }, { b: [Number.NaN], a: 1 }, true],
  [0, -0, true],
  [[1], { 0: 1 }, false],
  [{ a: undefined }, { b: undefined }, false],
  [{}, null, false],
])('%o and %o: same data is %s', (a, b, same) => {
  expect(sameData(a, b)).toBe(same);
});
