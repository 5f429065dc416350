/** What git puts into a work tree: by a checkout, a stash or a pull. */
import { lstatSync, readFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';

/** How long git can be at work on a file's neighbours, in nanoseconds. A git that crashed leaves its lock behind. */
const LONGEST_WORK = 60_000_000_000n;

/** Git notes when it wrote each file, and locks these notes until it is done. */
export function isWrittenByGit(path: string): boolean {
  try {
    const notes = join(gitFolderOf(dirname(path)), 'index');
    const { mtimeNs } = lstatSync(path, { bigint: true });
    const written = Buffer.alloc(8);
    written.writeUInt32BE(Number((mtimeNs / 1_000_000_000n) & 0xffff_ffffn));
    written.writeUInt32BE(Number(mtimeNs % 1_000_000_000n), 4);
    const lock = lstatSync(`${notes}.lock`, { bigint: true, throwIfNoEntry: false });
    const isAtWork = lock !== undefined && mtimeNs - lock.mtimeNs < LONGEST_WORK;
    return isAtWork || readFileSync(notes).includes(written);
  } catch {
    return false; // outside of all work trees
  }
}

function gitFolderOf(folder: string): string {
  const place = join(folder, '.git');
  const stats = lstatSync(place, { throwIfNoEntry: false });
  if (stats?.isDirectory()) return place;
  // A further work tree of a clone has a file there that names its folder.
  if (stats) return resolve(folder, readFileSync(place, 'utf8').replace('gitdir: ', '').trimEnd());
  if (dirname(folder) === folder) throw new Error('No work tree of git.');
  return gitFolderOf(dirname(folder));
}
