/** Saves the presentation as a numbered version. Its author may give it a name. */
import { Dialog } from '@base-ui/react/dialog';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import { type FormEvent, useState } from 'react';
import { MessageText } from '../../../kit/controls/message-text.tsx';
import { DialogActions } from '../../../kit/dialogs/dialog-actions.tsx';
import { DialogPopup } from '../../../kit/dialogs/dialog-popup.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { failureSentence } from '../../../session/failure-sentences.ts';
import { saveVersion } from '../../commands/versions.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { useVersions, versionsStore } from '../../state/versions.ts';

const close = (): void => versionsStore.setState({ saving: null });

export function SaveVersionDialog() {
  const number = useVersions((state) => state.saving);
  return (
    <Dialog.Root open={number !== null} onOpenChange={(open) => !open && close()}>
      <Dialog.Portal>
        <Dialog.Backdrop className="dialog-backdrop" />
        <DialogPopup open={number !== null}>{number !== null && <SaveVersionForm number={number} />}</DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

function SaveVersionForm({ number }: { readonly number: number }) {
  const { title, name, cancel, confirm } = text.saveVersion;
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const [typed, setTyped] = useState('');
  const [failure, setFailure] = useState<string | null>(null);
  const [isBusy, setBusy] = useState(false);
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (isBusy) return;
    setBusy(true);
    try {
      await saveVersion(oneLineName(typed));
      close();
    } catch (error) {
      setFailure(failureSentence(error, runtimeNow().snapshot));
      setBusy(false);
    }
  };
  const tabIndex = fullKeyboardAccess ? 0 : -1;
  return (
    <form onSubmit={(event) => void submit(event)}>
      <Dialog.Title>{title(number)}</Dialog.Title>
      <div className="dialog-body scene-inspector-stack">
        <label className="scene-property-row" data-info-title={name.label} data-info={name.info}>
          <span>{name.label}</span>
          <TextField authored autoFocus value={typed} onChange={setTyped} />
        </label>
      </div>
      <DialogActions
        status={
          failure !== null && (
            <p className="dialog-error quotes-author-words" role="alert">
              <MessageText message={failure} />
            </p>
          )
        }
      >
        <button type="button" className="button" tabIndex={tabIndex} data-info={cancel.info} onClick={close}>
          {text.dialog.cancel}
        </button>
        <button
          type="submit"
          className="button primary"
          tabIndex={tabIndex}
          disabled={isBusy}
          data-info-title={confirm.label}
          data-info={confirm.info}
        >
          {confirm.label}
        </button>
      </DialogActions>
    </form>
  );
}
