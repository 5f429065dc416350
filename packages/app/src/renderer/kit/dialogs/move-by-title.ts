/** A dialog that covers what its author writes for is moved aside by its title, as far as the window goes. */
import { clamp } from '@velmora/core/base/numbers/rounding';
import { type RefObject, useEffect } from 'react';

interface Offset {
  readonly x: number;
  readonly y: number;
}

export function useMoveByTitle(dialog: RefObject<HTMLElement | null>, movable: boolean): void {
  useEffect(() => (movable && dialog.current ? moveByTitle(dialog.current) : undefined), [dialog, movable]);
}

function moveByTitle(dialog: HTMLElement): () => void {
  /** How far it is from its own place. */
  let offset: Offset = { x: 0, y: 0 };
  let drag: { readonly pointerId: number; readonly start: Offset } | null = null;

  const move = ({ x, y }: Offset) => {
    const { left, right, top, bottom } = dialog.getBoundingClientRect();
    offset = {
      x: clamp(x, offset.x - left, offset.x + innerWidth - right),
      y: clamp(y, offset.y - top, offset.y + innerHeight - bottom),
    };
    dialog.style.translate = `${offset.x}px ${offset.y}px`;
  };
  const press = (event: PointerEvent) => {
    const title = titleAt(event, dialog);
    if (!title) return;
    title.setPointerCapture(event.pointerId);
    drag = { pointerId: event.pointerId, start: { x: offset.x - event.clientX, y: offset.y - event.clientY } };
  };
  /** What is being written keeps the keyboard. */
  const keepFocus = (event: MouseEvent) => {
    if (titleAt(event, dialog)) event.preventDefault();
  };
  const follow = ({ pointerId, clientX, clientY }: PointerEvent) => {
    if (pointerId === drag?.pointerId) move({ x: drag.start.x + clientX, y: drag.start.y + clientY });
  };
  const end = () => void (drag = null);
  const keepInside = () => {
    if (offset.x !== 0 || offset.y !== 0) move(offset);
  };

  const stop = new AbortController();
  const { signal } = stop;
  dialog.addEventListener('pointerdown', press, { signal });
  dialog.addEventListener('mousedown', keepFocus, { signal });
  dialog.addEventListener('pointermove', follow, { signal });
  dialog.addEventListener('pointerup', end, { signal });
  dialog.addEventListener('pointercancel', end, { signal });
  window.addEventListener('resize', keepInside, { signal });
  const size = new ResizeObserver(keepInside);
  size.observe(dialog);
  return () => {
    stop.abort();
    size.disconnect();
  };
}

/** The title, when the main button goes down on it and on no button in it. */
function titleAt({ target, button }: MouseEvent, dialog: HTMLElement): Element | null {
  if (button !== 0 || !(target instanceof Element) || target.closest('button')) return null;
  const title = dialog.querySelector('h1, h2');
  return title?.contains(target) ? title : null;
}
