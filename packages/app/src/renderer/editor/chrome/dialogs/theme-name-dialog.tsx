/** Asks what a theme is to be called: a new one, or one that the presentation has. */
import { Dialog } from '@base-ui/react/dialog';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import { type FormEvent, useState } from 'react';
import { useStore } from 'zustand';
import { MessageText } from '../../../kit/controls/message-text.tsx';
import { DialogActions } from '../../../kit/dialogs/dialog-actions.tsx';
import { DialogPopup } from '../../../kit/dialogs/dialog-popup.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { failureSentence } from '../../../session/failure-sentences.ts';
import { runThemeOperation } from '../../commands/themes.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { themeDialogs, type ThemeNaming } from '../../state/theme-dialogs.ts';

export function ThemeNameDialog() {
  const naming = useStore(themeDialogs, (state) => state.naming);
  const close = () => themeDialogs.setState({ naming: null });
  return (
    <Dialog.Root open={naming !== null} onOpenChange={(open) => !open && close()}>
      <Dialog.Portal>
        <Dialog.Backdrop className="dialog-backdrop" />
        <DialogPopup open={naming !== null}>{naming && <NameForm naming={naming} onClose={close} />}</DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

interface NameFormProps {
  readonly naming: ThemeNaming;
  readonly onClose: () => void;
}

function NameForm({ naming, onClose }: NameFormProps) {
  const isNew = naming.kind === 'new';
  const { newTheme, renameTheme } = text.theme.workspace;
  const { title, description, confirm } = isNew ? newTheme : renameTheme;
  const { name: label, cancel, confirm: confirming } = text.layoutName.dialog;
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const [typed, setTyped] = useState(isNew ? newTheme.name : naming.name);
  const [failure, setFailure] = useState<string | null>(null);
  const [isBusy, setBusy] = useState(false);
  const name = oneLineName(typed);
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (name === '' || isBusy) return;
    setBusy(true);
    try {
      await runThemeOperation(
        isNew ? { operation: 'create', name } : { operation: 'rename', themeKey: naming.themeKey, name },
      );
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
