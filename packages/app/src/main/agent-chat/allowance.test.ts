/*
 * Follows an allowance from the question through the answer to the spending. Each test makes its
 * own `CreditApprovals`, asks under an id, answers that id, and reads what remains for the unit.
 */
import { expect, test } from 'vitest';
import { ChatToolError, CreditApprovals } from './allowance.ts';

const signal = () => new AbortController().signal;

test('what was allowed is spent once, and what nobody was paid for comes back', async () => {
  const allowance = new CreditApprovals();
  const cost = { unit: 'credits', amount: 10 } as const;
  expect(() => allowance.take(cost)).toThrow(ChatToolError);
  const asked = allowance.ask('a', cost, signal());
  // An answer to an id that nobody asked about leaves the waiting question open.
  allowance.answer('stale', false);
  allowance.answer('a', true);
  expect(await asked).toBe(true);

  const refused = allowance.take(cost);
  expect(() => allowance.take({ unit: 'credits', amount: 1 })).toThrow(ChatToolError); // two at once
  // Ended before `paying`, so the whole 10 come back. The next one reports 4 as paid, which leaves
  // 6.
  refused.end();
  const reported = allowance.take(cost);
  reported.paying();
  reported.paid(4);
  reported.end();
  expect(allowance.remaining('credits')).toBe(6);
  const failed = allowance.take({ unit: 'credits', amount: 6 });
  failed.paying();
  // Once paying has begun without a reported price, the full 6 count as spent.
  failed.end();
  expect(allowance.remaining('credits')).toBe(0);
});

test('one question waits at a time, until it is answered or the turn stops', async () => {
  const allowance = new CreditApprovals();
  const cost = { unit: 'images', amount: 2 } as const;
  const stop = new AbortController();
  const first = allowance.ask('a', cost, stop.signal);
  expect(() => allowance.ask('b', cost, signal())).toThrow(ChatToolError);
  const reason = new Error('Stopped');
  // Stopping rejects with the very reason of the abort and makes room for the next question.
  stop.abort(reason);
  await expect(first).rejects.toBe(reason);
  const second = allowance.ask('b', cost, signal());
  allowance.answer('b', false);
  expect([await second, allowance.remaining('images')]).toEqual([false, 0]);
});
