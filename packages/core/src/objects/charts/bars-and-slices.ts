/** Bars, one on the other where they are stacked, and the slices of pies. Both grow from where they begin. */
import { millionths } from '../../base/numbers/rounding.ts';
import type { Frame } from '../records/property-values.ts';
import type { ChartContext, StackLayer } from './context.ts';
import { valueStretch } from './layout.ts';
import { CHART_KINDS, valueAt } from './values.ts';

// Stacks

/** A value this close to 0 adds nothing to a stack. */
const NOTHING = 1e-9;

/** One layer for each series, from the first. */
export function stackLayers(
  categories: number,
  series: number,
  value: (category: number, series: number) => number,
  breakPoints: readonly (readonly number[])[] = [],
): StackLayer[] {
  let base: StackLayer = {
    points: Float64Array.from({ length: categories }, (_, category) => category),
    gains: new Float64Array(categories),
    losses: new Float64Array(categories),
  };
  return Array.from({ length: series }, (_, place) => {
    const layer = mergeBreakPoints(base, breakPoints[place] ?? []);
    const at = (point: number) => valueBetween(point, (category) => value(category, place));
    const values = layer.points.map(at);
    base = values.every((each) => Math.abs(each) <= NOTHING)
      ? layer
      : {
          points: layer.points,
          gains: layer.gains.map((sum, point) => (values[point]! > NOTHING ? sum + values[point]! : sum)),
          losses: layer.losses.map((sum, point) => (values[point]! < -NOTHING ? sum + values[point]! : sum)),
        };
    return layer;
  });
}

/** On the straight line between two neighbouring categories. */
export function valueBetween(point: number, value: (category: number) => number): number {
  const category = Math.floor(point);
  const part = point - category;
  return part === 0 ? value(category) : value(category) * (1 - part) + value(category + 1) * part;
}

/** The layer with more points. They must be sorted. */
function mergeBreakPoints(layer: StackLayer, breakPoints: readonly number[]): StackLayer {
  if (breakPoints.length === 0) return layer;
  const merged: [point: number, gain: number, loss: number][] = [];
  let next = 0;
  for (const [index, point] of layer.points.entries()) {
    for (; next < breakPoints.length && breakPoints[next]! <= point; next++) {
      const added = breakPoints[next]!;
      if (added === point || index === 0) continue;
      const before = layer.points[index - 1]!;
      const part = (added - before) / (point - before);
      const between = (sums: Float64Array) => sums[index - 1]! + (sums[index]! - sums[index - 1]!) * part;
      merged.push([added, between(layer.gains), between(layer.losses)]);
    }
    merged.push([point, layer.gains[index]!, layer.losses[index]!]);
  }
  const column = (place: 0 | 1 | 2) => Float64Array.from(merged, (row) => row[place]);
  return { points: column(0), gains: column(1), losses: column(2) };
}

/** What the bar of a series rests on. */
function stackBase({ stacks }: ChartContext, category: number, series: number, value: number): number {
  const layer = stacks[series];
  if (!layer || value === 0) return 0;
  return (value > 0 ? layer.gains : layer.losses)[category]!;
}

// Bars

/** The bar as far as it has grown. All bars of a category grow alike, so a stack grows as a whole. */
export function barFrame(context: ChartContext, category: number, series: number, share = 1): Frame {
  const { chart, plot, axis } = context;
  const { frame, slot, inner, width, top, horizontal } = plot;
  const value = valueAt(context, category, series);
  const base = stackBase(context, category, series, value) * share;
  const along = valueStretch(axis, base, base + value * share);

  const group = (horizontal ? top : frame.x) + category * slot + (slot - inner) / 2;
  const across = CHART_KINDS[chart.chartType].stacked
    ? { start: millionths(group), length: millionths(inner) }
    : { start: millionths(group + series * width + width * 0.05), length: millionths(width * 0.9) };
  const [x, y] = horizontal ? [along, across] : [across, along];
  return { x: x.start, y: y.start, width: x.length, height: y.length };
}

// Slices

const QUARTER_TURN = Math.PI / 2;
export const FULL_TURN = 2 * Math.PI;
/** A path can't end where it began and still go all the way round. */
const NEARLY_ROUND = FULL_TURN - 0.000001;

/** Path data in the unit square. Angles run clockwise from the top; `hole` is a fraction of the radius. */
export function sliceGeometry(start: number, end: number, hole = 0): string {
  const to = Math.min(end, start + NEARLY_ROUND);
  const outer = ['M', point(start, 0.5), arc(start, to, 0.5)];
  const inner = hole > 0 ? ['L', point(to, 0.5 * hole), arc(to, start, 0.5 * hole)] : ['L 0.5 0.5'];
  return [...outer, ...inner, 'Z'].join(' ');
}

function point(angle: number, radius: number): string {
  return pair(0.5 + radius * Math.sin(angle), 0.5 - radius * Math.cos(angle));
}

function arc(from: number, to: number, radius: number): string {
  const pieces = Math.max(1, Math.ceil(Math.abs(to - from) / QUARTER_TURN - 1e-9));
  const angle = (to - from) / pieces;
  const reach = (4 / 3) * Math.tan(angle / 4);
  return Array.from({ length: pieces }, (_, piece) => {
    const [u, v] = [from + piece * angle, from + (piece + 1) * angle];
    const first = pair(
      0.5 + radius * (Math.sin(u) + reach * Math.cos(u)),
      0.5 - radius * (Math.cos(u) - reach * Math.sin(u)),
    );
    const second = pair(
      0.5 + radius * (Math.sin(v) - reach * Math.cos(v)),
      0.5 - radius * (Math.cos(v) + reach * Math.sin(v)),
    );
    return `C ${first} ${second} ${point(v, radius)}`;
  }).join(' ');
}

function pair(x: number, y: number): string {
  return `${millionths(x)} ${millionths(y)}`;
}
