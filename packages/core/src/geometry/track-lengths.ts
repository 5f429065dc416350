/**
 * The columns or rows of a table made to fill another length. All are multiplied by one factor, but none is drawn
 * shorter than its words need: that need is its floor.
 */
import { LEAST_POSITIVE } from '../base/numbers/rounding.ts';

/** The new lengths to write. A track whose floor is longer keeps its share, in case its words become fewer. */
export function stretchedTrackLengths(
  authored: readonly (number | undefined)[] | undefined,
  defaults: readonly number[],
  floors: readonly (number | undefined)[] | undefined,
  total: number,
): number[] {
  const tracks = defaults.map((length, index) => {
    const weight = authored?.[index] || length;
    const floor = floors?.[index] ?? 0;
    return { weight, floor, ratio: floor / weight };
  });
  const factor = stretchFactor(tracks, total);
  return tracks.map(({ weight }) => Math.max(weight * factor, LEAST_POSITIVE));
}

interface Track {
  readonly weight: number;
  readonly floor: number;
  /** The factor from which on the track is longer than its floor. */
  readonly ratio: number;
}

function stretchFactor(tracks: readonly Track[], total: number): number {
  const stretching = tracks.filter(({ weight }) => weight > 0).sort((a, b) => a.ratio - b.ratio);
  const least = stretching.find(({ floor }) => floor > 0)?.ratio;
  let floors = tracks.reduce((sum, { floor }) => sum + floor, 0);
  let factor = least ?? 1;
  if (total > floors) {
    let weights = 0;
    for (const [index, track] of stretching.entries()) {
      floors -= track.floor;
      weights += track.weight;
      factor = (total - floors) / weights;
      if (factor <= (stretching[index + 1]?.ratio ?? Infinity)) break;
    }
  }
  return Math.max(factor, least ?? 0);
}
