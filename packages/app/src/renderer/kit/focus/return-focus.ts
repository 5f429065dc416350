/**
 * Giving the keyboard back. The page keeps it at one place, in the editor on the canvas, so that shortcuts go on working
 * after a press on a button beside it.
 */
import { createContext, useContext } from 'react';
import { firstFocusable } from './elements.ts';

/** Gives the keyboard back to where the page keeps it. True: it moved. */
export type GiveFocusBack = () => boolean;

export const ReturnFocusContext = createContext<GiveFocusBack>(() => false);

export const useGiveFocusBack = (): GiveFocusBack => useContext(ReturnFocusContext);

/**
 * Brings the keyboard from a container back to an element. When the author has moved it elsewhere meanwhile, it stays
 * there. False: the element is gone, or goes with the container.
 */
export function returnFocus(target: Element | null | undefined, container: Element, except?: Element | null): boolean {
  if (!target?.isConnected || container.contains(target)) return false;
  const active = document.activeElement;
  const isElsewhere = active && active !== document.body && active !== except && !container.contains(active);
  if (isElsewhere) return true;
  if (target === document.body) {
    if (active instanceof HTMLElement) active.blur();
    return true;
  }
  const focused = firstFocusable(target);
  focused?.focus({ preventScroll: true });
  if (focused !== target) target.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  return true;
}
