/** Formulas and diagrams: written as code, drawn, and written again. */
import { cp, mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { command, PREVIEW, SHOWN, writeDeck } from './code-deck.ts';
import { chooseExport } from './export-menu.ts';
import { startApplication, type TestWindow } from './start-application.ts';

/**
 * Drawing, exporting and saving go on after a key press returns, so the polls get twenty seconds
 * instead of Vitest's short default.
 */
const PATIENTLY = { timeout: 20_000 };

const GALLERY = resolve(import.meta.dirname, '../../fixtures/gallery');

/**
 * The deck has to be written before the application starts, because the folder is handed over as
 * what it opens. It lies one level down, in "Talk", so that exports, which land beside it as
 * "Talk.pdf" or "Talk slides", are still inside the temporary place and are removed with it.
 */
async function openDeck(write: (folder: string) => Promise<void>) {
  const place = await mkdtemp(join(tmpdir(), 'velmora-code-pictures-'));
  const folder = join(place, 'Talk');
  await mkdir(folder);
  await write(folder);
  const application = await startApplication({ opens: folder });
  // Stops the application before its folder is removed, since files may still be open or written
  // until then. The retries cover a system that lets go of them late.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  const window = application.windows()[0]!;
  // A slide still marked as awaiting doesn't count, so no test sends keys before the first slide
  // is ready.
  const isDrawn = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => window.window.page.runScript(isDrawn), PATIENTLY).toBe(true);
  return { folder, window };
}

/**
 * Takes pictures for a person to look at, and only if PICTURES names a folder. No expectation
 * depends on them.
 */
