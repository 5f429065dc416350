/**
 * Heavy work that nobody asked for right now, such as painting pictures of slides, waits here until the author rests: no
 * input for a while, no button held, no preview or show running.
 */

/** Milliseconds without input that count as rest at all. */
const LEAST_REST = 150;

/** Milliseconds to wait; 0 is "now", and null "not before something changes". */
export type Wait = number | null;

type Holding = 'previewing' | 'pressing';

export interface RestGateOptions {
  readonly leastRest?: number;
  readonly now?: () => number;
}

export class RestGate {
  readonly #leastRest: number;
  readonly #now: () => number;
  readonly #held: Readonly<Record<Holding, Set<unknown>>> = {
    previewing: new Set(),
    pressing: new Set(),
  };
  readonly #listeners = new Set<() => void>();
  #lastInput = -Infinity;
  #showRuns = false;

  constructor({ leastRest = LEAST_REST, now = () => performance.now() }: RestGateOptions = {}) {
    this.#leastRest = leastRest;
    this.#now = now;
  }

  // ——— What happens

  input(at = this.#now()): void {
    this.#lastInput = Math.max(this.#lastInput, at);
  }

  previewing(holder: unknown, on: boolean): void {
    this.#set('previewing', holder, on);
  }

  pressing(holder: unknown, on: boolean): void {
    this.#set('pressing', holder, on);
  }

  showing(on: boolean): void {
    if (this.#showRuns === on) return;
    this.#showRuns = on;
    this.#tell();
  }

  /** The window is gone, whatever it did. */
  forget(holder: unknown): void {
    for (const kind of Object.keys(this.#held) as Holding[]) this.#set(kind, holder, false);
  }

  #set(kind: Holding, holder: unknown, on: boolean): void {
    const holders = this.#held[kind];
    if (holders.has(holder) === on) return;
    if (on) holders.add(holder);
    else holders.delete(holder);
    if (!on) this.input();
    this.#tell();
  }

  // ——— How things stand

  get pressed(): boolean {
    return this.#held.pressing.size > 0;
  }

  get held(): boolean {
    return this.#showRuns || this.#held.previewing.size > 0;
  }

  get showRuns(): boolean {
    return this.#showRuns;
  }

  // ——— How long to wait

  wait(rest: number): Wait {
    return this.held || this.pressed ? null : Math.max(0, this.#restsAt(rest) - this.#now());
  }

  /** For work that the author waits for: with no rest wanted, only what plays on the screen stands in its way. */
  waitToStart(rest: number): Wait {
    if (rest > 0) return this.wait(rest);
    return this.held ? null : 0;
  }

  /** The time at which the author has rested so long, if nothing happens until then. */
  #restsAt(rest: number): number {
    return this.#lastInput + Math.max(rest, this.#leastRest);
  }

  /** Settles once the wait is over. It is asked again after its time, and whenever something changes. */
  until(wait: () => Wait, signal?: AbortSignal): Promise<void> {
    return new Promise((settle, fail) => {
      let timer: NodeJS.Timeout | undefined;
      const end = () => {
        clearTimeout(timer);
        stopListening();
        signal?.removeEventListener('abort', abort);
      };
      const abort = () => {
        end();
        fail(signal?.reason as Error);
      };
      const look = () => {
        clearTimeout(timer);
        const left = wait();
        if (left === 0) {
          end();
          settle();
        } else if (left !== null) {
          timer = setTimeout(look, left);
        }
      };
      const stopListening = this.subscribe(look);
      signal?.addEventListener('abort', abort, { once: true });
      if (signal?.aborted) abort();
      else look();
    });
  }

  subscribe(listener: () => void): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }

  #tell(): void {
    for (const listener of this.#listeners) listener();
  }
}
