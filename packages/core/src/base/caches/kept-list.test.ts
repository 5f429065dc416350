/*
 * Checks, by recording each item that is made, which results a KeptList takes over from its last
 * long list.
 */
import { expect, test } from 'vitest';
import { KeptList } from './kept-list.ts';

test('only the item that changed is made anew, and all of them in other circumstances', () => {
  const made: number[] = [];
  const list = new KeptList<number, string>();
  const items = Array.from({ length: 30 }, (_, item) => item);
  const of = (given: readonly number[], unit: string) => {
    made.length = 0;
    return list.of(given, (item) => (made.push(item), `${item} ${unit}`), unit);
  };
  of(items, 'mm');
  expect(of([3], 'mm')).toEqual(['3 mm']); // a short list doesn't displace the long one
  expect(of(items.with(5, 99), 'mm')[5]).toBe('99 mm');
  expect(made).toEqual([99]);
  // Each call gets a new array, but its items are the kept ones, so nothing is made and the kept
  // list itself returns.
  expect(of(items.with(5, 99), 'mm')).toBe(of(items.with(5, 99), 'mm'));
  expect(of(items.slice(1), 'mm')).toEqual(items.slice(1).map((item) => `${item} mm`));
  expect(of(items, 'cm')[29]).toBe('29 cm');
  expect(made).toEqual(items);
});
