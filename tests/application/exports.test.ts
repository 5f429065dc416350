/** Slides leave the application as a PDF and as pictures. */
import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import type { HiddenPage } from '../../packages/shell/src/desktop-shell.ts';
import { expect, onTestFinished, test, vi } from 'vitest';
import { shortenFilm } from './copy-space.ts';
import { SLIDES_ARE_DRAWN } from './drawn-thumbnails.ts';
import { chooseExport } from './export-menu.ts';
import { pdfWords } from './pdf-words.ts';
import { writeRepeatedGallery } from './repeated-gallery.ts';
import { type PagePoint, startApplication, type TestWindow } from './start-application.ts';

/** The slide in space takes long where no graphics card draws it. */
const PATIENTLY = { timeout: 180_000 };
/**
 * Milliseconds for a whole test. Two waits that use up their 180 000 each still fit, so a slow
 * export tends to fail at the wait that names it.
 */
const LIMIT = 400_000;
/** The gallery four times, with one skipped slide in each. */
const SLIDES = 56;
/**
 * The PDF leaves these out, so 56 slides become 52 pages.
 */
const SKIPPED = 4;

/**
 * Without a number the fixture itself is copied; with one, a repeated gallery of that many slides
 * is written. Either way the deck is the folder Talk inside a new folder, and the exports land
 * beside it, which lets the tests read their outcome from the names in that place.
 */
async function openGallery(slides?: number) {
  const place = await mkdtemp(join(tmpdir(), 'velmora-exports-'));
  if (slides) await writeRepeatedGallery(join(place, 'Talk'), { slides });
  else await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), join(place, 'Talk'), { recursive: true });
  await shortenFilm(join(place, 'Talk'));
  const application = await startApplication({ opens: join(place, 'Talk') });
  // The application has the folder open, so it is stopped before the folder is removed.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  // Menus offer no export before all slides are drawn.
  await expect.poll(() => inWindow(window, SLIDES_ARE_DRAWN), PATIENTLY).toBe(true);
  return { place, window, application };
}

const inWindow = (window: TestWindow, script: string) => window.window.page.runScript(script);

// The exports share one window and run in turn. Enter accepts the name that the dialog proposes,
// which comes from the folder: Talk.pdf, Talk slides, Talk.pptx.
test(
  'slides are exported as a PDF with their words, as pictures in a new folder, and for PowerPoint',
  async () => {
    const { place, window } = await openGallery();
    await chooseExport(window, 'PDF…', 'Export PDF');
    await window.press('Enter');
    await window.shows('Exported “Talk.pdf”.', PATIENTLY.timeout);
    await window.shows('Show in folder');
    const words = pdfWords(await readFile(join(place, 'Talk.pdf')));
    for (const heading of ['Shapes', 'Words in a shape', 'Lines, paths and icons']) expect(words).toContain(heading);
    // Line breaks are taken out so that one inside the sentence doesn't spoil the match.
    expect(words.replaceAll('\n', '')).toContain('a link and a slide.'); // in the order in which they are read

    await chooseExport(window, 'PNGs…', 'Export slides as PNGs');
    await window.press('Enter');
    await window.shows('Exported “Talk slides”.', PATIENTLY.timeout);
    const pictures = await readdir(join(place, 'Talk slides'));
    expect(pictures.slice(0, 2)).toEqual(['slide-01.png', 'slide-02.png']);

    await chooseExport(window, 'PowerPoint…', 'Export PowerPoint');
    await window.press('Enter');
    await window.shows('Exported “Talk.pptx”.', PATIENTLY.timeout);
    await window.shows('PowerPoint exported');
    await window.shows('PowerPoint shows the whole line, without its trim.');
    await window.click('Slide 5 (Line)');
    const shown = `document.querySelector('.materialized-slide-host').shadowRoot.textContent`;
    await expect.poll(() => inWindow(window, shown), PATIENTLY).toContain('Lines, paths and icons');
    // The empty place to click is measured from the viewport's top left corner, 30 pixels in and
    // down.
    const { x, y } = (await inWindow(
      window,
      `document.querySelector('.materialized-canvas-viewport').getBoundingClientRect().toJSON()`,
    )) as PagePoint;
    await window.click({ x: x + 30, y: y + 30 }); // beside the slide
    await window.press('Control+a'); // the report gives way to what is selected
    await window.shows('Arrange');
  },
  LIMIT,
);

// The many slides keep the export busy long enough for the deck to change under it.
test(
  'a PDF of many slides holds all of them as they stood, and the window goes on meanwhile',
  async () => {
    const { place, window } = await openGallery(SLIDES);
    await chooseExport(window, 'PDF…', 'Export PDF');
    await window.press('Enter');
    await window.shows('Exporting PDF…', PATIENTLY.timeout);
    const [words, pdf] = [join(place, 'Talk/slides.md'), join(place, 'Talk.pdf')];
    // A string pattern replaces its first occurrence, so one heading changes on disk while the
    // export runs. The window has to show the new words before the PDF is done.
    await writeFile(words, (await readFile(words, 'utf8')).replace('Words in a shape', 'Newer words'));
    const shown = `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[data-vq-object=rectangle]').innerText`;
    await expect.poll(() => inWindow(window, shown), PATIENTLY).toBe('Newer words');
    expect(await readdir(place)).toEqual(['Talk']); // the PDF is still being made

    await window.shows('Exported “Talk.pdf”.', PATIENTLY.timeout);
    const written = await readFile(pdf);
    // Latin-1 turns each byte into one character, so a binary file can be searched. The word
    // boundary keeps “/Type /Pages”, the node above the pages, out of the count.
    expect(written.toString('latin1').match(/\/Type \/Page\b/g)).toHaveLength(SLIDES - SKIPPED);
    expect(pdfWords(written)).not.toContain('Newer words');
  },
  LIMIT,
);

test('an export that is stopped leaves nothing behind', async () => {
  const { place, window, application } = await openGallery();
  // The spy still opens real pages. It has to be in place before the export starts, or the first
  // page would be missed.
  const open = vi.spyOn(application.shell.hiddenPages, 'open');
  await chooseExport(window, 'PNGs…', 'Export slides as PNGs');
  await window.press('Enter');
  await window.shows('Exporting PNGs…', PATIENTLY.timeout);
  // Cancelling must meet work under way. This also keeps the last check from passing on an empty
  // list.
  await expect.poll(() => open.mock.calls.length, PATIENTLY).toBeGreaterThan(0);
  await window.click('Cancel');
  await expect.poll(() => inWindow(window, `document.querySelector('.export-progress-dialog')`), PATIENTLY).toBeNull();
  expect(await readdir(place)).toEqual(['Talk']);
  // The recorded values are promises, so a page that was still opening when Cancel was clicked is
  // waited for and checked too.
  const pages = await Promise.all(open.mock.results.map(({ value }) => value as Promise<HiddenPage>));
  await expect.poll(() => pages.every(({ isDestroyed }) => isDestroyed), PATIENTLY).toBe(true);
});
