/**
 * Gives what has just opened the keyboard. The base library does it with the next picture, which on a busy machine comes
 * so late that what is typed behind a shortcut goes into the words below, or runs as commands.
 */
import { FOCUSABLE, isFocusable } from './elements.ts';

/** @returns what is left for the base library to do: nothing, if the element could take the keyboard already */
export function focusAtOnce(popup: Element | null, wanted?: HTMLElement | null): boolean | HTMLElement {
  const target = wanted ?? firstInTabOrder(popup);
  target?.focus({ preventScroll: true });
  return target !== null && document.activeElement === target ? false : (wanted ?? true);
}

function firstInTabOrder(popup: Element | null): HTMLElement | null {
  const isReached = (element: Element): element is HTMLElement =>
    isFocusable(element) && element.tabIndex >= 0 && element.checkVisibility({ visibilityProperty: true });
  const first = [...(popup?.querySelectorAll(FOCUSABLE) ?? [])].find(isReached);
  // Of a group of radio buttons Tab reaches the pressed one.
  return first instanceof HTMLInputElement && first.type === 'radio' ? null : (first ?? null);
}
