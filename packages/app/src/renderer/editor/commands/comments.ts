/**
 * Writing comments, answering and changing them, and going to them. What fails is told where the author is writing: the
 * store of the comments has the sentence.
 */
import type { CommentOperation } from '@velmora/core/edits/comments';
import { fitTransform } from '@velmora/core/edits/slide-size';
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import { commentTextAsTyped } from '@velmora/core/presentation/file/comments';
import type { AppliedCommand } from '../../../shared/contracts/runtime-edits.ts';
import { latestRequests } from '../../kit/dialogs/async-answer.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { failureSentence, failureUnder, messageSentence } from '../../session/failure-sentences.ts';
import { editingUnavailable, type RuntimeState } from '../../session/runtime-state.ts';
import { enterCommentMode, leaveCommentMode } from '../state/comment-mode.ts';
import {
  type CommentPlace,
  commentsNow,
  commentsStore,
  draftKey,
  draftOf,
  INITIAL_COMMENTS,
  isOwn,
  messageAt,
  type MessagePlace,
  threadsOf,
  withEntry,
  without,
} from '../state/comments.ts';
import { commentsBridge, windowSession, runtimeNow } from '../state/editor-page.ts';
import { editorUi, editorUiStore, setEditorUi } from '../state/editor-ui-store.ts';
import { commentsReadUntil, rememberCommentsRead } from '../state/read-comments.ts';
import { selectSlides, selectionNow } from '../state/selection.ts';
import { slideSizeOf } from '../state/shown-objects.ts';

/**
 * Holds the commands for comments around one shared store, which keeps the open place, the message
 * being changed, typed drafts and pins of new comments. Opening, typing and discarding touch the
 * store alone, while posting, resolving, moving and deleting go through submitComment, which lets
 * one change run at a time and puts a failure into the store. followComments ties the store to the
 * presentation: a new snapshot moves pins and closes what no longer fits, and switching the
 * comment mode starts or ends reading. Its returned function ends this and resets the store.
 */
export function toggleComments(): Promise<void> | void {
  return editorUi().commentMode ? leaveCommentMode() : enterCommentMode();
}

export const openComments = (): Promise<void> => enterCommentMode();

/** Comments can't be gone to. */
export const commentsDisabled = ({ snapshot, inputPausedReason }: RuntimeState): boolean =>
  !snapshot || inputPausedReason !== null;

// Going to a comment

/** Shows the slide of the comment and opens its thread. One whose slide is gone opens where the author is. */
export async function revealComment(place: CommentPlace): Promise<void> {
  const runtime = runtimeNow();
  // The first check also guarantees the snapshot that is read below. It comes before
  // prepareForChange so that an open edit isn't disturbed when comments can't be gone to.
  if (commentsDisabled(runtime) || !editorSessions.prepareForChange()) return;
  const { slideId, threadId } = place;
  const hasSlide = runtime.snapshot!.document.presentation.slides.some(({ id }) => id === slideId);
  // Without its slide a place is still good while its thread exists. A place without a thread
  // matches nothing here and is dropped.
  if (!hasSlide && !threadsOf(runtime).some(({ id }) => id === threadId)) return;
  if (hasSlide && selectionNow()?.activeSlideId !== slideId) {
    await selectSlides([slideId]);
    // The wait may end with another slide active, and then the thread must not open beside the
    // wrong slide.
    if (selectionNow()?.activeSlideId !== slideId) return;
  }
  setEditorUi({ inspectorVisible: true, lightTable: false });
  // This comes last because keepInStep closes an open place when the active slide changes to one
  // that isn't its own.
  select(place);
}

/**
 * Changing the place also ends the changing of a message and clears the error, but leaves drafts
 * alone. A thread that was opened stays in the opened set until reading begins again; null adds
 * nothing to it.
 */
function select(place: CommentPlace | null): void {
  const { opened } = commentsNow();
  commentsStore.setState({
    selected: place,
    editing: null,
    error: null,
    ...(place?.threadId !== undefined && { opened: new Set([...opened, place.threadId]) }),
  });
}

