/**
 * Everything about a chart that stays the same while it grows: its plan, its axis, its colours and where its labels go.
 * It is drawn with the corner of its frame at 0, 0 and is brought to its place on the slide afterwards.
 */
import { lazily } from '../../base/caches/carried.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import type { ColorRoles } from '../../scene/node-types.ts';
import type { Frame } from '../records/property-values.ts';
import { FULL_TURN, stackLayers, type StackLayer } from './bars-and-slices.ts';
import { chartColors, type ChartColors } from './colors.ts';
import { labelSpots, type LabelSpot } from './label-spots.ts';
import { chartPlot, valueAxis, type ChartPlot, type ValueAxis } from './layout.ts';
import { chartNamesMeasure, type ChartNamesBox } from './name-measures.ts';
import { areaLayers, lineReaches, lineTables, type LineTable } from './lines-and-areas.ts';
import { CHART_KINDS, chartElements, countsOf, valueAt, type ChartElement, type ChartValues } from './values.ts';

export interface ChartContext extends ChartValues {
  readonly names: ChartNamesBox | undefined;
  readonly plot: ChartPlot;
  readonly axis: ValueAxis;
  readonly colors: ChartColors;
  readonly elements: readonly ChartElement[];
  /** The square around a pie, and its slices by category. */
  readonly circle: Frame;
  readonly slices: readonly Slice[];
  /** What each series of a stack rests on. */
  readonly stacks: readonly StackLayer[];
  /** Only of lines with labels. */
  readonly lines: readonly LineTable[];
  /** By series and category: how much of a line or an area is there when it reaches the point. */
  readonly reaches: () => readonly Float64Array[];
  /** Where the labels stand that have to look for their place, by `cellKey`. */
  readonly spots: () => ReadonlyMap<number, LabelSpot>;
}

/** In radians, clockwise from the top. */
export interface Slice {
  readonly start: number;
  readonly angle: number;
}

const CIRCLE_OF_PLOT = 0.92;

/** @param measure what a page measured of the names */
export function chartContext(
  values: ChartValues,
  roles: ColorRoles,
  names?: ChartNamesBox,
  measure?: unknown,
): ChartContext {
  const { chart, data } = values;
  const { draws, stacked } = CHART_KINDS[chart.chartType];
  const { length: n } = data.categories;
  const plot = chartPlot(values, chartNamesMeasure(names, measure));
  const axis = valueAxis(values, plot);
  const context: ChartContext = {
    ...values,
    names,
    plot,
    axis,
    colors: chartColors(chart, data, roles),
    elements: chartElements(chart, countsOf(data)),
    circle: pieCircle(plot),
    slices: draws === 'slice' ? pieSlices(values) : [],
    stacks:
      draws === 'area'
        ? areaLayers(values)
        : stacked
          ? stackLayers(n, data.series.length, (category, series) => valueAt(values, category, series))
          : [],
    lines: draws === 'line' && plot.values.every > 0 ? lineTables(values, axis) : [],
    reaches: lazily(() =>
      data.series.map((_, series) =>
        draws === 'line'
          ? lineReaches(context, series)
          : Float64Array.from({ length: n }, (_each, at) => (at + 0.5) / n),
      ),
    ),
    spots: lazily(() => labelSpots(context)),
  };
  return context;
}

function pieCircle({ frame, top, plotHeight }: ChartPlot): Frame {
  const diameter = millionths(Math.min(frame.width, plotHeight) * CIRCLE_OF_PLOT);
  return {
    x: millionths(frame.x + (frame.width - diameter) / 2),
    y: millionths(top + (plotHeight - diameter) / 2),
    width: diameter,
    height: diameter,
  };
}

/** A loss is no part of a whole: it has no slice. */
function pieSlices(values: ChartValues): Slice[] {
  const parts = values.data.categories.map((_, category) => Math.max(0, valueAt(values, category, 0)));
  const total = parts.reduce((sum, part) => sum + part, 0);
  let start = 0;
  return parts.map((part) => {
    const slice = { start, angle: total > 0 ? (part / total) * FULL_TURN : 0 };
    start += slice.angle;
    return slice;
  });
}
