/** An author offers the theme of the open presentation to the hub. */
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { AppSettingsStore } from '../../packages/app/src/main/stores/app-settings.ts';
import { APP_SETTINGS_FILE, stateFolder } from '../../packages/storage/src/files/state-folder.ts';
import { SLIDES_ARE_DRAWN } from './drawn-thumbnails.ts';
import { asks, chooseEntry } from './export-menu.ts';
import { startSite } from './stand-in-account.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };
const PICTURE = { url: '/cover', width: 1920, height: 1080 };
const CARD = {
  id: 'mine',
  name: 'Mine',
  category: 'business',
  tags: [],
  author: { name: 'Ada' },
  rating: { average: null, count: 0 },
  installs: 0,
  release: { id: 'mine-1', cover: PICTURE },
};

/** A hub that wants a name before it takes a theme. */
async function startHub() {
  // The hub's only state. The handler adds to the same array that the test gets back, so the test
  // can read afterwards which names arrived.
  const names: string[] = [];
  const server = createServer(async (request, response) => {
    const chunks: Buffer[] = [];
    // The body comes in chunks and is read to its end before any answer, since the name is parsed
    // from the whole of it.
    for await (const chunk of request) chunks.push(chunk as Buffer);
    const answer = (status: number, body: object) => response.writeHead(status).end(JSON.stringify(body));
    if (request.url === '/api/themes/mine') answer(200, { themes: [] });
    else if (request.url === '/api/themes/name') {
      names.push(JSON.parse(Buffer.concat(chunks).toString()).name);
      // Until a name has arrived, any other address gets 409; afterwards it gets 201 with the
      // card. An author without a name therefore sees one refusal, sends the name, and succeeds on
      // the next try.
      answer(200, {});
    } else if (names.length === 0) answer(409, { code: 'NAME_REQUIRED' });
    else answer(201, { theme: CARD });
  });
  // Port 0 lets the system pick a free port, which is known only once the server listens. The
  // address must not be read before this.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  onTestFinished(() => void server.close());
  return { origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, names };
}

test('an author signs in, lists the theme, and says under which name', async () => {
  const [site, hub] = await Promise.all([startSite(), startHub()]);
  const state = await mkdtemp(join(tmpdir(), 'velmora-publish-theme-'));
  const folder = join(state, 'Talk');
  await cp(resolve('fixtures/gallery'), folder, { recursive: true });
  await cp(resolve('packages/app/bundled/themes/basic'), join(folder, 'themes/basic'), { recursive: true });
  const master = join(folder, 'themes/basic/master.json');
  // The copied theme gets the name that the card of the hub has too, and that the closing message
  // is expected to show.
  await writeFile(master, JSON.stringify({ ...JSON.parse(await readFile(master, 'utf8')), name: 'Mine' }));
  const settings = new AppSettingsStore(stateFolder(state, APP_SETTINGS_FILE));
  await settings.update((before) => ({ ...before, makerAccount: site.origin, themeHub: hub.origin }));
  const application = await startApplication({ state, opens: folder });
  onTestFinished(async () => {
    await application.stop();
    await site[Symbol.asyncDispose]();
    await rm(state, { recursive: true, force: true });
  });
  const window = application.windows()[0]!;
  await expect.poll(() => window.window.page.runScript(SLIDES_ARE_DRAWN), PATIENTLY).toBe(true);
  await window.press('F10');
  await asks(window, 'File');
  await chooseEntry(window, 'Format');
  await chooseEntry(window, 'Publish theme…');
  await window.shows('Continue with email', PATIENTLY.timeout);
  await window.type('ada@example.org');
  await window.press('Enter');
  await expect.poll(() => site.codes.get('ada@example.org'), PATIENTLY).toBeDefined();
  // The code is typed into whatever has the focus, so the field for it must have taken over from
  // the one for the address.
  await expect.poll(() => window.window.page.runScript(`document.activeElement.inputMode`), PATIENTLY).toBe('numeric');
  await window.type(site.codes.get('ada@example.org')!);
  await window.press('Enter');
  await window.shows('This presentation becomes the theme’s example', PATIENTLY.timeout);
  // The same selector serves two steps of the dialog: this click offers the theme, and the later
  // one confirms the name. The wait for the words about names keeps the two apart.
  await window.click('.publish-theme-dialog .button.primary');
  await window.shows('Themes show who made them', 90_000);
  await window.type('Ada');
  await window.click('.publish-theme-dialog .button.primary');
  await window.shows('Published “Mine”.', 90_000);
  // Exactly one name was sent, and it is the one typed. A repeated request would show up here as a
  // second entry.
  expect(hub.names).toEqual(['Ada']);
}, 240_000);
