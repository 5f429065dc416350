/**
 * What a chart shows: the table of its words as names and numbers, and the list of things that are drawn for them.
 *
 * The first column holds the names of the categories and the header those of the series. A cell without a number draws
 * nothing, and neither do axes: a chart has none.
 */
import { BoundedCache } from '../../base/caches/bounded-cache.ts';
import { formatChartNumber, type NumberRule } from '../../base/locales/number-format.ts';
import { clamp } from '../../base/numbers/rounding.ts';
import { inlineMarkdown } from '../../words/rich-text/write-inline.ts';
import { parseVelMoraTable } from '../../words/rich-text/read-table.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { semanticPlainText } from '../../words/rich-text/text-blocks.ts';
import { chartFontWeight } from '../catalogue/type.ts';
import type { ChartObject, ChartType } from '../records/object-record.ts';
import type { LabelFace } from '../paint/text-widths.ts';
import { cellWords } from './cell-words.ts';
import { readChartNumber, type ChartNumber } from './written-numbers.ts';

export type WordedChart = ChartObject & { readonly text?: string };

/** A name as Markdown, and as it reads. */
export interface ChartName {
  readonly markdown: string;
  readonly words: string;
}

export interface ChartData {
  readonly categories: readonly ChartName[];
  readonly series: readonly ChartName[];
  /** By category, then by series; null where a cell holds no number. */
  readonly numbers: readonly (readonly (ChartNumber | null)[])[];
  /** The words of the first cell with a value, which a counter shows. */
  readonly firstCell: string;
}

const NO_DATA: ChartData = { categories: [], series: [], numbers: [], firstCell: '' };

const read = new BoundedCache<string, ChartData>(250_000, ({ categories, series }) => {
  return (categories.length + 1) * (series.length + 1);
});

/** The data of a chart's words: nothing at all for words that are no table. */
export function chartData(text = ''): ChartData {
  return read.get(text, () => {
    const { table } = parseVelMoraTable(text, { unsupportedAsText: true });
    return table ? tableChartData(table) : NO_DATA;
  });
}

export function tableChartData({ content: rows = [] }: RichTextNode): ChartData {
  const [header, ...body] = rows.map(({ content = [] }) => content);
  return {
    categories: body.map(([name]) => chartName(name)),
    series: (header ?? []).slice(1).map(chartName),
    numbers: body.map((cells) => cells.slice(1).map((cell) => readChartNumber(cellWords(cell)))),
    firstCell: cellWords(body[0]?.[1]),
  };
}

function chartName(cell: RichTextNode | undefined): ChartName {
  const runs = cell?.content?.[0]?.content ?? [];
  const words = semanticPlainText(runs).trim();
  const isPlain = runs.every(({ type, marks = [] }) => type === 'text' && marks.length === 0);
  return { words, markdown: isPlain ? plainMarkdown(words) : inlineMarkdown(runs, PARAGRAPH) };
}

const PARAGRAPH = { definitions: '', beginsBlock: true };

