/**
 * Long work in pieces: a generator that yields wherever it can be interrupted, and returns its result in the end.
 * Whoever needs the result at once drains it. Whoever has an event loop to keep alive runs it in slices; the result
 * is the same.
 */

/** Work that yields nothing and asks for nothing: a pause is only a chance to do something else. */
export type Resumable<Result> = Generator<unknown, Result>;

/** How many milliseconds of work go by before others get their turn. A turn for each pause would cost far more. */
const SLICE = 8;

/** Does all the work now. */
export function drained<Result>(work: Resumable<Result>): Result {
  let step = work.next();
  while (!step.done) step = work.next();
  return step.value;
}

/**
 * Does the work in slices and gives way between them. When the signal aborts, the work ends at its next pause, with
 * its `finally` blocks, and the signal's reason is thrown.
 */
export async function inSlices<Result>(
  work: Resumable<Result>,
  signal?: AbortSignal,
  giveWay: () => Promise<unknown> = nextTurn,
): Promise<Result> {
  try {
    signal?.throwIfAborted();
    let end = performance.now() + SLICE;
    for (;;) {
      const step = work.next();
      if (step.done) return step.value;
      if (performance.now() < end) continue;
      await giveWay();
      signal?.throwIfAborted();
      end = performance.now() + SLICE;
    }
  } finally {
    work.return(undefined as never); // does nothing once the work is done
  }
}

function nextTurn(): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve));
}
