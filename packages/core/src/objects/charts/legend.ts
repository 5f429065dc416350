/** The legend above a chart: what its colours stand for, in as many rows as its names need to be read whole. */
import { clamp, largest, LEAST_POSITIVE, millionths } from '../../base/numbers/rounding.ts';
import type { Frame } from '../records/property-values.ts';

export interface LegendKey {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  /** What is left for the name. */
  readonly name: number;
}

/** The swatch of a legend and what stands around the name, by the height of the legend. */
export function legendSwatchSizes(legendBand: number) {
  const side = legendBand * 0.42;
  return { side, before: side * 1.5, past: side * 3.3 };
}

/** The most that a legend takes of a chart's height. */
const LEGEND_OF_HEIGHT = 0.4;

/** What a legend is shrunk to, of its size, where its names can't be read whole in so much room. */
const SIZES = [1, 0.85, 0.7, 0.6];

export interface LegendRows {
  /** The height of one, and the size of its words. */
  readonly band: number;
  readonly size: number;
  readonly count: number;
}

/**
 * As many as the names need to be read whole.
 *
 * @param widths of the names, for a size of 1
 * @param sizeOf the size of the words in a row
 */
export function legendRows(
  widths: readonly number[],
  { width, height }: Frame,
  wanted: number,
  sizeOf: (band: number) => number,
): LegendRows {
  let rows: LegendRows | undefined;
  for (const share of SIZES) {
    const band = millionths(wanted * share);
    const size = sizeOf(band);
    const { past } = legendSwatchSizes(band);
    const most = clamp(Math.floor((height * LEGEND_OF_HEIGHT) / band), 1, Math.max(1, widths.length));
    for (let count = 1; count <= most; count++) {
      rows = { band, size, count };
      const isWhole = (row: readonly number[]) => row.reduce((sum, name) => sum + name * size + past, 0) <= width;
      if (inRows(widths, count).every(isWhole)) return rows;
    }
  }
  return rows!;
}

function inRows<Item>(items: readonly Item[], rows: number): Item[][] {
  const length = Math.ceil(items.length / rows);
  return Array.from({ length: Math.ceil(items.length / length) || 0 }, (_, row) =>
    items.slice(row * length, (row + 1) * length),
  );
}

/** @param widths of the names */
export function keysInRows(frame: Frame, legendBand: number, rows: number, widths: readonly number[]): LegendKey[] {
  return inRows(widths, rows).flatMap((row, index) => {
    return keysInRow({ ...frame, y: frame.y + index * legendBand }, legendBand, row);
  });
}

/** The keys side by side in the middle of the frame. Short names have equal places, and long ones what they need. */
function keysInRow(frame: Frame, legendBand: number, widths: readonly number[]): LegendKey[] {
  const { length: count } = widths;
  const { side, past } = legendSwatchSizes(legendBand);
  const even = Math.min(frame.width / Math.max(1, count), legendBand * 4);
  const excess = largest(widths, 0) - (even - past);
  if (excess <= 0 || count * past >= frame.width) {
    return placedKeys(frame, Array<number>(count).fill(even), past);
  }
  const words = widths.reduce((sum, width) => sum + width, 0);
  const free = (frame.width - words - count * past) / count;
  const spacing = Math.min(side * 0.8, excess, free);
  if (spacing < 0) {
    const most = widthLimit(widths, frame.width - count * past);
    return placedKeys(
      frame,
      widths.map((width) => past + Math.min(width, most)),
      past,
    );
  }
  const natural = widths.map((width) => width + past + spacing);
  const wanted = natural.map((width) => Math.max(width, even));
  const [least, most] = [natural, wanted].map((all) => all.reduce((sum, width) => sum + width, 0)) as [number, number];
  const part = most <= frame.width ? 1 : (frame.width - least) / (most - least);
  return placedKeys(
    frame,
    natural.map((width, key) => width + (wanted[key]! - width) * part),
    past,
  );
}

function placedKeys(frame: Frame, widths: readonly number[], past: number): LegendKey[] {
  let x = frame.x + (frame.width - widths.reduce((sum, width) => sum + width, 0)) / 2;
  return widths.map((width) => {
    const key = { x, y: frame.y, width, name: millionths(Math.max(LEAST_POSITIVE, width - past)) };
    x += width;
    return key;
  });
}

/** The length to which the longest ones have to be cut so that all together fill the room. */
function widthLimit(widths: readonly number[], room: number): number {
  const sorted = [...widths].sort((a, b) => a - b);
  let left = room;
  for (const [index, width] of sorted.entries()) {
    const share = left / (sorted.length - index);
    if (width >= share) return share;
    left -= width;
  }
  return largest(widths);
}
