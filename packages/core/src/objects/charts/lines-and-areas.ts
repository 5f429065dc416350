/**
 * Lines and stacked areas: one shape for each series, through points in the middle of each category's place. An area
 * whose values change their side goes over to the other pile on the way, at the place where it crosses 0.
 */
import { millionths } from '../../base/numbers/rounding.ts';
import { stackLayers, valueBetween } from './bars-and-slices.ts';
import type { ChartContext, LineTable, StackLayer } from './context.ts';
import { valuePosition, type ChartPlot, type ValueAxis } from './layout.ts';
import { valueAt, type ChartData, type ChartValues } from './values.ts';
import type { Frame } from '../records/property-values.ts';

/** The box of the shapes: as wide as the chart, from the highest value to the lowest. */
export function seriesFrame({ frame }: ChartPlot, { top, headroom, scale }: ValueAxis): Frame {
  return { x: frame.x, y: millionths(top + headroom), width: frame.width, height: millionths(scale) };
}

export function pointX({ frame, slot }: ChartPlot, category: number): number {
  return frame.x + (category + 0.5) * slot;
}

/** A place in the unit square of the series' frame. */
function unitPoint({ data, axis }: ChartContext, point: number, value: number): string {
  const { high, low } = axis;
  return `${millionths((point + 0.5) / data.categories.length)} ${millionths((high - value) / (high - low))}`;
}

/** How far a point without neighbours reaches to both sides, so that it can be seen. */
const ALONE = 0.03;

// Lines

/** The line through all points that have a number. Where one is missing, the line has a gap. */
export function lineGeometry(context: ChartContext, series: number): string {
  const { numbers, categories } = context.data;
  const isThere = (category: number) => Boolean(numbers[category]?.[series]);
  const parts: string[] = [];
  for (const category of categories.keys()) {
    if (!isThere(category)) continue;
    const at = (point: number) => unitPoint(context, point, valueAt(context, category, series));
    if (standsAlone(context, series, category)) parts.push(`M ${at(category - ALONE)} L ${at(category + ALONE)}`);
    else parts.push(`${isThere(category - 1) ? 'L' : 'M'} ${at(category)}`);
  }
  return parts.join(' ');
}

/** By category: how much of the line has been drawn when it reaches the point. */
export function lineReaches(context: ChartContext, series: number): Float64Array {
  const { plot, data, axis } = context;
  const reaches = new Float64Array(data.categories.length);
  let length = 0;
  for (const category of data.categories.keys()) {
    if (category > 0 && data.numbers[category]?.[series] && data.numbers[category - 1]?.[series]) {
      const [from, to] = [category - 1, category].map((each) => valuePosition(axis, valueAt(context, each, series)));
      length += Math.hypot(plot.slot, to! - from!);
    }
    reaches[category] = length;
  }
  return length > 0 ? reaches.map((reach) => reach / length) : reaches;
}

export function lineTables(values: ChartValues, axis: ValueAxis): LineTable[] {
  const { categories, series, numbers } = values.data;
  return series.map((_, place) => {
    const heights = Float64Array.from(categories, (_name, category) =>
      numbers[category]?.[place] ? valuePosition(axis, valueAt(values, category, place)) : NaN,
    );
    const next = new Int32Array(heights.length);
    for (let category = heights.length - 1; category >= 0; category--) {
      const follows = category + 1 < heights.length;
      const isThere = !Number.isNaN(heights[category]!);
      if (isThere) next[category] = follows && !Number.isNaN(heights[category + 1]!) ? next[category + 1]! : category;
      else next[category] = follows && Number.isNaN(heights[category + 1]!) ? next[category + 1]! : category + 1;
    }
    return { heights, next, least: rangeTable(heights, Math.min), most: rangeTable(heights, Math.max) };
  });
}

function rangeTable(heights: Float64Array, pick: (a: number, b: number) => number): Float64Array[] {
  const levels = [heights];
  for (let step = 1; step * 2 <= heights.length; step *= 2) {
    const below = levels.at(-1)!;
    levels.push(
      Float64Array.from({ length: heights.length - step * 2 + 1 }, (_, at) => pick(below[at]!, below[at + step]!)),
    );
  }
  return levels;
}

