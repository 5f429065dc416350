/*
 * Checks how a window is sealed and let go, against a made-up host that records messages instead
 * of sending them. Each test plays the window's part: it takes a request id from the recorded
 * messages and answers with it, or stays silent. Timers are faked, so a timeout passes only when a
 * test moves the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { FlushRequest } from '../../shared/contracts/flush.ts';
import { sealWindow, WindowSeals } from './window-seals.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const WINDOW = 7;

function sealedWindows() {
  const sent: FlushRequest[] = [];
  let isAsking = false;
  let tell: (window: number) => void = () => {};
  const seals = new WindowSeals({
    // Only window 7 can be reached. For another number this gives false, which settles the request
    // as gone.
    send: (window, message) => window === WINDOW && (sent.push(message), true),
    questions: { asking: () => isAsking, onChanged: (listener) => ((tell = listener), () => undefined) },
  });
  const ask = (asking: boolean) => {
    // The flag changes before the listener runs, because the listener reads it through `asking`.
    isAsking = asking;
    tell(WINDOW);
  };
  return { seals, sent, ask };
}

test('a window that commits stays sealed until it is told to go on', async () => {
  const { seals, sent } = sealedWindows();
  const sealing = sealWindow(seals, WINDOW, 'Saving', 100, true);
  // The seal is already recorded here: `sealWindow` runs up to its first `await` without a break,
  // and the request sends at once.
  const [{ requestId }] = sent as [FlushRequest];
  expect(sent).toEqual([{ kind: 'seal', requestId, reason: 'Saving', closes: true }]);
  seals.respond(WINDOW, { requestId, committed: true, document: 2, throughSequence: 9 });
  const sealed = await sealing;
  expect(sealed).toMatchObject({ document: 2, throughSequence: 9 });
  sealed?.resume();
  expect(sent[1]).toEqual({ kind: 'resume', requestId });
});

test('a window that refuses or is late goes on, and one that is gone holds nobody up', async () => {
  const { seals, sent } = sealedWindows();
  const refused = sealWindow(seals, WINDOW, 'Saving', 100).catch((error: Error) => error.message);
  seals.respond(WINDOW, { requestId: sent[0]!.requestId, committed: false, document: 0, throughSequence: 0 });
  expect(await refused).toContain('couldn’t be finished');
  const late = sealWindow(seals, WINDOW, 'Saving', 100).catch((error: Error) => error.message);
  await vi.advanceTimersByTimeAsync(100);
  expect(await late).toContain('stopped responding');
  // Both failures tell the window to take input again before they reach the caller.
  expect(sent.map(({ kind }) => kind)).toEqual(['seal', 'resume', 'seal', 'resume']);
  expect(await sealWindow(seals, 8, 'Saving', 100)).toBe(undefined);
  const released = sealWindow(seals, WINDOW, 'Saving', 100);
  seals.release(WINDOW);
  expect(await released).toBe(undefined);
});

test('a window whose files are on their way is waited for, without taking input in between', async () => {
  const { seals, sent } = sealedWindows();
  const respond = (at: number, committed: boolean) => {
    const { requestId } = sent[at]!;
    seals.respond(WINDOW, { requestId, committed, arriving: !committed, document: 1, throughSequence: 3 });
  };
  const sealing = sealWindow(seals, WINDOW, 'Closing', 100, true);
  respond(0, false);
  // Moving by 0 ms lets the waiting promises run, so the loop in `sealWindow` can ask again.
  await vi.advanceTimersByTimeAsync(0);
  // The second seal goes out before the first is resumed, so one of them holds at every moment.
  expect(sent.map(({ kind }) => kind)).toEqual(['seal', 'seal', 'resume']);
  respond(1, true);
  expect(await sealing).toMatchObject({ throughSequence: 3 });

  const endless = sealWindow(seals, WINDOW, 'Closing', 100, true).catch((error: Error) => error.message);
  // The first request and 12 repeats make 13 answers before it gives up. The other rounds answer a
  // request that is already settled, which changes nothing.
  for (let asked = 0; asked < 20; asked++) {
    const last = sent.findLastIndex(({ kind }) => kind === 'seal');
    respond(last, false);
    await vi.advanceTimersByTimeAsync(0);
  }
  expect(await endless).toContain('still being added');
});

test('while its author is asked something, a window has all the time', async () => {
  const { seals, ask } = sealedWindows();
  const asked: number[] = [];
  await seals.awaitingAuthors(
    (window) => asked.push(window),
    async () => {
      const answer = seals.request(WINDOW, 'Quitting', 100);
      ask(true);
      await vi.advanceTimersByTimeAsync(1000);
      expect(asked).toEqual([WINDOW]);
      ask(false);
      // The clock starts over with its full 100 ms after the question, so 99 ms is still in time.
      await vi.advanceTimersByTimeAsync(99);
      seals.release(WINDOW);
      expect((await answer).status).toBe('gone'); // and not "timeout"
    },
  );
});
