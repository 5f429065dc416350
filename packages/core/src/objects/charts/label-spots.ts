/**
 * Where values stand that have to look for a place. A label takes the first spot in which it covers no other label; one
 * that finds none is left out, since two on each other tell nothing.
 */
import { barLabelSpots } from './bar-labels.ts';
import type { ChartContext, LabelSpot } from './context.ts';
import { lineLabelSpots } from './line-labels.ts';
import { stackLabelSpots } from './stack-labels.ts';
import { CHART_KINDS } from './values.ts';

export function labelSpots(context: ChartContext): ReadonlyMap<number, LabelSpot> {
  if (context.pie) return context.pie.labels;
  const { draws, stacked } = CHART_KINDS[context.chart.chartType];
  if (draws === 'line') return lineLabelSpots(context);
  return draws === 'bar' && !stacked ? barLabelSpots(context) : stackLabelSpots(context);
}