export function labelTouchesLine({ lines, plot }: ChartContext, box: Frame): boolean {
  const { frame, slot } = plot;
  const [top, bottom] = [box.y, box.y + box.height];
  const first = Math.max(0, Math.ceil((box.x - frame.x) / slot - 0.5));
  const place = Math.floor((box.x + box.width - frame.x) / slot - 0.5);
  return lines.some(({ heights, next, least, most }) => {
    const last = Math.min(heights.length - 1, place);
    const entersAt = (category: number) => {
      const [from, to] = [heights[category], heights[category + 1]];
      return from !== undefined && to !== undefined && segmentMeets(box, pointX(plot, category), from, slot, to);
    };
    if (entersAt(first - 1) || entersAt(last)) return true;
    for (let category = first; category < last; category++) {
      if (Number.isNaN(heights[category]!)) {
        category = next[category]! - 1;
        continue;
      }
      const end = Math.min(next[category]!, last);
      if (end > category) {
        const level = Math.floor(Math.log2(end - category + 1));
        const other = end - 2 ** level + 1;
        const low = Math.min(least[level]![category]!, least[level]![other]!);
        const high = Math.max(most[level]![category]!, most[level]![other]!);
        if (low <= bottom && high >= top) return true;
      }
      category = end;
    }
    return false;
  });
}

/** Whether the straight line from a point to the next category's meets the box. */
function segmentMeets(box: Frame, x: number, from: number, slot: number, to: number): boolean {
  if (Number.isNaN(from) || Number.isNaN(to)) return false;
  const start = Math.max(0, (box.x - x) / slot);
  const end = Math.min(1, (box.x + box.width - x) / slot);
  if (start > end) return false;
  const [a, b] = [from + (to - from) * start, from + (to - from) * end];
  return Math.min(a, b) <= box.y + box.height && Math.max(a, b) >= box.y;
}

// Areas

/** The most points that the areas of a chart are drawn with. Each area repeats the crossings of those below it. */
const MAX_AREA_POINTS = 200_000;

/** How many series a chart of areas shows, from the first. */
export function areaSeriesShown(data: ChartData): number {
  let points = data.categories.length;
  let all = 0;
  for (const series of data.series.keys()) {
    points += zeroCrossings(data, series).length;
    all += points;
    if (all > MAX_AREA_POINTS) return series;
  }
  return data.series.length;
}

/** Places between two categories where the series changes its side. */
function zeroCrossings(data: ChartData, series: number): number[] {
  const crossings: number[] = [];
  for (let category = 0; category + 1 < data.categories.length; category++) {
    const [from, to] = [valueAt({ data }, category, series), valueAt({ data }, category + 1, series)];
    if (from * to < 0) crossings.push(category + from / (from - to));
  }
  return crossings;
}

export function areaLayers(values: ChartValues): StackLayer[] {
  const { data } = values;
  const shown = areaSeriesShown(data);
  const crossings = Array.from({ length: shown }, (_, series) => zeroCrossings(data, series));
  return stackLayers(data.categories.length, shown, (category, series) => valueAt(values, category, series), crossings);
}

/** Where a number is missing, the area has a gap, as a line has. */
export function areaGeometry(context: ChartContext, series: number): string {
  const { points, gains, losses } = context.stacks[series]!;
  const values = points.map((point) => seriesValue(context, series, point));
  const outline = ({ sign, first, last }: SignRun) => {
    const base = sign < 0 ? losses : gains;
    const places = Array.from({ length: last - first + 1 }, (_, index) => first + index);
    const edge = places.map((at) => unitPoint(context, points[at]!, base[at]! + values[at]!));
    const back = places.reverse().map((at) => unitPoint(context, points[at]!, base[at]!));
    return `M ${[...edge, ...back].join(' L ')} Z`;
  };
  const runs = signRuns(values, (at) => hasArea(context, series, points[at]!, points[at + 1]!)).map(outline);
  const alone = [...context.data.categories.keys()].filter((category) => standsAlone(context, series, category));
  if (runs.length + alone.length === 0) return outline({ sign: 1, first: 0, last: points.length - 1 });
  return [...runs, ...alone.map((category) => narrowArea(context, series, category))].join(' ');
}

