/** Folders by the numbers of their file system. Where one was moved to, they don't tell. */
import { stat } from 'node:fs/promises';
import { unlessMissing } from '@velmora/storage/files/missing-files';
import type { FolderPlaces } from './open-presentations.ts';

async function identityOf(root: string): Promise<string | undefined> {
  const stats = await unlessMissing(() => stat(root, { bigint: true }));
  return stats && `${stats.dev}:${stats.ino}`;
}

export const folderPlaces: FolderPlaces = {
  identityOf,
  placeOf: async (root, identity) =>
    identity !== undefined && (await identityOf(root)) === identity ? root : undefined,
};
