/**
 * The plan of a chart: how large its words are, where the plot lies between them, and where a value stands on it.
 *
 * All lengths follow from the frame, or from the font size where the chart has one. Words that don't fit become a little
 * smaller; when that isn't enough, only every second or third of them is shown.
 */
import { clamp, largest, LEAST_POSITIVE, millionths } from '../../base/numbers/rounding.ts';
import type { Frame } from '../records/property-values.ts';
import { barEndRooms, barLabelScale } from './bar-label-rooms.ts';
import { dividedName } from './name-breaks.ts';
import { keysInRows, type LegendKey, legendRows } from './legend.ts';
import {
  estimatedBox,
  estimatedWidth,
  estimatedWordWidth,
  LABEL_LINE_HEIGHT,
  type LabelFace,
} from '../paint/text-widths.ts';
import {
  CHART_KINDS,
  legendNames,
  showsLegend,
  showsValues,
  valueRange,
  valueText,
  type ChartData,
  type ChartValues,
  type ValueRange,
} from './values.ts';

// Bands

export interface ChartBands {
  /** The height of a line of category names. */
  readonly band: number;
  readonly legendBand: number;
  /** What the legend takes above the plot, and in how many rows it stands. */
  readonly legend: number;
  readonly legendRows: number;
  /** Of its names, as far as that can be told without a page. */
  readonly legendWidths: readonly number[];
  readonly top: number;
  readonly least: number;
  readonly horizontal: boolean;
  readonly labelSize: number;
  readonly legendSize: number;
  readonly plotHeight: number;
  /** What one category has of the axis. */
  readonly slot: number;
}

const LABEL_OF_BAND = 0.55;
const VALUE_OF_BAND = 0.42;
const LEGEND_OF_BAND = 0.85;
/** How thick the lines of series are. */
export const LINE_OF_BAND = 0.11;
/** Words that nobody gave a size stay readable in a small chart. */
const LEAST_SIZES = { own: 1, fitted: 10 };

export function chartBands({ chart, data, face }: Omit<ChartValues, 'rule' | 'isRightToLeft'>): ChartBands {
  const { frame, fontSize, chartType } = chart;
  const { horizontal = false, draws } = CHART_KINDS[chartType];
  const band =
    fontSize === undefined || draws === 'counter'
      ? millionths(Math.min(frame.height * 0.085, frame.width * 0.055))
      : millionths(fontSize / LABEL_OF_BAND);
  const least = fontSize === undefined ? LEAST_SIZES.fitted : LEAST_SIZES.own;
  const names = showsLegend(chart) ? legendNames(chart, data) : [];
  const widths = names.map(({ words }) => estimatedWidth(words, face));
  const sizeOf = (height: number) => millionths(Math.max(least, height * LABEL_OF_BAND));
  const rows = legendRows(widths, frame, millionths(band * LEGEND_OF_BAND), sizeOf);
  const legend = showsLegend(chart) ? rows.band * rows.count : 0;
  const below = horizontal || draws === 'slice' ? 0 : band;
  const plotHeight = Math.max(LEAST_POSITIVE, frame.height - legend - below);
  return {
    band,
    legendBand: rows.band,
    legend,
    legendRows: rows.count,
    legendWidths: widths.map((width) => width * rows.size),
    top: frame.y + legend,
    least,
    horizontal,
    labelSize: sizeOf(band),
    legendSize: rows.size,
    plotHeight,
    slot: (horizontal ? plotHeight : frame.width) / Math.max(1, data.categories.length),
  };
}

// The plot

export interface ChartPlot extends ChartBands {
  readonly frame: Frame;
  readonly keys: readonly LegendKey[];
  /** The width of the names beside horizontal bars. */
  readonly labelColumn: number;
  readonly plotLeft: number;
  readonly plotWidth: number;
  /** How thick the bars of a category are together, and what one series has of that. */
  readonly inner: number;
  readonly width: number;
  readonly names: FittedWords;
  /** Those of the categories, as they are drawn. */
  readonly categoryNames: ChartData['categories'];
  readonly values: FittedWords;
  /** Between the end of a bar and its value. */
  readonly pad: number;
  /** What labels of horizontal bars need beyond the longest ones. */
  readonly ends?: { readonly gain: number; readonly loss: number };
  /** As much as something may lie outside of what it is said to lie in. */
  readonly slack: number;
}

