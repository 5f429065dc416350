/** What every dialog of a page stands in: it takes the page's attention until it closes. */
import { Dialog } from '@base-ui/react/dialog';
import type { ReactNode } from 'react';
import { DialogPopup, type DialogPopupProps } from './dialog-popup.tsx';

export interface ModalDialogProps extends Pick<DialogPopupProps, 'browser' | 'className' | 'initialFocus' | 'movable'> {
  readonly open: boolean;
  readonly onClose: () => void;
  readonly children: ReactNode;
}

export function ModalDialog({ open, onClose, children, ...popup }: ModalDialogProps) {
  return (
    <Dialog.Root open={open} onOpenChange={(next) => !next && onClose()}>
      <Dialog.Portal>
        <Dialog.Backdrop forceRender className="dialog-backdrop" />
        <DialogPopup {...popup} open={open}>
          {open && children}
        </DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
