/** Why a presentation can't be saved, in the author's words. */
import { text } from '@velmora/core/interface/text/current-text';
import { englishAuthorMessage, isAuthorError } from '@velmora/core/messages/author-message';
import { errnoCode, reportUnexpectedError, isFileSystemFailure } from '@velmora/core/messages/caught-errors';
import { entryRefusal } from '@velmora/storage/new-presentations/location';

export function saveFailureMessage(error: unknown, root: string): string {
  const isFull = ['ENOSPC', 'EDQUOT'].includes(errnoCode(error) ?? '');
  if (isFull) return text.presentationFolder.driveFull;
  const refusal = entryRefusal(error, root);
  if (refusal) return englishAuthorMessage(refusal);
  if (isAuthorError(error)) return error.message;
  if (!isFileSystemFailure(error)) reportUnexpectedError(error);
  return text.presentationFolder.stalled;
}
