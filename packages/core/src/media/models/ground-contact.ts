/** When an animated model touches the ground: the height at which it rests, and the times when all feet are off. */
import { smallest } from '../../base/numbers/rounding.ts';
import type { FootTracks } from './strides.ts';
import { median, spread } from './strides.ts';

/** In seconds from the Action's start. */
export interface GlbFlight {
  readonly start: number;
  readonly end: number;
}

export function flightsOf({ feet, dt }: FootTracks, length: number, height: number): GlbFlight[] {
  const heights = feet.map((track) => track.map(([, y]) => y));
  const grounds = heights.map((each) => {
    const range = spread(each);
    if (range < 0.02 * height) return Infinity; // it never leaves the ground
    return smallest(each) + Math.min(Math.max(0.25 * range, 0.04 * height), 0.08 * height);
  });
  const samples = heights[0]?.length ?? 0;
  const flights: GlbFlight[] = [];
  let start = 0;
  for (let sample = 0; sample <= samples; sample++) {
    const isOver = sample === samples;
    if (!isOver && heights.every((each, foot) => each[sample]! > grounds[foot]!)) continue;
    const last = sample - 1;
    if (last > start) flights.push({ start: start * dt, end: isOver ? length : last * dt });
    start = sample + 1;
  }
  return flights;
}

/**
 * The lowest height at which the model holds still for the time of the window; null when it never does. The heights
 * are taken every `dt` seconds. Those of a repeating Action go on from its end to its start, which are one moment.
 */
export function groundHold(
  heights: readonly number[],
  dt: number,
  window: number,
  tolerance: number,
  repeats: boolean,
): number | null {
  const end = heights.length - 1;
  const steps = dt === 0 ? 0 : Math.min(end, Math.ceil(window / dt - 1e-6));
  const isWhole = steps === end;
  const laps = repeats ? [...heights, ...heights] : heights;
  const starts = repeats && !isWhole ? end : end - steps + 1;

  let lowest = Infinity;
  for (let start = 0; start < starts; start++) {
    const passesEnd = start + steps > end;
    const run = laps.slice(start, start + steps + (passesEnd ? 2 : 1));
    if (!(spread(run) <= tolerance)) continue; // nor do infinite heights hold
    const isTwice = passesEnd || (isWhole && repeats); // the moment that is both end and start
    lowest = Math.min(lowest, median(isTwice ? run.toSpliced(passesEnd ? end + 1 - start : 0, 1) : run));
  }
  return lowest === Infinity ? null : lowest;
}
