/** Looks for a folder that was moved where most go: it or the folder around it was renamed, or it was moved nearby. */
import { readdir, stat } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';

/** So many folders are looked at for one that was moved. */
const MOST_LOOKS = 2000;

/** @param isIt whether the folder that once stood at the path stands here now */
export async function findMovedFolder(
  path: string,
  isIt: (folder: string) => Promise<boolean>,
): Promise<string | undefined> {
  let looks = 0;
  for await (const folder of likelyPlaces(path)) {
    if ((looks += 1) > MOST_LOOKS) return undefined;
    if (await isIt(folder)) return folder;
  }
  return undefined;
}

async function* likelyPlaces(path: string): AsyncGenerator<string> {
  const parent = dirname(path);
  const beside = await foldersIn(parent);
  yield* beside;
  // Around the topmost folder of a drive are other drives, which may not even answer.
  const above = (await isTopmost(parent)) ? [] : await foldersIn(dirname(parent));
  yield* above;
  yield* above.map((folder) => join(folder, basename(path)));
  for (const folder of beside) yield* await foldersIn(folder);
}

/** None where nothing can be read: the drive may be away. */
async function foldersIn(parent: string): Promise<readonly string[]> {
  const entries = await readdir(parent, { withFileTypes: true }).catch(() => []);
  return entries
    .filter((entry) => entry.isDirectory() && !entry.name.startsWith('.'))
    .map(({ name }) => join(parent, name));
}

async function isTopmost(folder: string): Promise<boolean> {
  const [drive, around] = await Promise.all(
    [folder, dirname(folder)].map((each) =>
      stat(each).then(
        ({ dev }) => dev,
        () => undefined,
      ),
    ),
  );
  return drive !== undefined && drive !== around;
}
