/**
 * Which window gets ready what its author may open next. One at a time has a turn, once everybody rests, and whoever
 * presses anything takes it back.
 */
import type { StillWorkQueue } from '../media/movie-stills/work-queue.ts';
import type { RestGate } from '../rest-gate.ts';

/** Milliseconds without input before a turn begins. */
const QUIET = 400;

export interface AheadPreparationsOptions {
  readonly gate: Pick<RestGate, 'until' | 'wait'>;
  readonly turns: Pick<StillWorkQueue, 'take'>;
  /** The window has a turn, or it was taken back. */
  readonly tell: (window: number, hasTurn: boolean) => void;
}

export class AheadPreparations {
  readonly #options: AheadPreparationsOptions;
  readonly #asking = new Map<number, AbortController>();

  constructor(options: AheadPreparationsOptions) {
    this.#options = options;
  }

  /** For one turn. */
  ask(window: number): void {
    if (this.#asking.has(window)) return;
    const ending = new AbortController();
    this.#asking.set(window, ending);
    void this.#run(window, ending.signal).catch(() => undefined); // it ended while it waited
  }

  /** The window is done, or gone. */
  end(window: number): void {
    this.#asking.get(window)?.abort();
    this.#asking.delete(window);
  }

  async #run(window: number, ended: AbortSignal): Promise<void> {
    const { gate, turns, tell } = this.#options;
    const isTaken = () => (gate.wait(0) === null ? 0 : null);
    const hold = async (): Promise<boolean> => {
      if (gate.wait(QUIET) !== 0) return false; // another window's turn took a while
      tell(window, true);
      await gate.until(isTaken, ended);
      this.#asking.delete(window);
      tell(window, false);
      return true;
    };
    do await gate.until(() => gate.wait(QUIET), ended);
    while (!(await turns.take(hold, () => false, ended)));
  }
}
