/*
 * Listens for keys while the calling component is mounted, and has the host close the window on an
 * Escape that `isTaken` doesn't claim.
 */
import { useEffect } from 'react';
import { isTaken } from '../focus/taken-keys.ts';
import { pageHost } from './page-host.ts';

/** For windows that only show something: Escape closes them. */
export function useEscapeClosesWindow(): void {
  useEffect(() => {
    const close = (event: KeyboardEvent) => {
      if (event.key === 'Escape' && !isTaken(event)) pageHost().closeWindow();
    };
    window.addEventListener('keydown', close);
    return () => window.removeEventListener('keydown', close);
  }, []);
}
