/** A published presentation in a plain browser, as its viewers have it. */
import type { Browser, BrowserContextOptions, Page } from 'playwright';
import { expect, onTestFinished } from 'vitest';
import { PLAYER, PLAYER_SITE } from './stand-in-video-site.ts';

const PATIENTLY = { timeout: 20_000 };

export const TELEPHONE: BrowserContextOptions = {
  viewport: { width: 390, height: 780 },
  deviceScaleFactor: 3,
  isMobile: true,
  hasTouch: true,
};

/**
 * Opens the publication. `problems` holds whatever goes wrong in the page.
 *
 * @param lacking a script that takes from the page what older browsers don't have
 */
export async function watched(browser: Browser, address: string, options: BrowserContextOptions, lacking = '') {
  const context = await browser.newContext(options);
  await context.addInitScript(lacking);
  await context.route(`${PLAYER_SITE}**`, (route) => route.fulfill({ contentType: 'text/html', body: PLAYER }));
  onTestFinished(() => context.close());
  const page = await context.newPage();
  const problems: string[] = [];
  const requests: string[] = [];
  page.on('pageerror', (error) => problems.push(String(error)));
  page.on('console', (message) => message.type() === 'error' && problems.push(message.text()));
  page.on('request', (request) => requests.push(request.url()));
  await page.goto(address);
  await page.waitForSelector('#vq-cover', { state: 'detached' });
  const shows = (words: string) => expect.poll(() => shownWords(page), PATIENTLY).toContain(words);
  return { page, shows, problems, requests };
}

export const shownWords = (page: Page) =>
  page.evaluate(() => {
    const slides = document
      .querySelector('.show-stage')!
      .shadowRoot!.querySelectorAll<HTMLElement>('.layer:not([inert])');
    const pictures = (slide: HTMLElement) => Array.from(slide.querySelectorAll('img'), ({ alt }) => alt);
    return Array.from(slides, (slide) => [slide.innerText, ...pictures(slide)]).join();
  });

/** Where the slide lies in the page. */
export const shownSlide = (page: Page) =>
  page.evaluate(() => {
    const stage = document.querySelector('.show-stage')!.shadowRoot!.querySelector('.stage')!;
    const { x, y, width, height } = stage.getBoundingClientRect();
    return { x: Math.round(x), y: Math.round(y), width: Math.round(width), height: Math.round(height) };
  });

/** Pushes the slide to the right with a finger, which leads back. */
export async function pushBack(page: Page): Promise<void> {
  const touch = await page.context().newCDPSession(page);
  for (const [type, x] of [
    ['touchStart', 100],
    ['touchMove', 200],
    ['touchMove', 300],
    ['touchEnd', 0],
  ] as const) {
    await touch.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x, y: 300 }] });
  }
}
