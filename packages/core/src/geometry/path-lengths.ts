/**
 * Lengths along contours: where something is that has gone a part of the way, and which stretch a part is.
 *
 * A curve's parameter doesn't grow evenly with its length, so each segment has a table of lengths, and places between
 * its entries are found by integrating. A contour is measured once and carries its measure.
 */
import { Carried } from '../base/caches/carried.ts';
import { partitionPoint } from '../base/data/lists.ts';
import { clamp, GEOMETRY_EPSILON, lerp } from '../base/numbers/rounding.ts';
import {
  cubicAt,
  pathContourSegments,
  type PathContour,
  type PathSegment,
  type Point,
} from '../base/paths/contours.ts';

/** The length from the start of a segment to each of `INTERVALS` + 1 even parameters. */
export type LengthTable = readonly number[];

export interface MeasuredContour {
  readonly parts: readonly PathSegment[];
  readonly tables: readonly LengthTable[];
  /** Where each part starts, and last where the contour ends. */
  readonly starts: readonly number[];
  readonly total: number;
}

/** A place on a line, and the way it runs there: a vector of length 1, or (0, 0) where it runs nowhere. */
export interface PathPlace {
  readonly point: Point;
  readonly tangent: Point;
}

/** A stretch, as fractions of the whole. */
export interface LengthRange {
  readonly start: number;
  readonly end: number;
}

const INTERVALS = 16;
const TANGENT_STEP = 0.001;

export function measuredContour(contour: PathContour): MeasuredContour {
  let measured = measures.get(contour);
  if (!measured) {
    const parts = pathContourSegments(contour);
    const tables = parts.map(lengthTable);
    const starts = [0];
    for (const table of tables) starts.push(starts.at(-1)! + table[INTERVALS]!);
    measured = { parts, tables, starts, total: starts.at(-1)! };
    measures.set(contour, measured);
  }
  return measured;
}

const measures = new Carried<PathContour, MeasuredContour>();

export function pathContourLength(contour: PathContour): number {
  return measuredContour(contour).total;
}

// Places

export function segmentPoint({ from, c1, c2, to, straight }: PathSegment, t: number): Point {
  if (straight) return { x: lerp(from.x, to.x, t), y: lerp(from.y, to.y, t) };
  return { x: cubicAt(from.x, c1.x, c2.x, to.x, t), y: cubicAt(from.y, c1.y, c2.y, to.y, t) };
}

/** Nothing for a contour without points. */
export function pathContourPointAt(contour: PathContour, fraction: number): PathPlace | undefined {
  const measured = measuredContour(contour);
  const { parts, starts, total } = measured;
  if (parts.length === 0) return lonePlace(contour);
  const length = total * clamp(fraction, 0, 1);
  // A place between two parts belongs to the first one. Parts without length are passed over.
  const reached = partitionPoint(0, parts.length - 1, (part) => starts[part + 1]! < length || starts[part + 1] === 0);
  return placeOnPart(measured, reached, length);
}

function lonePlace({ points: [first] }: PathContour): PathPlace | undefined {
  return first && { point: { x: first.x, y: first.y }, tangent: { x: 1, y: 0 } };
}

function placeOnPart({ parts, tables, starts }: MeasuredContour, part: number, length: number): PathPlace {
  const segment = parts[part]!;
  const t = parameterAtLength(segment, tables[part]!, length - starts[part]!);
  const before = segmentPoint(segment, Math.max(0, t - TANGENT_STEP));
  const after = segmentPoint(segment, Math.min(1, t + TANGENT_STEP));
  const [dx, dy] = [after.x - before.x, after.y - before.y];
  const step = Math.hypot(dx, dy);
  return { point: segmentPoint(segment, t), tangent: step > 0 ? { x: dx / step, y: dy / step } : { x: 0, y: 0 } };
}

// Parts of a contour

