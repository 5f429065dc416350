/** One thread in the list of comments: closed with its first words, or open with everything that was answered. */
import { readableLines } from '@velmora/core/base/text/writing-direction';
import { text } from '@velmora/core/interface/text/current-text';
import { pastDayWords } from '@velmora/core/interface/text/day-words';
import type { CommentRecord, CommentReply } from '@velmora/core/presentation/file/records';
import { Check, Ellipsis, RotateCcw } from 'lucide';
import { type ReactNode, useEffect, useRef } from 'react';
import { personColor } from '../../../../shared/person-colors.ts';
import { Icon } from '../../../kit/controls/icon.tsx';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { placeBelow, useMenus } from '../../../kit/controls/menu-service.ts';
import { Refusal } from '../../../kit/controls/refusal.tsx';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { deleteMessage, editMessage, resolveThread, revealComment } from '../../commands/comments.ts';
import { PersonMark } from '../../controls/person-mark.tsx';
import { isOwn, isUnread, threadState, useComments } from '../../state/comments.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { Composer } from './composer.tsx';

interface ThreadProps {
  readonly thread: CommentRecord;
  /** Where it stands, when that isn't the slide in front of the author. */
  readonly place: string | null;
}

/**
 * The whole row is one button, so its Message gets no children: a menu button inside it would be a
 * button within a button.
 */
export function ClosedThread({ thread, place }: ThreadProps) {
  const { id, slide, resolved, replies } = thread;
  // The store is asked about this thread alone, so the row is drawn anew for a store change only
  // when its own answer changes.
  const isNew = useComments((state) => isUnread(thread, state));
  const { open, resolved: done, replies: count } = text.comments;
  // Being resolved wins over the number of answers. An open thread with 2 answers and a place
  // shows the place and count(2); once resolved, it shows the place and the word for done. With no
  // place, no answers and nothing resolved, the list is empty and the line is left out.
  const facts = [place, resolved ? done : replies.length > 0 ? count(replies.length) : null].filter(Boolean);
  return (
    <button
      type="button"
      className={`scene-thread${resolved ? ' is-resolved' : ''}${isNew ? ' is-unread' : ''}`}
      data-info-title={open.title}
      data-info={open.info}
      onClick={() => void revealComment({ slideId: slide, threadId: id })}
    >
      <Message message={thread} />
      {facts.length > 0 && (
        <span className="scene-thread-facts">
          {resolved && <Icon of={Check} />}
          {facts.join(' · ')}
        </span>
      )}
    </button>
  );
}

/** The thread that is being read, another one for each. It may have been deleted meanwhile, with an answer half typed. */
export function OpenThread({ threads }: { readonly threads: readonly CommentRecord[] }) {
  const selected = useComments((state) => state.selected);
  const editing = useComments((state) => state.editing);
  const identity = useComments((state) => state.identity);
  const error = useComments((state) => state.error);
  const isReadOnly = useRuntime(editingUnavailable);
  const element = useRef<HTMLElement>(null);
  const threadId = selected?.threadId;
  // The empty list of dependencies makes this run once, when the thread opens, so later answers or
  // edits don't move the list under the reader. With 'nearest', a thread that is already in full
  // view stays where it is.
  useEffect(() => {
    void element.current?.scrollIntoView({ block: 'nearest' }); // newer browsers answer a promise
  }, []);

  // The thread can be missing from the answer, which is why what is drawn from it below is
  // guarded. The reason in unavailable goes to whichever Composer is shown.
  const { thread, unavailable } = threadState(threads, { selected, editing, identity });
  // Draws the first comment and the answers alike. A replyId of null stands for the first comment,
  // here and in the commands that edit and delete.
  const messageOf = (message: CommentReply, replyId: string | null) => {
    // Both ids must agree, since the first comment of each thread has the same null replyId. While
    // nothing is edited, editing?.replyId is undefined, which equals neither null nor the id of an
    // answer, so no message turns into a field.
    const isEdited = editing?.threadId === threadId && editing?.replyId === replyId;
    if (isEdited) {
      return (
        <div key={message.id} className="scene-comment">
          <Head message={message} />
          <Composer action="save" isReply={replyId !== null} unavailable={unavailable} />
        </div>
      );
    }
    // Only the author's own messages get the menu, and none do while editing is unavailable. The
    // thread! below holds because messageOf is called only where a thread was found.
    const mayChange = !isReadOnly && isOwn(message, identity);
    return (
      <Message key={message.id} message={message}>
        {mayChange && <MessageOptions thread={thread!} replyId={replyId} />}
      </Message>
    );
  };
  // The field for an answer is left out while a message is edited: each Composer reads the same
  // draft from the store, so two at once would show the same words.
  return (
    <section ref={element} className="scene-thread is-open" aria-label={text.comments.author}>
      {thread && !isReadOnly && <ResolveButton thread={thread} />}
      {thread && messageOf(thread, null)}
      {thread?.replies.map((reply) => messageOf(reply, reply.id))}
      {!editing && !isReadOnly && <Composer action="reply" isReply unavailable={unavailable} />}
      {error !== null && <Refusal message={error} />}
    </section>
  );
}

