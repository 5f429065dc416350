/**
 * The pane in which the slide lies: how large it is shown, and which part of it.
 *
 * Everything on the slide is laid out in its own units, and one transform of the card shows it at the zoom. Zooming
 * keeps a point of the slide under the same point of the pane: the pointer's, the middle of what is selected, or that of
 * the pane.
 */
import { frameCenter } from '@velmora/core/geometry/plane';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
import { followSelection } from '../../state/selection.ts';
import { limitedZoom, setFitScale, viewScale, zoomStore, zoomTo } from '../../state/zoom-store.ts';
import type { CanvasElements } from '../canvas-elements.ts';
import { type Insets, NO_INSETS, pasteboardFrame, reachablePart, roomAround } from './pasteboard.ts';
import { pinchFactor } from './wheel-zoom.ts';

/** Between the slide and the edges of its pane, in pixels. */
const FIT_PADDING = 24;
/** Above and below a fitted slide there is room for the buttons at the foot of the canvas. */
const BUTTON_ROOM = 40;
/** Turns of the wheel that follow so soon belong to one pinch, which holds on to its point. */
const PINCH_MS = 400;
const REST_MS = 200;
/** No text is painted farther down, in units of the slide. */
const FARTHEST = 8192;

interface Focus {
  readonly point: Point;
  /** Where it appears, in pixels from the corner of the pane. */
  readonly at: Point;
}

export class CanvasViewport {
  readonly #elements: CanvasElements;
  readonly #selected: () => Frame | undefined;
  readonly #ends: (() => void)[] = [];
  #slide: SlideSize = { width: 1920, height: 1080 };
  #pane: SlideSize = { width: 0, height: 0 };
  #insets: Insets = NO_INSETS;
  #scale = 0;
  #pasteboard: Frame = { x: 0, y: 0, width: 0, height: 0 };
  #pinch: (Focus & { readonly until: number }) | undefined;
  #focus: Focus | undefined;
  #rest: ReturnType<typeof setTimeout> | undefined;
  /** How far beyond the slide it is painted. */
  #reach = 0;

