/** An author publishes the open presentation under a link, changes it, and takes it back. */
import { mkdtemp, readdir, readFile, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { copySlide, copySpace } from './copy-space.ts';
import { asks } from './export-menu.ts';
import { openBesideServices, openLinkDialog, publishLink } from './publish-link.ts';

/**
 * The tests publish a presentation from an editor that runs beside local services, then update the
 * link, copy it under another name or agree to gaps. `published` brings the first two to the same
 * start: editor open, link made, progress being recorded. The third publishes by itself, since a
 * question interrupts it on the way. What the service counts and names, and what the dialog says,
 * are the evidence.
 */
const PATIENTLY = { timeout: 30_000 };

/** The author has signed in, and the presentation stands under a link. */
async function published(folder: string) {
  // The folder around the presentation also holds the application's state, where the first test
  // later looks for leftovers.
  const state = dirname(folder);
  const { editor: window, site, service } = await openBesideServices(folder, { place: state, state });
  // Listening has to begin before publishing, or the early phases would be missed.
  await window.window.page.runScript(LISTEN);
  const url = await publishLink(window, site);
  return { state, service, window, url };
}

/** In the page: keeps what the dialog tells on its way. */
const LISTEN = `{
  globalThis.heard = [];
  new MutationObserver(() => {
    const words = document.querySelector('.share-progress [role=status]')?.textContent;
    if (words && words !== heard.at(-1)) heard.push(words);
  }).observe(document.body, { subtree: true, childList: true, characterData: true });
}`;

const newPlace = async () => join(await mkdtemp(join(tmpdir(), 'velmora-view-links-')), 'Lesson');

test('an author signs in, publishes, updates and deletes a link', async () => {
  const folder = await newPlace();
  await copySpace(folder);
  const { state, service, window, url } = await published(folder);
  expect((await fetch(url)).status).toBe(200);
  expect(await window.window.page.runScript('heard')).toContain('Rendering 3D objects…');
  const files = service.uploaded();
  const file = join(folder, 'slides.md');
  const words = (await readFile(file, 'utf8')).replace('In space', 'Out there'); // the only slide that isn't skipped
  await writeFile(file, words.replace('Shapes', 'Forms'));
  const canvas = `document.querySelector('.materialized-slide-host').shadowRoot.textContent`;
  // The update may only start once the editor has taken in the change made on disk.
  await expect.poll(() => window.window.page.runScript(canvas), PATIENTLY).toContain('Forms');

  // A promise that never settles holds the upload, so that it can be stopped at a known point.
  service.waitsFor = new Promise(() => undefined);
  await window.click('Publish update');
  await window.shows('Uploading presentation…', PATIENTLY.timeout);
  await window.click('.share-link-dialog .button.primary'); // stops it
  const isWorking = `Boolean(document.querySelector('.share-progress'))`;
  await expect.poll(() => window.window.page.runScript(isWorking), PATIENTLY).toBe(false);
  // Stopping must leave no path with `publish-` in its name behind, and it isn't reported as an
  // error.
  const left = await readdir(state, { recursive: true });
  expect(left.filter((path) => path.includes('publish-'))).toEqual([]);
  expect(await window.window.page.runScript(`document.querySelector('.share-error')`)).toBeNull();
  service.waitsFor = Promise.resolve();
  await window.window.page.runScript(LISTEN);
  await window.click('Publish update');
  // With 12 files before, 13 or 14 are right now: something was sent, but not the whole
  // presentation again.
  await expect.poll(service.uploaded, PATIENTLY).toBeGreaterThan(files);
  await expect.poll(() => window.window.page.runScript(isWorking), PATIENTLY).toBe(false);
  expect(service.uploaded()).toBeLessThanOrEqual(files + 2); // the record, and the slide's picture for old browsers
  const phases = ['Preparing', 'Uploading', 'Publishing'].map((phase) => `${phase} presentation…`);
  // The exact list also shows that no 3D objects were rendered for this update.
  expect(await window.window.page.runScript('heard')).toEqual(phases);
  await window.click('View link options');
  await asks(window, 'Delete link…');
  await window.press('ArrowDown');
  await window.press('Enter');
  await asks(window, 'Delete this view link?');
  await window.press('Escape');
  await window.shows('Copy link');
});

test('a copy under another name can have a link of its own', async () => {
  const folder = await newPlace();
  await copySlide(folder, 'growth');
  const { service, window } = await published(folder);
  await window.press('Escape');
  // The double click selects the old name, so that typing replaces it.
  await window.click('.scene-document-name', { count: 2 });
  await window.type('Talk');
  // The folder gets its name only when its author publishes already.
  await window.window.page.runScript(`{
    const { send } = WebSocket.prototype;
    WebSocket.prototype.send = function (data) {
      const isName = new TextDecoder('latin1').decode(data).includes('runtime-rename-presentation');
      if (isName) setTimeout(() => send.call(this, data), 4000);
      else send.call(this, data);
    };
  }`);
  // The message with the new name is held back for four seconds while others pass, so the link
  // dialog opens before the renaming has gone out.
  await window.press('Enter');
  await openLinkDialog(window);
  await window.shows('Copy link', PATIENTLY.timeout);
  await window.click('Publish update');
  await asks(window, 'Publish as new link');
  await window.press('ArrowLeft');
  await window.press('Enter');
  // The first link keeps its name, and the copy's link stands beside it.
  await expect.poll(service.published, PATIENTLY).toEqual(['Lesson', 'Talk']);
});

test('objects that can’t be read are missing under a link only if the author agrees', async () => {
  const folder = await newPlace();
  await copySlide(folder, 'charts');
  const words = join(folder, 'slides.md');
  // One cell more than before in a single row is enough to make the chart unreadable.
  await writeFile(words, (await readFile(words, 'utf8')).replace('| Jan | 3 | 2 |', '| Jan | 3 | 2 | 1 |'));
  const { editor: window, site, service } = await openBesideServices(folder, { place: folder, state: dirname(folder) });
  // Not awaited yet: publishing can't end before the question below is answered, and waiting here
  // would block the test.
  const url = publishLink(window, site);
  await asks(window, 'Publish without some objects?');
  expect(service.published()).toEqual([]);
  await window.press('ArrowLeft');
  await window.press('Enter');
  expect((await fetch(await url)).status).toBe(200);
  // Consent holds for one publishing only, so the update asks again.
  await window.click('Publish update');
  await asks(window, 'Publish without some objects?');
  await window.press('Escape');
  await window.shows('Copy link');
});