/** Words at a size at which they fit. `every` is 2 where only every second one is shown, and 0 where none is. */
export interface FittedWords {
  readonly size: number;
  readonly every: number;
}

/** What a page measured of the names. */
export interface MeasuredNames {
  readonly legend?: readonly number[];
  readonly column?: readonly number[];
}

/** The bars of a category leave this much of its place free. */
const BARS_OF_SLOT = 0.72;
/** What the names beside horizontal bars take at most by themselves, and what they leave to the bars. */
const COLUMN_OF_WIDTH = 0.3;
const LEAST_PLOT_OF_WIDTH = 0.5;
/** What is left above names of many lines. */
const LEAST_PLOT_OF_HEIGHT = 0.6;

export function chartPlot(values: ChartValues, measured: MeasuredNames = {}): ChartPlot {
  const { chart, data, face } = values;
  const { frame } = chart;
  const { categories, series } = data;
  const bands = chartBands(values);
  const { band, labelSize, horizontal, slot } = bands;
  const slack = band / 64;
  const inner = slot * BARS_OF_SLOT;
  const width = series.length > 0 ? inner / series.length : inner;
  const valueWords = fittedValues(values, bands, width);
  const pad = valueWords.size * 0.4;
  const shared = { frame, inner, width, values: valueWords, pad, slack };
  const keyWidths = measured.legend ?? bands.legendWidths.map((name) => name + slack);
  const keys = keysInRows(frame, bands.legendBand, bands.legendRows, keyWidths);
  if (!horizontal) {
    const { categoryNames, names } = namesBelow(categories, face, labelSize, slot);
    const more = CHART_KINDS[chart.chartType].draws === 'slice' ? 0 : roomOfMoreLines(categoryNames, face, names, slot);
    const plotHeight = Math.max(bands.plotHeight * LEAST_PLOT_OF_HEIGHT, bands.plotHeight - more);
    const every = inStep(valueWords.every, names.every);
    return {
      ...bands,
      ...shared,
      values: { ...valueWords, every },
      plotHeight,
      names,
      categoryNames,
      keys,
      labelColumn: 0,
      plotLeft: frame.x,
      plotWidth: frame.width,
    };
  }

  const gap = labelSize * 0.5;
  const isLabelled = valueWords.every > 0;
  const estimated = besideBars(categories.map(({ words }) => estimatedWidth(words, face) * labelSize));
  // Their size follows from the estimate alone: a page measures them at that size.
  const names = fittedParagraphs(categories, face, labelSize, slot, estimated.labelColumn);
  const { labelColumn, ends } = measured.column ? besideBars(measured.column) : estimated;
  const plotLeft = frame.x + labelColumn + gap;
  return {
    ...bands,
    ...shared,
    names,
    categoryNames: categories,
    keys,
    labelColumn,
    plotLeft,
    plotWidth: Math.max(LEAST_POSITIVE, frame.x + frame.width - plotLeft),
    ...(ends && { ends }),
  };

  /** @param widths of the names */
  function besideBars(widths: readonly number[]) {
    const wanted = Math.min(frame.width, largest(widths, 0) + slack);
    const natural = Math.min(wanted, frame.width * COLUMN_OF_WIDTH);
    const room = Math.max(LEAST_POSITIVE, frame.width - natural - gap);
    const ends =
      isLabelled && chart.chartType === 'bar' ? barEndRooms(values, room / 4, valueWords.size, pad) : undefined;
    const beyond = ends ? ends.gain + ends.loss : 0;
    if (wanted <= natural) return { labelColumn: natural, ends };
    const labels = {
      size: valueWords.size,
      pad,
      gap,
      slack,
      thickness: inner,
      slot,
      across: width,
      ...(ends && { ends }),
    };
    const needed = isLabelled ? barLabelScale(values, room - beyond, valueRange(values), labels) : 0;
    const leastPlotWidth = Math.max(frame.width * LEAST_PLOT_OF_WIDTH, needed);
    // There may be room for longer names.
    return { labelColumn: clamp(frame.width - gap - beyond - leastPlotWidth, natural, wanted), ends };
  }
}

