/** Folders by the numbers of their file system. These don't tell where a folder was moved to, so it is looked for. */
import { stat } from 'node:fs/promises';
import { join } from 'node:path';
import { PRESENTATION_FILE } from '@velmora/core/base/names/member-paths';
import { pathExists } from '@velmora/storage/files/file-identity';
import { unlessMissing } from '@velmora/storage/files/missing-files';
import { findMovedFolder } from '@velmora/storage/files/moved-folders';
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
    return findMovedFolder(root, async (folder) => {
      const isIt = (await identityOf(folder).catch(() => undefined)) === identity;
      // The number of a folder that was deleted may have gone to another one.
      return isIt && pathExists(join(folder, PRESENTATION_FILE));
    });
  },
};
