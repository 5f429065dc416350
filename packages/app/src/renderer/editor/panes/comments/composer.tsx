/** Where a comment is typed: a new one, an answer, or the other words of one that stands there. */
import { text } from '@velmora/core/interface/text/current-text';
import { type KeyboardEvent, useEffect, useRef } from 'react';
import { TextArea } from '../../../kit/fields/text-area.tsx';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { giveKeysToWork } from '../../commands/command-panels.ts';
import { closeThread, discardDraft, sendDraft, typeDraft } from '../../commands/comments.ts';
import { draftOf, useComments } from '../../state/comments.ts';

/**
 * A save can concern a thread's first comment or one of its answers, so isReply is needed beside
 * action. It chooses the placeholder and the label of the field, while action chooses the words of
 * the button and whether the field takes the keyboard.
 */
export interface ComposerProps {
  readonly action: 'post' | 'reply' | 'save';
  readonly isReply: boolean;
  /** Why nothing can be sent. What is typed can still be copied. */
  readonly unavailable?: string | null;
}

const LONGEST = 10_000;

export function Composer({ action, isReply, unavailable = null }: ComposerProps) {
  const draft = useComments(draftOf);
  const busy = useComments((state) => state.busy);
  const knowsAuthor = useComments((state) => state.identity !== null);
  const field = useRef<HTMLTextAreaElement>(null);
  // The field for an answer leaves the keyboard where it is when it appears; those for posting and
  // saving take it. Escape reads the same flag to tell what leaving an empty field means.
  const takesKeys = action !== 'reply';
  useEffect(() => {
    const { current } = field;
    if (!takesKeys || !current) return;
    current.focus();
    // Equal start and end set a caret without a selection, behind the words that already stand
    // there, so typing continues a draft and doesn't overwrite it.
    current.setSelectionRange(current.value.length, current.value.length);
  }, [takesKeys]);

  // Spaces and line breaks alone count as nothing: they keep the button disabled and let Escape
  // treat the field as empty.
  const isBlank = draft.trim() === '';
  const words = text.comments.composer;
  const placeholder = words.placeholder(isReply);
  const { author, reply, editComment, editReply } = text.comments;
  const changed = isReply ? editReply : editComment;
  // With the keyboard on the canvas again, undo takes back what was posted.
  const send = async () => {
    // The keyboard leaves the field only when sendDraft reports success. Otherwise the author
    // stays where the words can be sent again.
    if (await sendDraft()) giveKeysToWork();
  };
  const cancel = () => {
    discardDraft();
    giveKeysToWork();
  };
  const press = (event: KeyboardEvent) => {
    // Enter and Escape belong to the input method while it composes a character. Leaving before
    // takeKey lets them reach it untouched.
    if (event.nativeEvent.isComposing) return;
    // Shift+Enter and Alt+Enter fail this test and return in the next branch, so the browser still
    // breaks the line.
    if (event.key === 'Enter' && !event.shiftKey && !event.altKey) void send();
    else if (event.key !== 'Escape') return;
    else if (isBlank && takesKeys) cancel();
    else {
      // An empty answer closes its thread. With words in the field, Escape only gives the keyboard
      // back: neither the draft nor the thread is touched here.
      if (isBlank) closeThread();
      giveKeysToWork();
    }
    // Only a handled Enter or Escape gets this far. Without preventDefault, the Enter that sends
    // would also add a line break.
    takeKey(event);
    event.preventDefault();
  };
  return (
    <div className={`scene-comment-composer${isBlank && !takesKeys ? ' is-blank' : ''}`}>
      {unavailable !== null && (
        <p className="scene-comment-unavailable" role="status">
          {unavailable}
        </p>
      )}
      {(unavailable === null || !isBlank) && (
        <TextArea
          ref={field}
          className="author-words"
          value={draft}
          maxLength={LONGEST}
          readOnly={unavailable !== null}
          placeholder={placeholder}
          aria-label={action === 'save' ? changed : placeholder}
          data-info-title={action === 'save' ? changed : isReply ? reply : author}
          data-info={words.info}
          data-info-keys={encodeInfoRows(words.rows)}
          onChange={typeDraft}
          onKeyDown={press}
        />
      )}
      {(unavailable === null || !isBlank) && (
        <div className="scene-comment-actions">
          <button
            type="button"
            className="button"
            data-info-title={text.dialog.cancel}
            data-info={words.cancelInfo}
            onClick={cancel}
          >
            {text.dialog.cancel}
          </button>
          <button
            type="button"
            className="button primary"
            disabled={isBlank || busy || !knowsAuthor || unavailable !== null}
            data-info-title={words.action(action)}
            data-info={words.actionInfo(action)}
            onClick={() => void send()}
          >
            {words.action(action)}
          </button>
        </div>
      )}
    </div>
  );
}