const picture = async (window: TestWindow, name: string) => {
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/${name}.png`, await window.picture());
};

test('a formula is written, shown while it is typed, undone, redone and written again', async () => {
  const { folder, window } = await openDeck((to) => cp(GALLERY, to, { recursive: true }));
  const shown = () => window.window.page.runScript(SHOWN);
  await command(window, 'latex formula');
  await window.shows('Insert LaTeX formula');
  // The second brace is left open on purpose, to bring up the message. Typing "b}" afterwards
  // completes the same code to \frac{a}{b}.
  await window.type('\\frac{a}{');
  await window.shows('Missing close brace.');
  await window.type('b}');
  await expect.poll(() => window.window.page.runScript(PREVIEW), PATIENTLY).toBe(true);
  await picture(window, 'formula-sheet');
  await window.press('Enter');
  await expect.poll(shown, PATIENTLY).toBe('\\frac{a}{b}');
  await window.shows('Edit…'); // beside its code, in the inspector
  await picture(window, 'formula-slide');
  await window.press('Control+z');
  // SHOWN reads the last picture of the slide. After undo that may be one of the gallery's own or
  // none at all, so the test only asks that it isn't this formula.
  await expect.poll(shown, PATIENTLY).not.toBe('\\frac{a}{b}');
  await window.press('Control+Shift+z');
  await expect.poll(shown, PATIENTLY).toBe('\\frac{a}{b}');

  // The formula is still selected after redo, so Enter opens its code instead of inserting another
  // one.
  await window.press('Enter');
  await window.shows('Edit LaTeX formula');
  await window.press('Control+a');
  await window.type('\\sqrt{a^2 + b^2}');
  await window.press('Enter');
  await expect.poll(shown, PATIENTLY).toBe('\\sqrt{a^2 + b^2}');
  await picture(window, 'formula-again');
  await window.press('Control+s');
  const written = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  // JSON doubles the backslash, so the file is searched for the code without it.
  await expect.poll(written, PATIENTLY).toContain('sqrt{a^2 + b^2}');
  // Counts the whole folder: a file with this prefix that came with the gallery would count, too.
  expect((await readdir(join(folder, 'generated'))).filter((name) => name.startsWith('formula-'))).toHaveLength(2);
});

test('a diagram follows the colours of its slide, also out of the application', async () => {
  // This deck starts without any picture, which the look into the PDF below relies on: an image
  // found there could only come from the formula or the diagram.
  const { folder, window } = await openDeck((to) => writeDeck(to));
  const read = (script: string) => window.window.page.runScript(script);
  await command(window, 'mermaid diagram');
  await window.shows('Insert Mermaid diagram');
  await window.type('flowchart LR');
  // Diagrams have several lines, so Enter starts a new one here and Control+Enter inserts. In the
  // formula sheet Enter alone inserts.
  await window.press('Enter');
  await window.type('A[Plan] --> B[Build]');
  await window.press('Enter');
  await window.type('style A fill:#ff9966');
  await expect.poll(() => read(PREVIEW), PATIENTLY).toBe(true);
  await picture(window, 'diagram-sheet');
  await window.press('Control+Enter');
  await expect.poll(() => read(SHOWN), PATIENTLY).toContain('flowchart LR');
  await command(window, 'latex formula');
  await window.shows('Insert LaTeX formula');
  await window.type('E = mc^2');
  await window.press('Enter');
  await expect.poll(() => read(SHOWN), PATIENTLY).toBe('E = mc^2');

  // Leaves the selected formula, so that the inspector turns to the slide and its scheme.
  await window.press('Escape');
  await window.shows('Scheme');
  // The colours reach the drawn code through a filter in the slide's shadow root. Its matrix is
  // compared as text, before and after the scheme changes.
  const inks = `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('feColorMatrix').getAttribute('values')`;
  const light = await read(inks);
  // The click is part of what is polled, so one that misses is simply made again on the next try.
  const darkened = async () => {
    await window.click('Dark'); // the rows above it may still be on their way
    return read(inks);
  };
  await expect.poll(darkened, PATIENTLY).not.toBe(light);
  await picture(window, 'diagram-dark');

  await chooseExport(window, 'PDF…', 'Export PDF');
  await window.press('Enter');
  await window.shows('Exported “Talk.pdf”.', 60_000);
  const pdf = await readFile(`${folder}.pdf`);
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/diagram.pdf`, pdf);
  // Latin-1 turns each byte into one character, so binary data can be searched as text. An image's
  // dictionary stands uncompressed in a PDF, even where its pixels are packed.
  expect(pdf.toString('latin1')).not.toContain('/Subtype /Image'); // lines and letters stay sharp
  for (const [format, title, told] of [
    ['PNGs…', 'Export slides as PNGs', 'Talk slides'],
    ['PowerPoint…', 'Export PowerPoint', 'Talk.pptx'],
  ] as const) {
    await chooseExport(window, format, title);
    await window.press('Enter');
    await window.shows(`Exported “${told}”.`, 60_000);
  }
  if (process.env.PICTURES) await cp(`${folder}.pptx`, `${process.env.PICTURES}/diagram.pptx`);
  if (process.env.PICTURES) await cp(`${folder} slides/slide-01.png`, `${process.env.PICTURES}/diagram-export.png`);
});

test('code that another program wrote has no picture until its author renders it, and so has one whose file is gone', async () => {
  const frame = { x: 760, y: 400, width: 400, height: 100 };
  // Holds code but names no drawn file, as a program that can't draw LaTeX would leave it.
  const formula = { id: 'sum', type: 'image', frame, source: { type: 'latex', code: 'a + b' } };
  const { folder, window } = await openDeck((to) => writeDeck(to, [formula]));
  await window.click('a + b');
  await window.click('[role=tab][id$="-media"]');
  await window.shows('The code has no picture yet.');
  await picture(window, 'no-picture');
  const shown = () => window.window.page.runScript(SHOWN);
  // The inspector's primary button is there only while a picture has to be rendered, so its
  // absence tells that the picture was found.
  const renders = () => window.window.page.runScript(`document.querySelector('.scene-inspector .primary') !== null`);
  await window.click('.scene-inspector .primary');
  await expect.poll(shown, PATIENTLY).toBe('a + b');
  await expect.poll(renders, PATIENTLY).toBe(false);
  // The folder goes while the application runs. Nothing is reopened, so the button returns only if
  // the loss is noticed by itself.
  await rm(join(folder, 'generated'), { recursive: true });
  await expect.poll(renders, PATIENTLY).toBe(true);
  await picture(window, 'picture-gone');
  await window.click('.scene-inspector .primary');
  await expect.poll(shown, PATIENTLY).toBe('a + b');
});
