/** An author signs in to the account with the maker, in the settings. */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { AppSettingsStore } from '../../packages/app/src/main/stores/app-settings.ts';
import { APP_SETTINGS_FILE, stateFolder } from '../../packages/storage/src/files/state-folder.ts';
import { startSite } from './stand-in-account.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

test('an author signs in with a code from an e-mail, and out again', async () => {
  const site = await startSite();
  const state = await mkdtemp(join(tmpdir(), 'velmora-account-'));
  const settings = new AppSettingsStore(stateFolder(state, APP_SETTINGS_FILE));
  await settings.update((before) => ({ ...before, makerAccount: site.origin }));
  const application = await startApplication({ state });
  // The application stops before the site that it talks to and before the folder with its state
  // goes.
  onTestFinished(async () => {
    await application.stop();
    await site[Symbol.asyncDispose]();
    await rm(state, { recursive: true, force: true });
  });
  await application.windows()[0]!.press('Control+,');
  // The settings open in a second window, and windows()[1] is undefined until that exists.
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const window = application.windows()[1]!;
  await window.click('Account');
  await window.click('Sign in…');
  const isAsked = () => window.window.page.runScript(`document.activeElement.matches('input')`);
  await expect.poll(isAsked, PATIENTLY).toBe(true);
  await window.type('Ada@Example.org');
  await window.press('Enter');
  // The code is filed under the address in small letters, though it was typed with capitals.
  await expect.poll(() => site.codes.get('ada@example.org'), PATIENTLY).toBeDefined();
  // Both steps have a focused input, so the numeric input mode is what tells them apart. Without
  // this wait the code could be typed into the field for the address.
  await expect.poll(() => window.window.page.runScript(`document.activeElement.inputMode`), PATIENTLY).toBe('numeric');
  await window.type(site.codes.get('ada@example.org')!);
  await window.press('Enter');
  await window.shows('Ada Example');
  await window.click('Sign out');
  await window.shows('Sign in…');
  // Signing out has to end the session at the site, too, and not just change what the window
  // shows.
  expect(site.sessions.size).toBe(0);
});
