/** Shows the rulers while the author wants them, and leaves room for them beside the slide. */
import { viewStore } from '../../state/view-store.ts';
import { zoomStore } from '../../state/zoom-store.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { selectionBounds } from '../seen-places.ts';
import { NO_INSETS } from '../viewport/pasteboard.ts';
import { createRuler, RULER_THICKNESS } from './rulers.ts';

/**
 * Keeps two rulers in step with the view setting, the scrolling, the size of the pane and the
 * stores that are watched. Changes ask for a paint in the next animation frame, and the paint
 * measures the slide against the pane and hands both rulers the same scale and selection. Showing
 * or hiding also changes the insets of the viewport. The returned function ends all subscriptions
 * and must be called when the canvas goes away.
 */
export function createRulerFrame(context: CanvasContext): () => void {
  const { elements, session, store, viewport } = context;
  const { container, size, viewport: pane } = elements;
  const frame = document.createElement('div');
  frame.className = 'canvas-rulers';
  frame.hidden = true;
  container.append(frame);
  const [top, left] = [createRuler(frame, 'x'), createRuler(frame, 'y')];

  const paint = (): void => {
    // Scrolling and store changes still ask while the rulers are hidden; this spares them the
    // measuring.
    if (frame.hidden) return;
    const selection = selectionBounds(context);
    // The difference between the two rectangles is where the slide begins on the ruler. It is
    // negative once the slide is scrolled past the edge of the pane.
    const [slide, whole] = [size.getBoundingClientRect(), pane.getBoundingClientRect()];
    const { scale } = viewport;
    top({ length: whole.width, origin: slide.left - whole.left, scale, selection });
    left({ length: whole.height, origin: slide.top - whole.top, scale, selection });
  };
  let asked: number | undefined;
  const ask = (): void => {
    // Many changes before the next frame share one request; clearing the number first lets later
    // changes ask again.
    asked ??= requestAnimationFrame(() => {
      asked = undefined;
      paint();
    });
  };
  const show = (): void => {
    const { rulersVisible } = viewStore.getState();
    // Hidden and visible are opposites, so when they differ in value the frame already matches the
    // setting. Hidden true with visible false, for example, needs no work.
    if (frame.hidden !== rulersVisible) return;
    frame.hidden = !rulersVisible;
    viewport.cover(rulersVisible ? { ...NO_INSETS, left: RULER_THICKNESS, top: RULER_THICKNESS } : NO_INSETS);
    ask();
  };
  pane.addEventListener('scroll', ask, { passive: true });
  const observer = new ResizeObserver(ask);
  observer.observe(pane);
  const ends = [
    viewStore.subscribe(show),
    ...[store, session.runtime, zoomStore].map((source) => source.subscribe(ask)),
    () => pane.removeEventListener('scroll', ask),
    () => observer.disconnect(),
    () => void (asked !== undefined && cancelAnimationFrame(asked)),
  ];
  // Applies the setting as it stands now, since the frame starts out hidden.
  show();
  return () => {
    for (const end of ends) end();
  };
}
