/** Work that waits: several items at once, and waits that a signal cuts short. */

/** So many files are read or written at once: more would only queue up in the file system. */
export const FILES_SIDE_BY_SIDE = 8;

/**
 * Runs the work on every item, a few at once, and gives the results in the order of the items. A failure doesn't
 * stop the others; the first one in that order is thrown when all are done. An abort ends the wait at once, and
 * no further item is begun.
 */
export async function sideBySide<Item, Result>(
  items: readonly Item[],
  work: (item: Item, index: number) => Promise<Result>,
  signal?: AbortSignal,
): Promise<Result[]> {
  const outcomes: PromiseSettledResult<Result>[] = [];
  const queue = items.entries(); // shared: each worker takes the next item of all
  const worker = async () => {
    for (const [index, item] of queue) {
      if (signal?.aborted) return;
      try {
        outcomes[index] = { status: 'fulfilled', value: await work(item, index) };
      } catch (reason) {
        outcomes[index] = { status: 'rejected', reason };
      }
    }
  };
  const workers = Array.from({ length: Math.min(FILES_SIDE_BY_SIDE, items.length) }, worker);
  await untilAborted(Promise.all(workers), signal);
  return outcomes.map((outcome) => {
    if (outcome.status === 'rejected') throw outcome.reason;
    return outcome.value;
  });
}

/**
 * The outcome of the operation, or what `aborted` makes of the signal's reason when the signal comes first; by
 * default that is thrown. The operation runs on, and nobody hears of its later failure.
 */
export function untilAborted<Result, Aborted = never>(
  operation: Promise<Result>,
  signal?: AbortSignal,
  aborted: (reason: unknown) => Aborted = thrown,
): Promise<Result | Aborted> {
  if (!signal) return operation;
  return new Promise((resolve, reject) => {
    const abort = () => {
      try {
        resolve(aborted(signal.reason));
      } catch (error) {
        reject(error);
      }
    };
    operation.then(resolve, reject).finally(() => signal.removeEventListener('abort', abort));
    if (signal.aborted) abort();
    else signal.addEventListener('abort', abort, { once: true });
  });
}

function thrown(reason: unknown): never {
  throw reason;
}

/** Runs work one piece at a time, in the order in which it is given. A failure reaches its own caller only. */
export class Turns {
  #last: Promise<unknown> = Promise.resolve();

  take<Result>(work: () => Promise<Result> | Result): Promise<Result> {
    const result = this.#last.then(work);
    this.#last = result.catch(() => undefined);
    return result;
  }

  /** Settles when everything given so far has been done. */
  async done(): Promise<void> {
    await this.#last;
  }
}
