/** Changes of a gradient's stops. Here positions are percentages, as the author sees them. */
import { hundredths, clamp } from '@velmora/core/base/numbers/rounding';
import { gradientStopPositions } from '@velmora/core/objects/paint/fills';
import type { Gradient, GradientStop } from '@velmora/core/objects/records/property-values';
import { fromPercent, toPercent } from '../fields/percent.ts';

/** Where each stop stands, from 0 to 100, also those that say nothing of it. */
export function stopPercents(stops: readonly GradientStop[]): readonly number[] {
  // gradientStopPositions works in fractions, so percentages are divided first and multiplied
  // afterwards. Rounding removes what floating point leaves behind, such as 7.000000000000001 for
  // 0.07 times 100.
  return gradientStopPositions(withPositions(stops, (percent) => percent / 100)).map((at) => hundredths(at * 100));
}

/** The gradient with its positions in percent, and back. Positions that are left out stay so. */
export function gradientInPercent<Kind extends Gradient>(fill: Kind): Kind {
  return { ...fill, stops: withPositions(fill.stops, toPercent) };
}
export function gradientOfPercent<Kind extends Gradient>(fill: Kind): Kind {
  return { ...fill, stops: withPositions(fill.stops, fromPercent) };
}

function withPositions(stops: readonly GradientStop[], change: (position: number) => number): readonly GradientStop[] {
  // Compared with undefined, since 0 is a position like the others.
  return stops.map((stop) => (stop.position === undefined ? stop : { ...stop, position: change(stop.position) }));
}

/** @param at in the middle of the widest gap when absent */
export function addGradientStop<Kind extends Gradient>(
  fill: Kind,
  at?: number,
): { readonly fill: Kind; readonly index: number } {
  const percents = stopPercents(fill.stops);
  const position = at ?? middleOfWidestGap(percents);
  // A stop at the very same place stays in front, because only a greater one counts as later. With
  // stops at 0, 50 and 100, a new one at 50 gets index 2.
  const later = percents.findIndex((percent) => percent > position);
  const index = later < 0 ? percents.length : later;
  // Every stop gets its place written down. Those without a position could otherwise shift when
  // their neighbours change.
  const placed = fill.stops.map((stop, place) => ({ ...stop, position: percents[place]! }));
  // Takes the colour of the stop before it, or of the first one when it is placed in front of them
  // all.
  const added = { color: fill.stops[Math.max(0, index - 1)]!.color, position };
  return { fill: { ...fill, stops: placed.toSpliced(index, 0, added) }, index };
}

function middleOfWidestGap(percents: readonly number[]): number {
  // Starting at -1 lets a gap of 0 count, so stops that all stand at 30 give 30. Of equal gaps the
  // first wins: 0, 50 and 100 give 25. With fewer than two stops it stays 50.
  let [widest, middle] = [-1, 50];
  for (let index = 1; index < percents.length; index += 1) {
    const [from, to] = [percents[index - 1]!, percents[index]!];
    if (to - from > widest) [widest, middle] = [to - from, hundredths((from + to) / 2)];
  }
  return middle;
}

export function removeGradientStop<Kind extends Gradient>(fill: Kind, index: number): Kind {
  if (fill.stops.length <= 2) return fill;
  const percents = stopPercents(fill.stops);
  // Written down for the same reason as when adding: the stops that remain keep the places they
  // had.
  const placed = fill.stops.map((stop, place) => ({ ...stop, position: percents[place]! }));
  return { ...fill, stops: placed.toSpliced(index, 1) };
}

/** Moves a stop past others too: they keep their places, and it takes its turn among them. */
export function moveGradientStop<Kind extends Gradient>(
  fill: Kind,
  index: number,
  to: number,
): { readonly fill: Kind; readonly index: number } {
  const percents = stopPercents(fill.stops);
  const moved = { ...fill.stops[index]!, position: hundredths(clamp(to, 0, 100)) };
  const others = fill.stops
    .map((stop, place) => ({ ...stop, position: percents[place]! }))
    .filter((_, place) => place !== index);
  // At equal places the stop stays on the side it came from. With stops at 0, 50 and 100, the
  // first moved to 50 keeps index 0, and the last moved to 50 keeps index 2.
  const isLater = (stop: { readonly position: number }, place: number) =>
    stop.position > moved.position || (stop.position === moved.position && place >= index);
  const later = others.findIndex(isLater);
  const next = later < 0 ? others.length : later;
  return { fill: { ...fill, stops: others.toSpliced(next, 0, moved) }, index: next };
}

export function reverseGradient<Kind extends Gradient>(fill: Kind): Kind {
  const percents = stopPercents(fill.stops);
  // Stops at 0, 20 and 100 become 100, 80 and 0, and turning the list round makes them ascend
  // again: 0, 80, 100.
  const stops = fill.stops.map(({ color }, place) => ({ color, position: hundredths(100 - percents[place]!) }));
  return { ...fill, stops: stops.toReversed() };
}

export function withStopColor<Kind extends Gradient>(fill: Kind, index: number, color: string): Kind {
  // An index that isn't there changes no colour, and a stop without a position stays without one.
  return { ...fill, stops: fill.stops.map((stop, place) => (place === index ? { ...stop, color } : stop)) };
}
