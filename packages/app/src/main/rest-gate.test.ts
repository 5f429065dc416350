/*
 * Checks how long the gate makes work wait, on a faked clock that stands still until a test
 * advances it. Waits can therefore be compared as exact numbers. The real timers come back after
 * each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { RestGate } from './rest-gate.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('the author rests from the end of the last press on', () => {
  const gate = new RestGate({ leastRest: 100 });
  expect(gate.wait(500)).toBe(0); // nothing has happened yet
  gate.pressing('window', true);
  expect([gate.wait(500), gate.wait(0)]).toEqual([null, null]);
  gate.pressing('window', false);
  // Letting go counts as input, so rest starts here: 500 ms as asked, while 0 is raised to the 100
  // of `leastRest`.
  expect([gate.wait(500), gate.wait(0)]).toEqual([500, 100]);
  vi.advanceTimersByTime(400);
  expect(gate.wait(500)).toBe(100);
});

test('work that the author waits for begins at once, but not over a preview', () => {
  const gate = new RestGate();
  gate.input();
  expect(gate.waitToStart(0)).toBe(0);
  gate.previewing('window', true);
  expect(gate.waitToStart(0)).toBe(null);
});

test('a wait ends by itself or when something changes, and an abort leaves nothing behind', async () => {
  const gate = new RestGate({ leastRest: 100 });
  gate.showing(true);
  const settled: string[] = [];
  const waiting = gate.until(() => gate.wait(0)).then(() => settled.push('rest'));
  const given = new AbortController();
  const aborted = gate.until(() => null, given.signal).catch((error: unknown) => settled.push(String(error)));
  await vi.advanceTimersByTimeAsync(1000);
  expect(settled).toEqual([]);
  // `input` wakes no listener. It is `showing(false)` that makes the wait look again, and it then
  // finds 100 ms left.
  gate.input();
  gate.showing(false);
  await vi.advanceTimersByTimeAsync(100);
  given.abort('no longer');
  await Promise.all([waiting, aborted]);
  expect(settled).toEqual(['rest', 'no longer']);
  await expect(gate.until(() => 0, AbortSignal.abort('before'))).rejects.toBe('before');
});

test('nobody waits longer when the clock is set back', () => {
  const gate = new RestGate({ leastRest: 100 });
  gate.input();
  // Moves `Date` but not `performance.now`, which the gate reads; by `Date` the wait would be
  // 3,600,500 ms.
  vi.setSystemTime(Date.now() - 3_600_000);
  expect(gate.wait(500)).toBe(500);
});
