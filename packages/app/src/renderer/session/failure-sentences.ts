/** Says in the language of the interface why something failed, with the names that its author gave to things. */
import { authorMessageOf, authorReason, isAuthorError } from '@velmora/core/messages/author-message';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';
import { referenceRenamer } from '@velmora/core/interface/naming/reference-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import type { RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';

/** @param shown the presentation whose names stand in the sentence */
export function messageSentence(message: AuthorMessage, shown: RuntimeSnapshot | null = null): string {
  return formatAuthorMessage(text.authorMessages, message, referenceRenamer(shown ? messageContext(shown) : undefined));
}

export function failureSentence(error: unknown, shown: RuntimeSnapshot | null = null): string {
  if (isAuthorError(error) && !authorMessageOf(error)) return error.message;
  return messageSentence(authorReason(error), shown);
}

function messageContext({ document }: RuntimeSnapshot) {
  const { slides } = document.presentation;
  return { slides, numbers: new Map(slides.map(({ id }, index) => [id, index + 1])) };
}
