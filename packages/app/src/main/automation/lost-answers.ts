/**
 * Changes whose answer never went out, because the connection closed meanwhile. Whoever asked can't know what became of the
 * request and asks the same again: that one gets the answer of the first, and nothing is changed twice.
 */
import { createHash } from 'node:crypto';
import { METHODS, isMethodName } from '@velmora/core/automation/method-table';

/** After that, the same request means another change, in milliseconds. */
const KEPT = 600_000;

export interface AskedChange {
  readonly method: string;
  readonly params?: unknown;
  readonly root: string | undefined;
}

export class LostAnswers {
  readonly #lost = new Map<string, Promise<unknown>>();

  async answer(request: AskedChange, signal: AbortSignal, work: () => Promise<unknown>): Promise<unknown> {
    if (!changesAnew(request.method)) return work();
    const key = createHash('sha256').update(JSON.stringify(request)).digest('base64');
    const earlier = this.#lost.get(key);
    this.#lost.delete(key);
    // One that failed or was given up has changed nothing.
    const answer = earlier ? earlier.catch(work) : work();
    const keep = () => this.#keep(key, answer);
    if (signal.aborted) keep();
    else signal.addEventListener('abort', keep, { once: true });
    try {
      return await answer;
    } finally {
      signal.removeEventListener('abort', keep);
    }
  }

  #keep(key: string, answer: Promise<unknown>): void {
    this.#lost.set(key, answer);
    const forget = () => {
      if (this.#lost.get(key) === answer) this.#lost.delete(key);
    };
    answer.then(() => setTimeout(forget, KEPT).unref(), forget);
  }
}

/** Whether the same request changes something each time. */
function changesAnew(method: string): boolean {
  return isMethodName(method) && !METHODS[method].hints.readOnlyHint && !METHODS[method].hints.idempotentHint;
}
