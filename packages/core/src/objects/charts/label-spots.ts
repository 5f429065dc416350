/**
 * Where values stand that have to look for a place: on slices, on the parts of a stack, along lines. A label takes the
 * first spot in which it covers no other label; one that finds none is left out, since two on each other tell nothing.
 */
import { millionths } from '../../base/numbers/rounding.ts';
import { frameCenter } from '../../geometry/plane.ts';
import type { Frame } from '../records/property-values.ts';
import { barFrame } from './bars-and-slices.ts';
import type { ChartContext, LabelSpot } from './context.ts';
import { valuePosition, type ChartPlot } from './layout.ts';
import { areaBase, labelInsideArea, labelTouchesLine, pointX } from './lines-and-areas.ts';
import { sliceLabelSpots } from './slice-labels.ts';
import { estimatedBox } from './text-widths.ts';
import { CHART_KINDS, cellKey, labelLines, valueAt, type ChartElement } from './values.ts';

interface Candidate extends LabelSpot {
  /** What must hold for the spot to be taken. */
  readonly fits?: (words: Frame) => boolean;
  /** Lines that are longer break. */
  readonly most?: number;
}

export function labelSpots(context: ChartContext): Map<number, LabelSpot> {
  if (CHART_KINDS[context.chart.chartType].draws === 'slice') return sliceLabelSpots(context);
  const { elements, plot } = context;
  const rooms = new LabelRooms(plot.values.size);
  const spots = new Map<number, LabelSpot>();
  const values = elements.filter(({ kind }) => kind === 'value');
  const upwards = CHART_KINDS[context.chart.chartType].draws === 'line' ? categoriesOnNames(context) : undefined;
  /** Where the last label of a category stands, where lines run above each other. */
  const reached = new Map<number, number>();
  for (const { category, series } of upwards ? inOrderOfLines(context, values, upwards) : values) {
    const lines = labelLines(context, category, series);
    const last = reached.get(category);
    const follows = (y: number) => last === undefined || (upwards?.[category] ? y <= last : y >= last);
    const taken = firstFree(context, candidates(context, category, series), lines, rooms, follows);
    if (!taken) continue;
    spots.set(cellKey(context, category, series), taken);
    if (upwards) reached.set(category, taken.frame.y);
  }
  return spots;
}

/** By category: whether a line runs so low that there is no room for its value between it and the names. */
function categoriesOnNames({ plot, lines, data }: ChartContext): readonly boolean[] {
  const lowest = plot.top + plot.plotHeight + plot.slack - rowHeight(plot);
  return data.categories.map((_, category) => lines.some(({ heights }) => heights[category]! > lowest));
}

const rowHeight = ({ band }: ChartPlot) => millionths(band * 0.8);

/** So that numbers stand above each other like their lines: from the highest down, or from the lowest up. */
function inOrderOfLines(
  context: ChartContext,
  values: readonly ChartElement[],
  upwards: readonly boolean[],
): readonly ChartElement[] {
  const rank = ({ category, series }: ChartElement) =>
    valueAt(context, category, series) * (upwards[category] ? 1 : -1);
  return values.toSorted((a, b) => a.category - b.category || rank(a) - rank(b));
}

