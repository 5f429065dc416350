/** Two moves become one when the keyframe between them goes: its path still leads through that place. */
import type { MotionPath } from '@velmora/core/animation/records';
import { pathContourSegments, type PathSegment } from '@velmora/core/base/paths/contours';
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import { splitSegmentAt } from '@velmora/core/geometry/path-lengths';
import { contourOfSegments } from '@velmora/core/geometry/path-paint';
import type { Point } from '@velmora/core/objects/records/property-values';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import { type Chord, onChord } from './moves.ts';

/**
 * Nothing when neither of them is bent.
 *
 * @param via where the first move ended, along the chord of the whole
 */
export function joinMotionPaths(
  before: MotionPath | undefined,
  after: MotionPath | undefined,
  via: Point,
): MotionPath | undefined {
  const path = after ?? before;
  if (!path) return undefined;
  const [start, end] = [
    { x: 0, y: 0 },
    { x: 1, y: 0 },
  ] as const;
  const first = segmentsOf(before, { from: start, to: via });
  const second = segmentsOf(after, { from: via, to: end });
  const whole = wholeSegment(first.at(-1)!, second[0]!);
  const segments = whole ? [...first.slice(0, -1), whole, ...second.slice(1)] : [...first, ...second];
  return { ...path, geometry: writePathData([contourOfSegments(segments)]) };
}

function segmentsOf(path: MotionPath | undefined, chord: Chord): readonly PathSegment[] {
  const { from, to } = chord;
  const [contour] = path ? pathGeometryContours(path.geometry) : [];
  if (!contour) return [{ from, c1: from, c2: to, to, straight: true }];
  return pathContourSegments(contour).map(({ straight, ...points }) => ({
    straight,
    from: onChord(chord, points.from),
    c1: onChord(chord, points.c1),
    c2: onChord(chord, points.c2),
    to: onChord(chord, points.to),
  }));
}

/** The curve that was cut in these two, if they are its parts. */
function wholeSegment(a: PathSegment, b: PathSegment): PathSegment | undefined {
  const [arriving, leaving] = [distance(a.c2, a.to), distance(b.from, b.c1)];
  const at = arriving / (arriving + leaving);
  if (!(at > 0 && at < 1)) return undefined;
  const beyond = (from: Point, handle: Point, part: number): Point => ({
    x: from.x + (handle.x - from.x) / part,
    y: from.y + (handle.y - from.y) / part,
  });
  const [c1, c2] = [beyond(a.from, a.c1, at), beyond(b.to, b.c2, 1 - at)];
  const whole = { from: a.from, c1, c2, to: b.to, straight: false };
  const [first, second] = splitSegmentAt(whole, at);
  const isSame = [
    [first.c2, a.c2],
    [first.to, a.to],
    [second.c1, b.c1],
  ].every(([one, other]) => distance(one!, other!) < SAME_PLACE);
  return isSame ? whole : undefined;
}

/** Paths are kept with six decimals, which a short part of a curve magnifies. */
const SAME_PLACE = 0.00002;

function distance(a: Point, b: Point): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}
