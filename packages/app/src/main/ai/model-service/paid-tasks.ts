/**
 * Tasks that are paid for and whose result isn't safe yet. Whoever asks for the same again goes on with the task that is
 * there: it costs nothing more, whatever broke off the first time.
 */
import { sha256 } from '@velmora/storage/files/digests';

/** How long Meshy keeps results, in milliseconds, for tasks that don't tell. */
const KEPT = 3 * 24 * 3_600_000;

export class PaidTasks {
  /** By what was asked. */
  readonly #open = new Map<string, { readonly id: string; readonly until: number }>();
  readonly #known = new Set<string>();

  get any(): boolean {
    return [...this.#open.values()].some(({ until }) => until > Date.now());
  }

  /** What tells a request from all others. Tasks belong to their account, so the key is a part of it. */
  static requestKey(...asked: readonly string[]): string {
    return sha256(new TextEncoder().encode(JSON.stringify(asked)));
  }

  find(request: string): string | undefined {
    const task = this.#open.get(request);
    return task && task.until > Date.now() ? task.id : undefined;
  }

  accepted(request: string, id: string): void {
    this.#open.set(request, { id, until: Date.now() + KEPT });
    this.#known.add(id);
  }

  /** Its result is safe, or there is none. */
  ended(request: string): void {
    this.#open.delete(request);
  }

  /** Whether the task was asked for here. */
  isKnown(id: string): boolean {
    return this.#known.has(id);
  }
}
