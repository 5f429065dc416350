/**
 * Folders by the numbers of their file system. These don't tell where a folder was moved to, so it is looked for where
 * most go: it was renamed, or moved to a folder beside it or above it.
 */
import { readdir, stat } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { PRESENTATION_FILE } from '@velmora/core/base/names/member-paths';
import { pathExists } from '@velmora/storage/files/file-identity';
import { unlessMissing } from '@velmora/storage/files/missing-files';
import type { FolderPlaces } from './open-presentations.ts';

async function identityOf(root: string): Promise<string | undefined> {
  const stats = await unlessMissing(() => stat(root, { bigint: true }));
  return stats && `${stats.dev}:${stats.ino}`;
}

export const folderPlaces: FolderPlaces = {
  identityOf,
  placeOf: async (root, identity) => {
    if (identity === undefined) return undefined;
    if ((await identityOf(root)) === identity) return root;
    return findFolder(dirname(root), identity);
  },
};

/** So many folders are looked at for one that was moved. */
const MOST_LOOKS = 1000;

async function findFolder(parent: string, identity: string): Promise<string | undefined> {
  const beside = await foldersIn(parent);
  let looks = 0;
  for (const list of [async () => beside, () => foldersIn(dirname(parent)), ...beside.map((f) => () => foldersIn(f))]) {
    for (const folder of await list()) {
      if ((looks += 1) > MOST_LOOKS) return undefined;
      const isIt = (await identityOf(folder).catch(() => undefined)) === identity;
      // The number of a folder that was deleted may have gone to another one.
      if (isIt && (await pathExists(join(folder, PRESENTATION_FILE)))) return folder;
    }
  }
  return undefined;
}

/** None where nothing can be read: the drive may be away. */
async function foldersIn(parent: string): Promise<readonly string[]> {
  const entries = await readdir(parent, { withFileTypes: true }).catch(() => []);
  return entries
    .filter((entry) => entry.isDirectory() && !entry.name.startsWith('.'))
    .map(({ name }) => join(parent, name));
}
