/**
 * One path turning into another. Their contours are paired, each pair gets the same number of points without changing
 * how it is drawn, and then every point moves to its partner.
 */
import { Memo } from '../base/caches/carried.ts';
import { lerp } from '../base/numbers/rounding.ts';
import {
  pathContoursBounds,
  type PathContour,
  type PathPoint,
  type PathSegment,
  type Point,
} from '../base/paths/contours.ts';
import { writePathData } from '../base/paths/write-path-data.ts';
import { pathGeometryContours } from '../values/path-data.ts';
import { segmentLength, splitSegmentAt } from './path-lengths.ts';
import { frameCenter } from './plane.ts';

type Contours = readonly PathContour[];
type MatchedContours = readonly [from: Contours, to: Contours];

export function morphPathGeometry(from: string, to: string, fraction: number): string {
  if (fraction === 0) return from;
  if (fraction === 1) return to;
  const [starts, ends] = matchPathContours(from, to);
  return writePathData(
    starts.map(({ closed, points }, index) => {
      const partners = ends[index]!.points;
      return { closed, points: points.map((point, place) => pointBetween(point, partners[place]!, fraction)) };
    }),
  );
}

function pointBetween(from: PathPoint, to: PathPoint, fraction: number): PathPoint {
  const between = (a: Point, b: Point) => ({ x: lerp(a.x, b.x, fraction), y: lerp(a.y, b.y, fraction) });
  return {
    ...between(from, to),
    ...((from.in || to.in) && { in: between(from.in ?? from, to.in ?? to) }),
    ...((from.out || to.out) && { out: between(from.out ?? from, to.out ?? to) }),
  };
}

// Pairs

/** An animation asks for the same two shapes again and again. */
const matches = new Memo<Contours, MatchedContours>();

export function matchPathContours(from: string, to: string): MatchedContours {
  return matches.get(pathGeometryContours(from), matchedContours, pathGeometryContours(to));
}

function matchedContours(from: Contours, to: Contours): MatchedContours {
  const longer = from.length > to.length ? from : to;
  const pairs = longer.map((_, index) => matchedPair(from[index], to[index]));
  return [pairs.map(([start]) => start), pairs.map(([, end]) => end)];
}

function matchedPair(from: PathContour | undefined, to: PathContour | undefined): readonly [PathContour, PathContour] {
  if (!from) return [collapsed(to!), to!];
  if (!to) return [from, collapsed(from)];
  if (from.closed === to.closed && from.points.length === to.points.length) return [from, to];

  const isOpened = from.closed !== to.closed;
  const [start, end] = isOpened ? [opened(from), opened(to)] : [from, to];
  const count = Math.max(start.points.length, end.points.length);
  const padded = (contour: PathContour) =>
    isOpened && contour.points.length === count - 1
      ? withLastPointAgain(contour, count)
      : insertContourPoints(contour, count);
  const reference = padded(start);
  return [reference, alignClosedContour(reference, padded(end))];
}

/** A contour without a partner grows out of its own middle, or shrinks into it. */
function collapsed(contour: PathContour): PathContour {
  const middle = frameCenter(pathContoursBounds([contour]));
  return { closed: contour.closed, points: contour.points.map(() => middle) };
}

/** The same shape as an open contour that comes back to its first point. */
function opened({ closed, points }: PathContour): PathContour {
  const [first, ...rest] = points;
  if (!closed || !first) return { closed: false, points };
  const { in: arriving, ...start } = first;
  return { closed: false, points: [start, ...rest, { x: first.x, y: first.y, ...(arriving && { in: arriving }) }] };
}

function withLastPointAgain({ closed, points }: PathContour, count: number): PathContour {
  const last = points.at(-1);
  if (!last) return { closed, points };
  const again = Array.from({ length: count - points.length }, () => ({ x: last.x, y: last.y }));
  return { closed, points: [...points, ...again] };
}

// More points

interface GrowingPoint {
  x: number;
  y: number;
  in?: Point;
  out?: Point;
  next: GrowingPoint;
}

/** A stretch between two points, waiting to be halved. */
interface Stretch {
  readonly from: GrowingPoint;
  /** Where it begins: the number of its segment in the contour as it was, and how far along that. */
  readonly at: number;
  readonly share: number;
  readonly length: number;
}

