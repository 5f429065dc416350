/*
 * Presses simulated keys 150 ms apart and counts how often a subscriber is told, first an instant
 * one, then a slow one.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { openPresentation } from '../edits/edits-fixture.ts';
import { DocumentCore } from './document-core.ts';

test('who takes long to read the document hears of the keys of a word together, and of endless ones in between', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  onTestFinished(() => void vi.useRealTimers().restoreAllMocks());
  const core = new DocumentCore(openPresentation({ one: {} }).handles, []);
  let [told, takes] = [0, 0];
  core.subscribe(() => {
    told += 1;
    now += takes;
  });
  const press = (keys: number) => {
    told = 0;
    for (let key = 0; key < keys; key += 1) {
      core.documentChangedSoon();
      now += 150;
      vi.advanceTimersByTime(150);
    }
    return told;
  };

  expect(press(4)).toBe(4);
  takes = 100;
  // The longer wait applies only once a round has been measured as busy, here 100 ms against the
  // limit of 50.
  core.documentChanged();
  expect(press(4)).toBe(0);
  vi.advanceTimersByTime(400);
  expect(told).toBe(1);
  // The key at 1950 ms may wait only 50 more, so the listener hears at 2000; the six later keys
  // begin a new wait.
  expect(press(20)).toBe(1);
});
