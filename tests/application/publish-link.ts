import { expect } from 'vitest';
import { asks, chooseEntry } from './export-menu.ts';
import type { StandInSite } from './stand-in-account.ts';
import type { TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 60_000 };

/** Publishes the presentation for an author who isn't signed in yet, and gives the address. */
export async function publishLink(window: TestWindow, site: StandInSite): Promise<string> {
  const read = (script: string) => window.window.page.runScript(script);
  await openLinkDialog(window);
  await window.shows('Continue with email', PATIENTLY.timeout);
  await window.type('ada@example.org');
  await window.press('Enter');
  await expect.poll(() => site.codes.get('ada@example.org'), PATIENTLY).toBeDefined();
  await expect.poll(() => read(`document.activeElement.inputMode`), PATIENTLY).toBe('numeric');
  await window.type(site.codes.get('ada@example.org')!);
  await window.press('Enter');
  await window.shows('Publishing as', PATIENTLY.timeout);
  await window.click('Publish');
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
