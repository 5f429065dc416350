/**
 * Where the values of bars beside each other stand: at the ends of their bars, and never on or close to another one. A
 * value that is longer than its bar is thick leans to one side, or stands a row higher, where its neighbours leave room.
 */
import { clamp } from '../../base/numbers/rounding.ts';
import { frameAround, frameCenter } from '../../geometry/plane.ts';
import type { Frame, Point } from '../records/property-values.ts';
import { barFrame } from './bars-and-slices.ts';
import type { ChartContext, LabelSpot } from './context.ts';
import { covers, DIGITS_OF_SIZE, framedWords, LabelRooms, liesWithin, plotRoom, rowHeight } from './label-rooms.ts';
import { estimatedWidth } from '../paint/text-widths.ts';
import { cellKey, valueAt, valueText } from './values.ts';

export function barLabelSpots(context: ChartContext): Map<number, LabelSpot> {
  const { plot, data } = context;
  const spots = new Map<number, LabelSpot>();
  if (plot.values.every === 0) return spots;
  const rooms = new LabelRooms(plot);
  for (const [category, row] of data.numbers.entries()) {
    const measured = [...row.keys()].filter((series) => row[series]);
    const upright = categoryLabels(context, category, measured, rooms, false);
    const apart = upright.length < measured.length ? categoryLabels(context, category, measured, rooms, true) : upright;
    for (const { series, words } of apart.length > upright.length ? apart : upright) {
      rooms.take(words);
      const align = plot.horizontal ? (valueAt(context, category, series) < 0 ? 'right' : 'left') : undefined;
      const frame = framedWords(words, plot, align);
      spots.set(cellKey(context, category, series), align ? { frame, align } : { frame });
    }
  }
  return spots;
}

interface BarLabel {
  readonly series: number;
  readonly words: Frame;
}

/** @param apart lets them lean away from each other first, and not only where there is no other room */
function categoryLabels(
  context: ChartContext,
  category: number,
  measured: readonly number[],
  rooms: LabelRooms,
  apart: boolean,
): readonly BarLabel[] {
  const labels: BarLabel[] = [];
  const middle = (context.data.series.length - 1) / 2;
  for (const series of measured) {
    const side = apart ? Math.sign(series - middle) : 0;
    const others = labels.map(({ words }) => words);
    const words = labelPlaces(context, category, series, side).find(
      (place) =>
        rooms.isFree(place, others) &&
        (context.plot.horizontal || liesWithin(place, plotRoom(context.plot), context.plot.slack)) &&
        standsAtBar(context, place, category, series),
    );
    if (words) labels.push({ series, words });
  }
  return labels;
}

/** @param side to which it leans first: -1, 1, or 0 for none */
function labelPlaces(context: ChartContext, category: number, series: number, side: number): readonly Frame[] {
  const { plot, face } = context;
  const { size } = plot.values;
  const bar = barFrame(context, category, series);
  const way = valueAt(context, category, series) < 0 ? -1 : 1;
  const width = estimatedWidth(valueText(context, category, series), face) * size;
  const height = size * DIGITS_OF_SIZE;
  const { x, y } = frameCenter(bar);
  const asides = (longer: number): readonly number[] => {
    if (longer <= 0) return [0];
    if (side === 0) return [0, -longer / 2, longer / 2];
    const lean = longer / 2 + size * 0.15; // for some air between two that lean apart
    return [side * lean, 0, -side * lean];
  };
  if (plot.horizontal) {
    const end = x + way * (bar.width / 2 + plot.pad + width / 2);
    return asides(height - bar.height).map((aside) => frameAround({ x: end, y: y + aside }, width, height));
  }
  const row = rowHeight(plot);
  // In a low chart there is less than a row above the highest bar: its value stands closer to it.
  const room = way > 0 ? context.axis.headroom : context.axis.footroom;
  const nearest = clamp(room - height / 2, height / 2, row / 2);
  // Above a neighbour's value, and no farther from its bar than that needs.
  return [nearest, nearest + 1.2 * height, 1.5 * row].flatMap((distance) => {
    const end = y - way * (bar.height / 2 + distance);
    return asides(width - bar.width).map((aside) => frameAround({ x: x + aside, y: end }, width, height));
  });
}

/** So much nearer is the end of its own bar than any other. Else a value would be read as that of the other bar. */
const NEARER = 1.1;

/** The eye goes straight from a value to its bar: what lies aside seems to be so much further away. */
const SIDEWAYS = 5;

/** Whether the words cover no bar, and whoever reads them knows to which one they belong. */
function standsAtBar(context: ChartContext, words: Frame, category: number, series: number): boolean {
  const { plot, data } = context;
  const middle = frameCenter(words);
  const distanceOf = (at: number, other: number): number => {
    const bar = barFrame(context, at, other);
    const end = barEnd(context, at, other);
    const [right, down] = [Math.abs(end.x - middle.x), Math.abs(end.y - middle.y)];
    return plot.horizontal
      ? Math.hypot(right - words.width / 2, SIDEWAYS * Math.max(0, down - bar.height / 2))
      : Math.hypot(down, SIDEWAYS * Math.max(0, right - bar.width / 2));
  };
  const reach = distanceOf(category, series) * NEARER;
  const [from, length] = plot.horizontal ? [words.y - plot.top, words.height] : [words.x - plot.frame.x, words.width];
  const at = (place: number) => clamp(Math.floor(place / plot.slot), 0, data.categories.length - 1);
  for (let each = at(from - reach); each <= at(from + length + reach); each++) {
    for (const other of data.series.keys()) {
      if (covers(barFrame(context, each, other), words)) return false;
      const isOther = data.numbers[each]?.[other] && (each !== category || other !== series);
      if (isOther && distanceOf(each, other) < reach) return false;
    }
  }
  return true;
}

/** Where the bar has come to from 0. */
function barEnd(context: ChartContext, category: number, series: number): Point {
  const bar = barFrame(context, category, series);
  const { x, y } = frameCenter(bar);
  const way = valueAt(context, category, series) < 0 ? -1 : 1;
  return context.plot.horizontal ? { x: x + (way * bar.width) / 2, y } : { x, y: y - (way * bar.height) / 2 };
}
