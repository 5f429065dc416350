/*
 * Runs the idle check on fake timers, with a state that the test changes between stretches of
 * time, so an hour passes without waiting.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { endWhenIdle } from './idle-end.ts';

afterEach(() => void vi.useRealTimers());

test('an application for programs alone ends ten minutes after the last of them, and never under an author', () => {
  vi.useFakeTimers();
  const end = vi.fn();
  const state = { isNeeded: false, lastUse: performance.now() };
  endWhenIdle({ isNeeded: () => state.isNeeded, lastUse: () => state.lastUse, end });
  const minutes = (count: number) => vi.advanceTimersByTime(count * 60_000);
  minutes(9);
  state.lastUse = performance.now();
  minutes(9);
  state.isNeeded = true;
  minutes(60);
  state.isNeeded = false;
  minutes(9);
  // No stretch without use or need has reached ten minutes so far.
  expect(end).not.toHaveBeenCalled();
  minutes(2);
  expect(end).toHaveBeenCalledOnce();
});
