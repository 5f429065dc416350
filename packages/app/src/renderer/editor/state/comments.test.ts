/*
 * Pins down when a thread can't be answered or changed, and when it counts as unread. Both parts
 * read one fixture: a question by mira with an answer by jonas, who is also the author at the
 * window. The rows vary the state or the thread by spreading copies, so the shared fixture stays
 * as it is.
 */
import type { CommentRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { type CommentsState, isUnread, threadState } from './comments.ts';

const message = (id: string, author: string, day: number) => {
  // The day has to be a single digit, since the zero before it is fixed; isUnread compares these
  // times as strings.
  return { id, author: { name: author, id: author }, created: `2026-03-0${day}T10:00:00.000Z`, text: id };
};
const thread: CommentRecord = {
  ...message('question', 'mira', 1),
  slide: 'intro',
  position: { x: 0, y: 0 },
  resolved: false,
  replies: [message('answer', 'jonas', 3)],
};
const identity = { author: { id: 'jonas', name: 'Jonas' }, ownAuthorIds: ['jonas'] };
const open = { selected: { slideId: 'intro', threadId: 'question' }, editing: null, identity };

// With a null replyId the edited message is the thread itself, which is mira's, so jonas is
// refused.
test.each<[string, Partial<CommentsState>, readonly CommentRecord[], string | null]>([
  ['an open thread', {}, [thread], null],
  ['a thread that somebody deleted', {}, [], 'This thread was deleted.'],
  ['a resolved thread', {}, [{ ...thread, resolved: true }], 'Reopen this thread to reply.'],
  ['an own answer', { editing: { threadId: 'question', replyId: 'answer' } }, [thread], null],
  [
    'a deleted answer',
    { editing: { threadId: 'question', replyId: 'answer' } },
    [{ ...thread, replies: [] }],
    'This reply was deleted.',
  ],
  [
    'the words of somebody else',
    { editing: { threadId: 'question', replyId: null } },
    [thread],
    'You can no longer change this comment.',
  ],
])('%s says whether it can be answered or changed', (_, state, threads, reason) => {
  expect(threadState(threads, { ...open, ...state }).unavailable).toBe(reason);
});

test('only what others wrote since the comments were read is new', () => {
  const since = (day: number, opened: readonly string[] = []) =>
    isUnread(thread, { identity, readUntil: `2026-03-0${day}T00:00:00.000Z`, opened: new Set(opened) });
  // The question came at ten on day 1, after the midnight that was read until.
  expect(since(1)).toBe(true);
  expect(since(2)).toBe(false); // the later answer is the author's own
  expect(since(1, ['question'])).toBe(false);
});
