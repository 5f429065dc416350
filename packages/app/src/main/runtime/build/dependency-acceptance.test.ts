/*
 * Plays steady edits against a faked clock, since the acceptance goes by elapsed time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DependencyAcceptance } from './dependency-acceptance.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('files are read again after a change, and now and then while edits never pause', () => {
  const acceptance = new DependencyAcceptance({ accepted: () => undefined, stale: vi.fn(), report: vi.fn() });
  const edit = () => {
    const taken = acceptance.take();
    acceptance.joined(taken);
    return taken.accepts;
  };
  expect([edit(), edit()]).toEqual([false, true]);
  acceptance.bump();
  expect([edit(), edit()]).toEqual([false, true]);
  // Edits 250 ms apart keep putting off the background look; the 40th and the 81st reach the ten
  // seconds and read again.
  const edits = Array.from({ length: 100 }, () => {
    vi.advanceTimersByTime(250);
    return edit();
  });
  expect(edits.filter((accepts) => !accepts)).toHaveLength(2);
  acceptance.dispose();
});
