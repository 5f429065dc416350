/**
 * What dashes and dots are fitted to. Every line brings the places that a dash must lie on: its corners, its ends and
 * the bases of its arrow heads. What lies between two of them is a run, which gets a whole number of dashes.
 */
import type { PathContour, Rect } from '../../base/paths/contours.ts';
import { contourCorners } from '../../geometry/corners.ts';
import { insetOutline } from '../../geometry/inset-outline.ts';
import { measuredContour, pathContourLength } from '../../geometry/path-lengths.ts';
import { pathContoursOnFrame, type PathStroke } from '../../geometry/path-paint.ts';
import type { Polygon } from '../../geometry/polygons.ts';
import { linePatternSpan, type LinePaint, type LinePatternSpan } from '../../objects/geometry/line-paint.ts';
import { cornerRadiusDrawn, roundedOutlinePath } from '../../objects/geometry/shape-outlines.ts';
import type { Frame, Point } from '../../objects/records/property-values.ts';
import type { LineNode } from '../../scene/node-types.ts';
import { pathGeometryContours } from '../../values/path-data.ts';

/** Plain data: two of them are the same stroke when they hold the same. */
export interface PatternedOutline {
  readonly outline: DashOutline;
  readonly weight: number;
}

export type DashOutline =
  | { readonly kind: 'ellipse'; readonly box: Rect }
  | { readonly kind: 'lines'; readonly lines: readonly DashLine[] }
  /** The grid of a table, of which only the lengths between its crossings count. */
  | { readonly kind: 'grid'; readonly runs: readonly number[] };

/** Lengths along the line: `from` and `to` bound what the pattern is fitted to, `start` and `end` what is drawn. */
export interface DashLine extends LinePatternSpan {
  /** By their index among the points. */
  readonly corners: readonly number[];
}

/** The middle of a stroke that lies inside of a frame, from the frame's corner. */
export function insideBoxOutline({ width, height }: Pick<Frame, 'width' | 'height'>, weight: number, corner: number) {
  const box: Rect = {
    x: weight / 2,
    y: weight / 2,
    width: Math.max(0, width - weight),
    height: Math.max(0, height - weight),
  };
  const radius = Math.max(0, cornerRadiusDrawn(corner, { width, height }) - weight / 2);
  const outline = () => {
    const contours = pathContoursOnFrame(pathGeometryContours(roundedOutlinePath(box, radius)), box);
    return linesOutline(contours.map((contour) => wholeLine(contour)));
  };
  return { box, radius, outline };
}

/** A line measured from another point; null where its heads leave nothing between them. */
export function linePattern(line: LineNode, paint: LinePaint, offset: Point): PatternedOutline | null {
  const span = linePatternSpan(line, paint, offset);
  if (!span) return null;
  return { outline: linesOutline([{ ...span, corners: contourCorners(span.contour) }]), weight: line.strokeWeight };
}

export function pathPattern(weight: number, stroke: PathStroke | null): PatternedOutline | null {
  if (!stroke || !('contours' in stroke)) return null;
  const lines = stroke.contours.map((contour): DashLine => {
    const length = pathContourLength(contour);
    const { start, end } = stroke.drawn;
    return { ...wholeLine(contour), start: start * length, end: end * length };
  });
  return { outline: linesOutline(lines), weight };
}

export function polygonPattern(points: Polygon, weight: number): PatternedOutline {
  const corners = points.map((_, index) => index);
  return { outline: linesOutline([wholeLine({ closed: true, points }, corners)]), weight };
}

/** A stroke inside of the outline that cuts a picture; null where it can't run there unbroken. */
export function maskPattern(outline: readonly PathContour[], weight: number): PatternedOutline | null {
  const inset = insetOutline(outline, weight);
  const lines = inset?.map(({ points, corners }) => wholeLine({ closed: true, points }, corners));
  return lines ? { outline: linesOutline(lines), weight } : null;
}

function linesOutline(lines: readonly DashLine[]): DashOutline {
  return { kind: 'lines', lines };
}

function wholeLine(contour: PathContour, corners: readonly number[] = contourCorners(contour)): DashLine {
  const length = pathContourLength(contour);
  return { contour, corners, from: 0, to: length, start: 0, end: length };
}

// Runs

/** Where the runs of a line begin, and last where the last one ends: beyond the length of a closed line. */
export function runStops({ contour, corners, from, to }: DashLine): number[] {
  const { starts, total } = measuredContour(contour);
  const places = corners.map((corner) => starts[corner]!);
  if (contour.closed) return places.length > 0 ? [...places, places[0]! + total] : [0, total];
  return [from, ...places.filter((place) => place > from && place < to), to];
}

/** The lengths between the places that a dash must lie on. */
export function runLengths(outline: DashOutline): readonly number[] {
  switch (outline.kind) {
    case 'ellipse':
      return [ellipsePerimeter(outline.box)];
    case 'lines':
      return outline.lines.flatMap((line) => {
        const stops = runStops(line);
        return stops.slice(1).map((stop, index) => stop - stops[index]!);
      });
    case 'grid':
      return outline.runs;
  }
}

/** Ramanujan's formula, which is exact for circles and good to a millionth for others that aren't nearly lines. */
function ellipsePerimeter({ width, height }: Rect): number {
  const [a, b] = [width / 2, height / 2];
  if (a + b === 0) return 0;
  const h = ((a - b) / (a + b)) ** 2;
  return Math.PI * (a + b) * (1 + (3 * h) / (10 + Math.sqrt(4 - 3 * h)));
}
