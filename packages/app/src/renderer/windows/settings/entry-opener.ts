/** A button that a field takes the place of. When the field goes, the button has the keyboard again. */
import { useRef, useState } from 'react';

export interface EntryOpener {
  readonly isOpen: boolean;
  readonly open: () => void;
  readonly close: () => void;
  /** Takes the button. */
  readonly opener: (button: HTMLButtonElement | null) => void;
}

export function useEntryOpener(): EntryOpener {
  const [isOpen, setOpen] = useState(false);
  const isBack = useRef(false);
  return {
    isOpen,
    open: () => setOpen(true),
    close() {
      isBack.current = true;
      setOpen(false);
    },
    opener(button) {
      if (!button || !isBack.current) return;
      isBack.current = false;
      button.focus();
    },
  };
}
