/** A dialog that asks for one name. It stays while the name can't be used, and tells why. */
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
import { runtimeNow } from '../../state/editor-page.ts';

export interface NameRequest {
  readonly title: string;
  readonly description: string;
  /** What the button says that takes the name. */
  readonly confirm: string;
  readonly initialName: string;
  readonly onConfirm: (name: string) => Promise<unknown>;
}

export interface NameDialogProps {
  /** Another one is another dialog. */
  readonly request: NameRequest | null;
  readonly onClose: () => void;
}

export function NameDialog({ request, onClose }: NameDialogProps) {
  return (
    <Dialog.Root open={request !== null} onOpenChange={(open) => !open && onClose()}>
      <Dialog.Portal>
        <Dialog.Backdrop className="dialog-backdrop" />
        <DialogPopup open={request !== null}>{request && <NameForm {...request} onClose={onClose} />}</DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

type NameFormProps = NameRequest & Pick<NameDialogProps, 'onClose'>;

function NameForm({ title, description, confirm, initialName, onConfirm, onClose }: NameFormProps) {
  const { name: label, cancel, confirm: confirming } = text.layoutName.dialog;
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const [typed, setTyped] = useState(initialName);
  const [failure, setFailure] = useState<string | null>(null);
  const [isBusy, setBusy] = useState(false);
  const name = oneLineName(typed);
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (name === '' || isBusy) return;
    setBusy(true);
    try {
      await onConfirm(name);
      onClose();
    } catch (error) {
      setFailure(failureSentence(error, runtimeNow().snapshot));
      setBusy(false);
    }
  };
  const tabIndex = fullKeyboardAccess ? 0 : -1;
  return (
    <form onSubmit={(event) => void submit(event)}>
      <Dialog.Title>{title}</Dialog.Title>
      <Dialog.Description className="dialog-description">{description}</Dialog.Description>
      <div className="dialog-body scene-inspector-stack">
        <label className="scene-property-row">
          <span>{label}</span>
          <TextField
            authored
            autoFocus
            value={typed}
            onFocus={(event) => event.currentTarget.select()}
            onChange={setTyped}
          />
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
        <button type="button" className="button" tabIndex={tabIndex} data-info={cancel.info} onClick={onClose}>
          {text.dialog.cancel}
        </button>
        <button
          type="submit"
          className="button primary"
          tabIndex={tabIndex}
          disabled={name === '' || isBusy}
          data-info-title={confirm}
          data-info={confirming.info}
        >
          {confirm}
        </button>
      </DialogActions>
    </form>
  );
}
