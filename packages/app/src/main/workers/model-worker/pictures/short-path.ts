/**
 * Path data in few characters: the words of a diagram are outlines, thousands of them, and lie in the presentation's
 * folder. Places are told from where the pen stands, in hundredths of a pixel, so that errors don't add up.
 */
import { hundredths } from '@velmora/core/base/numbers/rounding';
import { type PathContour, pathContourSegments, type Point } from '@velmora/core/base/paths/contours';

export function shortPath(contours: readonly PathContour[]): string {
  return contours.map(contourPath).join('');
}

function contourPath(contour: PathContour): string {
  const [first] = contour.points;
  if (!first) return '';
  let pen = rounded(first);
  let path = `M${written([pen])}`;
  const segments = pathContourSegments(contour);
  if (contour.closed && segments.at(-1)?.straight) segments.pop(); // closing draws it
  for (const { c1, c2, to, straight } of segments) {
    const end = rounded(to);
    const fromPen = (point: Point) => rounded({ x: point.x - pen.x, y: point.y - pen.y });
    path += straight ? `l${written([fromPen(end)])}` : `c${written([fromPen(c1), fromPen(c2), fromPen(end)])}`;
    pen = end;
  }
  return contour.closed ? `${path}z` : path;
}

const rounded = ({ x, y }: Point): Point => ({ x: hundredths(x), y: hundredths(y) });

/** A sign parts numbers as well as a blank. */
const written = (points: readonly Point[]): string =>
  points
    .flatMap(({ x, y }) => [x, y])
    .map((number) => String(number).replace(/^(-?)0\./, '$1.'))
    .join(' ')
    .replaceAll(' -', '-');
