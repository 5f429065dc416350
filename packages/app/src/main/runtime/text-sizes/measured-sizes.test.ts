import { expect, test } from 'vitest';
import { MeasuredTextSizes } from './measured-sizes.ts';

const box = { slideId: 'one', objectId: 'note', signature: 'a' };
const needs = new Map([['one', new Map([['note', 'a']])]]);
const measure = { width: 10, height: 20 };

test('a size is kept for two renders, and the first one stays', () => {
  const sizes = new MeasuredTextSizes();
  let calls = 0;
  sizes.subscribe(() => (calls += 1));
  expect(sizes.accept([{ signature: 'a', measure }])).toBe(true);
  expect(sizes.accept([{ signature: 'a', measure: { width: 1, height: 1 } }])).toBe(false);
  expect([sizes.snapshot.get('a'), calls]).toEqual([measure, 1]);
  sizes.rendered('1', []);
  sizes.rendered('1', []);
  expect(sizes.snapshot.has('a')).toBe(true);
  sizes.rendered('2', []);
  expect(sizes.snapshot.has('a')).toBe(false);
});

test('what can’t be measured is tried again when something has changed', () => {
  const sizes = new MeasuredTextSizes();
  sizes.markUnmeasurable([box], 'now');
  expect([sizes.wanted(needs, 'now'), sizes.wanted(needs, 'later')]).toEqual([false, true]);
});

test('one measuring follows the other, and the second finds the sizes of the first', async () => {
  const sizes = new MeasuredTextSizes();
  const stopped = new AbortController();
  let finish = () => {};
  const first = sizes.inTurn(needs, '', undefined, async () => {
    await new Promise<void>((settle) => (finish = settle));
    return sizes.accept([{ signature: 'a', measure }]);
  });
  const waiting = sizes.inTurn(needs, '', stopped.signal, async () => 'never');
  const second = sizes.inTurn(needs, '', undefined, async () => 'never');
  stopped.abort();
  expect(await waiting).toBe(null);
  finish();
  expect([await first, await second]).toEqual([true, false]);
});

test('a size that is held counts only for the frame it was held in', () => {
  const sizes = new MeasuredTextSizes();
  sizes.noteHolds([{ ...box, height: 40, frame: 100 }]);
  expect([sizes.held(box, 100)?.height, sizes.held(box, undefined)]).toEqual([40, undefined]);
  sizes.forgetHold('one', 'note');
  expect(sizes.held(box, 100)).toBeUndefined();
});
