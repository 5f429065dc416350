/** Hidden pages that share the work of one output: each takes the next part that nobody has begun. */
import { availableParallelism } from 'node:os';

export interface SharedWork<Part> {
  readonly parts: number;
  readonly signal?: AbortSignal | undefined;
  /** How many pages there may be at most. */
  readonly pages?: number;
  /** Opens a page, and gives the work there what makes a part. The signal ends it. */
  readonly withPage: (work: (make: MakePart<Part>) => Promise<void>, signal: AbortSignal) => Promise<void>;
  /** Gets the parts in order. */
  readonly take: (made: Part, part: number) => unknown;
}

export type MakePart<Part> = (part: number) => Promise<Part>;

/** More of them only wait for each other. */
const MOST_PAGES = 3;

/** No page goes on to its next part before the last one is taken: so no more than one of each page is held. */
export async function workSideBySide<Part>({
  parts,
  signal,
  pages = MOST_PAGES,
  withPage,
  take,
}: SharedWork<Part>): Promise<void> {
  const failed = new AbortController();
  const ending = signal ? AbortSignal.any([signal, failed.signal]) : failed.signal;
  let next = 0;
  let taken: Promise<unknown> = Promise.resolve();
  const work = async (make: MakePart<Part>) => {
    while (next < parts) {
      const part = next;
      next += 1;
      taken = Promise.all([make(part), taken]).then(([made]) => take(made, part));
      await taken;
    }
  };
  const most = Math.min(MOST_PAGES, pages, parts, availableParallelism() >> 1);
  const works = Array.from({ length: Math.max(1, most) }, () => withPage(work, ending));
  for (const each of works) each.catch((error: unknown) => failed.abort(error));
  await Promise.allSettled(works); // all pages are closed before anybody goes on
  ending.throwIfAborted();
}
