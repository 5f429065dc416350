/** Whether a presentation's folder that is gone lies in the trash. Then its author can still take it back. */
import { readdir } from 'node:fs/promises';
import { homedir } from 'node:os';
import { dirname, join } from 'node:path';
import { identityNameAt } from './folder-following.ts';

/** How many folders in one trash are looked at. */
const MOST_TRASHED = 5000;

/**
 * @param root where the folder was
 * @param key its identity name: the trash gives it another name, but it stays the same folder
 */
export async function liesInTrash(root: string, key: string, trashes = trashFolders(root)): Promise<boolean> {
  for (const trash of trashes) {
    const entries = await readdir(trash, { withFileTypes: true }).catch(() => []);
    const folders = entries.filter((entry) => entry.isDirectory()).slice(0, MOST_TRASHED);
    if (folders.some(({ name }) => identityNameAt(join(trash, name)) === key)) return true;
  }
  return false;
}

/** The author's own trash, and those that other drives keep in their topmost folders. */
function trashFolders(root: string): readonly string[] {
  const user = process.getuid?.() ?? 0;
  const around: string[] = [];
  for (let folder = dirname(root); around.at(-1) !== folder; folder = dirname(folder)) around.push(folder);
  if (process.platform === 'darwin') {
    return [join(homedir(), '.Trash'), ...around.map((folder) => join(folder, '.Trashes', `${user}`))];
  }
  const data = process.env.XDG_DATA_HOME || join(homedir(), '.local', 'share');
  return [
    join(data, 'Trash', 'files'),
    ...around.flatMap((folder) => [
      join(folder, `.Trash-${user}`, 'files'),
      join(folder, '.Trash', `${user}`, 'files'),
    ]),
  ];
}
