/**
 * The control that somebody has gone to by key. One that was only clicked has the keyboard as well, though its author is
 * somewhere else by now; the browser itself takes it for chosen by key as soon as any key is pressed.
 */
import { deepActiveElement } from '../../../kit/focus/elements.ts';
import { MODIFIER_KEYS } from '../../../kit/help/key-caps.ts';

export class KeyboardFocus {
  readonly #listening = new AbortController();
  #usesKeys = false;
  #brought: Element | null = null;
  /** What had the keyboard when the window lost it: there it comes back to by itself. */
  #left: Element | null = null;

  constructor() {
    const options = { capture: true, signal: this.#listening.signal };
    const keyDown = ({ key }: KeyboardEvent): void => void (this.#usesKeys ||= !MODIFIER_KEYS.has(key));
    const pointerDown = (): void => {
      this.#usesKeys = false;
      this.#brought = null;
    };
    const focusIn = (): void => {
      const focused = deepActiveElement();
      if (focused !== this.#left) this.#brought = this.#usesKeys ? focused : null;
      this.#left = null;
    };
    const blur = ({ target }: FocusEvent): void => void (target === window && (this.#left = deepActiveElement()));
    window.addEventListener('keydown', keyDown, options);
    window.addEventListener('pointerdown', pointerDown, options);
    window.addEventListener('focusin', focusIn, options);
    window.addEventListener('blur', blur, options);
  }

  isOn(element: Element): boolean {
    return element === this.#brought;
  }

  dispose(): void {
    this.#listening.abort();
  }
}
