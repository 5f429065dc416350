/** Shows the slide whose number is typed. Skipped slides count, as they do in every list. */
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { type FormEvent, useState } from 'react';
import { DialogActions } from '../../../kit/dialogs/dialog-actions.tsx';
import { DialogPopup } from '../../../kit/dialogs/dialog-popup.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { goToSlideNumber } from '../../commands/slides.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';

const close = (): void => setEditorUi({ choosingSlide: false });

export function GoToSlideDialog() {
  const isOpen = useEditorUi((ui) => ui.choosingSlide);
  return (
    <Dialog.Root open={isOpen} onOpenChange={(open) => !open && close()}>
      <Dialog.Portal>
        <Dialog.Backdrop className="dialog-backdrop" />
        <DialogPopup open={isOpen}>{isOpen && <SlideNumberForm />}</DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

function SlideNumberForm() {
  const { title, number, of, cancel, go } = text.goToSlide;
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const count = useRuntime((state) => state.snapshot?.document.presentation.slides.length ?? 0);
  const [typed, setTyped] = useState('');
  const wanted = Number(typed);
  const isThere = wanted >= 1 && wanted <= count;
  const submit = (event: FormEvent): void => {
    event.preventDefault();
    if (!isThere) return;
    close();
    void goToSlideNumber(wanted);
  };
  const tabIndex = fullKeyboardAccess ? 0 : -1;
  return (
    <form onSubmit={submit}>
      <Dialog.Title>{title}</Dialog.Title>
      <div className="dialog-body go-to-slide-number">
        <TextField
          autoFocus
          inputMode="numeric"
          aria-label={number.label}
          data-info-title={number.label}
          data-info={number.info}
          value={typed}
          onChange={(next) => setTyped(next.replace(/\D/g, ''))}
        />
        <span>{of(count)}</span>
      </div>
      <DialogActions>
        <button type="button" className="button" tabIndex={tabIndex} data-info={cancel.info} onClick={close}>
          {text.dialog.cancel}
        </button>
        <button
          type="submit"
          className="button primary"
          tabIndex={tabIndex}
          disabled={!isThere}
          data-info-title={go.label}
          data-info={go.info}
        >
          {go.label}
        </button>
      </DialogActions>
    </form>
  );
}
