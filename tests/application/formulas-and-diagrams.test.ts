/** A formula and a diagram, from their code to whoever gets the slide, and back to their author a week later. */
import { execFile } from 'node:child_process';
import { mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { chromium } from 'playwright';
import sharp from 'sharp';
import { expect, onTestFinished, test, vi } from 'vitest';
import { AppSettingsStore } from '../../packages/app/src/main/stores/app-settings.ts';
import { findBrowser, onPath } from '../../packages/shell/src/find-programs.mjs';
import { APP_SETTINGS_FILE, stateFolder } from '../../packages/storage/src/files/state-folder.ts';
import { command, SHOWN, writeDeck } from './code-deck.ts';
import { asks, chooseExport } from './export-menu.ts';
import { firstSlide, hasLibreOffice } from './libre-office.ts';
import { publishLink } from './publish-link.ts';
import { movieFrame, pictureAtRest, pictureDifference } from './shown-pictures.ts';
import { startSite } from './stand-in-account.ts';
import { startPublishing } from './stand-in-publishing.ts';
import { type PagePoint, startApplication, type StartedApplication, type TestWindow } from './start-application.ts';
import { shownSlide, watched } from './web-viewer.ts';

const PATIENTLY = { timeout: 60_000 };
const WEEK = 7 * 24 * 3600 * 1000;
const run = promisify(execFile);

// One deck goes through two runs of the application. In the first, both pictures are inserted, the
// scheme turns dark and the dark slide in the editor becomes the measure for the exported formats
// and the published page. In the second, the same slide must look unchanged and its code must
// still be editable.
test('a formula and a diagram follow their slide’s colours into every format, and are written again a week later', async () => {
  const [site, service] = await Promise.all([startSite(), startPublishing()]);
  const place = await mkdtemp(join(tmpdir(), 'velmora-formulas-'));
  const folder = join(place, 'Talk');
  await mkdir(folder);
  await writeDeck(folder);
  const state = join(place, 'state');
  const settings = new AppSettingsStore(stateFolder(state, APP_SETTINGS_FILE));
  await settings.update((before) => ({ ...before, makerAccount: site.origin, publishing: service.origin }));
  // The second run takes over this variable, so the cleanup stops whichever application is
  // current.
  let application = await startApplication({ state, opens: folder });
  onTestFinished(async () => {
    // The faked date would otherwise outlast this test.
    vi.useRealTimers();
    await application.stop();
    await Promise.all([site[Symbol.asyncDispose](), service[Symbol.asyncDispose]()]);
    await rm(place, { recursive: true, maxRetries: 5 });
  });

  const editor = await openedEditor(application);
  const read = (script: string) => editor.window.page.runScript(script);
  await command(editor, 'mermaid diagram');
  await editor.shows('Insert Mermaid diagram');
  await typeLines(editor, DIAGRAM);
  await editor.press('Escape');
  await expect.poll(() => read(`document.querySelector('.code-picture-field') === null`), PATIENTLY).toBe(true);
  await command(editor, 'mermaid diagram'); // what was typed is still there
  await expect.poll(() => read(`document.querySelector('.code-picture-field')?.value`), PATIENTLY).toBe(DIAGRAM);
  // Enter alone begins a new line in the diagram's field, so Control+Enter inserts it. The
  // formula's field takes a plain Enter.
  await editor.press('Control+Enter');
  await expect.poll(() => read(SHOWN), PATIENTLY).toContain('flowchart LR');
  await command(editor, 'latex formula');
  await editor.shows('Insert LaTeX formula');
  await editor.type('E = mc^2');
  await editor.press('Enter');
  await expect.poll(() => read(SHOWN), PATIENTLY).toBe('E = mc^2');
  await keep('light', await slideIn(editor));

  await editor.press('Escape');
  await editor.shows('Scheme');
  const light = await slideIn(editor);
  await editor.click('Dark');
  // The scheme takes a moment to reach the canvas. Waiting for a difference above 50 from the
  // light slide keeps the reference picture from being taken too early.
  await expect.poll(async () => pictureDifference(await slideIn(editor), light), PATIENTLY).toBeGreaterThan(50);
  const dark = await slideIn(editor);
  await keep('editor', dark);

  const pictures = new Map<string, Uint8Array>();
  // Returns the path of what was written beside the deck. A movie first asks for its size and then
  // opens the dialog for the place; from there the final Enter is the same for all formats.
  const exported = async (entry: Parameters<typeof chooseExport>[1], title: string, told: string) => {
    await chooseExport(editor, entry, title);
    if (entry === 'Movie…') {
      await editor.click('720p');
      await editor.click('Export…');
      await asks(editor, 'New folder');
    }
    await editor.press('Enter');
    await editor.shows(`Exported “${told}”.`, 120_000);
    return join(place, told);
  };
  pictures.set(
    'png',
    await readFile(join(await exported('PNGs…', 'Export slides as PNGs', 'Talk slides'), 'slide-01.png')),
  );
  pictures.set('movie', await movieFrame(await exported('Movie…', 'Export movie', 'Talk.mp4'), 1));
  const pdf = await exported('PDF…', 'Export PDF', 'Talk.pdf');
  // The PDF is compared where this program is installed. With -singlefile the first page is
  // written without a number in its name, hence page.png.
  if (onPath('pdftoppm')) {
    await run('pdftoppm', ['-r', '72', '-png', '-singlefile', pdf, join(place, 'page')]);
    pictures.set('pdf', await readFile(join(place, 'page.png')));
  }
  const powerPoint = await exported('PowerPoint…', 'Export PowerPoint', 'Talk.pptx');
  await editor.shows('PowerPoint shows the diagram as an image in the theme’s colors and the colors its code sets.');
  // Likewise, the slide from PowerPoint is compared only where LibreOffice can draw it.
  if (hasLibreOffice) pictures.set('powerpoint', await firstSlide(powerPoint));
  const url = await publishLink(editor, site);
  const browser = await chromium.launch({ executablePath: findBrowser()! });
  onTestFinished(() => browser.close());
  const { page, problems } = await watched(browser, url, { viewport: { width: 1280, height: 768 } });
  const clip = await shownSlide(page);
  // Wrapping the screenshot in an object with a picture method lets the web page go through the
  // same wait for rest as the editor's window.
  pictures.set('web', await pictureAtRest({ picture: () => page.screenshot({ clip }) }));
  expect(problems).toEqual([]);
  for (const [format, picture] of pictures) {
    await keep(format, picture);
    // A soft expectation lets the loop go on after a failure, so one run reports every format that
    // differs. The picture is kept before it is judged.
    expect.soft(await pictureDifference(picture, dark), format).toBeLessThan(2);
  }

  // Both runs use the same state and deck, so the first has to end before the second starts.
  await application.stop();
  // Only Date is faked; real timers still drive the polls and waits. The clock starts a week ahead
  // and moves on from there.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + WEEK, shouldAdvanceTime: true });
  application = await startApplication({ state, opens: folder });
  const later = await openedEditor(application);
  // The limit is far stricter than the 2 allowed between formats, since the same editor draws the
  // same slide twice.
  expect(await pictureDifference(await slideIn(later), dark)).toBeLessThan(0.1);
  const shown = () => later.window.page.runScript(SHOWN);
  await later.click(await middleOfPicture(later, 'E = '));
  await later.press('Enter');
  await later.shows('Edit LaTeX formula');
  // Selecting the old code first makes the typed code replace it instead of adding to it.
  await later.press('Control+a');
  await later.type('E = \\gamma mc^2');
  await later.press('Enter');
  await expect.poll(shown, PATIENTLY).toBe('E = \\gamma mc^2');
  await later.click(await middleOfPicture(later, 'flowchart'));
  await later.press('Enter');
  await later.shows('Edit Mermaid diagram');
  await later.press('Control+a');
  await typeLines(later, DIAGRAM.replace('Build', 'Rebuild'));
  await later.press('Control+Enter');
  // No key for saving is pressed here, so the poll waits until the edit reaches the file by
  // itself.
  const saved = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  await expect.poll(saved, PATIENTLY).toContain('Rebuild');
  await keep('later', await slideIn(later));
  expect(await saved()).toContain('gamma');
}, 600_000);

/**
 * The fill of the first box is set in the code, while the other boxes leave their colours to the
 * theme.
 */
const DIAGRAM = 'flowchart LR\nA[Plan] --> B[Build]\nB --> C[Show]\nstyle A fill:#ff9966';

/**
 * Enter goes between lines and not before the first: the four lines of the diagram take three. The
 * field must be one where Enter breaks the line.
 */
async function typeLines(window: TestWindow, lines: string): Promise<void> {
  for (const [index, line] of lines.split('\n').entries()) {
    if (index > 0) await window.press('Enter');
    await window.type(line);
  }
}

/**
 * A slide that still carries data-awaiting doesn't count as drawn. Keys and pictures wait for this
 * in both runs.
 */
async function openedEditor(application: StartedApplication): Promise<TestWindow> {
  const window = application.windows()[0]!;
  const isDrawn = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => window.window.page.runScript(isDrawn), PATIENTLY).toBe(true);
  return window;
}

