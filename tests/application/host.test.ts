/** The host around its windows: launches, menus, and what windows share. */
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { startApplication, type TestWindow } from './start-application.ts';

test('further starts open each presentation in a window of its own, and menus run by their keys', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-host-'));
  onTestFinished(() => rm(place, { recursive: true }));
  for (const name of ['First', 'Second']) {
    await mkdir(join(place, name));
    await writeFile(join(place, name, 'presentation.velc'), '{');
  }
  await using application = await startApplication();
  await application.windows()[0]!.shows('VelMora');
  application.launch({ arguments: ['First'], folder: place });
  await application.windows()[0]!.shows('“First”');
  application.launch({ arguments: ['Second'], folder: place });
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  await application.windows()[1]!.shows('“Second”');
  const [first] = application.windows();
  expect(first!.window.isFocused).toBe(false);
  application.launch({ arguments: ['First/presentation.velc'], folder: place });
  await expect.poll(() => first!.window.isFocused, PATIENTLY).toBe(true);
  expect(application.windows()).toHaveLength(2);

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

const PATIENTLY = { timeout: 10_000 };