/** The contour with at least so many points, drawn as before. The longest stretch is always halved first. */
export function insertContourPoints(contour: PathContour, count: number): PathContour {
  const { closed, points } = contour;
  if (points.length === 0 || points.length >= count) return contour;
  const first = linkedPoints(points);

  const waiting = new LongestFirst();
  const wait = (from: GrowingPoint, at: number, share: number) =>
    waiting.add({ from, at, share, length: segmentLength(segmentFrom(from)) });
  let point = first;
  for (let index = 0; index < (closed ? points.length : points.length - 1); index++) {
    wait(point, index, 1);
    point = point.next;
  }

  for (let total = points.length; total < count; total++) {
    const longest = waiting.take();
    if (!longest) break;
    const { from, at, share } = longest;
    halve(from);
    wait(from, at, share / 2);
    wait(from.next, at + share / 2, share / 2);
  }
  return withLastPointAgain({ closed, points: collected(first) }, count);
}

function linkedPoints(points: readonly PathPoint[]): GrowingPoint {
  const growing = points.map((point) => ({ ...point }) as GrowingPoint);
  for (const [index, point] of growing.entries()) point.next = growing[(index + 1) % growing.length]!;
  return growing[0]!;
}

function segmentFrom(from: GrowingPoint): PathSegment {
  const to = from.next;
  return { from, c1: from.out ?? from, c2: to.in ?? to, to, straight: !from.out && !to.in };
}

function halve(from: GrowingPoint): void {
  const to = from.next;
  const [before, after] = splitSegmentAt(segmentFrom(from), 0.5);
  const middle: GrowingPoint = { x: before.to.x, y: before.to.y, next: to };
  if (!before.straight) {
    from.out = before.c1;
    middle.in = before.c2;
    middle.out = after.c1;
    to.in = after.c2;
  }
  from.next = middle;
}

function collected(first: GrowingPoint): PathPoint[] {
  const points: PathPoint[] = [];
  let point = first;
  do {
    const { next, ...place } = point;
    points.push(place);
    point = next;
  } while (point !== first);
  return points;
}

/** A binary heap. */
class LongestFirst {
  readonly #stretches: Stretch[] = [];

  add(stretch: Stretch): void {
    const heap = this.#stretches;
    let place = heap.length;
    while (place > 0) {
      const above = (place - 1) >> 1;
      if (!goesFirst(stretch, heap[above]!)) break;
      heap[place] = heap[above]!;
      place = above;
    }
    heap[place] = stretch;
  }

  take(): Stretch | undefined {
    const heap = this.#stretches;
    const first = heap[0];
    const last = heap.pop();
    if (!last || heap.length === 0) return first;
    let place = 0;
    for (;;) {
      let below = place * 2 + 1;
      if (below >= heap.length) break;
      if (below + 1 < heap.length && goesFirst(heap[below + 1]!, heap[below]!)) below++;
      if (!goesFirst(heap[below]!, last)) break;
      heap[place] = heap[below]!;
      place = below;
    }
    heap[place] = last;
    return first;
  }
}

function goesFirst(a: Stretch, b: Stretch): boolean {
  return a.length > b.length || (a.length === b.length && a.at < b.at);
}

// The nearest partners

/** With more points, only every so many of the shifts are tried at first, and then those around the best one. */
const POINTS_FULLY_ALIGNED = 2000;

/** A closed contour begun at another point, and run the other way round if need be, to lie nearest to the reference. */
export function alignClosedContour(reference: PathContour, contour: PathContour): PathContour {
  const { closed, points } = contour;
  const count = points.length;
  if (!closed || count < 2) return contour;
  const reversed = points.toReversed().map(({ x, y, in: before, out: after }): PathPoint => ({
    x,
    y,
    ...(after && { in: after }),
    ...(before && { out: before }),
  }));

  let best = { order: points, shift: 0, sum: Infinity };
  const attempt = (order: readonly PathPoint[], shift: number) => {
    const sum = squaredDistances(reference.points, order, shift, best.sum);
    if (sum < best.sum) best = { order, shift, sum };
  };
  const step = Math.ceil((count / POINTS_FULLY_ALIGNED) ** 2);
  for (const order of [points, reversed]) for (let shift = 0; shift < count; shift += step) attempt(order, shift);
  const { order, shift: near } = best;
  for (let offset = 1 - step; offset < step; offset++) attempt(order, (near + offset + count) % count);

  const { order: chosen, shift } = best;
  return { closed, points: [...chosen.slice(shift), ...chosen.slice(0, shift)] };
}

/** It stops adding once the sum can't be the least any more. */
function squaredDistances(reference: readonly Point[], order: readonly Point[], shift: number, enough: number): number {
  let sum = 0;
  for (let index = 0; index < reference.length && sum < enough; index++) {
    const [a, b] = [reference[index]!, order[(index + shift) % order.length]!];
    sum += (a.x - b.x) ** 2 + (a.y - b.y) ** 2;
  }
  return sum;
}