/**
 * The result of toJSON is a plain object, whose numbers survive the way out of the page.
 */
const boxOfSlide = (window: TestWindow) =>
  window.window.page.runScript(
    `document.querySelector('.materialized-canvas-slide').getBoundingClientRect().toJSON()`,
  ) as Promise<DOMRect>;

/** @param begins how the picture's description does */
async function middleOfPicture({ window }: TestWindow, begins: string): Promise<PagePoint> {
  // JSON.stringify turns the words into a quoted literal, so quotes and backslashes in a formula
  // can't break the script. If no description begins with them, the script throws. The point is
  // the middle of the box: x 100 and width 40 give 120.
  return (await window.page.runScript(`(() => {
    const pictures = document.querySelector('.materialized-slide-host').shadowRoot.querySelectorAll('.vq-scene-media img');
    const wanted = [...pictures].find(({ alt }) => alt.startsWith(${JSON.stringify(begins)}));
    const { x, y, width, height } = wanted.getBoundingClientRect();
    return { x: x + width / 2, y: y + height / 2 };
  })()`)) as PagePoint;
}

/** The slide on the canvas, once nothing moves there. */
async function slideIn(window: TestWindow): Promise<Uint8Array> {
  // The box is measured after the slide has come to rest, so that it fits the picture taken.
  const picture = await pictureAtRest(window);
  const { x, y, width, height } = await boxOfSlide(window);
  // Extracting takes whole pixels, so the box is rounded. It is used unscaled, which relies on one
  // picture pixel for each CSS pixel.
  const box = { left: Math.round(x), top: Math.round(y), width: Math.round(width), height: Math.round(height) };
  return sharp(picture).extract(box).png().toBuffer();
}

/**
 * Pictures are written for looking at when PICTURES names a folder, which must already exist.
 * Without it this does nothing, and no check depends on it.
 */
const keep = async (name: string, picture: Uint8Array) => {
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/${name}.png`, picture);
};
