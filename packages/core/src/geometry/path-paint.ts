/**
 * What is painted of a path: the box that its drawing takes, its fill, and the part of its outline that is stroked.
 *
 * A path may reach out of its frame, so its drawing has a box of its own that holds both. All path data is measured
 * from the corner of that box. A trim of one line is drawn as a dash over the whole of it, which a running animation
 * can change without new path data; several lines are cut.
 */
import { BoundedCache } from '../base/caches/bounded-cache.ts';
import { Carried, lazily } from '../base/caches/carried.ts';
import { clamp, GEOMETRY_EPSILON } from '../base/numbers/rounding.ts';
import {
  pathContoursBounds,
  pathContourSegments,
  type PathContour,
  type PathPoint,
  type PathSegment,
  type Point,
  type Rect,
} from '../base/paths/contours.ts';
import { writePathData, writePathPoint, writePathSegment, type PathWriting } from '../base/paths/write-path-data.ts';
import type { StrokeStyle } from '../scene/node-types.ts';
import { pathGeometryContours } from '../values/path-data.ts';
import { eachTrimmedPart, measuredContour, pathContourLength, type LengthRange } from './path-lengths.ts';

export interface PathPaint {
  readonly box: Rect;
  /** Where the lines run, in the box. */
  readonly outline: Rect;
  readonly fill: string;
  /** At least one line is closed. */
  readonly closed: boolean;
  readonly stroke: PathStroke | null;
}

export type PathStroke = DataStroke | PatternedStroke;

export interface DataStroke {
  readonly data: string;
  /** Only the stretch from `start` to `end` is drawn, of a line that is `length` long. */
  readonly dash?: LengthRange & { readonly length: number };
}

/** To be drawn with dashes or dots that are fitted to its corners. */
export interface PatternedStroke {
  readonly contours: readonly PathContour[];
  readonly drawn: LengthRange;
}

/** In stroke weights. */
export interface StrokePattern {
  readonly dash: number;
  readonly gap: number;
}

/** Null for a continuous line. */
export function strokePattern(style: StrokeStyle | undefined): StrokePattern | null {
  return STROKE_PATTERNS[style ?? 'solid'];
}

const STROKE_PATTERNS: Readonly<Record<StrokeStyle, StrokePattern | null>> = {
  solid: null,
  dashed: { dash: 3, gap: 2 },
  dotted: { dash: 0, gap: 2 },
};

const DEFAULT_PATH_TRIM: LengthRange = { start: 0, end: 1 };

/** What a trim leaves, from 0 to 1; null when that is nothing. */
export function drawnTrim(trim: LengthRange): LengthRange | null {
  const [start, end] = [clamp(trim.start, 0, 1), clamp(trim.end, 0, 1)];
  return end > start ? { start, end } : null;
}

function keepsAll({ start, end }: LengthRange): boolean {
  return start <= 0 && end >= 1;
}

type Size = Pick<Rect, 'width' | 'height'>;

export function pathPaint(
  geometry: string,
  { width, height }: Size,
  trim: LengthRange = DEFAULT_PATH_TRIM,
  style?: StrokeStyle,
): PathPaint {
  const prepared = preparedPaint(pathGeometryContours(geometry), width, height);
  const { box, outline, fill, closed } = prepared;
  return { box, outline, fill, closed, stroke: pathPaintStroke(prepared, trim, strokePattern(style)) };
}

// What stays the same while the trim moves

interface PreparedPathPaint extends Omit<PathPaint, 'stroke'> {
  readonly placed: readonly PathContour[];
  readonly write: PathWriting;
  readonly patterned: () => readonly PathContour[];
  readonly strokes: () => readonly WrittenContour[];
}

/** Path data of a contour that can be copied part by part. */
interface WrittenContour {
  readonly contour: PathContour;
  readonly data: string;
  /** Where the command of each part begins, and last where the data ends. */
  readonly offsets: readonly number[];
}

/** Objects that share a geometry may have different sizes; one that grows is prepared anew each time. */
const SIZES_KEPT = 8;
const preparedPaints = new Carried<readonly PathContour[], BoundedCache<string, PreparedPathPaint>>();

function preparedPaint(contours: readonly PathContour[], width: number, height: number): PreparedPathPaint {
  let sizes = preparedPaints.get(contours);
  if (!sizes) preparedPaints.set(contours, (sizes = new BoundedCache(SIZES_KEPT)));
  return sizes.get(`${width} ${height}`, () => preparePathPaint(contours, width, height));
}

