/*
 * Covers the three ways of keeping values: by weight and last use, by object and arguments, and a
 * single value made on demand. Counted calls of the mocks tell a kept value from one made again.
 */
import { expect, test, vi } from 'vitest';
import { BoundedCache } from './bounded-cache.ts';
import { lazily, Memo } from './carried.ts';

test('the values unused for longest leave a full cache', () => {
  const cache = new BoundedCache<string, number>(2);
  cache.set('a', 1);
  cache.set('b', 2);
  // Looking at a makes it the newest, so b is the one that goes when c comes.
  cache.peek('a');
  cache.set('c', 3);
  expect([cache.peek('a'), cache.peek('b'), cache.peek('c')]).toEqual([1, undefined, 3]);
});

test('weights count once a key, and a value heavier than the cache stays alone', () => {
  const cache = new BoundedCache<string, string>(5, (text) => text.length);
  cache.set('a', 'four');
  // The 4 of the earlier value is taken off first: 3 and the 2 of b just fill the capacity of 5.
  cache.set('a', 'one');
  cache.set('b', 'to');
  expect(cache.peek('a')).toBe('one');
  // Weighs 12, so everything older goes, but the eviction stops at the key just set.
  cache.set('c', 'far too long');
  expect([cache.peek('a'), cache.peek('b'), cache.peek('c')]).toEqual([undefined, undefined, 'far too long']);
});

test('a memo keeps the last result of each object, frozen ones too', () => {
  const memo = new Memo<object, number>();
  const make = vi.fn((_: object, a: number, b: number) => a + b);
  const slide = Object.freeze({});
  expect([memo.get(slide, make, 1, 2), memo.get(slide, make, 1, 2), memo.get({}, make, 1, 2)]).toEqual([3, 3, 3]);
  expect(make).toHaveBeenCalledTimes(2);
  memo.get(slide, make, 1, 3);
  // Only the last arguments are remembered, so going back to 2 is worked out again.
  memo.get(slide, make, 1, 2);
  expect(make).toHaveBeenCalledTimes(4);
});

test('a lazy value is made once, and again only when making it failed', () => {
  // Makes undefined on purpose: a value of undefined must still count as made.
  const make = vi.fn<() => undefined>(() => undefined);
  make.mockImplementationOnce(() => {
    throw new Error('not yet');
  });
  const value = lazily(make);
  expect(value).toThrow('not yet');
  value();
  value();
  expect(make).toHaveBeenCalledTimes(2);
});
