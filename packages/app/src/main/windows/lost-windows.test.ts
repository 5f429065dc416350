/*
 * Checks when LostWindows reopens a window, gives it up or does neither. The windows are bare
 * objects with only `isDestroyed`, which `settle` reads before and after it asks, so a test can
 * let one die while its question is open. The outcome is read from which of `reopen` and `giveUp`
 * ran, and how often.
 */
import type { Window } from '@velmora/shell/desktop-shell';
import { expect, test, vi } from 'vitest';
import { LostWindows } from './lost-windows.ts';

const REOPEN = { response: 0, checkboxChecked: false };
const CLOSE = { response: 1, checkboxChecked: false };

test('a browser that dies asks once for all its windows, also for one that was asked about already', async () => {
  const windows = [1, 2, 3].map(() => ({ isDestroyed: false })) as { isDestroyed: boolean }[];
  const asked: unknown[] = [];
  const answers: ((answer: typeof REOPEN) => void)[] = [];
  const lost = new LostWindows({
    ask: (window) => (asked.push(window), new Promise((settle) => answers.push(settle))),
  });
  const done: string[] = [];
  const lose = (index: number) =>
    lost.settle(windows[index] as Window, {
      reopen: async () => void done.push(`reopen ${index}`),
      giveUp: async () => void done.push(`give up ${index}`),
    });

  const crashed = lose(0);
  expect(asked).toEqual([windows[0]]);
  for (const window of windows) window.isDestroyed = true;
  // Window 0 is still unsettled, so its second call returns at once; windows 1 and 2 share one
  // question without a window. Four calls thus give three entries in `done`.
  const all = [crashed, ...windows.map((_, index) => lose(index))];
  answers[0]!(CLOSE); // what a question answers whose window went
  // Lets the pending promise steps run: window 0 was answered with CLOSE but is destroyed by now,
  // so it joins the shared question. A third question would show up here.
  await new Promise(setImmediate);
  expect(asked).toEqual([windows[0], undefined]);
  answers[1]!(REOPEN);
  await Promise.all(all);
  expect(done.toSorted()).toEqual(['reopen 0', 'reopen 1', 'reopen 2']);
});

test('a window that doesn’t come back is asked about once more', async () => {
  const told = vi.spyOn(console, 'error').mockReturnValue();
  const ask = vi.fn(async () => REOPEN);
  const reopen = vi.fn(async () => undefined).mockRejectedValueOnce(new Error('The browser opened no window.'));
  const giveUp = vi.fn(async () => undefined);
  await new LostWindows({ ask }).settle({ isDestroyed: true } as Window, { reopen, giveUp });
  // The shared answer is cleared once it is given, so the failed first `reopen` leads to a second
  // question, not to the old answer.
  expect([ask, reopen, giveUp, told].map(({ mock }) => mock.calls.length)).toEqual([2, 2, 0, 1]);
});

test('a window whose page answers again stays, also when the question about it could not be shown', async () => {
  const over = new AbortController();
  const ask = async () => {
    // Aborting comes before the throw: with a signal that isn't aborted and a living window,
    // `settle` would pass the error on.
    over.abort();
    throw new Error('The window was closed as it opened.');
  };
  const [reopen, giveUp] = [vi.fn(async () => undefined), vi.fn(async () => undefined)];
  await new LostWindows({ ask }).settle({ isDestroyed: false } as Window, { reopen, giveUp }, over.signal);
  expect([reopen, giveUp].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
});

test('a window comes back by itself when nobody can be asked', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const ask = () => Promise.reject(new Error('The browser opened no window.'));
  const [reopen, giveUp] = [vi.fn(async () => undefined), vi.fn(async () => undefined)];
  await new LostWindows({ ask }).settle({ isDestroyed: true } as Window, { reopen, giveUp });
  expect([reopen, giveUp].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
});
