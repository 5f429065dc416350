/** Clearing away what programs left that were ended while they wrote. */
import { lstat, readdir, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { isStagedName } from './staged-names.ts';

const DAY = 86_400_000;

/** Removes them from these folders, unless they are so young that somebody may still be writing. It never fails. */
export async function removeStagedLeftovers(...folders: readonly string[]): Promise<void> {
  for (const folder of folders) {
    const names = (await readdir(folder).catch(() => [])).filter(isStagedName);
    for (const path of names.map((name) => join(folder, name))) {
      const stats = await lstat(path).catch(() => undefined);
      if (stats && Date.now() - stats.mtimeMs > DAY) await rm(path, { recursive: true, force: true }).catch(() => {});
    }
  }
}
