/** What the presenter wants to say, below the slide. */
import './notes.css';
import { isRightToLeftLocale } from '@velmora/core/base/locales/locale-tags';
import { readableLines } from '@velmora/core/base/text/writing-direction';
import { text } from '@velmora/core/interface/text/current-text';
import { useEffect, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import { SESSION_HISTORY } from '../../../kit/focus/focus-kind.ts';
import { useGiveFocusBack } from '../../../kit/focus/return-focus.ts';
import { useLatest } from '../../../kit/latest.ts';
import { SlideTextEditor } from '../../../rich-text-editor/slide-text-editor.ts';
import { messageSentence } from '../../../session/failure-sentences.ts';
import { typingPause } from '../../../session/moving-pause.ts';
import { showNotice } from '../../../session/notices.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { PaneDivider } from '../../controls/pane-divider.tsx';
import { editorUi, setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { windowSession, runtimeNow, useRuntime } from '../../state/editor-page.ts';
import { areWordsLost, loseWords } from '../../state/lost-words.ts';
import { activeSlideOf } from '../../state/shown-objects.ts';
import { followNotesMatch } from '../../state/word-finder.ts';
import { usePaneHeight } from '../dock/pane-heights.ts';
import { NotesEditSession } from './notes-edit-session.ts';

/**
 * The height used while the author has chosen none; a window at least 1600px wide takes the larger
 * one below.
 */
const HEIGHT = 116;
const HEIGHT_IN_WIDE_WINDOWS = 148;
/**
 * The divider gets this as its minimum and the parent's height less CANVAS_ROOM as its room: in a
 * parent 700 high that leaves 500. With no parent to measure, the room is infinite.
 */
const LEAST_HEIGHT = 72;
/** The slide stays in sight. */
const CANVAS_ROOM = 200;

/**
 * Shows nothing without an active slide or while a version is shown. Otherwise it chooses between
 * the real editor, once the mirror is live, and plain words from the snapshot.
 */
export function NotesPane() {
  const slideId = useRuntime(({ snapshot }) => snapshot?.document.selection.activeSlideId ?? null);
  const isVersion = useRuntime(({ snapshot }) => snapshot?.shown.kind === 'version');
  const isReadOnly = useRuntime(isRuntimeReadOnly);
  const isRightToLeft = useRuntime(({ snapshot }) => isRightToLeftLocale(snapshot?.document.presentation.locale));
  const { mirror } = windowSession().runtime;
  // The mirror changes outside React, so the pane subscribes to it; when isLive turns true,
  // PlainNotes gives way to NotesEditor.
  const isLive = useSyncExternalStore(mirror.subscribe, () => mirror.isLive);
  const isWide = useSyncExternalStore(followWide, () => wide.matches);
  const [chosen, resize] = usePaneHeight('notes');
  const height = chosen ?? (isWide ? HEIGHT_IN_WIDE_WINDOWS : HEIGHT);
  const pane = useRef<HTMLElement>(null);
  // Made once and kept here rather than in NotesEditor. The key below remounts that component when
  // the slide, the read-only state or the direction changes, and the session has to carry the
  // author's editing across from the old editor to the new one.
  const [session] = useState(() => new NotesEditSession());
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // at each render.
  if (slideId === null || isVersion) return null;
  const { title, info, resizer } = text.notes;
  return (
    <section
      ref={pane}
      className="scene-notes"
      aria-label={title}
      data-info-title={title}
      data-info={info}
      style={{ height }}
    >
      <PaneDivider
        axis="y"
        toward={-1}
        size={height}
        minimum={LEAST_HEIGHT}
        room={() => (pane.current?.parentElement?.clientHeight ?? Infinity) - CANVAS_ROOM}
        label={resizer.label}
        info={resizer.info}
        infoKeys={text.infoView.rows.divider}
        onResize={resize}
      />
      <h2>{title}</h2>
      {isLive ? (
        <NotesEditor
          key={`${slideId} ${isReadOnly} ${isRightToLeft}`}
          slideId={slideId}
          isReadOnly={isReadOnly}
          isRightToLeft={isRightToLeft}
          session={session}
        />
      ) : (
        <PlainNotes />
      )}
    </section>
  );
}

/**
 * One shared query object, so that the value read during rendering and the change events come from
 * the same source.
 */
const wide = window.matchMedia('(width >= 1600px)');

/**
 * It stands outside the component to keep one identity; a function made during rendering would
 * have useSyncExternalStore subscribe anew each time.
 */
function followWide(listener: () => void): () => void {
  wide.addEventListener('change', listener);
  return () => wide.removeEventListener('change', listener);
}

/** Until the window has the words themselves. */
function PlainNotes() {
  const notes = useRuntime((state) => activeSlideOf(state)?.notes ?? '');
  return <div className="scene-notes-words author-words">{readableLines(notes)}</div>;
}

interface NotesEditorProps {
  readonly slideId: string;
  readonly isReadOnly: boolean;
  /** The language of the presentation is. */
  readonly isRightToLeft: boolean;
  /**
   * Belongs to NotesPane. The editor binds itself to it and unbinds again, but the session
   * outlives it.
   */
  readonly session: NotesEditSession;
}

function NotesEditor({ slideId, isReadOnly, isRightToLeft, session }: NotesEditorProps) {
  const words = useRef<HTMLDivElement>(null);
  const giveFocusBack = useLatest(useGiveFocusBack());
  // Builds the editor on the shared text of this slide, binds it to the session, and only then
  // lets focus, waiting words and search matches reach it. Each dependency that changes tears all
  // of it down and builds it again.
  useEffect(() => {
    const element = words.current!;
    const { runtime } = windowSession();
    const { mirror } = runtime;
    const shared = mirror.textFor({ slideId });
    if (!shared) return undefined; // the slide is just being deleted
    const pane = element.closest('.scene-notes')!;
    // When the whole window loses the focus, document.hasFocus() is false and the author doesn't
    // count as having left the notes.
    const hasLeft = (): boolean => document.hasFocus() && !pane.contains(document.activeElement);
    const editor = new SlideTextEditor({
      schema: 'rich-text',
      text: shared,
      objectId: 'notes',
      objectLabel: text.notes.title,
      placeholder: text.notes.info,
      isReadOnly,
      isRightToLeft,
      mirror,
      pause: typingPause(runtime),
      boundAt: { slideId },
      // The words are handed over before areWordsLost is asked, so that its answer can take them
      // into account. Without an active session there is nothing of the author's to hand over.
      onWordsGone: () => {
        if (session.active) loseWords({ slideId, markdown: editor.markdown() });
        if (areWordsLost()) session.movedOn(); // he doesn't mean the notes of the slide that is shown next
      },
      onSelectionChange: editorSessions.selectionChanged,
      onBlur: () => session.blurred(hasLeft),
      onEscape: () => {
        session.finish();
        giveFocusBack.current();
      },
      onUndoBoundary: session.boundary,
      onRefusal: (message) => showNotice(messageSentence(message, runtimeNow().snapshot)),
    });
    editor.mount(element);
    const { view } = editor.editor;
    view.dom.setAttribute(SESSION_HISTORY, '');
    session.bind({ slideId, editor, mirror });
    // Focus is what starts an edit. If the session declines to begin, the focus is given up again,
    // so that nobody types into an editor without an edit behind it.
    const begin = (): void => {
      if (!isReadOnly && !session.begin()) view.dom.blur();
    };
    view.dom.addEventListener('focus', begin);
    // Listens for presses as well as focus, since a press on something that can't take the focus
    // raises no focusin.
    const movedOn = ({ target }: Event): void => {
      if (target instanceof Node && !pane.contains(target)) session.movedOn();
    };
    document.addEventListener('focusin', movedOn);
    document.addEventListener('pointerdown', movedOn);
    // The request is cleared before it is met, so that it moves the keyboard only once.
    const isAwaited = editorUi().awaitedWords === 'notes';
    if (isAwaited) setEditorUi({ awaitedWords: null });
    // Undefined means there is nothing to go on with. An empty string still brings the focus to
    // the end, but inserts nothing.
    const typed = session.writesOn();
    if (typed !== undefined || isAwaited) editor.focus({ kind: 'end' });
    if (typed) editor.insertText(typed);
    const stopShowing = followNotesMatch(slideId, (match) => {
      if (!match) return editor.clearSearch();
      if (!match.keepsKeys) editor.focusSelection();
      editor.focus(match);
    });
    // Matches and listeners are cut off first, so that none of them reaches the session or the
    // editor while these are being taken apart.
    return () => {
      stopShowing();
      document.removeEventListener('focusin', movedOn);
      document.removeEventListener('pointerdown', movedOn);
      view.dom.removeEventListener('focus', begin);
      session.unbind();
      editor.destroy();
    };
  }, [slideId, isReadOnly, isRightToLeft, session, giveFocusBack]);
  const isAwaited = useEditorUi(({ awaitedWords }) => awaitedWords === 'notes');
  // For a request that comes while the editor already stands: the effect above doesn't depend on
  // awaitedWords and wouldn't run again.
  useLayoutEffect(() => {
    if (!isAwaited || !session.editor) return; // a new editor looks by itself
    setEditorUi({ awaitedWords: null });
    session.editor.focus({ kind: 'end' });
  }, [isAwaited, session]);

  return (
    <div
      className="scene-notes-words author-words"
      onMouseDown={(event) => {
        // Beside the words a press is meant for them as well.
        if (event.target !== event.currentTarget) return;
        // Without this the browser's own handling of the press could take the focus away from the
        // words again.
        event.preventDefault();
        session.editor?.focus({ kind: 'end' });
      }}
    >
      <div ref={words} />
    </div>
  );
}
