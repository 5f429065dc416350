/*
 * Follows one piece of work through two turns: given, taken back, given again, and ended from
 * outside. The host is a mock that records what is asked of it, and tell plays its answers.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { installPageHost, noHost } from '../../kit/page/page-host.ts';
import { inAheadTurns } from './ahead-turns.ts';

test('work begins again when its turn is taken back, and gives it up at once when nobody needs it', async () => {
  const listeners = new Set<(hasTurn: boolean) => void>();
  // Goes through a copy, since a listener that hears false takes itself out of the set during the
  // call.
  const tell = (hasTurn: boolean): void => [...listeners].forEach((listener) => listener(hasTurn));
  const preparesAhead = vi.fn<(wantsTurn: boolean) => void>();
  const onAheadTurn = (listener: (hasTurn: boolean) => void) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  };
  onTestFinished(installPageHost({ ...noHost, preparesAhead, onAheadTurn }));

  const turns: AbortSignal[] = [];
  /** The second time it hears of nothing. */
  const work = (turn: AbortSignal) => {
    turns.push(turn);
    return new Promise<boolean>((settle) => {
      // Even though the first turn answers true, it was aborted by then and doesn't count as done,
      // so a second turn is asked for.
      if (turns.length === 1) turn.addEventListener('abort', () => settle(true));
    });
  };
  const ending = new AbortController();
  void inAheadTurns(work, ending.signal);
  await expect.poll(() => preparesAhead.mock.calls.flat()).toEqual([true]);
  tell(true);
  await expect.poll(() => turns.length).toBe(1);
  tell(false);
  await expect.poll(() => preparesAhead.mock.calls.flat()).toEqual([true, false, true]);
  tell(true);
  await expect.poll(() => turns.length).toBe(2);
  ending.abort();
  // Read without waiting: the abort must do all three before it returns.
  expect([turns[1]!.aborted, preparesAhead.mock.lastCall, listeners.size]).toEqual([true, [false], 0]);
});
