/*
 * Runs the scratch folders and the cache against real files, in a temporary root that each test
 * gets anew and that is removed afterwards. Earlier runs are played by a second instance, or by
 * files put under other run names.
 */
import { mkdir, mkdtemp, readdir, rm, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { RunCache, RunCacheFolder, ScratchFolders } from './run-folders.ts';

let root: string;
beforeEach(async () => (root = await mkdtemp(join(tmpdir(), 'run-folders-'))));
afterEach(() => rm(root, { recursive: true, force: true }));

test('scratch folders of earlier runs go, this run keeps its own', async () => {
  const earlier = await new ScratchFolders(root).temporary('export-');
  await writeFile(join(earlier, 'page.png'), 'x');
  const run = new ScratchFolders(root);
  const own = await run.temporary('export-');
  await run.removeEarlier((error) => {
    throw error;
  });
  expect(await readdir(root)).toEqual([run.folder.slice(root.length + 1)]);
  expect(own.startsWith(join(run.folder, 'export-'))).toBe(true);
});

const bytes = (length: number) => new Uint8Array(length).fill(7);

test('a cache starts with what earlier runs used last, as far as the budget goes', async () => {
  // Serves only to name the files. Its domain must be the cache's, or the lookups below would
  // miss.
  const names = new RunCacheFolder(root, 'stills');
  const leave = async (run: string, key: string, size: number, minutesAgo: number) => {
    await mkdir(join(root, run), { recursive: true });
    const path = join(root, run, names.fileName(key, 'png'));
    await writeFile(path, bytes(size));
    const time = new Date(Date.now() - minutesAgo * 60_000);
    await utimes(path, time, time);
  };
  await leave('first', 'old', 60, 30);
  await leave('first', 'both', 10, 20);
  await leave('second', 'both', 20, 5);
  await leave('second', 'new', 40, 1);
  await writeFile(join(root, 'loose'), 'x');

  // Newest first, `new` leaves 60 of the 100 and the later `both` leaves 40, so `old` with its 60
  // goes. The earlier `both` lost to its namesake, which empties `first`.
  const cache = new RunCache(root, 'third', 'stills', 100);
  expect(await cache.read('old', 'png')).toBeNull();
  expect(await cache.read('both', 'png')).toEqual({ bytes: Buffer.from(bytes(20)), earlier: true });
  expect(await cache.read('new', 'png')).toMatchObject({ earlier: true });
  // Pruning doesn't wait until `loose` is removed, so it may still be there.
  expect((await readdir(root)).filter((name) => name !== 'loose').sort()).toEqual(['second', 'third']);

  // Lands in `third`, which is read before the copy in `second`.
  expect(await cache.write('new', 'png', bytes(3))).toBe(true);
  expect(await cache.read('new', 'png')).toEqual({ bytes: Buffer.from(bytes(3)), earlier: false });
});

test('a cache without a folder keeps nothing and stops nobody', async () => {
  await writeFile(join(root, 'file'), 'x');
  // No folder can be made under a plain file, so pruning fails and the cache goes without one.
  const cache = new RunCache(join(root, 'file'), 'run', 'stills', 100);
  expect(await cache.write('key', 'png', bytes(1))).toBe(false);
  expect(await cache.read('key', 'png')).toBeNull();
});
