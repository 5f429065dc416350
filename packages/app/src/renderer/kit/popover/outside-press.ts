/**
 * Closes a floating panel when the author presses elsewhere. Other floating layers, such as a menu of the panel, don't
 * count as elsewhere: they mark themselves with `data-floating`.
 */
import { useEffect, type RefObject } from 'react';
import { flushSync } from 'react-dom';
import { useLatest } from '../latest.ts';

export interface OutsidePressOptions {
  readonly panel: () => Element | null;
  readonly dismiss: () => void;
  /** The button that opened the panel, or a selector for it: pressing it closes the panel by itself. */
  readonly exempt?: (() => Element | null) | string | undefined;
}

export function watchOutsidePress({ panel, dismiss, exempt }: OutsidePressOptions): () => void {
  const isSpared = (step: EventTarget, spared: Element | null) =>
    step === panel() ||
    (step instanceof Element &&
      (step === spared || step.matches('[data-floating]') || (typeof exempt === 'string' && step.matches(exempt))));
  const press = (event: Event) => {
    // The click that follows a press is no second one; a click made by keys comes alone.
    if (event instanceof MouseEvent && event.type === 'click' && event.detail !== 0) return;
    const spared = typeof exempt === 'function' ? exempt() : null;
    if (!event.composedPath().some((step) => isSpared(step, spared))) dismiss();
  };
  window.addEventListener('pointerdown', press, { capture: true });
  window.addEventListener('click', press, { capture: true });
  return () => {
    window.removeEventListener('pointerdown', press, { capture: true });
    window.removeEventListener('click', press, { capture: true });
  };
}

export function useOutsidePress(
  active: boolean,
  panel: RefObject<Element | null>,
  dismiss: () => void,
  exempt?: RefObject<Element | null> | string,
): void {
  const latest = useLatest(dismiss);
  useEffect(() => {
    if (!active) return undefined;
    return watchOutsidePress({
      panel: () => panel.current,
      dismiss: () => flushSync(() => latest.current()), // what lies below sees the panel closed already
      exempt: typeof exempt === 'string' || !exempt ? exempt : () => exempt.current,
    });
  }, [active, panel, latest, exempt]);
}
