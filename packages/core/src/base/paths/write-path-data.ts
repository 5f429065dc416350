/**
 * Contours as SVG path data: `M0 0 L1 0 C1 0.5 0.5 1 0 1 Z`. Only these four commands are written, always with
 * absolute places, so that a stretch can be cut out of the text and still means the same.
 */
import { hundredths, millionths, tenThousandths, thousandths } from '../numbers/rounding.ts';
import { pathContourSegments, type PathContour, type PathSegment, type Point } from './contours.ts';

const ROUNDING = { 2: hundredths, 3: thousandths, 4: tenThousandths, 6: millionths } as const;

export interface PathWriting {
  /** Decimals of each number: 6 unless told otherwise, as files keep them. */
  readonly precision?: keyof typeof ROUNDING;
  /** Moves every point and handle before it is written. */
  readonly transform?: (point: Point) => Point;
}

export function writePathData(contours: readonly PathContour[], writing: PathWriting = {}): string {
  return contours
    .filter(({ points }) => points.length > 0)
    .map((contour) => writeContour(contour, writing))
    .join(' ');
}

function writeContour(contour: PathContour, writing: PathWriting): string {
  const segments = pathContourSegments(contour);
  if (contour.closed && segments.at(-1)?.straight) segments.pop(); // closing draws it
  const commands = segments.map((segment) => writePathSegment(segment, writing));
  return [`M${writePathPoint(contour.points[0]!, writing)}`, ...commands, ...(contour.closed ? ['Z'] : [])].join(' ');
}

/** The command that draws the segment from where the last one ended. */
export function writePathSegment({ c1, c2, to, straight }: PathSegment, writing: PathWriting = {}): string {
  if (straight) return `L${writePathPoint(to, writing)}`;
  return `C${[c1, c2, to].map((point) => writePathPoint(point, writing)).join(' ')}`;
}

export function writePathPoint(point: Point, { precision = 6, transform }: PathWriting = {}): string {
  const { x, y } = transform ? transform(point) : point;
  const rounded = ROUNDING[precision];
  return `${rounded(x)} ${rounded(y)}`;
}
