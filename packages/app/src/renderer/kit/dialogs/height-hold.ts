/**
 * A dialog that browses a list never gets lower while it is open: narrowing the search would make it jump under the
 * pointer. A notice that comes doesn't make it higher either. One that was there first has no height to hold: the list
 * is still on its way, so the dialog may grow.
 */
import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import { useLatest } from '../latest.ts';

const HELD_HEIGHT = '--dialog-held-height';

/** @returns what takes the dialog's element */
export function useDialogHeightHold(browsing: boolean, holding: boolean): (element: HTMLElement | null) => void {
  const [element, setElement] = useState<HTMLElement | null>(null);
  const held = useRef(0);
  /** It had a height before the notice came. */
  const settled = useRef(false);
  const holds = useLatest(holding);

  useLayoutEffect(() => {
    if (!element) return;
    if (!browsing) {
      held.current = 0;
      settled.current = false;
      element.style.removeProperty(HELD_HEIGHT);
    }
    if (!holding) settled.current = held.current > 0;
    element.toggleAttribute('data-holding', holding && settled.current);
  }, [element, browsing, holding]);

  useLayoutEffect(() => {
    if (!element || !browsing) return undefined;
    const observer = new ResizeObserver((entries) => {
      const measured = entries.at(-1)?.borderBoxSize[0]?.blockSize ?? 0;
      const next = heldDialogHeight(held.current, measured, holds.current && settled.current);
      if (!holds.current) settled.current = next > 0;
      if (next === held.current) return;
      held.current = next;
      element.style.setProperty(HELD_HEIGHT, `${next}px`);
    });
    observer.observe(element, { box: 'border-box' });
    return () => observer.disconnect();
  }, [element, browsing, holds]);

  return useCallback((next) => setElement(next), []);
}

function heldDialogHeight(held: number, measured: number, holding: boolean): number {
  return holding ? held : Math.max(held, measured);
}
