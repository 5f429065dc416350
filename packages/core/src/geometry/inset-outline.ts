/**
 * The line on which a stroke runs that lies inside of an outline: half its weight from the edge. Edges that the way
 * inwards leaves no room for, as in a rounded corner, are passed over.
 */
import { GEOMETRY_EPSILON } from '../base/numbers/rounding.ts';
import type { PathContour, PathPoint, Point } from '../base/paths/contours.ts';
import { contourCorners } from './corners.ts';
import { FrameTree } from './frame-tree.ts';
import { grownRegion } from './plane.ts';
import { pathContourPolyline } from './path-lengths.ts';
import { edgeNormal, miteredCorner, planeTurn, polygonBounds, segmentsDistance } from './polygons.ts';

/** A closed line of straight pieces. */
export interface InsetContour {
  readonly points: readonly Point[];
  /** By their index among the points. */
  readonly corners: readonly number[];
}

/** Outlines of more straight pieces take too long. */
const MOST_PIECES = 800;

/** How far a rounded corner may lie from the line that passes it over, in pixels. */
const TOLERANCE = 0.1;

/** Nothing where a stroke of that weight can't run inside of the outline unbroken. */
export function insetOutline(outline: readonly PathContour[], weight: number): readonly InsetContour[] | undefined {
  const contours: InsetContour[] = [];
  let pieces = 0;
  for (const contour of outline) {
    const flat = flattened(contour);
    pieces += flat.points.length;
    if (pieces > MOST_PIECES) return undefined;
    if (flat.points.length > 2) contours.push(flat);
  }

  const distance = weight / 2;
  const inset: InsetContour[] = [];
  for (const contour of contours) {
    const side = insideOf(contour.points, contours);
    const moved = side && movedInwards(contour, distance, side);
    if (!moved) return undefined;
    inset.push(moved);
  }
  return inset.length > 0 && keepsDistance(inset, contours, distance) ? inset : undefined;
}

// Straight pieces

function flattened(contour: PathContour): InsetContour {
  const corners = new Set(contourCorners({ ...contour, closed: true }));
  const points: Point[] = [];
  const sharp: boolean[] = [];
  const add = ({ x, y }: Point, isCorner: boolean) => {
    const last = points.at(-1);
    if (last?.x === x && last.y === y) sharp[sharp.length - 1] ||= isCorner;
    else {
      points.push({ x, y });
      sharp.push(isCorner);
    }
  };
  for (const [index, from] of contour.points.entries()) {
    const isLast = index === contour.points.length - 1;
    const to = contour.points[isLast ? 0 : index + 1]!;
    const piece = isLast && !contour.closed ? [bare(from), bare(to)] : [from, to];
    const line = pathContourPolyline({ closed: false, points: piece });
    for (const [place, point] of line.slice(0, -1).entries()) add(point, place === 0 && corners.has(index));
  }
  for (let last = points.at(-1); points.length > 1 && sameplace(last!, points[0]!); last = points.at(-1)) {
    points.pop();
    sharp[0] ||= sharp.pop()!;
  }
  return { points, corners: sharp.flatMap((isCorner, index) => (isCorner ? [index] : [])) };
}

function bare({ x, y }: PathPoint): Point {
  return { x, y };
}

function sameplace(a: Point, b: Point): boolean {
  return a.x === b.x && a.y === b.y;
}

// Inside and outside

/** 1 where the inside lies to the right of the way, -1 to the left; nothing where it lies on both sides or on none. */
function insideOf(points: readonly Point[], contours: readonly InsetContour[]): 1 | -1 | undefined {
  let longest = 0;
  let at = 0;
  for (const [index, { x, y }] of points.entries()) {
    const next = points[(index + 1) % points.length]!;
    const length = Math.hypot(next.x - x, next.y - y);
    if (length > longest) [longest, at] = [length, index];
  }
  const [a, b] = [points[at]!, points[(at + 1) % points.length]!];
  const normal = edgeNormal(a, b, 1);
  const reach = Math.min(0.001, longest / 4);
  const isInside = (side: number) => {
    const probe = { x: (a.x + b.x) / 2 + normal.x * reach * side, y: (a.y + b.y) / 2 + normal.y * reach * side };
    return contours.reduce((turns, contour) => turns + windingAbout(probe, contour.points), 0) !== 0;
  };
  const [right, left] = [isInside(1), isInside(-1)];
  if (right === left) return undefined;
  return right ? 1 : -1;
}

