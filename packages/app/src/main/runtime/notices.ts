/** What a presentation has to tell its author beside its state. Whatever is told before the window listens waits for it. */
import type { RuntimeNotice } from '../../shared/contracts/runtime.ts';

export type Notice = Omit<RuntimeNotice, 'sessionId'>;

export class RuntimeNotices {
  readonly #listeners = new Set<(notice: Notice) => void>();
  readonly #waiting: Notice[] = [];

  tell(message: string): void {
    const notice = { message };
    if (this.#listeners.size === 0) this.#waiting.push(notice);
    for (const listener of this.#listeners) listener(notice);
  }

  subscribe(listener: (notice: Notice) => void): () => void {
    this.#listeners.add(listener);
    for (const notice of this.#waiting.splice(0)) listener(notice);
    return () => this.#listeners.delete(listener);
  }
}
