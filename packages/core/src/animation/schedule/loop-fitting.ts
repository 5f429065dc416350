/** A loop that a video can repeat: whole frames, into which everything that goes on fits. */
import { largest, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import { ANIMATION_FRAME_RATE } from '../../objects/motion-defaults.ts';
import type { RestLoop } from '../records.ts';
import { LOOP_TOLERANCE, loopMisfit, presentationSharedLoopPeriod } from '../steps/waiting-loops.ts';

/** Shows, movies and checks look for the same loops; otherwise a loop would jump where one takes over from another. */
export const REST_LOOP: RestLoop = { frameRate: ANIMATION_FRAME_RATE, longest: 60 };

export interface LoopPeriods {
  /** Of steps. They begin again together. */
  readonly loops: readonly number[];
  /** Of Actions that the camera follows: they must repeat exactly, or the whole picture would jump. */
  readonly followed: readonly number[];
  /** Of other Actions, which fit as well as they can. */
  readonly others: readonly number[];
}

/** Loops of days aren't searched frame by frame. */
const MOST_CANDIDATES = 100_000;

/** The shortest period that fits best; nothing when steps or followed Actions never line up. */
export function frameFittedLoopPeriod(
  { loops, followed, others }: LoopPeriods,
  { frameRate, longest }: RestLoop,
): number | undefined {
  const bound = largest([...loops, ...followed, ...others], longest);
  const frame = 1 / frameRate;
  const base = loops.length > 0 ? presentationSharedLoopPeriod(loops, bound) : frame;
  if (base === undefined) return undefined;
  const unit = base * Math.max(1, Math.ceil(frame / base - LOOP_TOLERANCE));

  // Of less than half of an Action none fits better than one whole.
  const first = Math.max(1, Math.floor(largest([...followed, ...others], 0) / 2 / unit));
  const last = Math.min(first + MOST_CANDIDATES, Math.floor((wholeMicroseconds(bound) + 1e-6) / unit));
  let best: number | undefined;
  let misfit = Infinity;
  for (let count = first; count <= last && misfit >= LOOP_TOLERANCE; count += 1) {
    const period = wholeMicroseconds(Math.max(1, Math.round(count * unit * frameRate)) / frameRate);
    if (followed.some((each) => loopMisfit(period, each) >= LOOP_TOLERANCE)) continue;
    const missed = largest(
      others.map((each) => loopMisfit(period, each)),
      0,
    );
    if (missed < misfit - LOOP_TOLERANCE) [best, misfit] = [period, missed];
  }
  return best;
}
