import { rm } from 'node:fs/promises';
import { expect, onTestFinished } from 'vitest';
import { AppSettingsStore } from '../../packages/app/src/main/stores/app-settings.ts';
import { APP_SETTINGS_FILE, stateFolder } from '../../packages/storage/src/files/state-folder.ts';
import { SLIDES_ARE_DRAWN } from './drawn-thumbnails.ts';
import { asks, chooseEntry } from './export-menu.ts';
import { type StandInSite, startSite } from './stand-in-account.ts';
import { startPublishing } from './stand-in-publishing.ts';
import { startApplication, type TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 60_000 };

/**
 * The application with a presentation, beside stand-ins for its maker's services.
 *
 * @param place a folder of the test, which goes with it
 */
export async function openBesideServices(folder: string, { place, state }: { place: string; state: string }) {
  const [site, service] = await Promise.all([startSite(), startPublishing()]);
  const settings = new AppSettingsStore(stateFolder(state, APP_SETTINGS_FILE));
  await settings.update((before) => ({ ...before, makerAccount: site.origin, publishing: service.origin }));
  const application = await startApplication({ state, opens: folder });
  // The application stops before the services its settings point at, and the folder is removed
  // last.
  onTestFinished(async () => {
    await application.stop();
    await Promise.all([site[Symbol.asyncDispose](), service[Symbol.asyncDispose]()]);
    await rm(place, { recursive: true, force: true, maxRetries: 5 });
  });
  const editor = application.windows()[0]!;
  await expect.poll(() => editor.window.page.runScript(SLIDES_ARE_DRAWN), PATIENTLY).toBe(true);
  return { site, service, application, editor };
}

/** Publishes the presentation for an author who isn't signed in yet, and gives the address. */
export async function publishLink(window: TestWindow, site: StandInSite): Promise<string> {
  const read = (script: string) => window.window.page.runScript(script);
  await openLinkDialog(window);
  await window.shows('Continue with email', PATIENTLY.timeout);
  await window.type('ada@example.org');
  await window.press('Enter');
  await expect.poll(() => site.codes.get('ada@example.org'), PATIENTLY).toBeDefined();
  // Keys go to whatever has the focus. That the site has a code doesn't mean the dialog has moved
  // on, so typing waits until a numeric field is focused.
  await expect.poll(() => read(`document.activeElement.inputMode`), PATIENTLY).toBe('numeric');
  await window.type(site.codes.get('ada@example.org')!);
  await window.press('Enter');
  await window.shows('Publishing as', PATIENTLY.timeout);
  await window.click('Publish');
  // Publishing gets twice the usual wait, 120 seconds.
  await window.shows('Copy link', 2 * PATIENTLY.timeout);
  return String(await read(`document.querySelector('.share-link-row > input').value`));
}

export async function openLinkDialog(window: TestWindow): Promise<void> {
  await window.press('F10');
  await asks(window, 'File');
  await window.press('ArrowDown');
  await chooseEntry(window, 'Publish view link…');
  await window.shows('Publish view link');
}
