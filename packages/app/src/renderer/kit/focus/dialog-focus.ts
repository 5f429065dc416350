/** Remembers where the keyboard was when something opened, to bring it back there. */
import { useState } from 'react';
import { returnFocus } from './return-focus.ts';

/** @returns what gives the keyboard back from a container; false when the place is gone */
export function useFocusMemory(open: boolean): (container: Element) => boolean {
  // Read while rendering: by the time of any effect, what opened may have taken the keyboard.
  const remember = () => ({ open, element: open ? document.activeElement : null });
  const [memory, setMemory] = useState(remember);
  if (memory.open !== open) setMemory(open ? remember() : { ...memory, open });
  return (container) => returnFocus(memory.element, container);
}
