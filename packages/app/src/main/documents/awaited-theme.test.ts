/*
 * Opens real presentations in a temporary folder and lets their files arrive late, one by one or
 * never. Each test looks at whether the host waits for a theme or a file, or tells that it is
 * missing. The basic theme isn't there at first; `bring` copies single files of it in. The watcher
 * is a stub that reports nothing, so tests call `theme.refresh` after bringing a file.
 */
import { cp, mkdir, mkdtemp, realpath, rename, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { sha256 } from '@velmora/storage/files/digests';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DocumentHost, type OpenOptions } from './document-host.ts';
import { OwnSaves } from './own-saves.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
/**
 * One slide with the layout 'title': of the theme, `master.json` and `title.json` are enough for
 * it.
 */
const JSON_TEXT = JSON.stringify({
  velmora: '1.0',
  type: 'presentation',
  id: ID,
  theme: 'basic',
  slides: { a: { layout: 'title' } },
});

let home: string;
let root: string;
let host: DocumentHost | undefined;

beforeEach(async () => {
  // The temporary folder can be a symbolic link, as on macOS; `realpath` gives the path that files
  // are really found under.
  home = await realpath(await mkdtemp(join(tmpdir(), 'awaited-')));
  root = join(home, 'talk');
  await mkdir(root);
  await writeFile(join(root, 'presentation.velc'), JSON_TEXT);
  await writeFile(join(root, 'slides.md'), `---\nvelmora: "1.0"\nid: "${ID}"\n---\n\n<!-- slide: a -->\n`);
});
afterEach(async () => {
  // The host is closed before its folder goes. After a refused opening `host` is still the earlier
  // one, already closed, so closing twice has to work.
  await host?.close({ discard: true });
  await rm(home, { recursive: true, force: true });
});

async function opened(options: OpenOptions = {}): Promise<DocumentHost> {
  host = await DocumentHost.open(root, {
    stateDirectory: join(home, 'state'),
    // Says that a cloud drive copies this folder. Tests that pass null here get no waiting.
    copyingService: async () => 'dropbox',
    watcherFactory: () => ({ prepare: async () => {}, close: async () => {} }),
    ...options,
  });
  return host;
}

const bring = (name: string) =>
  cp(resolve(import.meta.dirname, '../../../bundled/themes/basic', name), join(root, 'themes/basic', name));

test('a presentation that a cloud drive is still bringing waits for all of its theme that the slides need', async () => {
  const { theme } = await opened();
  expect(theme.isAwaited).toBe(true);
  await bring('master.json');
  await theme.refresh();
  // The master alone isn't enough, since the slide's layout is still missing.
  expect(theme.isAwaited).toBe(true);
  await bring('title.json');
  await theme.refresh();
  expect(theme.resolved).toMatchObject({ master: { name: 'Basic' } });
});

test('the second of its files is waited for, and while it doesn’t come, nobody is told that it is missing', async () => {
  const markdown = join(root, 'slides.md');
  await rename(markdown, join(home, 'slides.md'));
  // The file comes back while the opening is already under way, which must then succeed and not
  // refuse.
  setTimeout(() => void rename(join(home, 'slides.md'), markdown), 300);
  expect((await opened()).core.document.id).toBe(ID);
  await host?.close({ discard: true });

  // Now it never comes. On a cloud drive the refusal says that files are still arriving; elsewhere
  // it names the missing file.
  await rm(markdown);
  await expect(opened()).rejects.toThrow(text.presentationRuntime.filesArriving);
  await expect(opened({ copyingService: async () => null })).rejects.toThrow('slides.md');
});

test('what doesn’t come is told when the time is up', async () => {
  const { theme } = await opened({ patience: { arrival: 1000 } });
  expect(theme.isAwaited).toBe(true);
  // Nobody calls `refresh` here: the host itself has to end the wait after its 1000 milliseconds.
  await vi.waitFor(() => expect(theme.resolved.refusal?.code).toBe('discovery.master-missing'), { timeout: 5000 });
});

test('a theme that is missing where the presentation was saved, or on no cloud drive, is told at once', async () => {
  const { theme } = await opened({ copyingService: async () => null });
  expect(theme.resolved.refusal?.code).toBe('discovery.master-missing');
  await host?.close({ discard: true });
  // Notes the digest of the JSON file as one that this computer saved. The drive is 'dropbox'
  // again, so that note alone is what ends the waiting.
  await new OwnSaves(join(home, 'state'), ID).add([sha256(JSON_TEXT)]);
  expect((await opened()).theme.resolved.refusal?.code).toBe('discovery.master-missing');
});
