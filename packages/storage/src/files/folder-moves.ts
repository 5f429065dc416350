/**
 * Moving a folder while other work reads in it. A move waits for the reads that have begun; reads that come later wait
 * for the move and go on at the folder's new place. This holds inside one process; moves by others are noticed by the
 * reads themselves.
 */
import { AsyncLocalStorage } from 'node:async_hooks';
import { rename, rmdir } from 'node:fs/promises';
import { join, relative, resolve } from 'node:path';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { pathExists } from './file-identity.ts';
import { isWithinFolder } from './folder-paths.ts';
import { retryRename } from './retry.ts';

/** Gives a path as it is now. */
export type PathResolver = (path: string) => string;

interface Work {
  readonly ended: Promise<void>;
}
interface FolderRead extends Work {
  readonly file: string;
}
interface FolderMove extends Work {
  readonly folder: string;
  /** No read is left in the folder, so it may go. */
  begun: boolean;
  to?: string;
}

const running = new Set<Work>();
const reads = new Set<FolderRead>();
const moves = new Set<FolderMove>();
/** The reads and moves that the current work is part of. */
const enclosing = new AsyncLocalStorage<readonly Work[]>();

/** Runs work that reads at the path, and keeps the folders around it from moving meanwhile. */
export async function readInFolder<Result>(
  path: string,
  work: (resolvePath: PathResolver) => Promise<Result>,
): Promise<Result> {
  let resolvePath: PathResolver = (each) => resolve(each);
  for (let move = moveToAwait(resolvePath(path)); move; move = moveToAwait(resolvePath(path))) {
    await move.ended;
    if (move.to !== undefined) resolvePath = followingMove(resolvePath, move.folder, move.to);
  }
  return registered(reads, { file: resolvePath(path) }, () => work(resolvePath));
}

/** Runs work that moves the folder itself and then tells where it went. */
export async function moveFolder<Result>(
  folder: string,
  work: (movedTo: (destination: string) => void) => Promise<Result>,
): Promise<Result> {
  return registered<FolderMove, Result>(moves, { folder: resolve(folder), begun: false }, async (move) => {
    const inside = () => [...reads].filter((read) => isWithinFolder(move.folder, read.file));
    for (let left = inside(); left.length > 0; left = inside()) await Promise.all(left.map((read) => read.ended));
    move.begun = true;
    return work((destination) => {
      move.to = resolve(destination);
    });
  });
}

/**
 * The move that a new read at the path must wait for. A read that is part of other work never waits for a move that
 * still waits itself, since that may be for the outer work; nor does it wait for the move that it is part of.
 */
function moveToAwait(path: string): FolderMove | undefined {
  const around = enclosing.getStore() ?? [];
  const isInner = around.some((each) => running.has(each));
  return [...moves].find(
    (move) => isWithinFolder(move.folder, path) && !around.includes(move) && (move.begun || !isInner),
  );
}

function followingMove(before: PathResolver, folder: string, to: string): PathResolver {
  return (path) => {
    const old = before(path);
    return isWithinFolder(folder, old) ? join(to, relative(folder, old)) : old;
  };
}

async function registered<Kind extends Work, Result>(
  registry: Set<Kind>,
  facts: Omit<Kind, 'ended'>,
  run: (record: Kind) => Promise<Result>,
): Promise<Result> {
  let end = () => {};
  const ended = new Promise<void>((settle) => {
    end = settle;
  });
  const record = { ...facts, ended } as Kind;
  running.add(record);
  registry.add(record);
  try {
    return await enclosing.run([...(enclosing.getStore() ?? []), record], () => run(record));
  } finally {
    running.delete(record);
    registry.delete(record);
    end();
  }
}

/** Renames a folder. An empty folder at the new path is replaced, on every system. */
export function renameDirectory(from: string, to: string): Promise<void> {
  return retryRename(async () => {
    try {
      await rename(from, to);
    } catch (error) {
      // Windows refuses any folder that stands there, and says only that it may not.
      if (process.platform !== 'win32' || errnoCode(error) !== 'EPERM') throw error;
      await removeEmptyFolder(from, to, error);
      await rename(from, to);
    }
  });
}

/** Renames a folder to a path where nothing stands. */
export function renameDirectoryToNew(from: string, to: string): Promise<void> {
  return retryRename(async () => {
    if (await pathExists(to)) throw renameError('EEXIST', 'file already exists', from, to);
    try {
      await rename(from, to);
    } catch (error) {
      // Windows tells a name that was just taken by this code too.
      if (errnoCode(error) === 'EPERM' && (await pathExists(to))) {
        throw renameError('EEXIST', 'file already exists', from, to);
      }
      throw error;
    }
  });
}

/** Whether Windows refused a renaming because something in the folder is open: worth a look for what it is. */
export function windowsRenameRefusal(error: unknown, platform: NodeJS.Platform = process.platform): boolean {
  return platform === 'win32' && ['EPERM', 'EACCES', 'EBUSY'].includes(errnoCode(error) ?? '');
}

async function removeEmptyFolder(from: string, to: string, refusal: unknown): Promise<void> {
  try {
    await rmdir(to);
  } catch (error) {
    throw errnoCode(error) === 'ENOTEMPTY' ? renameError('ENOTEMPTY', 'directory not empty', from, to) : refusal;
  }
}

/** The error that the system itself gives where it tells these cases apart. */
function renameError(code: string, words: string, from: string, to: string): Error {
  const error = new Error(`${code}: ${words}, rename '${from}' -> '${to}'`);
  return Object.assign(error, { code, syscall: 'rename', path: from, dest: to });
}
