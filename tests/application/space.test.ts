/** Objects in space on the canvas: they look as they do in pictures, and follow their handles and nothing else. */
import { cp, mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openSlideOutputs } from '../../packages/app/scripts/slide-outputs.ts';
import { captureSlidePictures } from '../../packages/app/src/main/capture/capture-slides.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { type PagePoint, startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 60_000 };

/**
 * Works on a copy, since a test here moves objects and the application writes that to the folder.
 * Removing it is tried up to five more times, in case a file is still held when the test ends.
 */
async function copiedGallery(): Promise<string> {
  const place = await mkdtemp(join(tmpdir(), 'velmora-space-'));
  onTestFinished(() => rm(place, { recursive: true, maxRetries: 5 }));
  const folder = join(place, 'Talk');
  await cp(resolve('fixtures/gallery'), folder, { recursive: true });
  return folder;
}

/**
 * Renders the one slide by way of the application's own capture and gives the PNG as base64, ready
 * for a data address. The document is cleaned up before the outputs are closed, and both happen
 * even when the capture fails.
 */
async function pictureOf(folder: string): Promise<string> {
  const outputs = await openSlideOutputs();
  try {
    const document = await outputs.documentOf(folder, { slideIds: new Set(['space']) });
    let picture = '';
    const onPicture = (png: Uint8Array) => void (picture = Buffer.from(png).toString('base64'));
    await captureSlidePictures(outputs, document, { factor: 0.5, onPicture }).finally(document.cleanup);
    return picture;
  } finally {
    await outputs.close();
  }
}

/** The space slide of a window, in half its size. */
async function openSpace(folder: string) {
  const application = await startApplication({ opens: folder });
  onTestFinished(() => application.stop());
  const window = application.windows()[0]!;
  // The cast gives access to the session, through which commands go straight to the browser.
  const { session } = window.window.page as ChromiumPage;
  const run = (script: string) => window.window.page.runScript(`(async () => { ${script} })()`);
  // A fixed size with one pixel to each unit, so that places and screenshots do not depend on the
  // display of the computer.
  const screen = { width: 1800, height: 1000, deviceScaleFactor: 1, mobile: false };
  await session.send('Emulation.setDeviceMetricsOverride', screen);
  await expect
    .poll(() => run(`return document.querySelector('[data-vq-slide="space"]') !== null`), PATIENTLY)
    .toBe(true);
  await run(`document.querySelector('[data-vq-slide="space"]').click()`);
  await expect
    .poll(() => run(`return document.querySelector('.materialized-space-layer:not([hidden])') !== null`), PATIENTLY)
    .toBe(true);
  // The script has to leave its point in a variable named place, which is read right after it in
  // the same function.
  const placeOf = async (script: string): Promise<PagePoint> =>
    JSON.parse((await run(`${script}; return JSON.stringify({ x: place.x, y: place.y });`)) as string) as PagePoint;
  return {
    window,
    session,
    run,
    // Takes a point in the units of a slide, 1920 by 1080, and gives the one in the window. On a
    // canvas that is 960 wide, an x of 620 lies 620 / 1920 × 960 = 310 from its left edge.
    at: (x: number, y: number) =>
      placeOf(`const box = document.querySelector('.materialized-canvas-size').getBoundingClientRect();
        const place = { x: box.x + (${x} / 1920) * box.width, y: box.y + (${y} / 1080) * box.height }`),
    // Takes the point three tenths along the line of the handle, away from both of its ends. The
    // length is measured in the line's own coordinates, so the matrix is needed to bring the point
    // into those of the window.
    handle: (key: string) =>
      placeOf(`const line = document.querySelector('[data-vq-space-handle="${key}"] .is-line');
        const along = line.getPointAtLength(line.getTotalLength() * 0.3);
        const place = new DOMPoint(along.x, along.y).matrixTransform(line.getScreenCTM())`),
    // Joins the keys in the order of the page, so a comparison checks which handles there are and
    // also their order. Without handles it is an empty string.
    handles: () =>
      run(
        `return [...document.querySelectorAll('[data-vq-space-handle]')].map((each) => each.dataset.vqSpaceHandle).join(' ')`,
      ),
  };
}

test('a slide in space looks on the canvas as it does in its picture', async () => {
  const folder = await copiedGallery();
  const picture = await pictureOf(folder);
  const { session, run } = await openSpace(folder);
  const difference = async () => {
    const box = `document.querySelector('.materialized-canvas-size').getBoundingClientRect()`;
    const clip = JSON.parse((await run(`return JSON.stringify(${box})`)) as string);
    // The scale makes the screenshot 960 wide whatever the size of the canvas: at a width of 1200
    // it is 0.8. Both pictures are then compared at about the size they were made in.
    const { data } = await session.send('Page.captureScreenshot', { clip: { ...clip, scale: 960 / clip.width } });
    // The function goes to the page as source and is called there, because decoding and drawing
    // pictures needs a browser.
    return run(`return (${meanDifference})(${JSON.stringify([data, picture])})`) as Promise<number>;
  };
  // Takes a new screenshot at each try, since the objects may still be loading. The limit is a
  // mean difference of one hundredth of the full range.
  await expect.poll(difference, PATIENTLY).toBeLessThan(0.01);
}, 200_000);

