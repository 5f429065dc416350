/** Why a presentation can't be saved, in the author's words. */
import { basename, dirname } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { errnoCode, isFileSystemFailure, reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { driveRefusal } from '@velmora/storage/files/drive-refusals';
import { failureSentence } from '../windows/failure-words.ts';

export function saveFailureMessage(error: unknown, root: string): string {
  const refusal = driveRefusal(error, root) ?? error;
  if (isAuthorError(refusal)) return failureSentence(refusal);
  const held = heldFile(error, root);
  if (held !== undefined) return text.presentationFolder.fileInUse(held);
  if (!isFileSystemFailure(error)) reportUnexpectedError(error);
  return text.presentationFolder.stalled;
}

/** The file that couldn't be replaced, since another program has it open. The store has waited for it by then. */
export function heldFile(error: unknown, root: string): string | undefined {
  if (errnoCode(error) !== 'EBUSY') return undefined;
  const { dest } = error as NodeJS.ErrnoException & { readonly dest?: string };
  return dest !== undefined && dirname(dest) === root ? basename(dest) : undefined;
}
