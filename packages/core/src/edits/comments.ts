/** Comment threads and their replies: what an operation changes of them, or why it can't. */
import { isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { mintId } from '../base/text/stable-ids.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { authored, refusal } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { canonicalSlidePoint } from '../objects/catalogue/spatial-values.ts';
import type { Point } from '../objects/records/property-values.ts';
import { readComment } from '../presentation/file/comments.ts';
import type { CommentRecord, CommentReply } from '../presentation/file/records.ts';
import { requireStableId } from '../values/ids.ts';
import { assertFormatKeys } from '../values/record-keys.ts';
import type { CommentIds } from './operation-results.ts';
import { presentationOperationKeys, type OperationOf } from './operations.ts';

type CommentOperationType =
  | 'addCommentThread'
  | 'addCommentReply'
  | 'setCommentText'
  | 'moveCommentThread'
  | 'setCommentResolved'
  | 'deleteCommentThread'
  | 'deleteCommentReply';
export type CommentOperation = OperationOf<CommentOperationType>;

/**
 * What a planned operation does to the threads, with new ids already minted. Deletions and
 * settings name their thread by id and don't carry the record itself.
 */
export type CommentChange =
  | { readonly kind: 'add-thread'; readonly thread: CommentRecord }
  | { readonly kind: 'add-reply'; readonly threadId: string; readonly reply: CommentReply }
  | { readonly kind: 'delete-thread'; readonly threadId: string }
  | { readonly kind: 'delete-reply'; readonly threadId: string; readonly replyId: string }
  | {
      readonly kind: 'set';
      readonly threadId: string;
      /**
       * Null means the thread's own opening message. Resolved state and position belong to a
       * thread, so those changes have null here.
       */
      readonly replyId: string | null;
      readonly property: 'text' | 'resolved' | 'position';
      readonly value: string | boolean | Point;
    };

// Reading

const READERS: {
  /**
   * Mapped over the union, so a new operation type without a reader doesn't compile. Readers run
   * after the thread id and the keys were checked, which is why they can cast `threadId` to a
   * string.
   */
  readonly [Type in CommentOperationType]: (operation: PlainRecord) => Omit<OperationOf<Type>, 'type'>;
} = {
  addCommentThread({ slide, thread }) {
    requireStableId(slide, ['addCommentThread', 'slide']);
    const at = ['addCommentThread', 'thread'];
    const written = recordAt(thread, at, ['author', 'created', 'text', 'position']);
    return {
      slide,
      thread: { ...readMessage(written), position: canonicalSlidePoint(written.position, [...at, 'position']) },
    };
  },
  addCommentReply: ({ threadId, reply }) => ({
    threadId: threadId as string,
    reply: readMessage(recordAt(reply, ['addCommentReply', 'reply'], ['author', 'created', 'text'])),
  }),
  setCommentText({ threadId, replyId, text }) {
    // Null is a legal value that picks the thread's own text; anything else has to be a stable id.
    if (replyId !== null) requireStableId(replyId, ['setCommentText', 'replyId']);
    // The operation brings a text alone, so a filler author and date complete the message, and
    // just the text is taken back out.
    return { threadId: threadId as string, replyId, text: readMessage({ ...ANY_MESSAGE, text }).text };
  },
  moveCommentThread: ({ threadId, position }) => ({
    threadId: threadId as string,
    position: canonicalSlidePoint(position, ['moveCommentThread', 'position']),
  }),
  setCommentResolved({ threadId, resolved }) {
    // There is no coercion: 0, 'false' or a missing value is an error, not false.
    if (typeof resolved !== 'boolean') throw new TypeError('setCommentResolved.resolved must be a boolean');
    return { threadId: threadId as string, resolved };
  },
  deleteCommentThread: ({ threadId }) => ({ threadId: threadId as string }),
  deleteCommentReply({ threadId, replyId }) {
    requireStableId(replyId, ['deleteCommentReply', 'replyId']);
    return { threadId: threadId as string, replyId };
  },
};

/**
 * Turns unknown input into a typed operation, or throws. The order matters: the type is settled
 * first, as it decides which keys are allowed and which reader runs.
 */
function canonicalCommentOperation(operation: unknown): CommentOperation {
  if (!isRecord(operation)) throw refusal(TypeError, ['operation'], { kind: 'record' });
  const { type } = operation;
  // `Object.hasOwn` keeps inherited names such as 'constructor' from passing as operation types.
  if (typeof type !== 'string' || !Object.hasOwn(READERS, type)) throw new TypeError('Unknown comment operation');
  const known = type as CommentOperationType;
  // A thread that is being added has no id yet; the planner mints it.
  if (known !== 'addCommentThread') requireStableId(operation.threadId, [known, 'threadId']);
  const { allowed, required } = presentationOperationKeys(known);
  assertFormatKeys(operation, allowed, required, [known]);
  return { type: known, ...READERS[known](operation) } as CommentOperation;
}

function recordAt(value: unknown, at: KeyPath, keys: readonly string[]): PlainRecord {
  if (!isRecord(value)) throw refusal(TypeError, at, { kind: 'record' });
  // The empty list means that no key is required at this point. A missing author, date or text
  // goes on as undefined to the reader of the message.
  assertFormatKeys(value, keys, [], at);
  return value;
}

/** Stands in for what an operation doesn't tell of a comment, so that the reader of files can judge the rest. */
const ANY_MESSAGE = { author: { name: 'Author' }, created: '2000-01-01T00:00:00.000Z' };
/**
 * A reply has no slide or position of its own, yet it is read as a full comment. These values fill
 * the gap and are dropped again.
 */
const ANY_PLACE = { slide: 'slide', position: { x: 0, y: 0 } };

/**
 * Has the file reader judge a message, so that operations and files follow the same rules. The id
 * 'new' and the place are fillers: the result is built from author, date and text alone.
 */
function readMessage({ author, created, text }: PlainRecord) {
  const message = readComment('new', { ...ANY_PLACE, author, created, text });
  return { author: message.author, created: message.created, text: message.text };
}

// Planning

/** Null when the operation changes nothing. */
export function planCommentOperation(threads: readonly CommentRecord[], operation: unknown): CommentChange | null {
  // Reading comes before the search for the thread, so a malformed operation is reported as such
  // even when its thread is gone too.
  const read = canonicalCommentOperation(operation);
  if (read.type === 'addCommentThread') {
    // The ids of the present threads are handed over so that the new one differs from them.
    const id = mintId('comment', new Set(threads.map((thread) => thread.id)));
    // The spread comes last but can't replace the id or the replies, since the reader returns just
    // author, date, text and position.
    return { kind: 'add-thread', thread: { id, slide: read.slide, resolved: false, replies: [], ...read.thread } };
  }
  const { threadId } = read;
  const thread = threads.find(({ id }) => id === threadId);
  // The remaining operations need an existing thread. One that was deleted in the meantime is
  // refused with a code that can be shown to the author.
  if (!thread) throw refused({ code: 'comment.thread-deleted' });
  const set = (
    property: 'text' | 'resolved' | 'position',
    value: string | boolean | Point,
    replyId: string | null = null,
  ) => ({ kind: 'set', threadId, replyId, property, value }) as const;

  switch (read.type) {
    case 'addCommentReply': {
      if (thread.resolved) throw refused({ code: 'comment.reopen-to-reply' });
      // Reply ids are kept apart within their thread, not across threads, so a reply has to be
      // named by thread id and reply id together.
      const id = mintId('reply', new Set(thread.replies.map((reply) => reply.id)));
      return { kind: 'add-reply', threadId, reply: { id, ...read.reply } };
    }
    case 'setCommentText': {
      const { replyId, text } = read;
      const written = replyId === null ? thread : replyOf(thread, replyId);
      // The text compared is the one that came out of the reader, so the comparison is with the
      // form that would be stored.
      return written.text === text ? null : set('text', text, replyId);
    }
    case 'moveCommentThread': {
      const { position } = read;
      const isSame = position.x === thread.position.x && position.y === thread.position.y;
      // Spreading the stored position first keeps whatever else it holds beside the coordinates
      // that the operation gives.
      return isSame ? null : set('position', { ...thread.position, ...position });
    }
    case 'setCommentResolved':
      return thread.resolved === read.resolved ? null : set('resolved', read.resolved);
    case 'deleteCommentThread':
      return { kind: 'delete-thread', threadId };
    case 'deleteCommentReply':
      // The lookup is there for its refusal: deleting a reply that is already gone throws and
      // gives no change.
      return { kind: 'delete-reply', threadId, replyId: replyOf(thread, read.replyId).id };
  }
}

/**
 * Gives the reply or throws, so callers needn't handle undefined.
 */
function replyOf({ replies }: CommentRecord, replyId: string): CommentReply {
  const reply = replies.find(({ id }) => id === replyId);
  if (!reply) throw refused({ code: 'comment.reply-deleted' });
  return reply;
}

/**
 * The error starts out empty; `authored` joins the message for the author to it.
 */
function refused(message: AuthorMessage): Error {
  return authored(new RangeError(), message);
}

/** The threads and replies that the change makes and takes away. */
export function commentChangeIds(
  threads: readonly CommentRecord[],
  change: CommentChange,
): { readonly created: readonly CommentIds[]; readonly deleted: readonly CommentIds[] } {
  switch (change.kind) {
    case 'add-thread':
      return { created: [{ threadId: change.thread.id, replyId: null }], deleted: [] };
    case 'add-reply':
      return { created: [{ threadId: change.threadId, replyId: change.reply.id }], deleted: [] };
    case 'delete-reply':
      return { created: [], deleted: [{ threadId: change.threadId, replyId: change.replyId }] };
    case 'delete-thread': {
      const { threadId } = change;
      // With the thread 'one' and its reply 'reply', the result lists two deletions: the thread
      // with a null reply id, then the reply. If the thread isn't in the list, the thread alone is
      // reported.
      const replies = threads.find(({ id }) => id === threadId)?.replies ?? [];
      return {
        created: [],
        deleted: [{ threadId, replyId: null }, ...replies.map(({ id }) => ({ threadId, replyId: id }))],
      };
    }
    // Setting a property keeps the ids, so both lists are empty.
    case 'set':
      return { created: [], deleted: [] };
  }
}
