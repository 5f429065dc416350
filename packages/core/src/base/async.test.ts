/*
 * Runs the helpers for waiting work against real timers of a few milliseconds. Counters and mocks
 * show how many items were begun, and the order of results, failures and aborts shows which of
 * them decides the outcome.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import { FILES_SIDE_BY_SIDE, sideBySide, untilAborted } from './async.ts';

const items = Array.from({ length: 20 }, (_, index) => index);

test('some items are worked on at once, and the results keep their order', async () => {
  let running = 0;
  let most = 0;
  const results = await sideBySide(items, async (item, index) => {
    most = Math.max(most, ++running);
    // Waits of 0 to 4 milliseconds let items finish out of order, so the results must be placed by
    // index.
    await wait((item * 7) % 5);
    running--;
    return item + index;
  });
  expect(results).toEqual(items.map((item) => 2 * item));
  expect(most).toBe(FILES_SIDE_BY_SIDE);
});

test('every item has its turn before the first failure is told', async () => {
  const work = vi.fn(async (item: number) => {
    // Item 3 fails later than item 7, yet its error is the one thrown, as it comes first among the
    // items.
    if (item === 3) await wait(5);
    if (item === 3 || item === 7) throw new Error(`item ${item}`);
  });
  await expect(sideBySide(items, work)).rejects.toThrow('item 3');
  expect(work).toHaveBeenCalledTimes(20);
});

test('an abort ends the wait with its reason, and no further item begins', async () => {
  const work = vi.fn(() => wait(2));
  await expect(sideBySide(items, work, AbortSignal.abort('before'))).rejects.toBe('before');
  expect(work).not.toHaveBeenCalled();

  const controller = new AbortController();
  const waiting = sideBySide(items, work, controller.signal);
  // By now each worker has begun its first item, because sideBySide runs without a pause up to its
  // own wait.
  controller.abort('meanwhile');
  await expect(waiting).rejects.toBe('meanwhile');
  // Long enough for the begun work to end; the workers then see the abort and take nothing more.
  await wait(6);
  expect(work).toHaveBeenCalledTimes(FILES_SIDE_BY_SIDE);
});

test('whichever comes first decides, and a later failure is nobody’s', async () => {
  const controller = new AbortController();
  const failing = wait(1).then(() => Promise.reject(new Error('too late')));
  const outcome = untilAborted(failing, controller.signal, () => false);
  controller.abort();
  await expect(outcome).resolves.toBe(false);
  // The signal is already aborted, so its outcome is settled before the rejection can be handed
  // on.
  await expect(untilAborted(Promise.reject(new Error('later')), controller.signal, () => 1)).resolves.toBe(1);
  await expect(untilAborted(Promise.resolve(2), new AbortController().signal)).resolves.toBe(2);
  // Keeps the test running past the late failure, which would surface as an unhandled rejection if
  // nothing took it.
  await wait(3);
});