test('what stands in space on the next slide is there as soon as the slide is', async () => {
  const application = await startApplication({ opens: await copiedGallery() });
  onTestFinished(() => application.stop());
  const run = (script: string) => application.windows()[0]!.window.page.runScript(`(async () => { ${script} })()`);
  const press = (slide: string) => run(`document.querySelector('[data-vq-slide="${slide}"]').click()`);
  await expect
    .poll(() => run(`return document.querySelector('[data-vq-slide="space"]') !== null`), PATIENTLY)
    .toBe(true);
  // Counts the shader programs that the page links from now on. This must be in place before the
  // slide is chosen, or the programs made for it would be missed.
  await run(`
    const { linkProgram } = WebGL2RenderingContext.prototype;
    window.linked = 0;
    WebGL2RenderingContext.prototype.linkProgram = function (program) {
      window.linked += 1;
      linkProgram.call(this, program);
    };`);
  await press('travels');
  // No count can be -1, so the first look cannot pass for a settled one.
  let before = -1;
  // Settled means the same count at two looks in a row, and more than none. Counts of 0, 5 and 5
  // give false, false and true, and leave 5 in the variable for the check at the end.
  const hasSettled = async () => {
    const now = Number(await run('return window.linked'));
    const isSame = now > 0 && now === before;
    before = now;
    return isSame;
  };
  // The three seconds between looks are part of the test: with a short interval, a pause between
  // two programs would pass for the end.
  await expect.poll(hasSettled, { timeout: 60_000, interval: 3000 }).toBe(true);
  await press('space');
  const layer = `document.querySelector('.materialized-space-layer:not([hidden])')`;
  await expect.poll(() => run(`return ${layer} !== null`), PATIENTLY).toBe(true);
  // Going to the slide must link nothing more, which shows that its programs were made while the
  // slide before it was still on show.
  expect(await run('return window.linked')).toBe(before);
}, 200_000);

/** Runs in the page. From 0 to 1, of all colours of all pixels. */
const meanDifference = `async (pictures) => {
  const [a, b] = await Promise.all(pictures.map(async (data) => {
    const image = new Image();
    image.src = 'data:image/png;base64,' + data;
    await image.decode();
    const context = new OffscreenCanvas(960, 540).getContext('2d');
    context.fillStyle = '#fff';
    context.fillRect(0, 0, 960, 540);
    context.drawImage(image, 0, 0, 960, 540);
    return context.getImageData(0, 0, 960, 540).data;
  }));
  return a.reduce((sum, value, at) => sum + Math.abs(value - b[at]), 0) / a.length / 255;
}`;

test('a model is picked, and goes along the arrow that is dragged; one undo brings it back', async () => {
  const folder = await copiedGallery();
  const { window, at, handle, handles, run } = await openSpace(folder);
  // Reads the file and not the screen, so the checks see what the application has saved.
  const position = async () => {
    const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
    return slides.space.objects.find(({ id }: { id: string }) => id === 'tree').position;
  };
  const before = await position();
  // Clicks again at each try, because a click hits nothing while the model is still loading. The
  // place is worked out anew each time as well.
  await expect
    .poll(async () => {
      await window.click(await at(620, 470));
      return handles();
    }, PATIENTLY)
    .toBe('plane-z axis-x axis-y axis-z center');
  const arrow = await handle('axis-x');
  // Pulls 40 down as well as 90 to the right, so that a drag that did not keep to its axis would
  // show in the other coordinates.
  await window.pull(arrow, { x: arrow.x + 90, y: arrow.y + 40 });
  await expect.poll(position, PATIENTLY).not.toEqual(before);
  const { x, ...others } = await position();
  expect(x).toBeGreaterThan(before.x + 100);
  // With the old x put back, the whole position must be as it was: only x may have changed.
  expect({ ...others, x: before.x }).toEqual(before);
  await window.press('Control+z');
  await expect.poll(position, PATIENTLY).toEqual(before);

  // Chosen by its row in the list rather than on the canvas. This object offers one handle, so the
  // handles depend on what is picked.
  await run(
    `[...document.querySelectorAll('.scene-layer-row, [role="treeitem"]')].find((row) => row.innerText.trim() === 'Floor').click()`,
  );
  await expect.poll(handles, PATIENTLY).toBe('axis-y');
}, 200_000);
