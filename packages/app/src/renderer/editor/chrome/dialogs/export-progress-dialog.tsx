/** Stands over the window from the choice of a place until the export has ended, also while it is being stopped. */
import './dialogs.css';
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { useStore } from 'zustand';
import { DialogPopup } from '../../../kit/dialogs/dialog-popup.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { cancelExport } from '../../commands/exports.ts';
import { exportTask } from '../../state/export-task.ts';
import { ExportProgressBody } from './export-progress-body.tsx';

/**
 * Follows the task in the exportTask store and shows its progress in a dialog. Closing is only a
 * wish here: it calls cancelExport, and the dialog stays until the store no longer holds a placed
 * task. A second wish is ignored while the task is being canceled, and a press outside does
 * nothing.
 */
export function ExportProgressDialog() {
  const task = useStore(exportTask, (state) => state.task);
  // Without a task this is undefined === true, so the dialog is closed. Progress may still be
  // missing once it opens; the fraction is then null.
  const isOpen = task?.placed === true;
  const { fullKeyboardAccess } = useFullKeyboardAccess(isOpen);
  const progress = task?.progress;
  return (
    <Dialog.Root
      open={isOpen}
      disablePointerDismissal
      onOpenChange={(open) => !open && !task?.canceling && cancelExport()}
    >
      <Dialog.Portal>
        <Dialog.Backdrop className="dialog-backdrop" />
        <DialogPopup open={isOpen} className="flat-dialog export-progress-dialog">
          {task && (
            <ExportProgressBody
              title={task.message}
              fraction={progress ? progress.done / progress.total : null}
              label={text.output.progress}
              cancelInfo={text.output.cancelInfo}
              canceling={task.canceling}
              fullKeyboardAccess={fullKeyboardAccess}
            />
          )}
        </DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
