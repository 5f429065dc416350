/** A slide is the same to the pixel wherever it is seen: in its window and in the pictures that are made of it. */
import { cp, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openSlideOutputs } from '../../packages/app/scripts/slide-outputs.ts';
import { captureSlidePictures } from '../../packages/app/src/main/capture/capture-slides.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };
/** Those on which the editor shows nothing of its own, such as the icon of an empty frame. */
const SLIDES = new Set(['shapes', 'texts', 'growth', 'lines', 'tables', 'charts']);

test('a window shows the very pixels of the exported pictures', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-pixels-'));
  const folder = join(place, 'Talk');
  await cp(resolve('fixtures/gallery'), folder, { recursive: true });
  onTestFinished(() => rm(place, { recursive: true, maxRetries: 5 }));
  const pictures = await picturesOf(folder);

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

async function picturesOf(folder: string): Promise<ReadonlyMap<string, string>> {
  const outputs = await openSlideOutputs();
  try {
    const document = await outputs.documentOf(folder, { slideIds: SLIDES });
    const pictures = new Map<string, string>();
    const onPicture = (png: Uint8Array, position: number) =>
      pictures.set(document.slides[position]!.slideId, Buffer.from(png).toString('base64'));
    await captureSlidePictures(outputs, document, { factor: 1, onPicture }).finally(document.cleanup);
    return pictures;
  } finally {
    await outputs.close();
  }
}

/** In the page: how many pixels in a thousand are others in the second picture, which is moved to the left. */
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
