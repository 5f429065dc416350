/**
 * The values beside horizontal bars. They stand past the ends of the bars, or on their parts where bars are stacked, and
 * so decide how much of a chart the names of its categories may take.
 */
import { largest } from '../../base/numbers/rounding.ts';
import { estimatedWidth, LABEL_LINE_HEIGHT } from '../paint/text-widths.ts';
import { CHART_KINDS, valueText, type ChartValues, type ValueRange } from './values.ts';

/** What the labels need beyond the longest bars, each side no more than `most`. */
export function barEndRooms(values: ChartValues, most: number, size: number, pad: number) {
  let [gain, loss] = [0, 0];
  for (const [category, row] of values.data.numbers.entries()) {
    for (const [series, number] of row.entries()) {
      if (!number) continue;
      const room = Math.min(most, labelWidth(values, category, series, size) + 2 * pad);
      if (number.value < 0) loss = Math.max(loss, room);
      else gain = Math.max(gain, room);
    }
  }
  return { gain, loss };
}

function labelWidth(values: ChartValues, category: number, series: number, size: number): number {
  return estimatedWidth(valueText(values, category, series), values.face) * size;
}

export interface BarLabels {
  readonly size: number;
  readonly pad: number;
  /** Between the names of the categories and the plot. */
  readonly gap: number;
  readonly slack: number;
  readonly ends?: { readonly gain: number; readonly loss: number };
  readonly thickness: number;
  readonly slot: number;
  /** What one series has of the thickness. */
  readonly across: number;
}

/** A label along the axis: it starts at `share` of the axis' length and `offset` further. */
interface AxisLabel {
  readonly middle: number;
  readonly width: number;
  readonly share: number;
  readonly offset: number;
  /** It has to fit into this share of the length, and `room` beyond. */
  readonly within: number;
  readonly room: number;
}

/**
 * The least length of the value axis at which the labels still fit that fit at the given one, and at which none that
 * stand apart there cover one another.
 */
export function barLabelScale(values: ChartValues, available: number, range: ValueRange, bars: BarLabels): number {
  const { stacked } = CHART_KINDS[values.chart.chartType];
  const labels = stacked ? labelsOnParts(values, range, bars) : labelsPastEnds(values, range, bars);
  const needed = labels.map(({ width, within, room }) =>
    within > 0 && width <= room + within * available ? (width - room) / within : 0,
  );
  return Math.max(largest(needed, 0), leastLengthApart(labels, bars.size * LABEL_LINE_HEIGHT, available));
}

function labelsOnParts(values: ChartValues, { low, high }: ValueRange, bars: BarLabels): AxisLabel[] {
  const { size, slack, thickness, slot } = bars;
  const span = high - low;
  const isThick = size * LABEL_LINE_HEIGHT <= thickness + 2 * slack;
  return values.data.numbers.flatMap((row, category) => {
    let [gains, losses] = [0, 0];
    return row.flatMap((number, series) => {
      if (!number) return [];
      const { value } = number;
      const base = value > 0 ? gains : value < 0 ? losses : 0;
      if (value > 0) gains += value;
      else losses += value;
      const width = labelWidth(values, category, series, size);
      return {
        middle: (category + 0.5) * slot,
        width,
        share: (base + value / 2 - low) / span,
        offset: -width / 2,
        within: isThick ? Math.abs(value) / span : 0,
        room: 2 * slack - 0.000002,
      };
    });
  });
}

function labelsPastEnds(values: ChartValues, { low, high }: ValueRange, bars: BarLabels): AxisLabel[] {
  const { size, pad, gap, ends = { gain: 0, loss: 0 }, thickness, slot, across } = bars;
  const span = high - low;
  return values.data.numbers.flatMap((row, category) =>
    row.flatMap((number, series) => {
      if (!number) return [];
      const { value } = number;
      const width = labelWidth(values, category, series, size);
      const middle = category * slot + (slot - thickness) / 2 + (series + 0.5) * across;
      const share = (value - low) / span;
      return value < 0
        ? { middle, width, share, offset: -pad - width, within: share, room: ends.loss - pad + gap }
        : { middle, width, share, offset: pad, within: (high - value) / span, room: ends.gain - pad };
    }),
  );
}

/** Labels are shown only where bars are thick enough for them. So few others come close to one. */
const NEIGHBOURS = 16;

function leastLengthApart(labels: AxisLabel[], height: number, available: number): number {
  const sorted = labels.sort((a, b) => a.middle - b.middle);
  const startOf = ({ share, offset }: AxisLabel) => share * available + offset;
  const lengths = sorted.map((label, index) => {
    let least = 0;
    for (const other of sorted.slice(index + 1, index + 1 + NEIGHBOURS)) {
      if (other.middle - label.middle >= height) break;
      const [first, second] = startOf(other) < startOf(label) ? [other, label] : [label, other];
      const isApart = startOf(second) - startOf(first) - first.width >= 0;
      const closing = second.share - first.share;
      if (isApart && closing > 0) least = Math.max(least, (first.offset + first.width - second.offset) / closing);
    }
    return least;
  });
  return largest(lengths, 0);
}
