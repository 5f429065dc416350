/** Saves the presentation as a numbered version. Its author may give it a name. */
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import { useState } from 'react';
import { DialogForm } from '../../../kit/dialogs/dialog-form.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { saveVersion } from '../../commands/versions.ts';
import { shownFailure } from '../../state/shown-failure.ts';
import { useVersions, versionsStore } from '../../state/versions.ts';

/**
 * `saving` holds the number of the version to be saved, and null is what closes the dialog.
 */
const close = (): void => versionsStore.setState({ saving: null });

/**
 * The form exists only while there is a number. Each opening therefore mounts it anew with an
 * empty field, and a name typed before a cancel doesn't come back.
 */
export function SaveVersionDialog() {
  const number = useVersions((state) => state.saving);
  return (
    <ModalDialog open={number !== null} onClose={close}>
      {number !== null && <SaveVersionForm number={number} />}
    </ModalDialog>
  );
}

/**
 * What is typed stays as it is in the field; `oneLineName` is applied only on confirming. The
 * promise of `saveVersion` goes back to `DialogForm`, which also gets `shownFailure` to put an
 * error into words.
 */
function SaveVersionForm({ number }: { readonly number: number }) {
  const { title, name, cancel, confirm } = text.saveVersion;
  const [typed, setTyped] = useState('');
  return (
    <DialogForm
      title={title(number)}
      confirm={confirm}
      cancelInfo={cancel.info}
      failureWords={shownFailure}
      onConfirm={() => saveVersion(oneLineName(typed))}
      onClose={close}
    >
      <div className="dialog-body scene-inspector-stack">
        <label className="scene-property-row" data-info-title={name.label} data-info={name.info}>
          <span>{name.label}</span>
          <TextField authored autoFocus value={typed} onChange={setTyped} />
        </label>
      </div>
    </DialogForm>
  );
}
