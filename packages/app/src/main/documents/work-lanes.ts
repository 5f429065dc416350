/**
 * The order of all work on one presentation.
 *
 * Two things are taken in turns: the document and the files. A step of the document sees nobody else's changes until
 * it is done. Saving and reading take the files, and the document only for as long as they look at it or change it, so
 * that an author goes on typing while a slow drive writes. Whoever needs both takes the files first.
 */
import { AsyncLocalStorage } from 'node:async_hooks';
import { Turns } from '@velmora/core/base/async';
import { PresentationRuntimeError } from '@velmora/core/messages/request-errors';

/** `theme` and `media` steps hold the files too, since they write them. */
export type LaneName = 'system' | 'content' | 'theme' | 'media' | 'external';

type Held = 'files' | 'document';

const HOLDS: Readonly<Record<LaneName, readonly Held[]>> = {
  system: ['document'],
  content: ['document'],
  theme: ['files', 'document'],
  media: ['files', 'document'],
  external: ['files'],
};

interface Step {
  readonly holds: ReadonlySet<Held>;
  isRunning: boolean;
}

export class WorkLanes {
  readonly #turns: Readonly<Record<Held, Turns>> = { files: new Turns(), document: new Turns() };
  readonly #inside = new AsyncLocalStorage<Step>();
  #standing: 'open' | 'closing' | 'disposed' = 'open';

  get closing(): boolean {
    return this.#standing === 'closing';
  }

  get disposed(): boolean {
    return this.#standing === 'disposed';
  }

  admits(lane: LaneName): boolean {
    return this.#standing === 'open' || (this.#standing === 'closing' && lane === 'system');
  }

  /** Runs the work in its turn. Work that belongs to a running step of the same kind runs at once. */
  async enqueue<Result>(lane: LaneName, work: () => Promise<Result> | Result): Promise<Result> {
    if (!this.admits(lane)) throw new PresentationRuntimeError('unavailable', 'The presentation is closing');
    return this.enqueueAccepted(lane, work);
  }

  /** The same for work that was let in before the presentation began to close, or that closing needs. */
  async enqueueAccepted<Result>(lane: LaneName, work: () => Promise<Result> | Result): Promise<Result> {
    return this.#take(HOLDS[lane], work);
  }

  async #take<Result>([held, ...others]: readonly Held[], work: () => Promise<Result> | Result): Promise<Result> {
    if (held === undefined) return work();
    const outer = this.#inside.getStore();
    const holds = outer?.isRunning ? outer.holds : undefined;
    if (holds?.has(held)) return this.#take(others, work);
    if (held === 'files' && holds?.has('document')) {
      throw new Error('A step of the document would wait for the files, which may wait for it');
    }
    return this.#turns[held].take(async () => {
      const step: Step = { holds: new Set([...(holds ?? []), held]), isRunning: true };
      try {
        return await this.#inside.run(step, () => this.#take(others, work));
      } finally {
        step.isRunning = false;
      }
    });
  }

  /** Runs what outlives the step that begins it, such as a timer: it isn't a part of that step. */
  unscoped<Result>(work: () => Result): Result {
    return this.#inside.exit(work);
  }

  /** Lets in nothing but `system` steps. The answer opens the lanes again. */
  close(): () => void {
    if (this.#standing === 'open') this.#standing = 'closing';
    return () => {
      if (this.#standing === 'closing') this.#standing = 'open';
    };
  }

  /** Settles when everything that was let in so far is done. */
  async drain(): Promise<void> {
    await this.#turns.files.done();
    await this.#turns.document.done();
  }

  dispose(): void {
    this.#standing = 'disposed';
  }
}
