/*
 * Checks on fake timers that an autosave held up by a stall keeps its due time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Persistence } from './save-state.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('an autosave that had to wait for sound files is due as before when the clock was set back meanwhile', () => {
  const ordinals = { last: 0 };
  const autosave = vi.fn();
  const nothing = () => undefined;
  const persistence = new Persistence({
    autosaveDelay: 500,
    ordinal: () => ordinals.last,
    autosave,
    keep: nothing,
    look: nothing,
    changed: nothing,
  });
  ordinals.last = 1;
  persistence.documentUpdated();
  persistence.enterStalled({ message: 'The files are unsound' });
  // Clears only the timer; `leaveStalled` schedules again from the first unsaved change.
  persistence.cancelAutosave();
  // Measured by this clock, the wait would grow from 500 to 3,600,500 ms.
  vi.setSystemTime(Date.now() - 3_600_000);
  persistence.leaveStalled();
  vi.advanceTimersByTime(500);
  expect(autosave).toHaveBeenCalledOnce();
  persistence.close();
});
