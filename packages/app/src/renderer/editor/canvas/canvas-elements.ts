/**
 * The elements of the canvas, from the outside in: the pane that scrolls, the room around the slide, the slide's size on
 * the screen, and the card on which slide and overlays lie in units of the slide.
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
  const pasteboard = inside(viewport, 'materialized-canvas-pasteboard');
  const size = inside(pasteboard, 'materialized-canvas-size');
  const card = inside(size, 'materialized-canvas-slide');
  card.dataset.awaiting = '';
  const slideHost = inside(card, 'materialized-slide-host');
  const overlays = inside(card, 'materialized-canvas-overlays');
  return { container, viewport, pasteboard, size, card, slideHost, overlays };
}
