/** The accessibility check finds what some people can't read or see, and mends it where it is told. */
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { chooseExport } from './export-menu.ts';
import { startApplication } from './start-application.ts';

/**
 * Passed to expect.poll as it stands, while window.shows takes the bare number of milliseconds.
 */
const PATIENTLY = { timeout: 30_000 };

interface Gallery {
  readonly slides: Readonly<Record<string, { readonly objects: readonly { readonly id: string }[] }>>;
}

test('a text that is hard to read is found, and is gone once its colour is mended', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-accessibility-'));
  const folder = join(place, 'Talk');
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  const file = join(folder, 'presentation.velc');
  // The file is read anew at each call, so a poll sees what the application has saved since the
  // last try.
  const object = async (slide: string, id: string) =>
    (JSON.parse(await readFile(file, 'utf8')) as Gallery).slides[slide]!.objects.find((each) => each.id === id);
  const velc = await readFile(file, 'utf8');
  // The faults are planted before the application opens the folder. In the replacement, $& puts
  // the matched id back and the grey follows it. The other pattern takes the alt text from the
  // rocket and the heart, which makes two more findings to mend.
  await writeFile(
    file,
    velc.replace('"id":"lists",', '$&"color":"#A7A7A7",').replace(/"alt":"A (rocket|heart)",/g, ''),
  );

  const application = await startApplication({ opens: folder });
  // The application stops first, since it has a presentation open in the folder that is then
  // removed.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  const read = (script: string) => window.window.page.runScript(script);
  const findings = () => window.text('.scene-findings');
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => read(isPainted), PATIENTLY).toBe(true);
  await window.press('Control+/');
  await expect.poll(() => read(`document.activeElement.role`), PATIENTLY).toBe('combobox');
  await window.type('check accessib');
  await expect.poll(() => window.text('.command-palette [aria-selected=true]'), PATIENTLY).toContain('ccessibility');
  await window.press('Enter');
  // On white, #A7A7A7 comes to about 2.4:1, which is less than the 3:1 asked for here.
  await expect.poll(findings, PATIENTLY).toContain('Slide 2 · Contrast 2.4:1, needs 3:1');

  await window.click('[aria-label="Hard to read"] .scene-finding-name');
  await expect.poll(() => window.text('.scene-finding.is-open'), PATIENTLY).toContain('Text color');
  await window.click('.scene-finding.is-open .scene-color-button');
  await expect.poll(() => read(`document.querySelector('.color-swatches') !== null`), PATIENTLY).toBe(true);
  await window.click('.color-swatches button:nth-child(4)');
  await expect.poll(findings, PATIENTLY).not.toContain('Hard to read');
  await expect.poll(() => object('texts', 'lists'), PATIENTLY).toMatchObject({ color: 'accent' });

  // The field has to be empty as well as focused. After “A ship” is typed, the second poll can
  // therefore succeed only once the keyboard is in the field of another finding, so “Love” can't
  // land behind the first words.
  const isInField = () => read(`document.activeElement.ariaLabel === 'Alt text' && !document.activeElement.value`);
  await window.click('.scene-finding-name');
  await expect.poll(isInField, PATIENTLY).toBe(true);
  await window.type('A ship');
  await window.click('.scene-finding:not(.is-open) .scene-finding-name'); // down the list
  await expect.poll(isInField, PATIENTLY).toBe(true);
  await window.type('Love');
  await window.press('Control+Enter');
  await window.shows('No issues found.', PATIENTLY.timeout);
  // The message in the window doesn't prove that the file is written, so the saved object is
  // polled separately.
  await expect.poll(() => object('lines', 'icon'), PATIENTLY).toMatchObject({ alt: 'A ship' });

  await chooseExport(window, 'PNGs…', 'Export slides as PNGs');
  await window.press('Enter');
  await window.shows('Exported “Talk slides”.', 90_000);
  const picture = await readFile(join(place, 'Talk slides', 'slide-02.png'), 'base64');
  // The function travels to the page as source text, so it can use only its argument and what the
  // page itself offers, no import or constant of this module. Base64 has no quote in it that could
  // end the string literal early.
  expect(await read(`(${accentedPixels.toString()})('${picture}')`)).toBeGreaterThan(500);
}, 240_000);

/** In the page: how many pixels of the mended text have the colour that was chosen. */
async function accentedPixels(png: string): Promise<number> {
  const bytes = Uint8Array.from(atob(png), (letter) => letter.charCodeAt(0));
  const bitmap = await createImageBitmap(new Blob([bytes]));
  // The box below is measured on a slide 1920 wide. A picture 3840 wide gives a scale of 2, and
  // the box becomes 1376, 480, 1088, 696.
  const scale = bitmap.width / 1920;
  const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!;
  context.drawImage(bitmap, 0, 0);
  const box = [688, 240, 544, 348].map((length) => length * scale) as [number, number, number, number];
  const { data } = context.getImageData(...box);
  let count = 0;
  // Each pixel takes four bytes: red, green, blue, alpha. Only exact matches of #1f4bff count, so
  // the blended edges of letters are left out.
  for (let at = 0; at < data.length; at += 4) {
    if (data[at] === 0x1f && data[at + 1] === 0x4b && data[at + 2] === 0xff) count += 1;
  }
  return count;
}
