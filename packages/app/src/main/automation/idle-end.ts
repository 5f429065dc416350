/** Ends an application that runs for other programs alone, when none of them has come for a while. Nobody else could. */

export interface IdleEndHost {
  /** An author has it open, or works in one of its windows. */
  readonly isNeeded: () => boolean;
  /** When a program was connected last, in the time of `performance.now`. */
  readonly lastUse: () => number;
  readonly end: () => void;
}

const PATIENCE = 600_000;
const LOOK_AGAIN = 10_000;

export function endWhenIdle({ isNeeded, lastUse, end }: IdleEndHost): void {
  let needed = performance.now();
  const timer = setInterval(() => {
    if (isNeeded()) needed = performance.now();
    if (performance.now() - Math.max(needed, lastUse()) < PATIENCE) return;
    clearInterval(timer);
    end();
  }, LOOK_AGAIN);
  timer.unref();
}
