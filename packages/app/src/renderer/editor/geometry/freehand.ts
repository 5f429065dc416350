/**
 * A line that was drawn by hand as a few smooth curves (after P. J. Schneider, "An algorithm for automatically fitting
 * digitized curves"): a curve is laid through all places at once, and split where it misses them most.
 */
import type { PathContour, PathSegment, Point } from '@velmora/core/base/paths/contours';
import { contourOfSegments } from '@velmora/core/geometry/path-paint';
import { segmentPoint } from '@velmora/core/geometry/path-lengths';

export interface Freehand {
  /** How far the curves may miss what was drawn. */
  readonly tolerance: number;
  /** How far the hand is looked back on to tell its direction. It trembles within less. */
  readonly reach: number;
}

/** Nothing for a line that goes nowhere. */
export function fittedFreehand(drawn: readonly Point[], hand: Freehand): PathContour | undefined {
  const places = drawn.filter((place, index) => index === 0 || distance(drawn[index - 1]!, place) > 0);
  const last = places.length - 1;
  if (last < 1) return undefined;
  const ends = [0, ...cornersOf(places, hand.reach), last];
  const curves = ends.slice(1).flatMap((end, index) => {
    const stretch = places.slice(ends[index], end + 1);
    return fitted(stretch, headingFrom(stretch, 0, 1, hand), headingFrom(stretch, stretch.length - 1, -1, hand), hand);
  });
  const contour = contourOfSegments(curves);
  const isClosed = places.length > 8 && distance(places[0]!, places[last]!) <= 2 * hand.reach;
  return isClosed ? closed(contour) : contour;
}

/** The hand came back to where it began: both ends become one point. */
function closed({ points }: PathContour): PathContour {
  const [first, end] = [points[0]!, points.at(-1)!];
  const arriving = end.in && { x: end.in.x + first.x - end.x, y: end.in.y + first.y - end.y };
  if (points.length < 3) return { closed: true, points };
  return { closed: true, points: [{ ...first, ...(arriving && { in: arriving }) }, ...points.slice(1, -1)] };
}

// Corners

/** A turn by more than this is meant: half a right angle and a bit, as a cosine. */
const SHARP = 0.5;

function cornersOf(places: readonly Point[], reach: number): readonly number[] {
  const corners: { index: number; cosine: number }[] = [];
  for (let index = 1; index < places.length - 1; index++) {
    const [before, after] = [lookFrom(places, index, -1, reach), lookFrom(places, index, 1, reach)];
    const cosine = -dot(heading(places[index]!, before), heading(places[index]!, after));
    if (cosine >= SHARP) continue;
    const near = corners.at(-1);
    // A corner shows at all places around it: the sharpest one is meant.
    if (!near || distance(places[near.index]!, places[index]!) > reach) corners.push({ index, cosine });
    else if (cosine < near.cosine) corners[corners.length - 1] = { index, cosine };
  }
  return corners.map(({ index }) => index);
}

/** The first place at least so far away, along the line. */
function lookFrom(places: readonly Point[], from: number, way: 1 | -1, reach: number): Point {
  let at = from + way;
  while (places[at + way] && distance(places[from]!, places[at]!) < reach) at += way;
  return places[at]!;
}

function headingFrom(places: readonly Point[], from: number, way: 1 | -1, { reach }: Freehand): Point {
  return heading(places[from]!, lookFrom(places, from, way, reach));
}

// Curves

const ROUNDS = 4;

function fitted(places: readonly Point[], leaving: Point, arriving: Point, hand: Freehand): readonly PathSegment[] {
  const [from, to] = [places[0]!, places.at(-1)!];
  const straight: PathSegment = { from, c1: from, c2: to, to, straight: true };
  if (places.length < 3 || farthest(places, straight, sharesOf(places)).distance <= hand.tolerance / 2)
    return [straight];

  let shares = sharesOf(places);
  let curve = leastSquares(places, shares, leaving, arriving);
  let worst = farthest(places, curve, shares);
  for (let round = 0; round < ROUNDS && worst.distance > hand.tolerance; round++) {
    if (worst.distance > 4 * hand.tolerance) break; // no nearer places on the same curve would help
    shares = shares.map((share, index) => nearer(curve, places[index]!, share));
    curve = leastSquares(places, shares, leaving, arriving);
    worst = farthest(places, curve, shares);
  }
  if (worst.distance <= hand.tolerance) return [curve];
  const [before, after] = [lookFrom(places, worst.index, -1, hand.reach), lookFrom(places, worst.index, 1, hand.reach)];
  const back = heading(after, before);
  const ahead = { x: -back.x, y: -back.y };
  return [
    ...fitted(places.slice(0, worst.index + 1), leaving, back, hand),
    ...fitted(places.slice(worst.index), ahead, arriving, hand),
  ];
}

