/**
 * Lets go of what is held by the pointer when the author presses Escape, leaves the window, or the pointer is taken
 * away. The canvas uses the plain function, components the hook.
 */
import { useEffect } from 'react';
import { takeKey } from '../focus/taken-keys.ts';
import { useLatest } from '../latest.ts';

export interface Hold {
  readonly holds: () => boolean;
  readonly letGo: () => void;
}

/** Gives what ends it, which lets go once more. */
function holdRelease({ holds, letGo }: Hold): () => void {
  const release = () => {
    if (!holds()) return false;
    letGo();
    return true;
  };
  const escape = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || !release()) return;
    takeKey(event);
    event.preventDefault();
    event.stopPropagation();
  };
  window.addEventListener('keydown', escape, { capture: true });
  window.addEventListener('blur', release);
  window.addEventListener('lostpointercapture', release, { capture: true });
  return () => {
    window.removeEventListener('keydown', escape, { capture: true });
    window.removeEventListener('blur', release);
    window.removeEventListener('lostpointercapture', release, { capture: true });
    release();
  };
}

export function useHoldRelease(hold: Hold): void {
  const latest = useLatest(hold);
  useEffect(() => holdRelease({ holds: () => latest.current.holds(), letGo: () => latest.current.letGo() }), [latest]);
}
