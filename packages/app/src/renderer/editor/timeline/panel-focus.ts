/** Keeps the keyboard in the panel when the control that had it goes or can't be used any more: its keys go on working. */
import { type RefObject, useEffect } from 'react';

export function usePanelFocus(panel: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const element = panel.current!;
    let last: Element | null = null;
    const isLost = (): boolean => document.activeElement === document.body && document.hasFocus();
    const take = (): void => {
      const isGone = last !== null && (!last.checkVisibility() || last.matches(':disabled'));
      if (isGone && isLost()) element.focus({ preventScroll: true });
    };
    const focused = ({ target }: FocusEvent): void => {
      last = target as Element;
    };
    const left = ({ relatedTarget }: FocusEvent): void => {
      if (relatedTarget instanceof Element && !element.contains(relatedTarget)) last = null;
      else setTimeout(take, 0);
    };
    const changes = new MutationObserver(take);
    changes.observe(element, { childList: true, subtree: true });
    element.addEventListener('focusin', focused);
    element.addEventListener('focusout', left);
    return () => {
      changes.disconnect();
      element.removeEventListener('focusin', focused);
      element.removeEventListener('focusout', left);
    };
  }, [panel]);
}
