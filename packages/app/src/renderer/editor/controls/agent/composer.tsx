/** Where a request to the agent is written: in its pane, and beside the selection. */
import './composer.css';
import { text } from '@velmora/core/interface/text/current-text';
import { ArrowUp, ImagePlus, Square, X } from 'lucide';
import { type ClipboardEvent, type DragEvent, type KeyboardEvent, type Ref, useEffect, useRef } from 'react';
import { Icon } from '../../../kit/controls/icon.tsx';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { choosePictures, sendRequest, stopTurn } from '../../commands/agent.ts';
import { attachPictures, removePicture } from '../../commands/agent-pictures.ts';
import { type AgentSubject, SUBJECT_CHIPS, type SubjectChip } from '../../plans/agent-subject.ts';
import {
  agentNow,
  changeComposer,
  type ComposerPlace,
  removedChips,
  subjectKey,
  useAgent,
} from '../../state/agent-chat.ts';
import { editorBridge, useRuntime } from '../../state/editor-page.ts';
import { AgentChip } from './chip.tsx';

export interface AgentComposerProps {
  readonly place: ComposerPlace;
  readonly subject: AgentSubject;
  /**
   * Runs on Escape pressed in the field, except while an input method is composing. The key is
   * then taken, so nothing further is done with it here.
   */
  readonly onEscape: () => void;
  /**
   * Receives the textarea itself; the ref that `useComposerFocus` returns fits here.
   */
  readonly field?: Ref<HTMLTextAreaElement>;
}

/**
 * Draft, pictures and removed chips are read from the store under `place`, so the pane and the
 * canvas each keep their own. The model, the notice and the running turn belong to the chat and
 * are the same for both.
 */
export function AgentComposer({ place, subject, onEscape, field }: AgentComposerProps) {
  const draft = useAgent(({ composers }) => composers[place].draft);
  const model = useAgent(({ chat }) => chat?.model ?? null);
  // The loose comparison also covers a chat that isn't there yet: `undefined` counts as no notice.
  const hasNotice = useAgent(({ chat }) => chat?.notice != null);
  const isRunning = useAgent(({ chat }) => chat?.running === true);
  const isSending = useAgent(({ sending }) => sending);
  const hasTurns = useAgent(({ chat }) => (chat?.turns.length ?? 0) > 0);
  const isReadOnly = useRuntime(isRuntimeReadOnly);
  const { view, canvas, busy } = text.agent;
  const inPane = place === 'pane';
  // The attach button and sending heed both conditions, but the textarea is disabled just for
  // read-only. Words can thus still be written while a notice stands.
  const isDisabled = hasNotice || isReadOnly;
  // A draft of spaces counts as empty, and pictures without words are not enough to send.
  const maySend = draft.trim() !== '' && !isDisabled && !isRunning && !isSending;

  // Enter reaches this without passing the button and its `disabled`, so the condition is checked
  // here again.
  const send = () => void (maySend && sendRequest(place, subject));
  const press = (event: KeyboardEvent) => {
    // While an input method is composing, Enter confirms the characters and Escape drops them.
    // Neither may send the request or leave the field.
    if (event.nativeEvent.isComposing) return;
    // Shift+Enter and Alt+Enter fall through to the bare return and stay with the browser, so
    // Shift+Enter makes a new line. Enter is taken even when `maySend` is false; it then does
    // nothing.
    if (event.key === 'Enter' && !event.shiftKey && !event.altKey) send();
    else if (event.key === 'Escape') onEscape();
    else return;
    takeKey(event);
    // Without this, Enter would also put a line break into the draft.
    event.preventDefault();
  };
  // Serves both paste and drop. With no files in the event it returns before anything is
  // prevented, so pasted text goes into the textarea as usual.
  const attach = (event: ClipboardEvent | DragEvent, files: FileList) => {
    if (files.length === 0) return;
    event.preventDefault();
    // Keeps handlers further out from taking the same files a second time.
    event.stopPropagation();
    // The list is copied into an array while the event is still being handled, since the browser
    // doesn't keep the event's data available afterwards.
    void attachPictures(place, [...files]);
  };
  // Both sets of words have a label, an info and key rows, so the textarea needs no further
  // distinction for these.
  const words = inPane ? view.input : canvas;
  return (
    <div
      className="agent-composer"
      onPaste={(event) => attach(event, event.clipboardData.files)}
      onDragOver={takeFiles}
      onDrop={(event) => attach(event, event.dataTransfer.files)}
    >
      <SubjectChips place={place} subject={subject} />
      <AttachedPictures place={place} />
      <textarea
        ref={field}
        className="agent-composer-words author-words"
        rows={1}
        value={draft}
        disabled={isReadOnly}
        placeholder={inPane ? (hasTurns ? view.followUp : view.placeholder) : canvas.placeholder}
        aria-label={words.label}
        // While nothing is written here, Undo is for the presentation.
        data-leaves-history={draft === '' ? '' : undefined}
        data-info-title={words.label}
        data-info={words.info}
        data-info-keys={encodeInfoRows(words.rows)}
        onChange={({ currentTarget }) => changeComposer(place, { draft: currentTarget.value })}
        onKeyDown={press}
      />
      <footer>
        <IconButton
          icon={ImagePlus}
          label={view.attach.label}
          info={view.attach.info}
          disabled={isDisabled}
          onClick={() => void choosePictures(place)}
        />
        {inPane && model ? (
          <button
            type="button"
            className="scene-tool agent-model"
            data-info-title={view.model.label}
            data-info={view.model.info}
            onClick={() => void editorBridge().openSettings('ai')}
          >
            {model.label}
          </button>
        ) : (
          <span className="agent-model" />
        )}
        {isRunning && inPane ? (
          <IconButton
            className="agent-stop"
            icon={Square}
            label={view.stop.label}
            info={view.stop.info}
            onClick={() => void stopTurn()}
          />
        ) : (
          <IconButton
            className="agent-send"
            icon={ArrowUp}
            label={view.send.label}
            info={inPane ? view.send.info : canvas.sendInfo}
            disabled={!maySend}
            data-info-reason={isSending ? canvas.sendingReason : isRunning ? busy : undefined}
            onClick={send}
          />
        )}
      </footer>
    </div>
  );
}

