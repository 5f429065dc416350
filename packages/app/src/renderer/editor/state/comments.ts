/**
 * What the author does with comments in this window: the thread that is open, new pins and whatever is typed but not
 * posted. The comments themselves belong to the presentation.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { CommentRecord, CommentReply } from '@velmora/core/presentation/file/records';
import type { SlideSize } from '@velmora/core/themes/records';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { CommentIdentity } from '../../../shared/contracts/comment-identity.ts';
import { messageSentence } from '../../session/failure-sentences.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';

/** A comment, one of its replies, or the new pin of a slide. */
export interface CommentPlace {
  readonly slideId: string;
  readonly threadId?: string;
  readonly replyId?: string;
}

/** Something that was written. The first comment of a thread has no reply id. */
export interface MessagePlace {
  readonly threadId: string;
  readonly replyId: string | null;
}

export interface CommentsState {
  readonly sessionId: string | null;
  /** Null until the host has told it. */
  readonly identity: CommentIdentity | null;
  readonly identityError: string | null;
  readonly selected: CommentPlace | null;
  readonly editing: MessagePlace | null;
  /** What is typed and not posted, by draft key. */
  readonly drafts: ReadonlyMap<string, string>;
  /** Where the new comments stand, by slide. */
  readonly pins: ReadonlyMap<string, Point>;
  /** The size of the slides that the pins were placed on. */
  readonly pinnedOn: SlideSize | null;
  readonly showResolved: boolean;
  /** What others have written since is new to the author. Null: nobody knows, so nothing is. */
  readonly readUntil: string | null;
  /** The threads that were opened since. */
  readonly opened: ReadonlySet<string>;
  readonly busy: boolean;
  /** Why the last act failed. */
  readonly error: string | null;
}

export const INITIAL_COMMENTS: CommentsState = {
  sessionId: null,
  identity: null,
  identityError: null,
  selected: null,
  editing: null,
  drafts: new Map(),
  pins: new Map(),
  pinnedOn: null,
  showResolved: false,
  readUntil: null,
  opened: new Set(),
  busy: false,
  error: null,
};

export const commentsStore = createStore<CommentsState>(() => INITIAL_COMMENTS);

export const commentsNow = (): CommentsState => commentsStore.getState();

export function useComments<Answer>(read: (state: CommentsState) => Answer): Answer {
  return useStore(commentsStore, read);
}

const NO_THREADS: readonly CommentRecord[] = [];

export const threadsOf = ({ snapshot }: Pick<RuntimeState, 'snapshot'>): readonly CommentRecord[] =>
  snapshot?.document.presentation.comments ?? NO_THREADS;

// Drafts

/** What the typed words are for. Each place keeps its own. */
export function draftKey({ selected, editing }: Pick<CommentsState, 'selected' | 'editing'>): string | null {
  if (editing) return `edit ${editing.threadId} ${editing.replyId ?? ''}`;
  if (!selected) return null;
  return selected.threadId === undefined ? `new ${selected.slideId}` : `reply ${selected.threadId}`;
}

export function draftOf(state: CommentsState): string {
  const key = draftKey(state);
  return (key !== null && state.drafts.get(key)) || '';
}

export const withEntry = <Value>(map: ReadonlyMap<string, Value>, key: string, value: Value) =>
  new Map([...map, [key, value]]);

export function without<Value>(map: ReadonlyMap<string, Value>, key: string): ReadonlyMap<string, Value> {
  return map.has(key) ? new Map([...map].filter(([each]) => each !== key)) : map;
}

// Messages

export function messageAt(
  threads: readonly CommentRecord[],
  { threadId, replyId }: MessagePlace,
): CommentReply | undefined {
  const thread = threads.find(({ id }) => id === threadId);
  return replyId === null ? thread : thread?.replies.find(({ id }) => id === replyId);
}

export const isOwn = ({ author }: CommentReply, identity: CommentIdentity | null): boolean =>
  author.id !== undefined && identity?.ownAuthorIds.includes(author.id) === true;

export interface ThreadState {
  readonly thread: CommentRecord | undefined;
  readonly editingMessage: CommentReply | undefined;
  /** Why nothing can be answered or changed there. */
  readonly unavailable: string | null;
}

export function threadState(
  threads: readonly CommentRecord[],
  { selected, editing, identity }: Pick<CommentsState, 'selected' | 'editing' | 'identity'>,
): ThreadState {
  const thread = threads.find(({ id }) => id === selected?.threadId);
  const editingMessage = editing ? messageAt(threads, editing) : undefined;
  const reason = (): string | null => {
    if (selected?.threadId !== undefined && !thread) return messageSentence({ code: 'comment.thread-deleted' });
    if (editing && !editingMessage) return messageSentence({ code: 'comment.reply-deleted' });
    if (editingMessage && identity && !isOwn(editingMessage, identity)) {
      return text.comments.notEditable(editing?.replyId !== null);
    }
    return !editing && thread?.resolved ? messageSentence({ code: 'comment.reopen-to-reply' }) : null;
  };
  return { thread, editingMessage, unavailable: reason() };
}

/** Whether others have written something there that the author hasn't seen. */
export function isUnread(
  thread: CommentRecord,
  { readUntil, opened, identity }: Pick<CommentsState, 'readUntil' | 'opened' | 'identity'>,
): boolean {
  if (readUntil === null || !identity || opened.has(thread.id)) return false;
  return [thread, ...thread.replies].some((message) => message.created > readUntil && !isOwn(message, identity));
}
