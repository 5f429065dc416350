/**
 * A dialog that browses a list never gets lower while it is open: narrowing the search would make it jump under the
 * pointer. While a notice shows, it doesn't get higher either.
 */
import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import { useLatest } from '../latest.ts';

const HELD_HEIGHT = '--dialog-held-height';

/** @returns what takes the dialog's element */
export function useDialogHeightHold(browsing: boolean, holding: boolean): (element: HTMLElement | null) => void {
  const [element, setElement] = useState<HTMLElement | null>(null);
  const held = useRef(0);
  const holds = useLatest(holding);

  useLayoutEffect(() => {
    if (!element) return;
    if (!browsing) {
      held.current = 0;
      element.style.removeProperty(HELD_HEIGHT);
    }
    element.toggleAttribute('data-holding', browsing && holding && held.current > 0);
  }, [element, browsing, holding]);

  useLayoutEffect(() => {
    if (!element || !browsing) return undefined;
    const observer = new ResizeObserver((entries) => {
      const measured = entries.at(-1)?.borderBoxSize[0]?.blockSize ?? 0;
      const next = heldDialogHeight(held.current, measured, holds.current);
      if (next === held.current) return;
      held.current = next;
      element.style.setProperty(HELD_HEIGHT, `${next}px`);
      element.toggleAttribute('data-holding', holds.current);
    });
    observer.observe(element, { box: 'border-box' });
    return () => observer.disconnect();
  }, [element, browsing, holds]);

  return useCallback((next) => setElement(next), []);
}

export function heldDialogHeight(held: number, measured: number, holding: boolean): number {
  return holding && held > 0 ? held : Math.max(held, measured);
}
