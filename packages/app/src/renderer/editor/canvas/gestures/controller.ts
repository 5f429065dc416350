/**
 * Runs one gesture at a time. Several moves of the pointer can come in one frame of the display: the last one counts, and
 * none is left out before the button is let go.
 */
import { DRAG_THRESHOLD } from '../../geometry/screen-distances.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { endGesture } from '../canvas-store.ts';
import type { Gesture, PointerPlace } from './gesture.ts';

interface Press {
  readonly gesture: Gesture;
  readonly pointerId: number;
  readonly slideId: string | null;
  readonly from: PointerPlace;
  last: PointerPlace;
  isDragged: boolean;
  /** A move that hasn't been worked through. */
  frame?: number | undefined;
  /** The button was let go while no input is taken. */
  isReleased?: boolean;
}

const MODIFIERS: ReadonlySet<string> = new Set(['Shift', 'Alt', 'Meta', 'Control']);

export class GestureController {
  readonly #context: CanvasContext;
  readonly #ends: (() => void)[] = [];
  #press: Press | undefined;

  constructor(context: CanvasContext) {
    this.#context = context;
    const on = <Type extends keyof WindowEventMap>(
      type: Type,
      listener: (event: WindowEventMap[Type]) => void,
      capture = false,
    ): void => {
      window.addEventListener(type, listener, { capture });
      this.#ends.push(() => window.removeEventListener(type, listener, { capture }));
    };
    on('pointermove', (event) => this.#moved(event));
    on('pointerup', (event) => this.#released(event));
    on('pointercancel', (event) => event.pointerId === this.#press?.pointerId && this.cancel());
    on('blur', () => this.cancel());
    on('keydown', (event) => this.#key(event), true);
    on('keyup', (event) => this.#key(event), true);
    const { runtime } = context.session;
    this.#ends.push(
      runtime.subscribe(() => {
        const isPaused = runtime.getState().inputPausedReason !== null;
        if (this.#press?.isReleased && !isPaused) this.#finish();
      }),
    );
  }

  /** From the press on; the gesture's objects may have moved by now. */
  get isActive(): boolean {
    return this.#press !== undefined;
  }

  start(event: PointerEvent, gesture: Gesture): void {
    this.cancel();
    const from = this.place(event);
    const { slideId } = this.#context.store.getState();
    this.#press = { gesture, pointerId: event.pointerId, slideId, from, last: from, isDragged: false };
    event.preventDefault(); // the browser would select words, or drag a picture
    this.#context.elements.viewport.focus({ preventScroll: true });
  }

  place(event: MouseEvent): PointerPlace {
    return {
      client: { x: event.clientX, y: event.clientY },
      slide: this.#context.viewport.slidePoint(event),
      ...modifiersOf(event),
    };
  }

  /** Ends the gesture without a trace. */
  cancel(): void {
    const press = this.#press;
    if (!press) return;
    press.gesture.cancel?.();
    this.#end(press);
  }

  /** What is shown has changed: a gesture goes on as long as it still makes sense. */
  cancelStale(): void {
    const press = this.#press;
    if (!press) return;
    const isElsewhere = this.#context.store.getState().slideId !== press.slideId;
    if (isElsewhere || press.gesture.stillApplies?.() === false) this.cancel();
  }

  dispose(): void {
    this.cancel();
    for (const end of this.#ends) end();
  }

  #moved(event: PointerEvent): void {
    const press = this.#press;
    if (!press || event.pointerId !== press.pointerId || press.isReleased) return;
    if ((event.buttons & 1) === 0) {
      this.cancel(); // the button was let go outside of the window
      return;
    }
    press.gesture.trace?.(event);
    this.#drag(press, this.place(event));
  }

  #drag(press: Press, to: PointerPlace): void {
    press.last = to;
    if (!press.isDragged) {
      const { client } = press.from;
      if (Math.hypot(to.client.x - client.x, to.client.y - client.y) < DRAG_THRESHOLD) return;
      press.isDragged = true;
      this.#context.elements.viewport.setPointerCapture(press.pointerId);
      if (press.gesture.begin?.(press.from) === false) {
        this.cancel();
        return;
      }
    }
    press.frame ??= requestAnimationFrame(() => this.#work(press));
  }

  #work(press: Press): void {
    if (press.frame !== undefined) cancelAnimationFrame(press.frame);
    press.frame = undefined;
    if (press.gesture.stillApplies?.() === false) this.cancel();
    else press.gesture.drag?.(press.last);
  }

  #released(event: PointerEvent): void {
    const press = this.#press;
    if (!press || event.pointerId !== press.pointerId) return;
    if (press.isDragged) {
      press.last = this.place(event);
      this.#work(press);
      if (this.#press !== press) return;
    }
    // Nothing can be written while a save or a closing waits: what was dragged stays where it is until then.
    press.isReleased = true;
    if (this.#context.session.runtime.getState().inputPausedReason === null) this.#finish();
  }

  #finish(): void {
    const press = this.#press!;
    const { gesture, isDragged, last } = press;
    if (isDragged) gesture.commit?.();
    this.#end(press);
    if (!isDragged) gesture.click?.(last);
  }

  #end(press: Press): void {
    this.#press = undefined;
    if (press.frame !== undefined) cancelAnimationFrame(press.frame);
    const { elements, painter, store } = this.#context;
    if (elements.viewport.hasPointerCapture(press.pointerId)) elements.viewport.releasePointerCapture(press.pointerId);
    press.gesture.end?.();
    painter.preview(null);
    endGesture(store);
  }

  #key(event: KeyboardEvent): void {
    const press = this.#press;
    if (!press) return;
    if (event.key === 'Escape' && event.type === 'keydown') {
      takeKey(event);
      this.cancel();
    } else if (MODIFIERS.has(event.key) && press.isDragged && !press.isReleased) {
      this.#drag(press, { ...press.last, ...modifiersOf(event) });
    }
  }
}

function modifiersOf(event: MouseEvent | KeyboardEvent): Pick<PointerPlace, 'shift' | 'alt' | 'command'> {
  return { shift: event.shiftKey, alt: event.altKey, command: event.ctrlKey || event.metaKey };
}
