/** F6 goes round the panes that are shown. */
import { deepActiveElement, FOCUSABLE, isFocusable } from '../../../kit/focus/elements.ts';

/** In the order in which they are visited. */
const PANES = [
  '.scene-toolbar',
  '.scene-media-dock-frame',
  '.scene-slide-navigation',
  '.layout-rail',
  '.materialized-canvas-viewport',
  '.timeline',
  '.scene-filmstrip',
  '.scene-notes',
  '.scene-layers-dock-frame',
  '.scene-inspector',
  '.scene-comments',
  '.scene-versions',
].join(', ');
const LISTS = '[role="tree"], [role="listbox"], [role="grid"]';
/** The edge of a pane comes before what it holds. */
const DIVIDER = '[role="separator"]';
const CHOSEN = '[aria-selected="true"], [aria-current]:not([aria-current="false"]), [aria-checked="true"]';

/** @returns whether the keyboard moved */
export function cyclePanes(root: Element, backwards: boolean): boolean {
  const focused = deepActiveElement();
  if (focused?.closest('[role="menu"], [role="dialog"]')) return false;
  const panes = [...root.querySelectorAll(PANES)].filter((pane) => pane.checkVisibility() && !pane.closest('[inert]'));
  const here = panes.findIndex((pane) => holds(pane, focused));
  const step = backwards ? -1 : 1;
  const first = here >= 0 ? here + step : backwards ? panes.length - 1 : 0;
  for (let count = 0; count < panes.length; count++) {
    const pane = panes[(first + count * step + panes.length * 2) % panes.length]!;
    const target = focusTarget(pane);
    if (!target) continue;
    target.focus({ preventScroll: true });
    return true;
  }
  return false;
}

/** The canvas keeps its words in a shadow root, so the element itself may not stand in the pane. */
function holds(pane: Element, focused: Element | null): boolean {
  return pane.contains(focused) || pane.contains(document.activeElement);
}

function focusTarget(pane: Element): HTMLElement | undefined {
  if (pane.hasAttribute('tabindex') && pane instanceof HTMLElement) return pane;
  for (const holder of [...pane.querySelectorAll(CHOSEN), ...pane.querySelectorAll(LISTS)]) {
    const target = [holder, ...holder.querySelectorAll(FOCUSABLE)].find(isFocusable);
    if (target) return target;
  }
  const targets = [...pane.querySelectorAll(FOCUSABLE)].filter(isFocusable);
  return targets.find((target) => !target.matches(DIVIDER)) ?? targets[0];
}
