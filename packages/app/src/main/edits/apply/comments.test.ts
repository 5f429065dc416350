/*
 * Takes one comment thread through its whole life on one slide, each step going through run and
 * being checked in what read returns. The id minted by the first operation names the thread in all
 * later ones, so the steps depend on their order.
 */
import { expect, test } from 'vitest';
import { openPresentation } from '../edits-fixture.ts';

const author = { name: 'Ada' };
const said = (text: string) => ({ author, created: '2026-01-01T00:00:00.000Z', text });

test('threads are opened, answered, resolved and deleted', () => {
  const { run, read, handles } = openPresentation({ one: {} });
  const thread = { ...said('Why?'), position: { x: 10, y: 20 } };
  const { ids } = run({ type: 'addCommentThread', slide: 'one', thread });
  const { threadId } = ids.comments.created[0]!;
  run({ type: 'addCommentReply', threadId, reply: said('Because.') });
  run({
    type: 'batch',
    operations: [
      { type: 'moveCommentThread', threadId, position: { x: 30, y: 40 } },
      { type: 'setCommentText', threadId, replyId: null, text: 'Why not?' },
      { type: 'setCommentResolved', threadId, resolved: true },
    ],
  });
  expect(read().comments).toMatchObject([
    { id: threadId, text: 'Why not?', position: { x: 30, y: 40 }, resolved: true, replies: [{ text: 'Because.' }] },
  ]);
  // The thread was resolved in the batch above, and a resolved thread takes no more replies.
  const late = () => run({ type: 'addCommentReply', threadId, reply: said('Late.') });
  expect(late).toThrow(expect.objectContaining({ authorMessage: { code: 'comment.reopen-to-reply' } }));
  run({ type: 'deleteCommentThread', threadId });
  // Nobody reads the thread any more, but its entry is still in the shared map, since deleting
  // only marks it.
  expect([read().comments, handles.comments.has(threadId)]).toEqual([undefined, true]);
});
