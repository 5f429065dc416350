/** Holding the space bar turns the pointer into a hand that moves the view. So does the middle button by itself. */
import { deepActiveElement, isTextEntry } from '../../../kit/focus/elements.ts';
import type { CanvasElements } from '../canvas-elements.ts';
import { KeyboardFocus } from './keyboard-focus.ts';

/**
 * Focus anywhere inside one of these leaves the space bar to it, even with the pointer over the
 * canvas.
 */
const KEEPS_SPACE = 'select, [role="menu"], [role="listbox"], [role="dialog"], dialog, [popover]';
/** The space bar presses them, but only for those who came by key: after a click it would press the same once more. */
const PRESSED_BY_SPACE = 'button, input, summary, [role="button"], [role="slider"]';

export class SpacePan {
  readonly #viewport: HTMLElement;
  readonly #keyboardFocus = new KeyboardFocus();
  readonly #ends: (() => void)[] = [() => this.#keyboardFocus.dispose()];
  #isHeld = false;
  #isOver = false;
  /**
   * The pointer that drags, with its place at the press added to the scroll offset of that moment.
   * Undefined while nothing is dragged.
   */
  #grip: { readonly pointerId: number; readonly x: number; readonly y: number } | undefined;

  constructor({ viewport }: CanvasElements) {
    this.#viewport = viewport;
    const on = <Type extends keyof HTMLElementEventMap>(
      target: Window | HTMLElement,
      type: Type,
      listener: (event: HTMLElementEventMap[Type]) => void,
    ): void => {
      // Capturing lets the press be taken before anything inside the viewport hears of it.
      target.addEventListener(type, listener as EventListener, { capture: true });
      this.#ends.push(() => target.removeEventListener(type, listener as EventListener, { capture: true }));
    };
    on(viewport, 'pointerenter', () => (this.#isOver = true));
    on(viewport, 'pointerleave', () => (this.#isOver = false));
    on(viewport, 'pointerdown', (event) => this.#press(event));
    on(viewport, 'mousedown', (event) => void (event.button === 1 && event.preventDefault())); // the browser would scroll
    on(viewport, 'pointermove', (event) => this.#move(event));
    on(viewport, 'pointerup', () => this.#letGo());
    on(viewport, 'pointercancel', () => this.#letGo());
    // The release is heard on the window and ends the hold whatever has the focus or whichever
    // modifiers are down by then. Blur does the same, since a key let go in another window is not
    // reported here.
    on(window, 'keyup', ({ key }) => void (key === ' ' && this.#hold(false)));
    on(window, 'blur', () => this.#hold(false));
  }

  /** Whether the key is the hand's: then nobody else gets it. */
  takesKey(event: KeyboardEvent): boolean {
    const isPlain = !event.ctrlKey && !event.metaKey && !event.altKey && !event.isComposing;
    if (event.key !== ' ' || !isPlain || !this.#mayPan()) return false;
    if (event.type === 'keydown') {
      event.preventDefault(); // the browser would scroll
      this.#hold(true);
    }
    // A release counts as the hand's too, but the hold itself ends in the listener on the window.
    return true;
  }

  dispose(): void {
    this.#hold(false);
    for (const end of this.#ends) end();
  }

  /**
   * The order matters: text fields and menus refuse first, then a control reached by key, and only
   * then does the place of the pointer count. Focus inside the viewport is enough without the
   * pointer over it.
   */
  #mayPan(): boolean {
    const focused = deepActiveElement(document);
    if (!focused) return this.#isOver;
    if (isTextEntry(focused) || focused.closest(KEEPS_SPACE)) return false;
    if (focused.matches(PRESSED_BY_SPACE) && this.#keyboardFocus.isOn(focused)) return false;
    return this.#isOver || this.#viewport.contains(focused);
  }

  /**
   * The mark stays during a drag even when space is let go first, so the drag can finish. It goes
   * once neither key nor grip is left.
   */
  #hold(isHeld: boolean): void {
    this.#isHeld = isHeld;
    this.#viewport.toggleAttribute('data-panning', isHeld || this.#grip !== undefined);
  }

  #press(event: PointerEvent): void {
    // The middle button pans without the key, the main button only while space is held. Other
    // presses go on to the canvas untouched.
    if (event.button !== 1 && (!this.#isHeld || event.button !== 0)) return;
    event.preventDefault();
    event.stopPropagation();
    const { scrollLeft, scrollTop } = this.#viewport;
    this.#viewport.setPointerCapture(event.pointerId);
    // Scrolled to 100 and pressed at 300, x is 400. With the pointer moved to 250, the view
    // scrolls to 150, so the content follows the hand by 50.
    this.#grip = { pointerId: event.pointerId, x: scrollLeft + event.clientX, y: scrollTop + event.clientY };
    this.#hold(this.#isHeld);
  }

  #move({ pointerId, clientX, clientY }: PointerEvent): void {
    // A second finger or pen doesn't move the view, nor does a pointer without a grip.
    if (this.#grip?.pointerId !== pointerId) return;
    this.#viewport.scrollTo(this.#grip.x - clientX, this.#grip.y - clientY);
  }

  #letGo(): void {
    this.#grip = undefined;
    this.#hold(this.#isHeld);
  }
}
