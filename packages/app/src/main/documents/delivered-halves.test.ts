/*
 * Plays a cloud drive between two document hosts, each with a folder and a state directory of its
 * own below one temporary home. The kept pair mixes one person's words with the other's JSON, and
 * the losing files lie beside it as conflicted copies. One window has to restore its slide from
 * such a copy; then its files travel to the other window and that one's files come back, in both
 * orders. Nothing watches the folders, so each delivery asks the host to read the disk.
 */
import { cp, mkdir, mkdtemp, readFile, realpath, rename, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { theme } from '@velmora/core/scene/made-slides';
import { expect, onTestFinished, test, vi } from 'vitest';
import { runOperation } from '../edits/run-operation.ts';
import { DocumentHost } from './document-host.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
const [JSON_FILE, MARKDOWN] = ['presentation.velc', 'slides.md'] as const;

test.each([
  [JSON_FILE, MARKDOWN],
  [MARKDOWN, JSON_FILE],
])('two who each add a slide at once have both, though the drive kept half of either, %s first', async (...files) => {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'halves-')));
  onTestFinished(() => rm(home, { recursive: true, force: true }));
  const [ada, ben] = [await person(home, 'ada'), await person(home, 'ben')];
  await ada.adds('hers');
  await ben.adds('his');
  // Read before either folder changes, so both are the files just as their authors saved them.
  const [words, rest] = [await ada.file(MARKDOWN), await ben.file(JSON_FILE)];
  // From here both folders hold the same pair: the JSON names one, his and two, the words name
  // one, hers and two.
  await ben.loses(MARKDOWN, words);
  await ada.loses(JSON_FILE, rest);
  expect([ada.shown(), ben.shown()]).toEqual(['one hers two', 'one his two']);

  // Saving is tried again until the copy has been taken in, since the host may first wait for
  // files on their way.
  const isWhole = async () => {
    await ada.host.save();
    expect(await ada.file(JSON_FILE)).toContain('hers');
  };
  await vi.waitFor(isWhole, 15_000);
  // After the first of the two files the receiver sees a mixed pair, which must not cost a slide.
  for (const file of files) await ben.gets(file, await ada.file(file));
  await ben.host.save();
  for (const file of files) await ada.gets(file, await ben.file(file));
  // Both slides were inserted after `one`, so either may come first, but the two windows must
  // agree.
  expect([ada.shown(), ada.shown()]).toEqual([expect.stringMatching(/^one (hers his|his hers) two$/), ben.shown()]);
  for (const { host } of [ada, ben]) {
    const words = Object.fromEntries(host.core.document.slides.map(({ id, text }) => [id, text.title]));
    // Slide `two` has no title, and `toEqual` passes over undefined entries.
    expect(words).toEqual({ one: 'One', hers: 'Words of hers', his: 'Words of his' });
  }
});

/** Somebody with a window of his own, and a folder that a cloud drive brings. */
async function person(home: string, name: string) {
  const root = join(home, name, 'talk');
  await mkdir(root, { recursive: true });
  const slides = { one: { layout: 'plain' }, two: { layout: 'plain' } };
  const json = { velmora: '1.0', type: 'presentation', id: ID, theme: 'paper', slides };
  await writeFile(join(root, JSON_FILE), JSON.stringify(json));
  const head = `---\nvelmora: "1.0"\nid: ${ID}\n---\n`;
  await writeFile(
    join(root, MARKDOWN),
    `${head}\n<!-- slide: one -->\n\n<!-- text: title -->\nOne\n\n<!-- slide: two -->\n`,
  );
  const host = await DocumentHost.open(root, {
    stateDirectory: join(home, name, 'state'),
    resolveTheme: async () => ({ theme, revision: '1' }),
    autosaveDelay: 60_000,
    patience: { half: 2000, arrival: 4000, lists: 0 },
    copyingService: async () => 'dropbox',
    // Really deletes, so a copy that was dealt with isn't found again at the next look.
    trash: async (paths) => void (await Promise.all(paths.map((path) => rm(path)))),
    watcherFactory: () => ({ prepare: async () => {}, close: async () => {} }),
  });
  // Runs before the home is removed, as these hooks go in reverse order.
  onTestFinished(async () => void (await host.close({ discard: true })));
  const gets = async (file: string, text: string) => {
    await writeFile(join(home, 'arriving'), text);
    // Renaming puts the file there in one step, never half written.
    await rename(join(home, 'arriving'), join(root, file));
    await host.refreshExternalFromDisk();
  };
  return {
    host,
    file: (file: string) => readFile(join(root, file), 'utf8'),
    shown: () => host.core.document.slides.map(({ id }) => id).join(' '),
    gets,
    adds: async (slideId: string) => {
      const text = { title: `Words of ${slideId}` };
      const operation = { type: 'insertSlide', layout: 'plain', slideId, afterSlideId: 'one', text } as const;
      runOperation(host.handles, operation, { origin: 'session', theme });
      expect(await host.save()).toEqual({ status: 'saved' });
    },
    loses: async (file: string, text: string) => {
      // Only the first dot is replaced: `slides.md` becomes `slides (ben’s conflicted copy …).md`.
      // The copy must lie there before the other file arrives, because that overwrites the
      // original and is read at once.
      await cp(join(root, file), join(root, file.replace('.', ` (${name}’s conflicted copy 2026-12-30).`)));
      await gets(file, text);
    },
  };
}
