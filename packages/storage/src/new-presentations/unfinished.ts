/**
 * What is left when the program is killed while it fills a folder of the author's with a new presentation: some of its
 * files in the folder, the others in the hidden one out of which they were moved. Nobody could open that, nor begin anew.
 */
import { lstat, readdir, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import {
  PRESENTATION_FILE,
  PRESENTATION_FILE_DIRECTORIES,
  PRESENTATION_MARKDOWN_FILE,
  THEMES_FOLDER,
} from '@velmora/core/base/names/member-paths';
import { writeFileExclusive } from '../files/durable-writes.ts';
import { entryAt, pathExists } from '../files/file-identity.ts';
import { syncDirectory } from '../files/flushes.ts';
import { isStagedFolderName } from '../files/staged-names.ts';

const MEMBERS = [THEMES_FOLDER, ...PRESENTATION_FILE_DIRECTORIES, PRESENTATION_MARKDOWN_FILE, PRESENTATION_FILE];

/** Stands in the hidden folder as soon as files are moved out of it: other hidden folders aren't touched. */
const MOVING_MARK = '.moving';

export async function markMoving(staged: string): Promise<void> {
  await writeFileExclusive(join(staged, MOVING_MARK), '');
  await syncDirectory(staged);
}

/** Moving the files takes a moment: somebody may be at it. */
const STILL_MOVING = 10_000;
/** The clocks of files are coarse. */
const SAME_MOMENT = 1000;

/** Takes those files out again, unless the author has done anything with them since. It never fails. */
export async function removeUnfinishedPresentation(folder: string): Promise<void> {
  const names = await readdir(folder).catch(() => []);
  for (const name of names.filter(isStagedFolderName)) {
    const staged = join(folder, name);
    const left = await membersMovedOutOf(staged, folder).catch(() => undefined);
    if (!left) continue;
    for (const path of [...left, staged]) await rm(path, { recursive: true, force: true }).catch(() => {});
  }
}

/** Nothing when they aren't to be taken out. */
async function membersMovedOutOf(staged: string, folder: string): Promise<string[] | undefined> {
  if (!(await pathExists(join(staged, MOVING_MARK)))) return undefined;
  // It is moved last, and makes the folder a presentation.
  if (!(await pathExists(join(staged, PRESENTATION_FILE)))) return undefined;
  const lastMove = Number((await lstat(staged)).mtimeMs);
  if (Date.now() - lastMove < STILL_MOVING) return undefined;

  const moved: string[] = [];
  for (const member of MEMBERS) {
    const path = join(folder, member);
    const entry = await entryAt(path);
    if (!entry) continue;
    // The name of a file is claimed by an empty one before the file is moved there.
    const isClaim = entry.isFile() && entry.size === 0n && (await pathExists(join(staged, member)));
    if (!isClaim && (await lastChangeIn(path)) > lastMove + SAME_MOMENT) return undefined;
    moved.push(path);
  }
  return moved;
}

async function lastChangeIn(path: string): Promise<number> {
  const { ctimeMs } = await lstat(path);
  const inside = await readdir(path, { withFileTypes: true, recursive: true }).catch(() => []);
  const times = await sideBySide(inside, async ({ parentPath, name }) => (await lstat(join(parentPath, name))).ctimeMs);
  return times.reduce((latest, each) => Math.max(latest, each), ctimeMs);
}
