/**
 * A bent move that is cut in two. Paths are told along their chord, from 0 0 to 1 0; so each part is turned and
 * stretched until its own ends lie there.
 */
import type { PathSegment, Point } from '../../base/paths/contours.ts';
import { writePathData } from '../../base/paths/write-path-data.ts';
import { eachTrimmedPart, type LengthRange, measuredContour } from '../../geometry/path-lengths.ts';
import { contourOfSegments } from '../../geometry/path-paint.ts';
import { pathGeometryContours } from '../../values/path-data.ts';
import type { MotionPath } from '../records.ts';

export interface SplitPath {
  readonly before: MotionPath;
  readonly after: MotionPath;
}

/**
 * Nothing where one of the parts would have no length, or end where it began.
 *
 * @param fraction of the length of the path
 */
export function splitMotionPath(path: MotionPath, fraction: number): SplitPath | undefined {
  const [before, after] = [
    { start: 0, end: fraction },
    { start: fraction, end: 1 },
  ].map((range) => partOfPath(path, range));
  return before && after && { before, after };
}

function partOfPath({ geometry, ...rest }: MotionPath, range: LengthRange): MotionPath | undefined {
  const [contour] = pathGeometryContours(geometry);
  const pieces: PathSegment[] = [];
  if (contour) eachTrimmedPart(measuredContour(contour), range, (_part, piece) => pieces.push(piece));
  const [from, to] = [pieces[0]?.from, pieces.at(-1)?.to];
  if (!from || !to) return undefined;
  const chord = { x: to.x - from.x, y: to.y - from.y };
  const square = chord.x ** 2 + chord.y ** 2;
  if (square < LEAST_CHORD) return undefined;

  const alongChord = ({ x, y }: Point): Point => {
    const way = { x: x - from.x, y: y - from.y };
    return { x: (way.x * chord.x + way.y * chord.y) / square, y: (chord.x * way.y - chord.y * way.x) / square };
  };
  const segments = pieces.map(({ straight, ...points }): PathSegment => {
    const { from: start, c1, c2, to: end } = points;
    return { straight, from: alongChord(start), c1: alongChord(c1), c2: alongChord(c2), to: alongChord(end) };
  });
  return { geometry: writePathData([contourOfSegments(segments)]), ...rest };
}

/** The square of its length. */
const LEAST_CHORD = 1e-12;
