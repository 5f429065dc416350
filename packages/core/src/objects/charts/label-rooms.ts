/** The room that the labels of a chart have, and what they have taken of it. */
import { millionths } from '../../base/numbers/rounding.ts';
import type { Frame } from '../records/property-values.ts';
import type { LabelSpot } from './context.ts';
import type { ChartPlot } from './layout.ts';

/** What a label takes in height, with the air around it. */
export const rowHeight = ({ band }: ChartPlot) => millionths(band * 0.8);

/** Between the legend and the names of the categories. The letters at the sides may reach a little over the edge. */
export function plotRoom({ frame, top, plotHeight, values }: ChartPlot): Frame {
  const air = values.size * 0.6;
  return { x: frame.x - air, y: top, width: frame.width + 2 * air, height: plotHeight };
}

/** How high digits are, with some air, of their size. */
export const DIGITS_OF_SIZE = 0.9;

/** The frame of a label whose words stand there. None breaks because its place is a little too narrow. */
export function framedWords(
  words: Frame,
  { values }: ChartPlot,
  align: LabelSpot['align'] | 'center' = 'center',
): Frame {
  const air = values.size / 2;
  const before = { left: 0, center: air / 2, right: air }[align];
  return { ...words, x: millionths(words.x - before), width: millionths(words.width + air) };
}

/** Whether the values of a category have labels, where there isn't room for all. */
export function isShown({ values }: ChartPlot, category: number): boolean {
  return values.every > 0 && category % values.every === 0;
}

/** The places that are taken, found by the squares of a grid that they lie in. */
export class LabelRooms {
  readonly #cells = new Map<string, Frame[]>();
  readonly #side: number;
  readonly #air: number;

  constructor({ values }: ChartPlot) {
    this.#side = Math.max(values.size, 1) * 4;
    this.#air = values.size * 0.3; // between labels beside each other
  }

  /** @param others that may be taken, too */
  isFree(words: Frame, others: readonly Frame[] = []): boolean {
    const room = this.#roomOf(words);
    if (others.some((other) => covers(this.#roomOf(other), room))) return false;
    return this.#cellsOf(room).every((cell) => !this.#cells.get(cell)?.some((other) => covers(other, room)));
  }

  take(words: Frame): void {
    const room = this.#roomOf(words);
    for (const cell of this.#cellsOf(room)) {
      const rooms = this.#cells.get(cell);
      if (rooms) rooms.push(room);
      else this.#cells.set(cell, [room]);
    }
  }

  #roomOf(words: Frame): Frame {
    return { ...words, width: words.width + this.#air };
  }

  #cellsOf({ x, y, width, height }: Frame): string[] {
    const span = (from: number, length: number) => {
      const first = Math.floor(from / this.#side);
      return Array.from({ length: Math.floor((from + length) / this.#side) - first + 1 }, (_, at) => first + at);
    };
    return span(x, width).flatMap((column) => span(y, height).map((row) => `${column} ${row}`));
  }
}

export function covers(a: Frame, b: Frame): boolean {
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

export function liesWithin(box: Frame, frame: Frame, slack: number): boolean {
  return (
    box.x >= frame.x - slack &&
    box.y >= frame.y - slack &&
    box.x + box.width <= frame.x + frame.width + slack &&
    box.y + box.height <= frame.y + frame.height + slack
  );
}
