/**
 * Where the pointer is while the page hears nothing of it. When the author comes back to the window by keyboard, the
 * pointer may already lie over the page, and no event tells.
 */
import type { PagePoint } from '../../../shared/contracts/window.ts';
import { pageHost } from './page-host.ts';

let place: PagePoint | null = null;

/** What the host said of the pointer when it last was outside of the page; `null` once the page sees it itself. */
export const lastPointerPlace = (): PagePoint | null => place;

/** Moves that moved nothing: the browser sends them when something shifts under a pointer at rest. */
export const stillPointerMoves = new WeakSet<Event>();

/** Whether the pointer left the whole page and not only an element. */
function pointerLeftPage(event: PointerEvent): boolean {
  return event.relatedTarget === null;
}

/** @param arrived told when the host has said where the pointer is */
export function installPointerPlace(page: Window, arrived: () => void = () => undefined): () => void {
  let last: PagePoint | null = null;
  let isOutside = false;
  const seen = () => {
    isOutside = false;
    place = null;
  };
  const listeners = {
    pointermove(event: PointerEvent) {
      seen();
      if (last && event.clientX === last.x && event.clientY === last.y) stillPointerMoves.add(event);
      last = { x: event.clientX, y: event.clientY };
    },
    pointerover: seen,
    pointerdown: seen,
    pointerout(event: PointerEvent) {
      if (!pointerLeftPage(event)) return;
      last = { x: event.clientX, y: event.clientY };
      isOutside = true;
      place = null;
    },
  };
  const focus = async (event: Event) => {
    if (!isOutside || event.target !== page) return;
    const answer = await pageHost().pointerPlace();
    if (!isOutside) return;
    place = answer;
    arrived();
  };
  const entries = Object.entries(listeners) as [keyof typeof listeners, (event: PointerEvent) => void][];
  for (const [name, listener] of entries) page.addEventListener(name, listener, { capture: true });
  page.addEventListener('focus', focus);
  return () => {
    for (const [name, listener] of entries) page.removeEventListener(name, listener, { capture: true });
    page.removeEventListener('focus', focus);
    place = null;
  };
}