/** The thread closes. What was typed for it waits there. */
export const closeThread = (): void => select(null);

/** Escape closes what is open, then ends the mode. False: there was nothing to end. */
export function dismissComments(): boolean {
  if (!editorUi().commentMode) return false;
  const state = commentsNow();
  // A selected place without a thread is a new comment, so its words and pin go. With a thread
  // open, the first call closes it and the next leaves the mode.
  if (state.selected?.threadId === undefined && state.selected) discardDraft();
  else if (state.selected) closeThread();
  else leaveCommentMode();
  return true;
}

// Drafts

/** Pins a new comment to the slide. There is one at a time on each. */
export function pinComment(slideId: string, at: Point): void {
  if (editingUnavailable(runtimeNow()) || !editorSessions.prepareForChange()) return;
  // The pins share one pinnedOn, the slide size that their coordinates are measured in. It has to
  // be set together with them, or movePinsAlong would scale from the wrong size.
  commentsStore.setState(({ pins }) => ({ pins: withEntry(pins, slideId, at), pinnedOn: slideSizeOf(runtimeNow()) }));
  setEditorUi({ inspectorVisible: true });
  select({ slideId });
}

export function typeDraft(words: string): void {
  const key = draftKey(commentsNow());
  if (key !== null) commentsStore.setState(({ drafts }) => ({ drafts: withEntry(drafts, key, words) }));
}

/** Forgets what is typed; a new comment goes with its pin. */
export function discardDraft(): void {
  const { selected, editing, drafts, pins } = commentsNow();
  const key = draftKey({ selected, editing });
  if (!selected || key === null) return;
  // Only a new comment closes here. Discarding an answer or the changed words of a message leaves
  // the thread open.
  const isNew = !editing && selected.threadId === undefined;
  commentsStore.setState({
    drafts: without(drafts, key),
    editing: null,
    error: null,
    ...(isNew && { pins: without(pins, selected.slideId), selected: null }),
  });
}

/** Opens an own message for changing. */
export function editMessage(slideId: string, place: MessagePlace): void {
  const runtime = runtimeNow();
  const state = commentsNow();
  const message = messageAt(threadsOf(runtime), place);
  if (editingUnavailable(runtime) || !message || !isOwn(message, state.identity)) return;
  const { threadId, replyId } = place;
  const selected = { slideId, threadId, ...(replyId !== null && { replyId }) };
  // The key is taken for the state that is about to be set, not for the current one, so the words
  // land where typeDraft will look for them.
  const key = draftKey({ selected, editing: place })!;
  // Words left from an earlier attempt win over the posted text, so opening the message again goes
  // on where the author stopped.
  const words = state.drafts.get(key) ?? message.text;
  commentsStore.setState({ selected, editing: place, error: null, drafts: withEntry(state.drafts, key, words) });
}

/** Posts what is typed: as a new comment, as an answer or as the new words of a message. True: it stands there. */
export async function sendDraft(): Promise<boolean> {
  const state = commentsNow();
  const { selected, editing, identity } = state;
  const key = draftKey(state);
  const draft = draftOf(state);
  // The trimmed words are posted, while the raw draft is kept for the comparison after the wait. A
  // draft of spaces alone sends nothing.
  const words = commentTextAsTyped(draft).trim();
  if (!selected || !identity || key === null || words === '') return false;
  const { slideId, threadId } = selected;
  const message = { author: identity.author, created: new Date().toISOString(), text: words };
  // Built only when its turn comes, because a pin may have moved with the slide size in the
  // meantime. If the pin is gone, null posts nothing.
  const operation = (): CommentOperation | null => {
    if (editing) return { type: 'setCommentText', ...editing, text: words };
    if (threadId !== undefined) return { type: 'addCommentReply', threadId, reply: message };
    const position = commentsNow().pins.get(slideId);
    return position ? { type: 'addCommentThread', slide: slideId, thread: { ...message, position } } : null;
  };
  const result = await submitComment(operation, editing);
  if (!result) return false;
  // The author may have gone on during the wait. If "Yes" was sent and the draft now reads "Yes,
  // but", the draft stays; likewise, changing ends only if the same message is still open.
  commentsStore.setState((now) => ({
    drafts: now.drafts.get(key) === draft ? without(now.drafts, key) : now.drafts,
    pins: threadId === undefined ? without(now.pins, slideId) : now.pins,
    editing: now.editing === editing ? null : now.editing,
  }));
  const created = result === 'unchanged' ? undefined : result.ids.comments.created[0];
  // Compared by reference: the new thread opens only if the author hasn't opened or closed
  // anything since sending.
  if (threadId === undefined && created && commentsNow().selected === selected) {
    select({ slideId, threadId: created.threadId });
  }
  return true;
}

