/** What the host tells one page, and how long work that it does for a page is wanted. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { EventEntry } from '../../shared/contracts/contract.ts';

/** Sends an event of a contract, with what that event carries. A page that is gone hears nothing. */
export function tellPage<Payload>(page: Page, { channel }: EventEntry<Payload>, payload: Payload): void {
  if (!page.isDestroyed) page.send(channel, payload);
}

const signals = new WeakMap<Page, AbortSignal>();

/** Aborts when the page goes, crashes or loads anew: nobody waits for its answers any more. */
export function pageSignal(page: Page): AbortSignal {
  const known = signals.get(page);
  if (known && !known.aborted) return known;
  const controller = new AbortController();
  const end = () => {
    for (const stop of stops) stop();
    controller.abort(new Error('The page is gone.'));
  };
  const stops = [page.on('gone', end), page.on('loading', end)];
  if (page.isDestroyed) end();
  signals.set(page, controller.signal);
  return controller.signal;
}
