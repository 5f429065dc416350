/** What a dialog shows while slides are exported: how far it is, and the way to stop. */
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { DialogActions } from '../../../kit/dialogs/dialog-actions.tsx';
import { keepKeyboardOffAnswers } from '../../../kit/focus/initial-focus.ts';

/**
 * Draws the title, progress bar and cancel button of a running export from its props alone and
 * keeps no state. Its Dialog parts need a surrounding Dialog.Root: the cancel button is a
 * Dialog.Close, so a press reaches the owner as that root's wish to close. While canceling is set,
 * the title changes, the button is disabled and the bar no longer shows an amount.
 */
export interface ExportProgressBodyProps {
  readonly title: string;
  readonly description?: string;
  /** From 0 to 1, or null while nobody can tell. */
  readonly fraction: number | null;
  /** Names the progress bar. */
  readonly label: string;
  readonly cancelInfo: string;
  readonly canceling: boolean;
  readonly fullKeyboardAccess: boolean;
}

export function ExportProgressBody(props: ExportProgressBodyProps) {
  const { title, description, fraction, label, cancelInfo, canceling, fullKeyboardAccess } = props;
  // Compared with null because 0 is a known amount. When unknown, value is left off entirely,
  // which makes the progress element indeterminate.
  const isKnown = fraction !== null && !canceling;
  return (
    <>
      <Dialog.Title>{canceling ? text.movieExport.canceling : title}</Dialog.Title>
      {description !== undefined && (
        <Dialog.Description className="dialog-description">{description}</Dialog.Description>
      )}
      <progress
        ref={keepKeyboardOffAnswers}
        className="scene-progress"
        aria-label={label}
        max={1}
        {...(isKnown && { value: fraction })}
      />
      <DialogActions>
        <Dialog.Close
          className="button"
          disabled={canceling}
          tabIndex={fullKeyboardAccess ? 0 : -1}
          data-info-title={text.dialog.cancel}
          data-info={cancelInfo}
          data-info-reason={canceling ? text.movieExport.cancelingReason : undefined}
        >
          {text.dialog.cancel}
        </Dialog.Close>
      </DialogActions>
    </>
  );
}
