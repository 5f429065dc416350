/**
 * Copies of files. A disk that can share the bytes of two files does so, which makes a copy of a long movie as quick as
 * one of a word; so files are copied by the system, and what came out is checked by its digest.
 */
import { constants } from 'node:fs';
import { copyFile, lstat, unlink } from 'node:fs/promises';
import { basename } from 'node:path';
import { AuthorError } from '@velmora/core/messages/author-message';
import { removeQuietly } from './durable-writes.ts';
import { nsFileFingerprint, sameFileIdentity, type FileIdentity } from './file-identity.ts';
import { retryTransientIo } from './retry.ts';
import { digestStableFile, fileSha256, withStableFile, type StableReadOptions } from './stable-reads.ts';

export interface CheckedCopyOptions extends Pick<StableReadOptions, 'containmentRoot'> {
  /** Makes the refusal of a copy that came out otherwise. */
  readonly changed?: () => Error;
}

/** Copies a file to a new path. The copy must have the digest, or there is none. */
export async function copyCheckedFile(
  source: string,
  destination: string,
  sha256: string,
  { changed = () => changedWhileCopied(source), ...options }: CheckedCopyOptions = {},
): Promise<void> {
  await copyToNewFile(source, destination, options);
  try {
    const copy = await digestStableFile(destination, 'Copy', { justWritten: true });
    if (copy.sha256 !== sha256) throw changed();
  } catch (error) {
    await removeQuietly(destination);
    throw error;
  }
}

/** Copies a file that must lie inside the root, reached without links, to a new path. */
export function copyContainedFile(source: string, destination: string, root: string): Promise<void> {
  return copyToNewFile(source, destination, { containmentRoot: root });
}

/** A copy that a step of a longer work made, as it was then. */
export interface OwnCopy {
  readonly file: string;
  readonly identity: FileIdentity;
  readonly sha256: string;
}

export async function ownCopy(file: string): Promise<OwnCopy> {
  return { file, identity: await lstat(file, { bigint: true }), sha256: await fileSha256(file) };
}

/** Takes copies back, the last one first, unless somebody has changed or replaced them since. */
export async function removeOwnCopies(copies: readonly OwnCopy[]): Promise<void> {
  for (const copy of copies.toReversed()) {
    if (await isStillOwn(copy).catch(() => false)) await unlink(copy.file).catch(() => {});
  }
}

async function isStillOwn({ file, identity, sha256 }: OwnCopy): Promise<boolean> {
  const status = () => lstat(file, { bigint: true });
  const before = await status();
  return (
    sameFileIdentity(before, identity) &&
    (await fileSha256(file)) === sha256 &&
    nsFileFingerprint(await status()) === nsFileFingerprint(before)
  );
}

async function copyToNewFile(source: string, destination: string, options: StableReadOptions): Promise<void> {
  await withStableFile(source, 'File', options, async (read) => {
    const flags = constants.COPYFILE_EXCL | constants.COPYFILE_FICLONE;
    await retryTransientIo(() => copyFile(read.path, destination, flags));
    try {
      await read.verifyRead(Number(read.stats.size));
    } catch (error) {
      await removeQuietly(destination);
      throw error;
    }
  });
}

function changedWhileCopied(source: string): Error {
  return new AuthorError({ code: 'file.changed-while-copied', values: { file: basename(source) } });
}