/** How far along the line each place lies, from 0 to 1. */
function sharesOf(places: readonly Point[]): readonly number[] {
  let length = 0;
  const lengths = places.map((place, index) => (length += index === 0 ? 0 : distance(places[index - 1]!, place)));
  return lengths.map((each) => each / length);
}

/** The curve with these directions at its ends that comes nearest to all places. */
function leastSquares(
  places: readonly Point[],
  shares: readonly number[],
  leaving: Point,
  arriving: Point,
): PathSegment {
  const [from, to] = [places[0]!, places.at(-1)!];
  let [aa, ab, bb, ax, bx] = [0, 0, 0, 0, 0];
  for (const [index, t] of shares.entries()) {
    const u = 1 - t;
    const [near, far] = [3 * u * u * t, 3 * u * t * t];
    const [a, b] = [scaled(leaving, near), scaled(arriving, far)];
    const [first, second] = [u * u * u + near, t * t * t + far];
    const place = places[index]!;
    const rest = { x: place.x - first * from.x - second * to.x, y: place.y - first * from.y - second * to.y };
    aa += dot(a, a);
    ab += dot(a, b);
    bb += dot(b, b);
    ax += dot(a, rest);
    bx += dot(b, rest);
  }
  const determinant = aa * bb - ab * ab;
  const chord = distance(from, to);
  let [out, back] = [(ax * bb - bx * ab) / determinant, (aa * bx - ab * ax) / determinant];
  const isSound = [out, back].every((length) => length > chord * 1e-3 && length < chord * 10);
  if (!isSound) out = back = chord / 3;
  const [c1, c2] = [scaled(leaving, out), scaled(arriving, back)];
  return {
    from,
    c1: { x: from.x + c1.x, y: from.y + c1.y },
    c2: { x: to.x + c2.x, y: to.y + c2.y },
    to,
    straight: false,
  };
}

function farthest(places: readonly Point[], curve: PathSegment, shares: readonly number[]) {
  let worst = { index: places.length >> 1, distance: 0 };
  for (let index = 1; index < places.length - 1; index++) {
    const missed = distance(segmentPoint(curve, shares[index]!), places[index]!);
    if (missed > worst.distance) worst = { index, distance: missed };
  }
  return worst;
}

/** One step of Newton's method towards the share at which the curve is nearest to the place. */
function nearer({ from, c1, c2, to }: PathSegment, place: Point, t: number): number {
  const u = 1 - t;
  const along = (axis: 'x' | 'y') => {
    const [a, b, c] = [c1[axis] - from[axis], c2[axis] - c1[axis], to[axis] - c2[axis]];
    const at = u ** 3 * from[axis] + 3 * u * u * t * c1[axis] + 3 * u * t * t * c2[axis] + t ** 3 * to[axis];
    return [at - place[axis], 3 * (u * u * a + 2 * u * t * b + t * t * c), 6 * (u * (b - a) + t * (c - b))] as const;
  };
  const [[x, dx, ddx], [y, dy, ddy]] = [along('x'), along('y')];
  const slope = dx * dx + dy * dy + x * ddx + y * ddy;
  return slope === 0 ? t : Math.min(1, Math.max(0, t - (x * dx + y * dy) / slope));
}

// Vectors

const distance = (a: Point, b: Point): number => Math.hypot(b.x - a.x, b.y - a.y);
const dot = (a: Point, b: Point): number => a.x * b.x + a.y * b.y;
const scaled = ({ x, y }: Point, by: number): Point => ({ x: x * by, y: y * by });

function heading(from: Point, to: Point): Point {
  return scaled({ x: to.x - from.x, y: to.y - from.y }, 1 / (distance(from, to) || 1));
}
