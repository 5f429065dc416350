/**
 * Many people double-click what one click already chooses in a dialog. It is gone by then, and the second click must not
 * reach what lay behind it.
 */
import { dialogStands } from './dialog-stack.ts';

/** As long as the browser takes two clicks for one double click, about. */
export const DOUBLE_CLICK_MS = 500;
const SAME_PLACE = 5;

const PARTS = ['pointerdown', 'mousedown', 'pointerup', 'mouseup', 'click', 'dblclick'] as const;

/** Before whatever else listens to presses in the page. */
export function keepSecondClicksFromPage(page: Window = window): () => void {
  let inDialog: MouseEvent | undefined;
  let isSecond = false;
  const follow = (event: MouseEvent): void => {
    if (event.type === 'pointerdown') {
      isSecond = !dialogStands() && inDialog !== undefined && isDoubleClick(inDialog, event);
      inDialog = dialogStands() ? event : undefined;
    }
    if (!isSecond) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  for (const part of PARTS) page.addEventListener(part, follow, { capture: true });
  return () => {
    for (const part of PARTS) page.removeEventListener(part, follow, { capture: true });
  };
}

const isDoubleClick = (first: MouseEvent, second: MouseEvent): boolean =>
  second.timeStamp - first.timeStamp < DOUBLE_CLICK_MS &&
  Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY) < SAME_PLACE;
