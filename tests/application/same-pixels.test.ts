/** A slide is the same to the pixel wherever it is seen: in its window, in pictures that are made of it, on paper. */
import { cp, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium } from 'playwright';
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { openSlideOutputs } from '../../packages/app/scripts/slide-outputs.ts';
import { captureSlidePictures } from '../../packages/app/src/main/capture/capture-slides.ts';
import { writePdfExport } from '../../packages/app/src/main/exports/pdf.ts';
import type { HiddenWork } from '../../packages/app/src/main/capture/hidden-page.ts';
import type { ExportDocument } from '../../packages/app/src/main/output/export-document.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { findBrowser } from '../../packages/shell/src/find-programs.mjs';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 60_000 };
/** Those on which the editor shows nothing of its own, such as the icon of an empty frame. */
const SLIDES = new Set(['shapes', 'texts', 'growth', 'lines', 'tables', 'charts']);
/** Those on which paper and screen differ most. */
const WORDY = new Set(['texts', 'growth', 'charts']);

let place: string;
let folder: string;
let paper: string;
/** By the ids of their slides. */
let pictures: ReadonlyMap<string, string>;

beforeAll(async () => {
  place = await mkdtemp(join(tmpdir(), 'velmora-pixels-'));
  [folder, paper] = [join(place, 'Talk'), join(place, 'Talk.pdf')];
  await cp(resolve('fixtures/gallery'), folder, { recursive: true });
  const outputs = await openSlideOutputs();
  try {
    pictures = await picturesOf(await outputs.documentOf(folder, { slideIds: SLIDES }), outputs);
    await writePdfExport(outputs, await outputs.documentOf(folder, { slideIds: SLIDES }), paper);
  } finally {
    await outputs.close();
  }
}, 120_000);
afterAll(() => rm(place, { recursive: true, maxRetries: 5 }));

async function picturesOf(document: ExportDocument, outputs: HiddenWork): Promise<ReadonlyMap<string, string>> {
  const taken = new Map<string, string>();
  const onPicture = (png: Uint8Array, position: number) =>
    taken.set(document.slides[position]!.slideId, Buffer.from(png).toString('base64'));
  await captureSlidePictures(outputs, document, { factor: 1, onPicture }).finally(document.cleanup);
  return taken;
}

test('a window shows the very pixels of the exported pictures', async () => {
  const application = await startApplication({ opens: folder });
  onTestFinished(() => application.stop());
  const [window] = application.windows();
  const { session } = window!.window.page as ChromiumPage;
  const read = (script: string) => window!.window.page.runScript(script);
  // The whole slide has room in its own size.
  const screen = { width: 3000, height: 1600, deviceScaleFactor: 1, mobile: false };
  await session.send('Emulation.setDeviceMetricsOverride', screen);
  await expect
    .poll(() => read(`document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`), PATIENTLY)
    .toBe(true);
  await window!.press('Control+0');
  for (const [slideId, picture] of pictures) {
    await read(`document.querySelector('[data-vq-slide="${slideId}"]').click()`);
    const differing = async (moved: number) => {
      const box = `document.querySelector('.materialized-canvas-size').getBoundingClientRect()`;
      const clip = JSON.parse((await read(`JSON.stringify(${box})`)) as string);
      const { data } = await session.send('Page.captureScreenshot', { clip: { ...clip, scale: 1 } });
      return read(`(${differingPixels})(${JSON.stringify([data, picture])}, ${moved})`) as Promise<number>;
    };
    await expect.poll(() => differing(0), { ...PATIENTLY, message: slideId }).toBeLessThan(2); // a guide of the theme, and edges
    expect(await differing(1), slideId).toBeGreaterThan(5); // words that stand a single pixel beside
  }
}, 240_000);

/**
 * The browser's own reader shows the PDF, one pixel for one of the slide's. On paper a line of words stands where it
 * is, and on a screen on whole pixels. The reader puts each letter on whole pixels, too: what remains of both are fainter
 * or darker edges.
 */
test('a reader of the PDF shows the slides as the exported pictures do', async () => {
  const args = ['--headless=new', '--no-sandbox', '--no-first-run', '--remote-debugging-pipe'];
  const reader = await chromium.launch({
    executablePath: findBrowser() ?? 'chromium',
    ignoreDefaultArgs: true, // they leave the reader out
    args: [...args, `--user-data-dir=${join(place, 'reader')}`],
  });
  onTestFinished(() => reader.close());
  const [page, comparing] = [await reader.newPage({ viewport: { width: 2000, height: 1200 } }), await reader.newPage()];
  for (const [index, [slideId, picture]] of [...pictures].entries()) {
    if (!WORDY.has(slideId)) continue;
    await page.goto(`${pathToFileURL(paper)}?${slideId}#toolbar=0&navpanes=0&zoom=100&page=${index + 1}`);
    let [still, moved] = [0, 0];
    const look = async () => {
      const corner = await comparing.evaluate(sheetCorner, (await page.screenshot()).toString('base64'));
      const shown = await page.screenshot({ clip: { ...corner, width: 1920, height: 1080 } });
      const given = JSON.stringify([picture, shown.toString('base64')]);
      const differing = `Promise.all([0, 1].map((moved) => (${differingPixels})(${given}, moved)))`;
      [still, moved] = await comparing.evaluate<[number, number]>(differing);
      return still;
    };
    await expect.poll(look, { ...PATIENTLY, message: slideId }).toBeLessThan(20);
    expect(moved, slideId).toBeGreaterThan(1.25 * still); // a whole pixel beside
  }
}, 240_000);

/** In a page: where the reader shows the sheet, which is brighter than what lies around it. */
async function sheetCorner(png: string): Promise<{ readonly x: number; readonly y: number }> {
  const bitmap = await createImageBitmap(await (await fetch(`data:image/png;base64,${png}`)).blob());
  const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!;
  context.drawImage(bitmap, 0, 0);
  const { data } = context.getImageData(0, 0, bitmap.width, bitmap.height);
  const isSheet = (x: number, y: number) => data[4 * (y * bitmap.width + x)]! > 60;
  let [x, y] = [0, bitmap.height / 2];
  while (x < 40 && !isSheet(x, y)) x += 1;
  while (y > 0 && isSheet(x, y - 1)) y -= 1;
  return { x, y };
}

/** In a page: how many pixels in a thousand are others in the second picture, which is moved to the left. */
async function differingPixels(pictures: readonly string[], moved: number): Promise<number> {
  const pixelsOf = async (png: string) => {
    const bytes = Uint8Array.from(atob(png), (letter) => letter.charCodeAt(0));
    const bitmap = await createImageBitmap(new Blob([bytes]));
    const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!;
    context.drawImage(bitmap, 0, 0);
    return context.getImageData(0, 0, bitmap.width, bitmap.height).data;
  };
  const [one, other] = [await pixelsOf(pictures[0]!), await pixelsOf(pictures[1]!)];
  let count = 0;
  for (let at = 0; at + 4 * moved < one.length; at += 4) {
    const isOther = [0, 1, 2].some((color) => Math.abs(one[at + color]! - other[at + color + 4 * moved]!) > 24);
    if (isOther) count += 1;
  }
  return (4000 * count) / one.length;
}
