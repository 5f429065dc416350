/**
 * Headers are read from files that may be huge, damaged or made to do harm. So their readers ask for the few bytes
 * they need, one range after the other, and run here: over a file that is read as they go, or over bytes at hand.
 */

/** Bytes of a file from an offset on. At its end there are fewer than asked, possibly none: that is no failure. */
export type RangeReader = (offset: number, length: number) => Promise<Uint8Array>;

export interface ByteRange {
  readonly offset: number;
  readonly length: number;
}

/** A reader that asks for one range of bytes after the other, and doesn't know where they come from. */
export type PartReading<Result> = Generator<ByteRange, Result, Uint8Array>;

/** Many times as many chunks as any program writes into a file. A file of tiny ones must not fill the memory. */
export const MOST_CHUNKS = 100_000;

/** Asks for a range. Fewer bytes come back where the file ends. */
export function* part(offset: number, length: number): PartReading<Uint8Array> {
  return yield { offset, length };
}

export function readFromBytes<Result>(reading: PartReading<Result>, bytes: Uint8Array): Result {
  let step = reading.next();
  while (!step.done) {
    const { offset, length } = step.value;
    step = reading.next(bytes.subarray(offset, offset + length));
  }
  return step.value;
}

/** Readers go forward in small steps, so the file is read in stretches of at least this many bytes. */
const STRETCH = 4096;

export async function readFromFile<Result>(reading: PartReading<Result>, read: RangeReader): Promise<Result> {
  let stretch: Uint8Array = new Uint8Array();
  let start = 0;
  let step = reading.next();
  while (!step.done) {
    const { offset, length } = step.value;
    if (offset < start || offset + length > start + stretch.length) {
      stretch = await read(offset, Math.max(length, STRETCH));
      start = offset;
    }
    step = reading.next(stretch.subarray(offset - start, offset - start + length));
  }
  return step.value;
}
