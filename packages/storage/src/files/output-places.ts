/** Places that a request names for what it writes. Nothing is ever replaced there, and nothing lands in a presentation. */
import { lstat, readdir } from 'node:fs/promises';
import { dirname, resolve } from 'node:path';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { containingPresentation } from '../store/presentation-folders.ts';
import { pathExists } from './file-identity.ts';
import { isWithinFolder, realPathToBe } from './folder-paths.ts';
import { type Environment, PRIVATE_STATE_ENV, resolveStateDirectory } from './state-folder.ts';

/** The application's own folder takes nothing that a request writes: its settings and keys stand there. */
export async function outsideState(path: string, environment: Environment = process.env): Promise<void> {
  if (!environment[PRIVATE_STATE_ENV]?.trim()) return; // a process that has none
  const state = await realPathToBe(resolveStateDirectory(environment));
  if (!isWithinFolder(state, await realPathToBe(path))) return;
  throw new AuthorError(`${path} is inside the folder in which VelMora keeps its settings; choose another place`);
}

/** Gives the whole path of a new file, or of a new or empty folder, or says why it can't be that. */
export async function outsidePresentation(given: string, kind: 'file' | 'folder'): Promise<string> {
  const path = resolve(given);
  const around = kind === 'folder' ? path : dirname(path);
  await outsideState(around);
  for (const folder of [around, await realPathToBe(around)]) {
    const presentation = await containingPresentation(folder);
    if (presentation === undefined) continue;
    throw new AuthorError(`${path} is inside the presentation at ${presentation}; name a ${kind} outside it`);
  }
  const standing = await lstat(path).catch((error: unknown) => {
    if (errnoCode(error) !== 'ENAMETOOLONG') return undefined;
    throw new AuthorError(`The name of ${path} is too long; choose a shorter one`, { cause: error });
  });
  if (!standing) {
    if (kind === 'folder' || (await pathExists(around))) return path;
    throw new AuthorError(`There is no folder ${around}; make it first, or name a file in another one`);
  }
  if (kind === 'file') throw new AuthorError(`${path} already exists; name a new file`);
  const isEmpty = standing.isDirectory() && (await readdir(path)).length === 0;
  if (!isEmpty) throw new AuthorError(`${path} is not an empty folder; name a new or empty one`);
  return path;
}
