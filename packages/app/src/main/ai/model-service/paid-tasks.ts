/**
 * Tasks that are paid for and whose result isn't safe yet. Whoever asks for the same after something broke off goes on with
 * the task that is there, and pays nothing more.
 */
import { sha256 } from '@velmora/storage/files/digests';

interface PaidTask {
  /** What was asked. */
  readonly request: string;
  /** Until then Meshy keeps it, in milliseconds. */
  readonly until: number;
  /** Somebody waits for its result. Asking for the same again then means another one. */
  isFollowed: boolean;
}

const KEPT = 3 * 24 * 3_600_000;

export class PaidTasks {
  /** By their ids. */
  readonly #open = new Map<string, PaidTask>();
  readonly #known = new Set<string>();

  /** What tells a request from all others. Tasks belong to an account, so its key is a part of it. */
  static requestKey(...asked: readonly string[]): string {
    return sha256(new TextEncoder().encode(JSON.stringify(asked)));
  }

  get any(): boolean {
    return [...this.#open.values()].some(({ until }) => until > Date.now());
  }

  /** The id of a task that was left. */
  take(request: string): string | undefined {
    for (const [id, task] of this.#open) {
      if (task.request !== request || task.isFollowed || task.until <= Date.now()) continue;
      task.isFollowed = true;
      return id;
    }
    return undefined;
  }

  accepted(request: string, id: string): string {
    this.#open.set(id, { request, until: Date.now() + KEPT, isFollowed: true });
    this.#known.add(id);
    return id;
  }

  /** Nobody waits for its result any more. */
  left(id: string): void {
    const task = this.#open.get(id);
    if (task) task.isFollowed = false;
  }

  /** Its result is safe, or there is none. */
  ended(id: string): void {
    this.#open.delete(id);
  }

  /** Whether the task was asked for here. */
  isKnown(id: string): boolean {
    return this.#known.has(id);
  }
}
