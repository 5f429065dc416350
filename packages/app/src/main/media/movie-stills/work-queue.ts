/**
 * The turns of work on stills, for all windows together. What an output waits for comes first and always goes on;
 * everything else rests while a show runs, and begins anew afterwards.
 */
import type { RestGate } from '../../rest-gate.ts';

interface Entry {
  /**
   * Counts up from 1 with each call of take and stays with the entry, so that #putBack can find
   * its old place.
   */
  readonly order: number;
  readonly signal: AbortSignal | undefined;
  /**
   * Asked anew at each start and each reconsider, so work can become urgent while it waits.
   */
  readonly output: () => boolean;
  readonly run: (signal: AbortSignal) => Promise<unknown>;
  readonly settle: (value: unknown) => void;
  readonly fail: (error: unknown) => void;
}

export class StillWorkQueue {
  readonly #limit: number;
  readonly #gate: Pick<RestGate, 'held' | 'subscribe'>;
  readonly #waiting: Entry[] = [];
  readonly #running = new Map<Entry, AbortController>();
  #taken = 0;

  constructor(limit: number, gate: Pick<RestGate, 'held' | 'subscribe'>) {
    this.#limit = limit;
    this.#gate = gate;
    gate.subscribe(() => this.reconsider());
  }

  /** Nothing when the caller gave up while the work waited. */
  take<Result>(
    run: (signal: AbortSignal) => Promise<Result>,
    output: () => boolean,
    signal?: AbortSignal,
  ): Promise<Result | undefined> {
    if (signal?.aborted) return Promise.resolve(undefined);
    return new Promise((settle, fail) => {
      const leave = () => this.#leave(entry);
      const entry: Entry = {
        order: ++this.#taken,
        signal,
        output,
        run,
        settle(value) {
          signal?.removeEventListener('abort', leave);
          settle(value as Result | undefined);
        },
        fail(error) {
          signal?.removeEventListener('abort', leave);
          fail(error);
        },
      };
      this.#waiting.push(entry);
      signal?.addEventListener('abort', leave, { once: true });
      this.#start();
    });
  }

  reconsider(): void {
    if (this.#gate.held) {
      // Aborting only asks the work to stop. It holds its place in #running until its promise
      // settles, and #run then puts it back.
      for (const [entry, controller] of this.#running) if (!entry.output()) controller.abort(new Error('Held'));
    }
    this.#start();
  }

  #leave(entry: Entry): void {
    const place = this.#waiting.indexOf(entry);
    // Running work is no longer in the list; the caller's signal reaches it through the one that
    // #run combines.
    if (place < 0) return;
    this.#waiting.splice(place, 1);
    entry.settle(undefined);
  }

  #start(): void {
    // #run enters the entry in #running before its first await, so the size is already right at
    // the next turn of this loop.
    while (this.#running.size < this.#limit) {
      const urgent = this.#waiting.findIndex((entry) => entry.output());
      // With nothing urgent, an open gate gives 0, the oldest entry, and a held gate leaves -1, so
      // nothing starts.
      const place = urgent < 0 && !this.#gate.held ? 0 : urgent;
      const [entry] = place < 0 ? [] : this.#waiting.splice(place, 1);
      if (!entry) return;
      void this.#run(entry);
    }
  }

  async #run(entry: Entry): Promise<void> {
    const { signal, run, settle, fail } = entry;
    const own = new AbortController();
    this.#running.set(entry, own);
    try {
      settle(await run(signal ? AbortSignal.any([signal, own.signal]) : own.signal));
    } catch (error) {
      // Only an abort by the queue itself leads back to waiting, and the caller's promise stays
      // open meanwhile. If the caller gave up too, the error goes to him.
      if (own.signal.aborted && !signal?.aborted) this.#putBack(entry);
      else fail(error);
    } finally {
      // The place must be free before #start counts, or a full queue would stand still.
      this.#running.delete(entry);
      this.#start();
    }
  }

  #putBack(entry: Entry): void {
    // Keeps the order of asking: with 3 and 5 waiting, 4 goes between them, and 6 finds no later
    // one and goes to the end.
    const place = this.#waiting.findIndex(({ order }) => order > entry.order);
    this.#waiting.splice(place < 0 ? this.#waiting.length : place, 0, entry);
  }
}
