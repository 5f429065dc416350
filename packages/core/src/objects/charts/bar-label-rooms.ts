/**
 * The values beside horizontal bars. They stand past the ends of the bars, or on their parts where bars are stacked, and
 * so decide how much of a chart the names of its categories may take.
 */
import { largest } from '../../base/numbers/rounding.ts';
import { estimatedWidth, LABEL_LINE_HEIGHT } from './text-widths.ts';
import { CHART_KINDS, valueText, type ChartValues, type ValueRange } from './values.ts';

/** What the labels need beyond the longest bars, each side no more than `most`. */
export function barEndRooms(values: ChartValues, most: number, size: number, pad: number) {
  let [gain, loss] = [0, 0];
  for (const [category, row] of values.data.numbers.entries()) {
    for (const [series, number] of row.entries()) {
      if (!number) continue;
      const room = Math.min(most, estimatedWidth(valueText(values, category, series), values.face) * size + 2 * pad);
      if (number.value < 0) loss = Math.max(loss, room);
      else gain = Math.max(gain, room);
    }
  }
  return { gain, loss };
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
}

/**
 * The least length of the value axis at which the labels still fit that fit at the given one, and at which none that
 * stand apart there cover one another.
 */
export function barLabelScale(
  values: ChartValues,
  available: number,
  { low, high }: ValueRange,
  { size, pad, gap, slack, ends, thickness, slot, across }: BarLabels,
): number {
  const { data, chart, face } = values;
  const { stacked } = CHART_KINDS[chart.chartType];
  const span = high - low;
  const height = size * LABEL_LINE_HEIGHT;
  const labels: AxisLabel[] = [];
  let needed = 0;
  const need = (width: number, room: number, share: number) => {
    if (share > 0 && width <= room + share * available) needed = Math.max(needed, (width - room) / share);
  };

  for (const [category, row] of data.numbers.entries()) {
    let [gains, losses] = [0, 0];
    for (const [series, number] of row.entries()) {
      if (!number) continue;
      const { value } = number;
      const width = estimatedWidth(valueText(values, category, series), face) * size;
      if (stacked) {
        const base = value > 0 ? gains : value < 0 ? losses : 0;
        if (value > 0) gains += value;
        else losses += value;
        if (height <= thickness + 2 * slack) need(width, 2 * slack - 0.000002, Math.abs(value) / span);
        const share = (base + value / 2 - low) / span;
        labels.push({ middle: (category + 0.5) * slot, width, share, offset: -width / 2 });
      } else {
        const share = (value - low) / span;
        const middle = category * slot + (slot - thickness) / 2 + (series + 0.5) * across;
        labels.push({ middle, width, share, offset: value < 0 ? -pad - width : pad });
        if (value < 0) need(width, (ends?.loss ?? 0) - pad + gap, share);
        else need(width, (ends?.gain ?? 0) - pad, (high - value) / span);
      }
    }
  }
  return Math.max(needed, leastLengthApart(labels, height, available));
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