/**
 * The least that words are shrunk to, of their size. Who reads a chart misses a name more than a value, and a value on a part
 * of a stack has no other place.
 */
const LEAST_FIT = 0.7;
const LEAST_FIT_OF_NAMES = 0.6;
const LEAST_FIT_IN_STACKS = 0.6;

/** Of their size, for names with divided words: so they have fewer lines. */
const DIVIDED = 0.7;

/** Words are divided only where names would be missing otherwise. */
function namesBelow(categories: ChartData['categories'], face: LabelFace, size: number, slot: number) {
  const whole = { categoryNames: categories, names: fittedNames(categories, face, size, slot) };
  if (whole.names.every <= 1) return whole;
  const smaller = millionths(size * DIVIDED);
  const most = slot / smaller - BETWEEN_NAMES_BESIDE;
  const categoryNames = categories.map((name) => dividedName(name, face, most));
  const names = fittedNames(categoryNames, face, smaller, slot);
  return names.every === 1 && names.size === smaller ? { categoryNames, names } : whole;
}

/** What is left free between two names at least, of their size. */
const BETWEEN_NAMES_BESIDE = 0.5;

function fittedNames(names: ChartData['categories'], face: LabelFace, size: number, slot: number): FittedWords {
  const words = names.map((name) => estimatedWordWidth(name.words, face));
  const found = fitted(size, (largest(words, 0) + BETWEEN_NAMES_BESIDE) * size, slot, LEAST_FIT_OF_NAMES);
  if (found.every === 1) return found;
  // Where others are left out, there may be room for larger ones that still take one line, and hardly leave the chart.
  const widths = names.map((name, index) => (index % found.every === 0 ? estimatedWidth(name.words, face) : 0));
  const outer = Math.max(widths[0]!, widths.at(-1)!) - BETWEEN_NAMES_BESIDE;
  const longest = largest(widths, 0) + BETWEEN_NAMES_BESIDE;
  const fitting = slot / Math.max(longest / found.every, outer);
  return { ...found, size: millionths(clamp(fitting, found.size, size)) };
}

/** Where only some points have a value and only some a name, one that has a name doesn't lack what stands beside it. */
function inStep(values: number, names: number): number {
  if (values === 0) return 0;
  let every = values;
  while (every % names !== 0 && names % every !== 0) every += 1;
  return every;
}

/** What names take below their first line. */
function roomOfMoreLines(
  names: ChartData['categories'],
  face: LabelFace,
  { size, every }: FittedWords,
  slot: number,
): number {
  const most = (slot * every) / size;
  const heights = names.map(({ words }, index) =>
    index % every === 0 ? estimatedBox([words], face, most).height : LABEL_LINE_HEIGHT,
  );
  return (largest(heights, LABEL_LINE_HEIGHT) - LABEL_LINE_HEIGHT) * size;
}

/** Names one below the other. */
function fittedLines(size: number, slot: number): FittedWords {
  return fitted(size, size * LABEL_LINE_HEIGHT, slot);
}

/** The lines of a name stand closer together than the names, so that each is read as one. */
export const NAME_LINE_HEIGHT = 1.05;
const BETWEEN_NAMES = 0.45;

/** Names one below the other that break into lines, when they are longer than `most`. */
function fittedParagraphs(
  names: ChartData['categories'],
  face: LabelFace,
  size: number,
  slot: number,
  most: number,
): FittedWords {
  const words = fittedLines(size, slot);
  const heights = names.map((name) => estimatedBox([name.words], face, most / size).height);
  const lines = largest(heights, 0) / LABEL_LINE_HEIGHT;
  if (words.every > 1 || lines < 1.5) return words;
  const fitting = slot / (lines * NAME_LINE_HEIGHT + BETWEEN_NAMES);
  return { size: millionths(clamp(fitting, size * LEAST_FIT, words.size)), every: 1 };
}

