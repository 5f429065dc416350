/*
 * Drives the store of measured sizes without a page or a renderer, through its generations, its
 * markers and its queue of turns.
 */
import { expect, test } from 'vitest';
import { MeasuredTextSizes } from './measured-sizes.ts';

const box = { slideId: 'one', objectId: 'note', signature: 'a' };
const needs = new Map([['one', new Map([['note', 'a']])]]);
const measure = { width: 10, height: 20 };

test('a size is kept for two renders, and the first one stays', () => {
  const sizes = new MeasuredTextSizes();
  sizes.accept([{ signature: 'a', measure }]);
  sizes.accept([{ signature: 'a', measure: { width: 1, height: 1 } }]);
  expect(sizes.snapshot.get('a')).toEqual(measure);
  sizes.rendered('1', []);
  // The same key again leaves the generation at 1, so the size accepted in generation 0 survives;
  // key 2 makes it 2, and 0 is below 2 - 1.
  sizes.rendered('1', []);
  expect(sizes.snapshot.has('a')).toBe(true);
  sizes.rendered('2', []);
  expect(sizes.snapshot.has('a')).toBe(false);
});

test('what can’t be measured is tried again when something has changed', () => {
  const sizes = new MeasuredTextSizes();
  sizes.markUnmeasurable([box], 'now');
  expect([sizes.waiting(needs, 'now').size, sizes.waiting(needs, 'later')]).toEqual([0, needs]);
});

test('one measuring follows the other, and the second finds the sizes of the first', async () => {
  const sizes = new MeasuredTextSizes();
  const stopped = new AbortController();
  let finish = () => {};
  const first = sizes.inTurn(needs, '', undefined, async () => {
    await new Promise<void>((settle) => (finish = settle));
    sizes.accept([{ signature: 'a', measure }]);
    return true;
  });
  const waiting = sizes.inTurn(needs, '', stopped.signal, async () => 'never');
  const second = sizes.inTurn(needs, '', undefined, async () => 'never');
  // Giving up ends only this wait: the turn behind it still follows the first one.
  stopped.abort();
  expect(await waiting).toBe(null);
  // Works only once the first work has run and replaced the empty function. The second then finds
  // signature a measured, so its work isn't called.
  finish();
  expect([await first, await second]).toEqual([true, false]);
});