/**
 * One button goes both ways: it sends the opposite of the present state, and its icon and words
 * follow that state. It is disabled while another comment command is busy.
 */
function ResolveButton({ thread: { id, resolved } }: { readonly thread: CommentRecord }) {
  const busy = useComments((state) => state.busy);
  const { label, info } = text.comments.resolve;
  return (
    <IconButton
      className="scene-thread-resolve"
      icon={resolved ? RotateCcw : Check}
      label={label(resolved)}
      info={info(resolved)}
      disabled={busy}
      onClick={() => void resolveThread(id, !resolved)}
    />
  );
}

interface MessageOptionsProps {
  readonly thread: CommentRecord;
  readonly replyId: string | null;
}

/**
 * The menu is built from replyId alone: null gives the words for a comment, an id those for an
 * answer. The same value then tells the commands which message is meant.
 */
function MessageOptions({ thread: { id: threadId, slide }, replyId }: MessageOptionsProps) {
  const isReply = replyId !== null;
  const menus = useMenus();
  const { messageOptions, editMessage: edit, deleteMessage: remove } = text.comments;
  const items = [
    { id: 'edit', label: edit(isReply) },
    { id: 'delete', label: remove(isReply) },
  ];
  // A null id matches neither case, so a menu left without a choice changes nothing. Editing also
  // needs the slide of the thread; deleting gets by with the ids.
  const choose = (id: string | null): void => {
    if (id === 'edit') editMessage(slide, { threadId, replyId });
    if (id === 'delete') void deleteMessage({ threadId, replyId });
  };
  return (
    <IconButton
      icon={Ellipsis}
      label={messageOptions.label(isReply)}
      infoTitle={messageOptions.title}
      info={messageOptions.info(isReply)}
      aria-haspopup="menu"
      onClick={(event) => void menus.menu(items, placeBelow(event), choose)}
    />
  );
}

interface MessageProps {
  readonly message: CommentReply;
  readonly children?: ReactNode;
}

/**
 * Built from spans because ClosedThread puts it inside a button, where block elements aren't
 * allowed. OpenThread passes the options button as children, which then stands between the head
 * and the words.
 */
function Message({ message, children }: MessageProps) {
  return (
    <span className="scene-comment">
      <Head message={message} />
      {children}
      <span className="scene-comment-words author-words">{readableLines(message.text)}</span>
    </span>
  );
}

/**
 * Shared by Message and by the message being edited, so name and time stay in place when the words
 * turn into a field. The short time is what shows; the full date goes into the help, and the
 * stored value into dateTime unchanged.
 */
function Head({ message: { author, created } }: { readonly message: CommentReply }) {
  const time = new Date(created);
  const full = new Intl.DateTimeFormat(text.language, { dateStyle: 'long', timeStyle: 'short' }).format(time);
  return (
    <>
      <PersonMark name={author.name} color={personColor(author.name)} />
      <span className="scene-comment-head">
        <b className="author-words">{author.name}</b>
        <time dateTime={created} data-info-title={full} data-info={text.comments.writtenInfo}>
          {timeWords(time)}
        </time>
      </span>
    </>
  );
}

/**
 * An object from pastDayWords brings its own words, and 'yesterday' has a text of its own. What
 * remains is shown as a time of day. The present is read at each drawing, so the words change only
 * when the thread is drawn again.
 */
function timeWords(time: Date): string {
  const day = pastDayWords(time, new Date(), 'long');
  if (typeof day === 'object') return day.words;
  if (day === 'yesterday') return text.welcome.yesterday;
  return new Intl.DateTimeFormat(text.language, { hour: 'numeric', minute: '2-digit' }).format(time);
}