function fitted(size: number, length: number, room: number, least = LEAST_FIT): FittedWords {
  if (length <= room) return { size, every: 1 };
  const shrunk = Math.max(least, room / length);
  if (length * shrunk <= room * (1 + 1e-9)) return { size: millionths(size * shrunk), every: 1 };
  return { size: millionths(size * shrunk), every: Math.ceil(((length + size) * shrunk) / room) };
}

/** Between a value and the point that it stands beside, of its size. */
export const BESIDE_POINT = 0.4;

/** Along a line, a few values still tell where it runs. Each bar looks for room by itself. */
function fittedValues(values: ChartValues, { band, least, slot }: ChartBands, width: number): FittedWords {
  const { chart, data, face } = values;
  const { draws, horizontal, stacked } = CHART_KINDS[chart.chartType];
  const size = millionths(Math.max(least, band * VALUE_OF_BAND));
  if (!showsValues(chart)) return { size, every: 0 };
  if (draws === 'slice') return { size, every: 1 };

  const isBeside = draws === 'bar' && !stacked && data.series.length > 1;
  const room = isBeside ? width * 0.95 : slot * (stacked && draws === 'bar' ? BARS_OF_SLOT : 0.94);
  if (draws === 'bar' && room < size * 0.3) return { size, every: 0 }; // there isn't even room for a digit
  if (horizontal) return { ...fittedLines(size, room), every: 1 };
  const widths = data.numbers.map((row, category) =>
    largest(
      row.map((number, series) => (number ? estimatedWidth(valueText(values, category, series), face) : 0)),
      0,
    ),
  );
  const air = draws === 'area' ? 2 * BESIDE_POINT : 0; // for the first and the last, which lie on one side of their points
  const words = fitted(size, (largest(widths, 0) + air) * size, room, stacked ? LEAST_FIT_IN_STACKS : LEAST_FIT);
  return draws === 'bar' ? { ...words, every: 1 } : words;
}

// The value axis

export interface ValueAxis extends ValueRange {
  readonly horizontal: boolean;
  readonly plotLeft: number;
  readonly top: number;
  /** The room for labels beyond the highest value and beyond the lowest. */
  readonly headroom: number;
  readonly footroom: number;
  /** The length from the lowest value to the highest. */
  readonly scale: number;
}

export function valueAxis(values: ChartValues, plot: ChartPlot): ValueAxis {
  const { horizontal, plotLeft, plotWidth, plotHeight, top, band, ends } = plot;
  const { chartType } = values.chart;
  const { low, high } = valueRange(values);
  const isLabelled = plot.values.every > 0 && (chartType === 'column' || chartType === 'line');
  const room = isLabelled ? Math.min(millionths(band * 0.8), plotHeight / 4) : 0;
  const headroom = ends ? ends.gain : high > 0 ? room : 0;
  const footroom = ends ? ends.loss : low < 0 ? room : 0;
  const scale = Math.max(LEAST_POSITIVE, (horizontal ? plotWidth : plotHeight) - headroom - footroom);
  return { horizontal, plotLeft, top, headroom, footroom, scale, low, high };
}

/** Where a value stands: from the top, or on horizontal charts from the left. */
export function valuePosition(axis: ValueAxis, value: number): number {
  const { horizontal, plotLeft, top, headroom, footroom, scale, low, high } = axis;
  return horizontal
    ? plotLeft + footroom + ((value - low) / (high - low)) * scale
    : top + headroom + ((high - value) / (high - low)) * scale;
}

export function valueStretch(
  axis: ValueAxis,
  from: number,
  to: number,
): { readonly start: number; readonly length: number } {
  const [a, b] = [valuePosition(axis, from), valuePosition(axis, to)];
  return { start: millionths(Math.min(a, b)), length: millionths(Math.abs(a - b)) };
}
