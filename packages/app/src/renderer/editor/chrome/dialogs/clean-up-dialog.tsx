/** The files that nothing uses. Their author looks them through before they go. */
import './dialogs.css';
import { Dialog } from '@base-ui/react/dialog';
import { interfaceLanguage, text } from '@velmora/core/interface/text/current-text';
import { useState } from 'react';
import type { MediaRow } from '../../../../shared/contracts/media-library.ts';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { DialogActions } from '../../../kit/dialogs/dialog-actions.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { cleanUpMedia } from '../../commands/media-library.ts';
import { MediaThumbnail } from '../../panes/media/media-thumbnail.tsx';
import { mediaLibraryStore, useMediaLibrary } from '../../state/media-library.ts';

/**
 * Lists the media files of a clean-up request, each with a check box, and passes the names still
 * checked to cleanUpMedia. A non-null cleanUp entry in mediaLibraryStore opens the dialog, and
 * setting it back to null closes it. The form is mounted only while there is a request, so choices
 * made in it are gone once it closes. The sum, the hint and the delete button all follow from the
 * same list of chosen files.
 */
export function CleanUpDialog() {
  const request = useMediaLibrary((state) => state.cleanUp);
  const close = () => mediaLibraryStore.setState({ cleanUp: null });
  return (
    <ModalDialog open={request !== null} className="flat-dialog clean-up-dialog" onClose={close}>
      {request && <CleanUpForm files={request.files} onClose={close} />}
    </ModalDialog>
  );
}

function CleanUpForm({ files, onClose }: { readonly files: readonly MediaRow[]; readonly onClose: () => void }) {
  const { title, description, file: fileWords, checked, noneChecked, hint, cancel, confirm } = text.cleanUp;
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  // Holds the files taken out of the clean-up rather than those in it, so an empty set means that
  // every listed file starts out checked.
  const [kept, setKept] = useState<ReadonlySet<string>>(new Set());
  const chosen = files.filter(({ file }) => !kept.has(file));
  // A row without a known size counts as 0. Adding undefined would turn the whole sum into NaN.
  const size = chosen.reduce((sum, { bytes = 0 }) => sum + bytes, 0);
  const check = (file: string, isChecked: boolean) => {
    // A copy, because React compares state by identity: changing the old set in place and setting
    // it again would draw nothing new.
    const next = new Set(kept);
    if (isChecked) next.delete(file);
    else next.add(file);
    setKept(next);
  };
  // With -1 the buttons leave the Tab order but can still be pressed.
  const tabIndex = fullKeyboardAccess ? 0 : -1;
  return (
    <>
      <Dialog.Title>{title}</Dialog.Title>
      <Dialog.Description className="dialog-description">{description}</Dialog.Description>
      <div className="dialog-body clean-up-files">
        {files.map((row) => (
          <CheckboxRow
            key={row.file}
            label={
              <span className="clean-up-file">
                <MediaThumbnail {...row} />
                <span className="clean-up-name author-words">{row.file.slice(row.file.indexOf('/') + 1)}</span>
                <span className="clean-up-size">{sizeText(row.bytes ?? 0)}</span>
              </span>
            }
            infoTitle={title}
            info={fileWords.info}
            checked={!kept.has(row.file)}
            onChange={(isChecked) => check(row.file, isChecked)}
          />
        ))}
      </div>
      <p className="clean-up-sum" role="status">
        {chosen.length === 0 ? noneChecked : checked(chosen.length, sizeText(size))}
      </p>
      <DialogActions hint={<p className="dialog-hint">{hint(chosen.length)}</p>}>
        <button type="button" className="button" tabIndex={tabIndex} data-info={cancel.info} onClick={onClose}>
          {text.dialog.cancel}
        </button>
        <button
          type="button"
          className="button loses"
          tabIndex={tabIndex}
          disabled={chosen.length === 0}
          data-info-title={confirm.label}
          data-info={confirm.info}
          onClick={() => void cleanUpMedia(chosen.map(({ file }) => file))}
        >
          {confirm.label}
        </button>
      </DialogActions>
    </>
  );
}

const MEGABYTE = 1_000_000;

function sizeText(bytes: number): string {
  const { kilobytes, megabytes } = text.mediaFiles;
  const amount = (value: number, digits: number) =>
    value.toLocaleString(interfaceLanguage(), { maximumFractionDigits: digits });
  // Kilobytes are rounded up, so a file of 1 byte reads 1 and not 0. 1,234 bytes give 2 kilobytes,
  // 999,001 still give 1,000 kilobytes, and 2,340,000 give 2.3 megabytes.
  return bytes < MEGABYTE ? kilobytes(amount(Math.ceil(bytes / 1000), 0)) : megabytes(amount(bytes / MEGABYTE, 1));
}
