/** Says in the language of the interface why something failed, with the names that its author gave to things. */
import { FILE_NUMBER_RULE, localeNumberRule } from '@velmora/core/base/locales/number-format';
import { authorMessageOf, authorReason, isAuthorError } from '@velmora/core/messages/author-message';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';
import { referenceRenamer } from '@velmora/core/interface/naming/reference-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { respellChartNumber } from '@velmora/core/objects/charts/written-numbers';
import { DEFAULT_LOCALE } from '@velmora/core/words/fields/dates';
import type { RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';

/**
 * @param shown the presentation whose names stand in the sentence
 * @param slideId the slide that the message is about, when it doesn't say so: others may use the same ids
 */
export function messageSentence(
  message: AuthorMessage,
  shown: RuntimeSnapshot | null = null,
  slideId?: string,
): string {
  const names = referenceRenamer(shown ? messageContext(shown, slideId) : undefined);
  return formatAuthorMessage(text.authorMessages, shown ? withExample(message, shown) : message, names);
}

/** Who sees the chart types its numbers into cells, and not into the file. */
function withExample(message: AuthorMessage, { document }: RuntimeSnapshot): AuthorMessage {
  if (message.code !== 'scene.chart-cell-no-value') return message;
  const rule = localeNumberRule(document.presentation.locale ?? DEFAULT_LOCALE);
  const example = respellChartNumber('1500.3', FILE_NUMBER_RULE, rule, 'as written')!;
  return { ...message, values: { ...message.values, example } };
}

export function failureSentence(error: unknown, shown: RuntimeSnapshot | null = null): string {
  if (isAuthorError(error) && !authorMessageOf(error)) return error.message;
  return messageSentence(authorReason(error), shown);
}

/** Why something failed, under a heading that says what. */
export function failureUnder(what: string, error: unknown): string {
  const { withDetailsLogged, withReason } = text.failure;
  if (isAuthorError(error) && !authorMessageOf(error)) return withReason(what, error.message);
  const reason = authorReason(error);
  return reason.code === 'internal.unexpected' ? withDetailsLogged(what) : withReason(what, messageSentence(reason));
}

function messageContext({ document, shown }: RuntimeSnapshot, slideId?: string) {
  const { slides } = document.presentation;
  const concerned = slideId === undefined ? slides : slides.filter(({ id }) => id === slideId);
  const numbered = shown.kind === 'theme' ? [] : slides; // the pages of a theme have names
  return { slides: concerned, numbers: new Map(numbered.map(({ id }, index) => [id, index + 1])) };
}
