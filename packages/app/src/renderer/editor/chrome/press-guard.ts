/**
 * A press on a button doesn't take the keyboard from the canvas, so that keys go on working there. Fields take it. Sliders
 * have it for as long as they are held, and choices until one is made.
 */
import { deepActiveElement, isTextEntry } from '../../kit/focus/elements.ts';
import { isSecondaryClick } from '../../kit/focus/press-handling.ts';

const CHECKED = 'input:is([type="checkbox"], [type="radio"])';
const PRESSED = `button, summary, [role="button"], [role="radio"], [role="tab"], ${CHECKED}`;
/** What handles its own presses, or is worked by keys. A list that is worked by keys keeps them when a button in it is pressed. */
const LEFT_ALONE =
  '[role="dialog"], [role="menu"], [data-floating], [data-takes-focus], :is(button, [role="button"])[data-keeps-keys]';
const SLIDER = 'input[type="range"], [role="slider"]';

interface HeldControl {
  readonly control: HTMLElement;
  readonly before: Element | null;
}

export function installPressGuard(page: Window): () => void {
  let held: HeldControl | null = null;

  const press = (event: MouseEvent): void => {
    const [target] = event.composedPath();
    if (!(target instanceof Element) || target.closest(LEFT_ALONE) || isSecondaryClick(event)) return;
    if (target.closest('option')) return; // the choices were opened before
    const control = target.closest<HTMLElement>(`${SLIDER}, select`) ?? checkedBy(target);
    if (control) held = { control, before: deepActiveElement() };
    else if (target.closest(PRESSED) && !isTextEntry(target)) event.preventDefault();
  };
  const release = (): void => {
    if (held?.control.matches(SLIDER)) giveBack();
  };
  const choose = ({ target, detail }: MouseEvent): void => {
    const isChosen = target instanceof HTMLOptionElement || held?.control.matches(CHECKED);
    if (isChosen && detail > 0) setTimeout(giveBack); // the browser gives it the keyboard yet
  };
  const giveBack = (): void => {
    if (!held) return;
    const { control, before } = held;
    held = null;
    if (deepActiveElement() !== control) return;
    if (before instanceof HTMLElement && before.isConnected && before !== document.body) {
      before.focus({ preventScroll: true });
    } else control.blur();
  };
  page.addEventListener('mousedown', press, { capture: true });
  page.addEventListener('click', choose);
  page.addEventListener('pointerup', release);
  page.addEventListener('pointercancel', release);
  return () => {
    page.removeEventListener('mousedown', press, { capture: true });
    page.removeEventListener('click', choose);
    page.removeEventListener('pointerup', release);
    page.removeEventListener('pointercancel', release);
  };
}

/** The box that a press on its name checks. */
function checkedBy(target: Element): HTMLElement | null {
  const control = target.matches('button, input') ? null : target.closest('label')?.control;
  return control?.matches(CHECKED) ? control : null;
}
