/**
 * A copy of the open presentation in a new folder, as it stands now: also of words that were never saved, and of a
 * presentation whose folder is gone.
 *
 * First everything is gathered beside, while the author goes on working. Only a whole copy gets its name.
 */
import { constants } from 'node:fs';
import { copyFile, mkdir, mkdtemp, readdir, realpath, rename, rm, rmdir, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { compareText } from '@velmora/core/base/data/lists';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode, isMissingPath } from '@velmora/core/messages/caught-errors';
import { isAuthoredPath } from '@velmora/core/presentation/file/folder-members';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { isDatalessStats, requestICloudDownloads } from '@velmora/storage/files/cloud-placeholders';
import { entryAt, pathExists } from '@velmora/storage/files/file-identity';
import { syncDirectory, syncTree } from '@velmora/storage/files/flushes';
import { isWithinFolder } from '@velmora/storage/files/folder-paths';
import { removeStagedLeftovers } from '@velmora/storage/files/staged-leftovers';
import { stagedFolderName } from '@velmora/storage/files/staged-names';
import { containingPresentation } from '@velmora/storage/store/presentation-folders';
import type { RememberedTheme } from './remembered-theme.ts';

export interface CopySource {
  /** The texts of the copy, which has an id of its own. */
  readonly pair: PresentationPair;
  /** The presentation's folder; null when it is gone, and its media with it. */
  readonly root: string | null;
  /** Stands in for the theme in the folder when that is gone, or lacks its last edits. */
  readonly theme: RememberedTheme;
}

export interface CopySnapshot {
  readonly sourceRoot: string | null;
  /** The whole copy, in a folder of its own. */
  readonly root: string;
  readonly dispose: () => Promise<void>;
}

/** @param temporary a folder for what is being gathered */
export async function stageSaveCopy({ pair, root, theme }: CopySource, temporary: string): Promise<CopySnapshot> {
  const staging = await mkdtemp(join(temporary, 'copy-snapshot-'));
  const dispose = () => rm(staging, { recursive: true, force: true });
  try {
    const copy = join(staging, 'presentation');
    await mkdir(copy, { mode: 0o700 });
    await writeFile(join(copy, PRESENTATION_FILE), pair.jsonText);
    await writeFile(join(copy, PRESENTATION_MARKDOWN_FILE), pair.markdownText);
    const sourceRoot = root === null ? null : await sourceFolder(root);
    if (sourceRoot !== null) await copyAuthoredFolders(sourceRoot, copy);
    const files = sourceRoot === null ? theme.files : theme.edits.map(({ path, text }) => [path, text] as const);
    await writeFiles(files, copy);
    return { sourceRoot, root: copy, dispose };
  } catch (error) {
    await dispose();
    throw error;
  }
}

/** Null is for a file that is gone. */
async function writeFiles(
  files: Iterable<readonly [path: string, content: string | Uint8Array | null]>,
  folder: string,
): Promise<void> {
  for (const [path, content] of files) {
    const file = join(folder, path);
    await rm(file, { force: true }); // the copy of a file that can't be written can't be either
    if (content === null) continue;
    await mkdir(dirname(file), { recursive: true, mode: 0o755 });
    await writeFile(file, content);
  }
}

async function sourceFolder(root: string): Promise<string> {
  try {
    return await realpath(root);
  } catch (error) {
    if (isMissingPath(error)) throw new AuthorError(text.collaboration.saveCopy.sourceUnavailable, { cause: error });
    throw error;
  }
}

async function copyAuthoredFolders(source: string, target: string): Promise<void> {
  const away: string[] = [];
  const entries = (await readdir(source, { withFileTypes: true })).filter((entry) => entry.isDirectory());
  for (const { name } of entries.sort((a, b) => compareText(a.name, b.name))) {
    if (isAuthoredPath(name, 'folder')) await copyFolder(join(source, name), join(target, name), name, away);
  }
  const [first] = away;
  if (first === undefined) return;
  await requestICloudDownloads(away);
  throw new AuthorError(text.collaboration.saveCopy.notDownloaded(basename(first)));
}

/** Links are never followed: they lead to what isn't the presentation's. */
async function copyFolder(source: string, target: string, path: string, away: string[]): Promise<void> {
  await mkdir(target, { mode: 0o755 });
  for (const entry of await readdir(source, { withFileTypes: true })) {
    const [from, to, inside] = [join(source, entry.name), join(target, entry.name), `${path}/${entry.name}`];
    if (entry.isDirectory()) {
      if (isAuthoredPath(inside, 'folder')) await copyFolder(from, to, inside, away);
    } else if (entry.isFile() && isAuthoredPath(inside)) {
      const stats = await entryAt(from);
      if (!stats) continue; // deleted just now
      if (isDatalessStats(stats)) away.push(from);
      else await copyFile(from, to, constants.COPYFILE_FICLONE);
    }
  }
}

/** Gives the copy its place. A failure leaves nothing there. */
export async function publishSaveCopy(destination: string, { sourceRoot, root }: CopySnapshot): Promise<string> {
  const { exists } = text.collaboration.saveCopy;
  const parent = await realpath(dirname(destination)).catch((error: unknown) => {
    if (!isMissingPath(error)) throw error;
    throw new AuthorError(text.collaboration.folderMissing(basename(dirname(destination))), { cause: error });
  });
  const target = join(parent, basename(destination));
  const outer =
    sourceRoot !== null && isWithinFolder(sourceRoot, parent) ? sourceRoot : await containingPresentation(parent);
  if (outer !== undefined) {
    throw new AuthorError({ code: 'file.inside-presentation', values: { presentation: basename(outer) || outer } });
  }
  const taken = (cause?: unknown) => new AuthorError(exists(basename(target)), { cause });
  if (await pathExists(target)) throw taken();
  await removeStagedLeftovers(parent);
  const staged = join(parent, stagedFolderName());
  let isClaimed = false;
  try {
    await mkdir(staged, { mode: 0o755 });
    await copyWhole(root, staged);
    await syncTree(staged);
    // Not before: a program that is killed while it copies would leave an empty folder under that name.
    await mkdir(target, { mode: 0o755 }).catch((error: unknown) => {
      throw errnoCode(error) === 'EEXIST' ? taken(error) : error;
    });
    isClaimed = true;
    // An empty folder can be replaced; one that somebody has put something into can't. Windows replaces neither.
    if (process.platform === 'win32') await rmdir(target);
    await rename(staged, target);
  } catch (error) {
    await rm(staged, { recursive: true, force: true }).catch(() => undefined);
    if (isClaimed) await rmdir(target).catch(() => undefined);
    throw error;
  }
  await syncDirectory(parent).catch(() => undefined); // the copy is there; only a power cut could still take it
  return target;
}

async function copyWhole(source: string, target: string): Promise<void> {
  for (const entry of await readdir(source, { withFileTypes: true })) {
    const [from, to] = [join(source, entry.name), join(target, entry.name)];
    if (entry.isDirectory()) {
      await mkdir(to, { mode: 0o755 });
      await copyWhole(from, to);
    } else await copyFile(from, to, constants.COPYFILE_FICLONE);
  }
}
