/**
 * A bent move that is cut in two. Paths are told along their chord, from 0 0 to 1 0; so each part is turned and
 * stretched until its own ends lie there.
 */
import { type PathContour, pathContourSegments, type PathSegment, type Point } from '../../base/paths/contours.ts';
import { writePathData } from '../../base/paths/write-path-data.ts';
import {
  eachTrimmedPart,
  type LengthRange,
  measuredContour,
  pathContourLength,
  pathContourPointAt,
} from '../../geometry/path-lengths.ts';
import { contourOfSegments } from '../../geometry/path-paint.ts';
import { pathGeometryContours } from '../../values/path-data.ts';
import type { MotionPath } from '../records.ts';

/** A part without a path is straight. */
export interface SplitPath {
  readonly before?: MotionPath | undefined;
  readonly after?: MotionPath | undefined;
}

/**
 * Nothing where one of the parts would end where it began.
 *
 * @param fraction of the length of the path; a move that swings over is cut before its start, or beyond its end
 */
export function splitMotionPath({ geometry, ...rest }: MotionPath, fraction: number): SplitPath | undefined {
  const [contour] = pathGeometryContours(geometry);
  if (!contour) return undefined;
  const part = (pieces: readonly PathSegment[]): MotionPath | undefined => {
    const along = alongTheirChord(pieces);
    return along && { geometry: writePathData([contourOfSegments(along)]), ...rest };
  };
  if (fraction <= 0) return { after: part([...swingBetween(contour, fraction), ...pathContourSegments(contour)]) };
  if (fraction >= 1) return { before: part([...pathContourSegments(contour), ...swingBetween(contour, fraction)]) };
  const [before, after] = [
    { start: 0, end: fraction },
    { start: fraction, end: 1 },
  ].map((range) => part(partOfContour(contour, range)));
  return before && after && { before, after };
}

function partOfContour(contour: PathContour, range: LengthRange): readonly PathSegment[] {
  const pieces: PathSegment[] = [];
  eachTrimmedPart(measuredContour(contour), range, (_part, piece) => pieces.push(piece));
  return pieces;
}

/** The straight way on which a move leaves its path. */
function swingBetween(contour: PathContour, fraction: number): readonly PathSegment[] {
  const end = fraction > 0 ? 1 : 0;
  const place = pathContourPointAt(contour, end);
  if (!place || fraction === end) return [];
  const { point, tangent } = place;
  const beyond = (fraction - end) * pathContourLength(contour);
  const turn = { x: point.x + tangent.x * beyond, y: point.y + tangent.y * beyond };
  const [from, to] = end === 1 ? [point, turn] : [turn, point];
  return [{ from, c1: from, c2: to, to, straight: true }];
}

/** Nothing for pieces that end where they began. */
function alongTheirChord(pieces: readonly PathSegment[]): readonly PathSegment[] | undefined {
  const [from, to] = [pieces[0]?.from, pieces.at(-1)?.to];
  if (!from || !to) return undefined;
  const chord = { x: to.x - from.x, y: to.y - from.y };
  const square = chord.x ** 2 + chord.y ** 2;
  if (square < LEAST_CHORD) return undefined;

  const alongChord = ({ x, y }: Point): Point => {
    const way = { x: x - from.x, y: y - from.y };
    return { x: (way.x * chord.x + way.y * chord.y) / square, y: (chord.x * way.y - chord.y * way.x) / square };
  };
  return pieces.map(({ straight, ...points }): PathSegment => {
    const { from: start, c1, c2, to: end } = points;
    return { straight, from: alongChord(start), c1: alongChord(c1), c2: alongChord(c2), to: alongChord(end) };
  });
}

/** The square of its length. */
const LEAST_CHORD = 1e-12;
