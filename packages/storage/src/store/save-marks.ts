/**
 * By what a file tells that a window saved it, also one on another computer. Two people may have a folder of a shared
 * drive open, and the files themselves don't say who wrote them. So a window's save moves the time of each file's last
 * change back by a hundredth of a second at most, to a moment that another program hits once in ten thousand times.
 *
 * Nothing can be told where a drive counts time in longer steps. The client of a cloud drive makes each file anew, and
 * the mark is lost; but then it is the new file that tells.
 */
import type { BigIntStats } from 'node:fs';

/** In microseconds: the mark comes back in each of these steps, so that later saves have later times. */
const STEP = 10_000n;
const MARK = 7313n;
/** A file gets its name soon after it was written, in nanoseconds. A copy has the old time, and its name much later. */
const LONGEST_SAVE = 10_000_000_000n;
/** Whoever makes a file has written it, and given it its name and time, within two seconds. */
const LONGEST_MAKING = 2_000_000_000n;

/** The last marked moment before the file was written, in seconds. */
export function markedTime({ mtimeNs }: Pick<BigIntStats, 'mtimeNs'>): number {
  const written = mtimeNs / 1000n;
  const marked = written - ((written - MARK) % STEP);
  return (Number(marked) + 0.5) / 1e6; // drives and numbers round it
}

export function isMarkedAsSaved({ mtimeNs, ctimeNs }: Pick<BigIntStats, 'mtimeNs' | 'ctimeNs'>): boolean {
  return (mtimeNs / 1000n) % STEP === MARK && ctimeNs - mtimeNs < LONGEST_SAVE;
}

/**
 * How a file got what it says. `copied`: it was written before it came here, as what a cloud drive brings mostly was.
 * `rewritten`: a program on this computer wrote into the file that stood there. `new`: it was made just then.
 */
export type FileMaking = 'copied' | 'rewritten' | 'new';

export function fileMaking({ mtimeNs, ctimeNs, birthtimeNs }: FileTimes): FileMaking {
  if (ctimeNs - mtimeNs > LONGEST_MAKING) return 'copied';
  const isOlder = birthtimeNs > 0n && ctimeNs - birthtimeNs > LONGEST_MAKING; // not every drive notes that time
  return isOlder ? 'rewritten' : 'new';
}

type FileTimes = Pick<BigIntStats, 'mtimeNs' | 'ctimeNs' | 'birthtimeNs'>;
