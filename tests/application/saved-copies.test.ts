/** A presentation in a second folder: because its author wants two, or because the first folder is gone. */
import { mkdir, readdir, readFile, rename } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';
import type { TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

/**
 * Returns only once all 14 thumbnails are there. Both tests lean on that number: a copy must show
 * the same count, and a duplicated slide must raise it above 14.
 */
async function openSlides() {
  const { application, window, place, folder } = await openGallery();
  await expect.poll(() => slideCount(window), PATIENTLY).toBe(14);
  return { application, window, place, folder };
}

const slideCount = (window: TestWindow) =>
  window.window.page.runScript(`document.querySelectorAll('.scene-thumbnail').length`);
/**
 * When the focus lies in a shadow tree, document.activeElement gives the host, so the name of a
 * custom element is enough to tell that its dialog has the keyboard.
 */
const focused = (window: TestWindow) => window.window.page.runScript('document.activeElement.localName');
/** A window that still opens its presentation takes no commands yet. */
async function after<Answer>(window: TestWindow, keys: string, read: (window: TestWindow) => Promise<Answer>) {
  // Inside a poll the keys are pressed again on each try, so a command may run more than once.
  // That is why the test of Control+d asks for more than 14 slides and not for exactly 15.
  await window.press(keys);
  return read(window);
}
const idIn = async (folder: string) => JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')).id;

test('a copy opens in a window of its own, is another presentation and has its media', async () => {
  const { application, window, place, folder } = await openSlides();
  await expect.poll(() => after(window, 'Control+Shift+s', focused), PATIENTLY).toBe('velmora-questions');
  await window.press('Enter');
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const copy = join(place, 'Talk copy');
  await expect.poll(() => slideCount(application.windows()[1]!), PATIENTLY).toBe(14);
  // Only the names of the media are compared, not their bytes.
  expect(await readdir(join(copy, 'media'))).toEqual(await readdir(join(folder, 'media')));
  expect(await idIn(copy)).not.toBe(await idIn(folder));
});

test('a presentation whose folder was put in the trash goes on in a new one', async () => {
  const { application, window, place, folder } = await openSlides();
  await mkdir(join(place, '.Trash'));
  // The folder moves while its window is open, so the path that the window knows leads nowhere
  // from here on.
  await rename(folder, join(place, '.Trash/Talk'));
  await window.shows('can’t be found', 20_000);
  await window.click('Save…');
  await expect.poll(() => focused(window)).toBe('velmora-questions');
  await window.press('Enter'); // at its old place
  await expect.poll(() => window.text(), PATIENTLY).not.toContain('can’t be found');
  await expect.poll(() => after(window, 'Control+d', slideCount), PATIENTLY).toBeGreaterThan(14);
  await window.press('Control+w');
  // The slides are read after the application has ended, so whatever it writes while closing is on
  // disk by then.
  expect(await application.ended).toBe(0);
  expect((await readFile(join(folder, 'slides.md'), 'utf8')).match(/<!-- slide: /g)!.length).toBeGreaterThan(14);
});