// What the author does to comments that stand there

export const resolveThread = (threadId: string, resolved: boolean) =>
  submitComment(() => ({ type: 'setCommentResolved', threadId, resolved }));

/**
 * Naming the first message of the thread, with a null replyId, lets only its author move the pin.
 * Resolving names none and is open to others.
 */
export const movePin = (threadId: string, position: Point) =>
  submitComment(() => ({ type: 'moveCommentThread', threadId, position }), { threadId, replyId: null });

export function deleteMessage({ threadId, replyId }: MessagePlace) {
  // A null replyId means the message that began the thread, so deleting it deletes the thread.
  const operation: CommentOperation =
    replyId === null ? { type: 'deleteCommentThread', threadId } : { type: 'deleteCommentReply', threadId, replyId };
  return submitComment(() => operation, { threadId, replyId });
}

/**
 * @param own the message that only its author may change
 * @returns null when nothing was done. The author sees why.
 */
async function submitComment(
  operation: () => CommentOperation | null,
  own: MessagePlace | null = null,
): Promise<AppliedCommand | 'unchanged' | null> {
  const { busy, identity } = commentsNow();
  const { runtime } = windowSession();
  const sessionId = runtimeNow().snapshot?.sessionId;
  const mayStart = !busy && identity && !editingUnavailable(runtimeNow());
  if (!mayStart || !editorSessions.prepareForChange()) return null;
  // Another presentation may be open after a wait. Its store must not receive the error or the
  // busy flag of this one.
  const isCurrent = () => runtimeNow().snapshot?.sessionId === sessionId;
  const fail = (error: string): null => {
    if (isCurrent()) commentsStore.setState({ error });
    return null;
  };
  commentsStore.setState({ busy: true, error: null });
  try {
    await runtime.admitted();
    const result = await runtime.mutate(() => {
      // Everything is checked again inside the mutation, since the session, the identity or the
      // permission to edit may have changed while it waited.
      if (!isCurrent() || commentsNow().identity !== identity || editingUnavailable(runtimeNow())) return null;
      const message = own && messageAt(threadsOf(runtimeNow()), own);
      // Throwing leaves the mutation before an operation exists; the catch below shows the message
      // as it is.
      if (message && !isOwn(message, identity)) throw new NotOwnError(text.comments.notEditable(own.replyId !== null));
      return operation();
    });
    if (!result || !isCurrent()) return null;
    if (result.status === 'applied') return result;
    // A truthy answer, so sendDraft counts it as posted and clears the draft.
    if (result.status === 'no-change') return 'unchanged';
    if (result.status === 'stale') return fail(text.comments.presentationChanged);
    return fail(result.authorMessage ? messageSentence(result.authorMessage) : result.message);
  } catch (error) {
    return fail(error instanceof NotOwnError ? error.message : failureSentence(error));
  } finally {
    if (isCurrent()) commentsStore.setState({ busy: false });
  }
}

/**
 * Marks an error whose message is already a sentence for the author and needs no translation by
 * failureSentence.
 */
class NotOwnError extends Error {}

// Following the presentation

/** Keeps what is open in line with the presentation, and knows the author as soon as comments are shown. */
export function followComments(): () => void {
  const { runtime } = windowSession();
  const ends = [
    runtime.subscribe((state, before) => {
      if (state.snapshot !== before.snapshot) keepInStep(state, before);
    }),
    editorUiStore.subscribe(({ commentMode }, before) => {
      // The store also reports other changes of the interface; only a switch of the mode may begin
      // or end reading.
      if (commentMode === before.commentMode) return;
      if (commentMode) beginReading();
      else endReading();
    }),
  ];
  return () => {
    for (const end of ends) end();
    commentsStore.setState(INITIAL_COMMENTS, true);
  };
}

