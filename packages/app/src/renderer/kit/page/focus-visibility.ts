/**
 * Whether an element that gets the keyboard by code shows its ring: only when the author works with keys. Fields always
 * do, since there the ring tells where typing goes.
 */
import { isTextEntry } from '../focus/elements.ts';
import { MODIFIER_KEYS } from '../help/key-caps.ts';

interface VisibleFocusOptions extends FocusOptions {
  focusVisible?: boolean;
}

export function installFocusVisibility(page: Window & typeof globalThis): () => void {
  let usesKeys = false;
  const keyDown = (event: KeyboardEvent) => {
    if (!MODIFIER_KEYS.has(event.key)) usesKeys = true;
  };
  const pointerDown = () => {
    usesKeys = false;
  };
  // A menu of choices opened by the pointer would show its ring all the same.
  const mouseDown = (event: MouseEvent) => {
    if (event.defaultPrevented || event.button !== 0 || !(event.target instanceof Element)) return;
    const select = event.target.closest('select');
    if (select && !select.disabled) select.focus({ focusVisible: false } as VisibleFocusOptions);
  };

  const { prototype } = page.HTMLElement;
  const original = prototype.focus;
  const focus = function (this: HTMLElement, options?: VisibleFocusOptions) {
    const isAsAsked = usesKeys || options?.focusVisible !== undefined || isTextEntry(this);
    original.call(this, isAsAsked ? options : ({ ...options, focusVisible: false } as VisibleFocusOptions));
  };
  prototype.focus = focus;
  page.addEventListener('keydown', keyDown, { capture: true });
  page.addEventListener('pointerdown', pointerDown, { capture: true });
  page.document.addEventListener('mousedown', mouseDown, { capture: true });
  return () => {
    if (prototype.focus === focus) prototype.focus = original;
    page.removeEventListener('keydown', keyDown, { capture: true });
    page.removeEventListener('pointerdown', pointerDown, { capture: true });
    page.document.removeEventListener('mousedown', mouseDown, { capture: true });
  };
}
