/**
 * Where values stand that have to look for a place: on slices, on the parts of a stack, along lines. A label takes the
 * first spot in which it covers no other label; one that finds none is left out, since two on each other tell nothing.
 */
import { clamp, millionths } from '../../base/numbers/rounding.ts';
import { frameAround, frameCenter } from '../../geometry/plane.ts';
import type { Frame } from '../records/property-values.ts';
import { barFrame } from './bars-and-slices.ts';
import type { ChartContext, LabelSpot } from './context.ts';
import { covers, isShown, LabelRooms, liesWithin, plotRoom, rowHeight } from './label-rooms.ts';
import { valuePosition } from './layout.ts';
import { lineLabelSpots } from './line-labels.ts';
import { areaBase, labelInsideArea, pointX, seriesValue, standsAlone } from './lines-and-areas.ts';
import { sliceLabelSpots } from './slice-labels.ts';
import { estimatedWidth } from './text-widths.ts';
import { CHART_KINDS, cellKey, valueAt, valueText } from './values.ts';

interface Candidate extends LabelSpot {
  /** What must hold for the spot to be taken. */
  readonly fits?: (words: Frame) => boolean;
}

export function labelSpots(context: ChartContext): Map<number, LabelSpot> {
  const { elements, plot, chart } = context;
  const { draws } = CHART_KINDS[chart.chartType];
  if (draws === 'slice') return sliceLabelSpots(context);
  if (draws === 'line') return lineLabelSpots(context);
  const rooms = new LabelRooms(plot);
  const spots = new Map<number, LabelSpot>();
  for (const { kind, category, series } of elements) {
    const spot = kind === 'value' && firstFree(context, candidates(context, category, series), category, series, rooms);
    if (spot) spots.set(cellKey(context, category, series), spot);
  }
  return spots;
}

/** How high digits are, with some air. */
const DIGITS_OF_SIZE = 0.9;

function firstFree(
  context: ChartContext,
  spots: Iterable<Candidate>,
  category: number,
  series: number,
  rooms: LabelRooms,
): LabelSpot | undefined {
  const { size } = context.plot.values;
  const width = estimatedWidth(valueText(context, category, series), context.face) * size;
  const height = size * DIGITS_OF_SIZE;
  for (const { fits, ...spot } of spots) {
    const { frame, align = 'center' } = spot;
    const { x, y } = frameCenter(frame);
    const left = { left: frame.x, right: frame.x + frame.width - width, center: x - width / 2 };
    const words = { x: left[align], y: y - height / 2, width, height };
    if ((fits && !fits(words)) || !rooms.isFree(words)) continue;
    rooms.take(words);
    return { ...spot, frame: asWideAsWords(spot, width + size / 2) };
  }
  return undefined;
}

/** Words never break because their place is a little too narrow. */
function asWideAsWords({ frame, align }: LabelSpot, width: number): Frame {
  const left = { left: frame.x, right: frame.x + frame.width - width, center: frame.x + (frame.width - width) / 2 };
  return { ...frame, x: millionths(left[align ?? 'center']), width: millionths(width) };
}

function candidates(context: ChartContext, category: number, series: number): Iterable<Candidate> {
  const { draws, stacked } = CHART_KINDS[context.chart.chartType];
  if (draws === 'area') return areaSpots(context, category, series);
  if (stacked) return [segmentSpot(context, category, series)];
  return context.plot.values.every === 0 ? [] : barSpots(context, category, series);
}

// Bars beside each other

/**
 * At the end of its bar, in the middle or to one side: a neighbour that is shorter leaves room there. Above columns there
 * is a second row. No value stands on another bar.
 */
function* barSpots(context: ChartContext, category: number, series: number): Generator<Candidate> {
  const { plot, face } = context;
  const { size } = plot.values;
  const bar = barFrame(context, category, series);
  const way = valueAt(context, category, series) < 0 ? -1 : 1;
  const width = estimatedWidth(valueText(context, category, series), face) * size;
  const middle = frameCenter(bar);
  if (plot.horizontal) {
    const end = way > 0 ? bar.x + bar.width + plot.pad : bar.x - plot.pad - width;
    for (const aside of asides(size * DIGITS_OF_SIZE - bar.height)) {
      const frame = { x: end, y: middle.y - size / 2 + aside, width, height: size };
      yield { frame, align: way > 0 ? 'left' : 'right', fits: (words) => !coversBar(context, words) };
    }
    return;
  }
  const height = rowHeight(plot);
  const fits = (words: Frame) => liesWithin(words, plotRoom(plot), plot.slack) && !coversBar(context, words);
  for (const row of [0.5, 1.5]) {
    const y = way > 0 ? bar.y - row * height : bar.y + bar.height + row * height;
    for (const aside of asides(width - bar.width)) {
      yield { frame: frameAround({ x: middle.x + aside, y }, width, height), fits };
    }
  }
}

/** How far a label that is longer than its bar is thick may lean to both sides. */
const asides = (longer: number): readonly number[] => (longer > 0 ? [0, -longer / 2, longer / 2] : [0]);

function coversBar(context: ChartContext, words: Frame): boolean {
  const { plot, data } = context;
  const [from, length] = plot.horizontal ? [words.y - plot.top, words.height] : [words.x - plot.frame.x, words.width];
  const at = (place: number) => clamp(Math.floor(place / plot.slot), 0, data.categories.length - 1);
  for (let category = at(from); category <= at(from + length); category++) {
    for (const series of data.series.keys()) if (covers(barFrame(context, category, series), words)) return true;
  }
  return false;
}

// Stacks

/** In the middle of a part of a stacked bar that has room for it. */
function segmentSpot(context: ChartContext, category: number, series: number): Candidate {
  const frame = barFrame(context, category, series);
  return { frame, inside: true, fits: (words) => liesWithin(words, frame, context.plot.slack) };
}

/** Of the way to the next point, which a value further away would seem to belong to. */
const NEARER = 0.45;

/** In the middle of the area at its point, or a little before or behind it where the area is higher. */
function* areaSpots(context: ChartContext, category: number, series: number): Generator<Candidate> {
  const { plot, axis, data, stacks, face } = context;
  if (!stacks[series] || !isShown(plot, category)) return;
  const { size } = plot.values;
  const value = valueAt(context, category, series);
  const width = estimatedWidth(valueText(context, category, series), face) * size;
  const height = rowHeight(plot);
  const x = pointX(plot, category);
  const aside = width / 2 + size * 0.4;
  const spot = (away: number): Frame => {
    const point = clamp(category + away / plot.slot, 0, data.categories.length - 1);
    const base = areaBase(context, series, point, Math.sign(value));
    const middle = valuePosition(axis, base + seriesValue(context, series, point) / 2);
    return frameAround({ x: x + away, y: middle }, width, height);
  };
  if (standsAlone(context, series, category)) {
    // There lies no area: it stands beside its point.
    const isLast = category > 0 && category === data.categories.length - 1;
    yield { frame: { ...spot(0), x: isLast ? x - aside - width / 2 : x + aside - width / 2 } };
    return;
  }
  const fits = (words: Frame) => labelInsideArea(context, words, category, series);
  const isEnd = [-1, 1].some((step) => !data.numbers[category + step]?.[series]);
  const places = isEnd || aside < plot.slot * NEARER ? [0, aside, -aside] : [0];
  for (const away of places) yield { frame: spot(away), inside: true, fits };
}
