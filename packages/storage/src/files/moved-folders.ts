/** Looks for a folder that was moved where most go: it was renamed, or moved to a folder beside it or above it. */
import { readdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';

/** So many folders are looked at for one that was moved. */
const MOST_LOOKS = 2000;

/** @param isIt whether the folder that once stood at the path stands here now */
export async function findMovedFolder(
  path: string,
  isIt: (folder: string) => Promise<boolean>,
): Promise<string | undefined> {
  const parent = dirname(path);
  const beside = await foldersIn(parent);
  let looks = 0;
  for (const list of [async () => beside, () => foldersIn(dirname(parent)), ...beside.map((f) => () => foldersIn(f))]) {
    for (const folder of await list()) {
      if ((looks += 1) > MOST_LOOKS) return undefined;
      if (await isIt(folder)) return folder;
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