/** Calls back for each part that lies in the range, with the part cut where the range begins or ends within it. */
export function eachTrimmedPart(
  { parts, tables, starts, total }: MeasuredContour,
  trim: LengthRange,
  visit: (part: number, piece: PathSegment) => void,
): void {
  if (parts.length === 0 || total <= GEOMETRY_EPSILON) return;
  const [start, end] = [trim.start * total, trim.end * total];
  const first = partitionPoint(0, parts.length, (part) => starts[part + 1]! <= start);

  for (let part = first; part < parts.length && starts[part]! < end; part++) {
    const [partStart, partEnd] = [starts[part]!, starts[part + 1]!];
    const table = tables[part]!;
    if (partEnd <= start || table[INTERVALS]! <= GEOMETRY_EPSILON) continue;
    let piece = parts[part]!;
    const from = start > partStart ? parameterAtLength(piece, table, start - partStart) : 0;
    const to = end < partEnd ? parameterAtLength(piece, table, end - partStart) : 1;
    if (to <= from) continue;
    if (from > 0) [, piece] = splitSegmentAt(piece, from);
    if (to < 1) [piece] = splitSegmentAt(piece, (to - from) / (1 - from));
    visit(part, piece);
  }
}

/** The stretches before and after a place. */
export function splitSegmentAt(segment: PathSegment, t: number): [PathSegment, PathSegment] {
  const { from, c1, c2, to, straight } = segment;
  if (straight) {
    const middle = segmentPoint(segment, t);
    return [
      { from, c1: from, c2: middle, to: middle, straight },
      { from: middle, c1: middle, c2: to, to, straight },
    ];
  }
  const between = (a: Point, b: Point) => ({ x: lerp(a.x, b.x, t), y: lerp(a.y, b.y, t) });
  const [start, inner, end] = [between(from, c1), between(c1, c2), between(c2, to)];
  const [before, after] = [between(start, inner), between(inner, end)];
  const middle = between(before, after);
  return [
    { from, c1: start, c2: before, to: middle, straight },
    { from: middle, c1: after, c2: end, to, straight },
  ];
}

// Lengths of one segment

/** The parameter at which the segment has come so far from its start. */
export function parameterAtLength(segment: PathSegment, table: LengthTable, length: number): number {
  const whole = table[INTERVALS]!;
  if (whole <= GEOMETRY_EPSILON || length <= 0) return 0;
  if (length >= whole) return 1;

  let interval = 1;
  while (interval < INTERVALS && table[interval]! < length) interval++;
  const [start, end] = [table[interval - 1]!, table[interval]!];
  let low = (interval - 1) / INTERVALS;
  if (end <= start) return low;
  const share = (length - start) / (end - start);
  let t = low + share / INTERVALS;
  if (segment.straight) return t;

  const first = low;
  let high = interval / INTERVALS;
  const slowest = slowestParameter(segment, low, high);
  for (let step = 0; step < 60; step++) {
    const excess = curveLength(segment, first, t, slowest) - (length - start);
    if (Math.abs(excess) <= 1e-12 * (end - start)) break;
    if (excess < 0) low = t;
    else high = t;
    const next = t - excess / speedAt(segment, t);
    t = next > low && next < high ? next : (low + high) / 2;
  }
  return t;
}

export function segmentLength(segment: PathSegment): number {
  return lengthTable(segment)[INTERVALS]!;
}

function lengthTable(segment: PathSegment): LengthTable {
  const { from, to, straight } = segment;
  const table = [0];
  if (straight) {
    const length = Math.hypot(to.x - from.x, to.y - from.y);
    for (let interval = 1; interval <= INTERVALS; interval++) table.push((length * interval) / INTERVALS);
    return table;
  }
  for (let interval = 1; interval <= INTERVALS; interval++) {
    const [low, high] = [(interval - 1) / INTERVALS, interval / INTERVALS];
    table.push(table[interval - 1]! + curveLength(segment, low, high, slowestParameter(segment, low, high)));
  }
  return table;
}

/** Near a cusp the speed drops to 0 and rises again, which no smooth formula follows: both sides are added up alone. */
function curveLength(segment: PathSegment, low: number, high: number, slowest: number | undefined): number {
  if (slowest === undefined || slowest <= low || slowest >= high) return smoothLength(segment, low, high);
  return smoothLength(segment, low, slowest) + smoothLength(segment, slowest, high);
}

/** Gauss-Legendre quadrature with eight places. */
function smoothLength(segment: PathSegment, low: number, high: number): number {
  const [middle, half] = [(low + high) / 2, (high - low) / 2];
  let sum = 0;
  for (const [place, weight] of GAUSS_LEGENDRE) {
    sum += weight * (speedAt(segment, middle - half * place) + speedAt(segment, middle + half * place));
  }
  return sum * half;
}

const GAUSS_LEGENDRE = [
  [0.1834346424956498, 0.362683783378362],
  [0.525532409916329, 0.3137066458778873],
  [0.7966664774136267, 0.2223810344533745],
  [0.9602898564975363, 0.1012285362903763],
] as const;

