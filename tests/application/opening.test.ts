/** A large presentation shows its first slide at once, and takes what its author does with it from the beginning. */
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { DocumentHost } from '../../packages/app/src/main/documents/document-host.ts';
import { writeRepeatedGallery } from './repeated-gallery.ts';
import { type PagePoint, startApplication } from './start-application.ts';

/**
 * It bounds the polls that wait for a paint, a saved file or another slide. A poll ends as soon as
 * its condition holds, so a quick run does not spend the 30 seconds.
 */
const PATIENTLY = { timeout: 30_000 };
const SLIDES = 200;

/** The window shows the first slide, and the host goes on when it is told to. */
async function openHeld() {
  const place = await mkdtemp(join(tmpdir(), 'velmora-opening-'));
  const folder = join(place, 'Talk');
  await writeRepeatedGallery(folder, { slides: SLIDES });
  // The real method is taken and bound before the spy replaces it. Looked up inside the mock
  // instead, the name would lead back to the mock, and no folder would ever be opened.
  const open = DocumentHost.open.bind(DocumentHost);
  let goOn = (): void => undefined;
  const held = new Promise<void>((settle) => (goOn = settle));
  // The spy has to stand before the application starts, since that is handed the folder to open.
  // Once goOn has settled the promise, later calls pass without a wait.
  vi.spyOn(DocumentHost, 'open').mockImplementation(async (...words) => {
    await held;
    return open(...words);
  });
  const application = await startApplication({ opens: folder });
  onTestFinished(async () => {
    vi.restoreAllMocks();
    await application.stop();
    await rm(place, { recursive: true, force: true, maxRetries: 5 });
  });
  const window = application.windows()[0]!;
  const read = (script: string) => window.window.page.runScript(script);
  // An expression for the page, not a result. The slide lives in a shadow root, which a query on
  // the document does not reach, so the path goes through its host.
  const object = (id: string) =>
    `document.querySelector('.materialized-slide-host')?.shadowRoot?.querySelector('[data-vq-object="${id}"]')`;
  const middleOf = (id: string) =>
    read(`(() => {
      const { x, y, width, height } = ${object(id)}.getBoundingClientRect();
      return { x: x + width / 2, y: y + height / 2 };
    })()`) as Promise<PagePoint>;
  // The poll on this runs while the real open is still held back, so it passes only if the first
  // slide is painted without it.
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => read(isPainted), PATIENTLY).toBe(true);
  const wordsOf = (id: string) => read(`${object(id)}.innerText`);
  return { application, folder, goOn, window, middleOf, wordsOf };
}

test('what is done with the first slide while the rest is still being read stands when it has been', async () => {
  const { folder, goOn, window, middleOf, wordsOf } = await openHeld();
  await window.click(await middleOf('ellipse'));
  await window.press('Shift+ArrowRight');
  await window.click(await middleOf('heading'), { count: 2 });
  for (const key of 'Many') await window.press(key);
  goOn();

  await expect.poll(() => wordsOf('heading'), PATIENTLY).toBe('Many');
  // The line breaks on both sides ask for the whole line, so a file saved halfway, with "Man" in
  // it, does not end the wait.
  await expect.poll(() => readFile(join(folder, 'slides.md'), 'utf8'), PATIENTLY).toContain('\nMany\n');
  const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
  const ellipse = slides.shapes.objects.find(({ id }: { readonly id: string }) => id === 'ellipse');
  // The count shows that the early changes were not saved as a presentation of one slide: the
  // other 199 are still in the deck.
  expect([Object.keys(slides).length, ellipse.frame.x]).toEqual([SLIDES, 461]);
});

test('words that are typed over an object, and keys that lead to another slide, wait for the rest', async () => {
  const { folder, goOn, window, middleOf } = await openHeld();
  await window.click(await middleOf('ellipse'));
  // The string is spread into its letters, so this one call presses seven keys: five letters, then
  // Escape and PageDown.
  await window.press(...'Round', 'Escape', 'PageDown');
  goOn();

  const slide = `document.querySelector('.materialized-canvas-viewport').ariaLabel`;
  // The word boundary keeps "Slide 20" and "Slide 200" from passing for the second slide.
  await expect.poll(() => window.window.page.runScript(slide), PATIENTLY).toMatch(/^Slide 2\b/);
  await expect.poll(() => readFile(join(folder, 'slides.md'), 'utf8'), PATIENTLY).toMatch(/ellipse -->\nRound\n/);
});

test('a window that is closed before the rest is there saves what was done', async () => {
  const { application, folder, goOn, window, middleOf } = await openHeld();
  await window.click(await middleOf('ellipse'));
  await window.press('Shift+ArrowRight');
  // The window is told to close while the host is still held. The file is read once, without a
  // poll, because the application has ended by then.
  await window.press('Control+w');
  goOn();
  await application.ended;
  const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
  const ellipse = slides.shapes.objects.find(({ id }: { readonly id: string }) => id === 'ellipse');
  expect(ellipse.frame.x).toBe(461);
});
