/** Comments and their replies. What is deleted keeps its record, so that others may still be writing an answer. */
import { commentChangeIds, type CommentChange, planCommentOperation } from '@velmora/core/edits/comments';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import type { OperationType } from '@velmora/core/edits/operations';
import { namedRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { locationText } from '@velmora/core/messages/format-message';
import { commentSource, readComment } from '@velmora/core/presentation/file/comments';
import type { CommentRecord, CommentReply } from '@velmora/core/presentation/file/records';
import { SharedMap } from '../../../shared/document/crdt.ts';
import { DELETED, type EntityMap, REPLIES, repliesOf } from '../../../shared/document/layout.ts';
import { type Applier, idEffects, type OperationRun } from '../operation-run.ts';
import type { OperationStaging } from '../staging.ts';

/**
 * Picks each operation type with "Comment" in its name, so a new type named that way widens this
 * applier without a change here.
 */
type CommentOperation = Extract<OperationType, `${string}Comment${string}`>;

/**
 * The core plans the change against the threads as they stand within the run, and stageChange
 * turns that plan into writes. A plan of nothing counts as no change and throws, so no empty edit
 * is made.
 */
export const changeComments: Applier<CommentOperation> = (operation, run) => {
  // Only a new thread names a slide. The other operations go by the id of their thread.
  if (operation.type === 'addCommentThread' && !run.staged.slide(String(operation.slide))) {
    const place = locationText(['addCommentThread', 'slide']);
    throw new RangeError(`Unknown slide "${String(operation.slide)}" in ${place}`);
  }
  const threads = plannedComments(run);
  const change = planCommentOperation(threads, operation);
  if (!change) throw new PresentationNoChangeError();
  stageChange(run, change);
  return { ids: idEffects({ comments: commentChangeIds(threads, change) }) };
};

/** The comments with everything that is planned for them. */
function plannedComments({ staged, handles }: OperationRun): CommentRecord[] {
  return staged.entries(handles.comments).flatMap(([id, comment]): CommentRecord[] => {
    // Skips threads that are deleted and those without a map of replies, so later steps may count
    // on that map being there.
    const held = staged.isLive(comment) && repliesOf(comment);
    if (!held) return [];
    const replies = staged
      .entries(held)
      .flatMap(([replyId, reply]) => (staged.isLive(reply) ? [[replyId, { ...staged.values(reply) }] as const] : []));
    // One comment that fails to read is left out alone, and the others can still be changed.
    try {
      return [readComment(id, { ...staged.values(comment), replies: namedRecord(replies) })];
    } catch {
      return []; // nobody sees a comment that can't be read
    }
  });
}

function stageChange({ staged, handles }: OperationRun, change: CommentChange): void {
  // Searches the same staged entries that plannedComments read, so an id that the plan has
  // approved is found here, and the assertion holds.
  const entityOf = (registry: SharedMap<EntityMap>, id: string) =>
    staged.entries(registry).find(([each]) => each === id)![1];
  if (change.kind === 'add-thread') {
    createThread(staged, handles.comments, change.thread);
    return;
  }
  const thread = entityOf(handles.comments, change.threadId);
  switch (change.kind) {
    case 'delete-thread':
      staged.stage([[thread, DELETED, true]]);
      return;
    case 'add-reply':
      staged.createEntity(repliesOf(thread)!, change.reply.id, replyValues(change.reply));
      return;
    case 'delete-reply':
      staged.stage([[entityOf(repliesOf(thread)!, change.replyId), DELETED, true]]);
      return;
    // A replyId of null means the thread itself. Setting resolved to false removes the property
    // instead of storing false.
    case 'set': {
      const { replyId, property, value } = change;
      const entity = replyId === null ? thread : entityOf(repliesOf(thread)!, replyId);
      staged.stage([[entity, property, value === false ? undefined : value]]); // only resolved threads say so
    }
  }
}

function createThread(staged: OperationStaging, comments: SharedMap<EntityMap>, thread: CommentRecord): void {
  const { replies: _replies, ...values } = commentSource(thread) as PlainRecord;
  const map: EntityMap = new SharedMap();
  // The empty map must be there from the start: plannedComments passes over a thread without one,
  // and nobody could answer it.
  map.set(REPLIES, new SharedMap<EntityMap>());
  staged.createEntity(comments, thread.id, values, map);
}

/**
 * The id is the key of the reply in its map, so it is not stored a second time among the values.
 */
function replyValues({ id: _id, ...reply }: CommentReply): PlainRecord {
  return reply;
}
