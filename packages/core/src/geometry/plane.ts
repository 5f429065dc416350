/** Points and boxes on the plane of the slide. */
import { millionths, RADIANS_PER_DEGREE } from '../base/numbers/rounding.ts';
import type { Point, Rect } from '../base/paths/contours.ts';

const ORIGIN: Point = { x: 0, y: 0 };

/** The point turned clockwise about another. Quarter turns are exact. */
export function turnedPoint({ x, y }: Point, degrees: number, about: Point = ORIGIN): Point {
  if (degrees === 0) return { x, y };
  const [sine, cosine] = sineAndCosine(degrees);
  const [dx, dy] = [x - about.x, y - about.y];
  return { x: about.x + dx * cosine - dy * sine, y: about.y + dx * sine + dy * cosine };
}

function sineAndCosine(degrees: number): readonly [sine: number, cosine: number] {
  const quarters = degrees / 90;
  if (Number.isInteger(quarters)) return QUARTERS[((quarters % 4) + 4) % 4]!;
  const angle = degrees * RADIANS_PER_DEGREE;
  return [Math.sin(angle), Math.cos(angle)];
}

const QUARTERS = [
  [0, 1],
  [1, 0],
  [0, -1],
  [-1, 0],
] as const;

/** As records hold it. */
export function roundedFrame({ x, y, width, height }: Rect): Rect {
  return { x: millionths(x), y: millionths(y), width: millionths(width), height: millionths(height) };
}

export function frameCenter({ x, y, width, height }: Rect): Point {
  return { x: x + width / 2, y: y + height / 2 };
}

export function frameAround(center: Point, width: number, height: number): Rect {
  return { x: center.x - width / 2, y: center.y - height / 2, width, height };
}

export function frameCorners({ x, y, width, height }: Rect): Point[] {
  return [
    { x, y },
    { x: x + width, y },
    { x: x + width, y: y + height },
    { x, y: y + height },
  ];
}

/** The box that has both points at its corners. */
export function spannedBox(a: Point, b: Point): Rect {
  return { x: Math.min(a.x, b.x), y: Math.min(a.y, b.y), width: Math.abs(b.x - a.x), height: Math.abs(b.y - a.y) };
}

/** The smallest box that holds both. */
export function enclosing(a: Rect, b: Rect): Rect {
  const [x, y] = [Math.min(a.x, b.x), Math.min(a.y, b.y)];
  const right = Math.max(a.x + a.width, b.x + b.width);
  const bottom = Math.max(a.y + a.height, b.y + b.height);
  return { x, y, width: right - x, height: bottom - y };
}

/** The box with so much more on every side. */
export function grownRegion({ x, y, width, height }: Rect, by: number | Point): Rect {
  const { x: across, y: down } = typeof by === 'number' ? { x: by, y: by } : by;
  return { x: x - across, y: y - down, width: width + 2 * across, height: height + 2 * down };
}

/** A side without a length grows with what is in it, such as the words of a table. */
export const overlap = (a: Rect, b: Rect): boolean =>
  a.x < b.x + (b.width || Infinity) &&
  b.x < a.x + (a.width || Infinity) &&
  a.y < b.y + (b.height || Infinity) &&
  b.y < a.y + (a.height || Infinity);
