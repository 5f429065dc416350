/** A dialog that asks for one name. */
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import { useState } from 'react';
import { DialogForm } from '../../../kit/dialogs/dialog-form.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { shownFailure } from '../../state/shown-failure.ts';

/**
 * Besides the words, a request brings what is to be done with the name, so one dialog serves
 * different kinds of names.
 */
export interface NameRequest {
  readonly title: string;
  readonly description: string;
  /** What the button says that takes the name. */
  readonly confirm: string;
  readonly initialName: string;
  /**
   * Gets the name as `oneLineName` returns it, not as it was typed. `DialogForm` receives the
   * promise, and a failure is put into words by `shownFailure`.
   */
  readonly onConfirm: (name: string) => Promise<unknown>;
}

export interface NameDialogProps {
  /** Another one is another dialog. */
  readonly request: NameRequest | null;
  readonly onClose: () => void;
}

/**
 * The request is also the open state: null closes the dialog and unmounts the form along with what
 * was typed.
 */
export function NameDialog({ request, onClose }: NameDialogProps) {
  return (
    <ModalDialog open={request !== null} onClose={onClose}>
      {request && <NameForm {...request} onClose={onClose} />}
    </ModalDialog>
  );
}

type NameFormProps = NameRequest & Pick<NameDialogProps, 'onClose'>;

/**
 * `title`, `description` and `onClose` pass through to `DialogForm` in `dialog`.
 */
function NameForm({ confirm, initialName, onConfirm, ...dialog }: NameFormProps) {
  const { name: label, cancel, confirm: confirming } = text.layoutName.dialog;
  // `initialName` is read only on mounting; afterwards the field is the user's.
  const [typed, setTyped] = useState(initialName);
  // The field keeps the raw text, while the check and the confirmation use this form of it. If
  // nothing is left, the form is incomplete.
  const name = oneLineName(typed);
  return (
    <DialogForm
      {...dialog}
      confirm={{ label: confirm, info: confirming.info }}
      cancelInfo={cancel.info}
      incomplete={name === ''}
      failureWords={shownFailure}
      onConfirm={() => onConfirm(name)}
    >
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
    </DialogForm>
  );
}
