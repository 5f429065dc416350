/** Shows the slide whose number is typed. Skipped slides count, as they do in every list. */
import { text } from '@velmora/core/interface/text/current-text';
import { useState } from 'react';
import { DialogForm } from '../../../kit/dialogs/dialog-form.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { goToSlideNumber } from '../../commands/slides.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';

/**
 * Asks for a slide number and passes it to goToSlideNumber. The choosingSlide flag in the editor's
 * UI store opens the dialog, and this function, shared by the modal and its form, clears it. The
 * number typed lives only in the form.
 */
const close = (): void => setEditorUi({ choosingSlide: false });

export function GoToSlideDialog() {
  const isOpen = useEditorUi((ui) => ui.choosingSlide);
  return (
    <ModalDialog open={isOpen} onClose={close}>
      <SlideNumberForm />
    </ModalDialog>
  );
}

function SlideNumberForm() {
  const { title, number, of, cancel, go } = text.goToSlide;
  // Without a snapshot the count is 0, so no number can be confirmed.
  const count = useRuntime((state) => state.snapshot?.document.presentation.slides.length ?? 0);
  const [typed, setTyped] = useState('');
  // The field keeps digits only, so this is a whole number. An empty field gives 0 and leaves the
  // form incomplete; with 12 slides, 13 does too, while 007 means slide 7.
  const wanted = Number(typed);
  return (
    <DialogForm
      title={title}
      confirm={go}
      cancelInfo={cancel.info}
      incomplete={wanted < 1 || wanted > count}
      onConfirm={() => void goToSlideNumber(wanted)}
      onClose={close}
    >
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
    </DialogForm>
  );
}
