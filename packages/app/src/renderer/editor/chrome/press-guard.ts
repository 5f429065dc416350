/**
 * A press on a button doesn't take the keyboard from the canvas, so that keys go on working there. Fields take it, and
 * sliders have it for as long as they are held.
 */
import { deepActiveElement, isTextEntry } from '../../kit/focus/elements.ts';
import { isSecondaryClick } from '../../kit/focus/press-handling.ts';

const PRESSED =
  'button, summary, [role="button"], [role="radio"], [role="tab"], input:is([type="checkbox"], [type="radio"])';
/** What handles its own presses, or is worked by keys. */
const LEFT_ALONE = '[role="dialog"], [role="menu"], [data-floating], [data-takes-focus]';
const SLIDER = 'input[type="range"], [role="slider"]';

interface HeldSlider {
  readonly slider: HTMLElement;
  readonly before: Element | null;
}

export function installPressGuard(page: Window): () => void {
  let held: HeldSlider | null = null;

  const press = (event: MouseEvent): void => {
    const [target] = event.composedPath();
    if (!(target instanceof Element) || target.closest(LEFT_ALONE) || isSecondaryClick(event)) return;
    const slider = target.closest<HTMLElement>(SLIDER);
    if (slider) held = { slider, before: deepActiveElement() };
    else if (target.closest(PRESSED) && !isTextEntry(target)) event.preventDefault();
  };
  const release = (): void => {
    if (!held) return;
    const { slider, before } = held;
    held = null;
    if (deepActiveElement() !== slider) return;
    if (before instanceof HTMLElement && before.isConnected && before !== document.body) {
      before.focus({ preventScroll: true });
    } else slider.blur();
  };
  page.addEventListener('mousedown', press, { capture: true });
  page.addEventListener('pointerup', release);
  page.addEventListener('pointercancel', release);
  return () => {
    page.removeEventListener('mousedown', press, { capture: true });
    page.removeEventListener('pointerup', release);
    page.removeEventListener('pointercancel', release);
  };
}
