/**
 * Reports on long work, at most one at a time and never closer together than an interval. Each says how things stand
 * when it is made, not when it was asked for.
 */

export interface ProgressPacer<State, Report> {
  /** Begins a new part of the work. The function it gives is called with each step that is done. */
  phase(reportOf: (stateOf: () => State) => Report | Promise<Report>): (stateOf: () => State) => void;
  /** Nothing is reported afterwards. */
  finish(): void;
}

/** @param firstAt the time of the first report, as `performance.now()` counts */
export function progressPacer<State, Report>(
  receive: (report: Report) => unknown,
  interval: number,
  firstAt: number,
): ProgressPacer<State, Report> {
  let next: (() => Report | Promise<Report>) | undefined;
  let phase = 0;
  let deadline = firstAt;
  let isRunning = false;
  let isStopped = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const schedule = () => {
    if (isStopped || isRunning || timer !== undefined || !next) return;
    timer = setTimeout(run, Math.max(0, deadline - performance.now()));
  };
  const run = async () => {
    timer = undefined;
    const make = next;
    if (!make || isStopped) return;
    next = undefined;
    isRunning = true;
    try {
      const report = await make();
      if (!isStopped) await receive(report);
    } catch {
      isStopped = true; // the work goes on without reports
    }
    isRunning = false;
    deadline = performance.now() + interval;
    schedule();
  };

  return {
    phase(reportOf) {
      const own = ++phase;
      next = undefined;
      return (stateOf) => {
        if (own !== phase) return;
        next = () => reportOf(stateOf);
        schedule();
      };
    },
    finish() {
      isStopped = true;
      clearTimeout(timer);
    },
  };
}
