/** From an empty start to a new presentation, by keyboard alone. */
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { RecentPresentations } from '../../packages/app/src/main/stores/recent-presentations.ts';
import { folderPlaces } from '../../packages/app/src/main/windows/folder-places.ts';
import { APP_SETTINGS_FILE } from '../../packages/storage/src/files/state-folder.ts';
import { startApplication, type TestWindow } from './start-application.ts';

// Drives the welcome and settings windows with keys and clicks, and checks the results in the
// windows and on disk. Each test starts its own application, which `await using` ends with the
// test's scope, before the temporary folder is removed. As windows and files change in their own
// time, most results are polled for.
test('a number key makes a presentation with that theme, which opens in the same window', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-new-'));
  onTestFinished(() => rm(place, { recursive: true }));
  await using application = await startApplication();
  const window = application.windows()[0]!;
  await window.shows('Editorial');
  await takePicture(window, 'welcome');

  await window.press('2');
  // Keys go to whatever has the focus, so the path is typed only after the question has it.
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

test('an author is greeted for the hour, and Delete takes a presentation off the list but leaves its folder', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-recent-'));
  onTestFinished(() => rm(place, { recursive: true }));
  const state = join(place, 'state');
  const recents = new RecentPresentations(state, folderPlaces);
  for (const folder of ['state', 'Harbour', 'Orchard']) await mkdir(join(place, folder));
  // Remembered one after the other, so Orchard is the latest. It is the entry expected to have the
  // focus below.
  for (const name of ['Harbour', 'Orchard']) await recents.remember(join(place, name));
  // Set before the application starts, so that the greeting does not depend on when or where the
  // test runs.
  vi.stubEnv('TZ', zoneWhereItIs(2));
  onTestFinished(() => void vi.unstubAllEnvs());
  await using application = await startApplication({ state });
  const window = application.windows()[0]!;
  await window.shows('It’s already tomorrow.');
  await window.shows('Orchard');

  await expect.poll(() => window.window.page.runScript('document.activeElement.innerText')).toContain('Orchard');
  await window.press('Delete');
  await expect.poll(() => window.text('.welcome-recents')).not.toContain('Orchard');
  // The application writes the list in its own process, so it is read again until the change has
  // arrived.
  await expect.poll(async () => (await recents.all()).map(({ name }) => name)).toEqual(['Harbour']);
  expect(await readdir(place)).toContain('Orchard');
});

test('two settings that are changed one right after the other are both kept', async () => {
  await using application = await startApplication();
  const editor = application.windows()[0]!;
  await editor.shows('Editorial');
  await editor.press('Control+,');
  await expect.poll(() => application.windows().length, { timeout: 10_000 }).toBe(2);
  const settings = application.windows()[1]!;
  await settings.shows('Presenting');
  await takePicture(settings, 'settings');
  await settings.click('.scene-segment:last-child');
  // Follows the other click without a wait, so the second change may come while the first is still
  // being saved.
  await settings.click('Use presenter display in window');
  // The file may not exist yet. That counts as empty text, and the poll goes on.
  const kept = () => readFile(join(application.state, APP_SETTINGS_FILE), 'utf8').catch(() => '');
  await expect.poll(kept).toMatch(/"present-in":\s*"window"/);
  await expect.poll(kept).toMatch(/"presenter-display":\s*{[^}]*"window":\s*true/);
});

/** A time zone in which it is this hour now. */
function zoneWhereItIs(hour: number): string {
  // Adding 36 keeps the sum positive, and the result lies between -12 and 11. At 20 hours UTC, the
  // hour 2 gives (2 - 20 + 36) % 24 - 12 = 6, thus Etc/GMT-6, where it is 26 - 24 = 2.
  const ahead = ((hour - new Date().getUTCHours() + 36) % 24) - 12;
  return `Etc/GMT${ahead > 0 ? '-' : '+'}${Math.abs(ahead)}`; // these names count westwards
}

const focused = (window: TestWindow) => window.window.page.runScript('document.activeElement.localName');

async function takePicture(window: TestWindow, name: string): Promise<void> {
  // Pictures are taken only on request. The variable names a folder, which has to exist already.
  if (!process.env.PICTURES) return;
  // Gives the window a moment to come to rest before its picture is taken.
  await new Promise((wake) => setTimeout(wake, 1500));
  await writeFile(`${process.env.PICTURES}/${name}.png`, await window.picture());
}
