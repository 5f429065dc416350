/*
 * Puts comment operations through the planner against one open thread that holds a single reply.
 * The cases cover its three outcomes: null when nothing would change, a thrown refusal with a
 * code, and a change record. The deletion record then goes on to the function that lists the ids a
 * change takes away.
 */
import { expect, test } from 'vitest';
import type { CommentRecord } from '../presentation/file/records.ts';
import { commentChangeIds, planCommentOperation } from './comments.ts';

const message = { author: { name: 'Ada' }, created: '2026-01-02T03:04:05.000Z', text: 'Hello' };
const thread: CommentRecord = {
  ...message,
  id: 'one',
  slide: 's',
  position: { x: 1, y: 2 },
  resolved: false,
  replies: [{ ...message, id: 'reply' }],
};
const on = { threadId: 'one' };
const plan = (operation: object, threads = [thread]) => planCommentOperation(threads, operation);

// Each operation repeats what the fixture already holds, so an equal value must yield null and not
// an empty change.
test.each([
  { type: 'setCommentText', ...on, replyId: 'reply', text: 'Hello' },
  { type: 'moveCommentThread', ...on, position: { x: 1, y: 2 } },
  { type: 'setCommentResolved', ...on, resolved: false },
])('%j changes nothing', (operation) => {
  expect(plan(operation)).toBeNull();
});

test.each([
  [{ type: 'deleteCommentThread', threadId: 'gone' }, 'comment.thread-deleted'],
  [{ type: 'setCommentText', ...on, replyId: 'gone', text: 'x' }, 'comment.reply-deleted'],
  [{ type: 'setCommentText', ...on, replyId: null, text: ' ' }, 'comment.invalid-text'],
])('%j is refused with %s', (operation, code) => {
  // Matching on the code leaves the wording of the message free to change.
  expect(() => plan(operation)).toThrow(expect.objectContaining({ authorMessage: expect.objectContaining({ code }) }));
});

test('threads are begun, answered while they are open, and deleted with their replies', () => {
  const begun = plan({ type: 'addCommentThread', slide: 's', thread: { ...message, position: { x: 3, y: 4 } } });
  expect(begun).toMatchObject({ kind: 'add-thread', thread: { slide: 's', replies: [], text: 'Hello' } });
  const reply = { type: 'addCommentReply', ...on, reply: message };
  expect(plan(reply)).toMatchObject({ kind: 'add-reply', reply: { text: 'Hello' } });
  // The operation that was accepted one line earlier is refused here because the thread is now
  // resolved.
  expect(() => plan(reply, [{ ...thread, resolved: true }])).toThrow('Reopen this thread to reply.');
  expect(commentChangeIds([thread], plan({ type: 'deleteCommentThread', ...on })!).deleted).toEqual([
    { threadId: 'one', replyId: null },
    { threadId: 'one', replyId: 'reply' },
  ]);
});
