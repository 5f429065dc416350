/** What authors are asked before a link shows something else, or stops working. */
import { text } from '@velmora/core/interface/text/current-text';
import { pastDayWords } from '@velmora/core/interface/text/day-words';
import type { Page } from '@velmora/shell/desktop-shell';
import type { PublishedLink } from '../../shared/contracts/view-links.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';

type Asking = Pick<AuthorQuestions, 'ask'>;

export async function confirmDeletion(questions: Asking, page: Page, signal: AbortSignal): Promise<boolean> {
  const { message, detail, delete: confirm } = text.viewLink.deleteDialog;
  const buttons = [confirm, text.dialog.cancel];
  const { response } = await questions.ask(page, {
    type: 'warning',
    message,
    detail,
    buttons,
    defaultId: 1,
    cancelId: 1,
    losesId: 0,
  });
  signal.throwIfAborted();
  return response === 0;
}

/**
 * The presentation has another name than when it was published: maybe its folder was copied, and the link is that of the
 * other one. Nothing when the author keeps things as they are.
 *
 * @param fullReason why the account can't have another link; absent while it can
 */
export async function askWhichLink(
  questions: Asking,
  page: Page,
  { name, publishedAt }: Pick<PublishedLink, 'name' | 'publishedAt'>,
  fullReason: string | undefined,
  signal: AbortSignal,
): Promise<'replace' | 'new' | undefined> {
  const { message, detail, replace, newLink, withReason } = text.viewLink.replaceDialog;
  const day = pastDayWords(new Date(publishedAt), new Date(), 'long');
  const told = typeof day === 'object' ? detail.on(name, day.words) : detail[day === 'yesterday' ? day : 'today'](name);
  const choices = fullReason === undefined ? (['replace', 'new'] as const) : (['replace'] as const);
  const words = { replace, new: newLink };
  const { response } = await questions.ask(page, {
    type: 'warning',
    message: message(name),
    detail: fullReason === undefined ? told : withReason(told, fullReason),
    buttons: [...choices.map((choice) => words[choice]), text.dialog.cancel],
    defaultId: choices.length,
    cancelId: choices.length,
  });
  signal.throwIfAborted();
  return choices[response];
}
