/**
 * Writing whole files so that nobody ever reads half of one: the bytes are written and flushed beside the file's place,
 * and one rename puts them there. A crash leaves the old file or the new one.
 */
import { link, lstat, open, rename, rm, unlink, type FileHandle } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { writeJsonValue } from '@velmora/core/base/json/write-json';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { FileBytes, writeFileBytes } from './file-bytes.ts';
import { sameFileIdentity, type FileIdentity } from './file-identity.ts';
import { syncDirectory } from './flushes.ts';
import { retryRename, retryTransientIo } from './retry.ts';
import { stagedFileName } from './staged-names.ts';

/** Bytes, a text as UTF-8, or a function that writes the open file itself. */
export type FileContent = Uint8Array | FileBytes | string | ((file: FileHandle) => Promise<unknown>);

export interface DurableWriteOptions {
  /** Permission bits of the new file. */
  readonly mode?: number;
  /** Puts the finished file in its place, instead of replacing what is there. */
  readonly place?: (staged: string, path: string) => Promise<unknown>;
  /** Off for callers that flush the folder themselves. */
  readonly syncFolder?: boolean;
}

export async function writeFileDurably(
  path: string,
  content: FileContent,
  { mode, place = replaceFile, syncFolder = true }: DurableWriteOptions = {},
): Promise<void> {
  const staged = join(dirname(path), stagedFileName());
  await writeFileExclusive(staged, content, mode);
  try {
    await place(staged, path);
  } catch (error) {
    await removeQuietly(staged);
    throw error;
  }
  if (syncFolder) await syncDirectory(dirname(path));
}

/** A file of the application's own state. It may tell what the author does, so only the author reads it. */
export function writeJsonDurably(path: string, value: unknown, mode = 0o600): Promise<void> {
  return writeFileDurably(path, `${writeJsonValue(value, true)}\n`, { mode });
}

export interface OutputFileOptions extends Pick<DurableWriteOptions, 'mode'> {
  /** Refuses to replace a file. */
  readonly newFile?: boolean;
  /** Called just before the file is put in its place. When it fails, there is no file. */
  readonly admit?: () => unknown;
}

/** Writes what the author asked for, such as an exported picture. */
export function writeOutputFile(
  path: string,
  content: FileContent,
  { newFile = false, admit, ...options }: OutputFileOptions = {},
): Promise<void> {
  const place = async (staged: string) => {
    await admit?.();
    await (newFile ? publishFileByClaim(staged, path) : replaceFile(staged, path));
  };
  return writeFileDurably(path, content, { ...options, place });
}

/** Writes and flushes a file that must be new. When that fails, the file is gone again. */
export async function writeFileExclusive(path: string, content: FileContent, mode?: number): Promise<void> {
  const file = await retryTransientIo(() => open(path, 'wx+', mode));
  try {
    try {
      await writeContent(file, content);
      // The process's mask may have taken bits away when the file was made.
      if (mode !== undefined) await retryTransientIo(() => file.chmod(mode));
      await retryTransientIo(() => file.sync());
    } finally {
      await file.close();
    }
  } catch (error) {
    await removeQuietly(path);
    throw error;
  }
}

async function writeContent(file: FileHandle, content: FileContent): Promise<void> {
  if (typeof content === 'function') {
    await content(file);
    return;
  }
  const bytes = typeof content === 'string' ? Buffer.from(content) : content;
  await retryTransientIo(async () => {
    await file.truncate();
    await (bytes instanceof FileBytes ? writeFileBytes(file, bytes) : writeFully(file, bytes, 0));
  });
}

/** Writes all bytes at the position: one write may take only some of them. */
export async function writeFully(file: FileHandle, bytes: Uint8Array, position: number): Promise<void> {
  for (let written = 0; written < bytes.length;) {
    const { bytesWritten } = await file.write(bytes, written, bytes.length - written, position + written);
    written += bytesWritten;
  }
}

export interface ReplaceFileOptions {
  /** Asked just before the file moves. */
  readonly admit?: () => Promise<boolean>;
  readonly signal?: AbortSignal;
}

/** Renames a file over another. False when it wasn't admitted and stayed. */
export function replaceFile(from: string, to: string, { admit, signal }: ReplaceFileOptions = {}): Promise<boolean> {
  return retryRename(async () => {
    signal?.throwIfAborted();
    if (admit && !(await admit())) return false;
    await rename(from, to);
    return true;
  });
}

/**
 * Moves a finished file to a name that must be new. No rename of Node.js refuses to replace, so the name is claimed
 * with an empty file first, and only our own claim is replaced.
 */
export async function publishFileByClaim(
  staged: string,
  target: string,
  { signal }: { readonly signal?: AbortSignal } = {},
): Promise<void> {
  signal?.throwIfAborted();
  const claim = await claimName(target);
  const stillOurs = async () => {
    const found = await lstat(target, { bigint: true }).catch(() => undefined);
    return found !== undefined && sameFileIdentity(found, claim);
  };
  try {
    const moved = await replaceFile(staged, target, { admit: stillOurs, ...(signal && { signal }) });
    if (!moved) throw takenError(target);
  } catch (error) {
    if (await stillOurs()) await unlink(target).catch(() => {});
    throw error;
  }
}

const NO_LINKS = new Set(['EPERM', 'ENOTSUP', 'EOPNOTSUPP', 'ENOSYS', 'EXDEV', 'EMLINK']);

/** The same, but whoever dies on the way leaves no empty file. Drives without links can't do that. */
export async function publishFileAtOnce(staged: string, target: string): Promise<void> {
  try {
    await retryTransientIo(() => link(staged, target));
  } catch (error) {
    if (NO_LINKS.has(errnoCode(error) ?? '')) return publishFileByClaim(staged, target);
    throw error;
  }
  await removeQuietly(staged); // the file has its place, whatever becomes of its other name
}

async function claimName(target: string): Promise<FileIdentity> {
  const file = await retryTransientIo(() => open(target, 'wx', 0o600));
  try {
    return await file.stat({ bigint: true });
  } finally {
    await file.close();
  }
}

function takenError(target: string): Error {
  return Object.assign(new Error(`${basename(target)} was taken while it was claimed`), { code: 'EEXIST' });
}

/** Removes what is left of a failed step, whose own failure is the one to tell. */
export async function removeQuietly(path: string): Promise<void> {
  await rm(path, { force: true }).catch(() => {});
}
