/**
 * The elements of the canvas, from the outside in: the pane that scrolls, the room around the slide, and the slide's size
 * on the screen. In there lies the card, on which the slide is laid out in its own units and shown at the zoom; and above
 * it the overlays, in pixels of the screen, since the browser rounds lines before it scales them.
 */
export interface CanvasElements {
  readonly container: HTMLElement;
  readonly viewport: HTMLElement;
  readonly pasteboard: HTMLElement;
  readonly size: HTMLElement;
  readonly card: HTMLElement;
  /** Its shadow root holds the slide. */
  readonly slideHost: HTMLElement;
  readonly overlays: HTMLElement;
}

export function createCanvasElements(container: HTMLElement): CanvasElements {
  const inside = (parent: HTMLElement, className: string): HTMLElement => {
    const element = document.createElement('div');
    element.className = className;
    parent.append(element);
    return element;
  };
  const viewport = inside(container, 'materialized-canvas-viewport');
  viewport.tabIndex = -1;
  viewport.role = 'group'; // else nobody hears its name
  const pasteboard = inside(viewport, 'materialized-canvas-pasteboard');
  const size = inside(pasteboard, 'materialized-canvas-size');
  const card = inside(size, 'materialized-canvas-slide');
  card.dataset.awaiting = '';
  const slideHost = inside(inside(card, 'materialized-canvas-reach'), 'materialized-slide-host');
  const overlays = inside(size, 'materialized-canvas-overlays');
  return { container, viewport, pasteboard, size, card, slideHost, overlays };
}