function speedAt({ from, c1, c2, to }: PathSegment, t: number): number {
  return Math.hypot(slope(from.x, c1.x, c2.x, to.x, t), slope(from.y, c1.y, c2.y, to.y, t));
}

function slope(p0: number, p1: number, p2: number, p3: number, t: number): number {
  const u = 1 - t;
  return 3 * (u * u * (p1 - p0) + 2 * u * t * (p2 - p1) + t * t * (p3 - p2));
}

/** Where in the interval the curve is slower than on both sides; nothing when it only speeds up or slows down. */
function slowestParameter(segment: PathSegment, low: number, high: number): number | undefined {
  let [before, after] = [low, high];
  if (!(speedsUp(segment, before) < 0 && speedsUp(segment, after) > 0)) return undefined;
  for (let step = 0; step < 50 && after - before > 1e-15; step++) {
    const middle = (before + after) / 2;
    if (speedsUp(segment, middle) < 0) before = middle;
    else after = middle;
  }
  return (before + after) / 2;
}

function speedsUp({ from, c1, c2, to }: PathSegment, t: number): number {
  const along = (p0: number, p1: number, p2: number, p3: number) =>
    slope(p0, p1, p2, p3, t) * ((1 - t) * (p2 - 2 * p1 + p0) + t * (p3 - 2 * p2 + p1));
  return along(from.x, c1.x, c2.x, to.x) + along(from.y, c1.y, c2.y, to.y);
}

// Polylines

/** How far a polyline may leave its curve, in the units of the contour. */
const FLATNESS = 0.1;
const MAX_PIECES = 256;

/** The contour as straight pieces. It is made for contours in pixels: place a geometry on its frame first. */
export function pathContourPolyline(contour: PathContour): Point[] {
  const [first] = contour.points;
  if (!first) return [];
  const line: Point[] = [{ x: first.x, y: first.y }];
  for (const segment of pathContourSegments(contour)) {
    const pieces = segment.straight ? 1 : piecesOf(segment);
    for (let piece = 1; piece <= pieces; piece++) line.push(segmentPoint(segment, piece / pieces));
  }
  return line;
}

/** A curve leaves its chords by at most an eighth of its greatest second derivative, over the square of their count. */
function piecesOf({ from, c1, c2, to }: PathSegment): number {
  const bend = Math.max(
    Math.hypot(from.x - 2 * c1.x + c2.x, from.y - 2 * c1.y + c2.y),
    Math.hypot(c1.x - 2 * c2.x + to.x, c1.y - 2 * c2.y + to.y),
  );
  return clamp(Math.ceil(Math.sqrt((0.75 * bend) / FLATNESS)), 1, MAX_PIECES);
}

/** The points that a line needs to stay within the tolerance of itself (Ramer, Douglas and Peucker). */
export function simplifyPathPoints(points: readonly Point[], tolerance: number): Point[] {
  const kept = new Uint8Array(points.length).fill(points.length <= 2 ? 1 : 0);
  if (points.length > 2) kept[0] = kept[points.length - 1] = 1;

  const ranges: [number, number][] = points.length > 2 ? [[0, points.length - 1]] : [];
  for (let range = ranges.pop(); range; range = ranges.pop()) {
    const [start, end] = range;
    const farthest = farthestFromChord(points, start, end);
    if (!(farthest.distance > tolerance)) continue;
    kept[farthest.index] = 1;
    ranges.push([start, farthest.index], [farthest.index, end]);
  }
  return points.filter((_, index) => kept[index] === 1).map(({ x, y }) => ({ x, y }));
}

function farthestFromChord(points: readonly Point[], start: number, end: number): { index: number; distance: number } {
  const [a, b] = [points[start]!, points[end]!];
  const [dx, dy] = [b.x - a.x, b.y - a.y];
  const squared = dx * dx + dy * dy;
  let farthest = { index: start, distance: 0 };
  for (let index = start + 1; index < end; index++) {
    const { x, y } = points[index]!;
    const along = squared < GEOMETRY_EPSILON ** 2 ? 0 : clamp(((x - a.x) * dx + (y - a.y) * dy) / squared, 0, 1);
    const distance = Math.hypot(x - a.x - dx * along, y - a.y - dy * along);
    if (distance > farthest.distance) farthest = { index, distance };
  }
  return farthest;
}
