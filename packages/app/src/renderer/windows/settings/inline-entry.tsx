/** A text that is entered in place of a row: a key, or an address. It stays while it can't be saved, and says why. */
import { text } from '@velmora/core/interface/text/current-text';
import { type FormEvent, type KeyboardEvent, useState } from 'react';
import { TextField } from '../../kit/fields/text-field.tsx';
import { takeKey } from '../../kit/focus/taken-keys.ts';
import { SettingsError } from './setting-row.tsx';

interface Help {
  readonly title: string;
  readonly info: string;
}

export interface InlineEntryProps {
  readonly label: string;
  readonly field: Help & { readonly label: string; readonly placeholder?: string };
  readonly save: Help;
  readonly cancel: Help;
  /** Nobody can read it over the author's shoulder. */
  readonly secret?: boolean;
  /**
   * The text to start from. It is taken on the first render only, so a later change from outside
   * doesn't overwrite what the author is typing.
   */
  readonly value?: string;
  /**
   * Without it, an empty text can be submitted neither by the button nor by Enter.
   */
  readonly canBeEmpty?: boolean;
  /** Answers why it couldn't be saved, or `null`. */
  readonly onSave: (entered: string) => Promise<string | null>;
  /**
   * Called after a successful save as well as on cancel and Escape; the owner isn't told which it
   * was.
   */
  readonly onClose: () => void;
}

export function InlineEntry(props: InlineEntryProps) {
  const { label, field, save, cancel, secret = false, value = '', canBeEmpty = false, onSave, onClose } = props;
  const [typed, setTyped] = useState(value);
  const [isBusy, setBusy] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);
  // This is what gets checked and saved, while the field keeps what was typed: ' good ' is saved
  // as 'good', and spaces alone count as empty.
  const entered = typed.trim();

  const submit = async (event: FormEvent) => {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // The same condition as on the button, so that a submit that doesn't come from it can't start
    // a second save either.
    if (isBusy || (entered === '' && !canBeEmpty)) return;
    setBusy(true);
    // `onSave` has to answer a failure as text. If it rejected, the lines below wouldn't run and
    // the form would stay busy.
    const refusal = await onSave(entered);
    // Closes while still busy, so nothing can be submitted again before the form is gone.
    if (refusal === null) return onClose();
    setBusy(false);
    setFailure(refusal);
  };
  const leave = (event: KeyboardEvent) => {
    // While an input method is composing, Escape belongs to it and must not close the entry.
    if (event.key !== 'Escape' || event.nativeEvent.isComposing) return;
    takeKey(event);
    onClose();
  };
  return (
    <form className="settings-entry" onSubmit={(event) => void submit(event)} onKeyDown={leave}>
      <span>{label}</span>
      <TextField
        autoFocus
        type={secret ? 'password' : 'text'}
        autoComplete="off"
        spellCheck={false}
        aria-label={field.label}
        placeholder={field.placeholder}
        invalid={failure !== null}
        value={typed}
        data-info-title={field.title}
        data-info={field.info}
        onChange={(next) => {
          setTyped(next);
          // A refusal was about the former text, so the first change takes away both the message
          // and the invalid mark.
          setFailure(null);
        }}
      />
      <div className="settings-entry-actions">
        <button
          type="button"
          className="button"
          data-info-title={cancel.title}
          data-info={cancel.info}
          onClick={onClose}
        >
          {text.dialog.cancel}
        </button>
        <button
          type="submit"
          className="button is-default"
          disabled={isBusy || (entered === '' && !canBeEmpty)}
          data-info-title={save.title}
          data-info={save.info}
        >
          {text.settings.credential.save.label}
        </button>
      </div>
      {failure !== null && <SettingsError message={failure} />}
    </form>
  );
}