/** Words and numbers in which nothing can be syntax. Most names and all values are such. */
const PLAIN_WORDS = /^[\p{L}\p{N}€£](?:[\p{L}\p{N}%€£]|[ .,'’\u00a0\u202f](?=\p{N})| (?=\p{L}))*$/u;

export function plainMarkdown(words: string): string {
  return words === '' || PLAIN_WORDS.test(words) ? words : inlineMarkdown([{ type: 'text', text: words }], PARAGRAPH);
}

// Values

/** What is drawn, in the manner in which the presentation writes numbers. */
export interface ChartValues {
  readonly chart: WordedChart;
  readonly data: ChartData;
  readonly rule: NumberRule;
  /** Whether the presentation's language is. */
  readonly isRightToLeft: boolean;
  readonly face: LabelFace;
}

export function labelFace({ chartType, fontWeight, tracking = 0 }: ChartObject): LabelFace {
  return { weight: fontWeight ?? chartFontWeight(chartType), tracking };
}

/** The value of a cell; 0 for one without a number. */
export function valueAt({ data }: Pick<ChartValues, 'data'>, category: number, series: number): number {
  return data.numbers[category]?.[series]?.value ?? 0;
}

/** One number for a category and a series. */
export function cellKey({ data }: Pick<ChartValues, 'data'>, category: number, series: number): number {
  return category * Math.max(1, data.series.length) + series;
}

/** The value as it is written when it has grown so far. */
export function valueText({ data, rule }: ChartValues, category: number, series: number, share = 1): string {
  const number = data.numbers[category]?.[series];
  return number ? formatChartNumber(number.value * share, number.format, rule) : '';
}

/** What a label says, line by line, when its value has grown so far. Without a legend those of slices name them. */
export function labelLines(values: ChartValues, category: number, series: number, share = 1): string[] {
  const { chart, data } = values;
  if (CHART_KINDS[chart.chartType].draws !== 'slice') return [valueText(values, category, series, share)];
  const name = showsLegend(chart) ? [] : [data.categories[category]!.words];
  return [...name, ...(showsValues(chart) ? [valueText(values, category, 0, share)] : [])];
}

export interface ValueRange {
  readonly low: number;
  readonly high: number;
}

/** Holds every value that is drawn, every sum of a stack, and 0, where bars begin. */
export function valueRange({ chart, data }: Pick<ChartValues, 'chart' | 'data'>): ValueRange {
  const { stacked } = CHART_KINDS[chart.chartType];
  let [low, high] = [0, 0];
  for (const row of data.numbers) {
    let [losses, gains] = [0, 0];
    for (const number of row) {
      const value = number?.value ?? 0;
      losses = stacked ? losses + Math.min(0, value) : Math.min(losses, value);
      gains = stacked ? gains + Math.max(0, value) : Math.max(gains, value);
    }
    low = Math.min(low, losses);
    high = Math.max(high, gains);
  }
  return low === high ? { low: 0, high: 1 } : { low, high };
}

// Kinds of charts

interface ChartKind {
  /** What stands for a number. */
  readonly draws: 'bar' | 'line' | 'area' | 'slice' | 'counter';
  /** Categories run down the chart and values to the right. */
  readonly horizontal?: true;
  readonly stacked?: true;
  /** The inner radius, as a fraction of the outer one. */
  readonly hole?: number;
}

export const CHART_KINDS: Readonly<Record<ChartType, ChartKind>> = {
  column: { draws: 'bar' },
  'stacked-column': { draws: 'bar', stacked: true },
  bar: { draws: 'bar', horizontal: true },
  'stacked-bar': { draws: 'bar', horizontal: true, stacked: true },
  line: { draws: 'line' },
  'stacked-area': { draws: 'area', stacked: true },
  pie: { draws: 'slice' },
  donut: { draws: 'slice', hole: 0.55 },
  counter: { draws: 'counter' },
};

/** What the legend names: the categories where each has a colour of its own. */
export function legendNames({ chartType }: ChartObject, { categories, series }: ChartData): readonly ChartName[] {
  return CHART_KINDS[chartType].draws === 'slice' ? categories : series;
}

export function showsLegend({ chartType, legend = 'top' }: ChartObject): boolean {
  return legend === 'top' && chartType !== 'counter';
}

export function showsValues({ valueLabels = 'auto' }: ChartObject): boolean {
  return valueLabels === 'auto';
}

// Elements

export type ChartElementKind = 'counter' | 'swatch' | 'key' | 'slice' | 'value' | 'label' | 'bar' | 'line' | 'area';

/** One thing that is drawn. Both places are 0 where they say nothing. */
export interface ChartElement {
  readonly kind: ChartElementKind;
  readonly category: number;
  readonly series: number;
}

export interface ChartCounts {
  readonly categories: number;
  readonly series: number;
  /** Whether the cell holds a number. */
  measured(category: number, series: number): boolean;
}

/** In the order in which they are painted. */
export function chartElements(chart: ChartObject, { categories, series, measured }: ChartCounts): ChartElement[] {
  const { draws } = CHART_KINDS[chart.chartType];
  if (categories === 0) return [];
  if (draws === 'counter') return [{ kind: 'counter', category: 0, series: 0 }];

  const rows = Array.from({ length: categories }, (_, category) => category);
  const columns = Array.from({ length: series }, (_, place) => place);
  const each = (kind: ChartElementKind, places: readonly number[]) =>
    places.map((category): ChartElement => ({ kind, category, series: 0 }));
  const legend = (showsLegend(chart) ? (draws === 'slice' ? rows : columns) : []).flatMap((entry): ChartElement[] => [
    { kind: 'swatch', category: entry, series: entry },
    { kind: 'key', category: entry, series: entry },
  ]);
  if (draws === 'slice') {
    const slices = series > 0 ? rows.filter((category) => measured(category, 0)) : [];
    const isLabelled = !showsLegend(chart) || showsValues(chart);
    return [...legend, ...each('slice', slices), ...(isLabelled ? each('value', slices) : [])];
  }
  const cells = (kind: ChartElementKind) =>
    rows.flatMap((category) =>
      columns.flatMap((place) => (measured(category, place) ? [{ kind, category, series: place }] : [])),
    );
  const drawn =
    draws === 'bar'
      ? cells('bar')
      : columns.flatMap((place) =>
          rows.some((category) => measured(category, place)) ? [{ kind: draws, category: 0, series: place }] : [],
        );
  return [...legend, ...each('label', rows), ...drawn, ...(showsValues(chart) ? cells('value') : [])];
}

export function countsOf({ categories, series, numbers }: ChartData): ChartCounts {
  return {
    categories: categories.length,
    series: series.length,
    measured: (category, place) => Boolean(numbers[category]?.[place]),
  };
}

/** How many objects a chart is drawn with. */
export function chartPieceCount(chart: WordedChart): number {
  return chartElements(chart, countsOf(chartData(chart.text))).length;
}

// Growing

/** How far the chart lets one of its elements have grown: all together, or one after the other. */
export function growthShare(
  { progress = 1, delivery, spread = 1 }: ChartObject,
  element: number,
  count: number,
): number {
  if (delivery !== 'by-element' || count < 2) return clamp(progress, 0, 1);
  const together = Math.min(spread, count);
  return clamp((progress * (count - 1 + together) - element) / together, 0, 1);
}
