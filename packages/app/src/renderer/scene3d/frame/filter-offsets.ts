/**
 * By how much a picture is moved for each of the 16 that a filtered one is the sum of, in pixels. They lie close
 * together in the middle and thin out toward one and a half pixels, as the Blackman–Harris window does.
 */
import type { Point } from '@velmora/core/objects/records/property-values';

const COUNT = 16;
const REACH = 1.5;
const BINS = 4096;

/** The window's area up to each bin. */
const AREAS = windowAreas();

export const FILTER_OFFSETS: readonly Point[] = Array.from({ length: COUNT }, (_, index) => ({
  x: offsetAt(radicalInverse(index + 1, 2)),
  y: offsetAt(radicalInverse(index + 1, 3)),
}));

function windowAreas(): Float64Array {
  const areas = new Float64Array(BINS + 1);
  for (let bin = 1; bin <= BINS; bin += 1) {
    const turn = (2 * Math.PI * (bin - 0.5)) / BINS;
    const height = 0.35875 - 0.48829 * Math.cos(turn) + 0.14128 * Math.cos(2 * turn) - 0.01168 * Math.cos(3 * turn);
    areas[bin] = areas[bin - 1]! + height;
  }
  return areas;
}

/** @param share of the window's area, from 0 to 1 */
function offsetAt(share: number): number {
  const wanted = share * AREAS[BINS]!;
  let [low, high] = [0, BINS];
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    if (AREAS[middle]! < wanted) low = middle;
    else high = middle - 1;
  }
  return ((low / BINS) * 2 - 1) * REACH;
}

/** Numbers between 0 and 1 that never crowd: the digits of the index, mirrored at the point. */
function radicalInverse(index: number, base: number): number {
  let [rest, part, sum] = [index, 1 / base, 0];
  while (rest > 0) {
    sum += (rest % base) * part;
    rest = Math.floor(rest / base);
    part /= base;
  }
  return sum;
}
