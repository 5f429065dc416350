/** What the script hears of the page's own keys and clicks while no question is open. */
import type { FieldMenuRequest } from '../desktop-shell.ts';
import type { MenuKey, FromPage } from '../questions/drawn-questions.ts';

/** Tells whether a key event is an accelerator such as `CmdOrCtrl+Shift+K`. */
export type AcceleratorMatch = (event: KeyboardEvent, accelerator: string) => boolean;

type Say = (saying: FromPage) => void;

/** A longer press of Alt is meant for the pointer, such as for showing distances. */
const LONGEST_TAP = 400;

/** Alt pressed and released by itself, or F10, asks for the application's menus. */
export function listenForMenuBar(say: Say): void {
  let pressed: number | undefined;
  addEventListener(
    'keydown',
    (event) => {
      if (event.repeat || !event.isTrusted) return;
      const modified = event.ctrlKey || event.shiftKey || event.metaKey;
      pressed = event.key === 'Alt' && !modified ? event.timeStamp : undefined;
      if (event.key === 'F10' && !modified && !event.altKey) say({ say: 'menu-bar' });
    },
    true,
  );
  addEventListener(
    'keyup',
    (event) => {
      if (event.key === 'Alt' && pressed !== undefined && event.timeStamp - pressed < LONGEST_TAP) {
        say({ say: 'menu-bar' });
      }
      pressed = undefined;
    },
    true,
  );
  for (const name of ['pointerdown', 'pointermove', 'wheel', 'blur']) {
    addEventListener(name, () => (pressed = undefined), { capture: true, passive: true });
  }
}

/** Runs the entries of the application's menus by their accelerators, before the page hears of the key. */
export function listenForMenuKeys(matches: AcceleratorMatch, keys: () => readonly MenuKey[], say: Say): void {
  addEventListener(
    'keydown',
    (event) => {
      const found = event.isTrusted && keys().find(([accelerator]) => matches(event, accelerator));
      if (!found) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      say({ say: 'menu-key', entry: found[1] });
    },
    true,
  );
}

/** The browser's own menu never shows. Where the page has none either, a field that can be edited gets the host's. */
export function listenForFieldMenus(place: Window | HTMLElement, say: Say): void {
  place.addEventListener('contextmenu', (event) => {
    if (event.defaultPrevented) return;
    event.preventDefault();
    const { clientX: x, clientY: y, button, isTrusted } = event as MouseEvent;
    const field = editableUnder(event);
    if (field && isTrusted) say({ say: 'field-menu', field: { x, y, fromKeys: button !== 2, ...field } });
  });
}

/** Elements of a question come from another document, so they are told by their names and not by their classes. */
function editableUnder(event: Event): Pick<FieldMenuRequest, 'field' | 'selection'> | undefined {
  const target = event.composedPath()[0] as HTMLElement;
  if (target.matches?.('input, textarea')) {
    const { selectionStart, selectionEnd, value, readOnly, disabled } = target as HTMLInputElement;
    if (readOnly || disabled || selectionStart === null) return undefined; // a check box has no selection
    const field = target.localName === 'textarea' ? 'text-area' : 'input';
    return { field, selection: value.slice(selectionStart, selectionEnd ?? undefined) };
  }
  return target.isContentEditable ? { field: 'rich-text', selection: String(getSelection()) } : undefined;
}

/**
 * A menu that the keyboard opens comes up only when Enter is released, else that key would choose its first entry.
 * Gives false when the author left the window meanwhile.
 */
export function watchEnter(): () => Promise<boolean> {
  let held = false;
  let wake: ((released: boolean) => void) | undefined;
  const release = (released: boolean) => {
    held = false;
    wake?.(released);
    wake = undefined;
  };
  addEventListener('keydown', (event) => event.key === 'Enter' && (held = true), true);
  addEventListener('keyup', (event) => event.key === 'Enter' && release(true), true);
  addEventListener('blur', (event) => event.target === window && release(false), true);
  return () => {
    if (!held) return Promise.resolve(true);
    if (wake) return Promise.resolve(false); // another menu waits already
    return new Promise((settle) => (wake = settle));
  };
}
