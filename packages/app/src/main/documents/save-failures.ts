/** Why a presentation can't be saved, in the author's words. */
import { text } from '@velmora/core/interface/text/current-text';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { isFileSystemFailure, reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { driveRefusal } from '@velmora/storage/files/drive-refusals';

export function saveFailureMessage(error: unknown, root: string): string {
  const refusal = driveRefusal(error, root);
  if (refusal) return refusal.message;
  if (isAuthorError(error)) return error.message;
  if (!isFileSystemFailure(error)) reportUnexpectedError(error);
  return text.presentationFolder.stalled;
}
