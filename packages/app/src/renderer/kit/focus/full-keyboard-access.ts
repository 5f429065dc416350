/**
 * Whether Tab reaches buttons as well as fields. It is a setting of the system that can change at any time, so it is
 * read again at each Tab.
 */
import { useEffect, useState, type KeyboardEvent } from 'react';
import { pageHost } from '../page/page-host.ts';

export interface FullKeyboardAccess {
  readonly fullKeyboardAccess: boolean;
  /** For the pane's or dialog's key presses: without the setting, Tab goes nowhere. */
  readonly tab: (event: KeyboardEvent) => void;
}

/** @param open whether what asks is shown */
export function useFullKeyboardAccess(open = true): FullKeyboardAccess {
  const [state, setState] = useState(() => ({ open, enabled: open && pageHost().fullKeyboardAccess() }));
  const current = state.open === open ? state : { open, enabled: open && pageHost().fullKeyboardAccess() };
  if (current !== state) setState(current);

  useEffect(() => {
    if (!open) return undefined;
    const read = (event: globalThis.KeyboardEvent) => {
      if (event.key !== 'Tab') return;
      const enabled = pageHost().fullKeyboardAccess();
      setState((before) => (before.enabled === enabled ? before : { open, enabled }));
    };
    window.addEventListener('keydown', read, { capture: true });
    return () => window.removeEventListener('keydown', read, { capture: true });
  }, [open]);

  return { fullKeyboardAccess: current.enabled, tab: keepTabAway };
}

function keepTabAway(event: KeyboardEvent): void {
  if (event.key !== 'Tab' || pageHost().fullKeyboardAccess()) return;
  event.preventDefault();
  event.stopPropagation();
}
