/**
 * Notices a page whose scripts don't come to an end. It hears nothing any more, not even that the author wants to
 * close its window.
 */
import type { ChromiumPage } from './page.ts';

const LOOK_EVERY = 3000;
/** Several, since a computer that wakes up has missed one. */
const MISSED_LOOKS = 2;

/** @param onHang told what ends when the page answers again or is closed */
export function watchHanging(page: ChromiumPage, onHang: (over: AbortSignal) => void): void {
  let missed = 0;
  let isAsked = false;
  let hang: AbortController | undefined;
  const end = () => {
    page.isHanging = false;
    hang?.abort();
    hang = undefined;
  };
  const ask = async () => {
    isAsked = true;
    const answers = await page.session.send('Runtime.evaluate', { expression: '0' }).then(
      () => true,
      () => false, // it crashed, and whoever waits for it hears of that
    );
    isAsked = false;
    missed = 0;
    if (answers) end();
  };
  // Whoever was asked has answered, and may be asked again when the page that comes in its place hangs, too.
  page.on('loading', () => (missed = 0));
  const timer = setInterval(() => {
    if (!isAsked) {
      void ask();
      return;
    }
    missed += 1;
    if (missed !== MISSED_LOOKS) return;
    page.isHanging = true;
    hang = new AbortController();
    onHang(hang.signal);
  }, LOOK_EVERY);
  timer.unref();
  page.on('gone', (reason) => {
    page.isHanging = false;
    if (page.isDestroyed) clearInterval(timer);
    if (reason === 'closed') end();
  });
}
