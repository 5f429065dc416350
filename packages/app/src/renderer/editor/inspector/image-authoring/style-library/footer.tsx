/** The foot of the style library: what is being done, a new style, and the answers. */
import { text } from '@velmora/core/interface/text/current-text';
import { Spinner } from '../../../../kit/controls/spinner.tsx';
import { DialogActions, DialogError } from '../../../../kit/dialogs/dialog-actions.tsx';

/**
 * The footer keeps no state of its own. The dialog derives these values from its selection and its
 * running work, and each press goes back through one of the three callbacks.
 */
export interface StyleLibraryFooterProps {
  /** What is being done; nothing can be pressed meanwhile. */
  readonly busy: string | null;
  /**
   * Shown only while `busy` is null, since the progress line takes the same place. Null when there
   * is nothing to report.
   */
  readonly error: string | null;
  readonly originalSelected: boolean;
  /** The original is selected, and the picture is it already. */
  readonly isOriginal: boolean;
  /**
   * Opens the editor for a blank style; nothing is added to the library by the press itself.
   */
  readonly onCreate: () => void;
  /**
   * Applies whatever is selected, the original included, so one button serves both choosing and
   * restoring.
   */
  readonly onChoose: () => void;
  readonly onClose: () => void;
}

export function StyleLibraryFooter(props: StyleLibraryFooterProps) {
  const { busy, error, originalSelected, isOriginal, onCreate, onChoose, onClose } = props;
  const { newStyle, cancelInfo, restoreOriginal, useStyle: chosenStyle } = text.imageStyle;
  // The words follow the selection alone. With the original selected the button offers to restore
  // it, even where `isOriginal` then keeps it from being pressed.
  const choice = originalSelected ? restoreOriginal : chosenStyle;
  // Compared with null, not tested for truth: any text counts as work in progress. This also locks
  // Cancel until the work ends.
  const disabled = busy !== null;
  return (
    <DialogActions
      leading={
        <button
          type="button"
          className="button"
          disabled={disabled}
          data-info-title={newStyle.label}
          data-info={newStyle.info}
          onClick={onCreate}
        >
          {newStyle.label}
        </button>
      }
      status={
        busy === null ? (
          <DialogError message={error} />
        ) : (
          <p className="dialog-hint style-library-status" role="status">
            <Spinner label={busy} />
            <span aria-hidden="true">{busy}</span>
          </p>
        )
      }
    >
      <button type="button" className="button" disabled={disabled} data-info={cancelInfo} onClick={onClose}>
        {text.dialog.cancel}
      </button>
      <button
        type="button"
        className="button primary"
        disabled={disabled || isOriginal}
        data-info-title={choice.label}
        data-info={choice.info}
        onClick={onChoose}
      >
        {choice.label}
      </button>
    </DialogActions>
  );
}
