/**
 * The size of words that are being typed. Without it the host would lay all of them out in a page of its own with each
 * key, and a table can have thousands. Once its author pauses they are measured there like all else.
 */
import type { HeldWords } from '../../../../shared/contracts/runtime.ts';
import type { RuntimeStore } from '../../../session/runtime-store.ts';

const PAUSE_MS = 1000;

export class HeldSize {
  readonly #runtime: Pick<RuntimeStore, 'holdWords'>;
  #held: HeldWords['size'] | undefined;
  #pause: ReturnType<typeof setTimeout> | undefined;

  constructor(runtime: Pick<RuntimeStore, 'holdWords'>) {
    this.#runtime = runtime;
  }

  /** Comes before what was typed, which waits for the end of its turn. */
  typed(words: HeldWords): void {
    if (words.size !== this.#held) this.#runtime.holdWords(words);
    this.#held = words.size;
    clearTimeout(this.#pause);
    this.#pause = setTimeout(() => this.end(), PAUSE_MS);
  }

  end(): void {
    clearTimeout(this.#pause);
    if (this.#held) this.#runtime.holdWords(null);
    this.#held = undefined;
  }
}