/** Files that are dragged there can be dropped. */
export function takeFiles(event: DragEvent): void {
  // During a drag the browser tells the kinds of data but not the files themselves, so the kind is
  // all that can be asked. Dragged text is left to the textarea.
  if (!event.dataTransfer.types.includes('Files')) return;
  // An element counts as a drop target when its dragover is prevented; otherwise `onDrop` would
  // not be called for the files.
  event.preventDefault();
  event.dataTransfer.dropEffect = 'copy';
}

function SubjectChips({ place, subject }: Pick<AgentComposerProps, 'place' | 'subject'>) {
  const removed = useAgent(({ composers }) => removedChips(composers[place], subject));
  const { chips: infos } = text.agent.view;
  const { labels } = subject;
  // Taking away the slide chip hides the others too. With `selection` removed the slide chip
  // stays; with `slide` removed nothing is left and the row disappears. A null label means that
  // the subject has no such part.
  const isLeft = (chip: SubjectChip) => labels[chip] !== null && !removed.has(chip) && !removed.has('slide');
  const shown = SUBJECT_CHIPS.filter(isLeft);
  if (shown.length === 0) return null;
  const remove = (chip: SubjectChip) => {
    // Read from the store at the click, not from the last render, so two chips removed in quick
    // succession both count.
    const chips = removedChips(agentNow().composers[place], subject);
    // The set is a new one, which leaves the earlier state untouched. It is stored with the key of
    // the subject it was made for, so a removal can be told apart from one for another subject.
    changeComposer(place, { removed: { of: subjectKey(subject), chips: new Set([...chips, chip]) } });
  };
  return (
    <div className="agent-chips">
      {shown.map((chip) => (
        <AgentChip
          key={chip}
          label={labels[chip]!}
          authored={chip === 'selection' && labels.selectionNamed}
          info={infos[chip]}
          onRemove={() => remove(chip)}
        />
      ))}
    </div>
  );
}

function AttachedPictures({ place }: Pick<AgentComposerProps, 'place'>) {
  const pictures = useAgent(({ composers }) => composers[place].pictures);
  const { view } = text.agent;
  // Without pictures there is no empty row in the layout.
  if (pictures.length === 0) return null;
  return (
    <div className="agent-pictures">
      {pictures.map((picture) => (
        <span key={picture.url} className="agent-picture" data-info-title={picture.name} data-info={view.pictureInfo}>
          <img src={picture.url} alt={picture.name} />
          <button
            type="button"
            className="agent-chip-remove"
            aria-label={view.removePicture(picture.name)}
            onClick={() => removePicture(place, picture)}
          >
            <Icon of={X} />
          </button>
        </span>
      ))}
    </div>
  );
}

/** The field takes the keyboard with each request. Before the first one, 0, nobody has asked for it. */
export function useComposerFocus(request: number) {
  const field = useRef<HTMLTextAreaElement>(null);
  // The effect runs when the number changes, so each request needs a new one: going from 1 to 2
  // focuses again, a second 2 does not. A field that first appears with a number above 0 is
  // focused at once.
  useEffect(() => {
    if (request > 0) field.current?.focus();
  }, [request]);
  return field;
}
