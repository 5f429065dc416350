/**
 * How long a browser paints letters that are filled with a gradient, by how far an author zooms in. The window stays as
 * large as it is, so that only what the filter works through can grow. Beside it stand the same letters in one colour.
 */
import { chromium } from 'playwright';
import { drained } from '../../packages/core/src/base/resumable.ts';
import { madeOptions, madeScene, madeText, MADE_STYLE } from '../../packages/core/src/markup/made-scenes.ts';
import { sceneMarkup } from '../../packages/core/src/markup/slide.ts';
import type { PaintedTextStyle } from '../../packages/core/src/scene/node-types.ts';
import { findBrowser } from '../../packages/shell/src/find-programs.mjs';

const STOPS = [
  { color: '#0A5CFF', position: 0 },
  { color: '#E85D3F', position: 1 },
];

/** A slide full of words, painted anew each time. */
async function painted(zoom: number, changes: Partial<PaintedTextStyle>) {
  const text = madeText({
    frame: { x: 0, y: 0, width: 1920, height: 1080 },
    content: 'Words that fill a slide '.repeat(12),
    style: { ...MADE_STYLE, fontSize: 120, ...changes },
  });
  const { html, css } = drained(sceneMarkup(madeScene([text]), madeOptions()));
  const browser = await chromium.launch({ executablePath: findBrowser() ?? 'chromium' });
  const page = await browser.newPage({ viewport: { width: 1920, height: 1080 } });
  const view = `body{margin:0;overflow:hidden}section{transform-origin:0 0;scale:${zoom}}`;
  await page.setContent(`<!doctype html><style>${css}${view}</style>${html}`);
  const session = await page.context().newCDPSession(page);
  let size = 120;
  const work = async () => {
    size = size === 120 ? 121 : 120;
    await page.evaluate((pixels) => {
      document.querySelector<HTMLElement>('[data-vq-object]')!.style.fontSize = `${pixels}px`;
    }, size);
    await session.send('Page.captureScreenshot', { format: 'jpeg', quality: 10, optimizeForSpeed: true });
  };
  return Object.assign(work, { done: () => browser.close() });
}

export const benchmarks = [
  {
    name: 'Slides: letters in a gradient, zoomed',
    sizes: [1, 4, 8],
    unit: 'times',
    prepare: (zoom: number) => painted(zoom, { fill: { type: 'linear', angle: 90, stops: STOPS } }),
    reference: { name: 'in one colour', prepare: (zoom: number) => painted(zoom, {}) },
  },
];
