/** Stands over the window while a show is prepared that takes long, and tells why one can't start. */
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import type { KeyboardEvent } from 'react';
import { useStore } from 'zustand';
import type { RenderingProgress } from '../../../../shared/contracts/presenting.ts';
import { Refusal } from '../../../kit/controls/refusal.tsx';
import { DialogActions } from '../../../kit/dialogs/dialog-actions.tsx';
import { DialogPopup } from '../../../kit/dialogs/dialog-popup.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { keepKeyboardOffAnswers } from '../../../kit/focus/initial-focus.ts';
import { cancelShowStart } from '../../commands/present.ts';
import { showStart } from '../../state/show-start.ts';

/**
 * Joins the dialog to the store of the running start. It holds no state of its own: the dialog
 * goes away when `preparation` becomes null.
 */
export function ShowPreparation() {
  const progress = useStore(showStart, (start) => start.preparation);
  return <ShowPreparationDialog progress={progress} onCancel={cancelShowStart} />;
}

export interface ShowPreparationDialogProps {
  /** Null: nothing is being prepared. */
  readonly progress: RenderingProgress | null;
  /** Of a transition or a step, not of a whole show. */
  readonly preview?: boolean;
  /**
   * Called for a cancel while the work runs, and also when a failure is acknowledged, as both
   * leave through the same button.
   */
  readonly onCancel: () => void;
}

/**
 * Shows one of two faces: a progress bar with a cancel button, or a failure with an OK button.
 * Which one depends on whether `progress` carries `done` or `failed`. The bar gets `done / total`,
 * so 3 of 12 gives 0.25; a total of 0 gives 0, because 0 / 0 would be NaN.
 */
function ShowPreparationDialog({ progress, preview = false, onCancel }: ShowPreparationDialogProps) {
  const isOpen = progress !== null;
  const { fullKeyboardAccess } = useFullKeyboardAccess(isOpen);
  // The preview's words come last in the spread and so replace those of the same key; what the
  // preview doesn't name keeps the general wording.
  const words = preview ? { ...text.showRendering, ...text.showRendering.preview } : text.showRendering;
  const failure = progress && 'failed' in progress ? progress.failed : undefined;
  // Enter acknowledges a failure wherever the focus is in the popup. It is caught in the capture
  // phase and stopped there, so a focused button doesn't answer the same key press with a second
  // `onCancel`. While the work still runs, Enter passes through untouched.
  const closeOnEnter = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' || failure === undefined) return;
    event.preventDefault();
    event.stopPropagation();
    onCancel();
  };
  // `open` is controlled: closing only reports through `onCancel`, and the dialog stays until the
  // owner sets `progress` to null. A press beside it is ignored, so nobody cancels by accident.
  return (
    <Dialog.Root open={isOpen} disablePointerDismissal onOpenChange={(open) => !open && onCancel()}>
      <Dialog.Portal>
        <Dialog.Backdrop className="dialog-backdrop" />
        <DialogPopup open={isOpen} className="flat-dialog show-rendering-dialog" onKeyDownCapture={closeOnEnter}>
          <Dialog.Title>{failure === undefined ? words.title : words.failed}</Dialog.Title>
          {progress && 'done' in progress && (
            <progress
              ref={keepKeyboardOffAnswers}
              className="scene-progress show-rendering-progress"
              aria-label={words.progress}
              max={1}
              value={progress.total === 0 ? 0 : progress.done / progress.total}
            />
          )}
          {failure !== undefined && <Refusal message={failure} />}
          <DialogActions>
            <Dialog.Close
              className={failure === undefined ? 'button' : 'button primary'}
              tabIndex={fullKeyboardAccess ? 0 : -1}
              data-info-title={failure === undefined ? text.dialog.cancel : text.appWindow.ok}
              data-info={words.cancel.info}
            >
              {failure === undefined ? text.dialog.cancel : text.appWindow.ok}
            </Dialog.Close>
          </DialogActions>
        </DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
