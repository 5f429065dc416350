/** Failures of the file system that the author can mend: a drive that is full, or a folder that takes nothing. */
import { basename } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode, isDriveFull } from '@velmora/core/messages/caught-errors';

const READ_ONLY = new Set(['EACCES', 'EPERM', 'EROFS']);

/**
 * The failure in the author's words; nothing for any other one.
 *
 * @param full says what a full drive keeps from being done: saving, unless told otherwise
 */
export function driveRefusal(
  cause: unknown,
  folder: string,
  full = text.presentationFolder.driveFull,
): AuthorError | undefined {
  if (isDriveFull(cause)) return new AuthorError(full, { cause });
  return READ_ONLY.has(errnoCode(cause) ?? '') ? readOnlyFolder(folder, cause) : undefined;
}

export function readOnlyFolder(folder: string, cause: unknown): AuthorError {
  const name = basename(folder) || folder; // a drive has only its path
  return new AuthorError({ code: 'folder.read-only', values: { folder: name } }, { cause });
}

/** Runs work that writes into the folder, and reads nothing that its reader might be denied. */
export async function writingInto<Result>(folder: string, work: () => Promise<Result>, full?: string): Promise<Result> {
  try {
    return await work();
  } catch (error) {
    throw driveRefusal(error, folder, full) ?? error;
  }
}