function preparePathPaint(contours: readonly PathContour[], width: number, height: number): PreparedPathPaint {
  const placed = pathContoursOnFrame(contours, { x: 0, y: 0, width, height });
  const bounds = pathContoursBounds(placed);
  const [x, y] = [Math.min(0, bounds.x), Math.min(0, bounds.y)];
  const box = {
    x,
    y,
    width: Math.max(width, bounds.x + bounds.width) - x,
    height: Math.max(height, bounds.y + bounds.height) - y,
  };
  const isMoved = x !== 0 || y !== 0;
  const move = (point: Point) => ({ x: point.x - x, y: point.y - y });
  const write: PathWriting = { precision: 3, ...(isMoved && { transform: move }) };
  return {
    box,
    outline: { ...bounds, x: bounds.x - x, y: bounds.y - y },
    fill: writePathData(placed, write),
    closed: placed.some(({ closed }) => closed),
    placed,
    write,
    patterned: lazily(() =>
      (isMoved ? mappedContours(placed, move) : placed).filter(({ closed, points }) => closed || points.length > 1),
    ),
    strokes: lazily(() => placed.map((contour) => writtenContour(contour, write))),
  };
}

function writtenContour(contour: PathContour, write: PathWriting): WrittenContour {
  const commands = pathContourSegments(contour).map((segment) => `${writePathSegment(segment, write)} `);
  const offsets = [0];
  for (const command of commands) offsets.push(offsets.at(-1)! + command.length);
  return { contour, data: commands.join(''), offsets };
}

// Strokes

function pathPaintStroke(
  prepared: PreparedPathPaint,
  trim: LengthRange,
  pattern: StrokePattern | null,
): PathStroke | null {
  const drawn = drawnTrim(trim);
  if (!drawn) return null;
  if (pattern) {
    const contours = prepared.patterned();
    return contours.length > 0 ? { contours, drawn } : null;
  }
  const { placed, fill } = prepared;
  if (fill === '') return null;
  if (keepsAll(drawn)) return { data: fill };

  if (placed.length === 1) {
    const length = pathContourLength(placed[0]!);
    if (length <= GEOMETRY_EPSILON) return null;
    return { data: fill, dash: { length, start: drawn.start * length, end: drawn.end * length } };
  }
  const data = trimmedPathData(prepared, trim);
  return data === '' ? null : { data };
}

/** Path data of the stretches that the trim keeps of each line. */
function trimmedPathData(prepared: PreparedPathPaint, trim: LengthRange): string {
  const drawn = drawnTrim(trim);
  if (!drawn) return '';
  if (keepsAll(drawn)) return prepared.fill;
  return prepared
    .strokes()
    .map((written) => trimmedContourData(written, drawn, prepared.write))
    .filter((data) => data !== '')
    .join(' ');
}

/** Only the two cut ends are written anew; what lies between them is copied. */
function trimmedContourData({ contour, data, offsets }: WrittenContour, trim: LengthRange, write: PathWriting): string {
  let first: { readonly part: number; readonly piece: PathSegment } | undefined;
  let last = first;
  eachTrimmedPart(measuredContour(contour), trim, (part, piece) => {
    last = { part, piece };
    first ??= last;
  });
  if (!first || !last) return '';

  const start = `M${writePathPoint(first.piece.from, write)} ${writePathSegment(first.piece, write)}`;
  if (last === first) return start;
  const between = data.slice(offsets[first.part + 1], offsets[last.part]);
  return `${start} ${between}${writePathSegment(last.piece, write)}`;
}

// Contours

/** The contours with the unit square spread over the frame. */
export function pathContoursOnFrame(contours: readonly PathContour[], frame: Rect): readonly PathContour[] {
  return mappedContours(contours, ({ x, y }) => ({ x: frame.x + x * frame.width, y: frame.y + y * frame.height }));
}

export function mappedContours(
  contours: readonly PathContour[],
  move: (point: Point) => Point,
): readonly PathContour[] {
  const movePoint = ({ x, y, in: before, out: after }: PathPoint): PathPoint => ({
    ...move({ x, y }),
    ...(before && { in: move(before) }),
    ...(after && { out: move(after) }),
  });
  return contours.map(({ closed, points }) => ({ closed, points: points.map(movePoint) }));
}

/** What the trim keeps of each contour. A contour that is cut is open. */
export function trimPathContours(contours: readonly PathContour[], trim: LengthRange): readonly PathContour[] {
  const drawn = drawnTrim(trim);
  if (!drawn) return [];
  return contours.flatMap((contour) => {
    const measured = measuredContour(contour);
    if (keepsAll(drawn)) return measured.total > GEOMETRY_EPSILON ? [contour] : [];
    const pieces: PathSegment[] = [];
    eachTrimmedPart(measured, drawn, (_, piece) => pieces.push(piece));
    return pieces.length > 0 ? [contourOfSegments(pieces)] : [];
  });
}

/** An open contour through segments that follow each other. */
export function contourOfSegments(segments: readonly PathSegment[]): PathContour {
  const points = [segments[0]!.from, ...segments.map(({ to }) => to)].map(({ x, y }, index): PathPoint => {
    const [before, after] = [segments[index - 1], segments[index]];
    return {
      x,
      y,
      ...(before && !before.straight && { in: before.c2 }),
      ...(after && !after.straight && { out: after.c1 }),
    };
  });
  return { closed: false, points };
}