function keepInStep(state: RuntimeState, before: RuntimeState): void {
  const { snapshot } = state;
  if (snapshot?.sessionId !== before.snapshot?.sessionId) {
    // Replaces the whole state, because drafts, pins and open threads belong to the session that
    // ended.
    commentsStore.setState({ ...INITIAL_COMMENTS, sessionId: snapshot?.sessionId ?? null }, true);
    return;
  }
  if (!snapshot) return;
  // Comes before the early returns below, since pins have to follow the size even when no comment
  // is open.
  movePinsAlong(state);
  const { presentation, selection } = snapshot.document;
  const known = before.snapshot?.document;
  if (presentation === known?.presentation && selection.activeSlideId === known.selection.activeSlideId) return;
  const now = commentsNow();
  const { selected, editing } = now;
  if (!selected) return;
  const { slideId, threadId } = selected;
  const hasSlide = presentation.slides.some(({ id }) => id === slideId);
  // If the slide is gone, a posted thread may stay open on whichever slide is active, but a new
  // comment has nothing left to be pinned to.
  const isElsewhere = hasSlide ? selection.activeSlideId !== slideId : threadId === undefined;
  const threads = threadsOf(state);
  const isGone =
    (threadId !== undefined && !threads.some(({ id }) => id === threadId)) ||
    (editing !== null && !messageAt(threads, editing));
  // Words that were typed for it stay in sight.
  if (isElsewhere || (isGone && draftOf(now).trim() === '')) closeThread();
}

/** New pins stay where they are on the slide when slides get another size, as posted ones do. */
function movePinsAlong(state: RuntimeState): void {
  const { pins, pinnedOn } = commentsNow();
  const size = slideSizeOf(state);
  if (!pinnedOn || (pinnedOn.width === size.width && pinnedOn.height === size.height)) return;
  const { factor, offsetX, offsetY } = fitTransform(pinnedOn, size);
  const moved = Array.from(pins, ([slideId, { x, y }]): [string, Point] => {
    // With a factor of 0.5 and offsets of 0 and 60, a pin at 400, 200 moves to 200, 160.
    return [slideId, { x: x * factor + offsetX, y: y * factor + offsetY }];
  });
  // The new size is stored with the moved pins, otherwise the next snapshot would move them again.
  commentsStore.setState({ pins: new Map(moved), pinnedOn: size });
}

const identityReads = latestRequests();

function beginReading(): void {
  const { snapshot } = runtimeNow();
  if (!snapshot) return;
  const { sessionId, document } = snapshot;
  commentsStore.setState({ sessionId, readUntil: commentsReadUntil(document.presentation.id), opened: new Set() });
  void readIdentity(sessionId);
}

/** Whatever stood there when the comments were closed has been read. */
function endReading(): void {
  const { snapshot } = runtimeNow();
  // If the store belongs to another session, the time isn't remembered for the presentation that
  // is shown now.
  if (snapshot && snapshot.sessionId === commentsNow().sessionId) {
    rememberCommentsRead(snapshot.document.presentation.id, new Date().toISOString());
  }
  closeThread();
}

async function readIdentity(sessionId: string): Promise<void> {
  const read = identityReads.next();
  // An answer counts only if no later read has begun and the same session is still open.
  const isWanted = () => identityReads.isLatest(read) && runtimeNow().snapshot?.sessionId === sessionId;
  try {
    const identity = await commentsBridge().getCommentIdentity({ sessionId });
    if (isWanted()) commentsStore.setState({ identity, identityError: null });
  } catch (error) {
    const identityError = failureUnder(text.comments.authorUnreadable, error);
    // Without an identity sendDraft and submitComment do nothing, so a failed read also stops
    // posting.
    if (isWanted()) commentsStore.setState({ identity: null, identityError });
  }
}
