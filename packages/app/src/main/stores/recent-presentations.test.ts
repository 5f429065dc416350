import { mkdir, mkdtemp, rename, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { RecentPresentations } from './recent-presentations.ts';

test('the newest stands first, and one whose folder is away stays in the list', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-recents-'));
  onTestFinished(() => rm(place, { recursive: true }));
  const [a, b] = [join(place, 'A'), join(place, 'B')] as const;
  await mkdir(a);
  await mkdir(b);
  const moved = new Map([['folder-b', join(place, 'C')]]);
  const folders = { identityOf: async () => undefined, placeOf: async (_: string, id?: string) => moved.get(id ?? '') };
  const recents = new RecentPresentations(place, folders);
  await Promise.all([recents.remember(a), recents.remember(b, 'folder-b'), recents.remember(a)]);
  const names = async () => (await recents.shown()).map(({ name }) => name);
  expect(await names()).toEqual(['A', 'B']);
  await rename(b, join(place, 'C'));
  expect(await names()).toEqual(['A']);
  expect(await recents.all()).toHaveLength(2);
  expect(await recents.locate(b, 'folder-b')).toBe(join(place, 'C'));
  expect(await recents.locate(b)).toBe(null);
  await recents.remember(join(place, 'C'), 'folder-b'); // the same folder under its new name
  expect(await names()).toEqual(['C', 'A']);
});
