/** The caret of a field that nobody types in stops blinking: each blink would wake the screen. */
import { deepActiveElement, isTextEntry } from '../focus/elements.ts';

const QUIET_AFTER = 10_000;

const EVENTS = ['focusin', 'keydown', 'pointerdown', 'input'] as const;

export function installCaretQuiet(page: Window): () => void {
  // The field whose caret is stopped now, or null; `stir` takes the style from this one alone.
  let still: HTMLElement | null = null;
  let timer: number | undefined;
  const stir = () => {
    still?.style.removeProperty('caret-animation');
    still = null;
  };
  const quiet = () => {
    // Asked anew when the time is up, since the focus may have left the field meanwhile.
    const active = deepActiveElement(page.document);
    if (!isTextEntry(active)) return;
    still = active;
    still.style.setProperty('caret-animation', 'manual');
  };
  const heard = (event: Event) => {
    // At the window, `target` would name the shadow host; the path still begins with the field
    // inside.
    if (!isTextEntry(event.composedPath()[0])) return;
    stir();
    page.clearTimeout(timer);
    timer = page.setTimeout(quiet, QUIET_AFTER);
  };
  // A field that already has the focus is stilled at once, without the wait.
  quiet();
  for (const name of EVENTS) page.addEventListener(name, heard, { capture: true });
  return () => {
    for (const name of EVENTS) page.removeEventListener(name, heard, { capture: true });
    page.clearTimeout(timer);
    stir();
  };
}
