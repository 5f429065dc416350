/** A talk is written in the outline, by keyboard alone, with a real host behind the window. */
import { cp, mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

test('a talk is typed slide after slide, the canvas follows, and undo goes back to where it was typed', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-outline-'));
  const folder = join(place, 'Talk');
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  const application = await startApplication({ opens: folder });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  const read = (script: string) => window.window.page.runScript(script);
  const press = async (...keys: string[]) => {
    for (const key of keys) await window.press(key);
  };
  const field = () => read(`document.activeElement.matches('textarea') ? document.activeElement.value : null`);
  const canvas = () => read(`document.querySelector('.materialized-slide-host')?.shadowRoot?.textContent ?? ''`);
  await expect.poll(canvas, PATIENTLY).toContain('Words in a shape');

  await press('Alt+3');
  await expect.poll(() => read(`document.querySelector('.outline-drawn') !== null`), PATIENTLY).toBe(true);
  await window.click('.outline-drawn');
  await press('Control+Shift+d');
  await expect.poll(field, PATIENTLY).toBe('');
  // Nobody waits for the new slide: the keys do.
  await press(...'Trees', 'Enter', ...'- cool', 'Enter', 'Tab', ...'a lot', 'Enter', 'Enter', ...'drink');
  await press('Enter', 'Enter', 'Enter', ...'Costs', 'Enter', ...'Water');
  await expect.poll(field, PATIENTLY).toBe('Water');
  await expect.poll(canvas, PATIENTLY).toMatch(/Costs.*Water/s);

  await press('ArrowUp', 'ArrowUp');
  await expect.poll(field, PATIENTLY).toBe('- cool\n  - a lot\n- drink');
  await expect.poll(canvas, PATIENTLY).toMatch(/Trees.*drink/s);
  await press('Control+z');
  await expect.poll(field, PATIENTLY).toBe('');
  await press('Control+y');
  await expect.poll(field, PATIENTLY).toBe('Water');

  await press('Control+w');
  expect(await application.ended).toBe(0);
  const slides = await readFile(join(folder, 'slides.md'), 'utf8');
  expect(
    slides
      .match(/<!-- text: title -->\n[^]*?(?=<!-- slide|\n\n)/g)
      ?.slice(0, 2)
      .join(''),
  ).toMatch(
    /^<!-- text: title -->\nTrees\n<!-- text: \S+ -->\n- cool\n {2}- a lot\n- drink\n<!-- text: title -->\nCosts\n<!-- text: \S+ -->\nWater$/,
  );
});
