/** Paths and the folders they lie in. All paths are absolute unless told otherwise. */
import { readdir, readlink, realpath } from 'node:fs/promises';
import { basename, dirname, isAbsolute, join, relative, resolve, sep } from 'node:path';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { retryTransientIo } from './retry.ts';

/** Whether the path is the folder or lies in it, by its spelling alone. */
export function isWithinFolder(folder: string, path: string): boolean {
  const way = relative(folder, path);
  return !isAbsolute(way) && way.split(sep, 1)[0] !== '..';
}

/** The path below the root, or a refusal of one that leads out of it. */
export function containedPath(root: string, path: string): string {
  const full = resolve(root, path);
  if (!isWithinFolder(root, full)) throw new Error(`"${path}" leads out of ${root}`);
  return full;
}

/** The way from a folder to a path as files write it: joined with "/" on every system. */
export function posixRelativePath(from: string, to: string): string {
  return relative(from, to).split(sep).join('/');
}

/** Capitals count. How an accent is stored doesn't: macOS may give a name back in the other form. */
export function sameSpelling(a: string, b: string): boolean {
  return a.normalize('NFC') === b.normalize('NFC');
}

/** The real path that the path has, or will have once it is made. */
export function realPathToBe(path: string): Promise<string> {
  return realPathThrough(path, 40); // systems follow no more links either
}

async function realPathThrough(path: string, linksLeft: number): Promise<string> {
  try {
    return await retryTransientIo(() => realpath(path));
  } catch (error) {
    if (!isMissingPath(error) || dirname(path) === path || linksLeft === 0) throw error;
  }
  const folder = await realPathThrough(dirname(path), linksLeft);
  const target = await readlink(path).catch(() => undefined); // a link that leads to nothing yet
  return target === undefined ? join(folder, basename(path)) : realPathThrough(resolve(folder, target), linksLeft - 1);
}

export function folderEntries(folder: string): Promise<string[]> {
  return retryTransientIo(() => readdir(folder));
}
