/** The controls over the slides. They come with the pointer and go when it rests. */
import { text } from '@velmora/core/interface/text/current-text';
import { ArrowLeft, ArrowRight, LayoutGrid, X } from 'lucide';
import { button, element, icon, titled } from './elements.ts';
import type { PresenterVoice } from './show-part.ts';

/** How long a resting pointer keeps them, in milliseconds. */
const REST = 2500;

export function controlBar({ command, signal }: PresenterVoice): HTMLElement {
  const { label, previous, next, goToSlide, end } = text.show.controls;
  const look = 'scene-icon-button';
  return element(
    'div',
    { class: 'glass vq-show-controls', role: 'toolbar', 'aria-label': label },
    titled(
      button(previous.label, look, () => command({ type: 'previous' }), icon(ArrowLeft)),
      previous,
    ),
    titled(
      button(next.label, look, () => command({ type: 'next' }), icon(ArrowRight)),
      next,
    ),
    titled(
      button(goToSlide.label, look, () => command({ type: 'go-to-open' }), icon(LayoutGrid)),
      goToSlide,
    ),
    element('i'),
    titled(
      button(end.label, look, () => signal({ signal: 'quit' }), icon(X)),
      end,
    ),
  );
}

/** Marks the page while its pointer moves. A resting one is hidden with what came with it. */
export function watchPointer(page: HTMLElement): () => void {
  let rest: ReturnType<typeof setTimeout> | undefined;
  const wake = ({ movementX, movementY }: PointerEvent): void => {
    if (movementX === 0 && movementY === 0) return; // the slide has moved below it
    page.classList.add('is-awake');
    clearTimeout(rest);
    rest = setTimeout(() => page.classList.remove('is-awake'), REST);
  };
  page.addEventListener('pointermove', wake);
  return () => {
    clearTimeout(rest);
    page.removeEventListener('pointermove', wake);
  };
}
