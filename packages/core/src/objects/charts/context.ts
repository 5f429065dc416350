/**
 * Everything about a chart that stays the same while it grows: its plan, its axis, its colours and where its labels go.
 * It is drawn with the corner of its frame at 0, 0 and is brought to its place on the slide afterwards.
 */
import type { Frame } from '../records/property-values.ts';
import type { ChartColors } from './colors.ts';
import type { ChartPlot, ValueAxis } from './layout.ts';
import type { ChartNamesBox } from './name-measures.ts';
import type { ChartElement, ChartValues } from './values.ts';

export interface ChartContext extends ChartValues {
  readonly names: ChartNamesBox | undefined;
  readonly plot: ChartPlot;
  readonly axis: ValueAxis;
  readonly colors: ChartColors;
  readonly elements: readonly ChartElement[];
  readonly pie?: Pie;
  /** What each series of a stack rests on. */
  readonly stacks: readonly StackLayer[];
  /** Only of lines with labels. */
  readonly lines: readonly LineTable[];
  /** By series and category: how much of a line or an area is there when it reaches the point. */
  readonly reaches: () => readonly Float64Array[];
  /** Where the labels stand that have to look for their place, by `cellKey`. */
  readonly spots: () => ReadonlyMap<number, LabelSpot>;
}

export interface Pie {
  /** The square around it. */
  readonly circle: Frame;
  /** By category. */
  readonly slices: readonly Slice[];
  /** Where its labels stand, by `cellKey`. */
  readonly labels: ReadonlyMap<number, LabelSpot>;
}

/** In radians, clockwise from the top. */
export interface Slice {
  readonly start: number;
  readonly angle: number;
}

export interface LabelSpot {
  readonly frame: Frame;
  readonly align?: 'left' | 'right';
  /** The words lie on what they tell about, all of them. */
  readonly inside?: true;
}

/** Where the lines run, so that a label is told at once whether it lies on one. */
export interface LineTable {
  /** By category: the place of its value, or not a number. */
  readonly heights: Float64Array;
  /** By category: the last one of its run of numbers; without a number, the next that has one. */
  readonly next: Int32Array;
  /** The least and the greatest height of 2^level neighbours, by level. */
  readonly least: readonly Float64Array[];
  readonly most: readonly Float64Array[];
}

/**
 * What a series of a stack rests on. Gains pile up on one side of 0 and losses on the other. `points` are categories, and
 * places between two of them where a series changes its side.
 */
export interface StackLayer {
  readonly points: Float64Array;
  readonly gains: Float64Array;
  readonly losses: Float64Array;
}
