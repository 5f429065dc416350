/**
 * Gives what has just opened the keyboard. The base library does it with the next picture, which on a busy machine comes
 * so late that what is typed behind a shortcut goes into the words below, or runs as commands.
 */
import { FOCUSABLE, isFocusable } from './elements.ts';

/** @returns what is left for the base library to do: nothing, if the element could take the keyboard already */
export function focusAtOnce(popup: Element | null, wanted?: HTMLElement | null): boolean | HTMLElement {
  if (!wanted && popup?.contains(document.activeElement)) return false; // what stands in it has taken the keyboard
  const target = wanted ?? firstInTabOrder(popup);
  target?.focus({ preventScroll: true });
  return target !== null && document.activeElement === target ? false : (wanted ?? true);
}

/**
 * For an element that stands in a dialog while something is under way. The dialog itself has the keyboard then: one
 * Return too many would press the only button, which stops what the first one began.
 */
export function keepKeyboardOffAnswers(element: Element | null): void {
  element?.closest<HTMLElement>('[role=dialog]')?.focus({ preventScroll: true });
}

function firstInTabOrder(popup: Element | null): HTMLElement | null {
  const isReached = (element: Element): element is HTMLElement =>
    isFocusable(element) && element.tabIndex >= 0 && element.checkVisibility({ visibilityProperty: true });
  const first = [...(popup?.querySelectorAll(FOCUSABLE) ?? [])].find(isReached);
  // Of a group of radio buttons Tab reaches the pressed one.
  return first instanceof HTMLInputElement && first.type === 'radio' ? null : (first ?? null);
}
