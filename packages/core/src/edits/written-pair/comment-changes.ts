/**
 * Comments in files that another program wrote. Everybody may answer and resolve; what somebody said stays his, and
 * nobody comments under another name.
 */
import { isRecord, namedRecord, type PlainRecord, sameData } from '../../base/data/plain-data.ts';
import type {
  CommentAuthor,
  CommentRecord,
  CommentReply,
  PresentationRecord,
} from '../../presentation/file/records.ts';

/** Under whose name the program works. */
export interface PairSigner {
  readonly author: CommentAuthor;
  /** All accounts of this author. */
  readonly ownAuthorIds: readonly string[];
}

export interface CommentRefusal {
  readonly threadId: string;
  /** Null for the comment that begins the thread. */
  readonly replyId: string | null;
  /** It is somebody else's, its author or its time was changed, or its slide isn't there. */
  readonly reason: 'author' | 'stamp' | 'slide';
  readonly slide?: string;
}

export type SignedComments =
  | { readonly refused: readonly CommentRefusal[] }
  | { readonly document: PresentationRecord };

/** @param now in UTC, to the millisecond */
export function commentFileEdits(
  base: PresentationRecord,
  written: PresentationRecord,
  { author, ownAuthorIds }: PairSigner,
  now: string,
): SignedComments {
  const refused = new Map<string, CommentRefusal>();
  const refuse = (threadId: string, replyId: string | null, reason: CommentRefusal['reason'], slide?: string) => {
    const key = JSON.stringify([threadId, replyId]);
    if (!refused.has(key)) refused.set(key, { threadId, replyId, reason, ...(slide !== undefined && { slide }) });
  };
  const isOwn = ({ author: { id } }: CommentReply) => id !== undefined && ownAuthorIds.includes(id);
  const signed = <Message extends CommentReply>(
    message: Message,
    was: CommentReply | undefined,
    at: Place,
  ): Message => {
    if (!was) return { ...message, author, created: now };
    if (!sameData(was.author, message.author) || was.created !== message.created) refuse(...at, 'stamp');
    else if (!isOwn(was) && was.text !== message.text) refuse(...at, 'author');
    return message;
  };

  const [before, after] = [base.comments ?? [], written.comments ?? []].map(
    (comments) => new Map(comments.map((comment) => [comment.id, comment])),
  ) as [Map<string, CommentRecord>, Map<string, CommentRecord>];
  for (const [id, comment] of before) {
    const kept = after.get(id);
    if (!kept && !isOwn(comment)) refuse(id, null, 'author');
    const replies = new Set(kept?.replies.map((reply) => reply.id));
    for (const reply of kept ? comment.replies : []) {
      if (!replies.has(reply.id) && !isOwn(reply)) refuse(id, reply.id, 'author');
    }
  }
  const slides = new Set(written.slides.map(({ id }) => id));
  const comments = Array.from(after.values(), (comment) => {
    const { id, slide, position } = comment;
    const was = before.get(id);
    const next = signed(comment, was, [id, null]);
    const isMoved = was?.slide !== slide;
    if (was && !isOwn(was) && (isMoved || !sameData(was.position, position))) refuse(id, null, 'author');
    if (isMoved && !slides.has(slide)) refuse(id, null, 'slide', slide);
    const known = new Map(was?.replies.map((reply) => [reply.id, reply]));
    return { ...next, replies: next.replies.map((reply) => signed(reply, known.get(reply.id), [id, reply.id])) };
  });
  if (refused.size > 0) return { refused: [...refused.values()] };
  return { document: written.comments ? { ...written, comments } : written };
}

/** Whoever writes a new comment into the file needn't say by whom and when: `commentFileEdits` tells that anyway. */
export function withCommentStamps(velc: string, { author }: PairSigner, created: string): string {
  const deck: unknown = JSON.parse(velc);
  if (!isRecord(deck) || !isRecord(deck.comments)) return velc;
  const stamped = (messages: PlainRecord): PlainRecord =>
    namedRecord(
      Object.entries(messages).map(([id, message]) => {
        if (!isRecord(message)) return [id, message];
        const { replies } = message;
        return [id, { author, created, ...message, ...(isRecord(replies) && { replies: stamped(replies) }) }];
      }),
    );
  return JSON.stringify({ ...deck, comments: stamped(deck.comments) }, null, 2);
}

type Place = readonly [threadId: string, replyId: string | null];
