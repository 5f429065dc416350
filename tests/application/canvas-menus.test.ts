/** What lies around the slide on the canvas, as an author uses it: menus, drops, marks on objects and media that play. */
import { cp, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { type PagePoint, startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

async function openEditor(prepare: (folder: string) => Promise<unknown> = async () => undefined) {
  const place = await mkdtemp(join(tmpdir(), 'velmora-around-'));
  const folder = join(place, 'Talk');
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  await prepare(folder);
  const application = await startApplication({ opens: folder, displays: '{1440x900}' });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const [window] = application.windows();
  const { page } = window!.window;
  const read = (script: string) => page.runScript(script);
  const inSlide = (script: string) =>
    read(`((slide) => ${script})(document.querySelector('.materialized-slide-host')?.shadowRoot)`);
  const middle = (id: string) =>
    inSlide(`{
      const box = slide?.querySelector('[data-vq-object="${id}"]')?.getBoundingClientRect();
      return box ? { x: box.x + box.width / 2, y: box.y + box.height / 2 } : null;
    }`) as Promise<PagePoint>;
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => read(isPainted), PATIENTLY).toBe(true);

  const { session } = page as ChromiumPage;
  const click = async (at: PagePoint, button: 'left' | 'right' = 'left', modifiers = 0): Promise<void> => {
    for (const type of ['mouseMoved', 'mousePressed', 'mouseReleased'] as const) {
      await session.send('Input.dispatchMouseEvent', { type, ...at, button, modifiers, clickCount: 1 });
    }
  };
  /** Opens the menu there, or by its key, and goes to an entry by its first letters, then to one of its submenu. */
  const choose = async (at: PagePoint | 'menu key', ...entries: readonly string[]): Promise<void> => {
    if (at === 'menu key') await window!.press('Shift+F10');
    else await click(at, 'right');
    await new Promise((settle) => setTimeout(settle, 500));
    for (const entry of entries) {
      for (const letter of entry) await window!.press(letter);
      await window!.press('Enter');
    }
  };
  const selected = () => read(`[...document.querySelectorAll('.scene-layer.is-selected')].map((row) => row.innerText)`);
  const layers = () =>
    read(`[...document.querySelectorAll('.scene-layer')].map((row) => row.innerText)`) as Promise<string[]>;
  return { window: window!, folder, read, inSlide, middle, click, choose, selected, layers };
}

const SHIFT = 8;

test('a secondary click selects what it is about, and shapes become one by its menu', async () => {
  const { window, middle, click, choose, selected, layers } = await openEditor();
  const [diamond, hexagon] = [await middle('diamond'), await middle('hexagon')];
  const before = await layers();
  await click(diamond);
  await click(hexagon, 'left', SHIFT);
  await expect.poll(selected, PATIENTLY).toEqual(['Hexagon', 'Diamond']);
  await choose(diamond, 'combine', 'unite');
  await expect.poll(async () => (await layers()).length, PATIENTLY).toBe(before.length - 1);
  expect(await selected()).toEqual(['Path']);
  await window.press('Control+z');
  await expect.poll(layers, PATIENTLY).toEqual(before);

  await choose(await middle('ellipse'), 'lock');
  await expect.poll(selected, PATIENTLY).toEqual(['Ellipse']);
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/canvas-menus.png`, await window.picture());
});
