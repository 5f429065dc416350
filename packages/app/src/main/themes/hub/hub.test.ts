/** The client of the theme hub, against a hub that answers whatever a test wants. */
import { createServer, type IncomingMessage, type RequestListener } from 'node:http';
import type { AddressInfo } from 'node:net';
import { cp, readdir, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { writeZipArchive } from '@velmora/storage/archives/write-zip';
import { sha256 } from '@velmora/storage/files/digests';
import { createPresentationFolder } from '@velmora/storage/new-presentations/create';
import { writeThemePackageFolder } from '@velmora/storage/themes/package';
import { afterAll, beforeAll, beforeEach, expect } from 'vitest';
import { test } from '../../../../../../tests/scratch-folder.ts';
import { ThemeCatalogue } from '../catalogue.ts';
import { hubPlace } from './answers.ts';
import { ThemeHubClient } from './client.ts';
import { HubImageViews } from './images.ts';
import { HubThemeAdder, HubThemeLibrary } from './library.ts';
import { themeDeepLink } from './release-links.ts';

const SHIPPED = resolve(import.meta.dirname, '../../../../bundled');

/**
 * What the server does with the next request. It isn't reset between tests, so a test that expects
 * an answer sets its own first.
 */
let answer: RequestListener;
/**
 * Requests in the order of their arrival, emptied before each test, so that tests can check what
 * was sent and that nothing was.
 */
let asked: IncomingMessage[];
let origin: string;
const server = createServer((request, response) => {
  asked.push(request);
  answer(request, response);
});
beforeAll(async () => {
  // Port 0 lets the system pick a free port, so the origin is known only once the server listens.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
beforeEach(() => {
  asked = [];
});
afterAll(() => void server.close());

/**
 * A function and not a constant, because the origin is still unset while this module loads.
 * Besides the hub itself, files.example is the one host that files may come from.
 */
const hub = () => new ThemeHubClient({ origin, fileHosts: ['files.example'] });
/**
 * Strings are sent as they are, which allows broken JSON and raw package bytes; other values are
 * sent as JSON. The request's body is drained, as nothing here reads it.
 */
const says = (value: unknown, status = 200) => {
  answer = (request, response) => {
    request.resume();
    response.writeHead(status).end(typeof value === 'string' ? value : JSON.stringify(value));
  };
};

/**
 * The address is relative, and the client is expected to resolve it against the hub's origin.
 */
const COVER = { url: '/covers/a.jpg', width: 960, height: 540 };
const CARD = {
  id: 'quiet',
  name: 'Quiet',
  category: 'business',
  tags: ['calm'],
  author: { name: null },
  rating: { average: 4.5, count: 2 },
  installs: 7,
  release: { id: 'r2', cover: COVER },
};
/**
 * Digest and length come from the given content, so a download matches only if the server sends
 * just that. For text the length counts characters, which equals the bytes for plain ASCII such as
 * "hello".
 */
const release = (bytes: string | Uint8Array, archiveUrl = '/packages/r2') => {
  return { id: 'r2', sha256: sha256(bytes), bytes: bytes.length, archiveUrl, cover: COVER, slides: [COVER] };
};
/**
 * The viewer has a rating of 9 and no word on being signed in. The client is expected to turn
 * these into null and false while it keeps the rest.
 */
const page = {
  theme: { ...CARD, description: 'Still.' },
  release: release('hello'),
  viewer: { rating: 9, mine: true },
};

const UNAVAILABLE = 'Couldn’t reach the theme hub. Try again later.';
const UNKNOWN = 'This theme isn’t on the theme hub anymore.';
const INCOMPLETE = 'The theme didn’t download completely. Try again.';

test('without an address there is no hub, and nobody is asked', async () => {
  const nowhere = new ThemeHubClient({ origin: '' }, () => expect.unreachable());
  await expect(nowhere.list({ sort: 'new' })).rejects.toThrow(UNAVAILABLE);
});

test('themes are searched and shown', async () => {
  says({ themes: [CARD], next: null });
  const { themes, next } = await hub().list({ sort: 'new', q: ' a b ', category: 'business' });
  expect([themes[0]!.release.cover.url, themes[0]!.author, next]).toEqual([`${origin}/covers/a.jpg`, null, null]);
  // The search text " a b " loses its outer spaces and is encoded as "a+b".
  expect(asked[0]!.url).toBe('/api/themes?sort=new&q=a+b&category=business');
  says(page);
  expect(await hub().page('quiet', 'r2', 'secret')).toMatchObject({
    theme: { description: 'Still.' },
    release: { hubThemeId: 'quiet', releaseId: 'r2' },
    viewer: { signedIn: false, rating: null, mine: true },
  });
  expect(asked[1]!.headers.authorization).toBe('Bearer secret');
});

/**
 * A list with one theme that is in order except for the address of its cover.
 */
const covered = (url: string) => ({
  themes: [{ ...CARD, release: { id: 'r2', cover: { ...COVER, url } } }],
  next: null,
});
/**
 * A row without a status is answered with 200, so there the content alone has to cause the
 * refusal. The long one holds 5 << 20, that is 5,242,880, characters. The last two name the
 * permitted host and must fail all the same, for the password and for port 8443.
 */
const MALFORMED: readonly [what: string, answer: unknown, status?: number][] = [
  ['a name of two lines', { themes: [{ ...CARD, name: 'Qui\net' }], next: null }],
  ['no next', { themes: [CARD] }],
  ['an empty next', { themes: [CARD], next: '' }],
  ['no JSON', '<html>'],
  ['far too much', JSON.stringify({ themes: [], next: 'a'.repeat(5 << 20) })],
  ['a fault of its own', { themes: [], next: null }, 500],
  ['a picture in the author’s network', covered('http://192.168.0.1/a.jpg')],
  ['a picture of somebody else', covered('https://other.example/a.jpg')],
  ['a picture behind a password', covered('https://a:b@files.example/a.jpg')],
  ['a picture at another door', covered('https://files.example:8443/a.jpg')],
];
// One bad entry makes the whole list fail; it isn't skipped to show the others.
test.for(MALFORMED)('a list with %s counts as none', async ([, value, status]) => {
  says(value, status);
  await expect(hub().list({ sort: 'rating' })).rejects.toThrow(UNAVAILABLE);
});

test('what isn’t on the hub is told so, and a redirect is followed nowhere', async () => {
  // An id that would lead out of the path is refused before any request, as the empty list of
  // requests shows.
  await expect(hub().page('../mine')).rejects.toThrow(UNKNOWN);
  expect(asked).toEqual([]);
  says({}, 410);
  await expect(hub().release('quiet', 'r2')).rejects.toThrow(UNKNOWN);
  // The redirect counts as an unreachable hub, and the address it names must not turn up among the
  // requests.
  answer = (_, response) => response.writeHead(302, { location: '/elsewhere' }).end();
  await expect(hub().list({ sort: 'new' })).rejects.toThrow(UNAVAILABLE);
  expect(asked.map(({ url }) => url)).not.toContain('/elsewhere');
});

test('a rating needs somebody else who is signed in', async () => {
  says({ rating: CARD.rating, stars: 4 });
  expect(await hub().rate('quiet', 4, 't')).toEqual({ rating: CARD.rating, stars: 4 });
  says({}, 401);
  // Null stars take the rating back with DELETE. The answer 401 gives null and no error, so a
  // caller can tell a missing sign-in from a failure.
  expect(await hub().rate('quiet', null, 't')).toBeNull();
  expect(asked.map(({ method }) => method)).toEqual(['PUT', 'DELETE']);
  says({ code: 'OWN_THEME' }, 403);
  await expect(hub().rate('quiet', 4, 't')).rejects.toThrow('You can’t rate your own theme.');
});

test('only the very package that was announced replaces a file', async ({ folder }) => {
  const file = join(folder, 'theme.vlqtheme');
  await writeFile(file, 'before');
  const announced = {
    ...release('hello', `${origin}/packages/r2`),
    hubThemeId: 'quiet',
    releaseId: 'r2',
    name: 'Quiet',
    author: null,
  };
  // One is too long, one has the right 5 bytes but another digest, and one is too short. So
  // neither the length nor the start of the content is enough.
  for (const sent of ['hello!', 'hellO', 'hell']) {
    says(sent);
    await expect(hub().download(announced, file), sent).rejects.toThrow(INCOMPLETE);
  }
  // Announces 5 bytes, sends 2 and cuts the connection, as a download that breaks off midway
  // would.
  answer = (_, response) => {
    response.writeHead(200, { 'content-length': 5 }).write('he', () => response.destroy());
  };
  await expect(hub().download(announced, file)).rejects.toThrow(INCOMPLETE);
  // After the failures the old file still has its content, and no partial download lies beside it.
  expect([await readdir(folder), await readFile(file, 'utf8')]).toEqual([['theme.vlqtheme'], 'before']);
  says('hello');
  await hub().download(announced, file);
  expect(await readFile(file, 'utf8')).toBe('hello');
});

test('whoever publishes learns what the hub did, or that nobody knows', async () => {
  const publish = () => hub().publish(new Uint8Array([1]), { description: 'Still.', tags: ['calm'] }, 't');
  // The connection ends without an answer, so the package may or may not have arrived. That is
  // kept apart from a refusal, which the hub has stated.
  answer = (request) => request.socket.destroy();
  expect(await publish()).toEqual({ status: 'unanswered' });
  says({ theme: CARD }, 201);
  expect(await publish()).toEqual({ status: 'published', hubThemeId: 'quiet' });
  says('<html>', 500);
  expect(await publish()).toEqual({ status: 'refused', message: UNAVAILABLE });
  // Problems that aren't strings are dropped, so the 3 doesn't reach the author while "No cover"
  // does.
  says({ code: 'INVALID_PACKAGE', problems: ['No cover', 3] }, 422);
  expect(await publish()).toMatchObject({ status: 'refused', problems: ['No cover'] });
  says({ code: 'RATE_LIMITED' }, 429);
  expect(await publish()).toMatchObject({ message: expect.stringMatching(/Try again tomorrow/) });
});

test('a theme is added once, with its example, however often it is asked for', async ({ folder }) => {
  // Builds a real package from a shipped theme, with example and cover added, because adding it
  // unpacks and reads what was downloaded.
  const { themeRoot } = await writeThemePackageFolder(
    { themeKey: 'stage', themeRoot: join(SHIPPED, 'themes/stage') },
    folder,
  );
  await cp(join(SHIPPED, 'examples/stage'), join(themeRoot, 'example'), { recursive: true });
  await cp(join(SHIPPED, 'previews/en/stage.png'), join(themeRoot, 'previews/cover.jpg'));
  const archive = join(folder, 'stage.vlqtheme');
  await writeZipArchive(themeRoot, archive, { prefix: 'stage' });
  const bytes = await readFile(archive);
  says({ theme: CARD, release: release(bytes) });
  const found = await hub().release('quiet', 'r2');
  // GET delivers the archive; any other method gets an empty answer.
  answer = (request, response) => response.end(request.method === 'GET' ? bytes : undefined);

  const library = new HubThemeLibrary(join(folder, 'library'));
  const adder = new HubThemeAdder({ library, downloads: join(folder, 'downloads') });
  // Both calls start before either has finished and have to share one download. A third call after
  // them must give the same entry again.
  const [one, other] = await Promise.all([adder.add(found, hub()), adder.add(found, hub())]);
  expect([other, await adder.add(found, hub()), ...(await library.list())]).toEqual([one, one, one]);
  // The name comes from the package, "Stage", and not from the hub's card, which says "Quiet".
  expect(one).toMatchObject({ hubThemeId: 'quiet', name: 'Stage' });
  // One GET for the release, one for the archive and a single POST for three additions. It is
  // polled because the POST may arrive after add has returned.
  await expect.poll(() => asked.map(({ method }) => method)).toEqual(['GET', 'GET', 'POST']);
  expect(await readdir(join(folder, 'downloads'))).toEqual([]);
  expect(await readdir(join(folder, 'library'))).toEqual(['quiet']);

  const catalogue = new ThemeCatalogue(SHIPPED, library);
  const offered = (await catalogue.themesForNewPresentation()).at(-1);
  expect(offered).toMatchObject({ id: 'hub:quiet', name: 'Stage', fromHub: true, exampleSlides: 10 });
  await createPresentationFolder(folder, 'Talk', SHIPPED, {
    theme: { themeSource: await catalogue.sourceOf('hub:quiet') },
    createExampleSlides: true,
    systemFolderOf: () => undefined,
  });
  // The example became the slides of the presentation, so the theme's folder there doesn't carry
  // it a second time.
  expect((await readdir(join(folder, 'Talk/themes/stage'))).includes('example')).toBe(false);
  await library.remove('quiet');
  await expect(catalogue.sourceOf('hub:quiet')).rejects.toThrow('can’t find the theme');
  // A presentation has its own copy of the theme, which stays when the theme is removed from the
  // library.
  expect(await readdir(join(folder, 'Talk/themes'))).toEqual(['stage']);
});

test('pages see pictures of the hub at addresses of ours', async () => {
  const images = new HubImageViews();
  const { url } = images.view({ ...COVER, url: `${origin}/covers/a.jpg` });
  // A view's address has the key and the path as its second and third parts, and serve needs both
  // to find the picture again.
  const [, key, path] = url.split('/') as [string, string, string];
  const request = { method: 'GET', key, path, query: '', range: null, signal: AbortSignal.timeout(5000) } as const;
  answer = (_, response) => response.writeHead(200, { 'content-type': 'Image/JPEG; a=b' }).end('picture');
  const served = await images.serve(request);
  // The type is passed on in lower case and without parameters, so "Image/JPEG; a=b" becomes
  // "image/jpeg".
  expect([served.status, served.headers['content-type']]).toEqual([200, 'image/jpeg']);
  expect(await new Response(served.body as ReadableStream).text()).toBe('picture');
  // Content that isn't a picture gives 502 even though the hub answered 200. A path that no view
  // handed out gives 404.
  answer = (_, response) => response.writeHead(200, { 'content-type': 'text/html' }).end('<script>');
  expect(await images.serve(request)).toMatchObject({ status: 502 });
  expect(await images.serve({ ...request, path: 'f'.repeat(32) })).toMatchObject({ status: 404 });
});

// Only the origin is kept: the path, the final slash and the default port 80 fall away. Plain http
// is accepted for the loopback address but not for themes.example, and an empty origin means that
// there is no hub.
test.for([
  ['https://themes.example/', 'https://themes.example'],
  ['http://127.0.0.1:80/themes', 'http://127.0.0.1'],
  ['http://themes.example', ''],
  ['themes', ''],
])('a hub that is set as "%s" is asked at "%s"', ([address, origin]) => {
  expect(hubPlace(address!)).toEqual({ origin });
});

// A link counts only with version 1 and exactly one id and one release, neither of them empty. An
// unknown parameter such as "more" makes it invalid as well.
test.for<[link: string, isOne: boolean]>([
  ['velmora://theme/1?id=quiet&release=r2', true],
  ['velmora://theme/2?id=quiet&release=r2', false],
  ['velmora://theme/1?id=quiet&release=', false],
  ['velmora://theme/1?id=quiet&id=other', false],
  ['velmora://theme/1?id=quiet&release=r2&more=1', false],
])('%s leads to a release: %s', ([link, isOne]) => {
  expect(themeDeepLink(link)).toEqual(isOne ? { hubThemeId: 'quiet', releaseId: 'r2' } : null);
});
