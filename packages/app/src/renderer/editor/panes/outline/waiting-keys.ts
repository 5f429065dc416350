/**
 * Keys that are pressed while a new slide is on its way. Its author types on at once, so they are kept and pressed again
 * as soon as there is a field for them.
 */
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { typeAgain } from '../../commands/keys/typed-again.ts';
import { editorBridge } from '../../state/editor-page.ts';
import { typedCharacter } from '../../state/typed-keys.ts';

/** Beside what is typed. Those that move the caret lead from the title to the words below it. */
const KEPT = /^(Enter|Tab|Backspace|Delete|Home|End|Arrow.+)$/;

type KeptKey = Pick<KeyboardEvent, 'key' | 'shiftKey'> | 'paste' | 'new slide';

export class WaitingKeys {
  #keys: KeptKey[] | null = null;
  #isPasting = false;
  readonly #addSlide: () => void;

  constructor(addSlide: () => void) {
    this.#addSlide = addSlide;
  }

  get isWaiting(): boolean {
    return this.#keys !== null;
  }

  begin(): void {
    this.#keys ??= [];
  }

  /** @param begins whether keys wait from this one on, if they don't yet */
  take(event: KeyboardEvent, begins: () => boolean): void {
    const { key, shiftKey, ctrlKey, altKey, metaKey } = event;
    const pastes = (ctrlKey || metaKey) && !altKey && !shiftKey && key.toLowerCase() === 'v';
    const isPlain = !ctrlKey && !altKey && !metaKey;
    const isKept = pastes || typedCharacter(event) !== undefined || (KEPT.test(key) && isPlain);
    if (!isKept || (!this.#keys && !begins())) return;
    this.begin();
    this.#keys!.push(pastes ? 'paste' : { key, shiftKey });
    takeKey(event);
    event.preventDefault();
    event.stopPropagation(); // a block that has the keyboard would open
  }

  /** The keys for a new slide: what comes behind them is meant for that one. */
  newSlide(): void {
    if (this.#keys) this.#keys.push('new slide');
    else this.#addSlide();
  }

  /** Presses the keys in the field that has the keyboard now. One of them may lead on to another slide. */
  deliver(): void {
    if (this.#isPasting) return; // what is pasted may lead on to the next field
    const keys = this.#keys ?? [];
    this.#keys = null;
    for (const [index, kept] of keys.entries()) {
      if (typeof kept === 'object') {
        pressAgain(kept.key, kept.shiftKey);
        continue;
      }
      this.#keys = keys.slice(index + 1);
      if (kept === 'paste') void this.#paste();
      else this.#addSlide();
      return;
    }
  }

  async #paste(): Promise<void> {
    this.#isPasting = true;
    await editorBridge().performEdit('paste').catch(reportError);
    this.#isPasting = false;
    this.deliver();
  }
}

export const pressAgain = (key: string, shiftKey = false): void =>
  typeAgain(new KeyboardEvent('keydown', { key, shiftKey }));
