/** Themes of others: found on the hub, added, and used for a new presentation. */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { startHub, useHub } from './stand-in-hub.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

test('a theme that a link names is added, and a new presentation can begin with it', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-hub-'));
  const hub = await startHub(place);
  const application = await startApplication({ displays: '{1440x900}' });
  // Registered before anything is launched, so it also runs when an expectation fails. The
  // application stops first, while its hub and folder still exist.
  onTestFinished(async () => {
    await application.stop();
    hub.close();
    await rm(place, { recursive: true });
  });
  application.launch({ arguments: ['velmora://theme/1?id=hub-stage&release=stage-1'], folder: '/' });
  // The link opens a window of its own beside the first: index 1 shows the themes, index 0 is the
  // editor used at the end.
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const themes = application.windows()[1]!;
  // The application is told where the hub is only by useHub below, so the first try has to fail.
  // The button then asks again.
  await themes.shows('Couldn’t reach the theme hub. Try again later.');
  await useHub(application.state, hub.origin);
  await themes.click('.themes-page .themes-status > .button');
  await themes.shows('by Ada Example');
  await themes.click('Add theme');
  await themes.shows('New presentation…');
  await themes.click('All themes');
  await themes.shows('Lesson by others');
  await expect.poll(() => themes.text('.themes-list'), PATIENTLY).toMatch(/Stage by others\s+Added/);
  await themes.click('Search themes');
  await themes.type('stage');
  // Here [^]* also runs across line breaks, which a dot would not. The text must begin with the
  // theme that was searched for.
  await expect.poll(() => themes.text('.themes-grid'), PATIENTLY).toMatch(/^Stage by others[^]*installs$/);
  await themes.click('.themes-card');
  await themes.shows('New presentation…');
  await themes.click('New presentation…');
  const editor = application.windows()[0]!;
  const chosen = () => editor.window.page.runScript(`document.querySelector('.theme-tile :checked')?.value`);
  // The id from the link comes back with hub: before it.
  await expect.poll(chosen, PATIENTLY).toBe('hub:hub-stage');
});
