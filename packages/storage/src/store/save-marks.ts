/**
 * By what a file tells that a window saved it, also one on another computer. Two people may have a folder of a shared
 * drive open, and the files themselves don't say who wrote them. So a window's save moves the time of each file's last
 * change back by a hundredth of a second at most, to a moment that another program hits once in ten thousand times.
 *
 * Nothing can be told where a drive counts time in longer steps, or where a cloud drive made the file anew.
 */
import type { BigIntStats } from 'node:fs';

/** In microseconds: the mark comes back in each of these steps, so that later saves have later times. */
const STEP = 10_000n;
const MARK = 7313n;
/** A file gets its name soon after it was written, in nanoseconds. A copy has the old time, and its name much later. */
const LONGEST_SAVE = 10_000_000_000n;

/** The last marked moment before the file was written, in seconds. */
export function markedTime({ mtimeNs }: Pick<BigIntStats, 'mtimeNs'>): number {
  const written = mtimeNs / 1000n;
  const marked = written - ((written - MARK) % STEP);
  return (Number(marked) + 0.5) / 1e6; // drives and numbers round it
}

export function isMarkedAsSaved({ mtimeNs, ctimeNs }: Pick<BigIntStats, 'mtimeNs' | 'ctimeNs'>): boolean {
  return (mtimeNs / 1000n) % STEP === MARK && ctimeNs - mtimeNs < LONGEST_SAVE;
}
