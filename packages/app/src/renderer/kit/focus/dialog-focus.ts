/** Remembers where the keyboard was when something opened, to bring it back there. */
import { useState } from 'react';
import { returnFocus } from './return-focus.ts';

/** @returns what gives the keyboard back from a container; false when the place is gone */
export function useFocusMemory(open: boolean): (container: Element) => boolean {
  // Read while rendering: by the time of any effect, what opened may have taken the keyboard.
  const [memory, setMemory] = useState(() => ({ open, element: open ? document.activeElement : null }));
  if (memory.open !== open) {
    // Opened again before it had gone, it finds the keyboard nowhere: the place from before still counts.
    const { activeElement } = document;
    const isNowhere = activeElement === document.body && memory.element !== null;
    setMemory({ open, element: open && !isNowhere ? activeElement : memory.element });
  }
  return (container) => returnFocus(memory.element, container);
}
