/**
 * Flushing to disk: without it a power cut can lose what was written long ago, or keep a file's name without its
 * content. A new file is safe once its bytes and the folder that names it are flushed.
 */
import { chmod, mkdir, open, readdir, stat } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { errnoCode, isMissingPath } from '@velmora/core/messages/caught-errors';
import { retryTransientIo } from './retry.ts';

export interface SyncFileOptions {
  /** Permission bits to set first. */
  readonly mode?: number;
}

async function syncFile(path: string, { mode }: SyncFileOptions = {}): Promise<void> {
  // Windows flushes only what may be written; elsewhere a file without that right is flushed too.
  if (mode !== undefined) await retryTransientIo(() => chmod(path, mode));
  const file = await retryTransientIo(() => open(path, process.platform === 'win32' ? 'r+' : 'r'));
  try {
    await retryTransientIo(() => file.sync());
  } finally {
    await file.close();
  }
}

/** Flushes the names in a folder. Windows and some network drives offer nothing for that. */
export async function syncDirectory(folder: string): Promise<void> {
  if (process.platform === 'win32') return;
  const handle = await retryTransientIo(() => open(folder, 'r'));
  try {
    await retryTransientIo(() => handle.sync());
  } catch (error) {
    if (!['EINVAL', 'ENOTSUP', 'ENOSYS'].includes(errnoCode(error) ?? '')) throw error;
  } finally {
    await handle.close();
  }
}

/** Flushes a folder with everything in it. */
export async function syncTree(folder: string): Promise<void> {
  const files: string[] = [];
  const folders = [folder];
  for (const each of folders) {
    for (const entry of await retryTransientIo(() => readdir(each, { withFileTypes: true }))) {
      if (entry.isDirectory()) folders.push(join(each, entry.name));
      else if (entry.isFile()) files.push(join(each, entry.name));
    }
  }
  await syncEntries(files, folders);
}

/** Flushes files, then the folders that name them. */
async function syncEntries(files: readonly string[], folders: readonly string[]): Promise<void> {
  await sideBySide(files, (file) => syncFile(file));
  await sideBySide(folders, syncDirectory);
}

/** Makes the folder and its missing parents. */
export async function makeDirectory(path: string): Promise<void> {
  await retryTransientIo(() => mkdir(path, { recursive: true }));
}

/** Makes the folder and its missing parents so that they survive a crash. */
export async function makeDurableDirectory(path: string, mode?: number): Promise<void> {
  if (await isFolder(path)) return;
  const parent = dirname(path);
  if (parent !== path) await makeDurableDirectory(parent, mode);
  await makeDurableChildDirectory(path, mode);
}

/** The same for one folder whose parent exists. Somebody else may make it at the same moment. */
export async function makeDurableChildDirectory(path: string, mode?: number): Promise<void> {
  try {
    await retryTransientIo(() => mkdir(path, { mode }));
  } catch (error) {
    if (errnoCode(error) !== 'EEXIST' || !(await isFolder(path))) throw error;
  }
  await syncDirectory(path);
  await syncDirectory(dirname(path));
}

async function isFolder(path: string): Promise<boolean> {
  try {
    return (await retryTransientIo(() => stat(path))).isDirectory();
  } catch (error) {
    if (isMissingPath(error)) return false;
    throw error;
  }
}
