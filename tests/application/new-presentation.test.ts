/** From an empty start to a new presentation, by keyboard alone. */
import { mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { APP_SETTINGS_FILE } from '../../packages/storage/src/files/state-folder.ts';
import { startApplication, type TestWindow } from './start-application.ts';

test('a number key makes a presentation with that theme, which opens in the same window', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-new-'));
  onTestFinished(() => rm(place, { recursive: true }));
  await using application = await startApplication();
  const window = application.windows()[0]!;
  await window.shows('Editorial');
  await takePicture(window, 'welcome');

  await window.press('2');
  await expect.poll(() => focused(window)).toBe('velmora-questions');
  await takePicture(window, 'place');
  await window.press('Control+a');
  await window.type(join(place, 'Garden'));
  await window.press('Enter');
  await window.shows('The long light');
  await takePicture(window, 'opened');
  expect(application.windows()).toHaveLength(1);
  expect(await readdir(join(place, 'Garden/themes'))).toEqual(['editorial']);
});

test('what is changed in the settings window is kept', async () => {
  await using application = await startApplication();
  const editor = application.windows()[0]!;
  await editor.shows('Editorial');
  await editor.press('Control+,');
  await expect.poll(() => application.windows().length, { timeout: 10_000 }).toBe(2);
  const settings = application.windows()[1]!;
  await settings.shows('Presenting');
  await takePicture(settings, 'settings');
  await settings.click('.scene-segment:last-child');
  const kept = () => readFile(join(application.state, APP_SETTINGS_FILE), 'utf8').catch(() => '');
  await expect.poll(kept).toMatch(/"present-in":\s*"window"/);
});

const focused = (window: TestWindow) => window.window.page.runScript('document.activeElement.localName');

async function takePicture(window: TestWindow, name: string): Promise<void> {
  if (!process.env.PICTURES) return;
  await new Promise((wake) => setTimeout(wake, 1500));
  await writeFile(`${process.env.PICTURES}/${name}.png`, await window.picture());
}
