/** A dialog that asks for something and does it. It stays while that can't be done, and tells why. */
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { type FormEvent, type ReactNode, useEffect, useRef, useState } from 'react';
import { useFullKeyboardAccess } from '../focus/full-keyboard-access.ts';
import { DialogActions, DialogError } from './dialog-actions.tsx';

export interface DialogFormProps {
  readonly title: string;
  readonly description?: string;
  readonly confirm: { readonly label: string; readonly title?: string; readonly info: string };
  readonly cancelInfo: string;
  /** What is entered can't be meant, such as no name at all. */
  readonly incomplete?: boolean;
  /** What is missing then. */
  readonly incompleteReason?: string;
  /** It can't be left while it is being done. */
  readonly held?: boolean;
  /** What to read while it is being done. */
  readonly busyHint?: string;
  /** The dialog closes when it is done. */
  readonly onConfirm: () => unknown;
  readonly failureWords?: (error: unknown) => string;
  /** Why it couldn't be done before the form came back. */
  readonly lastFailure?: string | null;
  /** Stands before the answers. */
  readonly leading?: ReactNode;
  readonly onClose: () => void;
  /** The body. */
  readonly children: ReactNode;
}

export function DialogForm({
  title,
  description,
  confirm,
  cancelInfo,
  incomplete = false,
  incompleteReason,
  held = false,
  busyHint,
  onConfirm,
  failureWords = String,
  lastFailure = null,
  leading,
  onClose,
  children,
}: DialogFormProps) {
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const [failure, setFailure] = useState<string | null>(lastFailure);
  const [isBusy, setBusy] = useState(false);
  const stands = useRef(false);
  useEffect(() => {
    stands.current = true;
    return () => void (stands.current = false);
  }, []);

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (incomplete || isBusy) return;
    setBusy(true);
    setFailure(null);
    try {
      await onConfirm();
      if (stands.current) onClose(); // else it was closed meanwhile, and another one may stand in its place
    } catch (error) {
      setFailure(failureWords(error));
      setBusy(false);
    }
  };
  const tabIndex = fullKeyboardAccess ? 0 : -1;
  return (
    // A failure was about what stood there when it was tried.
    <form onSubmit={(event) => void submit(event)} onInput={() => setFailure(null)}>
      <Dialog.Title>{title}</Dialog.Title>
      {description !== undefined && (
        <Dialog.Description className="dialog-description">{description}</Dialog.Description>
      )}
      {children}
      <DialogActions
        leading={leading}
        hint={isBusy && busyHint !== undefined && <p className="dialog-hint">{busyHint}</p>}
        status={<DialogError message={failure} />}
      >
        <button
          type="button"
          className="button"
          tabIndex={tabIndex}
          disabled={held && isBusy}
          data-info={cancelInfo}
          onClick={onClose}
        >
          {text.dialog.cancel}
        </button>
        <button
          type="submit"
          className="button primary"
          tabIndex={tabIndex}
          disabled={incomplete || isBusy}
          data-info-title={confirm.title ?? confirm.label}
          data-info={confirm.info}
          data-info-reason={isBusy ? busyHint : incomplete ? incompleteReason : undefined}
        >
          {confirm.label}
        </button>
      </DialogActions>
    </form>
  );
}
