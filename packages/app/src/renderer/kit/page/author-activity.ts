/** Tells the host when the author is at work, so that it doesn't decode films or look through fonts meanwhile. */
import type { PageHost } from './page-host.ts';

/** Milliseconds between two reports of typing or turning the wheel. */
const REPORT_EVERY = 100;

export function followActivity(page: Window, report: PageHost['authorActivity']): () => void {
  const listening = new AbortController();
  const options = { capture: true, passive: true, signal: listening.signal };
  let last = -Infinity;
  const input = ({ timeStamp }: Event) => {
    if (timeStamp - last < REPORT_EVERY) return;
    last = timeStamp;
    report('input');
  };
  page.addEventListener('keydown', input, options);
  page.addEventListener('wheel', input, options);
  page.addEventListener('pointerdown', () => report('press'), options);
  for (const end of ['pointerup', 'pointercancel', 'dragend', 'blur']) {
    page.addEventListener(end, ({ target }) => (end !== 'blur' || target === page) && report('release'), options);
  }
  return () => listening.abort();
}
