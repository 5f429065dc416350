/** The host around its windows: launches, menus, and what windows share. */
import { cp, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { startApplication, type TestWindow } from './start-application.ts';

// The launches go one after another, each waited for, since the next expectations count on where
// the windows stand by then. The window that shows a new presentation is taken over by the first
// launch, so only the second launch brings the count to two.
test('further starts open each presentation in a window of its own, and menus run by their keys', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-host-'));
  onTestFinished(() => rm(place, { recursive: true }));
  for (const name of ['First', 'Second']) await cp(GALLERY, join(place, name), { recursive: true });
  await using application = await startApplication();
  await application.windows()[0]!.shows('New presentation');
  application.launch({ arguments: ['First'], folder: place });
  await showsName(application.windows()[0]!, 'First');
  application.launch({ arguments: ['Second'], folder: place });
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  await showsName(application.windows()[1]!, 'Second');
  const [first] = application.windows();
  // The first window has to be out of focus here, or the later wait for its focus would pass
  // without the third launch doing anything.
  expect(first!.window.isFocused).toBe(false);
  // This names the file inside a folder that is already open, and has to lead to the same window,
  // so the count stays at two.
  application.launch({ arguments: ['First/presentation.velc'], folder: place });
  await expect.poll(() => first!.window.isFocused, PATIENTLY).toBe(true);
  expect(application.windows()).toHaveLength(2);

  // Pictures are taken only if the environment names a folder for them.
  if (process.env.PICTURES) await takeMenuPicture(first!);
  await first!.press('F11');
  await expect.poll(() => first!.window.isFullScreen, PATIENTLY).toBe(true);
});

async function takeMenuPicture(window: TestWindow): Promise<void> {
  await window.press('F10');
  await window.press('ArrowDown');
  await new Promise((wake) => setTimeout(wake, 300));
  await writeFile(`${process.env.PICTURES}/menu.png`, await window.picture());
  await window.press('Escape');
  await window.press('Escape');
}

/**
 * Polls, as the title follows the launch only after a while.
 */
async function showsName(window: TestWindow, name: string): Promise<void> {
  await expect.poll(() => window.window.page.runScript('document.title'), PATIENTLY).toContain(name);
}

const GALLERY = resolve(import.meta.dirname, '../../fixtures/gallery');
const PATIENTLY = { timeout: 20_000 };
