/** A theme is packed for the hub as others get it: with the presentation as its example, drawn slide by slide. */
import { cp, mkdtemp, readFile, readdir, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { type OpenSlideOutputs, openSlideOutputs } from '../../packages/app/scripts/slide-outputs.ts';
import { ScratchFolders } from '../../packages/app/src/main/run-folders.ts';
import { openQuietly } from '../../packages/app/src/main/runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../packages/app/src/main/runtime/presentation-runtime.ts';
import { prepareHubPackage } from '../../packages/app/src/main/themes/hub/hub-package.ts';
import { ThemePublisher } from '../../packages/app/src/main/themes/hub/publish.ts';
import { renameTheme } from '../../packages/app/src/main/themes/operations/rename.ts';
import { unpackedTheme } from '../../packages/app/src/main/themes/package-files.ts';
import type { EditingSession } from '../../packages/app/src/main/runtime/editing-session/session.ts';

const ROOT = resolve(import.meta.dirname, '../..');
const SHIPPED = join(ROOT, 'packages/app/bundled');

let outputs: OpenSlideOutputs;
// Both tests draw with the same outputs, so they are opened once, with more time than a hook
// usually gets.
beforeAll(async () => {
  outputs = await openSlideOutputs();
}, 60_000);
// The optional call matters when opening failed: outputs is then unset, and an error here would
// only add to the first one.
afterAll(() => outputs?.close());

let home: string;
let runtime: PresentationRuntime;
beforeEach(async () => {
  // The temporary folder can itself be a symbolic link. Resolving it once makes each path built on
  // home a real one.
  home = await realpath(await mkdtemp(join(tmpdir(), 'velmora-publishing-')));
  await cp(join(ROOT, 'fixtures/gallery'), join(home, 'talk'), { recursive: true });
  // Lays the shipped theme over the gallery's own "basic", so that the presentation starts with
  // the theme as it ships. The first refusal below depends on that.
  await cp(join(SHIPPED, 'themes/basic'), join(home, 'talk/themes/basic'), { recursive: true });
  // Whatever the runtime reports in the background fails the test instead of going unnoticed.
  runtime = await openQuietly(join(home, 'talk'), { report: (error) => expect.unreachable(String(error)) });
});
afterEach(async () => {
  // Closed before its folder goes, and without keeping what the test changed.
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
});

/**
 * The scratch folder lies inside home, where the test can look for leftovers and the cleanup takes
 * it along.
 */
const prepare = (session: EditingSession, listing: Parameters<typeof prepareHubPackage>[1]) =>
  prepareHubPackage(session, listing, {
    hidden: outputs,
    scratch: new ScratchFolders(join(home, 'scratch')),
    shippedRoot: SHIPPED,
    documentOf: outputs.documentOf,
  });

test('the presentation goes along without its notes and movies, and with a picture of each slide', async () => {
  const { session } = runtime;
  // The theme in use, still unchanged. Packing it is refused, and the rename is what makes it
  // differ enough from the shipped one to be accepted.
  const { id: themeId } = session.host.theme.resolved.master;
  const listing = { themeId, name: ' Mine ', category: 'business', hubThemeId: null };
  await expect(prepare(session, listing)).rejects.toThrow('as VelMora ships it');
  await renameTheme(session, 'basic', 'Other');
  // Only the theme that the presentation uses can be packed, since its slides are the example. An
  // id that isn't in use is refused.
  await expect(prepare(session, { ...listing, themeId: 'gone' })).rejects.toThrow('another theme');

  // Read anew after the rename, so that the listing names the theme as the session has it now.
  const { id: ownId } = session.host.theme.resolved.master;
  const { archive, themeKey } = await prepare(session, { ...listing, themeId: ownId });
  // The key stays "basic" through the rename and the listing's name; only the name in the master
  // follows them.
  expect(themeKey).toBe('basic');
  // Goes through a file and the application's own unpacking, so the checks below see what somebody
  // who gets the theme would see.
  await writeFile(join(home, 'packed.vlqtheme'), archive);
  const folder = await unpackedTheme(join(home, 'packed.vlqtheme'), join(home, 'unpacked'));
  const master = JSON.parse(await readFile(join(folder, 'master.json'), 'utf8'));
  // The listing's name wins over "Other", and arrives without the spaces around " Mine ".
  expect(master).toMatchObject({ name: 'Mine', category: 'business' });
  const { slides } = session.host.core.document;
  expect(await readdir(join(folder, 'previews/slides'))).toHaveLength(slides.length);
  const cover = await readFile(join(folder, 'previews/cover.jpg'));
  // The two bytes that every JPEG file begins with, so the cover is a real picture and not just a
  // file of that name.
  expect([...cover.subarray(0, 2)]).toEqual([0xff, 0xd8]);
  const files = await readdir(join(folder, 'example'), { recursive: true });
  expect(files.filter((file) => /\.(?:mp4|mp3|wav|m4a|webm)$/.test(file))).toEqual([]);
  // A path with a slash is something inside a folder of the scratch place. Emptied folders may
  // stay, but nothing may be left in them.
  expect((await readdir(join(home, 'scratch'), { recursive: true })).filter((path) => path.includes('/'))).toEqual([]);
}, 120_000);

test('what the hub didn’t answer is sent again as it was', async () => {
  const { session } = runtime;
  // The first call gets no answer and later ones succeed, as when a connection drops after the
  // upload was sent.
  const publish = vi.fn().mockResolvedValueOnce({ status: 'unanswered' });
  publish.mockResolvedValue({ status: 'published', hubThemeId: 'quiet' });
  // Counts how often a theme is packed, which is how the test tells a package sent again from one
  // made anew.
  const packed = vi.fn(async () => ({ archive: new Uint8Array([1]), themeKey: 'basic', themeId: 't' }));
  const hub = {
    publish,
    mine: vi.fn(),
    page: vi.fn(),
    setPublicName: vi.fn(),
    pageAddress: (id: string) => `https://hub/${id}`,
  };
  const account = { token: async () => 'token', refused: vi.fn() };
  const publisher = new ThemePublisher({
    policy: { publishing: true },
    account,
    hub: async () => hub,
    prepare: packed,
  });
  const request = { sessionId: '', themeId: 't', name: 'A', category: 'business', description: 'x', tags: [] };
  const first = { ...request, hubThemeId: null, retry: false };
  // A retry needs an earlier attempt that is still waiting. Without one it is rejected, and
  // nothing is packed or sent.
  await expect(publisher.publish(session, { ...first, retry: true })).rejects.toThrow('waiting');
  expect(await publisher.publish(session, first)).toEqual({ status: 'unanswered' });
  // The description is now "y", yet the retry ignores it: the two calls to the hub are compared
  // below and have to be equal, down to the archive.
  expect(await publisher.publish(session, { ...first, description: 'y', retry: true })).toEqual({
    status: 'published',
    hubThemeId: 'quiet',
    page: 'https://hub/quiet',
    update: false,
  });
  // Two sends, one packing: the publisher keeps the package until the hub has answered.
  expect(packed).toHaveBeenCalledTimes(1);
  expect(publish.mock.calls[1]).toEqual(publish.mock.calls[0]);

  // Null from the hub counts as a token that it no longer takes. The publisher then reports nobody
  // as signed in, and hands the token back to the account as refused.
  hub.mine.mockResolvedValue(null);
  expect(await publisher.info(session)).toMatchObject({ signedIn: false, published: null, skipped: 1, leftOut: 2 });
  expect(account.refused).toHaveBeenCalledWith('token');
});
