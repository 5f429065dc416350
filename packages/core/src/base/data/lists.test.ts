/*
 * Checks the list helpers on repeated items, empty lists and limits outside the values.
 */
import { expect, test } from 'vitest';
import { compareText, groupedBy, partitionPoint, sameEnds } from './lists.ts';

// In aa and aaa the head takes both items of the shorter list, so none is left for the tail.
test.each([
  ['abc', 'abc', { head: 3, tail: 0 }],
  ['ab', 'acb', { head: 1, tail: 1 }],
  ['aa', 'aaa', { head: 2, tail: 0 }],
  ['', 'a', { head: 0, tail: 0 }],
])('%j and %j share their ends once', (a, b, ends) => {
  expect(sameEnds([...a], [...b])).toEqual(ends);
});

test('the partition point is the first index where the test fails', () => {
  const numbers = [1, 3, 3, 7];
  expect([0, 3, 9].map((limit) => partitionPoint(0, 4, (index) => numbers[index]! <= limit))).toEqual([0, 3, 4]);
});

test('groups and texts keep a fixed order', () => {
  expect([...groupedBy(['b1', 'a1', 'b2'], (text) => text[0])]).toEqual([
    ['b', ['b1', 'b2']],
    ['a', ['a1']],
  ]);
  // By code unit: 45, 90, 97, 233.
  expect(['é', 'a', 'Z', '-'].sort(compareText)).toEqual(['-', 'Z', 'a', 'é']);
});
