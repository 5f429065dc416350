/** Whether the author works with keys or with the pointer, as of the last thing that was done. */
import { stillPointerMoves } from '../page/pointer-place.ts';
import { MODIFIER_KEYS } from './key-caps.ts';

export interface InputMode {
  /**
   * Called for each event that counts, also when the mode stays the same, so the receiver has to
   * tell a change from a repetition.
   */
  useKeys(keys: boolean): void;
}

/**
 * Listens on the window in the capture phase, ahead of handlers on the elements inside it.
 */
export function followInputMode(mode: InputMode, page: Window = window): () => void {
  const keyDown = (event: KeyboardEvent) => {
    // A modifier alone changes nothing, so holding Shift for a drag keeps the pointer mode.
    if (!MODIFIER_KEYS.has(event.key)) mode.useKeys(true);
  };
  const pointerMove = (event: Event) => {
    if (!stillPointerMoves.has(event)) mode.useKeys(false);
  };
  const pointerDown = () => mode.useKeys(false);
  page.addEventListener('keydown', keyDown, { capture: true });
  page.addEventListener('pointermove', pointerMove, { capture: true });
  page.addEventListener('pointerdown', pointerDown, { capture: true });
  return () => {
    page.removeEventListener('keydown', keyDown, { capture: true });
    page.removeEventListener('pointermove', pointerMove, { capture: true });
    page.removeEventListener('pointerdown', pointerDown, { capture: true });
  };
}
