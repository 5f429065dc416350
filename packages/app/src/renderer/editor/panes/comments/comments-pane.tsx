/** All comments of the presentation, in the place of the inspector while the slide shows their pins. */
import './comments.css';
import { text } from '@velmora/core/interface/text/current-text';
import type { CommentRecord } from '@velmora/core/presentation/file/records';
import { Ellipsis, X } from 'lucide';
import { personColor } from '../../../../shared/person-colors.ts';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { MenuButton } from '../../../kit/controls/menu-button.tsx';
import { Refusal } from '../../../kit/controls/refusal.tsx';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { PersonMark } from '../../controls/person-mark.tsx';
import { leaveCommentMode } from '../../state/comment-mode.ts';
import { commentsStore, threadsOf, useComments } from '../../state/comments.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { Composer } from './composer.tsx';
import { ClosedThread, OpenThread } from './thread.tsx';

/**
 * Lists the comment threads in slide order and opens the selected one in its place. What is listed
 * follows from the runtime's threads and from the comments store, which holds the selection and
 * whether resolved threads are shown. A selection with a thread id opens that thread; one without
 * an id is a comment yet to be written, and its form stands on top. Closed threads also say where
 * they are if that isn't the active slide. The menu and the close button change shared state, not
 * state of this pane.
 */
export function CommentsPane() {
  const threads = useRuntime(threadsOf);
  const slides = useRuntime(({ snapshot }) => snapshot?.document.presentation.slides);
  const activeSlideId = useRuntime(({ snapshot }) => snapshot?.document.selection.activeSlideId ?? null);
  const isReadOnly = useRuntime(editingUnavailable);
  const selected = useComments((state) => state.selected);
  const showResolved = useComments((state) => state.showResolved);
  const identityError = useComments((state) => state.identityError);
  // Maps each slide id to its number as people count, from 1. It serves both the order of the
  // threads and their labels, and an id missing here means that the slide is gone.
  const numbers = new Map((slides ?? []).map(({ id }, index) => [id, index + 1]));
  // The selected thread stays listed even if it is resolved and those are hidden, so resolving an
  // open thread doesn't make it vanish under the reader.
  const isListed = ({ id, resolved }: CommentRecord) => !resolved || showResolved || id === selected?.threadId;
  const listed = inSlideOrder(threads.filter(isListed), numbers);
  // As the filter lets the selected thread through, this is true only when the threads no longer
  // contain it. It is then still rendered as open, above the list, so that it doesn't close
  // without a word.
  const isOpenGone = selected?.threadId !== undefined && !listed.some(({ id }) => id === selected.threadId);
  const isNew = selected !== null && selected.threadId === undefined;
  // Null means that no place needs telling, because the comment is on the active slide. A deleted
  // slide is checked first, since it has no number to show.
  const placeOf = ({ slide }: CommentRecord): string | null => {
    const number = numbers.get(slide);
    if (number === undefined) return text.comments.onDeletedSlide;
    return slide === activeSlideId ? null : text.canvas.slide.label(number);
  };
  const { title, options, close, empty } = text.comments;
  return (
    <section className="scene-comments" aria-label={title}>
      <header className="scene-pane-head">
        <h2>{title}</h2>
        <span>
          <MenuButton
            iconOnly
            icon={Ellipsis}
            label={options.label}
            info={options.info}
            items={[{ id: 'resolved', label: text.comments.showResolved, checked: showResolved }]}
            onChoose={() => commentsStore.setState({ showResolved: !showResolved })}
          />
          <IconButton icon={X} label={close.label} info={close.info} onClick={leaveCommentMode} />
        </span>
      </header>
      <div className="scene-comments-list">
        {identityError !== null && <Refusal message={identityError} />}
        {isNew && <NewComment slideId={selected.slideId} />}
        {isOpenGone && <OpenThread key={selected.threadId} threads={threads} />}
        {listed.map((thread) =>
          thread.id === selected?.threadId ? (
            <OpenThread key={thread.id} threads={threads} />
          ) : (
            <ClosedThread key={thread.id} thread={thread} place={placeOf(thread)} />
          ),
        )}
        {listed.length === 0 && !selected && <p className="scene-comments-empty">{empty(!isReadOnly)}</p>}
      </div>
    </section>
  );
}

/** On each slide the oldest comes first. Those whose slide is gone are the last. */
function inSlideOrder(
  threads: readonly CommentRecord[],
  numbers: ReadonlyMap<string, number>,
): readonly CommentRecord[] {
  // The largest safe integer is above any slide number, so threads of deleted slides sort behind
  // all others.
  const place = ({ slide }: CommentRecord): number => numbers.get(slide) ?? Number.MAX_SAFE_INTEGER;
  // Sorts a copy, and stably: threads on one slide keep the order in which they came, and that
  // order alone puts the oldest first. Slides 2, deleted, 1, 2 become 1, 2, 2, deleted.
  return threads.toSorted((a, b) => place(a) - place(b));
}

/**
 * Uses the same error field of the store for its refusal as it stands at each render. The author
 * may not be known yet; then the heading takes the place of the name and no mark is drawn.
 */
function NewComment({ slideId }: { readonly slideId: string }) {
  const author = useComments((state) => state.identity?.author);
  // The pin's coordinates form the key of the composer, so placing the pin elsewhere mounts a new
  // composer, and local state of the old one isn't carried over.
  const pin = useComments((state) => state.pins.get(slideId));
  const error = useComments((state) => state.error);
  return (
    <section className="scene-thread is-open" aria-label={text.comments.newComment}>
      <div className="scene-comment">
        {author && <PersonMark name={author.name} color={personColor(author.name)} />}
        <span className="scene-comment-head">
          <b className="author-words">{author?.name ?? text.comments.newComment}</b>
        </span>
      </div>
      <Composer key={pin && `${pin.x} ${pin.y}`} action="post" isReply={false} />
      {error !== null && <Refusal message={error} />}
    </section>
  );
}
