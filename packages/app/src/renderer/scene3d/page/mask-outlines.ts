/**
 * The lines around what a mask covers. They run between the middles of its pixels, where it is half covered, and so they
 * are finer than these.
 */
import type { Point } from '@velmora/core/objects/records/property-values';
import type { Mask } from '../passes/object-mask.ts';

type Side = 'top' | 'right' | 'bottom' | 'left';

/**
 * How a line crosses the square between four pixels, with what is covered on its left. By which of them are covered, from
 * the upper left one clockwise: 1, 2, 4 and 8.
 */
const CROSSINGS: readonly (readonly (readonly [Side, Side])[])[] = [
  [],
  [['left', 'top']],
  [['top', 'right']],
  [['left', 'right']],
  [['right', 'bottom']],
  [
    ['left', 'top'],
    ['right', 'bottom'],
  ],
  [['top', 'bottom']],
  [['left', 'bottom']],
  [['bottom', 'left']],
  [['bottom', 'top']],
  [
    ['top', 'right'],
    ['bottom', 'left'],
  ],
  [['bottom', 'right']],
  [['right', 'left']],
  [['right', 'top']],
  [['top', 'left']],
  [],
];
const HALF = 127.5;
/** In pixels of the mask. */
const TOLERANCE = 0.6;

/** In pixels of the mask. */
export function maskOutlines({ width, height, covered }: Mask): readonly (readonly Point[])[] {
  /** From where a line enters a square to where it leaves it. */
  const ways = new Map<number, number>();
  for (let y = 0; y + 1 < height; y += 1) {
    for (let x = 0; x + 1 < width; x += 1) {
      const at = y * width + x;
      const isCovered = (pixel: number, bit: number) => (covered[pixel]! > HALF ? bit : 0);
      const corners = isCovered(at, 1) | isCovered(at + 1, 2) | isCovered(at + width + 1, 4) | isCovered(at + width, 8);
      if (corners === 0 || corners === 15) continue;
      // Each side has the number of its first pixel: even ones run across, odd ones down.
      const sides = { top: 2 * at, left: 2 * at + 1, bottom: 2 * (at + width), right: 2 * (at + 1) + 1 };
      for (const [from, to] of CROSSINGS[corners]!) ways.set(sides[from], sides[to]);
    }
  }
  const pointOn = (side: number): Point => {
    const pixel = side >> 1;
    const [first, second] = [covered[pixel]!, covered[side % 2 === 0 ? pixel + 1 : pixel + width]!];
    const share = (HALF - first) / (second - first);
    const [x, y] = [(pixel % width) + 0.5, Math.floor(pixel / width) + 0.5];
    return side % 2 === 0 ? { x: x + share, y } : { x, y: y + share };
  };
  const lines: Point[][] = [];
  for (const start of ways.keys()) {
    const line: Point[] = [];
    for (let side: number | undefined = start; side !== undefined;) {
      const next = ways.get(side);
      if (next === undefined) break;
      line.push(pointOn(side));
      ways.delete(side);
      side = next;
    }
    if (line.length > 3) lines.push(simplified(line));
  }
  return lines;
}

/** Without the points that lie on the way between others. */
function simplified(line: readonly Point[]): Point[] {
  const kept = new Set([0, Math.floor(line.length / 2), line.length - 1]);
  const waiting = [
    [0, Math.floor(line.length / 2)],
    [Math.floor(line.length / 2), line.length - 1],
  ];
  while (waiting.length > 0) {
    const [from, to] = waiting.pop() as [number, number];
    const [a, b] = [line[from]!, line[to]!];
    const length = Math.hypot(b.x - a.x, b.y - a.y) || 1;
    let [farthest, most] = [from, TOLERANCE];
    for (let at = from + 1; at < to; at += 1) {
      const { x, y } = line[at]!;
      const distance = Math.abs((b.x - a.x) * (y - a.y) - (b.y - a.y) * (x - a.x)) / length;
      if (distance > most) [farthest, most] = [at, distance];
    }
    if (farthest === from) continue;
    kept.add(farthest);
    waiting.push([from, farthest], [farthest, to]);
  }
  return line.filter((_, at) => kept.has(at));
}
