/** What a presentation has to tell its author beside its state. Whatever is told before the window listens waits for it. */
import type { RuntimeNotice } from '../../shared/contracts/runtime.ts';

export type Notice = Omit<RuntimeNotice, 'sessionId'>;

export class RuntimeNotices {
  readonly #listeners = new Set<(notice: Notice) => void>();
  #waiting: readonly Notice[] = [];
  #advice: string | undefined;
  #ofVersion: string | undefined;

  tell(message: string): void {
    this.#tell({ message });
  }

  /** Stays in view until it is withdrawn. */
  warn(message: string): void {
    this.#tell({ message, warning: true });
  }

  /** What is wrong with the files, until something else is or nothing any more. */
  advise(message: string | undefined): void {
    if (message === this.#advice) return;
    if (this.#advice !== undefined) this.withdraw(this.#advice);
    this.#advice = message;
    if (message !== undefined) this.warn(message);
  }

  /** Words are in a saved version, to which the notice leads. It takes the place of the one before. */
  tellOfVersion(message: string, version: string): void {
    if (this.#ofVersion !== undefined) this.withdraw(this.#ofVersion);
    this.#ofVersion = message;
    this.#tell({ message, version });
  }

  #tell(notice: Notice): void {
    if (this.#listeners.size === 0) this.#waiting = [...this.#waiting, notice];
    for (const listener of this.#listeners) listener(notice);
  }

  /** What it says no longer holds. */
  withdraw(message: string): void {
    this.#waiting = this.#waiting.filter((notice) => notice.message !== message);
    for (const listener of this.#listeners) listener({ message, withdrawn: true });
  }

  subscribe(listener: (notice: Notice) => void): () => void {
    this.#listeners.add(listener);
    const waiting = this.#waiting;
    this.#waiting = [];
    for (const notice of waiting) listener(notice);
    return () => this.#listeners.delete(listener);
  }
}
