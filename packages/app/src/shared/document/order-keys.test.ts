/*
 * Checks how order keys are made, validated and reassigned, and where an added id lands in a list
 * that has changed meanwhile. The reorder tests share five entities with the keys a0 to a4. Fixed
 * cases pin down which ids get new keys, and generated ones add repeated and malformed keys.
 */
import { assert, constantFrom, oneof, property, record, shuffledSubarray, string, uniqueArray } from 'fast-check';
import { expect, test } from 'vitest';
import {
  inKeyOrder,
  isOrderKey,
  orderKeyBetween,
  orderKeysBetween,
  rebaseOrderedIds,
  reorderKeys,
  targetOrderKeys,
} from './order-keys.ts';

const ids = ['a', 'b', 'c', 'd', 'e'];
const five = orderKeysBetween(5).map((order, index) => ({ id: ids[index]!, order }));

test('a key stands between its bounds, whichever comes first', () => {
  expect([orderKeyBetween(undefined, undefined), orderKeyBetween('a0', undefined)]).toEqual(['a0', 'a1']);
  expect(orderKeyBetween('a1', 'a0')).toBe(orderKeyBetween('a0', 'a1'));
  const between = orderKeysBetween(3, 'a1', 'a0');
  expect([...between].sort()).toEqual(between);
  expect(() => orderKeyBetween('a', undefined)).toThrow();
});

// The head a asks for one digit and b for two, so a and b0 are too short, while a00 has a fraction
// that ends in 0.
test.each(['', 'a', '0a', 'b0', 'a00', `A${'0'.repeat(26)}`, 'a0\n', 7])('%j is no order key', (key) => {
  expect(isOrderKey(key)).toBe(false);
});

// With e in front the old positions read 4, 0, 1, 2, 3: the run 0 to 3 keeps its keys, and e gets
// one below a0.
test.each([
  ['the last to the front', ['e', 'a', 'b', 'c', 'd'], ['e']],
  ['the last three before the first two', ['c', 'd', 'e', 'a', 'b'], ['a', 'b']],
  ['nothing', ids, []],
])('a move of %s gives no other entity a new key', (_, target, moved) => {
  const keys = reorderKeys(five, target);
  expect([...keys.keys()]).toEqual(moved);
  expect(inKeyOrder(five.map(({ id, order }) => ({ id, order: keys.get(id) ?? order }))).map(({ id }) => id)).toEqual(
    target,
  );
});

test('a reorder names everything once', () => {
  for (const target of [['a'], ['a', 'a', 'b', 'c', 'd'], ['a', 'b', 'c', 'd', 'x']])
    expect(() => reorderKeys(five, target)).toThrow('A reorder must name every entity exactly once');
});

test('any keys, repeated and malformed ones too, are brought into any order', () => {
  const order = oneof(constantFrom('a0', 'a1', 'a1V', ''), string({ maxLength: 3 }));
  const entities = uniqueArray(record({ id: constantFrom(...'abcdefgh'), order }), { selector: (e) => e.id });
  // Drawn apart from the entities, the target may leave out some of them and name ids that have no
  // key yet.
  const target = shuffledSubarray([...'abcdefgh']);
  assert(
    property(entities, target, (current, wanted) => {
      const keys = targetOrderKeys(current, wanted);
      const sorted = inKeyOrder(wanted.map((id) => ({ id, order: keys.get(id)! })));
      expect(sorted.map(({ id }) => id)).toEqual(wanted);
    }),
  );
});

// In the second case a and x are gone from the current list, so n has no neighbour before it and
// goes to the front.
test.each([
  [
    ['a', 'b', 'n'],
    ['a', 'b'],
    ['a', 'n', 'b'],
    ['a', 'n', 'b'],
  ],
  [
    ['b', 'n'],
    ['a', 'x', 'b'],
    ['a', 'x', 'n', 'b'],
    ['n', 'b'],
  ],
  [
    ['a', 'b', 'm', 'n'],
    ['a', 'b'],
    ['a', 'm', 'n', 'b'],
    ['a', 'm', 'n', 'b'],
  ],
  [['a', 'b'], ['a', 'b'], ['b', 'a'], undefined],
])('%j, changed from %j to %j, is %j', (current, before, after, expected) => {
  expect(rebaseOrderedIds(current, before, after)).toEqual(expected);
});
