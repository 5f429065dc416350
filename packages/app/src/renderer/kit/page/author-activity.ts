/** Tells the host when the author is at work, so that it doesn't decode films or look through fonts meanwhile. */
import type { PageHost } from './page-host.ts';

/** Milliseconds between two reports of typing or turning the wheel. */
const REPORT_EVERY = 100;

/** The page first answers what its author does: each message takes a part of a frame. */
const REPORT_AFTER = 50;

type Activity = Parameters<PageHost['authorActivity']>[0];

export function followActivity(page: Window, report: PageHost['authorActivity']): () => void {
  const listening = new AbortController();
  const options = { capture: true, passive: true, signal: listening.signal };
  const waiting: Activity[] = [];
  const tell = (activity: Activity): void => {
    if (waiting.push(activity) > 1) return;
    setTimeout(() => {
      for (const each of waiting.splice(0)) report(each);
    }, REPORT_AFTER);
  };
  let last = -Infinity;
  const input = ({ timeStamp }: Event) => {
    if (timeStamp - last < REPORT_EVERY) return;
    last = timeStamp;
    tell('input');
  };
  page.addEventListener('keydown', input, options);
  page.addEventListener('wheel', input, options);
  page.addEventListener('pointerdown', () => tell('press'), options);
  for (const end of ['pointerup', 'pointercancel', 'dragend', 'blur']) {
    page.addEventListener(end, ({ target }) => (end !== 'blur' || target === page) && tell('release'), options);
  }
  return () => listening.abort();
}
