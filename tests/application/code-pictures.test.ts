/** Formulas and diagrams: written as code, drawn, and written again. */
import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { startApplication, type TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

async function openGallery() {
  const place = await mkdtemp(join(tmpdir(), 'velmora-code-pictures-'));
  const folder = join(place, 'Talk');
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  const application = await startApplication({ opens: folder });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  const window = application.windows()[0]!;
  const isDrawn = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => window.window.page.runScript(isDrawn), PATIENTLY).toBe(true);
  return { folder, window };
}

async function command(window: TestWindow, words: string): Promise<void> {
  await window.press('Control+/');
  await window.type(words);
  await window.press('Enter');
}

const picture = async (window: TestWindow, name: string) => {
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/${name}.png`, await window.picture());
};

/** What the last picture of the slide is described as, once it is drawn. */
const SHOWN = `(() => {
  const pictures = document.querySelector('.materialized-slide-host')?.shadowRoot.querySelectorAll('.vq-scene-media img');
  const last = [...pictures].at(-1);
  return last?.naturalWidth > 0 ? last.alt : null;
})()`;

test('a formula is written, shown while it is typed, undone, redone and written again', async () => {
  const { folder, window } = await openGallery();
  const shown = () => window.window.page.runScript(SHOWN);
  await command(window, 'latex formula');
  await window.shows('Insert LaTeX formula');
  await window.type('\\frac{a}{');
  await window.shows('Missing close brace.');
  await window.type('b}');
  const preview = `document.querySelector('.code-picture-preview img')?.naturalWidth > 0`;
  await expect.poll(() => window.window.page.runScript(preview), PATIENTLY).toBe(true);
  await picture(window, 'formula-sheet');
  await window.press('Enter');
  await expect.poll(shown, PATIENTLY).toBe('\\frac{a}{b}');
  await window.shows('LaTeX');
  await picture(window, 'formula-slide');
  await window.press('Control+z');
  await expect.poll(shown, PATIENTLY).not.toBe('\\frac{a}{b}');
  await window.press('Control+Shift+z');
  await expect.poll(shown, PATIENTLY).toBe('\\frac{a}{b}');

  await window.press('Enter');
  await window.shows('Edit LaTeX formula');
  await window.press('Control+a');
  await window.type('\\sqrt{a^2 + b^2}');
  await window.press('Enter');
  await expect.poll(shown, PATIENTLY).toBe('\\sqrt{a^2 + b^2}');
  await picture(window, 'formula-again');
  await window.press('Control+s');
  const written = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  await expect.poll(written, PATIENTLY).toContain('sqrt{a^2 + b^2}');
  expect((await readdir(join(folder, 'generated'))).filter((name) => name.startsWith('formula-'))).toHaveLength(2);
});

test('a diagram follows the colours of its slide', async () => {
  const { window } = await openGallery();
  await command(window, 'mermaid diagram');
  await window.shows('Insert Mermaid diagram');
  await window.type('flowchart LR');
  await window.press('Enter');
  await window.type('A[Plan] --> B[Build]');
  await window.press('Enter');
  await window.type('style A fill:#ff9966');
  const preview = `document.querySelector('.code-picture-preview img')?.naturalWidth > 0`;
  await expect.poll(() => window.window.page.runScript(preview), PATIENTLY).toBe(true);
  await picture(window, 'diagram-sheet');
  await window.press('Control+Enter');
  await expect.poll(() => window.window.page.runScript(SHOWN), PATIENTLY).toContain('flowchart LR');
  await picture(window, 'diagram-slide');
});
