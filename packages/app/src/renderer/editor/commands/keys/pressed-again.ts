/**
 * Presses that had to wait, done as if their author did them now. Of real ones the browser gives fields the keyboard and
 * tells of double clicks; for these it is done here.
 */
import { FOCUSABLE } from '../../../kit/focus/elements.ts';

/** @param later what waits behind it: the browser may have told of a double click already */
export function pressAgain(event: MouseEvent, later: readonly Event[]): void {
  if (event.type === 'pointerdown') clicks = [...clicks.filter((last) => followsAtOnce(event, last)), event];
  dispatchAgain(event);
  const isUntold = event.type === 'pointerup' && endsDoubleClick(event) && !later.some(isDoubleClick);
  if (isUntold) dispatchAgain(new MouseEvent('dblclick', event));
}

/**
 * For a button that is let go after its press was done again. Where another slide came between them the browser may tell
 * of no double click.
 *
 * @returns settles once a double click has been told of; nothing when it is none
 */
export function letGoAfterwards(release: MouseEvent): Promise<void> | undefined {
  if (!endsDoubleClick(release)) return undefined;
  return new Promise((resolve) => {
    let isTold = false;
    window.addEventListener('dblclick', () => (isTold = true), { capture: true, once: true });
    setTimeout(() => {
      if (!isTold) dispatchAgain(new MouseEvent('dblclick', release));
      resolve();
    });
  });
}

const [DOUBLE_PRESS_MS, DOUBLE_PRESS_REACH] = [500, 5];

/** The last presses that may become a double click. A drag isn't among them. */
let clicks: readonly MouseEvent[] = [];

function endsDoubleClick(release: MouseEvent): boolean {
  clicks = clicks.filter((press) => isClose(release, press));
  const isDouble = clicks.length > 1;
  if (isDouble) clicks = [];
  return isDouble;
}

const followsAtOnce = (press: MouseEvent, last: MouseEvent): boolean =>
  press.timeStamp - last.timeStamp < DOUBLE_PRESS_MS && isClose(press, last);

const isClose = (event: MouseEvent, press: MouseEvent): boolean =>
  Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) < DOUBLE_PRESS_REACH;

const isDoubleClick = ({ type }: Event): boolean => type === 'dblclick';

function dispatchAgain(event: MouseEvent): void {
  const again = event instanceof PointerEvent ? new PointerEvent(event.type, event) : new MouseEvent(event.type, event);
  const element = deepElementAt(event, document) ?? document.body;
  const isLeftOut = !element.dispatchEvent(again) || event.type !== 'pointerdown' || isOnCanvas(again);
  if (!isLeftOut) element.closest<HTMLElement>(FOCUSABLE)?.focus({ preventScroll: true });
}

function deepElementAt(place: MouseEvent, root: Document | ShadowRoot): Element | null {
  const element = root.elementFromPoint(place.clientX, place.clientY);
  const inside = element?.shadowRoot && element.shadowRoot !== root ? deepElementAt(place, element.shadowRoot) : null;
  return inside ?? element;
}

export const isOnCanvas = ({ target }: Event): boolean =>
  target instanceof Element && target.closest('.materialized-canvas-viewport') !== null;