/** How often the line goes round the point. */
function windingAbout(point: Point, points: readonly Point[]): number {
  let turns = 0;
  let from = points.at(-1)!;
  for (const to of points) {
    if (from.y <= point.y !== to.y <= point.y) {
      const turn = planeTurn(from, to, point);
      if (to.y > from.y ? turn > 0 : turn < 0) turns += to.y > from.y ? 1 : -1;
    }
    from = to;
  }
  return turns;
}

// Inwards

/** Every edge moved by the distance. One that would run backwards then gives way to the edges beside it. */
function movedInwards({ points, corners }: InsetContour, distance: number, side: 1 | -1): InsetContour | undefined {
  const count = points.length;
  const after = points.map((_, index) => (index + 1) % count);
  const before = points.map((_, index) => (index + count - 1) % count);
  const normals = points.map((point, index) => edgeNormal(point, points[after[index]!]!, side));
  const moved = points.map((point, index) => miteredCorner(point, normals[before[index]!]!, normals[index]!, distance));
  const starts = [...points]; // where each edge's line meets the one before it
  const sharp = new Set(corners);
  const passed = points.map(() => 0);
  const gone = new Uint8Array(count);
  let left = count;

  const runsBack = (edge: number) => {
    const [from, to, { x, y }] = [moved[edge]!, moved[after[edge]!]!, normals[edge]!];
    return ((to.x - from.x) * y - (to.y - from.y) * x) * side <= 0;
  };
  const open = points.map((_, index) => index);
  for (let edge = open.pop(); edge !== undefined; edge = open.pop()) {
    if (gone[edge] || !runsBack(edge)) continue;
    const [previous, next] = [before[edge]!, after[edge]!];
    gone[edge] = 1;
    left -= 1;
    const met = left < 3 ? undefined : crossing(starts[previous]!, normals[previous]!, starts[next]!, normals[next]!);
    if (!met) return undefined;
    after[previous] = next;
    before[next] = previous;
    starts[next] = met;
    moved[next] = miteredCorner(met, normals[previous]!, normals[next]!, distance);
    passed[next]! += passed[edge]! + 1;
    if (sharp.has(edge)) sharp.add(next);
    open.push(previous, next);
  }

  const kept = points.flatMap((_, index) => (gone[index] ? [] : [index]));
  for (const index of kept) {
    const { x, y } = moved[index]!;
    if (!Number.isFinite(x) || !Number.isFinite(y)) return undefined;
    // What was passed over must lie under the stroke all the same.
    const reach = Math.hypot(starts[index]!.x - x, starts[index]!.y - y) + TOLERANCE;
    for (let back = 0; passed[index]! > 0 && back <= passed[index]!; back++) {
      const point = points[(index - back + count) % count]!;
      if (Math.hypot(point.x - x, point.y - y) > reach) return undefined;
    }
  }
  return {
    points: kept.map((index) => moved[index]!),
    corners: kept.flatMap((index, place) => (sharp.has(index) ? [place] : [])),
  };
}

/** Where two lines meet that are told by a point and a normal; nothing when they run side by side. */
function crossing(a: Point, across: Point, b: Point, other: Point): Point | undefined {
  const sine = across.x * other.y - across.y * other.x;
  if (Math.abs(sine) < GEOMETRY_EPSILON) return undefined;
  const [c, d] = [a.x * across.x + a.y * across.y, b.x * other.x + b.y * other.y];
  return { x: (c * other.y - d * across.y) / sine, y: (d * across.x - c * other.x) / sine };
}

/** Whether the stroke stays inside: a narrow place would let it out on the other side. */
function keepsDistance(inset: readonly InsetContour[], contours: readonly InsetContour[], distance: number): boolean {
  const edges = contours.flatMap(({ points }) => edgesOf(points));
  const near = new FrameTree(edges.map((edge) => [edge, polygonBounds(edge)] as const));
  return inset.every(({ points }) =>
    edgesOf(points).every((edge) =>
      near
        .meeting(grownRegion(polygonBounds(edge), distance))
        .every(([from, to]) => segmentsDistance(...edge, from, to) >= distance - GEOMETRY_EPSILON),
    ),
  );
}

function edgesOf(points: readonly Point[]): (readonly [Point, Point])[] {
  return points.map((point, index) => [point, points[(index + 1) % points.length]!]);
}
