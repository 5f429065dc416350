/** Works out once what a chart is drawn from. */
import { lazily } from '../../base/caches/carried.ts';
import type { ColorRoles } from '../../scene/node-types.ts';
import { FULL_TURN, stackLayers } from './bars-and-slices.ts';
import { chartColors } from './colors.ts';
import type { ChartContext, Slice } from './context.ts';
import { labelSpots } from './label-spots.ts';
import { chartPlot, valueAxis } from './layout.ts';
import { areaLayers, lineReaches, lineTables } from './lines-and-areas.ts';
import { type ChartNamesBox, chartNamesMeasure } from './name-measures.ts';
import { labelledPie } from './slice-labels.ts';
import { CHART_KINDS, chartElements, type ChartValues, countsOf, valueAt } from './values.ts';

/** @param measure what a page measured of the names */
export function chartContext(
  values: ChartValues,
  roles: ColorRoles,
  names?: ChartNamesBox,
  measure?: unknown,
): ChartContext {
  // The order of steps matters: a pie may shrink the size of its values to make room for labels,
  // so the axis and all that follows must use the plot that comes back from it, not the planned
  // one.
  const { chart, data } = values;
  const { draws, stacked } = CHART_KINDS[chart.chartType];
  const { length: n } = data.categories;
  // A measure whose keys belong to other names gives undefined here, and the plot is then planned
  // without measured widths.
  const planned = chartPlot(values, chartNamesMeasure(names, measure));
  const pie = draws === 'slice' ? labelledPie(values, planned, pieSlices(values)) : undefined;
  const { plot } = pie ?? { plot: planned };
  const axis = valueAxis(values, plot);
  // The callbacks of reaches and spots read this very constant, so they may run only once it is
  // assigned. Without lines, a reach is the middle of each category: four of them give 0.125,
  // 0.375, 0.625 and 0.875.
  const context: ChartContext = {
    ...values,
    names,
    plot,
    axis,
    colors: chartColors(chart, data, roles),
    elements: chartElements(chart, countsOf(data)),
    ...(pie && { pie }),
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

/** A loss is no part of a whole: it has no slice. */
function pieSlices(values: ChartValues): Slice[] {
  // Only the first series counts. Losses become 0 instead of being dropped, so that a slice keeps
  // the index of its category: 5, -2 and 3 give 5/8, 0 and 3/8 of a turn.
  const parts = values.data.categories.map((_, category) => Math.max(0, valueAt(values, category, 0)));
  const total = parts.reduce((sum, part) => sum + part, 0);
  let start = 0;
  return parts.map((part) => {
    // When nothing is above zero, the angles are 0 rather than NaN, and no slice gets a label.
    const slice = { start, angle: total > 0 ? (part / total) * FULL_TURN : 0 };
    start += slice.angle;
    return slice;
  });
}