function firstFree(
  { plot, face }: ChartContext,
  spots: Iterable<Candidate>,
  lines: readonly string[],
  rooms: LabelRooms,
  follows: (y: number) => boolean,
): LabelSpot | undefined {
  const { size } = plot.values;
  for (const { fits, most = Infinity, ...spot } of spots) {
    if (!follows(spot.frame.y)) continue;
    const box = estimatedBox(lines, face, most / size);
    const [width, height] = [box.width * size, box.height * size];
    const { frame, align = 'center' } = spot;
    const { x, y } = frameCenter(frame);
    const left = { left: frame.x, right: frame.x + frame.width - width, center: x - width / 2 };
    const words = { x: left[align], y: y - height / 2, width, height };
    if ((fits && !fits(words)) || !rooms.take(words)) continue;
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
  if (draws === 'line') return lineSpots(context, category, series);
  return stacked ? [segmentSpot(context, category, series)] : [];
}

function liesWithin(box: Frame, frame: Frame, slack: number): boolean {
  return (
    box.x >= frame.x - slack &&
    box.y >= frame.y - slack &&
    box.x + box.width <= frame.x + frame.width + slack &&
    box.y + box.height <= frame.y + frame.height + slack
  );
}

// Stacks

/** In the middle of a part of a stacked bar that has room for it. */
function segmentSpot(context: ChartContext, category: number, series: number): Candidate {
  const frame = barFrame(context, category, series);
  return { frame, inside: true, fits: (words) => liesWithin(words, frame, context.plot.slack) };
}

function* areaSpots(context: ChartContext, category: number, series: number): Generator<Candidate> {
  const { plot, axis, data, stacks } = context;
  const value = valueAt(context, category, series);
  if (!stacks[series] || !isShown(context, category)) return;
  const height = rowHeight(plot);
  const base = areaBase(context, series, category, Math.sign(value));
  const y = valuePosition(axis, base + value / 2) - height / 2;
  const x = pointX(plot, category);
  const gap = plot.values.size * 0.4;
  const fits = (words: Frame) => labelInsideArea(context, words, category, series);
  const spot = (left: number) => ({ x: left, y, width: plot.slot, height });
  if (data.categories.length === 1) yield { frame: spot(x - plot.slot / 2) }; // between one point and none lies no area
  else if (category === 0) yield { frame: spot(x + gap), align: 'left', inside: true, fits };
  else if (category === data.categories.length - 1) {
    yield { frame: spot(x - gap - plot.slot), align: 'right', inside: true, fits };
  } else yield { frame: spot(x - plot.slot / 2), inside: true, fits };
}

// Lines

/**
 * Above a gain and below a loss, then in rows further away: first where neither lines nor names are, then on a line, and
 * only then on a name.
 */
function* lineSpots(context: ChartContext, category: number, series: number): Generator<Candidate> {
  const { plot, axis, data } = context;
  if (!isShown(context, category)) return;
  const value = valueAt(context, category, series);
  const height = rowHeight(plot);
  const anchor = valuePosition(axis, value);
  const x = pointX(plot, category) - plot.slot / 2;
  const rows = Array.from({ length: Math.min(data.series.length, MOST_ROWS) + 1 }, (_, row) => row);
  const [above, below] = [rows.map((row) => anchor - (row + 1) * height), rows.map((row) => anchor + row * height)];
  const free = freeSide(context, category, series, height * 2);
  const rooms = free === 'below' ? [...below, ...above] : free ? [...above, ...below] : inTurns(value, above, below);
  const frames = rooms
    .map((y) => ({ x, y, width: plot.slot, height }))
    .filter((frame) => liesWithin(frame, plot.frame, plot.slack));
  const isAboveNames = ({ y, height: high }: Frame) => y + high <= plot.top + plot.plotHeight + plot.slack;
  const isClear = (words: Frame) => isAboveNames(words) && !labelTouchesLine(context, words);
  for (const fits of [isClear, isAboveNames, () => true]) for (const frame of frames) yield { frame, fits };
}

const inTurns = (value: number, above: readonly number[], below: readonly number[]) =>
  above.flatMap((y, row) => (value < 0 ? [below[row]!, y] : [y, below[row]!]));

/** Where another line runs close on one side only, a value would seem to be that line's there. */
function freeSide(
  { lines }: ChartContext,
  category: number,
  series: number,
  reach: number,
): 'above' | 'below' | undefined {
  const at = lines[series]!.heights[category]!;
  const close = lines.flatMap(({ heights }, other) => {
    const distance = heights[category]! - at;
    return other !== series && Math.abs(distance) < reach ? [distance] : [];
  });
  if (close.length === 0) return undefined;
  if (close.every((distance) => distance > 0)) return 'above';
  return close.every((distance) => distance < 0) ? 'below' : undefined;
}

/** Further away from its point, nobody would know what a value belongs to. */
const MOST_ROWS = 3;

function isShown({ plot }: ChartContext, category: number): boolean {
  return plot.values.every > 0 && category % plot.values.every === 0;
}

// Rooms

/** The places that are taken, found by the squares of a grid that they lie in. */
class LabelRooms {
  readonly #cells = new Map<string, Frame[]>();
  readonly #side: number;

  constructor(size: number) {
    this.#side = Math.max(size, 1) * 4;
  }

  /** Whether the place was free, which it then no longer is. */
  take(room: Frame): boolean {
    const cells = this.#cellsOf(room);
    if (cells.some((cell) => this.#cells.get(cell)?.some((other) => covers(other, room)))) return false;
    for (const cell of cells) {
      const rooms = this.#cells.get(cell);
      if (rooms) rooms.push(room);
      else this.#cells.set(cell, [room]);
    }
    return true;
  }

  #cellsOf({ x, y, width, height }: Frame): string[] {
    const span = (from: number, length: number) => {
      const first = Math.floor(from / this.#side);
      return Array.from({ length: Math.floor((from + length) / this.#side) - first + 1 }, (_, at) => first + at);
    };
    return span(x, width).flatMap((column) => span(y, height).map((row) => `${column} ${row}`));
  }
}

function covers(a: Frame, b: Frame): boolean {
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}
