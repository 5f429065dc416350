/** Heavy work for what the author may open next. It runs while everybody rests, one window at a time. */
import { pageHost } from '../../kit/page/page-host.ts';

/**
 * Does the work in turns that the host gives. The work begins again when its turn was taken back.
 *
 * @param work answers whether it is done; its signal ends its turn
 */
export async function inAheadTurns(work: (turn: AbortSignal) => Promise<boolean>, signal: AbortSignal): Promise<void> {
  let isDone = false;
  while (!isDone && !signal.aborted) {
    await comesIntoView(signal);
    isDone = await inOneTurn(work, signal);
  }
}

async function inOneTurn(work: (turn: AbortSignal) => Promise<boolean>, signal: AbortSignal): Promise<boolean> {
  if (signal.aborted) return false;
  const ending = new AbortController();
  const end = (): void => ending.abort();
  const turn = AbortSignal.any([signal, ending.signal]);
  const begun = new Promise<void>((begin) => {
    const stop = pageHost().onAheadTurn((hasTurn) => (hasTurn ? begin() : end()));
    const give = (): void => {
      stop();
      pageHost().preparesAhead(false); // at once: the work may end after somebody has asked for the next turn
      begin();
    };
    turn.addEventListener('abort', give, { once: true });
  });
  document.addEventListener('visibilitychange', end, { signal: turn });
  pageHost().preparesAhead(true);
  try {
    await begun;
    return !turn.aborted && (await work(turn)) && !turn.aborted;
  } finally {
    end();
  }
}

/** A window that nobody sees has time until then. */
async function comesIntoView(signal: AbortSignal): Promise<void> {
  while (document.hidden && !signal.aborted) {
    await new Promise<void>((settle) => {
      document.addEventListener('visibilitychange', () => settle(), { once: true, signal });
      signal.addEventListener('abort', () => settle(), { once: true });
    });
  }
}
