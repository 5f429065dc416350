/**
 * The names of a chart as a page measures them. A chart is laid out by an estimate first; once a page has told how wide
 * its names are, the legend and the column beside horizontal bars take just the room that they need.
 *
 * A measure is a list of numbers: the keys of what was measured, in the legend and in the column, the size of the
 * legend's words, then all widths. A measure of other names or of another size is not used.
 */
import { sha256HexOfText } from '../../base/digests.ts';
import { canonicalJson } from '../../base/json/write-json.ts';
import { finiteNumber } from '../../base/numbers/rounding.ts';
import { chartBands, type MeasuredNames } from './layout.ts';
import { chartData, labelFace, legendNames, showsLegend, type WordedChart } from './values.ts';

export interface ChartNamesBox {
  readonly column?: { readonly names: readonly string[]; readonly size: number; readonly key: number };
  readonly legend?: { readonly names: readonly string[]; readonly size: number; readonly key: number };
}

/** What there is to measure; nothing for a chart without such names. */
export function chartNamesBox(chart: WordedChart): ChartNamesBox | undefined {
  const data = chartData(chart.text);
  const { horizontal, labelSize, legendSize, slot } = chartBands({ chart, data, face: labelFace(chart) });
  const { fontFamily = null, fontStyle = null, fontWeight = null, tracking = null } = chart;
  const font = [fontFamily, fontStyle, fontWeight, tracking];
  const column = horizontal ? data.categories.map(({ markdown }) => markdown) : [];
  const legend = showsLegend(chart) && data.categories.length > 0 ? legendNames(chart, data) : [];
  const names = legend.map(({ markdown }) => markdown);
  if (column.length + names.length === 0) return undefined;
  return {
    ...(column.length > 0 && {
      column: { names: column, size: labelSize, key: keyOf([column, labelSize, slot, font]) },
    }),
    ...(names.length > 0 && { legend: { names, size: legendSize, key: keyOf([names, font]) } }),
  };
}

/** Short enough to be a whole number. */
function keyOf(facts: unknown): number {
  return Number.parseInt(sha256HexOfText(canonicalJson(facts)).slice(0, 12), 16);
}

export function chartNamesMeasure(box: ChartNamesBox | undefined, measure: unknown): MeasuredNames | undefined {
  if (!Array.isArray(measure) || !measure.every(finiteNumber)) return undefined;
  const [legendKey, columnKey, size = 0, ...widths] = measure;
  const legend = box?.legend?.key === legendKey && size > 0 ? box?.legend : undefined;
  const column = box?.column?.key === columnKey ? box?.column : undefined;
  const wanted = (legend?.names.length ?? 0) + (column?.names.length ?? 0);
  if (wanted === 0 || widths.length < wanted || (legend && column && widths.length !== wanted)) return undefined;
  return {
    ...(legend && { legend: widths.slice(0, legend.names.length).map((width) => (width * legend.size) / size) }),
    ...(column && { column: widths.slice(-column.names.length) }),
  };
}
