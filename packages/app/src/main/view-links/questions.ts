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
  });
  signal.throwIfAborted();
  return response === 0;
}

/** The presentation has another name than when it was published: maybe the author means another one. */
export async function confirmReplacement(
  questions: Asking,
  page: Page,
  { name, publishedAt }: Pick<PublishedLink, 'name' | 'publishedAt'>,
  signal: AbortSignal,
): Promise<boolean> {
  const { message, detail, replace } = text.viewLink.replaceDialog;
  const day = pastDayWords(new Date(publishedAt), new Date(), 'long');
  const told = typeof day === 'object' ? detail.on(name, day.words) : detail[day === 'yesterday' ? day : 'today'](name);
  const buttons = [replace, text.dialog.cancel];
  const question = {
    type: 'warning',
    message: message(name),
    detail: told,
    buttons,
    defaultId: 1,
    cancelId: 1,
  } as const;
  const { response } = await questions.ask(page, question);
  signal.throwIfAborted();
  return response === 0;
}
