/** Failures as the author reads them, in the language of the interface. */
import { text } from '@velmora/core/interface/text/current-text';
import { authorMessageOf, isAuthorError } from '@velmora/core/messages/author-message';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';

/** A fault of the program is logged, and the author learns that there was one. */
export function failureSentence(error: unknown): string {
  const message = authorMessageOf(error);
  if (message) return formatAuthorMessage(text.authorMessages, message);
  if (isAuthorError(error)) return error.message;
  reportUnexpectedError(error);
  return text.failure.unexpected;
}
