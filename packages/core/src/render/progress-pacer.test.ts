/*
 * Runs the pacer on a faked clock, with the first report due at 50 ms and later ones at least 100
 * ms apart, and collects what arrives.
 */
import { expect, test, vi } from 'vitest';
import { progressPacer } from './progress-pacer.ts';

test('reports come one at a time with the newest state, and none of an earlier phase', async () => {
  vi.useFakeTimers();
  try {
    const received: string[] = [];
    const pacer = progressPacer<string, string>((report) => received.push(report), 100, performance.now() + 50);
    const early = pacer.phase((stateOf) => `early ${stateOf()}`);
    early(() => 'a');
    const late = pacer.phase((stateOf) => `late ${stateOf()}`);
    early(() => 'b');
    late(() => 'c');
    // Replaces 'c' before the timer fires at 50 ms, so 'c' is never made into a report.
    late(() => 'd');
    await vi.advanceTimersByTimeAsync(49);
    expect(received).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    late(() => 'e');
    await vi.advanceTimersByTimeAsync(99);
    expect(received).toEqual(['late d']);
    await vi.advanceTimersByTimeAsync(1);
    // This would be due at 250 ms, but finishing clears its timer.
    late(() => 'f');
    pacer.finish();
    await vi.advanceTimersByTimeAsync(1000);
    expect(received).toEqual(['late d', 'late e']);
  } finally {
    vi.useRealTimers();
  }
});
