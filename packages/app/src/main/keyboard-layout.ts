/**
 * The author's keyboard: how it types "/", which opens the command palette. No program is told the layout here, but a
 * window's page knows what its keys type without Shift. Where "/" needs it, the first press that types one tells.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { US_LAYOUT, type KeyboardLayout, type SlashKey } from '@velmora/core/interface/commands/accelerators';
import type { Page, Window } from '@velmora/shell/desktop-shell';

export class KeyboardLayoutFollower {
  readonly #changed: (layout: KeyboardLayout) => void;
  #layout = US_LAYOUT;
  /** What the keys type, when they were looked at last. */
  #keys = '';
  readonly #learning = new Map<Page, string>();

  constructor(changed: (layout: KeyboardLayout) => void) {
    this.#changed = changed;
  }

  now(): KeyboardLayout {
    return this.#layout;
  }

  /** The system tells nobody that the author changed the layout, so each window is looked at when it is focused. */
  watch(window: Window): void {
    const { page } = window;
    const look = () => void this.#look(page).catch(() => undefined); // the page has just gone
    window.on('focus', look);
    page.on('loaded', () => {
      this.#learning.delete(page);
      look();
    });
    page.on('gone', () => this.#learning.delete(page));
  }

  async #look(page: Page): Promise<void> {
    const keys = (await page.runScript(READ_KEYS)) as readonly (readonly [code: string, key: string])[] | null;
    if (!keys) return;
    const typed = JSON.stringify(keys);
    const isNew = typed !== this.#keys;
    this.#keys = typed;
    if (keys.some(([, key]) => key === '/')) {
      this.#take({ key: '/', shift: false });
      return;
    }
    if (isNew) this.#take(null);
    if (this.#layout.slash || this.#learning.get(page) === typed) return;
    this.#learning.set(page, typed);
    const { code, shift } = (await page.runScript(LEARN_SLASH)) as { readonly code: string; readonly shift: boolean };
    const key = keys.find(([each]) => each === code)?.[1];
    if (key !== undefined && typed === this.#keys) this.#take({ key, shift });
  }

  #take(slash: SlashKey | null): void {
    if (sameData(slash, this.#layout.slash)) return;
    this.#layout = { ...this.#layout, slash };
    this.#changed(this.#layout);
  }
}

const READ_KEYS = `navigator.keyboard?.getLayoutMap().then((map) => [...map].sort()) ?? null`;

const LEARN_SLASH = `new Promise((learned) => {
  const listen = ({ key, code, shiftKey: shift, isTrusted }) => {
    if (key !== '/' || !isTrusted || code.startsWith('Numpad')) return;
    removeEventListener('keydown', listen, true);
    learned({ code, shift });
  };
  addEventListener('keydown', listen, true);
})`;