/** Between two places of which both neighbours have a number. */
function hasArea({ data }: ChartContext, series: number, from: number, to: number): boolean {
  return [Math.floor(from), Math.ceil(to)].every((category) => data.numbers[category]?.[series]);
}

/** Whether neither neighbour has a number. */
export function standsAlone({ data }: Pick<ChartContext, 'data'>, series: number, category: number): boolean {
  const [before, here, after] = [-1, 0, 1].map((step) => data.numbers[category + step]?.[series]);
  return Boolean(here) && !before && !after;
}

function narrowArea(context: ChartContext, series: number, category: number): string {
  const value = valueAt(context, category, series);
  const base = areaBase(context, series, category, Math.sign(value));
  const [from, to] = [category - ALONE, category + ALONE];
  const corners = [
    [from, base + value],
    [to, base + value],
    [to, base],
    [from, base],
  ] as const;
  return `M ${corners.map(([point, height]) => unitPoint(context, point, height)).join(' L ')} Z`;
}

/** Also between two categories. */
export function seriesValue(context: ChartContext, series: number, point: number): number {
  return valueBetween(point, (category) => valueAt(context, category, series));
}

/** Points over which a series stays on one side of 0. */
interface SignRun {
  readonly sign: number;
  readonly first: number;
  readonly last: number;
}

function signRuns(values: Float64Array, isThere: (at: number) => boolean): SignRun[] {
  const runs: SignRun[] = [];
  for (let at = 0; at + 1 < values.length; at++) {
    const sign = Math.sign(values[at]! + values[at + 1]!);
    const last = runs.at(-1);
    if (sign === 0 || !isThere(at)) continue; // nothing to be seen between the two
    if (last?.sign === sign && last.last === at) runs[runs.length - 1] = { ...last, last: at + 1 };
    else runs.push({ sign, first: at, last: at + 1 });
  }
  return runs;
}

/** Whether a label lies in the area of its series all the way. */
export function labelInsideArea(context: ChartContext, box: Frame, category: number, series: number): boolean {
  const room = roomInArea(context, box, category, series);
  const { slack } = context.plot;
  return room !== undefined && box.y >= room.top - slack && box.y + box.height <= room.bottom + slack;
}

/** Between which heights the area of a series lies all the way from the left side of a label to its right one. */
export function roomInArea(
  context: ChartContext,
  { x, width }: Pick<Frame, 'x' | 'width'>,
  category: number,
  series: number,
): { readonly top: number; readonly bottom: number } | undefined {
  const { plot, axis, data } = context;
  const sign = Math.sign(valueAt(context, category, series));
  const last = data.categories.length - 1;
  const [from, to] = [x, x + width].map((side) => (side - plot.frame.x) / plot.slot - 0.5) as [number, number];
  if (sign === 0 || from < -0.000001 || to > last + 0.000001) return undefined;
  let [top, bottom] = [-Infinity, Infinity];
  const bends = Array.from(
    { length: Math.max(0, Math.floor(to) - Math.ceil(from) + 1) },
    (_, at) => Math.ceil(from) + at,
  );
  for (const point of [from, ...bends, to]) {
    const at = Math.min(last, Math.max(0, point));
    const value = seriesValue(context, series, at);
    if (!hasArea(context, series, at, at) || Math.sign(value) !== sign) return undefined;
    const base = areaBase(context, series, at, sign);
    const edges = [valuePosition(axis, base), valuePosition(axis, base + value)];
    top = Math.max(top, Math.min(...edges));
    bottom = Math.min(bottom, Math.max(...edges));
  }
  return { top, bottom };
}

/** What the area rests on at a place between categories. */
export function areaBase({ stacks }: ChartContext, series: number, point: number, sign: number): number {
  const { points, gains, losses } = stacks[series]!;
  const sums = sign < 0 ? losses : gains;
  let [low, high] = [0, points.length - 1];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (points[middle]! < point) low = middle + 1;
    else high = middle;
  }
  if (low === 0 || points[low] === point) return sums[low]!;
  const part = (point - points[low - 1]!) / (points[low]! - points[low - 1]!);
  return sums[low - 1]! + (sums[low]! - sums[low - 1]!) * part;
}
