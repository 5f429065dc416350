/** Tests on real files: each one that asks for a `folder` gets an empty one of its own, which is gone afterwards. */
import { mkdtemp, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test as plainTest } from 'vitest';

export const test = plainTest.extend<{ folder: string }>({
  // oxlint-disable-next-line no-empty-pattern -- the test runner reads the names of the fixtures from here
  folder: async ({}, use) => {
    const folder = await realpath(await mkdtemp(join(tmpdir(), 'velmora-')));
    await use(folder);
    await rm(folder, { recursive: true, force: true });
  },
});