  constructor(elements: CanvasElements, selected: () => Frame | undefined) {
    this.#elements = elements;
    this.#selected = selected;
    const { viewport } = elements;
    const observer = new ResizeObserver(() => this.#measure());
    observer.observe(viewport);
    const wheel = (event: WheelEvent): void => this.#wheel(event);
    viewport.addEventListener('wheel', wheel, { passive: false });
    const scroll = (): void => this.#reachVisible();
    viewport.addEventListener('scroll', scroll, { passive: true });
    this.#ends.push(
      () => observer.disconnect(),
      () => viewport.removeEventListener('wheel', wheel),
      () => viewport.removeEventListener('scroll', scroll),
      zoomStore.subscribe(() => this.#place()),
      () => clearTimeout(this.#rest),
    );
    this.#measure();
    this.#ends.push(
      followSelection(({ slideId }, before) => {
        const isOther = before !== null && before.slideId !== slideId;
        if (isOther && zoomStore.getState().choice === 'fit') this.recenter(); // the last one was scrolled
      }),
    );
  }

  get scale(): number {
    return this.#scale;
  }

  get slideSize(): SlideSize {
    return this.#slide;
  }

  showSlide(size: SlideSize): void {
    if (size.width === this.#slide.width && size.height === this.#slide.height) return;
    this.#slide = size;
    this.#scale = 0;
    this.#measure();
  }

  /** What covers the edges of the pane. The slide is shown between it. */
  cover(insets: Insets): void {
    this.#insets = insets;
    this.#measure();
  }

  /** The part of the pane that nothing covers, in pixels of the window. */
  get clearBox(): DOMRect {
    const { left, top } = this.#elements.viewport.getBoundingClientRect();
    const { x, y, width, height } = this.#clear();
    return new DOMRect(left + x, top + y, width, height);
  }

  slidePoint({ clientX, clientY }: { readonly clientX: number; readonly clientY: number }): Point {
    const box = this.#elements.size.getBoundingClientRect();
    return { x: (clientX - box.left) / this.#scale, y: (clientY - box.top) / this.#scale };
  }

  /** Shows as much of the slide as holds the box, in its units. */
  fit(box: Frame): void {
    const part = reachablePart(box, this.#slide);
    if (!part) return;
    const { width, height } = this.#clear();
    const fits = Math.min((width - 2 * FIT_PADDING) / part.width, (height - 2 * BUTTON_ROOM) / part.height);
    this.#focus = { point: frameCenter(part), at: this.#clearCenter() };
    zoomTo(limitedZoom(fits));
    this.#place();
  }

  recenter(): void {
    this.#focus = { point: this.#slideCenter(), at: this.#clearCenter() };
    this.#place();
  }

  /** Scrolls no farther than it takes to show the box, in units of the slide. */
  bringIn(box: Frame): void {
    const { viewport } = this.#elements;
    const { left, top, right, bottom } = this.#insets;
    const start = this.#paneOf(box);
    const end = this.#paneOf({ x: box.x + box.width, y: box.y + box.height });
    const way = (from: number, to: number, near: number, far: number): number => {
      if (from < near) return from - near;
      return to > far ? Math.min(to - far, from - near) : 0;
    };
    viewport.scrollBy({
      left: way(start.x, end.x, left + FIT_PADDING, this.#pane.width - right - FIT_PADDING),
      top: way(start.y, end.y, top + FIT_PADDING, this.#pane.height - bottom - FIT_PADDING),
    });
  }

  dispose(): void {
    for (const end of this.#ends) end();
  }

  #slideCenter(): Point {
    return { x: this.#slide.width / 2, y: this.#slide.height / 2 };
  }

  /** The part of the pane that nothing covers. */
  #clear(): Frame {
    const { left, top, right, bottom } = this.#insets;
    const { width, height } = this.#pane;
    return { x: left, y: top, width: Math.max(1, width - left - right), height: Math.max(1, height - top - bottom) };
  }

  #clearCenter(): Point {
    return frameCenter(this.#clear());
  }

  #measure(): void {
    const { clientWidth: width, clientHeight: height } = this.#elements.viewport;
    if (width === 0 || height === 0) return; // it isn't shown
    this.#pane = { width, height };
    const clear = this.#clear();
    const fits = Math.min(
      (clear.width - 2 * FIT_PADDING) / this.#slide.width,
      (clear.height - 2 * BUTTON_ROOM) / this.#slide.height,
    );
    setFitScale(limitedZoom(fits));
    this.#place(true);
  }

  #wheel(event: WheelEvent): void {
    if (!event.ctrlKey && !event.metaKey) return;
    event.preventDefault();
    const next = limitedZoom(this.#scale * pinchFactor(event));
    if (next === this.#scale) return;
    const now = performance.now();
    const box = this.#elements.viewport.getBoundingClientRect();
    const held = this.#pinch && this.#pinch.until > now ? this.#pinch : undefined;
    const focus = held ?? {
      point: this.slidePoint(event),
      at: { x: event.clientX - box.left, y: event.clientY - box.top },
    };
    this.#pinch = { ...focus, until: now + PINCH_MS };
    this.#focus = focus;
    zoomTo(next);
  }

  #paneOf(point: Point): Point {
    const { scrollLeft, scrollTop } = this.#elements.viewport;
    return {
      x: (point.x - this.#pasteboard.x) * this.#scale - scrollLeft,
      y: (point.y - this.#pasteboard.y) * this.#scale - scrollTop,
    };
  }

  /** Gives everything its size at the zoom, and scrolls to where the focus is. */
  #place(isNewPane = false): void {
    const { viewport, pasteboard, size, card } = this.#elements;
    const state = zoomStore.getState();
    const scale = viewScale(state);
    const isFirst = this.#scale === 0;
    const isFitted = state.choice === 'fit';
    if (!isNewPane && !this.#focus && scale === this.#scale) return;
    if (this.#pane.width === 0) return;
    const at = this.#clearCenter();
    const middle = isFirst || isFitted ? this.#slideCenter() : this.#pointAt(at);
    const held = isNewPane || isFirst || isFitted ? undefined : this.#selectionInSight();
    const focus = this.#focus ?? held ?? { point: middle, at };
    this.#focus = undefined;

    const { width, height } = this.#slide;
    const board = pasteboardFrame(this.#slide, scale, this.#pane, this.#insets);
    this.#pasteboard = board;
    pasteboard.style.width = `${board.width * scale}px`;
    pasteboard.style.height = `${board.height * scale}px`;
    size.style.left = `${-board.x * scale}px`;
    size.style.top = `${-board.y * scale}px`;
    size.style.width = `${width * scale}px`;
    size.style.height = `${height * scale}px`;
    card.style.width = `${width}px`;
    card.style.height = `${height}px`;
    card.style.scale = String(scale);
    this.#setReach(roomAround(board, this.#slide));
    if (scale !== this.#scale) this.#rescaled(scale, isFirst);
    viewport.scrollTo((focus.point.x - board.x) * scale - focus.at.x, (focus.point.y - board.y) * scale - focus.at.y);
  }

  /** A long text takes its author farther than the pasteboard goes: he sees what he types there. */
  #reachVisible(): void {
    if (this.#scale === 0) return;
    const { x, y } = this.#pointAt({ x: 0, y: 0 });
    const { width, height } = this.#pane;
    const room = roomAround({ x, y, width: width / this.#scale, height: height / this.#scale }, this.#slide);
    if (room > this.#reach) this.#setReach(Math.min(room, FARTHEST));
  }

  #setReach(reach: number): void {
    if (reach === this.#reach) return;
    this.#reach = reach;
    this.#elements.card.style.setProperty('--canvas-reach', `${reach}px`);
  }

  #selectionInSight(): Focus | undefined {
    const box = this.#selected();
    const point = box && frameCenter(box);
    const at = point && this.#paneOf(point);
    const { x, y, width, height } = this.#clear();
    const isInSight = at && at.x >= x && at.y >= y && at.x <= x + width && at.y <= y + height;
    return isInSight ? { point, at } : undefined;
  }

  #pointAt(at: Point): Point {
    const { scrollLeft, scrollTop } = this.#elements.viewport;
    return {
      x: (scrollLeft + at.x) / this.#scale + this.#pasteboard.x,
      y: (scrollTop + at.y) / this.#scale + this.#pasteboard.y,
    };
  }

  /** Whatever keeps its size on the screen follows at once; what lies on the slide itself, once the zoom rests. */
  #rescaled(scale: number, isFirst: boolean): void {
    const { overlays, slideHost } = this.#elements;
    this.#scale = scale;
    overlays.style.setProperty('--vq-unit', `${scale}px`);
    const rest = (): void => {
      slideHost.removeAttribute('data-zooming');
      slideHost.style.setProperty('--vq-inverse-scale', String(1 / scale));
    };
    clearTimeout(this.#rest);
    if (isFirst) {
      rest();
      return;
    }
    slideHost.setAttribute('data-zooming', scale < 1 ? 'below' : '');
    this.#rest = setTimeout(rest, REST_MS);
  }
}
