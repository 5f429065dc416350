/*
 * Runs the list of recent presentations on real folders in a temporary place, with the real
 * `folderPlaces` to find those that move. The steps build on one another: every rename starts from
 * what the one before it left, so their order matters.
 */
import { mkdir, mkdtemp, rename, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { folderPlaces } from '../windows/folder-places.ts';
import { RecentPresentations } from './recent-presentations.ts';

test('the newest stands first, a folder that moved is followed, and one that is away stays in the list', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-recents-'));
  onTestFinished(() => rm(place, { recursive: true }));
  const folder = async (...names: string[]) => {
    const root = join(place, ...names);
    await mkdir(root, { recursive: true });
    await writeFile(join(root, 'presentation.velc'), '{}');
    return root;
  };
  const [a, b] = [await folder('Talks', 'A'), await folder('Talks', 'B')];
  const recents = new RecentPresentations(place, folderPlaces);
  const remember = async (root: string) => recents.remember(root, await folderPlaces.identityOf(root));
  // A is remembered twice, yet must appear once, and first.
  for (const root of [a, b, a]) await remember(root);
  const names = async () => (await recents.shown()).map(({ name }) => name);
  expect(await names()).toEqual(['A', 'B']);

  await rename(b, join(place, 'Talks', 'C'));
  expect(await names()).toEqual(['A', 'C']);
  // Out of Talks, so that C can still be found when Talks itself goes away below.
  await rename(join(place, 'Talks', 'C'), join(place, 'C'));
  expect(await names()).toEqual(['A', 'C']);
  // `all` doesn't look for folders, so the new path shows that `shown` wrote the move down.
  expect((await recents.all()).map(({ root }) => root)).toEqual([a, join(place, 'C')]);

  const away = `${place} away`;
  await rename(join(place, 'Talks'), away);
  expect(await names()).toEqual(['C']);
  await rename(away, join(place, 'Talks'));
  expect(await names()).toEqual(['A', 'C']);
  expect(await recents.locate(join(place, 'Nowhere'))).toBe(null);
});
