/**
 * Polygons: lists of points without the first one repeated at the end. The y axis points down, so an area is positive
 * where the points run clockwise on the screen.
 */
import type { Point, Rect } from '../base/paths/contours.ts';
import { GEOMETRY_EPSILON } from '../base/numbers/rounding.ts';

export type Polygon = readonly Point[];

/** Of no points, an empty box at the origin. */
export function polygonBounds(points: Iterable<Point>): Rect {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const { x, y } of points) {
    left = Math.min(left, x);
    top = Math.min(top, y);
    right = Math.max(right, x);
    bottom = Math.max(bottom, y);
  }
  return left > right
    ? { x: 0, y: 0, width: 0, height: 0 }
    : { x: left, y: top, width: right - left, height: bottom - top };
}

export function signedPolygonArea(points: Polygon): number {
  let doubled = 0;
  let before = points.at(-1);
  for (const point of points) {
    doubled += before!.x * point.y - point.x * before!.y;
    before = point;
  }
  return doubled / 2;
}

/** Positive where the way from `a` over `b` to `c` turns clockwise on the screen. */
export function planeTurn(a: Point, b: Point, c: Point): number {
  return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

/** The unit normal of an edge that points into a polygon of that orientation: 1 for a positive area, else -1. */
export function edgeNormal(a: Point, b: Point, orientation: number): Point {
  const [dx, dy] = [b.x - a.x, b.y - a.y];
  const length = Math.hypot(dx, dy);
  return { x: (-dy / length) * orientation, y: (dx / length) * orientation };
}

/** The point at the distance from both lines that meet in the vertex, on the side of their normals. */
export function miteredCorner(vertex: Point, before: Point, after: Point, distance: number): Point {
  const scale = distance / (1 + before.x * after.x + before.y * after.y);
  return { x: vertex.x + (before.x + after.x) * scale, y: vertex.y + (before.y + after.y) * scale };
}

export function segmentsDistance(a: Point, b: Point, c: Point, d: Point): number {
  const crosses = planeTurn(a, b, c) * planeTurn(a, b, d) < 0 && planeTurn(c, d, a) * planeTurn(c, d, b) < 0;
  if (crosses) return 0;
  return Math.min(
    distanceToSegment(a, c, d),
    distanceToSegment(b, c, d),
    distanceToSegment(c, a, b),
    distanceToSegment(d, a, b),
  );
}

function distanceToSegment(point: Point, from: Point, to: Point): number {
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  const squared = dx * dx + dy * dy;
  const along = squared > 0 ? ((point.x - from.x) * dx + (point.y - from.y) * dy) / squared : 0;
  const t = Math.min(1, Math.max(0, along));
  return Math.hypot(point.x - from.x - dx * t, point.y - from.y - dy * t);
}

/** The polygon with every edge moved inward; nothing where that would fold it or bring an edge too near to another. */
export function insetStrokePolygon(points: Polygon, distance: number): Polygon | undefined {
  const next = (index: number) => (index + 1) % points.length;
  const orientation = signedPolygonArea(points) >= 0 ? 1 : -1;
  const normals = points.map((point, index) => edgeNormal(point, points[next(index)]!, orientation));
  const moved = points.map((point, index) => miteredCorner(point, normals.at(index - 1)!, normals[index]!, distance));

  const holds = moved.every((from, index) => {
    const to = moved[next(index)]!;
    const [start, end] = [points[index]!, points[next(index)]!];
    const isAhead = (to.x - from.x) * (end.x - start.x) + (to.y - from.y) * (end.y - start.y) > 0;
    return (
      isAhead &&
      points.every((a, edge) => segmentsDistance(from, to, a, points[next(edge)]!) >= distance - GEOMETRY_EPSILON)
    );
  });
  return holds ? moved : undefined;
}

/** The convex hull of the points (xs[i], ys[i]), clockwise on the screen and without points inside its edges. */
export function convexHullOf(xs: ArrayLike<number>, ys: ArrayLike<number>): Point[] {
  const order = Array.from(xs, (_, index) => index).sort((a, b) => xs[a]! - xs[b]! || ys[a]! - ys[b]!);
  const hull = hullOfOrdered(outerPoints(order, xs, ys), xs, ys);
  return hull.map((index) => ({ x: xs[index]!, y: ys[index]! }));
}

/** Most points of a cloud lie well inside of it. A hull of eight extreme ones tells which, without sorting out more. */
function outerPoints(order: readonly number[], xs: ArrayLike<number>, ys: ArrayLike<number>): readonly number[] {
  const extremes = new Set<number>();
  for (const [across, down] of DIRECTIONS) {
    let best = -1;
    let reached = Infinity;
    for (const index of order) {
      const reach = xs[index]! * across + ys[index]! * down;
      if (reach >= reached) continue;
      best = index;
      reached = reach;
    }
    if (best >= 0) extremes.add(best);
  }
  const inner = hullOfOrdered(
    order.filter((index) => extremes.has(index)),
    xs,
    ys,
  );
  if (inner.length < 3) return order;
  const turn = turnBetween(xs, ys);
  return order.filter((index) => !inner.every((from, k) => turn(from, inner[(k + 1) % inner.length]!, index) > 0));
}

const DIRECTIONS = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
  [1, 1],
  [-1, -1],
  [1, -1],
  [-1, 1],
] as const;

function hullOfOrdered(order: readonly number[], xs: ArrayLike<number>, ys: ArrayLike<number>): readonly number[] {
  if (order.length < 3) return order;
  const turn = turnBetween(xs, ys);
  const chainOf = (indices: readonly number[]) => {
    const chain: number[] = [];
    for (const index of indices) {
      while (chain.length > 1 && turn(chain.at(-2)!, chain.at(-1)!, index) <= 0) chain.pop();
      chain.push(index);
    }
    return chain.slice(0, -1);
  };
  return [...chainOf(order), ...chainOf(order.toReversed())];
}

function turnBetween(xs: ArrayLike<number>, ys: ArrayLike<number>) {
  return (a: number, b: number, c: number) =>
    (xs[b]! - xs[a]!) * (ys[c]! - ys[a]!) - (ys[b]! - ys[a]!) * (xs[c]! - xs[a]!);
}

/** The part of a polygon that lies in a convex one. Its edges belong to it. */
export function intersectConvexPolygons(subject: Polygon, clip: Polygon): Polygon {
  const area = clip.length > 0 ? signedPolygonArea(clip) : 0;
  if (!(Math.abs(area) > GEOMETRY_EPSILON)) return [];
  const orientation = Math.sign(area);

  let left = subject;
  for (const [index, from] of clip.entries()) {
    if (left.length === 0) break;
    const to = clip[(index + 1) % clip.length]!;
    const depth = (point: Point) => planeTurn(from, to, point) * orientation;
    left = keptSide(left, depth);
  }
  return left;
}

function keptSide(polygon: Polygon, depth: (point: Point) => number): Polygon {
  const kept: Point[] = [];
  let before = polygon.at(-1)!;
  let depthBefore = depth(before);
  for (const point of polygon) {
    const here = depth(point);
    if (here >= 0 !== depthBefore >= 0) {
      const t = depthBefore / (depthBefore - here);
      kept.push({ x: before.x + (point.x - before.x) * t, y: before.y + (point.y - before.y) * t });
    }
    if (here >= 0) kept.push(point);
    before = point;
    depthBefore = here;
  }
  return kept;
}
