/*
 * Checks on real files in a scratch folder how a hidden placeholder entry becomes a download
 * request and a refusal, how paths are sorted for opening, and how a block count reveals absent
 * content. The download request is one variable of the whole module, so the first test swaps in a
 * recorder and puts an idle function back when it ends.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, onTestFinished } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import {
  isDatalessStats,
  requireDownloaded,
  setICloudDownloadRequest,
  throwForICloudPlaceholders,
} from './cloud-placeholders.ts';
import { classifyOpenPath } from './open-paths.ts';

test('a file that is away is asked for, and the work waits', async ({ folder }) => {
  const asked: string[] = [];
  setICloudDownloadRequest(async (paths) => void asked.push(...paths));
  onTestFinished(() => setICloudDownloadRequest(async () => {}));
  const [away, other] = [join(folder, 'slides.md'), join(folder, 'a.png')];
  writeFileSync(join(folder, '.slides.md.icloud'), '');

  await requireDownloaded(other);
  // 250 letters fit the usual limit of 255 bytes for a name, but the placeholder's dot and ending
  // make 258. The lookup then fails with ENAMETOOLONG, which counts as not away.
  await requireDownloaded(join(folder, 'x'.repeat(250)));
  expect(asked).toEqual([]);
  await expect(requireDownloaded(away)).rejects.toThrow('slides.md isn’t downloaded.');
  await expect(classifyOpenPath(away)).rejects.toMatchObject({ name: 'ICloudFileUnavailableError' });
  const entries = ['.a.png.icloud', '.slides.md.icloud', 'b'];
  // The filter gets the names the files will have, a.png and slides.md, and turns both down, so
  // nothing is requested.
  await throwForICloudPlaceholders(entries, folder, (name) => name === 'b');
  await expect(throwForICloudPlaceholders(entries, folder)).rejects.toMatchObject({ path: other });
  // One request each from the two refusals of slides.md, then both files of the folder in the
  // order of its entries.
  expect(asked).toEqual([away, away, other, away]);
});

test('any file of a presentation opens it; a package opens as itself', async ({ folder }) => {
  const at = (name: string) => join(folder, name);
  mkdirSync(at('Talk'));
  writeFileSync(at('Talk/slides.md'), '');
  writeFileSync(at('Deck.VLQTHEME'), '');
  expect(await Promise.all(['Talk', 'Talk/slides.md', 'Deck.VLQTHEME', 'gone'].map(at).map(classifyOpenPath))).toEqual([
    { presentation: at('Talk') },
    { presentation: at('Talk') },
    { package: at('Deck.VLQTHEME') },
    undefined,
  ]);
});

test('only macOS shows by its blocks that a file is empty of data', () => {
  const stats = { size: 9n, blocks: 0n };
  expect([isDatalessStats(stats, 'darwin'), isDatalessStats(stats, 'linux')]).toEqual([true, false]);
});
